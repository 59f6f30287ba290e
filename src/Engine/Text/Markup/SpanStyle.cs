using System;

namespace Vantro.Engine.Text;

/// <summary>What tags make of the characters between them.</summary>
internal readonly record struct SpanStyle()
{
    public FontStyle FontStyle { get; init; }

    public uint? Color { get; init; }

    public uint? Mark { get; init; }

    public bool Underline { get; init; }

    public bool Strike { get; init; }

    /// <summary>The size is a multiple of the text's own, with a number of units added.</summary>
    public float SizeFactor { get; init; } = 1;

    public float SizeUnits { get; init; }

    /// <summary>The picture that a span of one character stands for.</summary>
    public string? Sprite { get; init; }

    /// <summary>Kept within reason: other players write tags, too.</summary>
    public float SizeAt(float fontSize) => Math.Clamp(SizeFactor * fontSize + SizeUnits, 0, 8 * fontSize);
}
