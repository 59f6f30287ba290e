/*
 * Converts DateTime values to protobuf timestamps, and seconds since 1970 to a DateTime.
 */
using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.OrvexServer.Models;

static class ProtobufTime
{
    /// <summary>
    /// FromDateTime throws for a kind other than Utc; SpecifyKind changes the label without
    /// shifting the clock.
    /// </summary>
    public static Timestamp From(DateTime utc) => Timestamp.FromDateTime(DateTime.SpecifyKind(utc, DateTimeKind.Utc));

    public static Timestamp? From(DateTime? utc) => utc == null ? null : From(utc.Value);

    /// <summary>
    /// Rounds to whole milliseconds: 1.2346 gives 1235 ms after the epoch.
    /// </summary>
    public static DateTime FromSeconds(double seconds) =>
        DateTime.UnixEpoch.AddMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));
}
