using System;
using System.Globalization;

namespace Orvex.LocalServer;

/// <summary>Times as the client reads them: UTC without a zone. The database holds the same text, which sorts by time.</summary>
internal static class WireTime
{
    private const string Format = "yyyy-MM-ddTHH:mm:ss.fff";

    public static string Write(DateTime time) => time.ToString(Format, CultureInfo.InvariantCulture);

    public static DateTime Read(string text) => TryRead(text) ?? throw new FormatException($"\"{text}\" is no time.");

    public static DateTime? TryRead(string text) =>
        DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time) ? time : null;
}
