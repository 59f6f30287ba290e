/*
 * Paints a figure's clothes, neck and collar as layers chosen by Look.Wear. The constructor works
 * out one body silhouette, which PaintBody sews as the base and many details then use as their
 * boundary. PaintNeck adds the skin and the collar's inside, PaintBehindHead the raised collar of
 * Court, and PaintFront the collars, lapels and scarves. Nothing here enforces an order between
 * these four calls, and later paint covers earlier paint, so the caller's sequence decides what
 * overlaps what. Shapes are placed through At, in units measured from the neck, and a garment's
 * pieces often repeat each other's coordinates, so they must be moved together.
 */
using System;
using System.Linq;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>What people wear, down to the chest. Clothes need a point, an edge or a seam.</summary>
internal sealed class ClothesPainter : Tailor
{
    /// <summary>
    /// Lower edge of the clothes, as a distance below the neck point. Shapes that run off the
    /// picture's foot end here, and the arm gap goes 40 further so that its end falls outside the
    /// body.
    /// </summary>
    private const float Hem = 330;

    /// <summary>
    /// Origin of the local coordinates: At adds to it, and the constructor mirrors the silhouette
    /// around its X.
    /// </summary>
    private readonly SKPoint _neck;
    private readonly SkinTones _skin;
    private readonly Head _head;
    /// <summary>
    /// The silhouette from shoulders to Hem. Details that overshoot it are cut with And(_body) or
    /// pass it to the brush as their limit.
    /// </summary>
    private readonly SKPath _body;

    public ClothesPainter(Look look, Head head, SKPoint neck, SkinTones skin, SKColor rim, Brush brush, Random random) : base(look, rim, brush, random)
    {
        (_neck, _skin, _head) = (neck, skin, head);
        // Lifts or drops the shoulder, because it is subtracted from y. The outline point at x 132
        // has y 8 - square, so a Tunic puts it at -2, a Cloak at 20 and a Knit at 8. The points at
        // 78 and 214 take only 0.4 and 0.6 of it, which eases the change into the neck and arm.
        float square = look.Wear is Wear.Tunic or Wear.Greatcoat or Wear.Court ? 10 : look.Wear is Wear.Cloak or Wear.Poncho ? -12 : 0;
        // At reads _neck and Look, so both must be set before this runs. The points go down the
        // right side from neck to hem, and the left side is made from them.
        SKPoint[] half = [At(46, -26), At(78, -8 - square * 0.4f), At(132, 8 - square), At(184, 26 - square), At(214, 62 - square * 0.6f), At(226, 120), At(232, 200),
            At(244, Hem)];
        // Goes down the right half, then back up its mirror image: 2 * _neck.X - X turns neck + 78
        // into neck - 78. The bottom corners are both listed twice, the right one by repeating
        // half[^1] and the left one by the prepended point, which equals the first mirrored point.
        _body = Closed([.. half, half[^1], .. half.Reverse().Select(point => new SKPoint(2 * _neck.X - point.X, point.Y)).Prepend(At(-244, Hem))]);
    }

    /// <summary>
    /// Only x is scaled by Look.Build, so a broader figure grows sideways and keeps its heights.
    /// With a Build of 1.1, At(100, 50) lies 110 right of the neck and 50 below it. Stroke widths,
    /// dot sizes and offsets added after At are not scaled. Multiplying x by a side s mirrors a
    /// point around the neck.
    /// </summary>
    private SKPoint At(float x, float y) => new(_neck.X + x * Look.Build, _neck.Y + y);

    /// <summary>
    /// Works from the general to the particular: silhouette, arms and creases, shoulder light, then
    /// the garment's own method, whose pieces cover whatever lies under them.
    /// </summary>
    public void PaintBody()
    {
        // For Waistcoat and Open the body itself is the pale shirt; their own methods lay Cloth
        // over it later. The creases below use this same colour, so they match what they lie on.
        var color = Look.Wear switch { Wear.Waistcoat or Wear.Open => Colours.Chalk.Mixed(Trim, 0.12f), _ => Cloth };
        Sew(_body, color, 80, 5);
        foreach (float s in Sides)
        {
            // The arm hangs beside the chest.
            float waist = 150 - 16 * Look.Soft;
            // Draws the dark gap between arm and chest. Soft pulls its lower end inwards: waist is
            // 150 at Soft 0 and 134 at Soft 1.
            using (var gap = Stroke(13, 0.9f, 0, At(s * 150, 104), At(s * 160, 160), At(s * (waist + 6), 240), At(s * waist, Hem + 40)))
                Brush.Spray(gap, color.Shaded(), 2.4f, 0.9f, _body);
            // The 14 is taken off after the side is applied, so the light falls to the left of the
            // gap on both arms: x -170 on one side and 142 on the other. Mirroring it would light
            // the figure from two directions.
            using (var sleeve = Stroke(9, 0.6f, 0.2f, At(s * 156 - 14, 130), At(s * 158 - 14, 190), At(s * waist - 14, 260), At(s * waist - 18, Hem)))
                Brush.Spray(sleeve, color.Lit(), 2.5f, 0.35f, _body);
            // One crease runs inwards from the armpit; the next two sit close together on the
            // sleeve, at about y 214 and 238, where the arm bends.
            Fold(_body, color, 7, At(s * 150, 112), At(s * 120, 126), At(s * 92, 128));
            Fold(_body, color, 8, At(s * 226, 214), At(s * 200, 222), At(s * 180, 214));
            Fold(_body, color, 6, At(s * 226, 238), At(s * 204, 250), At(s * 190, 248));
        }
        // Left shoulder only, in keeping with the light from the left.
        using (var shoulder = Stroke(10, At(-180, 44), At(-130, 20), At(-78, 6)))
            Brush.Spray(shoulder, color.Lit(), 2.5f, 0.6f, _body);

        switch (Look.Wear)
        {
            case Wear.Station: Station(); break;
            case Wear.Knit: Knit(); break;
            case Wear.Dock: Dock(); break;
            case Wear.Flight: Flight(); break;
            case Wear.Courier: Courier(); break;
            case Wear.Tunic: Tunic(); break;
            case Wear.Greatcoat: Greatcoat(); break;
            case Wear.Robe: Robe(); break;
            case Wear.Waistcoat: Waistcoat(); break;
            case Wear.Cloak: Cloak(); break;
            case Wear.Poncho: Poncho(); break;
            case Wear.Leathers: Leathers(); break;
            case Wear.Open: Open(); break;
            // Court is also the fallback, so a Wear value with no case here gets Court's front.
            // PaintBehindHead and PaintFront test for Court by name and would give such a value no
            // collar, so a new garment needs a look at all three, and at the lists in the
            // constructor and PaintNeck.
            default: Court(); break;
        }
    }

