/*
 * Gives the classes that derive from it their ways to paint cloth, folds, buttons and fur. Each
 * method paints at once through the shared Brush, so the order of calls is the order of layers:
 * first the cloth, then its folds, then what is sewn on. Fur and Next draw from the Random that
 * was handed in, so additional calls change the numbers that later ones get.
 */
using System;
using System.Linq;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>What clothes are made of. Places are counted from the pit of the neck; shoulders end at 200.</summary>
internal abstract class Tailor(Look look, SKColor rim, Brush brush, Random random)
{
    protected static readonly float[] Sides = [-1, 1];

    protected Look Look => look;
    protected Brush Brush => brush;
    protected SKColor Rim => rim;
    protected SKColor Cloth => look.Cloth;
    protected SKColor Trim => look.Trim;

    protected float Next() => (float)random.NextDouble();

    /// <summary>Lies flat, is lit from the left and has a bright edge.</summary>
    protected void Sew(SKPath shape, SKColor color, float round, float edge = 4, float alpha = 0.9f)
    {
        brush.Fill(shape, color);
        brush.Round(shape, color.Shaded(), color.Lit(), round);
        // An edge of 0 leaves the bright rim out.
        if (edge > 0)
            brush.Rim(shape, rim, edge, alpha, 0.5f);
    }

    /// <summary>What lies on something casts a shadow.</summary>
    protected void SewOn(SKPath shape, SKColor color, float round, float edge = 3, float alpha = 0.7f, SKPath? within = null)
    {
        // Falls to the right and down, away from the light, and comes first so that the shape
        // covers all but its border.
        using (var shadow = shape.Moved(3, 5))
            brush.Spray(shadow, Colours.Ink, 5, 0.5f, within);
        if (within == null)
        {
            Sew(shape, color, round, edge, alpha);
            return;
        }
        // Cutting the shape before sewing makes shading and rim follow the part that is seen.
        using var seen = shape.And(within);
        Sew(seen, color, round, edge, alpha);
    }

    protected void Fold(SKPath cloth, SKColor color, float width, params SKPoint[] way)
    {
        using var fold = Stroke(width, 0.6f, 0, way);
        brush.Spray(fold, color.Shaded(), 2.5f, 0.75f, cloth);
        // The lit ridge beside the crease: for a width of 10 it is 5.5 wide and lies 7.5 further
        // left, towards the light.
        using var light = Stroke(width * 0.55f, 0.6f, 0, way.Select(point => new SKPoint(point.X - width * 0.75f, point.Y + 1)).ToArray());
        brush.Spray(light, color.Lit(), 2, 0.4f, cloth);
    }

    protected void Button(SKPoint place, float size, SKColor color)
    {
        brush.Dot(new SKPoint(place.X + 1.5f, place.Y + 2), size, Colours.Ink, 0.5f);
        brush.Dot(place, size, color.Times(0.75f));
        brush.Dot(new SKPoint(place.X - size * 0.2f, place.Y - size * 0.2f), size * 0.6f, color.Lit());
    }

    /// <summary>Fleece or fur: tufts that take the light one by one.</summary>
    protected void Fur(SKPath shape, SKColor color, float size)
    {
        using (var shadow = shape.Moved(3, 6))
            brush.Spray(shadow, Colours.Ink, 6, 0.5f);
        // Tufts near the border reach beyond the shape, so the area is 20 larger on each side.
        brush.Rimmed(shape.Bounds with { Left = shape.Bounds.Left - 20, Top = shape.Bounds.Top - 20, Right = shape.Bounds.Right + 20, Bottom = shape.Bounds.Bottom + 20 },
            rim, 4, 0.8f, () =>
        {
            brush.Fill(shape, color.Times(0.7f));
            brush.Round(shape, color.Shaded(), color.Lit(), 30);
            var bounds = shape.Bounds;
            // Counts attempts, not tufts: bounds of 100 by 100 and a size of 10 give 76. Those
            // that miss the shape are skipped, but have used up two random numbers.
            int count = (int)(bounds.Width * bounds.Height / (size * size * 1.3f));
            for (int i = 0; i < count; i++)
            {
                var o = new SKPoint(bounds.Left + Next() * bounds.Width, bounds.Top + Next() * bounds.Height);
                if (!shape.Contains(o.X, o.Y))
                    continue;
                // A tuft is dark if the shape ends within a short way to its right or below it,
                // which shades the sides that face away from the light.
                bool isDark = !shape.Contains(o.X + 22, o.Y + 4) || !shape.Contains(o.X + 6, o.Y + 16);
                var tone = isDark ? color.Mixed(color.Shaded(), 0.65f) : i % 3 == 0 ? color.Lit() : color.Mixed(color.Shaded(), 0.15f);
                using var tuft = Stroke(size * 0.62f, 0.4f, 0.2f, new(o.X - size * 0.8f, o.Y - size * 0.4f), new(o.X - size * 0.1f, o.Y - size * 0.5f),
                    new(o.X + size * 0.6f, o.Y + size * 0.2f), new(o.X + size * 0.5f, o.Y + size * 0.9f));
                brush.Fill(tuft, tone, 0.85f);
            }
        });
    }
}
