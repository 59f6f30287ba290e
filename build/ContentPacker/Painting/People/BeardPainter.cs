/*
 * Paints the beard of a look onto a head as sprayed patches and single strokes. Paint picks the
 * style; Area gives the skin that may bear hair, some styles cut it down, and Grow fills it from
 * the lowest row up. Moustache comes after Grow, so it lies over the beard. Points are given on
 * the face and turned into places on the canvas by the head, which is why a turned head needs
 * other outlines in Side and Shaven. Lengths and shades of hair draw on the shared random, so
 * their order counts.
 */
using System;
using System.Linq;
using System.Numerics;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

internal sealed class BeardPainter(Look look, Head head, SkinTones skin, SKColor rim, Brush brush, Random random)
{
    private static readonly SKRect s_all = new(100, 180, 460, 520);

    /// <summary>
    /// The mouth moves down with a longer nose: 74 at length 1, 76.8 at 1.1.
    /// </summary>
    private float MouthY => 74 + (look.Nose.Length - 1) * 28;

    public void Paint()
    {
        switch (look.Beard)
        {
            case Beard.None:
                return;
            case Beard.Stubble:
                using (var area = Area())
                    brush.Spray(area, look.Tint.Times(0.5f).Mixed(skin.Half, 0.4f), 5, 0.62f, area);
                return;
            case Beard.Whiskers:
                using (var area = Area().Without(Shaven()))
                    Grow(area, 3, 0);
                return;
            case Beard.Goatee:
                using (var area = Area().And(Closed(head.On(-27, 58, 9), head.On(27, 58, 9), head.On(30, 92, 4), head.On(22, 130), head.On(-22, 130), head.On(-30, 92, 4))))
                    Grow(area, 15, 1);
                Moustache(0.8f);
                return;
            case Beard.Moustache:
                Moustache(1.15f);
                return;
            case Beard.Handlebar:
                Moustache(1.1f, curls: true);
                return;
            default:
                using (var area = Area())
                    Grow(area, look.Beard switch { Beard.Short => 9, Beard.Full => 22, _ => 44 }, look.Beard == Beard.Long ? 1 : 0.5f);
                Moustache(look.Beard == Beard.Short ? 0.75f : 1);
                return;
        }
    }

    /// <summary>Cheeks, chin and upper lip, without the mouth.</summary>
    private SKPath Area()
    {
        float y = MouthY;
        // One closed way round: up the left, along the lip, down the right, then under the chin.
        // The right side is reversed because Side runs from chin to lip; otherwise the outline
        // would cross itself.
        var all = Closed([.. Side(-1), head.On(-16, y - 17, 6), head.On(0, y - 15, 9), head.On(16, y - 17, 6), .. Side(1).Reverse(), head.Project(new Vector3(0, 122, 76))]);
        float wide = 23 * look.Mouth.Width;
        using var mouth = Closed(head.On(-wide, y + 1, 4), head.On(0, y - 6, 8), head.On(wide, y, 4), head.On(12, y + 12, 6), head.On(0, y + 15, 7), head.On(-12, y + 12, 6));
        return all.Without(mouth);
    }

    /// <summary>The middle of the face, and on a turned one all that lies behind it.</summary>
    private SKPath Shaven()
    {
        // Tells the far side of a turned head: with Aside 0.5, side -1 gives -0.5 and everything
        // out to 150 is shaven there.
        SKPoint[] Border(int side) => side * head.Aside < -0.3f
            ? [head.Beside(side * 150, 150), head.Beside(side * 150, 0)]
            : [head.On(side * 22, 160), head.On(side * 44, 90), head.On(side * 34, 20)];
        return Closed([.. Border(1), .. Border(-1).Reverse()]);
    }

    /// <summary>From below the chin up to the ear, if one sees it, and along the cheek to the lip.</summary>
    private SKPoint[] Side(int side)
    {
        SKPoint Edge(float y) => head.Project(head.Edge(y, side, 2));
        return side * head.Aside < -0.3f
            ? [Edge(102), Edge(80), Edge(60), head.On(side * 36, 68)]
            : [Edge(102), Edge(74), Edge(40), Edge(18), head.On(side * 67, 12), head.On(side * 64, 34), head.On(side * 54, 57), head.On(side * 38, 68)];
    }

