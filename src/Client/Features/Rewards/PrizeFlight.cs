using System.Collections.Generic;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.SharedFeatures.UI.Widgets;

/// <summary>What the player has just been paid, on its way from the screen that showed it to the HUD, where it flies to its places.</summary>
public static class PrizeFlight
{
    /// <summary>Seconds after which the player is elsewhere.</summary>
    const double LongestWait = 2;

    static (List<InventoryItem> Things, double Since) s_waiting = ([], 0);

    /// <summary>Whoever wants to talk waits.</summary>
    public static bool IsDue => s_waiting.Things.Count > 0 && Clock.UnscaledTime - s_waiting.Since < LongestWait;

    public static void Prepare(List<InventoryItem> things) => s_waiting = ([.. things], Clock.UnscaledTime);

    public static List<InventoryItem> Begin()
    {
        var things = IsDue ? s_waiting.Things : [];
        s_waiting = ([], 0);
        return things;
    }
}
