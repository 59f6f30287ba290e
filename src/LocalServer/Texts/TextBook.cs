using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Texts;

/// <summary>
/// The game's texts: content/texts holds a CSV file for each category, with a column for each language, and an "Id" column where the texts
/// belong to game content.
/// </summary>
internal sealed class TextBook
{
    private static readonly Dictionary<string, string> s_languages = new()
    {
        ["English"] = TextEntry.English, ["French"] = "fr", ["Italian"] = "it", ["German"] = "de", ["Spanish"] = "es",
        ["Japanese"] = "ja", ["Korean"] = "ko", ["Russian"] = "ru", ["Portuguese"] = "pt", ["Arabic"] = "ar",
    };

    private static readonly string[] s_languagesInOrder = [.. s_languages.Values.Order(StringComparer.Ordinal)];

    // Columns that tell the translators something.
    private static readonly string[] s_remarks = ["Section", "Description"];

    private readonly Database _database;
    private readonly ServerClock _clock;

    public TextBook(LocalServerOptions options, Components components, Cast cast, Database database, ServerClock clock)
    {
        (_database, _clock) = (database, clock);
        _database.Table("text_category (name text primary key, fingerprint text, changed text)");

        var folder = Path.Combine(options.ContentFolder, "texts");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal).ToArray() : [];
        var entries = files.ToDictionary(file => Path.GetFileNameWithoutExtension(file), Read);
        entries.TryAdd(IContentTexts.Category, []);
        var written = entries[IContentTexts.Category].Select(entry => entry.Key).ToHashSet();
        entries[IContentTexts.Category].AddRange(components.All<IContentTexts>().SelectMany(static source => source.Names.Select(name => NameOf(name, source.GetType().Name))).Where(name => written.Add(name.Key)));
        foreach (var (category, key, texts) in cast.All.SelectMany(person => person.Texts))
        {
            entries.TryAdd(category, []);
            entries[category].Add(new TextEntry(key, "", texts.ToDictionary(text => s_languages[text.Key], text => text.Value)));
        }

        QuotedTexts.Fill(entries);
        foreach (var (category, text) in components.All<IComposedTexts>().SelectMany(composer => composer.Compose(entries)).ToList())
        {
            entries[category].Add(text);
        }

        if (options.HasLongestNames)
        {
            LongestTexts.Spread(entries);
        }

        Categories = entries.ToDictionary(category => category.Key, category => new TextCategory(category.Key, category.Value, ChangeOf(category.Key, category.Value)));
    }

    public IReadOnlyDictionary<string, TextCategory> Categories { get; }

    private static TextEntry NameOf((long Id, IReadOnlyDictionary<string, string> Name) content, string section)
    {
        var id = content.Id.ToString(CultureInfo.InvariantCulture);
        return new TextEntry("title_" + id, id, content.Name, section);
    }

    public static List<TextEntry> Read(string file) => [.. ReadRows(file).Select(static row => row.Entry)];

    public static IEnumerable<(int Line, TextEntry Entry)> ReadRows(string file)
    {
        var rows = CsvFile.Read(file).ToList();
        var header = rows[0].Cells;
        var unknown = header.Except(["Tag", "Id", .. s_remarks, .. s_languages.Keys]).ToList();
        // A list of names begins with the English one, which is its tag.
        var isOfNames = header[0] == "English";
        if (unknown.Count > 0 || !(isOfNames || header.Contains("Tag")) || !header.Contains("English"))
        {
            throw new InvalidDataException($"{file}(1): \"Tag\", \"English\" and the names of other languages are wanted, not {string.Join(", ", unknown)}.");
        }

        var languages = header.ConvertAll(s_languages.GetValueOrDefault);
        var (tag, id, section) = (isOfNames ? 0 : header.IndexOf("Tag"), header.IndexOf("Id"), header.IndexOf("Section"));
        return rows.Skip(1).Select(row => (row.Line, ReadEntry(file, languages, tag, id, section, row)));
    }

    /// <param name="languages">That of each column, or null.</param>
    private static TextEntry ReadEntry(string file, List<string?> languages, int tag, int id, int section, (int Line, List<string> Cells) row)
    {
        // A text that somebody tries may be there in English alone.
        if (row.Cells.Count == languages.IndexOf(TextEntry.English) + 1)
        {
            row.Cells.AddRange(Enumerable.Repeat("", languages.Count - row.Cells.Count));
        }

        if (row.Cells.Count != languages.Count)
        {
            throw new InvalidDataException($"{file}({row.Line}): {row.Cells.Count} cells stand under {languages.Count} columns.");
        }

        var texts = new Dictionary<string, string>(s_languages.Count);
        for (var i = 0; i < languages.Count; i++)
        {
            if (languages[i] is { } language && (row.Cells[i] is not "" || language == TextEntry.English))
            {
                texts[language] = row.Cells[i];
            }
        }

        return new TextEntry(row.Cells[tag], id >= 0 ? row.Cells[id] : "", texts, section >= 0 ? row.Cells[section] : "");
    }

    // The time when this server first saw the texts as they are now; a new build of the same texts changes nothing.
    private DateTime ChangeOf(string name, List<TextEntry> entries)
    {
        var all = new StringBuilder();
        foreach (var entry in entries)
        {
            all.Append(all.Length > 0 ? "\n" : "").Append(entry.Key).Append('\t').Append(entry.Id);
            foreach (var language in s_languagesInOrder)
            {
                if (entry.ByLanguage.TryGetValue(language, out var text))
                {
                    all.Append("\t[").Append(language).Append(", ").Append(text).Append(']');
                }
            }
        }

        var fingerprint = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToString())));
        var known = _database.One($"select fingerprint, changed from text_category where name = {name}", row => (Fingerprint: row.GetString(0), Changed: row.GetString(1)));
        if (known.Fingerprint != fingerprint)
        {
            known.Changed = WireTime.Write(_clock.Now);
            _database.Run($"insert or replace into text_category (name, fingerprint, changed) values ({name}, {fingerprint}, {known.Changed})");
        }

        return WireTime.Read(known.Changed);
    }
}
