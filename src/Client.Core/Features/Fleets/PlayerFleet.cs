using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A drydock's fleet as the server tells of it.</summary>
public partial class PlayerFleet
{
    public long ID { get; set; }

    /// <returns>False when the newer record says nothing new.</returns>
    public bool MergeFrom(PlayerFleet other)
    {
        var changed = DryDockID != other.DryDockID;
        DryDockID = other.DryDockID;
        changed |= Replace(ShipIds ??= [], other.ShipIds ?? []);
        changed |= Replace(OfficerIds ??= [], other.OfficerIds ?? []);

        if (RepairTime != other.RepairTime || PrecalculatedRepair != other.PrecalculatedRepair || !AreRepairCostsEqual(other))
        {
            (RepairTime, PrecalculatedRepair) = (other.RepairTime, other.PrecalculatedRepair);
            RepairCost = other.RepairCost == null ? null : new Dictionary<long, long>(other.RepairCost);
            changed = true;
        }

        changed |= ForbiddenTechRating != other.ForbiddenTechRating;
        ForbiddenTechRating = other.ForbiddenTechRating;
        return changed;
    }

    /// <summary>Two fleets without a quote don't count as equal: nobody knows whether their repair still costs the same.</summary>
    public bool AreRepairCostsEqual(PlayerFleet other) =>
        RepairCost != null && RepairCost.Count == other.RepairCost?.Count &&
        RepairCost.All(cost => other.RepairCost.TryGetValue(cost.Key, out var amount) && amount == cost.Value);

    static bool Replace<T>(List<T> ours, List<T> others)
    {
        if (ours.SequenceEqual(others))
            return false;
        ours.Clear();
        ours.AddRange(others);
        return true;
    }
}
