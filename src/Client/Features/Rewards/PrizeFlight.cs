using System.Collections.Generic;

namespace Vantro.Orvex.SharedFeatures.UI.Widgets;

/// <summary>What the player has just been paid, on its way from the screen that showed it to the HUD, where it flies to its places.</summary>
public static class PrizeFlight
{
    /// <summary>Seconds after which the player is elsewhere.</summary>
    const double LongestWait = 2;

    /// <summary>Seconds until the cards have come up.</summary>
    const double TimeToBegin = 0.3;

    static List<InventoryItem> s_things = [];
    static double s_since, s_wait;

    /// <summary>Whoever wants to talk waits.</summary>
    public static bool IsDue => Clock.UnscaledTime - s_since is var passed and >= 0 && passed < s_wait;

    public static void Prepare(List<InventoryItem> things) => (s_things, s_since, s_wait) = ([.. things], Clock.UnscaledTime, LongestWait);

    public static List<InventoryItem> Begin()
    {
        var things = IsDue ? s_things : [];
        (s_things, s_since, s_wait) = ([], Clock.UnscaledTime, things.Count > 0 ? TimeToBegin : 0);
        return things;
    }

    /// <summary>A new game has nothing of the last one on its way.</summary>
    public static void Forget() => (s_things, s_wait) = ([], 0);
}
