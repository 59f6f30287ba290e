using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What a fleet carries.</summary>
public partial class Cargo
{
    public bool IsEmpty => Resources is not { Count: > 0 };

    public long Count
    {
        get
        {
            long count = 0;
            if (Resources != null)
            {
                foreach (var (_, amount) in Resources)
                    count += amount;
            }

            return count;
        }
    }

    /// <summary>How full the hold would be.</summary>
    public float ResourceFillLevel(long cargoMax, List<ResourceData> resources) =>
        cargoMax == 0 ? 1 : resources is not { Count: > 0 } ? 0 : (float)resources.Sum(static resource => resource.Amount) / cargoMax;

    /// <inheritdoc cref="ResourceFillLevel(long, List{ResourceData})"/>
    /// <param name="resources">Null for the cargo itself.</param>
    public float ResourceFillLevel(long cargoMax, IDictionary<long, long>? resources = null) =>
        cargoMax == 0 ? 1 : (float)((double)(resources?.Values.Sum() ?? Count) / cargoMax);

    /// <summary>What the newer record doesn't name stays.</summary>
    public bool MergeFrom(Cargo other)
    {
        var changed = false;
        Resources ??= new Dictionary<long, long>();
        foreach (var (resource, amount) in other.Resources ?? [])
        {
            if (Resources.TryGetValue(resource, out var known) && known == amount)
                continue;
            Resources[resource] = amount;
            changed = true;
        }

        return changed;
    }
}
