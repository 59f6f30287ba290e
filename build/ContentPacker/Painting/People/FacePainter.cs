/*
 * Paints a portrait's face and ears with layers of flat and soft shapes. Paint lays the lit tone
 * over the whole outline, puts the two shadows on it, and then adds lights, sockets, nose, mouth,
 * eyes, brows, wrinkles and marks, each over what came before. Ears is called apart from Paint.
 * Positions are given in the face's own coordinates, with y growing downwards, and the Head turns
 * them into points on the canvas. The brush's canvas and the Random are shared, so the order of
 * calls shapes the picture.
 */
using System;
using System.Numerics;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>A face in five tones. One large shadow cuts it in two; the light comes from the front left.</summary>
internal sealed class FacePainter(Look look, Head head, SkinTones skin, SKColor rim, Brush brush, Random random)
{
    /// <summary>
    /// The factor that mirrors x. The light comes from the left, so -1 is the lit side and 1 the
    /// shaded one.
    /// </summary>
    private static readonly int[] s_sides = [-1, 1];

    private readonly NoseShape _nose = look.Nose;
    /// <summary>
    /// 0 up to the age of 36 and 1 from 74 on; wrinkles, lids, brows and cheeks all scale with it.
    /// </summary>
    private readonly float _old = Math.Clamp((look.Age - 36) / 38, 0, 1);
    private readonly float _noseEnd = 50 * look.Nose.Length;

    private SKPath Outline => head.Outline;

    /// <summary>
    /// The mouth gives way to a longer nose, but by less than the nose grows. At length 1 the nose
    /// ends at 50 and the mouth lies at 74; at 1.1 they are at 55 and 76.8, so the gap shrinks from
    /// 24 to 21.8.
    /// </summary>
    private float MouthY => 74 + (_nose.Length - 1) * 28;

    public void Paint()
    {
        // The base has to come first and cover the whole outline, because the layers after it are
        // partly transparent or cover only a part.
        brush.Fill(Outline, skin.Lit);
        using (var half = head.Shadow(isDark: false))
            brush.Spray(half, skin.Half, 5, 1, Outline);
        using (var dark = head.Shadow(isDark: true))
            brush.Spray(dark, skin.Dark, 2.5f, 1, Outline);
        // The lit side turns away too.
        using (var edge = Outline.Strip(13 - 5 * head.Aside, -12))
            brush.Spray(edge, skin.Half, 8, 0.42f - 0.2f * head.Aside, Outline);
        // Lights come before the features, so that sockets, nose and mouth can darken them again
        // where they overlap.
        Lights();
        Sockets();
        Nose();
        Mouth();
        // Both eyes are done before either brow, so that a low, stern brow lies over the lid and
        // not under it.
        foreach (int side in s_sides)
            Eye(side);
        foreach (int side in s_sides)
            Brow(side);
        Years();
        Details();
        // Last, or the features would paint over the light along the edge.
        brush.Rim(Outline, rim, 3, 0.45f, -0.1f);
    }

    /// <summary>Drawn apart, as short hair ends behind it.</summary>
    public void Ears()
    {
        foreach (int side in s_sides)
        {
            // How much of this ear shows. With Aside at 0.5 the right one gets 0.51 and the left
            // one 0.09, which is below the limit and is left out.
            float seen = 0.30f + side * head.Aside * 0.42f;
            if (seen < 0.12f)
                continue;
            var o = head.Project(side * 76 * look.Head.Cheeks, 9, -2);
            // Carries the sign of the side as well as the width, so that At mirrors one list of
            // points for both ears and narrows it as the ear turns away.
            float wide = side * Math.Min(1.05f, seen * 1.5f);
            SKPoint At(float x, float y) => new(o.X + x * wide * 1.15f, o.Y + y * 1.15f);
            using var ear = Closed(At(-9, -12), At(-2, -24), At(10, -20), At(12, -4), At(5, 12), At(-2, 23), At(-9, 18));
            using var inside = Closed(At(-6, -10), At(2, -16), At(6, -4), At(0, 8), At(-5, 12));
            bool isLit = side < 0;
            // Goes beneath the ear and isn't clipped to it: what remains visible after the fill is
            // a soft shadow around it.
            brush.Spray(ear, skin.Deep, 3, 0.5f);
            brush.Fill(ear, isLit ? skin.Lit.Mixed(skin.Half, 0.35f) : skin.Half.Mixed(skin.Dark, 0.45f));
            brush.Spray(inside, isLit ? skin.Half.Mixed(skin.Dark, 0.6f) : skin.Deep, 1.5f, 0.85f, ear);
            if (!isLit)
                brush.Rim(ear, rim, 3, 0.95f, 0.3f);
            // A head that looks straight ahead has exactly 0.3 on both sides and shows no earring;
            // a turned one shows it on the side that comes forward.
            if (look.Has(Marks.Earring) && seen > 0.3f)
                Earring(At(-1, 24));
        }
    }

