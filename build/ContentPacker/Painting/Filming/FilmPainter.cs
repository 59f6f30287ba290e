using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Orvex.ContentPacker.Hulls;
using SkiaSharp;

namespace Orvex.ContentPacker.Filming;

/// <summary>Paints the pictures of a film.</summary>
/// <param name="pictureOf">The painting of an id.</param>
/// <param name="shipOf">The picture of a ship's model, its bow to the right.</param>
/// <param name="nightOf">The same of what stands there, with its own lights alone.</param>
/// <param name="flamesOf">Those of its engines in that picture.</param>
/// <param name="personOf">Somebody's figure, with nothing behind it.</param>
internal sealed class FilmPainter(Film film, Func<string, byte[]> pictureOf, Func<string, byte[]> shipOf, Func<string, byte[]> nightOf, Func<string, IReadOnlyList<Flame>> flamesOf, Func<string, byte[]> personOf)
{
    private const int Quality = 78;

    /// <summary>Players wait for a film, and see each of its pictures for a moment.</summary>
    private const int QualityInMotion = 54;

    /// <summary>Degrees by which ships climb in their pictures.</summary>
    private const float Climb = 17;

    private static readonly SKSamplingOptions s_smooth = new(SKCubicResampler.Mitchell);

    /// <summary>For what is full of small things, which else would flicker.</summary>
    private static readonly SKSamplingOptions s_calm = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly Dictionary<string, SKImage> _images = [];
    private readonly Dictionary<string, SKImage> _nights = [];
    private readonly Dictionary<string, IReadOnlyList<Flame>> _flames = [];

    /// <returns>An animated WebP file.</returns>
    public byte[] Paint()
    {
        TakeImages();
        var moments = film.Shots.SelectMany(shot => Enumerable.Range(0, (int)(shot.Seconds * film.Rate)).Select(i => (Shot: shot, Time: (float)i / film.Rate))).ToList();
        byte[][] pictures = new byte[moments.Count][];
        Parallel.For(0, moments.Count, i => pictures[i] = Paint(moments[i].Shot, moments[i].Time, QualityInMotion));
        DropImages();
        return AnimatedWebP.Join(film.Width, film.Height, 1000 / film.Rate, pictures);
    }

    /// <returns>The first picture, as a WebP file, in each size.</returns>
    public byte[][] PaintStills(IEnumerable<int> divisors)
    {
        TakeImages();
        byte[][] pictures = divisors.Select(divisor => Paint(film.Shots[0], 0, Quality, divisor)).ToArray();
        DropImages();
        return pictures;
    }

    private void TakeImages()
    {
        foreach (var shot in film.Shots)
        {
            Take(_images, shot.Picture, pictureOf);
            if (shot.Front != "")
                Take(_images, shot.Front, pictureOf);
            foreach (var ship in shot.Ships)
            {
                Take(_images, ship.Model, shipOf);
                if (ship.Light != null)
                    Take(_nights, ship.Model, nightOf);
                _flames.TryAdd(ship.Model, flamesOf(ship.Model));
            }
            foreach (var person in shot.People)
                Take(_images, person.Key, personOf);
        }

        static void Take(Dictionary<string, SKImage> images, string id, Func<string, byte[]> paint)
        {
            if (!images.ContainsKey(id))
                images.Add(id, SKImage.FromEncodedData(paint(id)));
        }
    }

    private void DropImages()
    {
        foreach (var image in _images.Values.Concat(_nights.Values))
            image.Dispose();
    }