    /// <summary>The neck, and what one sees of the inside of a collar behind it.</summary>
    public void PaintNeck()
    {
        // Build counts for less than half in this width, but At scales the result again. With Soft
        // 0 and Full 0, a Build of 1.2 gives 52 * 1.09, about 56.7, which At widens to about 68.
        // The lean shifts just the upper points, so the neck tilts towards the head while its base
        // stays on the shoulders.
        float wide = (Look.Soft > 0.3f ? 43 : 52) * (0.55f + 0.45f * Look.Build) + 8 * Look.Full, lean = _head.Aside * 4;
        if (Look.Wear is not (Wear.Robe or Wear.Open or Wear.Waistcoat or Wear.Court))
        {
            // Painted before the neck, which then covers the middle and leaves the collar's inside
            // showing around it. The four garments left out have an open throat, a cravat or a
            // collar opening of their own.
            using var inside = Closed(At(-66, -18), At(-56, -40), At(0, -52), At(58, -42), At(70, -18), At(40, 14), At(0, 22), At(-40, 14));
            // Cloak and Courier have Trim at the throat in PaintFront, so the inside of their
            // collar takes Trim as well.
            Brush.Fill(inside, (Look.Wear is Wear.Cloak or Wear.Courier ? Trim : Cloth).Shaded().Mixed(Colours.Ink, 0.4f));
        }
        using var neck = Closed(At(-wide + 4 - lean, -110), At(-wide + 2 - lean, -56), At(-wide - 12, -14), At(-wide - 4, 12), At(0, 30), At(wide + 4, 12),
            At(wide + 14, -14), At(wide - lean, -56), At(wide - 4 - lean, -110));
        Brush.Fill(neck, _skin.Half);
        using (var side = neck.Strip(-wide * 0.85f, 0))
            Brush.Spray(side, _skin.Dark, 8, 1, neck);
        // The head's shadow is its own outline moved 8 right and 24 down, kept within the neck. It
        // therefore follows the jaw, and changes with the head's shape.
        using (var cast = _head.Outline.Moved(8, 24))
            Brush.Spray(cast, _skin.Deep, 6, 0.85f, neck);
        using (var sinew = Stroke(8, At(-wide * 0.55f, -44), At(-wide * 0.35f, -14), At(-8, 14)))
            Brush.Spray(sinew, _skin.Lit, 3, 0.55f, neck);
        Brush.Rim(neck, Rim, 3, 0.5f, 0);
    }

    /// <summary>A collar that stands up behind the head.</summary>
    public void PaintBehindHead()
    {
        if (Look.Wear != Wear.Court)
            return;
        // Symmetrical, with its tips at x 132 and y -128 on either side and a dip to -66 in the
        // middle.
        using var collar = Closed(At(-70, 10), At(-70, 10), At(-112, -60), At(-132, -128), At(-132, -128), At(-70, -84), At(0, -66), At(70, -84), At(132, -128),
            At(132, -128), At(112, -60), At(70, 10), At(70, 10));
        Sew(collar, Cloth.Shaded(), 40, 4);
        // Retraces the collar's outer side, so these points must change with those above.
        // Shapes.Open is written in full because this class has an Open method, which hides the
        // statically imported one. The left edge takes the lit Trim and the right one the plain.
        using var edge = Shapes.Open(At(-70, 10), At(-112, -60), At(-132, -128));
        using var other = Shapes.Open(At(70, 10), At(112, -60), At(132, -128));
        Brush.Line(edge, Trim.Lit(), 5);
        Brush.Line(other, Trim, 5);
    }