    private SKPoint On(float x, float y, float lift = 0) => head.On(x, y, lift);

    private void Lights()
    {
        using var forehead = Closed(On(-38, -62), On(0, -68), On(24, -58), On(16, -38), On(-30, -38));
        using var cheek = Closed(On(-56, 16), On(-36, 16), On(-28, 30), On(-44, 42));
        using var otherCheek = Closed(On(22, 20), On(43, 15), On(41, 28), On(26, 36));
        brush.Spray(forehead, skin.High, 8, 0.55f, Outline);
        brush.Spray(cheek, skin.High, 5, 0.7f, Outline);
        brush.Spray(otherCheek, skin.High, 5, 0.35f + 0.2f * head.Aside, Outline);
        // 0.35 when young and half of that at full age, plus 0.4 for a blush. The shaded cheek
        // gets 60 percent of the sum, so 0.75 on the left becomes 0.45 on the right.
        float warmth = 0.35f * (1 - _old * 0.5f) + (look.Has(Marks.Blush) ? 0.4f : 0);
        foreach (int side in s_sides)
        {
            using var blush = Oval(On(side * 33, 37), 17, 10);
            brush.Spray(blush, skin.Half.Mixed(new SKColor(220, 80, 70), 0.4f), 8, side < 0 ? warmth : warmth * 0.6f, Outline);
        }
        // Below full or old cheeks the face is hollow or folded.
        if (look.Full < 0.3f && look.Soft < 0.5f || _old > 0.4f)
        {
            using var hollow = Closed(On(-60, 44), On(-44, 50), On(-36, 72), On(-46, 78));
            brush.Spray(hollow, skin.Half, 6, 0.5f, Outline);
        }
    }

    private void Sockets()
    {
        foreach (int side in s_sides)
        {
            float s = side;
            using var socket = Closed(On(s * 8, -17, 2), On(s * 24, -21, 1), On(s * 50, -19), On(s * 54, -3, -2), On(s * 44, -7, -2), On(s * 30, -11, -1),
                On(s * 17, -3, -4), On(s * 11, 7, -2));
            brush.Spray(socket, skin.Half, 2.5f, 0.92f, Outline);
        }
        float depth = look.Eyes == EyeShape.Deep ? 1 : 0.8f;
        using var corner = Closed(On(7, -16, 2), On(22, -17, 1), On(20, -8, -3), On(15, 4, -4), On(10, 4));
        brush.Spray(corner, skin.Dark, 2.5f, depth, Outline);
        // Once the head is turned this far, the shadow at the left inner corner of the eye is
        // dropped.
        if (head.Aside < 0.4f)
        {
            using var other = Closed(On(-7, -16, 2), On(-18, -17, 1), On(-17, -8, -3), On(-13, 3, -4), On(-9, 3));
            brush.Spray(other, skin.Half.Mixed(skin.Dark, 0.5f), 2.5f, 0.6f, Outline);
        }
    }

