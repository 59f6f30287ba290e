using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;

/// <summary>Writes the client's own records as JSON, the way the servers expect it, and reads JSON back into them.</summary>
public static class JsonParse
{
    static JsonSerializer? _serializer;

    // What went wrong while this thread reads; a member that cannot be read is then left out.
    [ThreadStatic] static List<string>? readFailures;

    public static JsonSerializer Serializer => _serializer ??= CreateSerializer();

    /// <returns>The empty text when the record cannot be written.</returns>
    public static string ToJson<T>(T obj, bool formatted)
    {
        try
        {
            using var text = new StringWriter(CultureInfo.InvariantCulture);
            using (var writer = new JsonTextWriter(text) { Formatting = formatted ? Formatting.Indented : Formatting.None })
                Serializer.Serialize(writer, obj, typeof(T));
            return text.ToString();
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException)
        {
            Debug.LogError($"ERROR Parsing to JSON: {SecretMask.Apply(obj?.ToString())}\n{exception.Message}");
            return "";
        }
    }

    /// <returns>What could be read, which may be part of it or none.</returns>
    public static T? ToObject<T>(string jsonStr)
    {
        var failures = readFailures = new List<string>();
        T? result = default;
        try
        {
            using var reader = new JsonTextReader(new StringReader(jsonStr)) { DateParseHandling = DateParseHandling.None };
            result = Serializer.Deserialize<T>(reader);
        }
        catch (JsonException exception)
        {
            failures.Add(exception.Message);
        }
        finally
        {
            readFailures = null;
        }
        if (failures.Count > 0)
        {
            Debug.LogError("ERROR Parsing:\n" + SecretMask.Apply(jsonStr));
            Debug.LogError(SecretMask.Apply(string.Join("\n", failures)));
        }
        return result;
    }

    static JsonSerializer CreateSerializer()
    {
        var serializer = new JsonSerializer
        {
            ContractResolver = new RecordContractResolver(),
            Converters = { new KeyValueMapConverter() },
            NullValueHandling = NullValueHandling.Ignore,
            StringEscapeHandling = StringEscapeHandling.EscapeNonAscii,
            DateTimeZoneHandling = DateTimeZoneHandling.Utc,
            Culture = CultureInfo.InvariantCulture,
        };
        serializer.Error += (_, error) =>
        {
            if (readFailures == null || error.ErrorContext.Error is JsonReaderException)
                return;
            readFailures.Add(error.ErrorContext.Error.Message);
            error.ErrorContext.Handled = true;
        };
        return serializer;
    }
}
