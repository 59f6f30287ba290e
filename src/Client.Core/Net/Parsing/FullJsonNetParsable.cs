/*
 * Holds a parsed JSON element and gives access to its parts by key, by position or as a record.
 * The indexer and the enumerator wrap child elements in views of their own, so reading one does
 * not affect another. ToObject takes the raw text of its element and parses it again, through a
 * generated reader where there is one and through JsonParse otherwise.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Text.Json;

namespace Vantro.Networking.Core;

/// <summary>A JSON document that was parsed whole, so that its parts can be read in any order.</summary>
public sealed class FullJsonNetParsable : IParsable
{
    readonly JsonElement _parsedJson;
    List<string>? _rootKeys;

    public FullJsonNetParsable(string json) : this(JsonElement.Parse(json))
    {
    }

    public FullJsonNetParsable(byte[] bytes) : this(Encoding.UTF8.GetString(bytes))
    {
    }

    FullJsonNetParsable(JsonElement node) => _parsedJson = node;

    /// <summary>
    /// Collected at first use and then kept, so callers share one list. Throws when the element is
    /// not an object.
    /// </summary>
    public List<string> Keys => _rootKeys ??= _parsedJson.EnumerateObject().Select(member => member.Name).ToList();

    /// <summary>
    /// A key that is absent throws a KeyNotFoundException; check Keys first for optional parts.
    /// </summary>
    public IParsable this[string key] => new FullJsonNetParsable(_parsedJson.GetProperty(key));

    public IEnumerator<IParsable> GetEnumerator() =>
        _parsedJson.EnumerateArray().Select(element => (IParsable)new FullJsonNetParsable(element)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public string? GetString() => ToObject<string>();

    /// <summary>Types with a generated reader go through it, so that both views know the same keys.</summary>
    public T? ToObject<T>()
    {
        string json = _parsedJson.GetRawText();
        try
        {
            if (!CodeGenJSONDeserializer.TypeToDeserializer.TryGetValue(typeof(T), out var read))
                return JsonParse.ToObject<T>(json);
            object? value = null;
            read(ref value, JsonTokenizer.FromString(json));
            // JSON null leaves the value null and so gives the default of T.
            return value is T result ? result : default;
        }
        catch (Exception exception)
        {
            // The JSON goes into the message only after SecretMask has been over it.
            throw new FormatException(
                $"Error parsing JSON. type:[{typeof(T).FullName}]\nJSON:{SecretMask.Apply(json)}\n{exception.Message}", exception);
        }
    }

    /// <summary>
    /// JsonElement.Parse yields an element without a document to dispose, so child views stay
    /// usable after this call.
    /// </summary>
    public void Dispose()
    {
    }
}
