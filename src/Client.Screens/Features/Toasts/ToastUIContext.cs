using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The news that wait for their turn.</summary>
public class ToastUIContext
{
    public Queue<Toast> ToastQueue { get; } = new();

    /// <summary>Unscaled seconds. News of a fight may come before the player has seen its end: that is told first.</summary>
    public double QuietUntil { get; set; }
}