    /// <summary>Collars and scarves, which lie before the chin.</summary>
    public void PaintFront()
    {
        // Robe has no case because its collar rings are already painted in PaintBody.
        switch (Look.Wear)
        {
            case Wear.Station:
            case Wear.Tunic:
                // Station's colour is the same mix as the yoke in Station(), so that collar and
                // yoke read as one piece.
                StandingCollar(Look.Wear == Wear.Tunic ? Cloth.Times(0.8f) : Trim.Mixed(Colours.Chalk, 0.75f));
                break;
            case Wear.Courier:
                StandingCollar(Trim);
                break;
            case Wear.Knit:
                RolledCollar(Cloth);
                break;
            case Wear.Flight:
                foreach (float s in Sides)
                {
                    using var lapel = Closed(At(s * 44, -44), At(s * 44, -44), At(s * 74, -30), At(s * 106, 8), At(s * 120, 44), At(s * 120, 44), At(s * 84, 70),
                        At(s * 40, 104), At(s * 40, 104), At(s * 10, 74), At(s * 4, 54), At(s * 26, 22), At(s * 44, -12));
                    Fur(lapel, new SKColor(232, 214, 186), 9);
                }
                break;
            case Wear.Greatcoat:
                using (var fur = Closed(At(-64, -54), At(-104, -20), At(-116, 30), At(-60, 62), At(0, 50), At(60, 62), At(116, 30), At(104, -20), At(64, -54), At(50, -10),
                    At(0, 16), At(-50, -10)))
                    Fur(fur, Colours.Sable.Mixed(Trim, 0.15f), 11);
                break;
            case Wear.Dock:
            case Wear.Leathers:
                foreach (float s in Sides)
                {
                    // Raises the top of the Leathers lapel by 16, from y -38 to -54; the lower
                    // points are shared with Dock.
                    float high = Look.Wear == Wear.Leathers ? 16 : 0;
                    using var lapel = Closed(At(s * 46, -38 - high), At(s * 46, -38 - high), At(s * 72, -26 - high), At(s * 92, 14), At(s * 100, 42), At(s * 100, 42),
                        At(s * 66, 56), At(s * 40, 82), At(s * 40, 82), At(s * 16, 44), At(s * 34, 18), At(s * 46, -10));
                    SewOn(lapel, Look.Wear == Wear.Leathers ? Cloth.Times(1.25f) : Cloth.Times(1.12f), 30);
                }
                break;
            case Wear.Cloak:
                Shawl(1);
                break;
            case Wear.Poncho:
                Shawl(0.86f);
                break;
            case Wear.Waistcoat:
            case Wear.Court:
                Cravat();
                break;
            case Wear.Open:
                foreach (float s in Sides)
                {
                    using var lapel = Closed(At(s * 42, -36), At(s * 42, -36), At(s * 66, -24), At(s * 86, 26), At(s * 86, 26), At(s * 56, 30), At(s * 30, 62),
                        At(s * 30, 62), At(s * 34, 14));
                    // Almost the shirt colour that PaintBody uses for Open, with slightly less
                    // Trim, so the collar stands out a little from the shirt while clearly
                    // belonging to it.
                    SewOn(lapel, Colours.Chalk.Mixed(Trim, 0.08f), 24);
                }
                break;
        }
    }

    private void StandingCollar(SKColor color)
    {
        // The second half of the list runs back along the upper edge, which the line below repeats
        // point for point.
        using var collar = Closed(At(-60, -46), At(-60, -46), At(-70, -4), At(-46, 18), At(-5, 26), At(-5, 26), At(6, 26), At(6, 26), At(48, 18), At(72, -4), At(62, -46),
            At(62, -46), At(40, -18), At(4, -6), At(4, -6), At(-4, -6), At(-4, -6), At(-38, -18));
        SewOn(collar, color, 30);
        using var edge = Shapes.Open(At(-60, -46), At(-38, -18), At(-4, -6), At(4, -6), At(40, -18), At(62, -46));
        // Courier's collar is itself Trim, so a Trim edge would vanish on it.
        Brush.Line(edge, Look.Wear == Wear.Courier ? Colours.Chalk : Trim, 4.5f);
        foreach (float s in Sides)
        {
            // The test does not depend on the side, so for Station and Courier the loop ends
            // before it draws a tab.
            if (Look.Wear != Wear.Tunic)
                break;
            using var tab = Stroke(10, 0.5f, 0.7f, At(s * 30, -8), At(s * 34, 12));
            Brush.Fill(tab, Trim);
        }
    }

    private void RolledCollar(SKColor color)
    {
        using var roll = Closed(At(-58, -48), At(-70, -20), At(-60, 10), At(0, 28), At(60, 10), At(70, -20), At(58, -48), At(36, -24), At(0, -14), At(-36, -24));
        SewOn(roll, color.Times(1.08f), 34);
        for (int i = -6; i <= 6; i++)
        {
            // Thirteen ribs that follow the roll's curve. The middle one runs from y -18 to 24,
            // the outermost from -39.6 to 6, and their spacing widens from 8.6 to 10 so that they
            // fan out downwards.
            using var rib = Stroke(4, 0.5f, 0.4f, At(i * 8.6f, -18 - MathF.Abs(i) * 3.6f), At(i * 10f, 24 - i * i * 0.5f));
            Brush.Spray(rib, color.Shaded(), 0.8f, 0.55f, roll);
        }
    }

