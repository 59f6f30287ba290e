namespace Vantro.OrvexPlatform.Content;

/// <summary>The loyalty tier from which on an offer can be had, and whether the player had reached it when the offer was last looked at.</summary>
public class LoyaltyRequirement(int loyaltyTier, int loyaltyLevel) : IRequirementData
{
    public const string RequirementType = "loyalty_tiers";

    public int Tier { get; set; } = loyaltyTier;
    public bool IsMet { get; set; } = loyaltyLevel >= loyaltyTier;
}
