using System;
using System.Linq;
using System.Threading;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer;

/// <summary>
/// The one clock of the server. It can be moved, so that an hour of the game passes at once. A restart doesn't move it back: what was planned
/// meanwhile would come too late. For the same reason it doesn't follow a machine whose clock is set back.
/// </summary>
internal sealed class ServerClock : TimeProvider
{
    // Clocks are corrected a little all the time.
    private static readonly TimeSpan s_tolerance = TimeSpan.FromSeconds(1);

    // A machine whose clock was set back by less has soon caught up.
    private static readonly TimeSpan s_patience = TimeSpan.FromDays(1);

    private static readonly TimeSpan s_longestSleep = TimeSpan.FromDays(60);

    /// <summary>A server that runs is never so late.</summary>
    private static readonly TimeSpan s_longestDelay = TimeSpan.FromSeconds(30);

    private readonly LocalServerOptions _options;
    private readonly Database _database;
    private readonly Lock _gate = new();
    private long _offset;
    private DateTimeOffset _last;
    private DateTimeOffset _machineTime;
    private long _lastStamp;
    private DateTime? _due;

    /// <summary>The machine's clock was ahead once, and right already before the start. So when it leaps, the machine has slept.</summary>
    private bool _isAhead;

    public ServerClock(LocalServerOptions options, Database database)
    {
        (_options, _database) = (options, database);
        (_last, _lastStamp) = (options.Time.GetUtcNow(), options.Time.GetTimestamp());
        _machineTime = _last;
        _database.Table("moved_clock (ticks int)");
        _offset = _database.One($"select ticks from moved_clock", row => row.GetInt64(0));
    }

    /// <summary>The clock was moved, forward or back.</summary>
    public event Action? Moved;

    public DateTime Now => GetUtcNow().UtcDateTime;

    /// <summary>What the machine's own clock says, right or wrong.</summary>
    public DateTime MachineTime => _options.Time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// When what happens now was due. While the server makes up for the time when it was down, that is long ago. Only for what answers a request or falls due.
    /// </summary>
    public DateTime Moment => _due ?? Now;

    /// <summary>Whether what happens now was due when nobody could play: the server was down, or the machine slept with the game open.</summary>
    public bool IsMakingUp => Now - Moment > s_longestDelay;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => _options.Time.TimestampFrequency;

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
        {
            var stamp = _options.Time.GetTimestamp();
            var machine = _options.Time.GetUtcNow();
            var passed = _options.Time.GetElapsedTime(_lastStamp, stamp);
            var expected = _last + passed;
            var missed = Missed(expected - machine, machine - _machineTime - passed);
            var now = machine < expected - s_tolerance || (_isAhead && missed > TimeSpan.Zero) ? expected + missed : machine;
            (_last, _machineTime, _lastStamp) = (now, machine, stamp);
            return now.AddTicks(Volatile.Read(ref _offset));
        }
    }

    public override long GetTimestamp() => _options.Time.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        _options.Time.CreateTimer(callback, state, dueTime, period);

    /// <summary>Lets something happen at its <see cref="Moment"/>.</summary>
    public T At<T>(DateTime due, Func<T> happen)
    {
        _due = due;
        try
        {
            return happen();
        }
        finally
        {
            // Also when the store takes nothing more.
            _due = null;
        }
    }

    /// <summary>Goes on from a time that was reached before, when the machine's clock was ahead then or has been set back since.</summary>
    /// <param name="machineTime">What the machine's clock said then.</param>
    public void GoOnFrom(DateTime reached, DateTime machineTime)
    {
        lock (_gate)
        {
            var behind = reached - Now;
            var missed = Missed(behind, MachineTime - machineTime);
            _isAhead = missed > TimeSpan.Zero;
            if (behind + missed is { Ticks: > 0 } ahead)
            {
                _last += ahead;
            }
        }
    }

    public void Move(TimeSpan by)
    {
        var offset = Interlocked.Add(ref _offset, by.Ticks);
        _database.Run($"delete from moved_clock");
        _database.Run($"insert into moved_clock (ticks) values ({offset})");
        Moved?.Invoke();
    }

    /// <summary>
    /// How long nothing ran, or the machine slept. It counts also while the machine is far behind, or an upgrade would stand still each night until that has caught
    /// up. A machine that begins in the past at each start and is put right seems to have been away for years: that is no time that went by.
    /// </summary>
    private static TimeSpan Missed(TimeSpan behind, TimeSpan missed) =>
        behind + missed > s_patience && missed > s_tolerance && missed < s_longestSleep ? missed : TimeSpan.Zero;
}
