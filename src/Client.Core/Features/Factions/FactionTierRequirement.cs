namespace Vantro.OrvexServer.Models;

/// <summary>How far the player must have come with a faction.</summary>
public class FactionTierRequirement(long requiredTierIndex, FactionsData factionData)
{
    public const string FactionRequirementType = "faction_standing";
    public const string RequirementTypeLocaString = "faction_standing_unlock";

    public FactionsData FactionData => factionData;
    public long RequiredTierIndex => requiredTierIndex;
    public bool IsMet => factionData.CurrentTierIndex >= requiredTierIndex;
}
