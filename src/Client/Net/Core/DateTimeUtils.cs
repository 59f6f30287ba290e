/*
 * Gives the current time in UTC and turns Unix timestamps into dates.
 */
using System;
using Vantro.Client.Core;

namespace Vantro.Networking.Core
{
    [NotBuilt]
    public static class DateTimeUtils
    {
        public static DateTime UtcNow => DateTime.UtcNow;
        /// <summary>
        /// Counts in seconds, not milliseconds, and the result is UTC: 86400 gives 2 January 1970,
        /// 00:00.
        /// </summary>
        public static DateTime FromTimestamp(long timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);
    }
}
