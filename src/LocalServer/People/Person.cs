using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.People;

/// <summary>A row of content/server/people.csv: somebody with a face and a name, or a group, an alliance or a word of the world.</summary>
/// <param name="Line">Where the row stands in the file.</param>
/// <param name="Key">The name of the picture: "pictures/people/KEY".</param>
/// <param name="Gender">"f" or "m"; empty for what is no person.</param>
/// <param name="Group">The key of another row, or of a people without one.</param>
/// <param name="Names">By language as the columns say it.</param>
internal sealed record Person(int Line, long Id, string Key, string Gender, string Group, IReadOnlyList<string> Roles, IReadOnlyDictionary<string, string> Names)
{
    public const string File = "people.csv";

    private static readonly string[] s_columns = ["Id", "Key", "Gender", "Group", "Role", "Line"];

    /// <summary>The English name, for all who have no reason to ask for another one.</summary>
    public string Name => FullName(Names["English"]);

    public bool IsHuman => Gender != "";

    public bool Is(string role) => Roles.Contains(role);

    /// <summary>What the client looks up by the id, in which category.</summary>
    public IEnumerable<(string Category, string Key, IReadOnlyDictionary<string, string> Texts)> Texts => IsHuman
        ? [("officer_names", $"officer_name_{Id}", Spell(FullName)), ("officer_short_names", $"officer_name_short_{Id}", Spell(ShortName))]
        : Is("officers") ? [("officers", $"fleet_officer_synergy_group_{Id}", Spell(FullName))] : [];

    /// <exception cref="CsvException">Names file and line of what can't be read.</exception>
    public static IReadOnlyList<Person> ReadAll(string path)
    {
        var rows = CsvFile.Read(path).ToList();
        var header = rows[0].Cells;
        if (!header.Take(s_columns.Length).SequenceEqual(s_columns))
        {
            throw new CsvException(path, 1, $"The first columns must be {string.Join(", ", s_columns)}.");
        }

        var people = rows.Skip(1).Select(row => row.Cells.Count == header.Count && !row.Cells.Skip(s_columns.Length).Contains("")
            && long.TryParse(row.Cells[0], CultureInfo.InvariantCulture, out var id)
            ? new Person(row.Line, id, row.Cells[1], row.Cells[2], row.Cells[3], row.Cells[4].Split(' '),
                header.Zip(row.Cells).Skip(s_columns.Length).ToDictionary(cell => cell.First, cell => cell.Second))
            : throw new CsvException(path, row.Line, $"The row needs a number, {header.Count} cells, and a name in each language.")).ToList();
        return people.GroupBy(person => person.Id).Concat<IEnumerable<Person>>(people.GroupBy(person => person.Key)).FirstOrDefault(twins => twins.Count() > 1) is { } same
            ? throw new CsvException(path, same.Last().Line, $"'{same.Last().Key}' has the id or the key of line {same.First().Line}.")
            : people;
    }

    private static string FullName(string name) => name.Replace("[", "").Replace("]", "");

    /// <summary>The last word, unless another part stands in brackets.</summary>
    private static string ShortName(string name) =>
        name.IndexOf('[') is >= 0 and var start ? name[(start + 1)..name.IndexOf(']')] : name[(name.LastIndexOfAny([' ', '・']) + 1)..];

    private Dictionary<string, string> Spell(Func<string, string> spelling) => Names.ToDictionary(name => name.Key, name => spelling(name.Value));
}
