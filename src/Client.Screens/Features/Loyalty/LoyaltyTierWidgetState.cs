namespace Vantro.Orvex.Loyalty;

/// <summary>Where a tier stands to the player's.</summary>
public enum LoyaltyTierWidgetState
{
    LockedState, PreviousReward, PreviousRewardClaim, CurrentReward, CurrentRewardClaim, NextReward
}
