using System;

namespace Vantro.Networking.Core;

/// <summary>The game server's clock, as measured by requests: the device's own may be wrong.</summary>
public static class DateTimeUtils
{
    public const long MILLISECONDS_IN_SECOND = 1000;
    public const long MILLISECONDS_IN_MINUTE = 60000;
    public const long MILLISECONDS_IN_HOUR = 3600000;
    public const long MILLISECONDS_IN_DAY = 86400000;

    static readonly TimeSpan Unmeasured = TimeSpan.MinValue;
    static readonly TimeSpan LargestDrift = TimeSpan.FromSeconds(1);

    static TimeSpan _serverTimeDelta = Unmeasured;
    static TimeSpan _minClientRTT = TimeSpan.MaxValue;

    static int _frameWhenFetched = int.MinValue;
    static DateTime _cachedDateTime;

    public static DateTime UnixEpoch => DateTime.UnixEpoch;

    /// <summary>The time, which stands still throughout a frame: what is planned for "now" would else lie in the past a moment later.</summary>
    public static DateTime UtcNow
    {
        get
        {
            if (Clock.Frame != _frameWhenFetched)
            {
                _frameWhenFetched = Clock.Frame;
                _cachedDateTime = _serverTimeDelta == Unmeasured ? DeviceNow : DeviceNow + _serverTimeDelta;
            }
            return _cachedDateTime;
        }
    }

    static DateTime DeviceNow => Clock.Source.GetUtcNow().UtcDateTime;

    /// <summary>Takes a measurement. That of the shortest round trip is the best, until one of both clocks is set or the device has slept.</summary>
    /// <param name="t0">When the request was sent, by the device's clock.</param>
    /// <param name="t1">When the server got it, by the server's clock.</param>
    /// <param name="t2">When the server answered, by the server's clock.</param>
    /// <param name="t3">When the reply came, by the device's clock.</param>
    public static void UpdateServerTime(DateTime t0, DateTime t1, DateTime t2, DateTime t3)
    {
        var (delta, roundTrip) = (PTPDelta(t0, t1, t2, t3), t3 - t0);
        if (_serverTimeDelta != Unmeasured && roundTrip >= _minClientRTT && CanBothBeRight(delta, roundTrip))
            return;
        // The device's own clock may be wrong by hours: what it has told in this frame counts no longer.
        if (_serverTimeDelta == Unmeasured)
            _frameWhenFetched = int.MinValue;
        (_serverTimeDelta, _minClientRTT) = (delta, roundTrip);
    }

    /// <summary>A measurement is off by half its round trip at most.</summary>
    static bool CanBothBeRight(TimeSpan delta, TimeSpan roundTrip) => (delta - _serverTimeDelta).Duration() <= (roundTrip + _minClientRTT) / 2 + LargestDrift;

    public static TimeSpan PTPDelta(DateTime t0, DateTime t1, DateTime t2, DateTime t3) => new((t1 - t0 + (t2 - t3)).Ticks / 2);

    /// <summary>Takes the next measurement, however long its round trip was. Until then the last one holds: the device's own clock may be wrong by hours.</summary>
    public static void MeasureAnew() => _minClientRTT = TimeSpan.MaxValue;

    public static void ResetDelta()
    {
        _serverTimeDelta = Unmeasured;
        _minClientRTT = TimeSpan.MaxValue;
        _frameWhenFetched = int.MinValue;
    }

    public static long ToUnix(DateTime time) => (time - UnixEpoch).Ticks / TimeSpan.TicksPerSecond;

    public static DateTime FromTimestamp(long timestamp) => UnixEpoch.AddSeconds(timestamp);

    public static bool IsBefore(DateTime time) => DeviceNow < time;

    /// <summary>The given time of this week, which begins on Sunday, or of the next one when only the future will do.</summary>
    public static DateTime GetUTCDateTimeForSchedule(int weekDay, int hour, int minute, bool futureTimesOnly)
    {
        DateTime now = UtcNow;
        DateTime time = now.Date.AddDays(weekDay - (int)now.DayOfWeek).AddHours(hour).AddMinutes(minute);
        return DateTime.SpecifyKind(futureTimesOnly && time < now ? time.AddDays(7) : time, DateTimeKind.Utc);
    }
}
