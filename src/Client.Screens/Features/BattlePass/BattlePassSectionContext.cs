using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>A season on its screen.</summary>
public class BattlePassSectionContext
{
    public BattlePassSectionContext(BattlePassEvents battlePass)
    {
        BattlePass = battlePass;
        (TriggerUnlockReveal, HadPremiumBattlePass) = (TournamentManager.Instance.TriggerUnlockPremiumReveal, battlePass.HasPremiumBattlePass());
        UpdateRewards();
    }

    public BattlePassEvents BattlePass { get; }

    /// <summary>The player has just opened the second track.</summary>
    public bool TriggerUnlockReveal { get; }

    /// <summary>Whether the player had the premium track when the screen opened.</summary>
    public bool HadPremiumBattlePass { get; }

    /// <summary>The steps, from the first on.</summary>
    public IReadOnlyList<BattleRewardContainerWidgetContext> RewardContexts { get; private set; } = [];

    /// <summary>What lies at the end, always in sight.</summary>
    public BattleRewardContainerWidgetContext? ChaseRewardContext { get; private set; }

    public void UpdateRewards()
    {
        var (free, premium, hasPass) = (BattlePass.FreeTierRewardsList, BattlePass.PremiumTierRewardsList, BattlePass.HasPremiumBattlePass());
        RewardContexts = [.. free.Select((tier, i) => new BattleRewardContainerWidgetContext(tier, premium.ElementAtOrDefault(i), i, hasPass, false))];
        ChaseRewardContext = RewardContexts.Count > 0 ? RewardContexts[^1] with { IsChaseReward = true } : null;
    }
}

/// <summary>A step of a season, with what both tracks pay there.</summary>
/// <param name="PremiumTierRewards">Null where the second track is shorter.</param>
/// <param name="SlotNumber">Counted from 0.</param>
/// <param name="IsChaseReward">It stands apart, to be dreamt of.</param>
public sealed record BattleRewardContainerWidgetContext(BattlePassEventTierRewards FreeTierRewards, BattlePassEventTierRewards? PremiumTierRewards, int SlotNumber,
    bool HasPremiumBattlePass, bool IsChaseReward);
