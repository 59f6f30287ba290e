/*
 * Gathers texts from CSV files and from the table of people into one dictionary by category and
 * key, and reports faults instead of stopping at them. The constructor reads the files one by one
 * with Read, adds the names of people, and only then unites the languages of all files, against
 * which CheckColumns holds each file. Read is static and works for a single file without a book.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Texts;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>The game's texts: a file for each category in content/texts, a column for each language.</summary>
public sealed class TextBook
{
    private readonly Dictionary<string, Dictionary<string, TextLine>> _categories = [];

    public TextBook(string contentFolder, Action<ContentFault> report)
    {
        string folder = Path.Combine(contentFolder, "texts");
        var languages = new Dictionary<string, List<string>>();
        // Without the folder the book stays empty, and people aren't read either.
        if (!Directory.Exists(folder))
            return;
        // The ordinal order makes faults and Languages come out alike on every machine, whatever
        // order the file system gives.
        foreach (string file in Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal))
        {
            _categories.Add(Path.GetFileNameWithoutExtension(file), Read(file, report, out var columns));
            if (columns.Count > 0)
                languages.Add(file, columns);
        }

        // After the files, so that on a clash the text from the CSV file stays and the person is
        // reported.
        AddPeople(Path.Combine(contentFolder, "server", Person.File), report);

        // CheckColumns compares with this property, so it has to be complete before the loop.
        // Unreadable files aren't in the dictionary and get no second fault.
        Languages = languages.Values.SelectMany(columns => columns).Distinct().ToList();
        foreach (var (file, columns) in languages)
            CheckColumns(file, columns, report);
    }

    /// <summary>In the order of <see cref="TextLine.Texts"/>.</summary>
    public IReadOnlyList<string> Languages { get; private set; } = [];

    /// <summary>
    /// Includes the names of people, whose File is the table of people and not the CSV file of the
    /// category.
    /// </summary>
    public IEnumerable<(string Category, TextLine Line)> Lines => _categories.SelectMany(category => category.Value.Values.Select(line => (category.Key, line)));

    public IEnumerable<string> Categories => _categories.Keys;

    /// <summary>Reads one file, and reports what a player would miss in some language. A list of names begins with the English one, which is its tag.</summary>
    /// <param name="languages">English first; none when the file can't be read.</param>
    public static Dictionary<string, TextLine> Read(string file, Action<ContentFault> report, out List<string> languages)
    {
        var lines = new Dictionary<string, TextLine>();
        languages = [];
        try
        {
            // ToList reads the whole file at once, so a CsvException comes before any line or
            // language is taken and both results stay empty.
            var rows = CsvFile.Read(file).ToList();
            // An empty file gives a default row with null for Cells; it then counts as a first
            // line without columns and is reported below.
            var columns = rows.FirstOrDefault().Cells ?? [];
            // With "Tag,English,German" tag is 0 and first is 1; with "English,German" both are 0,
            // and the English name is the key. Columns before first never count as languages.
            int first = columns.IndexOf("English"), tag = first == 0 ? 0 : columns.IndexOf("Tag");
            if (tag < 0 || first < 0)
            {
                report(new ContentFault(file, 1, 1, ContentError.UnreadableFile, "The first line must name the columns \"Tag\" and \"English\"."));
                return lines;
            }
            languages = columns.Skip(first).ToList();
            foreach (var (line, cells) in rows.Skip(1))
            {
                // While somebody tries something, English is enough: others read that.
                if (first >= 0 && cells.Count == first + 1 && cells[first] != "" && columns.Count > first + 1)
                {
                    report(new ContentFault(file, line, 1, ContentError.MissingTranslation, $"'{cells[tag]}' has no text in {string.Join(", ", columns.Skip(first + 1))}."));
                    // Filled up to full width after the report. Under "Tag,English,German,French"
                    // the row "Hello,Hi" gets two empty cells, which are left out again when the
                    // TextLine is made.
                    cells.AddRange(Enumerable.Repeat("", columns.Count - cells.Count));
                }
                else if (cells.Count != columns.Count)
                {
                    report(new ContentFault(file, line, 1, ContentError.UnreadableFile, $"{cells.Count} cells stand under {columns.Count} columns: {(cells.Count < columns.Count ? $"there is none for {columns[cells.Count]}" : "a text with a comma stands in quotes")}."));
                    // A row of the wrong width is dropped, as its cells can't be matched to
                    // languages; the other rows still count.
                    continue;
                }
                else if (cells.FindIndex(first, text => text == "") is > 0 and var missing && cells.Skip(first).Any(text => text != ""))
                    report(new ContentFault(file, line, 1, ContentError.BrokenRule, $"'{cells[tag]}' has no text in the column {columns[missing]}."));
                // The first line with a key stays and later ones are only reported. Empty cells
                // are left out, so Texts can be shorter than the list of languages.
                if (!lines.TryAdd(cells[tag], new TextLine(file, line, cells[tag], cells.Skip(first).Where(text => text != "").ToList())))
                    report(new ContentFault(file, line, 1, ContentError.DuplicateName, $"The text '{cells[tag]}' stands in line {lines[cells[tag]].Line} already."));
            }
        }
        catch (CsvException e)
        {
            report(new ContentFault(file, e.Line, 1, ContentError.UnreadableFile, e.Problem));
        }
        return lines;
    }

    public void CheckColumns(string file, IReadOnlyCollection<string> columns, Action<ContentFault> report)
    {
        // Only missing columns are reported, not their order. If one file has English and German
        // and another French too, the first is reported for French.
        if (columns.Count > 0 && Languages.Except(columns).ToList() is { Count: > 0 } missing)
            report(new ContentFault(file, 1, 1, ContentError.BrokenRule, $"The first line lacks the columns {string.Join(", ", missing)}, which other texts have."));
    }

    /// <summary>The names of people join the categories where the game looks for them.</summary>
    private void AddPeople(string file, Action<ContentFault> report)
    {
        try
        {
            foreach (var (person, text) in File.Exists(file) ? Person.ReadAll(file).SelectMany(person => person.Texts.Select(text => (person, text))) : [])
            {
                // A category that has no CSV file comes into being here.
                _categories.TryAdd(text.Category, []);
                if (!_categories[text.Category].TryAdd(text.Key, new TextLine(file, person.Line, text.Key, text.Texts.Values.ToList())))
                    report(new ContentFault(file, person.Line, 1, ContentError.DuplicateName, $"The text '{text.Key}' stands in {text.Category}.csv already."));
            }
        }
        catch (CsvException e)
        {
            report(new ContentFault(file, e.Line, 1, ContentError.UnreadableFile, e.Problem));
        }
    }

    /// <summary>
    /// An unknown category gives false, like an unknown key.
    /// </summary>
    public bool Contains(string category, string key) => _categories.TryGetValue(category, out var lines) && lines.ContainsKey(key);
}

/// <param name="Texts">In all languages, English first.</param>
public sealed record TextLine(string File, int Line, string Key, IReadOnlyList<string> Texts);
