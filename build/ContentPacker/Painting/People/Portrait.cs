/*
 * Paints a person once, at a fineness above what the pictures need, and cuts the pictures asked
 * for out of that painting. The public Paint for a cut lays the place and then the figure into a
 * bitmap, fades it if the cut is grey, and encodes it. Both layers come from the private Paint,
 * which hands a Brush in drawing units to a callback and then roughens the pixels with Print.
 * Figures belong to their portrait and go with Dispose, while places are kept in a static cache
 * that portraits share. Seeds come from the key or the place, so the same input gives the same
 * random numbers in each build.
 */
using System;
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvex.ContentPacker.People;

/// <summary>Somebody from the head to the chest, painted when the first of their pictures is asked for.</summary>
internal sealed class Portrait(Look look) : IDisposable
{
    /// <summary>
    /// Units of the drawing, not pixels: with a Fineness of 1.5 the figure's bitmap is 840 by 1020.
    /// The rectangle of a cut is in these units too, so Paint multiplies it by Fineness.
    /// </summary>
    public const int Width = 560, Height = 680;

    /// <summary>Points for each unit: more than any picture needs.</summary>
    private const float Fineness = 1.5f;

    private const float Size = 1.2f;

    /// <summary>How much of a place there is above what a portrait shows of it.</summary>
    private const int Sky = 140;

    private static readonly SKRect s_all = new(0, 0, Width, Height);
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    /// <summary>
    /// GetOrAdd may run its factory twice when threads race, but only the Lazy that is stored gets
    /// evaluated, so a place is painted once. Dispose leaves these images alone, because other
    /// portraits draw from them.
    /// </summary>
    private static readonly ConcurrentDictionary<Place, Lazy<SKImage>> s_places = new();

    /// <summary>
    /// Threads that ask at the same time wait for one painting. If painting throws, the Lazy keeps
    /// the exception and throws it again at the next request.
    /// </summary>
    private readonly Lazy<SKImage> _figure = new(() => Paint(SeedOf(look.Key), brush => PaintFigure(look, brush)));

    public void Dispose()
    {
        // Without this check, Value would paint a figure only to throw it away.
        if (_figure.IsValueCreated)
            _figure.Value.Dispose();
    }

    /// <summary>
    /// The divisor must be at least 1 and no larger than a side of the cut, since the division
    /// drops the remainder: 125 by 2 gives 62.
    /// </summary>
    public byte[] Paint(Cut cut, int divisor)
    {
        using var bitmap = new SKBitmap(cut.Width / divisor, cut.Height / divisor, SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            // One rectangle serves both layers, because PlaceOf paints without extra sky and so
            // gives an image of the figure's size.
            var from = new SKRect(cut.From.Left * Fineness, cut.From.Top * Fineness, cut.From.Right * Fineness, cut.From.Bottom * Fineness);
            if (cut.HasPlace)
                canvas.DrawImage(PlaceOf(look.At), from, bitmap.Info.Rect, s_smooth);
            canvas.DrawImage(_figure.Value, from, bitmap.Info.Rect, s_smooth);
        }
        // Comes after both layers, so that the place loses its colours together with the figure.
        if (cut.IsGrey)
            Fade(bitmap);
        // Avatars are offered as PNG files.
        using var picture = cut == Cut.Avatar ? bitmap.Encode(SKEncodedImageFormat.Png, 100) : bitmap.Encode(SKEncodedImageFormat.Webp, 90);
        return picture.ToArray();
    }