    /// <summary>
    /// Size scales the outer reach and the depth, while the edge around the neck stays fixed so
    /// that it fits at either size. The lowest point is at y 70 for 1 and about 60 for 0.86. A size
    /// below 1 also leaves out the hanging end.
    /// </summary>
    private void Shawl(float size)
    {
        var color = Trim;
        using var shawl = Closed(At(-62, -56), At(-98 * size, -26), At(-110 * size, 18), At(-66, 54 * size), At(6, 70 * size), At(74, 54 * size), At(114 * size, 14),
            At(98 * size, -30), At(64, -58), At(44, -24), At(2, -8), At(-42, -24));
        SewOn(shawl, color, 44, 5);
        for (int i = 0; i < 5; i++)
        {
            // The folds ignore size; the shawl path given to the brush keeps them inside the
            // smaller shape.
            using var fold = Stroke(11 - i, 0.45f, 0, At(-92 + i * 4, -24 + i * 14), At(-30, 6 + i * 12), At(40, 2 + i * 12), At(98 - i * 4, -30 + i * 16));
            Brush.Spray(fold, i % 2 == 0 ? color.Shaded() : color.Mixed(Cloth, 0.6f), 1.6f, 0.65f, shawl);
        }
        if (size < 1)
            return;
        using var end = Closed(At(-54, 44), At(-54, 44), At(-14, 60), At(-14, 60), At(-20, 130), At(-26, 190), At(-26, 190), At(-74, 182), At(-74, 182), At(-66, 120));
        SewOn(end, color, 22);
        for (int i = 0; i < 3; i++)
        {
            // Drawn from x -90 to -4, wider than the hanging end, then cut to it, so the stripes
            // reach its slanting sides exactly.
            using var stripe = Stroke(6, 0.5f, 1, At(-90, 134 + i * 15), At(-4, 144 + i * 15));
            using var seen = stripe.And(end);
            Brush.Fill(seen, Cloth);
        }
    }

    /// <summary>
    /// Laid from back to front: the wings, the band over their inner ends, the hanging fall, and a
    /// button where the fall leaves the band. The wings stay Chalk for both garments; for Court the
    /// rest is Chalk too.
    /// </summary>
    private void Cravat()
    {
        var color = Look.Wear == Wear.Court ? Colours.Chalk : Trim;
        foreach (float s in Sides)
        {
            using var wing = Closed(At(s * 50, -44), At(s * 50, -44), At(s * 58, -12), At(s * 34, 14), At(s * 34, 14), At(s * 6, 2), At(s * 22, -14));
            SewOn(wing, Colours.Chalk, 18);
        }
        using var band = Closed(At(-44, -22), At(-30, 14), At(0, 26), At(32, 14), At(46, -22), At(22, -6), At(-20, -6));
        SewOn(band, color, 20);
        using var fall = Closed(At(-14, 16), At(-34, 70), At(-22, 100), At(4, 112), At(26, 98), At(34, 68), At(14, 16));
        SewOn(fall, color, 24);
        for (int i = 0; i < 4; i++)
        {
            using var fold = Stroke(5, At(-7 + i * 5, 22), At(-18 + i * 12, 62), At(-16 + i * 12, 100));
            Brush.Spray(fold, color.Shaded(), 1.4f, 0.55f, fall);
        }
        Button(At(0, 16), 7.5f, Colours.Brass);
    }

    private void Station()
    {
        // Drawn well past the shoulders and then cut to the body, so only its lower edge needs
        // exact placing.
        using var yoke = Closed(At(-240, 74), At(-150, 60), At(-84, 74), At(0, 112), At(0, 112), At(84, 74), At(150, 60), At(240, 74), At(230, -60), At(-230, -60));
        using var seen = yoke.And(_body);
        Sew(seen, Trim.Mixed(Colours.Chalk, 0.75f), 80, 5);
        // The two seams follow the yoke's lower edge and meet at its point, y 112. They stop at x
        // 214, about where the body ends at that height, because these lines are not cut to the
        // body.
        using (var seam = Shapes.Open(At(-214, 72), At(-150, 60), At(-84, 74), At(0, 112)))
            Brush.Line(seam, Trim, 6);
        using (var seam = Shapes.Open(At(0, 112), At(84, 74), At(150, 60), At(214, 72)))
            Brush.Line(seam, Trim, 6);
        // Begins at y 26, where the lower edge of the standing collar lies.
        using (var zip = Stroke(3.5f, 0.5f, 1, At(0, 26), At(0, Hem)))
            Brush.Fill(zip, Cloth.Shaded());
        for (int i = 0; i < 3; i++)
        {
            using var bar = Stroke(8, 0.5f, 0.9f, At(-112 + i * 17, 126), At(-112 + i * 17, 152));
            Brush.Fill(bar, i == 0 ? Trim : Colours.Chalk);
        }
        Pocket(72, 140, 66, 62);
    }

    /// <summary>
    /// Here x is the middle and y the top edge. Station's call, with 72, 140, 66 and 62, spans x 39
    /// to 105 and comes to a point at y 211. The pocket is just an outline; the flap is sewn over
    /// its top, 3 wider on either side. The colours come from Cloth, so it belongs on a Cloth
    /// surface.
    /// </summary>
    private void Pocket(float x, float y, float width, float height)
    {
        using var pocket = Closed(At(x - width / 2, y), At(x - width / 2, y), At(x + width / 2, y), At(x + width / 2, y), At(x + width / 2, y + height),
            At(x, y + height + 9), At(x - width / 2, y + height));
        Brush.Line(pocket, Cloth.Shaded(), 3, 0.9f);
        using var flap = Closed(At(x - width / 2 - 3, y), At(x - width / 2 - 3, y), At(x + width / 2 + 3, y), At(x + width / 2 + 3, y), At(x + width / 2 + 3, y + 15),
            At(x, y + 25), At(x - width / 2 - 3, y + 15));
        SewOn(flap, Cloth.Times(1.08f), 12, 2);
        Button(At(x, y + 15), 4, Trim);
    }

