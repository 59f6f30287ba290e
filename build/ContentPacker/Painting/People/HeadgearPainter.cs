/*
 * Paints what a look wears above the collar, in three passes: PaintBehind lays the inside of a
 * hood under the head, while PaintGlasses and Paint lay their pieces over it. Each pass reads the
 * marks or the headgear of the look and draws nothing if its own are missing. Head supplies the
 * points: rings from Arc, points of the skin from On, free points in space from Project, and
 * Beside for outlines that tilt but do not turn. No shape is kept between the passes, so within
 * each method the order of the fills alone decides what covers what.
 */
using System;
using System.Linq;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>Hats, glasses and whatever else is worn above the collar. Hats are rings around the skull, and turn with it.</summary>
internal sealed class HeadgearPainter(Look look, Head head, SkinTones skin, SKColor rim, Brush brush, Random random) : Tailor(look, rim, brush, random)
{
    private static readonly SKColor s_lens = new(240, 140, 50);

    /// <summary>The inside of a hood.</summary>
    public void PaintBehind()
    {
        // Only a hood is deep enough to show its inside around the face; all other headgear is
        // left to Paint.
        if (Look.On != Headgear.Hood)
            return;
        // This is the same outline that HoodFront cuts its opening from, so the darker fill shows
        // through the opening beside the face. Painted after the head, it would lie over the face.
        using var hood = Hood();
        Brush.Fill(hood, Cloth.Shaded().Mixed(Colours.Ink, 0.3f));
    }

    /// <summary>
    /// The patch does not depend on the glasses and goes on first, so a lens over the same eye
    /// covers it. Of the three kinds of glasses, the monocle wins: together with another mark it
    /// still gives one round glass and no bow or bridge.
    /// </summary>
    public void PaintGlasses()
    {
        if (Look.Has(Marks.Patch))
            Patch();
        bool isRound = Look.Has(Marks.Glasses);
        if (!isRound && !Look.Has(Marks.Spectacles) && !Look.Has(Marks.Monocle))
            return;
        // Round glasses and the monocle are gold. Spectacles go by the red of the skin: below 130
        // the frame is lit trim, otherwise ink with some trim in it, so that it stands out from
        // the face.
        var frame = isRound || Look.Has(Marks.Monocle) ? new SKColor(230, 182, 90) : skin.Skin.Red < 130 ? Trim.Lit() : Colours.Ink.Mixed(Trim, 0.25f);
        // The side of the picture on which more of the head is seen: 1, the right, when the face
        // turns left. A head that looks straight ahead counts as 1 too, so there is always one
        // near side. The other methods choose their ear, strap or eye by the same rule.
        int near = head.Aside >= 0 ? 1 : -1;
        if (!Look.Has(Marks.Monocle))
        {
            // The bow runs back from the lens to the ear, its depth falling from 82 over 40 to 4.
            // Only the near one is drawn, as the far one would be behind the face.
            using var bow = Open(head.Project(near * 51, -3, 82), head.Project(near * 68, -6, 40), head.Project(near * 77, -5, 4));
            using var bridge = Open(head.On(-13, -1, 12), head.On(0, -5, 17), head.On(13, -1, 12));
            Brush.Line(bow, frame.Times(0.6f), 4);
            Brush.Line(bridge, frame, 3.4f);
        }
        foreach (int side in new[] { -1, 1 })
        {
            if (Look.Has(Marks.Monocle) && side != near)
                continue;
            var o = head.On(side * 32, 2, 14);
            // The far lens is foreshortened, the near one is not. With Aside at 1, side -1 gives 1
            // - 0.13 = 0.87, a half width of 20.4 instead of 23.5, while side 1 is held at 1 by
            // the Max.
            float narrow = 1 - 0.13f * Math.Max(0, -side * head.Aside);
            using var glass = isRound || Look.Has(Marks.Monocle) ? Oval(o, 23.5f * narrow, 23.5f, Look.Tilt)
                : Closed(new(o.X - 25 * narrow, o.Y - 15), new(o.X - 25 * narrow, o.Y - 15), new(o.X + 25 * narrow, o.Y - 17), new(o.X + 25 * narrow, o.Y - 17),
                    new(o.X + 22 * narrow, o.Y + 14), new(o.X, o.Y + 19), new(o.X - 21 * narrow, o.Y + 14));
            using var gleam = Polygon(new(o.X - 26, o.Y + 6), new(o.X + 2, o.Y - 28), new(o.X + 12, o.Y - 26), new(o.X - 18, o.Y + 16)).And(glass);
            Brush.Fill(glass, new SKColor(200, 240, 255), 0.10f);
            Brush.Fill(gleam, SKColors.White, 0.26f);
            // The dark line is wider than the frame drawn over it, which leaves a dark border of 1
            // on both sides of a round frame (5 under 3) and 1.2 on the others (7 under 4.6).
            Brush.Line(glass, frame.Times(0.4f), isRound ? 5 : 7, 0.75f);
            Brush.Line(glass, frame, isRound ? 3 : 4.6f);
        }
    }