    /// <summary>Paints what somebody has behind them, for a stage: with more sky above it, and lost in the dark on all sides.</summary>
    public static byte[] Paint(Place place, int divisor)
    {
        // The backdrop starts at -140 and the canvas is moved down by the same 140, so the added
        // sky begins at the bitmap's top edge. The painting is 840 by 1230 pixels.
        using var painting = Paint((int)place + 100, brush => Backdrop.Paint(place, brush, new SKRect(0, -Sky, Width, Height)), Sky);
        using var bitmap = new SKBitmap(painting.Width / divisor, painting.Height / divisor, SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            var all = bitmap.Info.Rect;
            canvas.DrawImage(painting, all, s_smooth);
            // Six opacities for the six positions in Lose. From left to right the picture rises
            // from 0 to 150 at 9%, is whole from 19% to 81%, and falls again. The second call goes
            // from top to bottom and is already whole at 9%.
            Lose(new SKPoint(all.Right, 0), 0, 150, 255, 255, 150, 0);
            Lose(new SKPoint(0, all.Bottom), 0, 255, 255, 255, 130, 0);

            void Lose(SKPoint way, params byte[] left)
            {
                using var shader = SKShader.CreateLinearGradient(SKPoint.Empty, way, Array.ConvertAll(left, static alpha => SKColors.Black.WithAlpha(alpha)),
                    [0, 0.09f, 0.19f, 0.81f, 0.91f, 1], SKShaderTileMode.Clamp);
                // DstIn keeps the colours and multiplies them by the gradient's opacity; its black
                // never shows. The two passes multiply, so corners fade most.
                using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
                canvas.DrawRect(all, paint);
            }
        }
        using var picture = bitmap.Encode(SKEncodedImageFormat.Webp, 88);
        return picture.ToArray();
    }

    private static SKImage PlaceOf(Place place) =>
        s_places.GetOrAdd(place, static place => new Lazy<SKImage>(() => Paint((int)place + 100, brush => Backdrop.Paint(place, brush, s_all)))).Value;

    private static void PaintFigure(Look look, Brush brush)
    {
        // The painters share this one Random. Drawing one number more or less in any of them
        // changes what the later ones get, and with it existing faces.
        var random = new Random(SeedOf(look.Key));
        var (skin, rim) = (new SkinTones(look.Skin), Backdrop.LightOf(look.At));
        // At the usual turn of 22 degrees this is about 0.94: the head moves 4.7 to the left and
        // the clothes 7.5 to the right. At 0 both stay at 280.
        float aside = MathF.Sin(look.Turn * MathF.PI / 180) / 0.4f;
        var head = new Head(look, new SKPoint(280 - 5 * aside, 216), Size);
        var hair = new HairPainter(look, head, skin, rim, brush, random);
        var face = new FacePainter(look, head, skin, rim, brush, random);
        var clothes = new ClothesPainter(look, head, new SKPoint(280 + 8 * aside, 393), skin, rim, brush, random);
        var headgear = new HeadgearPainter(look, head, skin, rim, brush, random);

        // From back to front: what is painted later covers what came before, which is why hair,
        // clothes and headgear are each split into several steps.
        headgear.PaintBehind();
        hair.PaintBehind();
        clothes.PaintBody();
        clothes.PaintBehindHead();
        clothes.PaintNeck();
        hair.PaintNape();
        face.Paint();
        new BeardPainter(look, head, skin, rim, brush, random).Paint();
        hair.Paint();
        face.Ears();
        headgear.PaintGlasses();
        headgear.Paint();
        clothes.PaintFront();
        hair.PaintBefore();
    }

    /// <summary>Night blue and mist: one knows the shape, and misses the colours.</summary>
    private static void Fade(SKBitmap bitmap)
    {
        var (dark, mist) = (new SKColor(14, 20, 36), new SKColor(128, 146, 172));
        using var colourful = SKImage.FromBitmap(bitmap);
        // Weighs the colours into one brightness and spreads it between two ends: for red, black
        // gives 14 and white gives 128. The last number is an offset, counted from 0 to 1.
        float[] Row(byte from, byte to) => [0.30f * (to - from) / 255, 0.59f * (to - from) / 255, 0.11f * (to - from) / 255, 0, from / 255f];
        using var filter = SKColorFilter.CreateColorMatrix([.. Row(dark.Red, mist.Red), .. Row(dark.Green, mist.Green), .. Row(dark.Blue, mist.Blue), 0, 0, 0, 1, 0]);
        // Src replaces the pixels. Drawn over them instead, a half-clear edge would go from an
        // alpha of 0.5 to 0.75.
        using var paint = new SKPaint { ColorFilter = filter, BlendMode = SKBlendMode.Src };
        using var canvas = new SKCanvas(bitmap);
        canvas.DrawImage(colourful, 0, 0, SKSamplingOptions.Default, paint);
    }

