namespace Vantro.OrvexServer.Models;

/// <summary>How far the player must have come with a faction.</summary>
public class FactionTierRequirement(long requiredTierIndex, FactionsData factionData) : ShopRequirement
{
    public const string FactionRequirementType = "faction_standing";
    public const string RequirementTypeLocaString = "faction_standing_unlock";

    public FactionsData FactionData => factionData;
    public long RequiredTierIndex => requiredTierIndex;
    public override string RequirementType => FactionRequirementType;
    public override string RequirementLocaleIdentifier => RequirementTypeLocaString;
    public override BundleState StateIfNotMet => BundleState.Locked;

    protected override bool CheckIsMet() => factionData.CurrentTierIndex >= requiredTierIndex;
}
