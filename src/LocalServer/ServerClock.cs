using System;
using System.Threading;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer;

/// <summary>
/// The one clock of the server. It can be moved, so that an hour of the game passes at once. A restart doesn't move it back: what was planned
/// meanwhile would come too late.
/// </summary>
internal sealed class ServerClock : TimeProvider
{
    private readonly LocalServerOptions _options;
    private readonly Database _database;
    private long _offset;

    public ServerClock(LocalServerOptions options, Database database)
    {
        (_options, _database) = (options, database);
        _database.Run($"create table if not exists moved_clock (ticks int)");
        _offset = _database.One($"select ticks from moved_clock", row => row.GetInt64(0));
    }

    /// <summary>It was moved, forward or back.</summary>
    public event Action? Moved;

    public DateTime Now => GetUtcNow().UtcDateTime;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => _options.Time.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => _options.Time.GetUtcNow().AddTicks(Volatile.Read(ref _offset));

    public override long GetTimestamp() => _options.Time.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        _options.Time.CreateTimer(callback, state, dueTime, period);

    public void Move(TimeSpan by)
    {
        var offset = Interlocked.Add(ref _offset, by.Ticks);
        _database.Run($"delete from moved_clock");
        _database.Run($"insert into moved_clock (ticks) values ({offset})");
        Moved?.Invoke();
    }
}