    private void Knit()
    {
        for (int i = -11; i <= 11; i++)
        {
            // The tops drop by 2.2 per rib to follow the shoulders, from y -10 in the middle to
            // 14.2 at the outermost, and the ribs spread towards the hem.
            using var rib = Stroke(6, 0.5f, 0.6f, At(i * 16, -10 + MathF.Abs(i) * 2.2f), At(i * 17.5f, 120), At(i * 18.5f, Hem));
            Brush.Spray(rib, Cloth.Shaded(), 1.6f, 0.42f, _body);
        }
        foreach (float y in new[] { 116f, 148 })
        {
            // The test on y picks the width: 20 for the band at 116 and 9 for the one at 148.
            using var band = Stroke(y > 120 ? 9 : 20, 0.5f, 1, At(-240, y + 10), At(-100, y - 4), At(0, y), At(100, y - 4), At(240, y + 10));
            Brush.Spray(band, Trim, 1.2f, 0.92f, _body);
            // The band reaches x 240 while the body is about 226 wide here, so it is cut first and
            // the shading is taken from the part that shows.
            using var shade = band.And(_body).Strip(-120, 0);
            Brush.Spray(shade, Trim.Shaded(), 12, 0.7f, band);
        }
    }

    private void Dock()
    {
        using (var shirt = Closed(At(-34, 0), At(0, 76), At(34, 0)))
            Brush.Fill(shirt, Cloth.Shaded());
        foreach (float s in Sides)
        {
            // The straps end at y 142, below the bib's top edge, so the bib painted next hides
            // their ends. The brass buttons at the end of the method sit over these joins.
            using var strap = Closed(At(s * 86, -4), At(s * 86, -4), At(s * 118, 4), At(s * 118, 4), At(s * 92, 142), At(s * 92, 142), At(s * 62, 142), At(s * 62, 142));
            SewOn(strap, Trim, 18, 3, 0.7f, _body);
        }
        using var bib = Closed(At(-96, 128), At(-96, 128), At(0, 120), At(96, 128), At(96, 128), At(112, 210), At(150, Hem), At(150, Hem), At(-150, Hem), At(-150, Hem),
            At(-112, 210));
        SewOn(bib, Trim, 50, 4);
        // Runs 10 below the bib's top edge, as stitching would.
        using (var seam = Shapes.Open(At(-88, 138), At(0, 130), At(88, 138)))
            Brush.Line(seam, Trim.Shaded(), 2, 0.7f);
        using (var pocket = Closed(At(-44, 168), At(-44, 168), At(44, 168), At(44, 168), At(40, 250), At(40, 250), At(-40, 250), At(-40, 250)))
            SewOn(pocket, Trim.Times(1.06f), 20, 2);
        using (var pencil = Stroke(7, 0.5f, 0.9f, At(20, 150), At(22, 190)))
            Brush.Fill(pencil, Cloth.Lit());
        foreach (float s in Sides)
            Button(At(s * 78, 142), 8, Colours.Brass);
    }

    private void Flight()
    {
        using (var zip = Stroke(5, 0.5f, 1, At(0, 60), At(2, Hem)))
            Brush.Fill(zip, Cloth.Shaded());
        using (var teeth = Stroke(1.8f, 0.5f, 1, At(-1, 90), At(1, Hem)))
            Brush.Fill(teeth, Colours.Chalk, 0.8f);
        // A band on the left sleeve. It starts outside the body and is cut to it, and its inner
        // end stops near the arm gap.
        using (var band = Closed(At(-240, 150), At(-240, 150), At(-148, 140), At(-148, 140), At(-148, 168), At(-148, 168), At(-240, 180)).And(_body))
            Brush.Fill(band, Trim);
        Badge(At(84, 150), 22, Trim);
        foreach (float s in Sides)
            Fold(_body, Cloth, 9, At(s * 110, 190), At(s * 70, 206), At(s * 30, 200));
    }

    /// <summary>A round patch with a wing.</summary>
    private void Badge(SKPoint place, float size, SKColor color)
    {
        // Place is already a canvas point, so Build moves a badge but never stretches it. The
        // discs are stacked: a shadow 2 right and 3 down, the coloured disc, then an Ink disc at
        // 0.76 of the size. At size 22 that leaves a ring of about 5.3.
        Brush.Dot(new SKPoint(place.X + 2, place.Y + 3), size, Colours.Ink, 0.5f);
        Brush.Dot(place, size, color);
        Brush.Dot(place, size * 0.76f, Colours.Ink);
        using var wing = Stroke(size * 0.27f, 0.5f, 0.4f, new(place.X - size * 0.46f, place.Y + size * 0.26f), new(place.X, place.Y - size * 0.3f),
            new(place.X + size * 0.46f, place.Y + size * 0.26f));
        Brush.Fill(wing, Colours.Chalk);
    }

    private void Courier()
    {
        using (var front = Closed(At(-30, 16), At(-30, 16), At(-58, 120), At(-64, Hem), At(-64, Hem), At(-46, Hem), At(-46, Hem), At(-40, 120), At(-8, 20)))
            Brush.Fill(front, Trim);
        foreach (float s in Sides)
        {
            using var patch = Closed(At(s * 96, -8), At(s * 96, -8), At(s * 168, 12), At(s * 212, 66), At(s * 222, 110), At(s * 222, 110), At(s * 150, 70), At(s * 100, 40),
                At(s * 100, 40)).And(_body);
            Sew(patch, Trim, 34, 4);
        }
        // Crosses from the right shoulder to the left hem, over the shoulder patches. The buckle
        // and its hole are placed by hand on its middle line near y 140, so they must move with
        // it.
        using var strap = Closed(At(96, -12), At(96, -12), At(132, 2), At(132, 2), At(-60, Hem), At(-60, Hem), At(-112, Hem), At(-112, Hem));
        SewOn(strap, new SKColor(122, 76, 48), 22, 3, 0.7f, _body);
        using (var buckle = Closed(At(14, 112), At(14, 112), At(50, 134), At(50, 134), At(30, 168), At(30, 168), At(-6, 146), At(-6, 146)))
        {
            SewOn(buckle, Colours.Brass, 12, 2);
            using var hole = Oval(At(22, 140), 9, 8, 30);
            Brush.Fill(hole, new SKColor(80, 48, 36));
        }
        Badge(At(-96, 132), 19, Colours.Chalk);
    }