    public void Paint()
    {
        // There is no default case: headgear that is not listed here paints nothing and raises no
        // error, so a new kind needs its own line.
        switch (Look.On)
        {
            case Headgear.Cap: Cap(); break;
            case Headgear.FurCap: FurCap(); break;
            case Headgear.Beret: Beret(); break;
            case Headgear.Turban: Turban(); break;
            case Headgear.Scarf: Scarf(); break;
            case Headgear.Hood: HoodFront(); break;
            case Headgear.Goggles: Goggles(); break;
            case Headgear.Headset: Headset(); break;
            case Headgear.Helmet: Helmet(); break;
            case Headgear.Circlet: Circlet(); break;
            case Headgear.Beanie: Beanie(); break;
            case Headgear.Mask: Mask(); break;
            case Headgear.Brim: Brim(); break;
            case Headgear.Visor: Visor(); break;
            case Headgear.Band: Band(); break;
            case Headgear.MailCap: MailCap(); break;
        }
    }

    /// <summary>
    /// Joins two rings into one closed strip. Both must run from left to right and hold at least
    /// one point; the lower one is walked backwards, so that the border goes round once without
    /// crossing itself. They may differ in length.
    /// </summary>
    private static SKPath Belt(SKPoint[] above, SKPoint[] below) => Closed([above[0], .. above, above[^1], below[^1], .. below.Reverse(), below[0]]);

    /// <summary>A hat's shadow on the forehead.</summary>
    private void Shade(float y, float depth, float sag)
    {
        // The strip runs from 14 above the given height to depth below it, just off the skin at
        // 1.02. For Shade(-50, 22, 6) that is -64 to -28 at the sides and 6 lower in front. Call
        // it before the hat is sewn, so that the hat covers its upper part.
        using var shade = Belt(head.Arc(y - 14, 1.02f, sag), head.Arc(y + depth, 1.02f, sag));
        Brush.Spray(shade, skin.Deep, 5, skin.Skin.Red < 130 ? 0.35f : 0.55f, head.Outline);
    }

    /// <summary>From the left end of a ring over the top to its right end.</summary>
    private SKPath Dome(SKPoint[] ring, params SKPoint[] top) => Closed([ring[0], ring[0], .. top, ring[^1], ring[^1], .. ring.Reverse().Skip(1).SkipLast(1)]);

    /// <summary>
    /// Head.Beside ignores the turn, so this shifts the point a little to where the face looks:
    /// with Aside at 1, x 40 becomes 37.5. The height stays as it is.
    /// </summary>
    private SKPoint Beside(float x, float y) => head.Beside(x - 5 * head.Aside * 0.5f, y);

    private void Cap()
    {
        // The soft crown leans further towards the side the face looks to, 8 at an Aside of 1, on
        // top of the 2.5 that Beside adds.
        float lean = -head.Aside * 8;
        Shade(-50, 22, 6);
        var ring = head.Arc(-62, 1.10f, 8);
        // Dome goes from the left end of the ring over these points to its right end and back
        // along the ring, so they must be listed from left to right.
        using var crown = Dome(ring, Beside(-104 + lean, -112), Beside(-84 + lean, -146), Beside(lean, -162), Beside(86 + lean, -148), Beside(108 + lean, -112));
        Sew(crown, Cloth, 50, 5, 1);
        using (var crease = Stroke(8, Beside(-84 + lean, -112), Beside(lean, -124), Beside(88 + lean, -110)))
            Brush.Spray(crease, Cloth.Shaded(), 3, 0.6f, crown);
        // The band spans -84 to -56 and so hides the lower edge of the crown, whose ring lies at
        // -62. Both sag by 8, which keeps them parallel.
        using var band = Belt(head.Arc(-84, 1.13f, 8), head.Arc(-56, 1.10f, 8));
        Sew(band, Trim, 40, 3);
        Peak(-54, 1.10f, 30);
        // A depth of 106 puts the badge in front of the skull, so it travels with the turn: at a
        // sine of 0.4 it moves about 42 to the left, before scaling. The corners of the star are
        // plain offsets in the picture, so it moves with the head but stays upright.
        var badge = head.Project(0, -94, 106);
        using var star = Closed(new(badge.X - 19, badge.Y - 10), new(badge.X - 19, badge.Y - 10), new(badge.X, badge.Y - 26), new(badge.X, badge.Y - 26),
            new(badge.X + 19, badge.Y - 10), new(badge.X + 19, badge.Y - 10), new(badge.X, badge.Y + 19), new(badge.X, badge.Y + 19));
        SewOn(star, Trim.Lit(), 10, 2);
        Brush.Dot(new SKPoint(badge.X, badge.Y - 4), 6, Colours.Ink);
    }

