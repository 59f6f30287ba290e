/*
 * Takes over a newer record's values in place, so that holders of this object see them without
 * swapping references, and reports whether any differed.
 */
namespace Vantro.OrvexServer.Models;

public partial class DockPointMetaData
{
    /// <returns>Whether anything is different. Nothing is for a missing record.</returns>
    internal bool MergeFrom(DockPointMetaData other)
    {
        if (other == null)
            return false;

        // Must be worked out before the copy, after which both records hold the same values.
        var hasChanged = CollectableResourceAmount != other.CollectableResourceAmount || FleetThreatlevel != other.FleetThreatlevel
            || MiningRateMultiplier != other.MiningRateMultiplier;
        (CollectableResourceAmount, FleetThreatlevel, MiningRateMultiplier) = (other.CollectableResourceAmount, other.FleetThreatlevel, other.MiningRateMultiplier);
        return hasChanged;
    }
}
