/*
 * Turns a flags value into a short text of at most 30 characters.
 */
using System;

namespace Vantro.Client.Utils;

public static class EnumHelper
{
    const int LongestText = 30;

    /// <summary>
    /// Convert.ToInt32 throws an OverflowException for a value outside the range of int.
    /// </summary>
    public static string ToFlagsString(this Enum e) => Convert.ToInt32(e) switch
    {
        -1 => "Everything",
        0 => "Nothing",
        _ => e.ToString() is { Length: > LongestText } text ? text[..LongestText] : e.ToString()
    };
}