    /// <summary>Paints the nose: its ridge takes the light, its far side is one shadow, and below it lies what it casts.</summary>
    private void Nose()
    {
        var (n, end, wing) = (_nose, _noseEnd, _nose.Wings);
        // A positive Tip lifts the end of the nose, as y grows downwards. The second value is how
        // far the tip stands out from the face.
        float tipY = end - 10 - n.Tip, tip = 23 * n.Bridge;
        // Follows the ridge from its root at share 0 to the tip at 1. The three pieces meet: with
        // Bridge at 1 the height runs 3, 9, 18 and 23 at shares 0, 0.3, 0.7 and 1. The bend and
        // the hump are sines that vanish at the ends of their stretch, so they leave no step.
        // Whoever changes one piece must keep its ends equal to its neighbours'.
        Vector3 Ridge(float x, float share) => head.Face(x + n.Bent * MathF.Sin(share * MathF.PI), -14 + (tipY + 14) * share, share switch
        {
            < 0.3f => 3 + 6 * n.Bridge * share / 0.3f,
            < 0.7f => 3 + 6 * n.Bridge + (share - 0.3f) / 0.4f * (9 * n.Bridge) + n.Hump * MathF.Sin((share - 0.3f) / 0.4f * MathF.PI),
            _ => 3 + 15 * n.Bridge + (share - 0.7f) / 0.3f * (tip - 3 - 15 * n.Bridge),
        });
        SKPoint At(float x, float share) => head.Project(Ridge(x, share));

        // On a face that looks to the right, the nose stands before the dark cheek.
        using (var lit = Closed(At(-7, 0), At(-6, 0.4f), On(-15 * wing, end - 12, 4), On(-15 * wing, end - 2, 4), On(-2, end + 1, 15), On(8, end - 1, 14), At(7 * wing,
            0.95f), At(5, 0.6f), At(5, 0.25f), At(6, 0)))
            brush.Spray(lit, skin.Lit, 2, Math.Clamp(0.55f - head.Aside * 0.9f, 0, 1), Outline);

        using (var side = Closed(At(7, 0), At(4, 0.3f), At(5, 0.7f), At(7 * wing * n.Ball, 1), On(4, end - 3, 17), On(4, end - 3, 17), On(17 * wing, end, 5), On(17 * wing,
            end, 5), On(20 * wing, end - 9, 1), On(15 * wing, 28 * n.Length, 2), On(13, 8)))
            brush.Spray(side, skin.Half, 1.6f, 1, Outline);
        // The shade on the left wing fades from 0.7 to 0.46 as the head turns, and then goes
        // altogether.
        if (head.Aside < 0.6f)
        {
            using var left = Closed(On(-9 * wing, end - 5, 10), On(-15 * wing, end - 7, 4), On(-19 * wing, end - 2, 1), On(-13 * wing, end + 1, 5), On(-5, end, 12));
            brush.Spray(left, skin.Half, 1.8f, 0.7f - head.Aside * 0.4f, Outline);
        }

        // Reaches from -13 to 24 and so lies to the right, away from the light.
        using (var cast = Closed(On(-13 * wing, end - 2, 8), On(0, end - 1, 16), On(18 * wing, end - 3, 4), On(24, end + 7), On(8, end + 10, 2), On(-4, end + 4, 5)))
            brush.Spray(cast, skin.Dark, 1.4f, 0.95f, Outline);
        using (var right = Stroke(4.5f, On(5, end - 1, 12), On(11 * wing, end - 3.5f - n.Tip * 0.3f, 9), On(15 * wing, end, 5)))
            brush.Fill(right, skin.Deep, 0.85f);
        // Narrows from 4 to 3 as the head turns from 0 to 1, and is fainter than the right
        // nostril.
        using (var left = Stroke(3 + Math.Max(0, 1 - head.Aside), On(-5, end - 1, 12), On(-9 * wing, end - 2 - n.Tip * 0.3f, 8), On(-13 * wing, end, 5)))
            brush.Fill(left, skin.Deep, 0.65f);
        using (var crease = Stroke(2.6f, On(18 * wing, end - 13, 2), On(21 * wing, end - 6, 1), On(18 * wing, end + 1, 2)))
            brush.Fill(crease, skin.Dark, 0.9f);
        using (var crease = Stroke(2.2f, 0.6f, 0, On(-16 * wing, end - 13, 3), On(-20.5f * wing, end - 7, 0), On(-20 * wing, end, 0)))
            brush.Spray(crease, skin.Half.Mixed(skin.Dark, 0.5f), 0.7f, Math.Clamp(0.9f - head.Aside * 0.5f, 0, 0.9f), Outline);

        // The highlights come after the lit and the shaded side, which meet on the ridge and would
        // cover them.
        using (var ridge = Stroke(6.5f, 0.8f, 0, At(-2, 0.12f), At(-2, 0.5f), At(-3, 0.95f)))
            brush.Spray(ridge, skin.High, 1.5f, 0.85f, Outline);
        using (var ball = Oval(At(-3, 1), 4.6f * n.Ball, 4.2f * n.Ball))
            brush.Spray(ball, skin.High, 1.5f, 0.9f, Outline);
    }

