/*
 * Writes a flags enum as a short text: -1 and 0 get words of their own, and longer texts are cut.
 */
using System;

namespace Vantro.Client.Utils;

public static class EnumHelper
{
    const int LongestText = 30;

    public static string ToFlagsString(this Enum e)
    {
        var text = Convert.ToInt32(e) switch
        {
            -1 => "Everything",
            0 => "Nothing",
            _ => e.ToString()
        };
        return text[..Math.Min(text.Length, LongestText)];
    }
}
