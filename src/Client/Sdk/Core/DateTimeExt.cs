using System;
using System.Globalization;

namespace Halvane;

/// <summary>Times as servers write them: seconds or milliseconds since 1970, and ISO texts.</summary>
public static class DateTimeExt
{
    public static readonly DateTime EpochStart = DateTime.UnixEpoch;

    internal static DateTime DeviceNow => Clock.Source.GetUtcNow().UtcDateTime;

    public static string SerializeDateTime(DateTime datetime) => datetime.ToString("O", CultureInfo.InvariantCulture);

    /// <summary>Null for what is no time.</summary>
    public static DateTime? DeserializeDateTime(string text)
    {
        try
        {
            return DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
        }
        catch (FormatException e)
        {
            Log.Exception(e);
            return null;
        }
    }

    public static long NowUnixTime() => ToUnixTime(DeviceNow);
    public static long NowUnixTimeMillis() => ToUnixTimeMillis(DeviceNow);
    public static DateTime FromUnixTime(long unixTime) => EpochStart.AddSeconds(unixTime);

    /// <summary>Takes any date as UTC.</summary>
    public static long ToUnixTime(DateTime date) => Convert.ToInt64((date - EpochStart).TotalSeconds);

    /// <inheritdoc cref="ToUnixTime"/>
    public static long ToUnixTimeMillis(DateTime date) => Convert.ToInt64((date - EpochStart).TotalMilliseconds);

    public static string IntToMinutes(int milliseconds) => LongToMinutes(milliseconds);

    /// <summary>"02:05"; hours are dropped.</summary>
    public static string LongToMinutes(long milliseconds) => TimeSpan.FromMilliseconds(Math.Max(0, milliseconds)).ToString(@"mm\:ss", CultureInfo.InvariantCulture);
}
