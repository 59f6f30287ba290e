using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Chat;

/// <summary>A line of talk.csv as somebody has said it: each reader has it in their own language.</summary>
/// <param name="Values">What stands for the names in braces.</param>
internal sealed record Saying(TextEntry Line, IReadOnlyDictionary<string, string> Values, PlaceNames Places)
{
    public string In(string language) => Values.Aggregate(Line.In(language), (text, value) => text.Replace($"{{{value.Key}}}", Spell(value.Key, value.Value, language), StringComparison.Ordinal)).TrimEnd();

    private string Spell(string key, string value, string language) => key == "star" ? Places.Of(value, null).GetValueOrDefault(language, value) : value;
}
