namespace Vantro.Client.Core;

/// <summary>Hears of what happens in the game for as long as it exists. A reload makes all events forget their listeners; this one joins again.</summary>
public abstract class SessionListener : MonoSingleton
{
    protected sealed override void OnStarted() => Listen();

    protected override void OnApplicationReload() => Listen();

    protected override void OnDestroyed() => StopListening();

    protected abstract void Listen();

    /// <summary>Leaves what isn't a <c>HubEvent</c>: those let it go by themselves.</summary>
    protected virtual void StopListening()
    {
    }
}
