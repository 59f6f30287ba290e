using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.OrvexServer.Models;

/// <summary>A course as the server flies it: what was ordered, and the leg on which the fleet is now.</summary>
public partial class Course
{
    const string TargetActionKey = "ta";
    const string TargetActionIdKey = "taid";
    const string IsWarKey = "war";

    static readonly TimeSpan NotSet = TimeSpan.MinValue;

    TimeSpan _totalDuration = NotSet;
    TargetAction? _targetAction;
    long? _targetActionId;
    Slot? _startPosition;
    Slot? _endPosition;
    Slot? _targetPosition;
    Slot? _sourcePosition;

    /// <summary>0 for a course that came from the server.</summary>
    public long ID { get; set; }

    /// <summary>Never before the end of the leg that the server times: a fleet that has just fought flies more slowly to its next fight.</summary>
    public DateTime EndTime
    {
        get
        {
            var (whole, leg) = (SourceStartTime + _totalDuration, StartTime.AddSeconds(Duration));
            return whole > leg ? whole : leg;
        }
    }

    /// <summary>How far the current leg is, from 0 to 1.</summary>
    public double Progress => GetProgress(StartTime, Duration);
    public TimeSpan TimeRemaining => TimeSpan.FromSeconds(Duration * (1 - Progress));

    /// <summary>Seconds. <see cref="CourseData"/> works it out.</summary>
    public double TotalDuration => _totalDuration.TotalSeconds;
    public double TotalProgress => _totalDuration == NotSet ? Progress : GetProgress(SourceStartTime, TotalDuration);
    public TimeSpan TotalTimeRemaining => TimeSpan.FromSeconds(TotalDuration * (1 - TotalProgress));

    /// <summary>What the fleet does when it arrives.</summary>
    public TargetAction TargetAction
    {
        get
        {
            if (_targetAction == null && TryGetAttribute(TargetActionKey, out var text))
                _targetAction = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var action) ? (TargetAction)action : TargetAction.Null;
            return _targetAction ?? TargetAction.Null;
        }
    }

    /// <summary>The fleet, station or armada that the action is about; -1 when there is none.</summary>
    public long TargetActionId
    {
        get
        {
            if (_targetActionId == null && TryGetAttribute(TargetActionIdKey, out var text))
                _targetActionId = long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id) ? id : 0;
            return _targetActionId ?? -1;
        }
    }

    /// <summary>Whether the fleet is out to harm a player.</summary>
    public bool IsWar => TryGetAttribute(IsWarKey, out var text) && text == "1";

    // Made once: a change of the numbers doesn't show in them.
    public Slot StartPosition => _startPosition ??= new Slot { X = startX, Y = startY };
    public Slot EndPosition => _endPosition ??= new Slot { X = endX, Y = endY };
    public Slot TargetPosition => _targetPosition ??= new Slot { X = targetX, Y = targetY };
    public Slot SourcePosition => _sourcePosition ??= new Slot { X = sourceX, Y = sourceY };

    public void SetTotalDuration(TimeSpan totalDuration) => _totalDuration = totalDuration;

    /// <summary>Whether both come from the same order of the player, however far the fleet is.</summary>
    public bool IsSameCourseByUserRequest([NotNullWhen(true)] Course? other) => other != null && (ReferenceEquals(this, other)
        || IsSameCourseByUserRequest(other.FleetId, other.TargetNode, other.targetX, other.targetY, other.SourceStartTime));

    public bool IsSameCourseByUserRequest(long otherFleetId, long otherTargetNode, float otherTargetX, float otherTargetY) =>
        IsSameCourseByUserRequest(otherFleetId, otherTargetNode, otherTargetX, otherTargetY, DateTime.MaxValue);

    /// <param name="otherSourceStartTime">The latest date stands for any time.</param>
    public bool IsSameCourseByUserRequest(long otherFleetId, long otherTargetNode, float otherTargetX, float otherTargetY, DateTime otherSourceStartTime) =>
        FleetId == otherFleetId && TargetNode == otherTargetNode && targetX == otherTargetX && targetY == otherTargetY
        && (otherSourceStartTime == DateTime.MaxValue || SourceStartTime == otherSourceStartTime);

    public override bool Equals(object? obj) => ReferenceEquals(this, obj) || obj is Course other
        && ID == other.ID && TargetNode == other.TargetNode && targetX == other.targetX && targetY == other.targetY
        && startX == other.startX && startY == other.startY && endX == other.endX && endY == other.endY && StartTime == other.StartTime;

    /// <summary>The id of the <see cref="CourseData"/> that is made of it, so it must be the same in every run.</summary>
    public override int GetHashCode() =>
        ID.GetHashCode() ^ TargetNode.GetHashCode() ^ Bits(targetX) ^ Bits(targetY) ^ Bits(startX) ^ Bits(startY) ^ Bits(endX) ^ Bits(endY);

    public override string ToString() =>
        $"[Course: ID={ID}, TargetNode={TargetNode}, targetX={targetX}, targetY={targetY}, CurrentNode={CurrentNode}, startX={startX}, startY={startY}, " +
        $"endX={endX}, endY={endY}, sourceX={sourceX}, sourceY={sourceY}, UserId={UserId}, FleetId={FleetId}, Systems={Systems?.Count ?? 0}, " +
        $"Duration={Duration}, SourceNodeId={SourceNodeId}, SourceStartTime={SourceStartTime}, StartTime={StartTime}, Action={Action}]";

    static double GetProgress(DateTime start, double seconds)
    {
        var elapsed = (DateTimeUtils.UtcNow - start).TotalSeconds;
        return seconds > 0 ? Math.Clamp(elapsed / seconds, 0, 1) : elapsed < 0 ? 0 : 1;
    }

    static int Bits(float value) => value == 0 ? 0 : BitConverter.SingleToInt32Bits(value);

    bool TryGetAttribute(string key, [NotNullWhen(true)] out string? value)
    {
        value = null;
        return Attributes?.TryGetValue(key, out value) == true;
    }
}
