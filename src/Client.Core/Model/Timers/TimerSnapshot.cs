/*
 * Copies the values of a timer once, so that they stay put while the timer runs on. Equality and
 * hash code rest on the same seven values, with HasSameValues doing the comparison. The observable
 * is the one part that may be made later, and it plays no role in equality.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A timer as it was at one moment.</summary>
public struct TimerSnapshot : ITimerData, IEquatable<TimerSnapshot>
{
    /// <summary>
    /// Has type None and state Uninitialised. A default(TimerSnapshot) differs from it: its zeros
    /// read as Job and Paused.
    /// </summary>
    public static readonly TimerSnapshot Uninitilized = new(null);

    /// <summary>
    /// Null in a default struct, which runs no constructor; the property then makes one at the
    /// first read.
    /// </summary>
    DirtyFlagsObservable? _dirtyFlagsObservable;

    /// <param name="source">May be missing.</param>
    public TimerSnapshot(ITimerData? source)
    {
        TimerType = source?.TimerType ?? TimerTypes.None;
        TimerState = source?.TimerState ?? TimerStates.Uninitialised;
        TotalDuration = source?.TotalDuration ?? default;
        // For a running date this is the time left at the moment of the copy.
        RemainingTime = source?.RemainingTime ?? default;
        StartTime = source?.StartTime ?? default;
        DueTime = source?.DueTime ?? default;
        CountDirection = source?.CountDirection ?? default;
        _dirtyFlagsObservable = new DirtyFlagsObservable(false);
    }

    public TimerTypes TimerType { get; }
    public TimerStates TimerState { get; }
    public TimeSpan TotalDuration { get; }
    public TimeSpan RemainingTime { get; }
    public DateTime StartTime { get; }
    public DateTime DueTime { get; }
    public CountDirections CountDirection { get; }
    public DirtyFlagsObservable DirtyFlagsObservable => _dirtyFlagsObservable ??= new DirtyFlagsObservable(false);
    public readonly bool ShowTimerLabel => true;

    public static bool operator ==(TimerSnapshot left, TimerSnapshot right) => left.Equals(right);
    public static bool operator !=(TimerSnapshot left, TimerSnapshot right) => !left.Equals(right);

    /// <summary>
    /// Nothing moves in a snapshot, so no tick changes it.
    /// </summary>
    public readonly bool Tick(float deltaTime) => false;
    public readonly int RemapTimerReactiveFlag(int type) => type;

    /// <summary>
    /// The cast picks the overload below; without it the method would call itself without end.
    /// </summary>
    public readonly bool Equals(TimerSnapshot other) => Equals((ITimerData)other);
    public readonly bool Equals(ITimerData other) => this.HasSameValues(other);
    /// <summary>
    /// Here only another snapshot can be equal, while the ITimerData overload accepts any timer
    /// with the same values.
    /// </summary>
    public readonly override bool Equals(object? obj) => obj is TimerSnapshot other && Equals(other);

    public readonly override int GetHashCode() =>
        HashCode.Combine(TimerType, TimerState, TotalDuration, RemainingTime, StartTime, DueTime, CountDirection);

    public readonly override string ToString() =>
        $"TimerType: {TimerType}, TotalDuration: {TotalDuration}, RemainingTime: {RemainingTime}, StartTime: {StartTime}, DueTime: {DueTime}, CountDirection: {CountDirection}";
}
