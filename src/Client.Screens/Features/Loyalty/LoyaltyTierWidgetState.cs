namespace Vantro.Orvex.Loyalty;

/// <summary>Where a tier stands to the player's. Templates know the numbers.</summary>
public enum LoyaltyTierWidgetState
{
    LockedState, PreviousReward, PreviousRewardClaim, CurrentReward, CurrentRewardClaim, NextReward
}
