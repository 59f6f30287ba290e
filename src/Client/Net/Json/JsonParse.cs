/*
 * Turns records into JSON text and back through one shared serializer, so both directions follow
 * the same contract, converters and null handling. Failures of the JSON library are logged with
 * the text passed through SecretMask, and the caller gets an empty text or a default value.
 * Callers therefore have to check the result, not wait for an exception.
 */
using System;
using System.Globalization;
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Vantro.Client.Core;
using Vantro.Client.Serialization;

/// <summary>Writes the client's own records as JSON, the way the servers expect it, and reads JSON back into them.</summary>
public static class JsonParse
{
    static JsonSerializer _serializer;

    public static JsonSerializer Serializer => _serializer ??= new JsonSerializer
    {
        ContractResolver = new RecordContractResolver(),
        Converters = { new KeyValueMapConverter() },
        NullValueHandling = NullValueHandling.Ignore,
        StringEscapeHandling = StringEscapeHandling.EscapeNonAscii,
        Culture = CultureInfo.InvariantCulture,
    };

    /// <returns>The empty text when the record cannot be written.</returns>
    public static string ToJson<T>(T obj, bool formatted)
    {
        try
        {
            using var text = new StringWriter(CultureInfo.InvariantCulture);
            // The inner block closes the JSON writer before the text is read; a StringWriter still
            // gives its text after that.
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

    public static T ToObject<T>(string jsonStr)
    {
        try
        {
            // Parsing to a token first lets malformed text fail before any record is built.
            JToken document = JToken.Parse(jsonStr);
            return document.ToObject<T>(Serializer);
        }
        catch (JsonException exception)
        {
            Debug.LogError("ERROR Parsing:\n" + SecretMask.Apply(jsonStr));
            Debug.LogError(SecretMask.Apply(exception.Message));
            return default;
        }
    }
}
