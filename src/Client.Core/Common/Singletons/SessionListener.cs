namespace Vantro.Client.Core;

/// <summary>Hears of what happens in the game for as long as it exists. A reload makes all events forget their listeners; this one joins again.</summary>
public abstract class SessionListener : MonoSingleton
{
    protected sealed override void OnStarted() => Listen();

    protected override void OnApplicationReload() => Listen();

    protected abstract void Listen();
}
