namespace Vantro.OrvexPlatform.Content;

/// <summary>An offer of a faction.</summary>
public interface IFactionBundle : IBundle
{
    long FactionsID { get; }

    /// <summary>Null for an offer to everybody.</summary>
    FactionTierRequirement? TierRequirement { get; }

    /// <summary>What one of it costs. Null for a gift.</summary>
    ResourceCostData? Tokens { get; }
}
