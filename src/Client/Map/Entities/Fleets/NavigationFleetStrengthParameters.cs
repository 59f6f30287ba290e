using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>Says from which strength on a fleet has another marker.</summary>
[Serializable]
public class NavigationFleetStrengthParameters
{
    [Stored] public int StrengthThreshold;
    [Stored] public float Scale = 1;

    /// <summary>Ascending, as the choice needs it.</summary>
    public static List<NavigationFleetStrengthParameters> Defaults()
    {
        int[] thresholds = [0, 1000, 2000, 4000, 7000, 12000, 20000, 30000, 40000, 50000];
        var list = new List<NavigationFleetStrengthParameters>();
        for (var i = 0; i < thresholds.Length; i++)
            list.Add(new NavigationFleetStrengthParameters { StrengthThreshold = thresholds[i], Scale = 1 + i * 0.25f });
        return list;
    }

    /// <summary>The last threshold that the strength reaches.</summary>
    /// <param name="below">For a strength below all of them.</param>
    public static int IndexOf(List<NavigationFleetStrengthParameters> thresholds, double strength, int below)
    {
        var index = below;
        for (var i = 0; i < thresholds.Count && thresholds[i].StrengthThreshold <= strength; i++)
            index = i;
        return index;
    }
}
