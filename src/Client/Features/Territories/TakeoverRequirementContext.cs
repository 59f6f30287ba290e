using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>One thing that is needed, and whether it is so.</summary>
public sealed class TakeoverRequirementContext(TakeoverRequirementType requirementType, bool requirementMet, ResourceCostData? resourceCostData = null)
{
    public TakeoverRequirementType RequirementType => requirementType;
    public bool RequirementMet => requirementMet;

    /// <summary>What has to be paid, and what there is.</summary>
    public ResourceCostData? ResourceCostData => resourceCostData;
}
