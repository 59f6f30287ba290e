/*
 * Shows a JSON document as a tree of nodes with one line each. The constructor that takes text
 * decodes the whole document at once into lists, dictionaries and plain values; ParseChildren then
 * wraps one level of them in new nodes per call. Secrecy is handed down on the way, so whatever
 * stands below a secret name is masked too.
 */
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Vantro.TrafficInspector.JSON;

/// <summary>A value of a JSON document.</summary>
public class JsonTreeNode : LogTreeNode
{
    const string Masked = "***";

    readonly object? _value;

    /// <summary>Whether the node stands below a name that promises a secret.</summary>
    readonly bool _isSecret;

    /// <param name="data">A whole document. One that is damaged becomes a leaf that says where.</param>
    /// <param name="prefix">Stands before everything else in its line.</param>
    public JsonTreeNode(string data, string? prefix)
    {
        try
        {
            // Keeps dates as the text that was sent; by default the reader would turn them into
            // DateTime values, which print differently.
            using var reader = new JsonTextReader(new StringReader(data)) { DateParseHandling = DateParseHandling.None };
            _value = Decode(JToken.ReadFrom(reader));
            Data = Describe(_value, null, prefix, false);
        }
        catch (JsonException exception)
        {
            // The value stays null, which makes this a leaf. An empty text ends here too.
            Data = FormatData(prefix, "Damaged", null, SecretMask.Apply(exception.Message));
        }
    }

    public JsonTreeNode(object? jsonObject, string? key, string? prefix) : this(jsonObject, key, prefix, isSecret: false)
    {
    }

    JsonTreeNode(object? value, string? key, string? prefix, bool isSecret)
    {
        _value = value;
        // List items have no key of their own, so they can be secret only through their parent.
        _isSecret = isSecret || key != null && SecretMask.IsSecret(key);
        Data = Describe(value, key, prefix, _isSecret);
    }

    public override string Data { get; }

    /// <summary>
    /// An empty list or map isn't a leaf either, though it has no children.
    /// </summary>
    public override bool IsLeafNode => _value is not (List<object?> or Dictionary<string, object?>);

    /// <summary>
    /// "Long", "level" and "7" give "(Long) level : 7"; without a key it is "(Long) 7". A null
    /// value leaves out the colon as well.
    /// </summary>
    public static string FormatData(string? prefix, string? typeName, string? key, string? value)
    {
        var line = new StringBuilder();
        if (!string.IsNullOrEmpty(prefix))
            line.Append(prefix).Append(' ');
        if (!string.IsNullOrEmpty(typeName))
            line.Append('(').Append(typeName).Append(") ");
        line.Append(key);
        if (value != null)
            line.Append(key == null ? "" : " : ").Append(value);
        return line.ToString();
    }

    public override List<LogTreeNode>? ParseChildren() => _value switch
    {
        List<object?> list => [.. list.Select(item => new JsonTreeNode(item, null, null, _isSecret))],
        Dictionary<string, object?> map => [.. map.Select(member => new JsonTreeNode(member.Value, member.Key, null, _isSecret))],
        _ => null
    };

    static string Describe(object? value, string? key, string? prefix, bool isSecret)
    {
        var (type, text) = value switch
        {
            List<object?> => ("List", null),
            Dictionary<string, object?> => ("Dictionary", null),
            double number => ("Double", number.ToString(CultureInfo.InvariantCulture)),
            long number => ("Long", number.ToString(CultureInfo.InvariantCulture)),
            bool flag => ("Bool", flag.ToString()),
            null => ("Unknown", "null"),
            _ => ("String", SecretMask.Apply(value.ToString()))
        };
        // Lists and maps have no text and stay readable as structure, while a null in a secret
        // branch is masked like any other value.
        return FormatData(prefix, type, key, isSecret && !string.IsNullOrEmpty(text) ? Masked : text);
    }

    /// <summary>
    /// Leaves only the types that Describe and ParseChildren tell apart. An integer too large for
    /// long, such as 9223372036854775808, becomes a double and may lose digits. Of repeated names
    /// the parser keeps the last, so ToDictionary meets no duplicate.
    /// </summary>
    static object? Decode(JToken token) => token switch
    {
        JArray list => list.Select(Decode).ToList(),
        JObject map => map.Properties().ToDictionary(static member => member.Name, static member => Decode(member.Value)),
        JValue { Type: JTokenType.Integer, Value: not long } number => (double)number,
        JValue value => value.Value,
        _ => null
    };
}