    /// <summary>The peak of a cap, which shades the eyes.</summary>
    private void Peak(float y, float size, float reach)
    {
        // Arc measures its angles from the viewer, not from the nose, so these two rings stay in
        // the middle of the picture when the head turns. The shift below is what makes the peak
        // follow the face.
        var inner = head.Arc(y, size, 8, -62, 62);
        var outer = head.Arc(y + 8, size * 1.06f, 24, -58, 58);
        // The peak points where the face does.
        var ahead = head.Project(0, 0, reach) - head.Project(0, 0, 0);
        // The two ends stay where they are, so that the peak remains fixed to the cap while its
        // front moves. For a reach of 30 and a sine of 0.4, an untilted front moves 30 * 0.4 * 0.9
        // = 10.8 to the left, times the scale of the head.
        for (int i = 1; i < outer.Length - 1; i++)
            outer[i] = new SKPoint(outer[i].X + ahead.X * 0.9f, outer[i].Y + 2);
        using var peak = Belt(inner, outer);
        using (var shadow = peak.Moved(2, 9))
            Brush.Spray(shadow, skin.Deep, 4, 0.45f, head.Outline);
        Brush.Fill(peak, Colours.Ink);
        // Points 1, 3 and 5 of the nine reach just past the middle, so the shine lies mainly on
        // the left of the peak.
        using var shine = Stroke(5, outer[1] + new SKPoint(10, -7), outer[3] + new SKPoint(4, -8), outer[5] + new SKPoint(0, -8));
        Brush.Fill(shine, new SKColor(170, 190, 215), 0.8f);
        Brush.Rim(peak, Rim, 2, 0.6f);
    }

    private void FurCap()
    {
        var fur = Colours.Sable.Mixed(Trim, 0.15f);
        Shade(-52, 22, 4);
        var ring = head.Arc(-70, 1.12f, 6);
        using var crown = Dome(ring, Beside(-86, -120), Beside(-56, -154), Beside(4, -162), Beside(62, -154), Beside(92, -120));
        Sew(crown, Cloth, 46, 5, 1);
        foreach (int side in new[] { -1, 1 })
        {
            // The flap hangs from the outline of the head at ear height, 4 outside it, and so
            // finds the ear on both sides of a turned head. Its top is hidden by the band, which
            // must be drawn later.
            var o = head.Project(head.Edge(10, side, 4));
            using var flap = Closed(new(o.X - 20, o.Y - 84), new(o.X + 22, o.Y - 84), new(o.X + 24 + 4 * side, o.Y - 10), new(o.X + 14 + 6 * side, o.Y + 46),
                new(o.X - 8 + 6 * side, o.Y + 50), new(o.X - 20 + 2 * side, o.Y - 6));
            Fur(flap, fur, 10);
        }
        // The upper ring needs the larger size because the skull narrows there: at -108 Arc leaves
        // about half the width, and 1.32 makes that 0.66; at -52 it leaves 0.97, and 1.20 makes
        // that 1.17.
        using var band = Belt(head.Arc(-108, 1.32f, 4), head.Arc(-52, 1.20f, 4));
        Fur(band, fur, 11);
        Button(head.Project(0, -82, 118), 10, Colours.Brass);
    }

