namespace Vantro.Orvex.Loyalty;

/// <summary>A line of what a tier brings.</summary>
/// <param name="LocaId">Counted from 1, among the lines of its kind.</param>
/// <param name="LoyaltyBuffRewardCollectionsSpec">Null for what isn't an effect.</param>
/// <param name="Thing">Null while nobody knows more than the words.</param>
public record LoyaltyTierRewardWidgetContext(long LocaId, long LoyaltyTier, LoyaltyTierWidgetState LoyaltyTierWidgetState, LoyaltyBuffRewardCollectionsSpec? LoyaltyBuffRewardCollectionsSpec, InventoryItem? Thing)
{
    public bool IsBuffReward => LoyaltyBuffRewardCollectionsSpec != null;
}