    private void Mouth()
    {
        var (shape, y) = (look.Mouth, MouthY);
        // The mood lifts the corners by about 5 at 1 and pulls them down when negative. Softness
        // only thickens the upper lip.
        float smile = look.Mood * 5, wide = 24.5f * shape.Width, upper = (7.6f + 1.8f * look.Soft) * shape.Upper, lower = 12 * shape.Lower;
        // Whoever is really glad shows it.
        float open = Math.Max(0, look.Mood - 0.75f) * 30;
        // With Mood at 1 the corners move out by 2.5, the left one rises by 4.5 and the right one
        // by 5, so the smile is a little uneven. A positive Corner lowers both.
        var left = On(-wide - look.Mood * 2.5f, y - smile * 0.9f + shape.Corner, 6);
        var right = On(wide + look.Mood * 2.5f, y - smile + shape.Corner, 5);
        // Runs over the top of the lip from left to right and back along the line where the lips
        // meet. The middle point is lower than its neighbours at -4 and 5, which makes the bow.
        using var above = Closed(left, left, On(-0.57f * wide, y - upper * 0.55f, 7), On(-4, y - upper, 8), On(0, y - upper * 0.78f, 8.5f), On(5, y - upper, 8),
            On(0.6f * wide, y - upper * 0.55f, 7), right, right, On(10, y + 1, 8), On(0, y + 2, 9), On(-10, y + 1, 8));
        // Its upper edge sinks with open, and its lower edge by a little less; the corners stay
        // where they are, shared with the upper lip.
        using var below = Closed(left, left, On(-10, y + 1 + open * 0.85f, 8), On(0, y + 2 + open, 9), On(10, y + 1 + open * 0.85f, 8), right, right,
            On(0.57f * wide, y + lower * 0.68f + open * 0.7f, 5), On(1, y + lower + open * 0.9f, 6), On(-0.5f * wide, y + lower * 0.68f + open * 0.7f, 5));
        var lip = skin.Half.Mixed(new SKColor(176, 62, 60), 0.14f + 0.30f * look.Soft);
        brush.Fill(below, lip.Mixed(skin.Lit, 0.28f));
        brush.Fill(above, lip.Mixed(skin.Dark, 0.45f));
        using (var shine = Stroke(4 * shape.Lower, On(-12, y + lower * 0.42f, 7), On(-2, y + lower * 0.54f, 8), On(8, y + lower * 0.42f, 7)))
            brush.Spray(shine, skin.High, 1.2f, 0.7f, below);
        // Open is 0 up to a mood of 0.75 and 7.5 at 1, so lesser smiles keep the lips closed.
        if (open > 0)
        {
            using var gap = Closed(left, left, On(-10, y + 0.5f, 8), On(0, y + 1.5f, 9), On(10, y + 0.5f, 8), right, right, On(10, y + 1 + open * 0.9f, 8),
                On(0, y + 2.5f + open, 9), On(-10, y + 1 + open * 0.9f, 8));
            // The gap moved up and cut with itself lacks a strip at the bottom. With open at 7.5
            // that strip is 2.1 high, and the dark fill beneath shows through it.
            using var teeth = gap.Moved(0, -open * 0.28f).And(gap);
            brush.Fill(gap, skin.Deep);
            brush.Fill(teeth, new SKColor(240, 234, 224).Mixed(skin.Half, 0.12f));
            using var shade = Closed(On(wide * 0.25f, y - 10, 9), On(wide * 0.25f, y + 20, 9), On(wide + 12, y + 20), On(wide + 12, y - 10));
            brush.Spray(shade, skin.Dark, 3, 0.55f, teeth);
        }
        // Follows the lower edge of the upper lip, and comes after the teeth so that it covers the
        // seam between them and the lip.
        using (var line = Stroke(3.2f, 0.5f, 0.35f, left, On(-10, y + 1, 8), On(0, y + 2.2f, 9), On(10, y + 1, 8), right))
            brush.Fill(line, skin.Deep, 0.95f);
        brush.Dot(right, 1.8f, skin.Deep, 0.7f);
        // The dent below the lip moves down with it, or an open mouth would paint over it.
        using (var hollow = Closed(On(-13, y + lower + 2 + open, 1), On(2, y + lower + 2 + open, 3), On(20, y + lower - 1 + open, 0), On(16, y + lower + 8 + open * 0.6f,
            0), On(0, y + lower + 9 + open * 0.6f, 1)))
            brush.Spray(hollow, skin.Half, 2, 0.95f, Outline);
        using (var chin = Oval(On(-4, 106, 2), 13, 7, -8))
            brush.Spray(chin, skin.High, 4, 0.55f, Outline);
        // The folds begin at a visible strength, 0.24 on the right, since their opacity follows
        // the mood and not its excess over 0.4.
        if (look.Mood > 0.4f)
        {
            using var fold = Stroke(3.4f, On(22, 50, 3), On(wide + 9, 60), On(wide + 12, y + 2));
            using var other = Stroke(3, On(-21, 50, 3), On(-wide - 8, 60), On(-wide - 10, y + 1));
            brush.Spray(fold, skin.Dark, 1, 0.6f * look.Mood, Outline);
            brush.Spray(other, skin.Half, 1, 0.7f * look.Mood, Outline);
        }
    }