    private void Beret()
    {
        Shade(-64, 14, 4);
        // This is a switch, not a measure of the turn. At 1 the cloth spreads from -90 to 112 and
        // peaks right of the middle; at -1 it spreads from -78 to 96 and peaks left of it.
        float fall = head.Aside >= 0 ? 1 : -1;
        var ring = head.Arc(-70, 1.06f, 4);
        using var cloth = Dome(ring, Beside(-84 - 6 * fall, -106), Beside(-50, -146), Beside(20 * fall, -156), Beside(78, -140), Beside(104 + 8 * fall, -100),
            Beside(104 + 4 * fall, -74));
        Sew(cloth, Trim, 54, 5, 1);
        using var band = Belt(head.Arc(-76, 1.07f, 4), head.Arc(-64, 1.05f, 4));
        Brush.Fill(band, Trim.Shaded());
        for (int i = 0; i < 3; i++)
        {
            using var fold = Stroke(9, Beside(-50 + i * 30, -92), Beside(0 + i * 30, -120 + i * 6), Beside(66 + i * 10, -104 + i * 10));
            Brush.Spray(fold, i % 2 == 0 ? Trim.Shaded() : Trim.Lit(), 2.6f, 0.5f, cloth);
        }
        Button(head.Project(-30, -92, 90), 9, Colours.Brass);
    }

    private void Turban()
    {
        // The negative sag lifts the front: the edge lies at -40 by the ears but at -64 over the
        // brow. The shade below is bent the same way and ends at -56 in front, so 8 of it show
        // under the cloth.
        var ring = head.Arc(-40, 1.07f, -24);
        Shade(-58, 18, -16);
        using var cloth = Dome(ring, Beside(-100, -92), Beside(-78, -150), Beside(0, -180), Beside(82, -158), Beside(114, -94));
        Sew(cloth, Trim, 60, 6, 1);
        // Seven wraps climb the turban and slant to alternate sides. The middle one, 3, takes the
        // colour of the cloth and is nearly opaque; the others are faint, shaded and lit by turns.
        for (int i = 0; i < 7; i++)
        {
            float side = i % 2 == 0 ? 1 : -1;
            using var wrap = Stroke(12, 0.5f, 0.2f, Beside(-side * (78 - i * 3), -50 - i * 14), Beside(-side * 4, -92 - i * 13), Beside(side * 96, -58 - i * 12));
            Brush.Spray(wrap, i == 3 ? Cloth : i % 2 == 0 ? Trim.Shaded() : Trim.Lit(), 1.8f, i == 3 ? 0.95f : 0.6f, cloth);
        }
        Jewel(head.Project(0, -90, 100), new SKColor(255, 220, 130));
    }

    /// <summary>
    /// The glow goes under both dots, and the light dot leaves a dark setting of 3.5 around it.
    /// </summary>
    private void Jewel(SKPoint place, SKColor light)
    {
        Brush.Glow(place, 46, light, 0.7f);
        Brush.Dot(place, 13, Trim.Times(0.5f));
        Brush.Dot(place, 9.5f, light.Mixed(SKColors.White, 0.5f));
    }

    private void Scarf()
    {
        // The opening is made of points of the face and turns with it, whereas the outer outline
        // only tilts. A turned head therefore shows more cloth on one side.
        using var hole = FaceHole(0.98f);
        using var all = Closed(Beside(-40, -134), Beside(10, -140), Beside(66, -126), Beside(98, -78), Beside(102, 0), Beside(94, 70), Beside(100, 130), Beside(60, 172),
            Beside(0, 182), Beside(-62, 170), Beside(-98, 128), Beside(-90, 66), Beside(-94, 0), Beside(-84, -80));
        using var cloth = all.Without(hole);
        // The shadow is the cloth itself, moved down and to the right. It has to be sprayed before
        // the cloth is sewn, or it would darken the cloth's own edge.
        using (var shadow = cloth.Moved(4, 8))
            Brush.Spray(shadow, skin.Deep, 6, 0.6f, hole);
        Sew(cloth, Trim, 50, 5, 1);
        for (int i = 0; i < 5; i++)
        {
            using var fold = Stroke(10, Beside(-60 + i * 22, -112 + i * 3), Beside(52 + i * 10, -96 + i * 12), Beside(84, -10 + i * 20), Beside(40, 130 + i * 8));
            Brush.Spray(fold, i % 2 == 0 ? Trim.Shaded() : Trim.Lit(), 2.4f, 0.5f, cloth);
        }
        for (int i = 0; i < 3; i++)
        {
            using var fold = Stroke(10, Beside(-84, 104 + i * 20), Beside(-10, 146 + i * 12), Beside(84, 96 + i * 24));
            Brush.Spray(fold, i % 2 == 0 ? Trim.Shaded() : Cloth, 2, 0.6f, cloth);
        }
        using var edge = new SKPath(hole);
        Brush.Line(edge, Cloth.Lit(), 4, 0.9f);
    }

