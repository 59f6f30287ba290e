/*
 * Answers the direction class, line-break class and flags of a code point from tables built once
 * out of an embedded text resource. Reading it gives each code point the number of its combination
 * of properties, and equal pages of 256 such numbers are then stored once. A query for these goes
 * through Of, from the page to its stored copy to the set of properties, while brackets are looked
 * up in a dictionary.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;

namespace Vantro.Engine.Text;

/// <summary>The properties of characters that the framework does not know.</summary>
internal static class CharacterData
{
    private const int PageSize = 256;

    private static readonly Properties[] Sets;
    private static readonly byte[] Pages;
    private static readonly ushort[] PageStarts = new ushort[0x110000 / PageSize];
    private static readonly Dictionary<int, int> Brackets = [];

    private readonly record struct Properties(BidiClass Bidi, LineBreakClass LineBreak, bool WideBracket, bool ReservedPicture);

    /// <summary>
    /// A range line holds a hexadecimal code point, two class names and perhaps a flag. It applies
    /// up to the code point of the next range line, so these must ascend; a lower one throws, and
    /// the type cannot be used.
    /// </summary>
    static CharacterData()
    {
        var sets = new List<Properties>();
        var all = new byte[0x110000];
        var start = 0;
        byte set = 0;
        using var reader = new StreamReader(typeof(CharacterData).Assembly.GetManifestResourceStream("CharacterData.txt")!);
        while (reader.ReadLine() is { } line)
        {
            var words = line.Split(' ');
            if (words[0] == "#")
            {
                continue;
            }

            if (words[0] == "pair")
            {
                int opening = Hex(words[1]), closing = Hex(words[2]);
                Brackets.Add(opening, closing);
                // The sign tells the two kinds apart: "pair 28 29" stores 41 under 40, and -40
                // under 41.
                Brackets.Add(closing, -opening);
                continue;
            }

            var next = Hex(words[0]);
            // The end of the previous range is known only now, so this fills it with the set of
            // that earlier line.
            all.AsSpan(start, next - start).Fill(set);
            start = next;
            var flag = words.Length > 3 ? words[3] : "";
            var properties = new Properties(Enum.Parse<BidiClass>(words[1]), Enum.Parse<LineBreakClass>(words[2]), flag == "w", flag == "p");
            var known = sets.IndexOf(properties);
            if (known < 0)
            {
                known = sets.Count;
                sets.Add(properties);
            }

            // A byte numbers 256 different combinations; one more throws here instead of wrapping
            // round to a wrong set.
            set = checked((byte)known);
        }

        // No line follows the last range, which runs on to U+10FFFF.
        all.AsSpan(start).Fill(set);
        Sets = [.. sets];
        Pages = Share(all);
    }

    public static BidiClass Bidi(int codePoint) => Of(codePoint).Bidi;

    /// <summary>
    /// The remainder tells H3 from H2 within the syllables: U+AC00 leaves 0 and stays H2, U+AC01
    /// leaves 1 and becomes H3, and U+AC1C, 28 further on, is H2 again.
    /// </summary>
    public static LineBreakClass LineBreak(int codePoint)
    {
        var found = Of(codePoint).LineBreak;
        // A syllable with a final consonant is every one but each 28th.
        return found == LineBreakClass.H2 && (codePoint - 0xAC00) % 28 != 0 ? LineBreakClass.H3 : found;
    }

    /// <summary>Whether a bracket is as wide as an ideograph.</summary>
    public static bool IsWideBracket(int codePoint) => Of(codePoint).WideBracket;

    /// <summary>Whether a code point without a character is kept for future pictures.</summary>
    public static bool IsReservedPicture(int codePoint) => Of(codePoint).ReservedPicture;

    /// <summary>The closing bracket of an opening one, the negated opening bracket of a closing one, or 0.</summary>
    public static int PairedBracket(int codePoint) => Brackets.GetValueOrDefault(codePoint);

    /// <summary>
    /// For U+05D0, entry 5 names the stored page, and place 208 in it holds the number of the set.
    /// A code point above U+10FFFF has no entry and throws.
    /// </summary>
    private static Properties Of(int codePoint) => Sets[Pages[PageStarts[codePoint / PageSize] * PageSize + codePoint % PageSize]];

    /// <summary>Keeps equal pages once.</summary>
    private static byte[] Share(byte[] all)
    {
        var pages = new List<byte>();
        for (var page = 0; page < PageStarts.Length; page++)
        {
            var content = all.AsSpan(page * PageSize, PageSize);
            var found = 0;
            // Only whole pages are stored, so reaching the count means that none is equal. The
            // span is taken anew each time, because adding a page may move the list's memory.
            while (found < pages.Count && !content.SequenceEqual(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(pages).Slice(found, PageSize)))
            {
                found += PageSize;
            }

            if (found == pages.Count)
            {
                pages.AddRange(content);
            }

            PageStarts[page] = (ushort)(found / PageSize);
        }

        return [.. pages];
    }

    private static int Hex(string text) => int.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
}