    /// <summary>
    /// String hash codes differ from run to run, so the seed is reckoned here: "A" gives 17 * 31 +
    /// 65 = 592. The mask leaves 24 bits, so a sum that has overflowed can't end up negative.
    /// </summary>
    private static int SeedOf(string key)
    {
        int seed = 17;
        foreach (char letter in key)
            seed = seed * 31 + letter;
        return seed & 0xFFFFFF;
    }

    private static SKImage Paint(int seed, Action<Brush> paint, int above = 0)
    {
        using var bitmap = new SKBitmap((int)(Width * Fineness), (int)((Height + above) * Fineness), SKColorType.Rgba8888, SKAlphaType.Premul);
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            // Scaling comes first, so that the shift below counts in units and not in pixels.
            canvas.Scale(Fineness);
            canvas.Translate(0, above);
            paint(new Brush(canvas));
        }
        Print(bitmap, seed);
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>The hand of a printer: edges wander a little, points scatter, and there is a grain. More of it looks like wool.</summary>
    private static void Print(SKBitmap bitmap, int seed)
    {
        // A pixel reads the grid points to its right and below, so 65 points carry 64 cells:
        // enough for 2176 pixels each way.
        const int Grid = 65, Cell = 34;
        const float Wander = 1.3f, Scatter = 0.5f, Grain = 0.05f;
        var (width, height) = (bitmap.Width, bitmap.Height);
        byte[] from = new byte[width * height * 4], to = new byte[from.Length];
        Marshal.Copy(bitmap.GetPixels(), from, 0, from.Length);
        var random = new Random(seed);
        var (aside, down) = (new float[Grid * Grid], new float[Grid * Grid]);
        for (int i = 0; i < aside.Length; i++)
            (aside[i], down[i]) = ((float)random.NextDouble() * 2 - 1, (float)random.NextDouble() * 2 - 1);

        // The steps below would stay at 0 forever if they started there; the lowest bit prevents
        // it.
        uint noise = (uint)seed * 2654435761 | 1;
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                int cell = y / Cell * Grid + x / Cell;
                float shareX = Smooth(x % Cell / (float)Cell), shareY = Smooth(y % Cell / (float)Cell);
                noise ^= noise << 13;
                noise ^= noise >> 17;
                noise ^= noise << 5;
                // Fetches the pixel from up to 1.8 pixels away. Reading from one array and writing
                // to another keeps moved pixels from being moved again.
                int atX = Math.Clamp((int)(x + At(aside) * Wander + Part(0) * Scatter + 0.5f), 0, width - 1);
                int atY = Math.Clamp((int)(y + At(down) * Wander + Part(10) * Scatter + 0.5f), 0, height - 1);
                int source = (atY * width + atX) * 4, target = (y * width + x) * 4;
                byte alpha = from[source + 3];
                float factor = 1 + Part(20) * Grain, more = Part(20) * 2.4f * alpha / 255;
                // Colours are premultiplied and must not exceed alpha, hence the upper limit.
                // Where alpha is 0 the grain vanishes too.
                for (int i = 0; i < 3; i++)
                    to[target + i] = (byte)Math.Clamp(from[source + i] * factor + more, 0, alpha);
                to[target + 3] = alpha;

                float At(float[] grid) => float.Lerp(float.Lerp(grid[cell], grid[cell + 1], shareX), float.Lerp(grid[cell + Grid], grid[cell + Grid + 1], shareX), shareY);
            }
        }
        Marshal.Copy(to, 0, bitmap.GetPixels(), to.Length);

        // Ten bits give a number from -1 to just below 1. Starting at bits 0, 10 and 20, one draw
        // of noise yields three that share no bits.
        float Part(int bit) => (noise >> bit & 1023) / 512f - 1;

        static float Smooth(float share) => share * share * (3 - 2 * share);
    }
}
