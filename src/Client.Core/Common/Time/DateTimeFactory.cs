using System;
using System.Globalization;

namespace Vantro.Client.Core;

/// <summary>Reads the server's dates and writes dates for people.</summary>
public class DateTimeFactory : IDateTimeFactory
{
    public DateTime UtcNow => DateTimeUtils.UtcNow;

    /// <summary>Servers write UTC, with or without a zone. The device's culture and zone have no say in it.</summary>
    public DateTime Parse(string str) => DateTime.Parse(str, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);

    public string LocalizedTimestamp(DateTime time) => AsUtc(time).ToLocalTime().ToString();

    public string UtcTimestamp(DateTime time) => AsUtc(time).ToString();

    static DateTime AsUtc(DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Utc);
}