    private void Tunic()
    {
        using (var sash = Closed(At(-126, -8), At(-126, -8), At(-88, -16), At(-88, -16), At(126, Hem), At(126, Hem), At(68, Hem), At(68, Hem)))
            SewOn(sash, Trim, 24, 0, 0, _body);
        foreach (float s in Sides)
        {
            // Two columns of five that draw together towards the waist, from x 40 down to 32. They
            // come after the sash and so lie on top of it.
            for (int i = 0; i < 5; i++)
                Button(At(s * (40 - i * 2), 58 + i * 52), 8, Trim);
            using var board = Closed(At(s * 84, -16), At(s * 84, -16), At(s * 170, -2), At(s * 212, 30), At(s * 212, 54), At(s * 212, 54), At(s * 150, 34), At(s * 84, 14),
                At(s * 84, 14));
            SewOn(board, Trim, 22, 4);
            for (int i = 0; i < 3; i++)
            {
                // Longer than the shoulder board at both ends and cut to it, so the stripes fit
                // its slope.
                using var stripe = Stroke(7, 0.5f, 1, At(s * (126 + i * 20), -20 + i * 4), At(s * (120 + i * 20), 56 + i * 4)).And(board);
                Brush.Fill(stripe, Cloth.Shaded());
            }
        }
        for (int i = 0; i < 4; i++)
        {
            // Each ribbon is 16 wide and the step is 18, which leaves a gap of 2 between them: 74
            // to 90, then 92 to 108, and so on.
            using var ribbon = Closed(At(74 + i * 18, 96), At(74 + i * 18, 96), At(90 + i * 18, 96), At(90 + i * 18, 96), At(90 + i * 18, 112), At(90 + i * 18, 112),
                At(74 + i * 18, 112), At(74 + i * 18, 112));
            Brush.Fill(ribbon, i % 2 == 0 ? Trim.Lit() : new SKColor(170, 60, 50));
        }
        Button(At(90, 128), 9, Colours.Brass);
    }

    private void Greatcoat()
    {
        foreach (float s in Sides)
        {
            // Starts at y 20, beneath the fur that PaintFront lays down to y 62, so the lapel's
            // upper end is hidden.
            using var lapel = Closed(At(s * 60, 20), At(s * 60, 20), At(s * 132, 62), At(s * 132, 62), At(s * 118, 92), At(s * 130, 108), At(s * 130, 108), At(s * 24, 240),
                At(s * 6, Hem), At(s * 2, 150));
            SewOn(lapel, Cloth.Times(1.16f), 44, 3);
            using var strap = Closed(At(s * 110, -4), At(s * 110, -4), At(s * 190, 28), At(s * 200, 46), At(s * 186, 52), At(s * 108, 24), At(s * 108, 24));
            SewOn(strap, Cloth.Times(1.2f), 16, 3);
            Button(At(s * 126, 12), 6, Trim);
        }
        for (int i = 0; i < 3; i++)
        {
            Button(At(62, 196 + i * 52), 10, Trim);
            Button(At(-62, 196 + i * 52), 10, Trim);
        }
    }

    private void Robe()
    {
        using (var panel = Closed(At(-40, 60), At(-40, 60), At(40, 60), At(40, 60), At(54, Hem), At(54, Hem), At(-54, Hem), At(-54, Hem)))
        {
            SewOn(panel, Trim.Mixed(Cloth, 0.25f), 30, 0);
            for (int i = 0; i < 5; i++)
            {
                var o = At(0, 140 + i * 44);
                // The corners are offset from a canvas point, so the diamonds keep their shape
                // whatever the Build.
                using var diamond = Polygon(new(o.X, o.Y - 18), new(o.X + 15, o.Y), new(o.X, o.Y + 18), new(o.X - 15, o.Y));
                Brush.Fill(diamond, Cloth.Shaded());
                Brush.Dot(o, 4.5f, Colours.Candle);
            }
        }
        // Counts down so that the widest and lowest ring is painted first and the smaller ones
        // overlap it: half-widths 156, 116, then 76.
        for (int k = 2; k >= 0; k--)
        {
            float wide = 76 + k * 40, y = -18 + k * 24;
            using var ring = Closed(At(-wide, y), At(-wide * 0.7f, y + 46), At(0, y + 66), At(wide * 0.7f, y + 46), At(wide, y), At(wide * 0.6f, y - 22), At(-wide * 0.6f, y - 22));
            SewOn(ring, k % 2 == 0 ? Trim : Cloth, 34, 3);
            // The k > 0 test leaves the top ring bare; the others get 12 and 15 beads.
            for (int i = 0; k > 0 && i < 9 + k * 3; i++)
            {
                // Spreads the beads over a half ellipse from 0.32 to pi - 0.32. The divisor is one
                // less than the number of beads, so the last one lands exactly on the far end;
                // change the two together.
                float angle = 0.32f + i * (MathF.PI - 0.64f) / (8 + k * 3);
                Brush.Dot(At(wide * 0.9f * MathF.Cos(angle), y + 52 * MathF.Sin(angle) - 2), 4, new SKColor(255, 232, 170), 0.95f);
            }
        }
        using var neck = Closed(At(-60, -30), At(-50, 8), At(0, 26), At(50, 8), At(60, -30), At(0, -44));
        Brush.Fill(neck, Cloth.Shaded().Shaded());
        Brush.Line(neck, Trim.Lit(), 3, 0.8f);
    }

