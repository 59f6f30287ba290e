/*
 * Paints the scene behind a portrait in three steps: a sky with stars and a glow, then what the
 * place calls for around s_middle, then drifting specks of light. The static Paint makes an
 * instance for a single call, and Brush does the drawing. All chance comes from one Random seeded
 * by the place, so a place looks the same on every run, but only as long as the calls of Next keep
 * their number and order: one more of them shifts the random shapes after it. Later shapes cover
 * earlier ones.
 */
using System;
using System.Linq;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>A disc behind the head and the light that it throws, one of each for every people.</summary>
internal sealed class Backdrop(Place place, Brush brush, SKRect all)
{
    private const float Radius = 186;

    private static readonly SKPoint s_middle = new(286, 206);

    private readonly Random _random = new((int)place + 11);
    /// <summary>
    /// Looked up once per instance; Station has no arm in either table and takes the default, and
    /// Planet takes it for the light only.
    /// </summary>
    private readonly SKColor _light = LightOf(place), _top = SkyOf(place).Top, _bottom = SkyOf(place).Bottom;

    /// <summary>The light on the rims of whoever stands there.</summary>
    public static SKColor LightOf(Place place) => place switch
    {
        Place.Post => new SKColor(0x9F, 0xD8, 0xFF),
        Place.Sun => new SKColor(0xFF, 0x9A, 0x5A),
        Place.Lantern => new SKColor(0xFF, 0xD9, 0x8A),
        Place.Road => new SKColor(0xFF, 0xCF, 0xA0),
        Place.Moon => new SKColor(0x7C, 0xF0, 0xD0),
        Place.Gate => new SKColor(0xC7, 0x9B, 0xFF),
        Place.Door => new SKColor(0xE8, 0xF0, 0xFF),
        Place.Amber => new SKColor(0xFF, 0xC3, 0x5A),
        Place.Watch => new SKColor(0xB8, 0xD8, 0xFF),
        Place.Harvest => new SKColor(0xF0, 0xF0, 0xA8),
        _ => new SKColor(0x63, 0xD9, 0xF5),
    };

    public static void Paint(Place place, Brush brush, SKRect all) => new Backdrop(place, brush, all).Paint();

    private static (SKColor Top, SKColor Bottom) SkyOf(Place place) => place switch
    {
        Place.Post => (new SKColor(20, 30, 84), new SKColor(52, 92, 168)),
        Place.Sun => (new SKColor(38, 20, 34), new SKColor(120, 40, 36)),
        Place.Lantern => (new SKColor(8, 38, 54), new SKColor(20, 92, 98)),
        Place.Road => (new SKColor(40, 32, 82), new SKColor(158, 94, 112)),
        Place.Moon => (new SKColor(12, 22, 34), new SKColor(34, 70, 74)),
        Place.Gate => (new SKColor(22, 14, 40), new SKColor(76, 30, 74)),
        Place.Door => (new SKColor(14, 16, 24), new SKColor(62, 70, 88)),
        Place.Amber => (new SKColor(46, 24, 22), new SKColor(126, 72, 30)),
        Place.Watch => (new SKColor(22, 28, 44), new SKColor(74, 88, 116)),
        Place.Harvest => (new SKColor(16, 30, 34), new SKColor(72, 84, 48)),
        Place.Planet => (new SKColor(10, 18, 46), new SKColor(26, 78, 130)),
        _ => (new SKColor(12, 20, 46), new SKColor(34, 66, 112)),
    };