    private void Eye(int side)
    {
        var eye = look.Eyes;
        // Only a glad mood squints; it raises the lower lid by up to 1.6.
        float s = side, out0 = eye.Apart, squint = Math.Max(0, look.Mood) * 1.6f;
        // Age, sternness and softness multiply: a stern face at full age opens its eyes to 0.8
        // times 0.86, about 0.69 of their shape. A positive droop lowers the outer corner, and a
        // positive Slant works against it.
        float open = eye.Open * (1 + 0.08f * look.Soft) * (1 - 0.2f * _old) * (1 - 0.14f * look.Stern), droop = _old * 2 - eye.Slant;
        // The eye is drawn as if centred on 31. Width stretches it around that centre, Apart moves
        // it outwards, and s mirrors it at the end: 15 with a width of 1.1 becomes 13.4 on the
        // right and -13.4 on the left, when Apart is 0.
        float X(float x) => s * (31 + out0 + (x - 31) * eye.Width);
        var inner = On(X(15), 3.5f, -4);
        var outer = On(X(47), -0.5f + droop, -4);
        SKPoint[] lid = [On(X(22), -6.5f * open, -1), On(X(34), -9 * open + droop * 0.3f, 0), On(X(42), -6.5f * open + droop * 0.8f, -1)];
        // Goes from the outer corner back to the inner one, so that the ball closes as a ring
        // after the lid. The line under the eye below reads it in reverse for that reason.
        SKPoint[] lower = [On(X(38), 6.5f * open - squint, -3), On(X(25), 7.5f * open - squint, -2)];
        using var ball = Closed([inner, inner, .. lid, outer, outer, .. lower]);

        // Skin with less red than 130 gets more white in the eye, and the eye on the shaded side
        // is darkened more.
        brush.Fill(ball, skin.Half.Mixed(new SKColor(236, 236, 236), skin.Skin.Red < 130 ? 0.78f : 0.68f).Mixed(skin.Dark, side > 0 ? 0.16f : 0.05f));
        // Iris, pupil and the shadow of the lid are larger than the opening and must be cut to it.
        // The matching Restore has to follow, or the rest of the portrait would be clipped to this
        // eye.
        brush.Canvas.Save();
        brush.Canvas.ClipPath(ball, SKClipOperation.Intersect, true);
        // The gaze moves both eyes the same way, and only as far as the head is turned; the last
        // term draws each a little towards the nose.
        var iris = On(X(31) + look.Gaze * 6.5f * head.Aside - 0.8f * s, -1.2f, 1);
        using (var ring = Oval(iris, 9.2f, 10.2f))
            brush.Fill(ring, look.Iris.Times(0.45f));
        // Smaller than the ring and set lower, so about 4.4 of dark ring stay above it and only
        // 1.2 below, as if the lid shaded it.
        using (var color = Oval(new SKPoint(iris.X - 0.3f, iris.Y + 1.6f), 6.9f, 7.4f))
            brush.Fill(color, look.Iris.Times(1.3f));
        brush.Dot(iris, 4.4f, new SKColor(10, 8, 16));
        using (var shade = Stroke(8.5f, 0.5f, 0.8f, [On(X(12), -3, -4), .. lid, On(X(50), -2 + droop, -5)]))
            brush.Spray(shade, skin.Deep, 1.5f, 0.75f);
        brush.Canvas.Restore();
        // After Restore, so the glint stays whole where it touches the lid. It sits up and to the
        // left, towards the light.
        brush.Dot(new SKPoint(iris.X - 3.1f, iris.Y - 3.2f), 2.1f, new SKColor(255, 250, 238));

        using (var lash = Stroke(3.7f + 2.2f * look.Soft, 0.65f, 0.2f, [inner, .. lid, On(X(50 + 2 * look.Soft), 0.5f + droop - look.Soft, -5)]))
            brush.Fill(lash, skin.Deep);
        using (var line = Stroke(1.7f, 0.7f, 0, [inner, lower[1], lower[0], outer]))
            brush.Fill(line, skin.Dark, 0.8f);
        // With Fold at 1 the crease lies close to the lid and is wide; at 0 it is thin and up to 6
        // higher.
        float fold = 6 * (1 - eye.Fold);
        using (var crease = Stroke(2 + 1.4f * eye.Fold, 0.6f, 0, On(X(17), -6.5f * open - fold * 0.3f, 0), On(X(32), -9.5f * open - fold + droop * 0.6f, 1), On(X(49),
            -6 * open - fold * 0.4f + droop, -4)))
            brush.Fill(crease, skin.Dark, 0.75f);
    }