    private void Waistcoat()
    {
        foreach (float s in Sides)
        {
            // The inner edge runs from the shoulder to the middle at y 176, leaving a V in which
            // the pale body shows as a shirt.
            using var half = Closed(At(s * 84, -8), At(s * 84, -8), At(s * 134, 14), At(s * 130, 100), At(s * 146, 190), At(s * 142, Hem), At(s * 142, Hem), At(s * 2, Hem),
                At(s * 2, Hem), At(s * 2, 176), At(s * 2, 176), At(s * 40, 80));
            SewOn(half, Cloth, 50, 4);
            using var edge = Shapes.Open(At(s * 84, -8), At(s * 40, 80), At(s * 2, 176), At(s * 2, Hem));
            Brush.Line(edge, Trim, 4.5f);
            for (int i = 0; i < 12; i++)
            {
                // Three columns and four rows, with integer division giving the row and odd
                // numbers dropped by 20. For i = 7 the column is 80 and y is 96 + 108 + 20 = 224.
                var o = At(s * (52 + i % 3 * 28), 96 + i / 3 * 54 + i % 2 * 20);
                using var leaf = Oval(o, 4, 9, s * 35);
                // Tests the leaf's centre alone, so no leaf starts off the cloth, though one may
                // still cross its edge.
                if (half.Contains(o.X, o.Y))
                    Brush.Fill(leaf, Cloth.Lit(), 0.45f);
            }
        }
        for (int i = 0; i < 3; i++)
            Button(At(14, 200 + i * 42), 6, Colours.Brass);
        // Hangs from the uppermost button, sags to y 232 and rises again at the side.
        using var chain = Shapes.Open(At(14, 202), At(56, 232), At(100, 206));
        Brush.Line(chain, Colours.Brass.Lit(), 3);
    }

    private void Cloak()
    {
        using (var tunic = Closed(At(-40, 30), At(-62, 140), At(-72, Hem), At(-72, Hem), At(72, Hem), At(72, Hem), At(62, 140), At(40, 30)))
        {
            Brush.Fill(tunic, Cloth.Shaded().Mixed(Trim, 0.22f));
            for (int i = 0; i < 6; i++)
            {
                using var lace = Stroke(4, 0.5f, 1, At(-16, 110 + i * 30), At(16, 122 + i * 30));
                Brush.Fill(lace, Trim, 0.8f);
            }
        }
        for (int i = 0; i < 8; i++)
        {
            float x = -190 + i * 54;
            // Skips the folds at x -28 and 26, which would run across the tunic showing between
            // the cloak's edges.
            if (MathF.Abs(x) > 50)
                Fold(_body, Cloth, 16, At(x * 0.7f, 20), At(x * 0.9f, 130), At(x * 0.98f, Hem));
        }
        foreach (float s in Sides)
        {
            using var edge = Stroke(15, 0.5f, 1, At(s * 42, 26), At(s * 66, 140), At(s * 76, Hem));
            Brush.Fill(edge, Trim, s < 0 ? 0.95f : 0.7f);
            for (int i = 0; i < 6; i++)
            {
                // Steps outwards by 4.4 per mark, from x 54 to 76, to stay on the widening Trim
                // edge.
                var o = At(s * (54 + i * 4.4f), 66 + i * 42);
                using var mark = Polygon(new(o.X, o.Y - 8), new(o.X + 5, o.Y), new(o.X, o.Y + 8), new(o.X - 5, o.Y));
                Brush.Fill(mark, Cloth.Shaded());
            }
        }
    }

    private void Poncho()
    {
        for (int k = 0; k < 5; k++)
        {
            float y = 66 + k * 44;
            // Each band is a V. Its lowest point, y + 56, is given twice, and its ends lie past
            // the body, which limits the paint.
            using var band = Stroke(k % 2 == 0 ? 17 : 7, 0.5f, 1, At(-250, y + 10 - 70), At(-120, y - 8), At(0, y + 56), At(0, y + 56), At(120, y - 8), At(250, y + 10 - 70));
            Brush.Spray(band, k % 2 == 0 ? Trim : Trim.Mixed(new SKColor(190, 70, 50), 0.6f), 1, 0.92f, _body);
            // Odd bands are 7 wide, too narrow for marks that are 14 high.
            if (k % 2 != 0)
                continue;
            for (int i = -5; i <= 5; i++)
            {
                // The band climbs 64 over a width of 120, about 17 per 32, so lifting each mark by
                // 17.5 per step keeps it on the band.
                var o = At(i * 32, y + 56 - MathF.Abs(i) * 17.5f);
                using var mark = Polygon(new(o.X, o.Y - 7), new(o.X + 6, o.Y), new(o.X, o.Y + 7), new(o.X - 6, o.Y));
                Brush.Fill(mark, Cloth.Shaded());
            }
        }
        // Shade and folds follow the bands so that they darken the pattern too, and the rim light
        // comes last because the bands run right to the body's edge.
        using (var shade = _body.Strip(-110, 0))
            Brush.Spray(shade, Cloth.Shaded(), 26, 0.62f, _body);
        foreach (float s in Sides)
            Fold(_body, Cloth, 12, At(s * 120, 30), At(s * 150, 130), At(s * 158, Hem));
        Brush.Rim(_body, Rim, 5, 0.8f, 0.5f);
    }

