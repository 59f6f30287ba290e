/*
 * Each reader gets its value through Member, for which an absent key, a JSON null and a node that
 * isn't an object are all the same: missing. Missing then gives the fallback or throws. The list
 * readers share List and differ only in how they read one element. Being optional helps only
 * against missing values: one that is there but can't be converted still throws, from Json.NET.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Halvane;

/// <summary>Reads typed members of a JSON object. A member that must be there and isn't is an <see cref="ArgumentException"/>.</summary>
public static class JsonUtils
{
    /// <summary>
    /// Also true if the node is no object at all.
    /// </summary>
    public static bool HasNoKeyOrNull(JToken? jsonNode, string? key) => Member(jsonNode, key) == null;

    /// <summary>A number below 0 counts as missing.</summary>
    public static int GetIntProperty(JToken? jsonNode, string key, bool isOptional, int noneValue) =>
        Member(jsonNode, key)?.Value<int>() is >= 0 and var number ? number : Missing(isOptional, noneValue);

    /// <summary>
    /// Whatever isn't a string comes as its JSON text, so 5 gives "5" and an object gives its
    /// compact JSON.
    /// </summary>
    public static string? GetStringProperty(JToken? jsonNode, string key, bool isOptional, string? defaultValue) =>
        Member(jsonNode, key) is { } member ? TextOf(member) : Missing(isOptional, defaultValue);

    /// <summary>
    /// A 0 that is there is a value and stays; only a missing member leads to the default.
    /// </summary>
    public static double GetDoubleProperty(JToken? jsonNode, string key, bool isOptional, double defaultValue) =>
        Member(jsonNode, key)?.Value<double>() ?? Missing(isOptional, defaultValue);

    public static bool GetBoolProperty(JToken? jsonNode, string key, bool isOptional, bool defaultValue) =>
        Member(jsonNode, key)?.Value<bool>() ?? Missing(isOptional, defaultValue);

    /// <summary>Reads seconds since 1970, to the nearest whole one.</summary>
    public static DateTime? GetDateTimeProperty(JToken? jsonNode, string key, bool isOptional) =>
        Member(jsonNode, key)?.Value<double>() is { } seconds
            ? DateTimeExt.FromUnixTime((long)Math.Round(seconds, MidpointRounding.ToEven))
            : Missing<DateTime?>(isOptional, null);

    /// <summary>
    /// Has no optional flag: if the member is missing or isn't an object, the result is an empty
    /// dictionary. The values are all strings, and a JSON null among them becomes the word "null".
    /// </summary>
    public static Dictionary<string, object> GetDictionaryProperties(JToken? jsonNode, string key) =>
        (Member(jsonNode, key) as JObject)?.Properties().ToDictionary(static member => member.Name, static member => (object)TextOf(member.Value)) ?? new();

    /// <summary>
    /// Never null: with nothing to read and no default, List makes a new empty list.
    /// </summary>
    public static List<string> GetListProperties(JToken? jsonNode, string key, bool isOptional) => List(jsonNode, key, isOptional, null, TextOf);

    /// <summary>Objects stay JSON.</summary>
    public static List<string> GetListJsonClassProperties(JToken? jsonNode, string key, bool isOptional, List<string>? defaultValue) =>
        List(jsonNode, key, isOptional, defaultValue, static child => child.ToString(Formatting.None));

    /// <summary>
    /// One element that can't be converted fails the whole list.
    /// </summary>
    public static List<double> GetListDoubleProperties(JToken? jsonNode, string key, bool isOptional, List<double>? defaultValue) =>
        List(jsonNode, key, isOptional, defaultValue, static child => child.Value<double>());

    /// <summary>
    /// An object in place of an array is read by its values, so {"a":1,"b":2} gives 1 and 2.
    /// </summary>
    public static List<int> GetListIntProperties(JToken? jsonNode, string key, bool isOptional, List<int>? defaultValue) =>
        List(jsonNode, key, isOptional, defaultValue, static child => child.Value<int>());

    public static List<bool> GetListBoolProperties(JToken? jsonNode, string key, bool isOptional, List<bool>? defaultValue) =>
        List(jsonNode, key, isOptional, defaultValue, static child => child.Value<bool>());

    /// <summary>
    /// These are the tokens of the document itself, so a change to one changes the document.
    /// </summary>
    public static List<JToken> GetJsonListProperties(JToken? jsonNode, string key, bool isOptional) =>
        List(jsonNode, key, isOptional, null, static child => child);

    /// <summary>
    /// Json.NET gives a token of type Null for a JSON null, not a C# null, so both have to be
    /// checked.
    /// </summary>
    static JToken? Member(JToken? node, string? key) =>
        key != null && node is JObject members && members[key] is { Type: not JTokenType.Null } member ? member : null;

    /// <summary>
    /// Strings go without their quotes. Json.NET by default turns text that looks like an ISO date
    /// into a date, which comes out here in the invariant format, month first, and not as it was
    /// written.
    /// </summary>
    static string TextOf(JToken node) => node is JValue { Type: JTokenType.String or JTokenType.Date } text
        ? Convert.ToString(text.Value, CultureInfo.InvariantCulture)!
        : node.ToString(Formatting.None);

    /// <summary>An empty list counts as missing.</summary>
    static List<T> List<T>(JToken? node, string key, bool isOptional, List<T>? defaultValue, Func<JToken, T> read) =>
        Member(node, key) is JContainer { HasValues: true } children
            ? children.Select(child => read(child is JProperty member ? member.Value : child)).ToList()
            : Missing(isOptional, defaultValue) ?? new List<T>();

    /// <summary>
    /// GetIntProperty also ends here for a number such as -1: optional gives the fallback,
    /// otherwise it throws.
    /// </summary>
    static T Missing<T>(bool isOptional, T fallback) => isOptional ? fallback : throw new ArgumentException();
}
