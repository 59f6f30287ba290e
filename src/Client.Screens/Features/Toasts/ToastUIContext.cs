using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The news that wait for their turn.</summary>
public class ToastUIContext
{
    public Queue<Toast> ToastQueue { get; } = new();

    /// <summary>The news that slide in over the HUD now.</summary>
    public Toast? Shown { get; set; }

    /// <summary>Unscaled seconds. News of a fight may come before the player has seen its end: that is told first.</summary>
    public double QuietUntil { get; set; }

    /// <summary>Whether the player reads news about it, or is going to.</summary>
    public bool Tells(object subject) => Shown?.Data == subject || ToastQueue.Any(toast => toast.Data == subject);
}