    /// <summary>
    /// The size narrows the opening but leaves its heights alone: at 0.95 the half width at the
    /// eyes is 65.6 instead of 69. The lowest point is given in space at 124, below the tip of the
    /// chin, so that the chin stays free. Heights below the eyes stretch with the length of the
    /// head, as the face does.
    /// </summary>
    private SKPath FaceHole(float size) => Closed(
        head.On(-62 * size, -52), head.On(-36 * size, -82), head.On(0, -90), head.On(36 * size, -82), head.On(62 * size, -52), head.On(69 * size, 0), head.On(66 * size, 50),
        head.On(44 * size, 98), head.Project(0, 124, 78), head.On(-44 * size, 98), head.On(-66 * size, 50), head.On(-69 * size, 0));

    /// <summary>
    /// Used for both the inside and the front, which must match. Each call builds a new path that
    /// the caller disposes.
    /// </summary>
    private SKPath Hood() => Closed(Beside(-34, -150), Beside(14, -162), Beside(76, -140), Beside(114, -76), Beside(124, 10), Beside(122, 100), Beside(136, 190),
        Beside(0, 216), Beside(-136, 190), Beside(-114, 100), Beside(-112, 4), Beside(-98, -84));

    private void HoodFront()
    {
        // The opening follows the face most at the top and not at all below the chin: at an Aside
        // of 1 its upper corners move 18 to the left, its sides 12 at eye height, and the points
        // at 150 get only the shift of Beside.
        using var hole = Closed(Beside(-44 - 18 * head.Aside, -110), Beside(-18 * head.Aside, -126), Beside(46 - 18 * head.Aside, -110), Beside(78 - 14 * head.Aside, -54),
            Beside(82 - 12 * head.Aside, 20), Beside(70 - 10 * head.Aside, 96), Beside(40, 150),
            Beside(-40, 150), Beside(-74 - 10 * head.Aside, 96), Beside(-84 - 12 * head.Aside, 20), Beside(-80 - 14 * head.Aside, -54));
        using var all = Hood();
        using var cloth = all.Without(hole);
        using (var shade = hole.Strip(-22, -4).Or(hole.Strip(0, 30)))
            Brush.Spray(shade, skin.Deep.Mixed(Colours.Ink, 0.4f), 11, 0.8f, hole);
        Sew(cloth, Cloth, 56, 6, 1);
        Brush.Line(hole, Trim.Lit(), 6, 0.95f);
        for (int i = 0; i < 4; i++)
        {
            using var fold = Stroke(11, Beside(-50 + i * 36, -134 + i * 4), Beside(46 + i * 18, -124 + i * 30), Beside(100 + i * 5, 0 + i * 44));
            Brush.Spray(fold, i % 2 == 0 ? Cloth.Shaded() : Cloth.Lit(), 2.8f, 0.55f, cloth);
        }
    }

    private void Goggles()
    {
        using var strap = Belt(head.Arc(-90, 1.20f, 8), head.Arc(-74, 1.17f, 8));
        using (var shadow = strap.Moved(2, 7))
            Brush.Spray(shadow, skin.Deep, 4, 0.5f);
        Sew(strap, new SKColor(92, 58, 46), 20, 2, 0.5f);
        foreach (int side in new[] { 1, -1 })
        {
            var o = head.Project(side * 33, -78, 106);
            // As with glasses, only the far side is narrowed, here to 0.85 at an Aside of 1.
            float narrow = 1 - 0.15f * Math.Max(0, -side * head.Aside);
            using var frame = Oval(o, 33 * narrow, 27, Look.Tilt);
            using var glass = Oval(o, 24 * narrow, 19, Look.Tilt);
            using var deep = Oval(new SKPoint(o.X + 7, o.Y + 10), 20, 12);
            using var gleam = Stroke(6, new SKPoint(o.X - 15, o.Y + 3), new(o.X - 8, o.Y - 11), new(o.X + 7, o.Y - 12));
            SewOn(frame, Colours.Graphite.Mixed(Trim, 0.25f), 12, 3);
            Brush.Fill(glass, s_lens);
            Brush.Spray(deep, new SKColor(120, 40, 40), 4, 0.9f, glass);
            Brush.Fill(gleam, new SKColor(255, 240, 210));
        }
    }

