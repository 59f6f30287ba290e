/*
 * Compares timestamps first and message numbers only on a tie, with one comparison serving both
 * directions.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Chat;

/// <summary>Orders messages by when they were said, and those of one moment by their number.</summary>
public static class ChatMessageSort
{
    public static readonly Comparison<Message> TimeStampComparerAscending = Compare;
    /// <summary>
    /// Swapping the arguments reverses the tie-break as well.
    /// </summary>
    public static readonly Comparison<Message> TimeStampComparerDescending = static (one, other) => Compare(other, one);

    public static void SortNewestFirst(List<Message> messages) => messages.Sort(TimeStampComparerDescending);

    static int Compare(Message one, Message other) =>
        one.TimeStampDouble.CompareTo(other.TimeStampDouble) is not 0 and var order ? order : Number(one).CompareTo(Number(other));

    /// <summary>
    /// Compared as numbers, "9" precedes "10". An ID that is not plain digits counts as the
    /// highest, so it comes last ascending.
    /// </summary>
    static long Number(Message message) =>
        long.TryParse(message.MessageId, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : long.MaxValue;
}