    private void Leathers()
    {
        using (var shirt = Closed(At(-40, -6), At(-40, -6), At(-24, 120), At(-14, Hem), At(-14, Hem), At(22, Hem), At(22, Hem), At(30, 120), At(40, -6), At(40, -6)))
        {
            Brush.Fill(shirt, Trim.Times(0.75f));
            Brush.Round(shirt, Trim.Shaded(), Trim.Lit(), 24);
        }
        using (var strap = Closed(At(-120, -4), At(-120, -4), At(-84, -12), At(-84, -12), At(130, Hem), At(130, Hem), At(78, Hem), At(78, Hem)))
            SewOn(strap, Trim.Times(0.7f), 22, 3, 0.6f, _body);
        using (var buckle = Closed(At(-30, 94), At(-30, 94), At(4, 74), At(4, 74), At(28, 108), At(28, 108), At(-6, 130), At(-6, 130)))
            SewOn(buckle, new SKColor(150, 156, 168), 14, 2.5f);
        Brush.Dot(At(0, 102), 7, Colours.Ink);
        Brush.Dot(At(0, 102), 4, Rim);
        // Plates on one shoulder.
        for (int k = 2; k >= 0; k--)
        {
            // The lowest plate is painted first, so each higher one overlaps the one below, like
            // scales. The offsets grow with k and shift the outer corner by 34 per plate but the
            // upper one by just 10, which fans the plates down the arm.
            using var plate = Closed(At(-98 - k * 10, -10 + k * 10), At(-98 - k * 10, -10 + k * 10), At(-150 - k * 8, -2 + k * 16), At(-200 - k * 6, 34 + k * 28),
                At(-222 - k * 3, 82 + k * 34), At(-222 - k * 3, 82 + k * 34), At(-160, 62 + k * 36), At(-104, 28 + k * 32), At(-104, 28 + k * 32));
            SewOn(plate, k == 1 ? Trim.Times(0.9f) : Colours.Graphite.Mixed(Cloth, 0.3f), 36, 3.5f);
            Button(At(-128, 20 + k * 32), 4, Colours.Chalk);
        }
        using (var patch = Closed(At(150, 120), At(150, 120), At(196, 112), At(196, 112), At(202, 158), At(202, 158), At(156, 166), At(156, 166)))
            SewOn(patch, Trim.Mixed(Cloth, 0.4f), 14, 2);
    }

    private void Open()
    {
        using (var throat = Closed(At(-46, -24), At(-46, -24), At(0, 116), At(0, 116), At(46, -24), At(46, -24)))
        {
            // Blends two skin tones to carry the bare neck down into a V that ends at y 116.
            Brush.Fill(throat, _skin.Lit.Mixed(_skin.Half, 0.5f));
            using var dark = throat.Strip(-34, 0);
            Brush.Spray(dark, _skin.Dark, 5, 0.9f, throat);
            using var bone = Stroke(5, At(-36, 10), At(-14, 18), At(-2, 30));
            Brush.Spray(bone, _skin.High, 1.6f, 0.6f, throat);
        }
        using (var cord = Shapes.Open(At(-30, -8), At(-14, 48), At(0, 74), At(12, 48), At(28, -8)))
            Brush.Line(cord, Colours.Ink, 2.6f);
        Button(At(0, 78), 8, Trim.Lit());
        foreach (float s in Sides)
        {
            // Sewn in Cloth over the pale body, leaving the shirt visible between the two halves.
            // The seam below keeps 10 outside the inner edge.
            using var vest = Closed(At(s * 76, -12), At(s * 76, -12), At(s * 140, 12), At(s * 136, 110), At(s * 148, 210), At(s * 148, Hem), At(s * 148, Hem),
                At(s * 30, Hem), At(s * 30, Hem), At(s * 46, 190), At(s * 62, 90));
            SewOn(vest, Cloth, 46, 4);
            using var seam = Shapes.Open(At(s * 86, -4), At(s * 72, 92), At(s * 56, 190), At(s * 40, Hem));
            Brush.Line(seam, Trim, 3, 0.8f);
        }
        Pocket(96, 168, 56, 50);
    }

    private void Court()
    {
        using (var front = Closed(At(-30, 0), At(-30, 0), At(-6, Hem), At(-6, Hem), At(6, Hem), At(6, Hem), At(30, 0), At(30, 0)))
            Brush.Fill(front, Trim.Shaded());
        foreach (float s in Sides)
        {
            using var edge = Stroke(10, 0.5f, 0.9f, At(s * 38, 0), At(s * 26, 110), At(s * 10, Hem));
            Brush.Fill(edge, Trim);
            for (int i = 0; i < 5; i++)
            {
                // The fastenings shorten and move inwards with the narrowing front: the first runs
                // from x 34 to 104, the last from 18 to 72. The button repeats the outer end's
                // coordinates, so both must change together.
                using var frog = Stroke(7, 0.5f, 0.8f, At(s * (34 - i * 4), 66 + i * 44), At(s * (104 - i * 8), 58 + i * 44));
                Brush.Fill(frog, s < 0 ? Trim.Lit() : Trim);
                Button(At(s * (104 - i * 8), 58 + i * 44), 8, Trim);
            }
            using var shoulder = Closed(At(s * 120, -14), At(s * 190, 10), At(s * 216, 44), At(s * 190, 36), At(s * 124, 10));
            SewOn(shoulder, Trim, 16, 4);
        }
    }
}