    private void Brow(int side)
    {
        // Sternness pushes the inner end down by up to 5. The lift called glad also grows with a
        // bad mood, but only by 1 where a good one gives 2.5.
        float s = side, thick = look.Brows * (1.2f - 0.5f * look.Soft), angry = look.Stern * 5, glad = Math.Max(0, look.Mood) * 2.5f - Math.Min(0, look.Mood) * 1;
        // Sadness raises the inner end and lowers the outer one, which tilts the brow the opposite
        // way from anger.
        float sad = Math.Max(0, -look.Mood) * 4, arch = 5.5f * look.Soft - angry * 0.4f;
        var inner = On(s * 11, -20 + angry - glad * 0.4f - sad, 4);
        var peak = On(s * 36, -28 - arch - glad, 2);
        var outer = On(s * 57, -21 - glad * 0.3f + _old * 2 + sad * 0.5f, -1);
        // Without hair or a tint there is no colour to take, so the deepest skin tone stands in.
        // Lighter hair is mixed less with it and keeps its hue.
        var color = look.Hair == Hair.None || look.Tint == default ? skin.Deep : look.Tint.Times(0.62f).Mixed(skin.Deep, look.Tint.Red > 150 ? 0.25f : 0.4f);
        if (side > 0)
            color = color.Mixed(skin.Deep, 0.35f);
        using var brow = Stroke(9.5f * thick, 0.35f, 0.12f, inner, On(s * 23, -26 + angry * 0.4f - glad - sad * 0.4f, 4), peak, outer);
        brush.Spray(brow, color, 0.7f, 0.97f, Outline);
        if (look.Stern > 0.4f)
        {
            using var frown = Stroke(2.4f, On(s * 5, -34, 3), On(s * 6.5f, -24, 4), On(s * 5, -16, 4));
            brush.Fill(frown, skin.Dark, 0.7f * look.Stern);
        }
    }

