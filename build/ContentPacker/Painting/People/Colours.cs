/*
 * Keeps a palette and the arithmetic that derives further tones from it. Mixed blends two colours
 * and Times scales one; Shaded and Lit chain the two to put cloth into shadow or lamplight.
 * SkinTones works its tones out in the same way when it is constructed, so that painters only read
 * them.
 */
using System;
using SkiaSharp;

namespace Orvex.ContentPacker.People;

internal static class Colours
{
    public static readonly SKColor Ink = new(20, 22, 40), Graphite = new(58, 64, 80), Chalk = new(226, 231, 236), Brass = new(224, 168, 60), Candle = new(255, 194, 122),
        Sable = new(112, 88, 74);

    private static readonly SKColor s_night = new(22, 26, 66);

    /// <summary>
    /// A share of 0 keeps color and 1 gives other: red 20 mixed with red 224 by 0.5 gives 122. Keep
    /// share within 0 to 1, since these casts don't clamp as Times does.
    /// </summary>
    public static SKColor Mixed(this SKColor color, SKColor other, float share) => new(
        (byte)(color.Red + (other.Red - color.Red) * share), (byte)(color.Green + (other.Green - color.Green) * share), (byte)(color.Blue + (other.Blue - color.Blue) * share));

    public static SKColor Times(this SKColor color, float red, float green, float blue) =>
        new((byte)Math.Clamp(color.Red * red, 0, 255), (byte)Math.Clamp(color.Green * green, 0, 255), (byte)Math.Clamp(color.Blue * blue, 0, 255));

    public static SKColor Times(this SKColor color, float factor) => color.Times(factor, factor, factor);

    /// <summary>Cloth in the dark, and in the light.</summary>
    public static SKColor Shaded(this SKColor cloth) => cloth.Times(0.40f, 0.40f, 0.48f).Mixed(s_night, 0.35f);

    public static SKColor Lit(this SKColor cloth) => cloth.Times(1.15f).Mixed(Candle, 0.3f);
}

/// <summary>Five tones out of one colour. Shadows go red first and then blue, never grey: so dark skin stays rich, and pale skin doesn't turn to plastic.</summary>
internal sealed record SkinTones(SKColor Skin)
{
    public SKColor Lit { get; } = Skin.Times(1.10f, 1.04f, 0.97f);
    /// <summary>
    /// The brighter the skin, the more warm light it takes: the share runs from 0.30 for black to
    /// 0.40 for white.
    /// </summary>
    public SKColor High { get; } = Skin.Times(1.10f, 1.04f, 0.97f).Mixed(new SKColor(255, 236, 208),
        0.30f + 0.1f * (Skin.Red * 0.3f + Skin.Green * 0.59f + Skin.Blue * 0.11f) / 255);
    public SKColor Half { get; } = Skin.Times(0.80f, 0.67f, 0.64f);
    public SKColor Dark { get; } = Skin.Times(0.50f, 0.37f, 0.40f).Mixed(new SKColor(38, 36, 82), 0.30f);
    public SKColor Deep { get; } = Skin.Times(0.22f, 0.14f, 0.17f).Mixed(new SKColor(18, 16, 40), 0.45f);
}
