using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Galaxy;

/// <summary>
/// What stars and places are called in each language. content/server/star_names.csv names the stars where they aren't called as in English;
/// content/server/place_names.csv has names that are made of a star's name and a word, such as "Aldermere Station".
/// </summary>
internal sealed class PlaceNames(LocalServerOptions options)
{
    private const string Russian = "ru", French = "fr", Japanese = "ja", Arabic = "ar";

    /// <summary>What stands behind a star's name, for its first planet, its second and so on. No star has more than seven.</summary>
    private static readonly string[] s_numbers = ["", " I", " II", " III", " IV", " V", " VI", " VII"];

    private readonly TaggedTexts _stars = new(Path.Combine(options.ContentFolder, "server", "star_names.csv"));
    private readonly TaggedTexts _places = new(Path.Combine(options.ContentFolder, "server", "place_names.csv"));

    public bool Has(string place) => _places.Has(place);

    /// <param name="name">That of a star, also with a number behind it, such as "Aldermere II".</param>
    /// <param name="place">A row of place_names.csv, or null for the name alone.</param>
    public IReadOnlyDictionary<string, string> Of(string name, string? place)
    {
        var star = name.Split(' ')[0];
        var names = _stars.Has(star)
            ? _stars[star].ByLanguage.ToDictionary(spelling => spelling.Key, spelling => spelling.Value + NumberOf(name[star.Length..], spelling.Key))
            : new Dictionary<string, string> { [TextEntry.English] = name };
        if (place == null)
            return names;
        return _places[place].ByLanguage.ToDictionary(text => text.Key, text => AtStar(text.Value, names.GetValueOrDefault(text.Key, name), text.Key));
    }

    /// <summary>Between Arabic letters, "II" looks like two of them.</summary>
    private static string NumberOf(string number, string language) =>
        language == Arabic && Array.IndexOf(s_numbers, number) is > 0 and var figure ? $" {figure}" : number;

    /// <summary>
    /// A French "de" loses its vowel before another: "Carrière de Branwick", but "Carrière d’Aldermere".
    /// A number counts all that is written as one word: "Aldermere-Grube II".
    /// </summary>
    private static string AtStar(string place, string star, string language)
    {
        string number = language == Japanese || place.StartsWith("{0}-", StringComparison.Ordinal) ? star[star.Split(' ')[0].Length..] : "";
        return (language == French && "AEIOU".Contains(star[0]) ? place.Replace("de {0}", "d’{0}") : place)
            .Replace("{0}", BehindAWord(star[..^number.Length], language)) + number;
    }

    /// <summary>A star or planet as it stands behind what belongs to it or lies there.</summary>
    internal static string BehindAWord(string name, string language) => language == Russian ? InGenitive(name) : name;

    /// <summary>A Russian star as it stands behind what belongs to it: "Отрада II" has a "Карьер Отрады II".</summary>
    internal static string InGenitive(string name)
    {
        string star = name.Split(' ')[0], stem = star[..^1];
        return star[^1] switch
        {
            'а' => stem + ("гкхжчшщ".Contains(stem[^1]) ? 'и' : 'ы'),
            'я' => stem + 'и',
            'й' or 'ь' => stem + 'я',
            'е' or 'и' or 'о' or 'у' or 'ы' or 'э' or 'ю' => star,
            _ => star + 'а',
        } + name[star.Length..];
    }
}