    private void Years()
    {
        if (_old <= 0.08f)
            return;
        // Softness makes each wrinkle both thinner and fainter. With Soft at 1 and _old at 0.5, a
        // strength of 0.75 ends at 0.24.
        float y = MouthY, gentle = 1 - 0.35f * look.Soft;
        Wrinkle(4.2f, 0.75f, On(20, 47, 4), On(31, 58, 2), On(34, y, 1), On(33, y + 8));
        Wrinkle(3.6f, 0.65f, On(-20, 47, 4), On(-30, 58, 2), On(-33, y, 1));
        foreach (int side in s_sides)
        {
            float s = side;
            Wrinkle(3, 0.6f, On(s * 17, 11, -2), On(s * 31, 15.5f, -1), On(s * 45, 10, -2));
            // Three lines that fan out from the corner of the eye: they start 4.5 apart and end
            // 7.5 apart.
            for (int i = 0; i < 3; i++)
                Wrinkle(2, 0.55f, On(s * 53, -3 + i * 4.5f, -3), On(s * 62, -8 + i * 7.5f, -2));
            if (_old > 0.55f)
                Wrinkle(4, 0.5f, On(s * 32, y + 14), On(s * 36, y + 24), On(s * 31, y + 33));
        }
        for (int i = 0; i < 3; i++)
            Wrinkle(2.6f, 0.55f, On(-34, -46 - i * 10), On(0, -50 - i * 10.5f, 1), On(32, -45 - i * 10));

        void Wrinkle(float width, float alpha, params SKPoint[] way)
        {
            using var line = Stroke(width * gentle, way);
            brush.Spray(line, skin.Half.Mixed(skin.Dark, 0.5f), 0.8f, alpha * _old * gentle, Outline);
        }
    }

    private void Details()
    {
        if (look.Has(Marks.Freckles))
        {
            // Each dot takes three numbers from the shared Random, so another count also changes
            // whatever draws from it later.
            for (int i = 0; i < 46; i++)
                brush.Dot(On(Around(46), 24 + Around(14), 2), 1.1f + (float)random.NextDouble() * 0.9f, skin.Half, 0.8f);
        }
        if (look.Has(Marks.Scar))
        {
            // Twice as wide as the scar and one unit to its right, so that the dark shows mostly
            // on the side away from the light.
            using var edge = Stroke(4.8f, On(36, -42, 1), On(43, -14, 1), On(40, 10, 1), On(47, 36, 1));
            using var scar = Stroke(2.4f, On(35, -42, 1), On(42, -14, 1), On(39, 10, 1), On(46, 36, 1));
            brush.Fill(edge, skin.Dark, 0.7f);
            brush.Fill(scar, skin.High, 0.9f);
        }
        if (look.Has(Marks.Mole))
            brush.Dot(On(-30, 62, 2), 2.4f, skin.Deep, 0.85f);
        if (look.Has(Marks.Paint))
        {
            foreach (int side in s_sides)
            {
                for (int i = 0; i < 2; i++)
                {
                    using var stripe = Stroke(6.5f, 0.4f, 0, On(side * 20, 19 + i * 11, 1), On(side * 42, 21 + i * 11, 1), On(side * 66, 14 + i * 11));
                    brush.Spray(stripe, look.Trim.Mixed(skin.Dark, side > 0 ? 0.3f : 0), 0.8f, 0.92f, Outline);
                }
            }
        }
    }

    private void Earring(SKPoint lobe)
    {
        brush.Dot(lobe, 3.6f, Colours.Brass.Lit());
        using var drop = Closed(new(lobe.X, lobe.Y + 3), new(lobe.X, lobe.Y + 3), new(lobe.X + 7, lobe.Y + 19), new(lobe.X, lobe.Y + 26), new(lobe.X - 7, lobe.Y + 19));
        brush.Fill(drop, Colours.Brass);
        brush.Dot(new SKPoint(lobe.X - 2, lobe.Y + 17), 2.8f, new SKColor(255, 244, 206));
    }

    /// <summary>
    /// Evenly spread between -reach and reach.
    /// </summary>
    private float Around(float reach) => ((float)random.NextDouble() * 2 - 1) * reach;
}
