using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexPlatform.Models;

public sealed partial class EventSchedule : ITournamentSchedule
{
    const string Daily = "daily";
    const string Weekly = "weekly";

    StateContainer<TournamentState> _state;
    TimerDataContext? _remainingTime;
    bool _takesPart;
    bool _isPermittedToJoin = true;

    public TournamentState CurrentState { get => _state.CurrentState; set => _state.ChangeState(value); }
    public TournamentTerm ScheduleTerm { get; private set; } = TournamentTerm.Monthly;
    public DateTime AnnounceTime { get; private set; }
    public DateTime StartTime { get; private set; }
    public DateTime EndTime { get; private set; }
    public DateTime ExpireTime { get; private set; }

    /// <summary>The zero date for an event that doesn't come again.</summary>
    public DateTime NextStartTime { get; private set; }
    public IExpireTimerData? RemainingTime => _remainingTime;

    /// <summary>A timer that reports its end that long before.</summary>
    internal TimerDataContext? Timer => _remainingTime;

    /// <summary>Without one of these times nobody can tell what to show.</summary>
    internal bool IsWhole => Announce != null && Start != null && Display != null && End != null;

    public TournamentState GetNonForbiddenToJoinEventState()
    {
        var now = DateTimeUtils.UtcNow;
        if (now >= ExpireTime)
            return TournamentState.Expired;
        if (now >= EndTime)
            return TournamentState.Closed;
        // Whoever has joined stays in, also when the next answer doesn't know it yet.
        if (CurrentState == TournamentState.Joined && now >= AnnounceTime || now >= StartTime && _takesPart)
            return TournamentState.Joined;
        return now >= StartTime ? TournamentState.Open : now >= AnnounceTime ? TournamentState.Upcoming : TournamentState.Waiting;
    }

    public bool EvaluateState() => _state.ChangeState(_isPermittedToJoin ? GetNonForbiddenToJoinEventState() : TournamentState.NotPermittedToJoin);

    internal bool EvaluateState(EventModel owner)
    {
        _takesPart = owner.EntryData is { IsRegistered: true } || owner.MetaData is { IsAutoRegister: true };
        _isPermittedToJoin = owner.EntryData is { JoinForbidden: JoinForbidden.None };
        return EvaluateState();
    }

    /// <summary>Whether the countdown has moved.</summary>
    internal bool Tick(float deltaTime)
    {
        if (_remainingTime?.Tick(deltaTime) != true)
            return false;
        _remainingTime.DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }

    partial void OnMergeFrom(EventSchedule other)
    {
        AnnounceTime = Read(other.Announce, AnnounceTime);
        StartTime = Read(other.Start, StartTime);
        EndTime = Read(other.Display, EndTime);
        ExpireTime = Read(other.End, ExpireTime);
        NextStartTime = Read(other.NextStart, default);
        ScheduleTerm = other.Term switch { Daily => TournamentTerm.Daily, Weekly => TournamentTerm.Weekly, _ => TournamentTerm.Monthly };

        var now = DateTimeUtils.UtcNow;
        var (from, to) = now > EndTime && NextStartTime != default ? (EndTime, NextStartTime) : now < StartTime ? (AnnounceTime, StartTime) : (StartTime, EndTime);
        if (_remainingTime == null)
            _remainingTime = new TimerDataContext(from, to);
        else
            _remainingTime.SetNewData(from, to);
    }

    static DateTime Read(Timestamp? time, DateTime otherwise) => time?.ToDateTime() ?? otherwise;
}