    private void Paint()
    {
        // The gradient starts at 0 rather than at all.Top, and stars and specks are spread from 0
        // as well, so the rectangle is taken to begin at the origin.
        using (var sky = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, all.Bottom), [_top, _bottom], null, SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = sky })
            brush.Canvas.DrawRect(all, paint);
        // The fifth power keeps large stars rare: a draw of 0.5 gives a radius of 0.57, one of 0.9
        // gives 1.8. Stars end at a height of 460.
        for (int i = 0; i < 60; i++)
            brush.Dot(new SKPoint(Next() * all.Right, Next() * 460), 0.5f + MathF.Pow(Next(), 5) * 2.2f, new SKColor(225, 235, 255), 0.25f + 0.6f * Next());
        brush.Glow(s_middle, 340, _light, 0.32f);

        // No default: a place without a case gets only the sky, stars, glow and specks.
        switch (place)
        {
            case Place.Station: Station(); break;
            case Place.Post: Post(); break;
            case Place.Sun: Sun(); break;
            case Place.Lantern: Lantern(); break;
            case Place.Road: Road(); break;
            case Place.Moon: Moon(); break;
            case Place.Gate: Gate(); break;
            case Place.Door: Door(); break;
            case Place.Amber: Amber(); break;
            case Place.Watch: Watch(); break;
            case Place.Harvest: Harvest(); break;
            case Place.Planet: Planet(); break;
        }

        // Painted last, so specks also drift in front of the disc. Cubing makes near ones rare:
        // 0.5 gives 0.125 and a glow of about 6.6, against nearly 18 at most.
        for (int i = 0; i < 16; i++)
        {
            var o = new SKPoint(Next() * all.Right, Next() * all.Bottom);
            float near = MathF.Pow(Next(), 3);
            brush.Glow(o, 5 + 13 * near, _light, 0.55f);
            brush.Dot(o, 0.9f + near, SKColors.White, 0.8f);
        }
    }

    private float Next() => (float)_random.NextDouble();

    /// <summary>
    /// The path goes back to the caller, who has to dispose it. Some scenes keep it to clip what
    /// they paint on the disc; the others dispose it at once, as the painting is already done.
    /// </summary>
    private SKPath Disc(SKColor color, SKColor lit, float radius = Radius)
    {
        var disc = Oval(s_middle, radius, radius);
        brush.Fill(disc, color);
        using var shine = Oval(new SKPoint(s_middle.X - 50, s_middle.Y - 60), 130, 120);
        brush.Spray(shine, lit, 40, 0.85f, disc);
        return disc;
    }

    private void Ring(float radius, SKColor color, float width, float alpha = 1)
    {
        using var ring = Oval(s_middle, radius, radius);
        brush.Line(ring, color, width, alpha);
    }

    /// <summary>
    /// Y grows downwards, so angles run clockwise from the right and -MathF.PI / 2 is the top.
    /// </summary>
    private SKPoint Around(float angle, float radius) => new(s_middle.X + radius * MathF.Cos(angle), s_middle.Y + radius * MathF.Sin(angle));

    private void Spokes(int count, float from, float to, SKColor color, float width, float start = 0.1f)
    {
        for (int i = 0; i < count; i++)
        {
            float angle = start + i * MathF.Tau / count;
            using var spoke = Open(Around(angle, from), Around(angle, to));
            brush.Line(spoke, color, width);
        }
    }

    private void Station()
    {
        // Spokes first: the ring, 24 wide, covers the radii from 174 to 198 and so hides their
        // ends at 178.
        Spokes(3, 0, 178, new SKColor(92, 108, 132), 10, 0.5f);
        Ring(Radius, new SKColor(200, 212, 222), 24);
        Ring(Radius - 13, new SKColor(120, 232, 255), 4.5f);
        Ring(Radius + 7, new SKColor(240, 140, 50), 4.5f);
    }

    // A stamp: a perforated edge, and the waves of a postmark.
    private void Post()
    {
        // Forty holes of radius 8 stand about 29.5 apart on a circle just outside the edge, so
        // they bite in and leave teeth of some 13 between them.
        using var stamp = Oval(s_middle, Radius, Radius).Without(Dots(Enumerable.Range(0, 40).Select(i => Around(i * MathF.Tau / 40, Radius + 2)), 8));
        brush.Fill(stamp, new SKColor(240, 224, 196));
        using (var shade = Oval(new SKPoint(s_middle.X + 70, s_middle.Y + 80), 150, 130))
            brush.Spray(shade, new SKColor(214, 176, 150), 40, 0.7f, stamp);
        Ring(Radius - 22, new SKColor(204, 82, 62), 5);
        for (int i = 0; i < 6; i++)
        {
            // Every second point is 8 higher, the others 8 lower. The waves run from 36 to 540 and
            // aren't clipped, so they go on past the stamp.
            var wave = Enumerable.Range(0, 15).Select(k => new SKPoint(s_middle.X - 250 + k * 36, s_middle.Y - 110 + i * 44 + (k % 2 == 0 ? -8 : 8))).ToArray();
            using var line = Open(wave);
            brush.Line(line, new SKColor(44, 60, 120), 4.5f, 0.6f);
        }
    }

    private void Sun()
    {
        using var sun = Disc(new SKColor(214, 74, 46), new SKColor(250, 142, 70));
        for (int i = 0; i < 7; i++)
        {
            // Bars grow faster than they step, from 4.5 high to 18.9 for the last, so the gaps
            // close towards the bottom. Painted in a colour of the sky, they look like slits.
            using var bar = Rectangle(new SKRect(0, s_middle.Y + 20 + i * 25, all.Right, s_middle.Y + 24.5f + i * 27.4f));
            using var seen = bar.And(sun);
            brush.Fill(seen, _top.Mixed(_bottom, 0.6f));
        }
    }

    private void Lantern()
    {
        for (int i = 0; i < 24; i++)
        {
            float angle = i * MathF.Tau / 24;
            using var ray = Polygon(Around(angle - 0.035f, 206), Around(angle - 0.056f, 640), Around(angle + 0.056f, 640), Around(angle + 0.035f, 206));
            brush.Fill(ray, new SKColor(255, 208, 120), 0.16f);
        }
        Disc(new SKColor(244, 178, 74), new SKColor(255, 226, 150), Radius - 6).Dispose();
        Ring(Radius + 6, new SKColor(255, 220, 150), 3.4f, 0.8f);
    }

    private void Road()
    {
        Disc(new SKColor(240, 178, 150), new SKColor(255, 232, 206), Radius - 8).Dispose();
        for (int i = 0; i < 3; i++)
            Ring(Radius + 20 + i * 26, new SKColor(255, 220, 190), 2.6f, 0.42f - 0.11f * i);
        for (int k = 0; k < 4; k++)
        {
            // Made an array at once, so that Next runs a single time per point. Each further ridge
            // lies 62 lower and is calmer, from 48 up or down for the first to 21 for the last.
            SKPoint[] ridge = [.. Enumerable.Range(0, 9).Select(i => new SKPoint(i * 74 - 16, 330 + k * 62 + (Next() - 0.5f) * (96 - 18 * k)))];
            using var hill = Closed([new(-30, 720), new(-30, 720), .. ridge, new(600, 720), new(600, 720)]);
            brush.Fill(hill, new SKColor(150, 100, 128).Mixed(new SKColor(40, 36, 78), 0.26f + k * 0.24f));
            brush.Rim(hill, new SKColor(255, 206, 180), 2.5f, 0.35f, 1.4f);
        }
    }

    private void Moon()
    {
        using var disc = Oval(s_middle, Radius, Radius);
        brush.Fill(disc, new SKColor(14, 40, 54));
        // Moving right and down leaves a crescent on the upper left; the narrow, sharper one goes
        // over the wide, soft one.
        using (var wide = disc.Strip(48, 32))
            brush.Spray(wide, new SKColor(150, 240, 214), 12, 1, disc);
        using (var edge = disc.Strip(17, 12))
            brush.Spray(edge, new SKColor(236, 255, 246), 4, 1, disc);
        for (int k = 0; k < 11; k++)
        {
            // The root spreads craters evenly over the area; a plain draw would crowd them in the
            // middle.
            using var crater = Oval(Around(Next() * MathF.Tau, 160 * MathF.Sqrt(Next())), 8 + 14 * Next(), 7 + 10 * Next());
            brush.Spray(crater, new SKColor(8, 28, 42), 2, 0.8f, disc);
        }
        for (int k = 0; k < 5; k++)
        {
            using var trail = Stroke(2.8f, 0.8f, 0, new(-20, 400 - k * 34), new(220, 300 - k * 38), new(600, 90 - k * 24));
            brush.Fill(trail, new SKColor(160, 255, 230), 0.35f);
        }
    }

    // A gate without light.
    private void Gate()
    {
        Ring(Radius, new SKColor(226, 234, 240), 28);
        Ring(Radius, new SKColor(120, 118, 150), 5);
        // Reaches just to the inner edge of the ring at 172, and blots out the glow that Paint
        // laid behind it.
        using (var hole = Oval(s_middle, Radius - 14, Radius - 14))
            brush.Fill(hole, new SKColor(10, 6, 22));
        Spokes(12, Radius - 16, Radius + 20, new SKColor(40, 30, 66), 6.5f);
    }

    // The same, closed from within.
    private void Door()
    {
        Disc(new SKColor(70, 78, 98), new SKColor(126, 136, 156)).Dispose();
        for (int i = 0; i < 9; i++)
        {
            float angle = i * MathF.Tau / 9;
            // Each leaf turns 0.9 on its way in, more than the 0.7 between neighbours, so the
            // lines overlap like the blades of a shutter.
            using var leaf = Open(Around(angle, Radius), Around(angle + 0.9f, 40));
            brush.Line(leaf, new SKColor(26, 30, 44), 5);
        }
        brush.Glow(s_middle, 130, new SKColor(255, 244, 214), 0.9f);
        Ring(Radius, new SKColor(206, 214, 226), 16);
        Ring(Radius + 12, new SKColor(30, 34, 48), 5);
    }

    private void Amber()
    {
        // The start of -1.5 puts a corner almost at the top. The facets below have to use the same
        // angles and radius, or they'd leave the outline.
        using var stone = Polygon(Enumerable.Range(0, 7).Select(i => Around(i * MathF.Tau / 7 - 1.5f, Radius + 14)).ToArray());
        brush.Fill(stone, new SKColor(226, 138, 38));
        for (int i = 0; i < 7; i++)
        {
            float angle = i * MathF.Tau / 7 - 1.5f;
            using var facet = Polygon(Around(angle, Radius + 14), Around(angle + MathF.Tau / 7, Radius + 14), Around(angle + MathF.Tau / 14, 90));
            // Facets 4, 5, 6 and 0 look left or up and are light; 1, 2 and 3 face right or down
            // and are dark.
            brush.Spray(facet, i is 4 or 5 or 6 or 0 ? new SKColor(255, 206, 104) : new SKColor(160, 74, 26), 2, 0.55f, stone);
        }
        brush.Rim(stone, _light, 4, 0.8f);
    }

    private void Watch()
    {
        Disc(new SKColor(112, 130, 160), new SKColor(188, 204, 224)).Dispose();
        Ring(Radius, new SKColor(32, 38, 58), 10);
        Spokes(9, Radius - 40, Radius - 14, new SKColor(28, 34, 54), 11, -MathF.PI / 2);
        Spokes(36, Radius - 22, Radius - 14, new SKColor(28, 34, 54), 3, -MathF.PI / 2);
        // One step back from the top, so it sits on the last of the nine marks, whose middle is at
        // radius 159.
        using var ninth = Oval(Around(-MathF.PI / 2 - MathF.Tau / 9, Radius - 28), 12, 12);
        brush.Fill(ninth, new SKColor(232, 92, 60));
    }

    private void Harvest()
    {
        using var moon = Disc(new SKColor(232, 214, 132), new SKColor(255, 246, 206));
        for (int k = 0; k < 7; k++)
        {
            using var sea = Oval(Around(Next() * MathF.Tau, 140 * MathF.Sqrt(Next())), 14 + 22 * Next(), 10 + 14 * Next());
            brush.Spray(sea, new SKColor(206, 180, 100), 5, 0.6f, moon);
        }
        for (int k = 0; k < 15; k++)
        {
            float x = k * 42 - 10 + 18 * Next(), height = 190 + 130 * Next(), lean = 26 * (Next() - 0.5f);
            using var stalk = Stroke(5, 0.3f, 0.4f, new(x, 700), new(x + lean * 0.4f, 640 - height * 0.5f), new(x + lean, 640 - height));
            brush.Fill(stalk, new SKColor(52, 60, 36));
            for (int i = 0; i < 7; i++)
            {
                foreach (int side in new[] { -1, 1 })
                {
                    using var grain = Oval(new SKPoint(x + lean + side * 7, 640 - height + i * 13), 5, 10, side * 28);
                    brush.Fill(grain, side < 0 ? new SKColor(172, 148, 66) : new SKColor(96, 90, 46));
                }
            }
        }
    }

    private void Planet()
    {
        using var planet = Disc(new SKColor(52, 138, 190), new SKColor(128, 212, 232));
        for (int i = 0; i < 6; i++)
        {
            using var cloud = Stroke(15 + 14 * Next(), new SKPoint(s_middle.X - 200, s_middle.Y - 116 + i * 48), new SKPoint(s_middle.X, s_middle.Y - 88 + i * 48),
                new(s_middle.X + 200, s_middle.Y - 126 + i * 48));
            brush.Spray(cloud, i % 2 == 0 ? new SKColor(232, 244, 248) : new SKColor(30, 92, 150), 4, 0.5f, planet);
        }
        // Goes on last, so that the night on the lower right darkens the clouds too.
        using var night = planet.Strip(-62, -32);
        brush.Spray(night, new SKColor(12, 28, 74), 30, 0.9f, planet);
    }
}
