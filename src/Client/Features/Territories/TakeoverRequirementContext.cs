using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>One thing that is needed, and whether it is so.</summary>
public sealed class TakeoverRequirementContext(TakeoverRequirementType requirementType, bool requirementMet, ResourceCostData? resourceCostData = null)
{
    /// <param name="currentValue">How many emissaries are busy.</param>
    /// <param name="maxValue">How many there are.</param>
    public TakeoverRequirementContext(TakeoverRequirementType requirementType, bool requirementMet, long currentValue, long maxValue) : this(requirementType, requirementMet) =>
        (CurrentValue, MaxValue) = (currentValue, maxValue);

    public TakeoverRequirementType RequirementType => requirementType;
    public bool RequirementMet => requirementMet;
    public long CurrentValue { get; }
    public long MaxValue { get; }

    /// <summary>What has to be paid, and what there is.</summary>
    public ResourceCostData? ResourceCostData => resourceCostData;
}
