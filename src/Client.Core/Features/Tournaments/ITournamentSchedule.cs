using System;

namespace Vantro.OrvexPlatform.Models;

public enum TournamentState
{
    Waiting, Upcoming, Open, Joined, Closed, Expired, NotPermittedToJoin, Undefined
}

/// <summary>How long a round takes.</summary>
public enum TournamentTerm
{
    Daily, Weekly, Monthly, All
}

/// <summary>When the round of an event begins and ends, and where in it the player stands. It is evaluated three times a second: screens only read it.</summary>
public interface ITournamentSchedule
{
    TournamentState CurrentState { get; set; }
    TournamentTerm ScheduleTerm { get; }
    DateTime AnnounceTime { get; }
    DateTime StartTime { get; }

    /// <summary>No points count from then on.</summary>
    DateTime EndTime { get; }

    /// <summary>Until when the event is shown, and can be claimed.</summary>
    DateTime ExpireTime { get; }

    /// <summary>Counts down to the opening, to the end, or to the next round.</summary>
    IExpireTimerData? RemainingTime { get; }

    /// <summary>The state, as if everybody might join.</summary>
    TournamentState GetNonForbiddenToJoinEventState();

    /// <summary>Whether the state has changed.</summary>
    bool EvaluateState();
    bool IsClosed() => CurrentState == TournamentState.Closed;
    bool IsOpen() => CurrentState == TournamentState.Open;
    bool IsJoined() => CurrentState == TournamentState.Joined;
    bool IsUpcoming() => CurrentState == TournamentState.Upcoming;
    bool IsWaiting() => CurrentState == TournamentState.Waiting;
    bool IsExpired() => CurrentState == TournamentState.Expired;
    bool IsForbiddenToJoin() => CurrentState == TournamentState.NotPermittedToJoin;

    bool IsInProgress() => CurrentState is TournamentState.Open or TournamentState.Joined || (IsForbiddenToJoin() && RemainingTime?.RemainingTime > TimeSpan.Zero);
    bool IsCompleted() => CurrentState is TournamentState.Closed or TournamentState.Expired || (IsForbiddenToJoin() && !(RemainingTime?.RemainingTime > TimeSpan.Zero));
}
