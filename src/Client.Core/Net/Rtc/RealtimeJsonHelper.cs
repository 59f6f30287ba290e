/*
 * Picks the JSON parser that suits the caller, and parses a text synchronously into a wanted type,
 * with a failure reported as false instead of an exception.
 */
using System;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Networking.RTC;

/// <summary>Reads the JSON texts inside pushes.</summary>
public static class RealtimeJsonHelper
{
    /// <summary>
    /// A host wins over the flag: with one, the AsyncJsonParser is made and gets the flag passed
    /// on. Without one, the flag chooses between the other two.
    /// </summary>
    public static IJsonParser GetParser(bool incrementalJsonParsing, ICoroutine? host) =>
        host != null ? new AsyncJsonParser(host, incrementalJsonParsing)
        : incrementalJsonParsing ? new IncrementalJsonParser()
        : new DefaultJsonParser();

    /// <summary>False, and a line in the log, when the text is no <typeparamref name="T"/>.</summary>
    public static bool TryParseJsonData<T>(bool incrementalJsonParsing, string? jsonData, [MaybeNullWhen(false)] out T parsedData)
    {
        parsedData = default;
        // Missing text is no failure worth a line in the log; the caller just gets false.
        if (string.IsNullOrEmpty(jsonData))
            return false;
        try
        {
            parsedData = AsyncJsonParser.ParseSync<T>(jsonData, incrementalJsonParsing);
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("{0}::TryParseJsonData() - Failed to parse json data ({1})", typeof(RealtimeJsonHelper).FullName, exception);
            return false;
        }
        if (parsedData != null)
            return true;
        // A parse can also end in null without an exception, as it may for the text "null". That
        // counts as a failure too.
        Debug.LogErrorFormat("{0}::TryParseJsonData() - Could not parse to {1}.\nContainer:\n{2}", typeof(RealtimeJsonHelper).FullName,
            typeof(T).Name, SecretMask.Apply(jsonData));
        return false;
    }
}
