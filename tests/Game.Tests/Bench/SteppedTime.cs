using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Orvex.Game.Tests.Bench;

/// <summary>Time that passes when a test says so.</summary>
internal sealed class SteppedTime : TimeProvider
{
    private readonly Lock _gate = new();
    private readonly List<Alarm> _alarms = [];
    private DateTimeOffset _now = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private TimeSpan _set;

    /// <summary>Where the machine stands.</summary>
    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    /// <summary>Whether each look at the clock finds it a little later, as it does outside tests.</summary>
    public bool Runs { get; set; }

    /// <summary>A clock that goes with this one. Without it, it stands still.</summary>
    public SteppedTime? Follower { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
        {
            _now += TimeSpan.FromTicks(Runs ? 1 : 0);
            return _now + _set;
        }
    }

    public override long GetTimestamp()
    {
        lock (_gate)
        {
            return _now.Ticks;
        }
    }

    /// <summary>Somebody sets the machine's clock. No time passes.</summary>
    public void SetClock(TimeSpan by)
    {
        lock (_gate)
        {
            _set += by;
        }
    }

    /// <summary>Whether somebody waits for a moment that comes so soon.</summary>
    public bool RingsWithin(double seconds)
    {
        lock (_gate)
        {
            return _alarms.Exists(alarm => alarm.Due <= _now + TimeSpan.FromSeconds(seconds));
        }
    }

    public void Advance(double seconds)
    {
        List<Alarm> due;
        lock (_gate)
        {
            _now += TimeSpan.FromSeconds(seconds);
            due = _alarms.Where(alarm => alarm.Due <= _now).ToList();
            _alarms.RemoveAll(due.Contains);
        }

        due.ForEach(alarm => alarm.Ring());
        Follower?.Advance(seconds);
    }

    /// <summary>Rings once; nothing here needs a period.</summary>
    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    private sealed class Alarm(SteppedTime time, Action ring) : ITimer
    {
        public DateTimeOffset Due { get; private set; }

        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time._gate)
            {
                time._alarms.Remove(this);
                if (dueTime != Timeout.InfiniteTimeSpan)
                {
                    Due = time._now + dueTime;
                    time._alarms.Add(this);
                }
            }

            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, default);

        public System.Threading.Tasks.ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
