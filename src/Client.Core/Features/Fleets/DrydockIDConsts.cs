/*
 * Gives each drydock module its place in the list of fleets, the ordinary ones before the premium
 * ones.
 */
using System;
using System.Collections.Generic;

namespace OrvexLib.Shared;

/// <summary>The station's modules that hold a fleet each.</summary>
public static class DrydockIDConsts
{
    public static readonly IReadOnlyList<int> DryDockModuleIDs = [17, 18, 19, 20, 21, 22];
    public static readonly IReadOnlyList<int> PremiumDryDockModuleIDs = [44, 45];

    /// <summary>Fleets are listed in this order.</summary>
    public static readonly IReadOnlyDictionary<int, int> DrydockIDToIndexMap = IndexAll();

    /// <summary>
    /// Runs as a static initializer, so both id lists must be declared above the map or they would
    /// still be null here.
    /// </summary>
    static Dictionary<int, int> IndexAll()
    {
        var indexes = new Dictionary<int, int>();
        // Each id takes the count so far: 17 gets 0, 22 gets 5, 44 gets 6. An id listed twice
        // would make Add throw.
        foreach (var id in (ReadOnlySpan<int>)[.. DryDockModuleIDs, .. PremiumDryDockModuleIDs])
            indexes.Add(id, indexes.Count);
        return indexes;
    }
}
