namespace Vantro.Client.Core;

/// <summary>Hears of what happens in the game for as long as it exists. There may be several.</summary>
public abstract class SessionListener : MonoSingleton
{
    protected sealed override void OnStarted() => Listen();
}
