using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;

namespace Vantro.Utilities.DataExtraction;

/// <summary>
/// Writes what the signed-in player has, and what the game's data says about it, into a file that spreadsheets open. Every cell stands in
/// quotation marks and ends with a comma.
/// </summary>
public abstract class DataExtractor
{
    public const string SingleFormat = "\"{0}\",";
    public const string PairFormat = "\"[{0},{1}]\",";

    /// <summary>Several of them stand in one cell, back to back.</summary>
    public const string PairFormatNoComma = "[{0},{1}]";

    public const string Folder = "/ZELK_Data";

    /// <summary>What a spreadsheet would take for a formula.</summary>
    const string FormulaStarts = "=+-@＝＋－＠\t\r";

    /// <summary>Lists the costs by the resources' names; empty for what costs nothing.</summary>
    public static string ExtractActionCosts(IActionData actionData, ActionType actionType) => string.Concat(
        (actionData.GetActionCost(actionType) ?? []).OrderBy(static cost => cost.Cost.Spec.IdStr, StringComparer.Ordinal).Select(Describe));

    public static string ExtractInstantCosts(IActionData actionData, ActionType actionType) => actionData.GetInstantCost(actionType) is { } cost ? Describe(cost) : "";

    /// <summary>What each is worth, and how often it works.</summary>
    public static string ExtractBuffs(IBuffData?[]? buffs) => string.Concat((buffs ?? []).OfType<IBuffData>().Select(static buff => Format(PairFormatNoComma, buff.Value, buff.Chance)));

    public static void SaveFile(string data, string section)
    {
        var folder = AppInfo.DataFolder + Folder;
        Directory.CreateDirectory(folder);
        // The server says who plays, but not which file that becomes.
        var user = string.Join('_', (GameManager.Instance.GetUserId() ?? "").Split(Path.GetInvalidFileNameChars()));
        // With the mark that spreadsheets know the encoding by.
        File.WriteAllText($"{folder}/{user}_{section}.csv", data, Encoding.UTF8);
    }

    /// <summary>A cell for each value.</summary>
    protected internal static string Cells(params object?[] values) =>
        string.Concat(values.Select(static value => string.Format(SingleFormat, (value is string text && IsFormula(text) ? "'" : "") + Quote(value))));

    /// <summary>Writes two values into one cell.</summary>
    protected internal static string Pair(object? first, object? second) => string.Format(PairFormat, Quote(first), Quote(second));

    /// <summary>A part of a cell.</summary>
    protected static string Format(string format, params object?[] values) => string.Format(format, Array.ConvertAll(values, static value => (object)Write(value)));

    protected static string Text(string identifier, string category, object id, params object[] parameters) =>
        LocaleUtilities.Localize(new LocaleTextContext(identifier, category, parameters) { IdentifierParameters = [id] }, false, false);

    protected static void AddLine(StringBuilder output, params string[] cells) => output.AppendJoin("", cells).Append('\n');

    static string Describe(ResourceCostData cost) => Format(PairFormatNoComma, cost.Cost.Spec.IdStr, cost.Cost.Amount);

    /// <summary>Writes a value alike in every language.</summary>
    static string Write(object? value) => value switch
    {
        double number => number.ToString("G15", CultureInfo.InvariantCulture),
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""
    };

    static string Quote(object? value) => Write(value).Replace("\"", "\"\"");

    static bool IsFormula(string text) => text.Length > 0 && FormulaStarts.Contains(text[0]);
}
