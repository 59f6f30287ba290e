using System;
using System.Globalization;

namespace Vantro.Log;

public static class LogText
{
    /// <summary>
    /// Puts values into the words of a message. Mostly somebody is in the middle of an error: that the two don't fit must not make another one, and
    /// the message stays as it is.
    /// </summary>
    public static string Fill(string message, object?[]? args)
    {
        try
        {
            return args is { Length: > 0 } ? string.Format(CultureInfo.InvariantCulture, message, args) : message;
        }
        catch (FormatException)
        {
            return message;
        }
    }
}
