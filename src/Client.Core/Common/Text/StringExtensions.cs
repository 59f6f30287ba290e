using System;

public static class StringExtensions
{
    /// <summary>A hash that is the same on every device and in every run: ids of game events and data enumerations are made of it.</summary>
    public static int GetLegacyHashCode(this string text)
    {
        var hash = 0;
        foreach (var unit in text)
            hash = unchecked(hash * 31 + unit);
        return hash;
    }

    public static string ToCSV(this string[] stringArray, bool spaceBetweenEntries) =>
        string.Join(spaceBetweenEntries ? ", " : ",", stringArray);

    /// <summary>What follows the first occurrence of a text; null where it doesn't occur.</summary>
    public static string? SubstringWithIndexNotOf(this string str, string search)
    {
        var index = str.IndexOf(search, StringComparison.Ordinal);
        return index < 0 ? null : str[(index + search.Length)..];
    }
}
