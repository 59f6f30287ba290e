/*
 * Draws shapes, strokes and light on a Skia canvas for the painters of people. Fill, Line, Dot and
 * Glow draw directly; Spray roughens a blurred shape with a noise that is made once and shared,
 * and Rim and Round spray thin strips cut from a shape to suggest light. Rimmed swaps Canvas for a
 * while, so what runs inside it must draw through this same brush. Alphas are shares from 0 to 1,
 * and they replace the alpha of the colour passed in.
 */
using System;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvex.ContentPacker.People;

/// <summary>Paints flat shapes like a printed poster: soft edges are sprayed, and light along a rim is cut out of the shape itself.</summary>
internal sealed class Brush(SKCanvas canvas)
{
    private const int NoiseSize = 512;

    private static readonly SKShader s_noise = MakeNoise();
    /// <summary>
    /// Leaves red, green and blue as they are when Spray changes alpha through a table.
    /// </summary>
    private static readonly byte[] s_same = Table(static value => value);

    public SKCanvas Canvas { get; private set; } = canvas;

    public void Fill(SKPath shape, SKColor color, float alpha = 1)
    {
        using var paint = new SKPaint { Color = color.WithAlpha((byte)(alpha * 255)), IsAntialias = true };
        Canvas.DrawPath(shape, paint);
    }

    public void Line(SKPath way, SKColor color, float width, float alpha = 1)
    {
        using var paint = new SKPaint
        {
            Color = color.WithAlpha((byte)(alpha * 255)), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        Canvas.DrawPath(way, paint);
    }

    public void Dot(SKPoint place, float radius, SKColor color, float alpha = 1)
    {
        using var paint = new SKPaint { Color = color.WithAlpha((byte)(alpha * 255)), IsAntialias = true };
        Canvas.DrawCircle(place, radius, paint);
    }

    /// <summary>A shape whose edge is blurred, broken up by noise and made steep again: soft, and yet printed.</summary>
    public void Spray(SKPath shape, SKColor color, float blur, float alpha = 1, SKPath? within = null)
    {
        var bounds = shape.Bounds;
        bounds.Inflate(3 * blur, 3 * blur);
        if (within != null && !bounds.IntersectsWith(within.Bounds))
            return;
        Canvas.Save();
        if (within != null)
        {
            Canvas.ClipPath(within, SKClipOperation.Intersect, true);
            bounds.Intersect(within.Bounds);
        }
        // Alpha up to 0.12 vanishes and from 0.54 it is full; 84 of 255 comes out at about half.
        byte[] steep = Table(value =>
        {
            float share = Math.Clamp((value / 255f - 0.12f) / 0.42f, 0, 1);
            return 255 * alpha * share * share * (3 - 2 * share);
        });
        using (var filter = SKColorFilter.CreateTable(steep, s_same, s_same, s_same))
        using (var layer = new SKPaint { ColorFilter = filter })
            Canvas.SaveLayer(bounds, layer);
        using (var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur))
        using (var paint = new SKPaint { Color = color, IsAntialias = true, MaskFilter = soft })
            Canvas.DrawPath(shape, paint);
        // Multiplies the alpha by the noise, from 0.37 up to nearly 1, before the table makes it
        // steep. In the solid middle that leaves at least 0.65 of alpha, while the faint edge
        // breaks up into grains.
        using (var paint = new SKPaint { Shader = s_noise, BlendMode = SKBlendMode.DstIn })
            Canvas.DrawRect(bounds, paint);
        // The first Restore closes the layer and runs the table over it, the second drops the
        // clip.
        Canvas.Restore();
        Canvas.Restore();
    }

