/*
 * Works out the treasury's state from the progress event, the reward event and the end of the
 * key's purchase window. UpdateTreasuryData reads those three through the managers, derives the
 * state, lets TreasuryManager claim a finished progress step and copies the fill numbers. State,
 * events and window then stay as they are until it is called again. The state's setter raises the
 * event only when the value differs.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Treasury;

/// <summary>How full the treasury is, and what keeps it shut: one event fills it, another one pays what lies in it.</summary>
public sealed class TreasuryData
{
    readonly ProgressData _eventProgressData = new();
    TreasuryEventState _state;

    /// <summary>Raised with the new state.</summary>
    public HubEvent<TreasuryEventState> TreasuryEventStateChangedEvent;

    static TreasuryManager Treasury => TreasuryManager.Instance;

    public TreasuryData() => UpdateTreasuryData();

    public ITournament? ProgressTournament { get; private set; }
    public ITournament? RewardTournament { get; private set; }

    /// <summary>A full one can be opened until then.</summary>
    public DateTime? PurchaseExpiryTime { get; private set; }

    public TreasuryEventState TreasuryEventState
    {
        get => _state;
        private set
        {
            if (_state == value)
                return;
            _state = value;
            TreasuryEventStateChangedEvent.Raise(value);
        }
    }

    /// <summary>
    /// One object serves all updates and keeps its last numbers, so null hides them once no
    /// progress event is left.
    /// </summary>
    public IMutableProgressData? EventProgressData => ProgressTournament == null ? null : _eventProgressData;
    public List<InventoryItem>? Rewards => RewardTournament?.GetRewards(RewardTypes.All);

    public static ITournament? GetTournament(EventCategories category)
    {
        if (!TournamentManager.Instance.TryGetTournaments(category, out var tournaments) || tournaments.Count == 0)
            return null;
        // Several events in one category are logged, yet the first in the list is still used.
        if (tournaments.Count > 1)
            Debug.LogErrorFormat("{0}::GetTournament() - Invalid state for category {1}, more than one tournament found!", nameof(TreasuryData), category);
        return tournaments[0];
    }

    public void UpdateTreasuryData()
    {
        PurchaseExpiryTime = Treasury.GetPurchaseWindowExpiryTime();
        (ProgressTournament, RewardTournament) = (GetTournament(EventCategories.TreasuryProgress), GetTournament(EventCategories.TreasuryReward));
        // The state is derived from the window and both events, so they have to be read before
        // this.
        TreasuryEventState = GetCurrentTreasuryEventState();
        if (ProgressTournament != null)
        {
            Treasury.ClaimTournamentIfCompletedTreasuryProgress(ProgressTournament);
            // How full the hold is, not how far it is to the next prize.
            _eventProgressData.CurrentValue = ProgressTournament.ProgressToNextMilestone.CurrentValue;
            // The maximum is lifted to the current value when that is higher, so the hold is never
            // more than full: 120 against a top of 100 gives 120 of 120, while 40 gives 40 of 100.
            _eventProgressData.MaxValue = Math.Max(_eventProgressData.CurrentValue, ProgressTournament.HighestRewardHighScorePosition);
        }
    }

    public TreasuryEventState GetCurrentTreasuryEventState()
    {
        if (ProgressTournament != null && RewardTournament == null)
            return Fail("Progress tournament has no corresponding reward tournament!");
        // A missing event doesn't match these patterns; only one that exists without a schedule
        // fails.
        if (ProgressTournament is { RoundSchedule: null } || RewardTournament is { RoundSchedule: null })
            return Fail("Tournaments missing required schedule data!");

        var (fills, pays) = (IsRunning(ProgressTournament), IsRunning(RewardTournament));
        // With neither event running there is nothing to join and nothing is logged. Progress
        // running alone is an error, because the reward event has to run beside it.
        if (!pays)
            return fills ? Fail("Failed to get current state!") : TreasuryEventState.CannotParticipate;
        if (fills && ProgressTournament!.PointsRemainingToCompleteAllMilestones > 0)
            return TreasuryEventState.FillingTreasuryInProgress;
        // A claimable reward comes before the question of a key. Without a purchase window the
        // comparison with null is false, which ends in CannotParticipate.
        return RewardTournament!.IsRewardClaimable ? TreasuryEventState.ReadyToClaim
            : PurchaseExpiryTime > DateTimeUtils.UtcNow ? TreasuryEventState.PlayerRequiresKey
            : TreasuryEventState.CannotParticipate;
    }

    /// <summary>The clock that matters now.</summary>
    public bool TryGetExpiryTimeForCurrentState([NotNullWhen(true)] out IExpireTimerData? timer)
    {
        // Goes by the stored state, without working it out again. Unknown and CannotParticipate
        // have no clock, and a missing schedule gives null, too.
        timer = TreasuryEventState switch
        {
            TreasuryEventState.FillingTreasuryInProgress => ProgressTournament?.RoundSchedule?.RemainingTime,
            TreasuryEventState.PlayerRequiresKey when PurchaseExpiryTime is { } end => new TimerDataContext(end),
            TreasuryEventState.ReadyToClaim => RewardTournament?.RoundSchedule?.RemainingTime,
            _ => null
        };
        return timer != null;
    }

    /// <summary>
    /// False until a bundle is found. One without Tokens counts as affordable, since only a
    /// CanAfford of false rules it out.
    /// </summary>
    public bool CanPlayerAffordBdrBundleCost() => Treasury.BrokenDesealingRodsBundle is { } key && key.Tokens is not { CanAfford: false };

    static bool IsRunning(ITournament? tournament) => tournament?.RoundSchedule is { } schedule && schedule.IsJoined();

    static TreasuryEventState Fail(string reason)
    {
        Debug.LogErrorFormat("{0}::GetCurrentTreasuryEventState() - {1}", nameof(TreasuryData), reason);
        return TreasuryEventState.Unknown;
    }
}
