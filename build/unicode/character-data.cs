// Makes src/Engine/Text/Unicode/CharacterData.txt from the Unicode character database.
// Run: apt-get install unicode-data; dotnet run build/unicode/character-data.cs
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

const string database = "/usr/share/unicode/";
const int end = 0x110000;

var bidi = Enumerable.Repeat("L", end).ToArray();
foreach (var (range, value) in Missing("extracted/DerivedBidiClass.txt").Concat(Rows("extracted/DerivedBidiClass.txt")))
    Fill(bidi, range, ShortName(value));

// These defaults stand only where LineBreak.txt has no row, since its rows are filled in last.
var lineBreak = Enumerable.Repeat("AL", end).ToArray();
foreach (string range in new[] { "3400..4DBF", "4E00..9FFF", "F900..FAFF", "20000..2FFFD", "30000..3FFFD", "1F000..1FAFF", "1FC00..1FFFD" })
    Fill(lineBreak, range, "ID");
Fill(lineBreak, "20A0..20CF", "PR");
// Holds the general category, with Mn and Mc folded into CM. A code point without a row stays
// null.
var combining = new string[end];
foreach (var (range, value) in Rows("extracted/DerivedGeneralCategory.txt"))
    Fill(combining, range, value is "Mn" or "Mc" ? "CM" : value);
foreach (var (range, value) in Rows("LineBreak.txt"))
{
    // The classes that only say "it depends" are settled here, and so are Hangul syllables, whose two classes alternate by a rule.
    Fill(lineBreak, range, value switch { "AI" or "SG" or "XX" => "AL", "CJ" => "NS", "H3" => "H2", _ => value });
}

// Halfwidth counts as wide here too, but the mark is written only for brackets, in the loop below.
var wide = new string[end];
foreach (var (range, value) in Rows("EastAsianWidth.txt"))
    Fill(wide, range, value is "F" or "W" or "H" ? "w" : "");
var picture = new string[end];
foreach (var (range, value) in Rows("emoji/emoji-data.txt"))
{
    if (value == "Extended_Pictographic")
        Fill(picture, range, "p");
}

var lines = new List<string>();
string last = "";
for (int c = 0; c < end; c++)
{
    // SA needs its general category to be settled: marks become SM, and the rest stay SA.
    string lb = lineBreak[c] == "SA" && combining[c] == "CM" ? "SM" : lineBreak[c];
    // The w goes only to wide OP and CP, the p only to pictographs that are unassigned, so an
    // assigned emoji gets no flag.
    string flags = lb is "OP" or "CP" && wide[c] == "w" ? " w" : picture[c] == "p" && combining[c] is null or "Cn" ? " p" : "";
    string value = $"{bidi[c]} {lb}{flags}";
    // Only the start of a run is written. If 0041 to 005A share one value, there is a line for
    // 0041 and the next comes where the value changes.
    if (value == last)
        continue;
    lines.Add($"{c:X4} {value}");
    last = value;
}

// With two values a row such as "0028; 0029; o" gives "0029 o", and so "pair 0028 0029". Closing
// brackets end in c and are dropped, so each pair appears once.
var pairs = Rows("BidiBrackets.txt", 2).Where(r => r.Value.EndsWith('o')).Select(r => $"pair {r.Range} {r.Value.Split(' ')[0]}");
// Takes the major number from the first line: "# LineBreak-15.0.0.txt" splits so that the second
// piece is "15".
string version = File.ReadLines(database + "LineBreak.txt").First().Split('-', '.')[1];
File.WriteAllLines("src/Engine/Text/Unicode/CharacterData.txt",
[
    $"# Made by build/unicode/character-data.cs from version {version} of the Unicode character database; see LICENSE.txt.",
    "# A line holds from its character up to the next line's: direction class, line break class, w = wide bracket, p = reserved for pictures.",
    .. lines,
    "# Brackets that belong together.",
    .. pairs,
]);
Console.WriteLine($"{lines.Count} ranges");

// Yields the first field as the range and joins the next ones with spaces. Text after # is cut off
// first, so comments and blank lines have no semicolon left and drop out.
static IEnumerable<(string Range, string Value)> Rows(string file, int values = 1) =>
    from line in File.ReadLines(database + file)
    let text = line.Split('#')[0]
    where text.Contains(';')
    let fields = text.Split(';', StringSplitOptions.TrimEntries)
    select (fields[0], string.Join(' ', fields.Skip(1).Take(values)));

// Reads the defaults that the database keeps inside comments, which Rows skips.
static IEnumerable<(string Range, string Value)> Missing(string file) =>
    from line in File.ReadLines(database + file)
    where line.StartsWith("# @missing:")
    let fields = line["# @missing:".Length..].Split(';', StringSplitOptions.TrimEntries)
    select (fields[0], fields[1]);

// Both bounds are hexadecimal and inclusive. A single code point has one bound, which is first and
// last at once, so one cell is filled.
static void Fill(string[] table, string range, string value)
{
    int[] bounds = [.. range.Split("..").Select(text => int.Parse(text, NumberStyles.HexNumber))];
    Array.Fill(table, value, bounds[0], bounds[^1] - bounds[0] + 1);
}

static string ShortName(string value) => value switch
{
    "Left_To_Right" => "L",
    "Right_To_Left" => "R",
    "Arabic_Letter" => "AL",
    "European_Terminator" => "ET",
    "Boundary_Neutral" => "BN",
    _ => value,
};
