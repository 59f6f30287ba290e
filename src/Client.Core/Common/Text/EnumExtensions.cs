/*
 * Counts the set bits of a mask and parses enum names without letting a bad text throw: each
 * failure is logged and answered with false.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

public static class EnumExtensions
{
    /// <summary>Null for a negative number.</summary>
    public static int CountSetBits(int n) => n <= 0 ? 0 : BitOperations.PopCount((uint)n);

    /// <summary>Reads a member's name and says in the log why it couldn't.</summary>
    public static bool TryParse<T>(string toParse, ref T parsedEnum)
    {
        if (string.IsNullOrEmpty(toParse))
        {
            Debug.LogError("String passed to parser is null or empty! Cannot cast string to enum if string is null or empty.");
            return false;
        }

        if (!typeof(T).IsEnum)
        {
            Debug.LogError($"Cannot parse string '{toParse}' to {typeof(T)} as {typeof(T)} is not an enum type.");
            return false;
        }

        try
        {
            // Matching is case-sensitive, and numbers pass too: "7" succeeds even where no member
            // has that value. A failed parse throws before the assignment, so parsedEnum keeps
            // what the caller put in.
            parsedEnum = (T)Enum.Parse(typeof(T), toParse);
            return true;
        }
        catch (Exception exception)
        {
            Debug.LogError(exception.Message);
            return false;
        }
    }
}