    private void Grow(SKPath area, float length, float pointed)
    {
        var under = look.Tint.Times(0.62f);
        using var shadow = area.Moved(6, length + 10);
        brush.Spray(shadow, Colours.Ink, 7, 0.4f);
        // Moved left and up, it leaves a strip of face on the right and below where the hair may
        // still catch light; further in, Rimmed leaves it out.
        using var inside = head.Outline.Moved(-7, -4);
        brush.Rimmed(s_all, rim, 4, 0.7f, () =>
        {
            brush.Spray(area, under, 2.5f);
            // Long hair hangs below the area, so it needs ground of its own: at length 44 and
            // pointed 1 it ends at 173 and is 28 wide to each side.
            if (length > 12)
            {
                float wide = 46 - 18 * pointed, end = 118 + length * 1.25f;
                using var full = Closed(head.On(-50, 84), head.Project(-wide, 104 + length * 0.5f, 70), head.Project(0, end, 82),
                    head.Project(wide, 104 + length * 0.5f, 64), head.On(52, 84), head.On(0, 104));
                brush.Spray(full, under, 2.5f);
            }
            // From the ears to the chin, the lower ones first.
            for (int row = 8; row >= 0; row--)
            {
                for (int i = 0; i < 33; i++)
                {
                    // Odd rows shift by half a step to close gaps. The rows sag in the middle: row
                    // 0 lies at -2 by the ears and at 42 in the centre.
                    float x = -78 + 156 * (i + 0.5f * (row % 2)) / 32.5f, y = -2 + row * 14 + Math.Max(0, 1 - MathF.Abs(x) / 72) * (44 - row * 5);
                    // What grows above the mouth would hang over it.
                    if (y > 116 || MathF.Abs(x) < 27 * look.Mouth.Width && y < MouthY + 14)
                        continue;
                    var root = head.Face(x, y, 2);
                    var place = head.Project(root);
                    // Only the root has to lie in the area; the tip may hang out of it. Hairs
                    // skipped here use no random numbers.
                    if (!area.Contains(place.X, place.Y))
                        continue;
                    // Hair is longest at the chin: length 44, pointed 1, row 8 and x 0 give 13 +
                    // 44 * 1.45 * 9 / 8, about 85, while row 0 at the ears gives about 15, each
                    // before the random part.
                    float middle = Math.Max(0, 1 - MathF.Abs(x) / 75),
                        long0 = 13 + length * (0.35f + 1.1f * middle * middle * (0.6f + 0.4f * pointed)) * (row + 1) / 8 + 5 * Next();
                    var tip = root + new Vector3(-x * (0.08f + 0.30f * pointed * length / 44), long0, 5 - long0 * 0.12f);
                    // The side turned from the light. Its values stay under the 0.4 at which Hair
                    // adds shine.
                    bool isDark = head.InView(root).X + 34 * head.Aside > 38;
                    Hair([place, head.Project((root + tip) / 2 + new Vector3(x * 0.05f, 0, 3)), head.Project(tip)], 9.5f, isDark ? 0.12f + 0.2f * Next() : 0.5f + 0.45f * Next());
                }
            }
        }, inside);
    }

    private void Moustache(float size, bool curls = false)
    {
        float y = MouthY;
        foreach (int side in new[] { 1, -1 })
        {
            for (int i = 0; i < 8; i++)
            {
                float x = side * (2 + i * 3.8f * size), top = y - 17 + i * i * 0.2f, lift = 12 - i * 0.6f;
                // Without curls every tip drops by 13 or more; with them the drop goes from 8 to
                // -8.8, so the outer tips point up.
                float reach = 10 + i * 0.9f, down = curls ? 8 - i * 2.4f : 13 + i * 0.5f;
                Hair([head.On(x, top, lift), head.On(x + side * 6, top + 6, lift), head.On(x + side * reach * size, top + down, lift - 2)], 8.8f * size,
                    side > 0 && head.Aside > 0 ? 0.05f + 0.15f * Next() : 0.5f + 0.35f * Next());
            }
            if (curls)
                Hair([head.On(side * 30, y - 9, 8), head.On(side * 44, y - 6, 8), head.On(side * 53, y - 15, 6), head.On(side * 48, y - 24, 6)], 7, side > 0 ? 0.25f : 0.8f);
        }
    }

    private void Hair(SKPoint[] way, float width, float light)
    {
        var tone = look.Tint.Times(0.42f).Mixed(new SKColor(16, 20, 48), 0.3f).Mixed(look.Tint.Times(1.35f).Mixed(Colours.Candle, 0.12f), light);
        using var hair = Stroke(width, 0.35f, 0, way);
        brush.Fill(hair, tone);
        if (light < 0.4f)
            return;
        using var shine = Stroke(width * 0.27f, 0.4f, 0, way.Select(static point => new SKPoint(point.X - 1.5f, point.Y - 0.3f)).ToArray());
        brush.Fill(shine, tone.Mixed(skin.High, 0.45f), 0.8f);
    }

    private float Next() => (float)random.NextDouble();
}