    private void Headset()
    {
        int near = head.Aside >= 0 ? 1 : -1;
        var ear = head.Project(near * 84, 8, -4);
        // The band starts on the far side, passes over the top and ends 20 above the middle of the
        // near ear. That is inside the shell, 31 high from its middle, which is drawn later and
        // hides the end.
        using var band = Open(Beside(-near * 82, -78), Beside(-near * 52, -119), Beside(near * 16, -137), Beside(near * 72, -114), new SKPoint(ear.X, ear.Y - 20));
        Brush.Line(band, Colours.Graphite, 12);
        Brush.Line(band, Colours.Chalk, 4.6f);
        using var shell = Oval(ear, 21, 31);
        using var ring = Oval(new SKPoint(ear.X - 2, ear.Y), 12.5f, 20);
        SewOn(shell, Colours.Graphite, 12, 4, 1);
        Brush.Line(ring, Rim, 4);
        using var arm = Open(new(ear.X - near * 4, ear.Y + 26), head.Project(near * 62, 70, 60), head.Project(near * 30, 92, 98));
        Brush.Line(arm, Colours.Ink, 5.5f);
        var tip = head.Project(near * 27, 92, 101);
        using var microphone = Oval(tip, 11, 7.5f, 10);
        Brush.Fill(microphone, Colours.Graphite);
        Brush.Dot(new SKPoint(tip.X - 3, tip.Y - 1), 2.8f, Rim);
    }

    private void Helmet()
    {
        using var all = Closed(Beside(-96, -88), Beside(-64, -142), Beside(0, -162), Beside(66, -142), Beside(100, -84), Beside(106, 10), Beside(96, 96), Beside(50, 146),
            Beside(-46, 146), Beside(-92, 96), Beside(-102, 10));
        using var hole = FaceHole(0.95f);
        using var shell = all.Without(hole);
        using (var shade = hole.Strip(-12, 30))
            Brush.Spray(shade, skin.Deep, 9, 0.75f, hole);
        Sew(shell, Cloth, 56, 6, 1);
        // The stripe lies on the middle line of the skull and so shows which way the helmet faces.
        // It runs down to -86, past the upper edge of the opening at -90, and is cut to the shell
        // to keep it off the face.
        using (var stripe = Stroke(28, 0.5f, 1, head.Project(0, -122, 30), head.Project(0, -116, 60), head.Project(0, -86, 100)).And(shell))
            Brush.Fill(stripe, Trim);
        Brush.Line(hole, Colours.Ink, 8);
        Brush.Line(hole, Rim, 2.8f);
        using (var gleam = Closed(Beside(-100, -20), Beside(-20, -104), Beside(4, -104), Beside(-90, 30)).And(hole))
            Brush.Fill(gleam, new SKColor(230, 250, 255), 0.15f);
        int near = head.Aside >= 0 ? 1 : -1;
        var ear = head.Project(near * 90, 22, -6);
        using var plate = Oval(ear, 20, 31);
        SewOn(plate, Colours.Graphite, 12, 4);
        Brush.Dot(ear, 7, Trim);
    }

    private void Circlet()
    {
        using var band = Belt(head.Arc(-66, 1.05f, 10), head.Arc(-58, 1.05f, 10));
        using (var shadow = band.Moved(1, 5))
            Brush.Spray(shadow, skin.Deep, 3, 0.5f, head.Outline);
        Sew(band, Trim, 20, 1.5f);
        // The front of the band lies between -56 and -48 once its sag of 10 is added, so -52
        // centres the gem on it.
        var o = head.Project(0, -52, 99);
        Brush.Glow(o, 34, Rim, 0.7f);
        using var gem = Polygon(new(o.X, o.Y - 17), new(o.X + 10, o.Y), new(o.X, o.Y + 17), new(o.X - 10, o.Y));
        Brush.Fill(gem, Rim.Mixed(Colours.Chalk, 0.6f));
    }

    private void Beanie()
    {
        Shade(-46, 16, 4);
        var ring = head.Arc(-60, 1.10f, 4);
        using var cloth = Dome(ring, Beside(-92, -100), Beside(-60, -148), Beside(6, -162), Beside(66, -146), Beside(96, -100));
        Sew(cloth, Trim, 50, 5, 1);
        // The ribs run down to -76, beneath the cuff that starts at -88, so their lower ends never
        // show. The cuff is drawn next and gets its own, stronger ribs.
        Ribs(cloth, -140, -76, 1.05f, 0.3f);
        using var cuff = Belt(head.Arc(-88, 1.19f, 4), head.Arc(-46, 1.12f, 4));
        SewOn(cuff, Trim.Times(0.9f), 46, 4);
        Ribs(cuff, -90, -42, 1.14f, 0.55f);
    }

