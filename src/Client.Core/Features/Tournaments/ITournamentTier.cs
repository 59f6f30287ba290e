using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Models;

public enum TournamentTierState
{
    Inactive, Active, ReadyToCollect, Complete, InsufficientLevel
}

/// <summary>What an event pays for so many points, or for a place on its list.</summary>
public interface ITournamentTier : IRewardProvider
{
    ITournament? Owner { get; }
    long HighScore { get; }
    long LowScore { get; set; }
    bool HasClaimed { get; set; }
    bool IsLastTier { get; }

    /// <summary>The thing itself, which may be a crate; what lies in it is among the rewards.</summary>
    InventoryItem? Reward { get; }
    IMutableProgressData? Progress { get; }
    TournamentTierState CurrentState { get; }
    void UpdateScore(float score);
    void UpdateIsLastTier(bool isLastTier);

    /// <summary>Whether something has changed that others must hear of.</summary>
    bool EvaluateState(ITournament? tournament, float score);
    bool EvaluateRewards(InventoryItem? reward, IList<Bundle>? bundles);
}

/// <summary>A way to earn points.</summary>
public interface ITournamentObjective
{
    long Id { get; }
    string IconId { get; }
}
