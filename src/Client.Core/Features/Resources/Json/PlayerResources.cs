/*
 * Builds the player's resource amounts and caps, either from the keyed values of each resource or
 * from bare amounts.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public partial class PlayerResources
{
    const string AmountKey = "current_amount";
    const string CapKey = "upper_capacity";

    /// <summary>A resource without an amount has none, one without a capacity has no cap.</summary>
    public PlayerResources(Dictionary<long, Dictionary<string, long>> inputResources)
    {
        Resources = new Dictionary<long, long>(inputResources.Count);
        ResourceCaps = new Dictionary<long, long>(inputResources.Count);
        foreach ((long id, Dictionary<string, long> values) in inputResources)
        {
            // A null entry leaves the resource out altogether, while an empty one gives it an
            // amount of 0.
            if (values == null)
                continue;
            Resources[id] = values.GetValueOrDefault(AmountKey);
            if (values.TryGetValue(CapKey, out long cap))
                ResourceCaps[id] = cap;
        }
    }

    public PlayerResources(Dictionary<long, long> inputResources)
    {
        Resources = inputResources;
        // Bare amounts bring no caps, so this stays empty.
        ResourceCaps = new Dictionary<long, long>();
    }
}