    private void Ribs(SKPath cloth, float top, float bottom, float size, float alpha)
    {
        // Arc shrinks to a single point at -120, so the -140 that the beanie asks for would draw
        // all ribs together in one spot. Held at -104, the upper ring keeps about 0.6 of the full
        // width.
        var (above, below) = (head.Arc(Math.Max(top, -104), size, 4, -84, 84), head.Arc(bottom, size, 4, -84, 84));
        // Arc gives nine points, and a rib at each point and halfway between neighbours makes 17.
        // Even numbers take a point, odd ones a middle; the last, 16, is point 8, so Half never
        // reads past the end.
        for (int i = 0; i < above.Length * 2 - 1; i++)
        {
            var (from, to) = i % 2 == 0 ? (above[i / 2], below[i / 2]) : (Half(above, i / 2), Half(below, i / 2));
            using var rib = Stroke(3.4f, 0.5f, 0.7f, from, to);
            Brush.Spray(rib, Trim.Shaded(), 0.8f, alpha, cloth);
        }

        static SKPoint Half(SKPoint[] points, int i) => new((points[i].X + points[i + 1].X) / 2, (points[i].Y + points[i + 1].Y) / 2);
    }

    private void Mask()
    {
        // The third number lifts the mask off the skin: 22 over the nose, little or nothing at the
        // cheeks. Without it the mask would cut through the nose.
        using var mask = Closed(head.On(-66, 22), head.On(-34, 30, 6), head.On(0, 20, 22), head.On(30, 30, 8), head.On(68, 16), head.On(70, 54), head.On(48, 96, 2),
            head.On(20, 116, 6), head.On(-10, 117, 8), head.On(-42, 100, 4), head.On(-64, 64));
        SewOn(mask, Colours.Graphite, 46, 4, 1);
        foreach (int side in new[] { -1, 1 })
        {
            var o = head.On(side * 31, 84, 16);
            using var filter = Oval(o, 27, 26);
            SewOn(filter, Colours.Graphite.Times(0.7f), 14, 3);
            for (int i = -1; i < 2; i++)
            {
                using var slot = Stroke(4.5f, 0.5f, 0.8f, new(o.X - 13, o.Y + i * 9), new(o.X + 13, o.Y + i * 9));
                Brush.Fill(slot, Trim);
            }
        }
        using (var mark = Stroke(9, 0.5f, 0.6f, head.On(0, 34, 24), head.On(0, 62, 22)))
            Brush.Fill(mark, Trim);
        int near = head.Aside >= 0 ? 1 : -1;
        using var strap = Open(head.Project(near * 70, 26, 20), head.Project(near * 84, -6, -30));
        Brush.Line(strap, Colours.Ink, 8);
    }

    private void Brim()
    {
        Shade(-56, 34, 2);
        // Unlike the hats made of rings, this one is drawn flat from points that only tilt, so a
        // turn moves it no more than Beside does.
        using var crown = Closed(Beside(-76, -74), Beside(-68, -150), Beside(-30, -172), Beside(4, -162), Beside(38, -174), Beside(72, -150), Beside(82, -74));
        Sew(crown, Cloth, 50, 5, 1);
        using (var dent = Stroke(14, Beside(-24, -166), Beside(4, -146), Beside(30, -166)))
            Brush.Spray(dent, Cloth.Shaded(), 4, 0.7f, crown);
        using var brim = Closed(Beside(-186, -66), Beside(-104, -92), Beside(0, -98), Beside(110, -92), Beside(190, -66), Beside(116, -44), Beside(0, -32), Beside(-112, -44));
        // The ribbon is sewn after the brim because its lower edge, -88 in the middle, reaches
        // below the brim's upper edge at -98.
        using var ribbon = Belt([Beside(-78, -106), Beside(0, -112), Beside(84, -106)], [Beside(-80, -84), Beside(0, -88), Beside(86, -84)]);
        SewOn(brim, Cloth, 50, 5, 1);
        Sew(ribbon, Trim, 24, 3);
        using var feather = Stroke(15, 0.4f, 0, Beside(58, -94), Beside(92, -130), Beside(120, -178));
        SewOn(feather, Trim.Mixed(Colours.Chalk, 0.4f), 10, 2);
    }

    private void Visor()
    {
        // In front the glass spans -20 to 16, across the eyes at 0, and is filled at 0.55 so that
        // they show through.
        using var glass = Belt(head.Arc(-24, 1.24f, 4, -80, 74), head.Arc(14, 1.22f, 2, -74, 70));
        using var gleam = Stroke(7, head.Arc(-14, 1.24f, 3, -64, 10));
        Brush.Spray(glass, Trim, 1, 0.55f);
        Brush.Fill(gleam, SKColors.White, 0.5f);
        Brush.Line(glass, Trim.Lit(), 3);
        int near = head.Aside >= 0 ? 1 : -1;
        var ear = head.Project(near * 84, -2, 0);
        using var hinge = Oval(ear, 16, 19);
        SewOn(hinge, Colours.Graphite, 10, 3);
        Brush.Dot(ear, 5, Trim.Lit());
    }

