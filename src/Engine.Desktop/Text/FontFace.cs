using System;
using System.Buffers.Binary;
using HarfBuzzSharp;
using SkiaSharp;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Text;

/// <summary>A font file ready to shape and to draw, with the changes that make up for a missing bold or italic one.</summary>
internal sealed class FontFace : IDisposable
{
    // Some faces reserve room for towers of marks that hardly any text has; lines would drift apart.
    private const float HighestAscent = 1.1f;
    private const float DeepestDescent = 0.45f;

    private readonly Blob blob;
    private readonly Face face;

    public FontFace(SKData data, bool embolden, bool slant)
    {
        blob = new Blob(data.Data, (int)data.Size, MemoryMode.ReadOnly);
        face = new Face(blob, 0);
        Font = new Font(face);
        Font.SetScale(face.UnitsPerEm, face.UnitsPerEm);
        Font.SetFunctionsOpenType();
        Unit = 1f / face.UnitsPerEm;
        Typeface = SKTypeface.FromData(data) ?? throw new ArgumentException("The data is no font.");
        Embolden = embolden;
        Slant = slant;
        Metrics = ReadMetrics();
    }

    public Font Font { get; }

    public SKTypeface Typeface { get; }

    public bool Embolden { get; }

    public bool Slant { get; }

    public FontMetrics Metrics { get; }

    /// <summary>Turns the font's own units into parts of the font size.</summary>
    public float Unit { get; }

    public bool Has(int codePoint) => Font.TryGetNominalGlyph(codePoint, out _);

    public void Dispose()
    {
        Typeface.Dispose();
        Font.Dispose();
        face.Dispose();
        blob.Dispose();
    }

    private FontMetrics ReadMetrics()
    {
        using var os2 = face.ReferenceTable(Tag.Parse("OS/2"));
        using var post = face.ReferenceTable(Tag.Parse("post"));
        // Capital letters get the middle of the line, so that a button's text looks centred in every font.
        var height = Math.Min(Read(os2, 68), HighestAscent) + Math.Min(-Read(os2, 70), DeepestDescent);
        var capitals = Read(os2, 88);
        return new FontMetrics(
            Ascent: (height + capitals) / 2,
            Descent: (height - capitals) / 2,
            LineGap: Read(os2, 72),
            CapHeight: capitals,
            UnderlinePosition: Read(post, 8),
            UnderlineThickness: Read(post, 10));

        float Read(Blob table, int offset) => BinaryPrimitives.ReadInt16BigEndian(table.AsSpan()[offset..]) * Unit;
    }
}