    public void Glow(SKPoint middle, float radius, SKColor color, float alpha)
    {
        using var shader = SKShader.CreateRadialGradient(middle, radius,
            [color.WithAlpha((byte)(255 * alpha)), color.WithAlpha((byte)(90 * alpha)), color.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { BlendMode = SKBlendMode.Plus, Shader = shader };
        Canvas.DrawCircle(middle, radius, paint);
    }

    /// <summary>Light that comes from behind, on the right: a white-hot edge, and a sprayed falloff four times as wide.</summary>
    /// <param name="up">How much of it lies on upper edges.</param>
    public void Rim(SKPath shape, SKColor light, float width = 4, float alpha = 0.9f, float up = 0.45f)
    {
        // Strip takes a move: left and down leaves the right and upper edge. At width 4 and up
        // 0.45 this one moves by 16.8 and 7.2.
        using var falloff = shape.Strip(-width * 4.2f, width * up * 4);
        using var middle = shape.Strip(-width * 1.9f, width * up * 1.9f);
        using var edge = shape.Strip(-width, width * up);
        Spray(falloff, light, width * 1.5f, alpha * 0.42f, shape);
        Spray(middle, light, width * 0.35f, alpha * 0.55f, shape);
        Fill(edge, light.Mixed(SKColors.White, 0.45f), alpha);
    }

    /// <summary>Lights the edges of what consists of many strokes, in place of Rim, which would light each of them.</summary>
    /// <param name="inside">What lies in there borders on skin, and has no edge for the light.</param>
    public void Rimmed(SKRect bounds, SKColor light, float width, float alpha, Action draw, SKPath? inside = null)
    {
        var canvas = Canvas;
        // The strokes are drawn at the resolution of the target, so they stay sharp. One scale
        // serves both directions, so the canvas is taken to be scaled evenly and not rotated.
        float scale = canvas.TotalMatrix.ScaleX;
        using var surface = SKSurface.Create(new SKImageInfo((int)(bounds.Width * scale), (int)(bounds.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        Canvas = surface.Canvas;
        Canvas.Scale(scale);
        Canvas.Translate(-bounds.Left, -bounds.Top);
        draw();
        // Back to the real canvas before anything is composed; the snapshot then serves as picture
        // and as mask.
        Canvas = canvas;
        using var strokes = surface.Snapshot();

        // In this layer there are only the strokes, so SrcATop lights them and not what was
        // painted before.
        Canvas.SaveLayer(bounds, null);
        Canvas.DrawImage(strokes, bounds, SKSamplingOptions.Default);
        // Clips after the strokes are drawn, so only the light is kept out; the last Restore lifts
        // it.
        if (inside != null)
            Canvas.ClipPath(inside, SKClipOperation.Difference, true);
        foreach (var (far, strength, blur) in new[] { (3.6f, 0.4f, 4f), (1f, 0.9f, 0.7f) })
        {
            using var onTop = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = SKColors.White.WithAlpha((byte)(255 * alpha * strength)) };
            using var soft = SKImageFilter.CreateBlur(blur, blur);
            using var minus = new SKPaint { BlendMode = SKBlendMode.DstOut, ImageFilter = soft };
            Canvas.SaveLayer(bounds, onTop);
            Canvas.DrawColor(far > 2 ? light : light.Mixed(SKColors.White, 0.45f));
            var moved = bounds;
            moved.Offset(-width * far, width * 0.45f * far);
            // Takes the moved and blurred strokes out of the full light, so that it remains along
            // their right and upper edges. At width 4 the wide pass moves by 14.4 and 6.5.
            Canvas.DrawImage(strokes, moved, SKSamplingOptions.Default, minus);
            Canvas.Restore();
        }
        Canvas.Restore();
    }

    /// <summary>Makes a flat shape round: light on its left, shade on its right.</summary>
    public void Round(SKPath shape, SKColor shade, SKColor light, float width)
    {
        using var dark = shape.Strip(-width, -width * 0.15f);
        using var lit = shape.Strip(width * 0.35f, width * 0.3f);
        Spray(dark, shade, width * 0.28f, 0.92f, shape);
        Spray(lit, light, width * 0.1f, 0.55f, shape);
    }

    private static byte[] Table(Func<int, float> map)
    {
        var table = new byte[256];
        for (int i = 0; i < table.Length; i++)
            table[i] = (byte)map(i);
        return table;
    }

    private static SKShader MakeNoise()
    {
        var random = new Random(7);
        var bitmap = new SKBitmap(NoiseSize, NoiseSize, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[NoiseSize * NoiseSize * 4];
        // Only the fourth byte, alpha, is set, as DstIn looks at nothing else. The fixed seed
        // gives the same grain on each run.
        for (int i = 3; i < pixels.Length; i += 4)
            pixels[i] = (byte)(95 + 160 * random.NextDouble());
        Marshal.Copy(pixels, 0, bitmap.GetPixels(), pixels.Length);
        return SKShader.CreateBitmap(bitmap, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, SKMatrix.CreateScale(0.75f, 0.75f));
    }
}
