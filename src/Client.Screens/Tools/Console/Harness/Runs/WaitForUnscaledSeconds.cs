namespace Halvane.Tessaro;

/// <summary>Counts from when it is made, however fast the game's time runs.</summary>
public sealed class WaitForUnscaledSeconds(float seconds) : IWait
{
    readonly double _end = Clock.UnscaledTime + seconds;

    public bool KeepWaiting => Clock.UnscaledTime < _end;
}