    private void Band()
    {
        using var band = Belt(head.Arc(-88, 1.10f, 6), head.Arc(-62, 1.07f, 6));
        using (var shadow = band.Moved(1, 6))
            Brush.Spray(shadow, skin.Deep, 4, 0.5f);
        Sew(band, Trim, 30, 3);
        for (int i = 0; i < 3; i++)
        {
            using var fold = Stroke(4, head.Arc(-84 + i * 8, 1.10f, 6));
            Brush.Spray(fold, Trim.Shaded(), 1.2f, 0.5f, band);
        }
        int near = head.Aside >= 0 ? 1 : -1;
        // The knot sits behind the skull, at a depth of -70, so turning brings it into view: at a
        // sine of 0.4 it lands at about 66 * 0.92 + 70 * 0.4 = 88, outside the head, but at only
        // 66 when the head looks straight ahead.
        var knot = head.Project(near * 66, -70, -70);
        for (int i = 0; i < 2; i++)
        {
            using var end = Stroke(17, 0.5f, 0.3f, knot, new(knot.X + near * 26, knot.Y + 18 + i * 12), new(knot.X + near * (38 - i * 16), knot.Y + 66 + i * 10));
            SewOn(end, Trim, 10, 3);
        }
    }

    private void MailCap()
    {
        Shade(-50, 20, 6);
        var ring = head.Arc(-64, 1.10f, 8);
        using var crown = Dome(ring, Beside(-92, -104), Beside(-72, -142), Beside(0, -154), Beside(76, -142), Beside(98, -104));
        Sew(crown, Trim, 50, 5, 1);
        foreach (float x in new[] { -44f, 0, 44 })
        {
            // The seams meet near the top and follow the turn less the higher they go: 16 at the
            // foot, 12 halfway and nothing of their own at the top.
            using var seam = Stroke(4, Beside(x * 1.2f - head.Aside * 16, -78), Beside(x * 1.1f - head.Aside * 12, -118), Beside(x * 0.2f, -150));
            Brush.Spray(seam, Trim.Shaded(), 1.2f, 0.65f, crown);
        }
        using var band = Belt(head.Arc(-78, 1.12f, 8), head.Arc(-58, 1.10f, 8));
        Sew(band, Cloth, 36, 3);
        // The peak starts at -60, just above the band's lower edge at -58, and must come after the
        // band to overlap it.
        Peak(-60, 1.10f, 24);
        var badge = head.Project(0, -88, 108);
        using var letter = Closed(new(badge.X - 19, badge.Y - 13), new(badge.X - 19, badge.Y - 13), new(badge.X + 19, badge.Y - 13), new(badge.X + 19, badge.Y - 13),
            new(badge.X + 19, badge.Y + 12), new(badge.X + 19, badge.Y + 12), new(badge.X - 19, badge.Y + 12), new(badge.X - 19, badge.Y + 12));
        SewOn(letter, Colours.Chalk, 10, 2);
        using var flap = Open(new(badge.X - 18, badge.Y - 12), new(badge.X - 18, badge.Y - 12), new(badge.X, badge.Y + 2), new(badge.X, badge.Y + 2),
            new(badge.X + 18, badge.Y - 12));
        Brush.Line(flap, Colours.Ink, 2.6f);
    }

    private void Patch()
    {
        int side = head.Aside >= 0 ? 1 : -1;
        // The cord crosses the brow from the far temple to the near cheek and passes behind the
        // patch, which is sewn over it. The small lifts keep both just off the skin.
        using var cord = Open(head.On(-side * 40, -70, 3), head.On(-side * 4, -44, 4), head.On(side * 30, -12, 5), head.On(side * 66, 18, 2));
        Brush.Line(cord, Colours.Ink, 4.5f);
        using var patch = Closed(head.On(side * 12, -14, 4), head.On(side * 32, -20, 6), head.On(side * 54, -12, 3), head.On(side * 50, 10, 3), head.On(side * 32, 20, 5),
            head.On(side * 16, 10, 3));
        SewOn(patch, Colours.Ink.Mixed(Trim, 0.12f), 14, 2.5f);
    }
}
