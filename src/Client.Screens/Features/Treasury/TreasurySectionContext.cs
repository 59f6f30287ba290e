using System.Collections.Generic;

namespace Vantro.Orvex.Treasury;

/// <summary>What the screen of the treasury shows.</summary>
public class TreasurySectionContext(TreasuryData treasuryData)
{
    public TreasuryEventState TreasuryState => treasuryData.TreasuryEventState;
    public IMutableProgressData? ProgressData => treasuryData.EventProgressData;
    public ITournament? ProgressTournament => treasuryData.ProgressTournament;
    public List<InventoryItem>? Rewards => treasuryData.Rewards;

    /// <summary>The countdown of the present state.</summary>
    public TimerDataContext? TimerDataContext { get; private set; }
    public HyperlinkedInfoPopupContext HyperlinkedInfoPopupContext { get; } = new();

    public void UpdateTreasuryData()
    {
        treasuryData.UpdateTreasuryData();
        TimerDataContext = treasuryData.TryGetExpiryTimeForCurrentState(out var timer) ? new TimerDataContext(timer) : null;
    }

    public bool CanPlayerAffordBdrBundleCost() => treasuryData.CanPlayerAffordBdrBundleCost();

    public void ClaimRewardBundle()
    {
        if (TreasuryState == TreasuryEventState.ReadyToClaim && treasuryData.RewardTournament is { CanClaim: true } reward)
            TournamentManager.Instance.ClaimRewardsWithPopup(reward);
        else
            Debug.LogErrorFormat("{0}::ClaimRewardBundle() - Tried to claim bundle with invalid conditions!", nameof(TreasurySectionContext));
    }
}