    private byte[] Paint(Shot shot, float time, int quality, int divisor = 1)
    {
        using var picture = new SKBitmap(new SKImageInfo(film.Width / divisor, film.Height / divisor, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var canvas = new SKCanvas(picture);
        var painting = _images[shot.Picture];
        float[] view = shot.View.At(time);
        float scale = Math.Max((float)picture.Width / painting.Width, (float)picture.Height / painting.Height) * view[2];
        canvas.Clear(SKColors.Black);
        canvas.Translate(picture.Width / 2f, picture.Height / 2f);
        canvas.Scale(scale);
        canvas.Translate(-view[0], -view[1]);
        canvas.DrawImage(painting, 0, 0, s_smooth);
        // What stands there wears the lights, and ships pass before them.
        foreach (var ship in shot.Ships.Where(static ship => ship.Jets == ""))
            Fly(canvas, ship, time);
        foreach (var glow in shot.Glows)
            Shine(canvas, glow.At.At(time), glow.Size.At(time)[0], SKColor.Parse(glow.Colour), glow.Strength.At(time)[0]);
        foreach (var ship in shot.Ships.Where(static ship => ship.Jets != ""))
            Fly(canvas, ship, time);
        foreach (var person in shot.People)
        {
            var (image, at, height) = (_images[person.Key], person.At.At(time), person.Size.At(time)[0]);
            float half = height * image.Width / image.Height / 2;
            canvas.DrawImage(image, new SKRect(at[0] - half, at[1] - height, at[0] + half, at[1]), s_smooth);
        }

        if (shot.Front != "")
            canvas.DrawImage(_images[shot.Front], 0, 0, s_smooth);

        canvas.ResetMatrix();
        float shade = 1 - Math.Clamp(shot.Light.At(time)[0], 0, 1);
        if (shade > 0)
            canvas.DrawColor(SKColors.Black.WithAlpha((byte)(shade * 255)), SKBlendMode.SrcOver);
        using var pixels = picture.PeekPixels();
        using var encoded = pixels!.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, quality));
        return encoded!.ToArray();
    }

    private static void Shine(SKCanvas canvas, float[] at, float size, SKColor colour, float strength)
    {
        if (strength <= 0 || size <= 0)
            return;
        SKColor[] colours = [SKColors.White.WithAlpha((byte)(Math.Min(strength, 1) * 230)), colour.WithAlpha((byte)(Math.Min(strength, 1) * 120)), colour.WithAlpha(0)];
        using var light = SKShader.CreateRadialGradient(new SKPoint(at[0], at[1]), size, colours, [0, 0.18f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen };
        canvas.DrawCircle(at[0], at[1], size, paint);
    }

    private void Fly(SKCanvas canvas, Ship ship, float time)
    {
        var image = _images[ship.Model];
        var (at, length) = (ship.At.At(time), ship.Size.At(time)[0]);
        canvas.Save();
        canvas.Translate(at[0], at[1]);
        canvas.RotateDegrees(-ship.Turn.At(time)[0]);
        float height = length * image.Height / image.Width;
        canvas.RotateDegrees(Climb);
        var place = new SKRect(-length / 2, -height / 2, length / 2, height / 2);
        using var day = new SKPaint();
        if (ship.Light != null)
        {
            canvas.DrawImage(_nights[ship.Model], place, s_calm);
            day.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(ship.Light.At(time)[0], 0, 1) * 255));
        }

        canvas.DrawImage(image, place, ship.Jets == "" ? s_calm : s_smooth, day);
        if (ship.Jets != "")
        {
            // They flicker a little.
            float reach = length * (2.4f + 0.3f * MathF.Sin(time * 31 + at[0]));
            foreach (var flame in _flames[ship.Model])
                Burn(canvas, flame.At * length, flame.Way * reach, flame.Radius * length, SKColor.Parse(ship.Jets));
        }

        canvas.Restore();
    }

    private static void Burn(SKCanvas canvas, Vector2 at, Vector2 way, float radius, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateRadians(MathF.Atan2(way.Y, way.X));
        float length = way.Length();
        using (var light = SKShader.CreateLinearGradient(default, new SKPoint(length, 0), [SKColors.White.WithAlpha(230), colour.WithAlpha(190), colour.WithAlpha(0)], [0, 0.14f, 1], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light, BlendMode = SKBlendMode.Screen, IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius * 0.3f) })
        using (var shape = new SKPathBuilder())
        {
            shape.MoveTo(0, -radius);
            shape.QuadTo(length * 0.3f, -radius, length, 0);
            shape.QuadTo(length * 0.3f, radius, 0, radius);
            shape.Close();
            using var path = shape.Detach();
            canvas.DrawPath(path, paint);
        }

        Shine(canvas, [0, 0], radius * 3.5f, colour, 0.7f);
        canvas.Restore();
    }
}
