using System.Collections.Generic;

namespace Vantro.Orvex.Tournaments;

/// <summary>A tier of one track, by its place: each new word of the server brings new tiers.</summary>
public class BattlePassEventTierRewards(EventModel? eventModel, int index)
{
    public EventModel? EventModel => eventModel;
    public ITournamentTier? Tier => eventModel != null && index >= 0 && index < eventModel.Tiers.Count ? eventModel.Tiers[index] : null;
    public EventReward? EventReward => Tier as EventReward;
    public bool IsClaimable => EventReward is { IsTournamentRewardClaimable: true };
    public bool HasClaimed => Tier is { HasClaimed: true };

    public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => Tier?.GetRewards(rewardTypes);
}
