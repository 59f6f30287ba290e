using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>One thing that is needed, and whether it is so.</summary>
public sealed class TakeoverRequirementContext(TakeoverRequirementType requirementType, bool requirementMet, ResourceCostData? resourceCostData = null)
{
    /// <param name="currentValue">How many emissaries are busy.</param>
    /// <param name="maxValue">How many there are.</param>
    public TakeoverRequirementContext(TakeoverRequirementType requirementType, bool requirementMet, long currentValue, long maxValue) : this(requirementType, requirementMet) =>
        (CurrentValue, MaxValue) = (currentValue, maxValue);

    /// <summary>What to do about the first thing that is missing. Null when nothing is.</summary>
    /// <param name="advice">Gets the type as a part of its name. Without it, what is true wherever these things are needed.</param>
    public static LocaleTextContext? WayOut(IEnumerable<TakeoverRequirementContext> needs, LocaleTextContext? advice = null) =>
        needs.FirstOrDefault(static need => !need.RequirementMet) is { } missing
            ? new LocaleTextContext(advice ?? new LocaleTextContext("takeover_missing_{0}", "territory_capture")) { IdentifierParameters = [(int)missing.RequirementType] } : null;

    /// <summary>Leads to giving when the alliance's bank is the first thing that is missing. Null otherwise.</summary>
    public static Action? WayToBank(IReadOnlyCollection<TakeoverRequirementContext> needs) =>
        needs.FirstOrDefault(static need => !need.RequirementMet)?.RequirementType == TakeoverRequirementType.Resource
            ? () => AllianceManager.Instance.OfferToGive(WayOut(needs)!) : null;

    /// <summary>Leads to what the player lacks of the price when that is the first thing that is missing. Null otherwise.</summary>
    public static Action? WayToPay(IReadOnlyCollection<TakeoverRequirementContext> needs) =>
        needs.FirstOrDefault(static need => !need.RequirementMet) is { RequirementType: TakeoverRequirementType.Resource, ResourceCostData: { } price }
            ? () => CostHelperUtility.Pay([price], static () => { }) : null;

    public TakeoverRequirementType RequirementType => requirementType;
    public bool RequirementMet => requirementMet;
    public long CurrentValue { get; }
    public long MaxValue { get; }

    /// <summary>What has to be paid, and what there is.</summary>
    public ResourceCostData? ResourceCostData => resourceCostData;
}
