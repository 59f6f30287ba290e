using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Vantro.Engine.Text;
using Buffer = HarfBuzzSharp.Buffer;

namespace Vantro.Engine.Desktop.Text;

/// <summary>The game's fonts. A file is opened when a text first needs it.</summary>
public sealed class FontSet(FontCatalog catalog, Func<string, SKData> open) : ITextShaper, IDisposable
{
    private static readonly Feature[] PlainFeatures = [];
    private static readonly Feature[] TabularFeatures = [new(Tag.Parse("tnum"), 1)];

    private readonly List<FontFace> faces = [];
    private readonly Dictionary<(string Family, FontStyle Style), int> faceOf = [];
    private readonly Dictionary<string, SKData> files = [];
    private readonly Dictionary<string, Language> languages = [];
    private readonly Buffer buffer = new() { ClusterLevel = ClusterLevel.MonotoneGraphemes };

    /// <summary>Takes the fonts from a folder with their catalog "fonts.xml" in it.</summary>
    public static FontSet FromFolder(string folder)
    {
        using var xml = File.OpenRead(Path.Combine(folder, "fonts.xml"));
        return new FontSet(FontCatalog.Read(xml), file => SKData.Create(Path.Combine(folder, file)));
    }

    public int Version => 0;

    public bool HasCharacter(string font, Rune character)
    {
        Span<char> letter = stackalloc char[2];
        letter = letter[..character.EncodeToUtf16(letter)];
        return Covers(FaceOf(letter, new ShapeStyle(font, FontStyle.Normal, ""), ""), letter);
    }

    public int MainFace(string font, FontStyle style)
    {
        if (faceOf.TryGetValue((font, style), out var face))
        {
            return face;
        }

        if (font != catalog.DefaultFamily && !catalog.HasFamily(font))
        {
            // Told once: the text is set anew in each frame.
            Log.Error($"There is no font family '{font}'.");
            face = MainFace(catalog.DefaultFamily, style);
            faceOf.Add((font, style), face);
            return face;
        }

        var file = catalog.FileOf(font, style, out var embolden);
        if (!files.TryGetValue(file, out var data))
        {
            data = open(file) ?? throw new FileNotFoundException("A font is missing.", file);
            files.Add(file, data);
        }

        faces.Add(new FontFace(data, embolden, slant: style.HasFlag(FontStyle.Italic)));
        faceOf.Add((font, style), faces.Count - 1);
        return faces.Count - 1;
    }

    public FontMetrics Metrics(int face) => faces[face].Metrics;

    public void Shape(string text, int start, int length, in ShapeStyle style, bool rightToLeft, List<ShapedGlyph> glyphs)
    {
        int first = glyphs.Count, end = start + length, runStart = start, runFace = -1;
        var language = LanguageOf(text, style.Language);
        for (int i = start, size; i < end; i += size)
        {
            size = StringInfo.GetNextTextElementLength(text.AsSpan(i, end - i));
            var face = FaceOf(text.AsSpan(i, size), style, language);
            if (face == runFace)
            {
                continue;
            }

            if (i > runStart)
            {
                ShapeRun(text, runStart, i - runStart, runFace, style, language, rightToLeft, first, glyphs);
            }

            (runStart, runFace) = (i, face);
        }

        ShapeRun(text, runStart, end - runStart, runFace, style, language, rightToLeft, first, glyphs);
    }

    public void Dispose()
    {
        foreach (var face in faces)
        {
            face.Dispose();
        }

        foreach (var data in files.Values)
        {
            data.Dispose();
        }

        buffer.Dispose();
    }

    internal FontFace Face(int face) => faces[face];

    /// <summary>Other players write in other languages than the game's: the letters that only one language has tell which it is.</summary>
    private static string LanguageOf(ReadOnlySpan<char> text, string language)
    {
        if (language is ['j', 'a', ..] or ['k', 'o', ..] or ['z', 'h', ..])
        {
            return language;
        }

        if (text.ContainsAnyInRange('\u3041', '\u30FF'))
        {
            return "ja";
        }

        return text.ContainsAnyInRange('\uAC00', '\uD7A3') ? "ko" : language;
    }

    /// <summary>The face for a letter with its marks: the font's own, or the first fallback that has all of it.</summary>
    private int FaceOf(ReadOnlySpan<char> letter, in ShapeStyle style, string language)
    {
        var main = MainFace(style.Font, style.Style);
        // In Japanese these dots stand at half height.
        var ownDots = letter is "…" && language is ['j', 'a', ..];
        if (!ownDots && Covers(main, letter))
        {
            return main;
        }

        foreach (var family in catalog.FallbacksFor(language))
        {
            var face = MainFace(family, style.Style);
            if (Covers(face, letter))
            {
                return face;
            }
        }

        return main;
    }

    private bool Covers(int face, ReadOnlySpan<char> letter)
    {
        foreach (var rune in letter.EnumerateRunes())
        {
            // Joiners, direction marks and variation selectors are orders, not shapes.
            var shown = Rune.GetUnicodeCategory(rune) != UnicodeCategory.Format && rune.Value is not (>= 0xFE00 and <= 0xFE0F);
            if (shown && !faces[face].Has(rune.Value))
            {
                return false;
            }
        }

        return true;
    }

    private void ShapeRun(
        string text, int start, int length, int face, in ShapeStyle style, string language, bool rightToLeft, int first, List<ShapedGlyph> glyphs)
    {
        if (!languages.TryGetValue(language, out var tag))
        {
            languages.Add(language, tag = new Language(language));
        }

        buffer.ClearContents();
        buffer.AddUtf16(text.AsSpan(), start, length);
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.Language = tag;
        buffer.GuessSegmentProperties();
        faces[face].Font.Shape(buffer, style.TabularFigures ? TabularFeatures : PlainFeatures);

        var unit = faces[face].Unit;
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        // From right to left, what comes later in the text lies before what is there already.
        var at = rightToLeft ? first : glyphs.Count;
        CollectionsMarshal.SetCount(glyphs, glyphs.Count + infos.Length);
        var all = CollectionsMarshal.AsSpan(glyphs);
        all[at..^infos.Length].CopyTo(all[(at + infos.Length)..]);
        for (var i = 0; i < infos.Length; i++)
        {
            ref readonly var position = ref positions[i];
            all[at + i] = new ShapedGlyph(
                face, infos[i].Codepoint, (int)infos[i].Cluster, position.XAdvance * unit, position.XOffset * unit, position.YOffset * unit);
        }
    }
}
