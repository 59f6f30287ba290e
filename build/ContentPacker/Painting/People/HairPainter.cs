/*
 * Grows hair as locks of points in the space of the head, and projects them to the canvas only
 * when they are painted. The constructor calls Grow, which spreads roots over the skull, keeps
 * those above the hairline, and combs or curls locks from them into _locks. Each lock is marked as
 * behind or in front and as long or short, and each of the four public methods paints one of these
 * groups, so that neck, face and shoulders can go between them. Bun, tail and braids aren't made
 * of grown locks and are drawn directly. Growing and painting draw from one Random, so their order
 * affects the result.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SkiaSharp;
using static Orvex.ContentPacker.People.Shapes;

namespace Orvex.ContentPacker.People;

/// <summary>
/// Hair grows out of the scalp lock by lock, lies on it as it is combed, and hangs down from where the head ends. One filled shape would look like
/// a bathing cap.
/// </summary>
internal sealed class HairPainter
{
    /// <summary>Nothing holds the hair below this height.</summary>
    private const float EarHeight = 8;

    /// <summary>
    /// Points in a combed lock; the first is its root.
    /// </summary>
    private const int Steps = 8;

    /// <summary>
    /// The skull as an ellipsoid: it reaches from -119 at the crown to 57 at the bottom, as y grows
    /// downwards, and from -98 at the back to 90 in front. Onto, Grow, Curl and Light measure
    /// against it.
    /// </summary>
    private static readonly Vector3 s_middle = new(0, -31, -4), s_radii = new(79, 88, 94);
    /// <summary>
    /// Points up, to the left and forwards, seen by the viewer and not by the head. Its length is
    /// nearly 1, so Light gives about -0.97 to 0.97.
    /// </summary>
    private static readonly Vector3 s_light = new(-0.62f, -0.50f, 0.55f);
    private static readonly SKRect s_all = new(60, 10, 500, 680), s_short = new(90, 10, 470, 420);

    /// <summary>How far down the hair begins, by the angle from the face to the nape.</summary>
    private static readonly (float Angle, float Y)[] s_hairline =
        [(0, -82), (16, -83), (32, -77), (45, -62), (56, -46), (68, -28), (76, 0), (86, 4), (92, -16), (104, -10), (116, 22), (135, 46), (180, 56)];

    /// <summary>
    /// The kind of cut follows from its numbers: a Length is for short hair, a Bottom for hair that
    /// hangs to that height, and neither for hair that is tied to the Knot. Styles that are missing
    /// here get no combed locks; Buzz is painted from the roots alone, and Curls and Afro come from
    /// Curl.
    /// </summary>
    private static readonly Dictionary<Hair, Cut> s_cuts = new()
    {
        [Hair.Ring] = new(330, 9, 26, 0.03f),
        [Hair.Crop] = new(450, 9, 44, 0.05f),
        [Hair.Tousled] = new(330, 13, 56, 0.13f),
        [Hair.Swept] = new(160, 19, 100, 0.12f),
        [Hair.Parted] = new(170, 18, 88, 0.09f),
        [Hair.Quiff] = new(160, 20, 96, 0.08f),
        [Hair.Bob] = new(180, 17, 0, 0.10f, Bottom: 74),
        [Hair.Fringe] = new(190, 17, 0, 0.10f, Bottom: 60),
        [Hair.Long] = new(220, 15, 0, 0.08f, Bottom: 200, Wave: 5),
        [Hair.Waves] = new(160, 21, 0, 0.15f, Bottom: 170, Wave: 9),
        [Hair.Bun] = new(170, 11, 0, 0.03f),
        [Hair.Tail] = new(170, 11, 0, 0.03f),
        [Hair.Braid] = new(170, 12, 0, 0.05f),
        [Hair.Braids] = new(170, 12, 0, 0.05f),
        [Hair.Locs] = new(110, 16, 0, 0.11f, Bottom: 124, End: 0.9f, Wave: 4),
        [Hair.Crest] = new(450, 13, 66, 0.05f),
    };

    private readonly List<Lock> _locks = [];
    /// <summary>
    /// Only those roots which the viewer can see; together they make the shape of the scalp.
    /// </summary>
    private readonly List<Vector3> _roots = [];
    private readonly Look _look;
    private readonly Head _head;
    private readonly SkinTones _skin;
    private readonly SKColor _rim, _lit, _dark;
    private readonly Brush _brush;
    private readonly Random _random;
    /// <summary>
    /// Such headgear takes the crown away but lets hair show below it; the three tested a few lines
    /// on stop all growth.
    /// </summary>
    private readonly bool _isCovered;

    public HairPainter(Look look, Head head, SkinTones skin, SKColor rim, Brush brush, Random random)
    {
        (_look, _head, _skin, _rim, _brush, _random) = (look, head, skin, rim, brush, random);
        // Darker hair, with a green below 60, takes more candlelight, as scaling alone would
        // hardly brighten it.
        _lit = look.Tint.Times(1.5f).Mixed(Colours.Candle, look.Tint.Green < 60 ? 0.26f : 0.16f);
        _dark = look.Tint.Times(0.42f).Mixed(new SKColor(16, 20, 48), 0.4f);
        _isCovered = look.On is Headgear.Cap or Headgear.FurCap or Headgear.Beret or Headgear.Beanie or Headgear.Brim or Headgear.MailCap or Headgear.Hood;
        if (look.Hair != Hair.None && look.On is not (Headgear.Turban or Headgear.Scarf or Headgear.Helmet))
            Grow();
    }

    /// <summary>
    /// Where tied hair runs together, in the space of the head. The braid lies on the side that one
    /// sees more of; the last case puts it low at the back, for two braids.
    /// </summary>
    private Vector3 Knot => _look.Hair switch
    {
        Hair.Bun => new Vector3(0, -116, -52),
        Hair.Tail => new Vector3(0, -70, -96),
        Hair.Braid => new Vector3(NearSide * 60, 30, -60),
        _ => new Vector3(0, 26, -84),
    };

    /// <summary>The side on which one sees more of the head.</summary>
    private int NearSide => _head.Aside >= 0 ? 1 : -1;

    /// <summary>What hangs behind the shoulders.</summary>
    public void PaintBehind()
    {
        if (_look.Hair == Hair.Bun && !_isCovered)
            Bun();
        var hanging = _locks.Where(static hair => hair is { IsBehind: true, IsLong: true }).ToList();
        // A tail is painted even without long locks. It brings its own bounds, because BoundsOf
        // fails on an empty list.
        if (hanging.Count > 0 || _look.Hair == Hair.Tail)
        {
            _brush.Rimmed(_look.Hair == Hair.Tail ? s_all : BoundsOf(hanging), _rim, 5, 0.9f, () =>
            {
                // The tail goes first, so that loose hair lies over it.
                if (_look.Hair == Hair.Tail)
                    Tail();
                Draw(hanging);
            });
        }
    }

    /// <summary>The back of the head, which lies before the neck.</summary>
    public void PaintNape()
    {
        var nape = _locks.Where(static hair => hair is { IsBehind: true, IsLong: false }).ToList();
        // Besides saving work, the check keeps BoundsOf from an empty list.
        if (nape.Count > 0)
            _brush.Rimmed(BoundsOf(nape), _rim, 5, 0.9f, () => Draw(nape));
    }

    public void Paint()
    {
        if (_roots.Count == 0)
            return;
        using var dots = Dots(_roots.Select(_head.Project), 9);
        // Merges the overlapping dots into one outline. Simplify can return null; then a copy is
        // used, so that each of the two paths is disposed once.
        using var scalp = dots.Simplify() ?? new SKPath(dots);
        using var inside = Unlit();
        if (_look.Hair == Hair.Buzz)
        {
            // Buzz has no locks to carry light, so the roots themselves are sorted by it: above
            // 0.45 they make the bright patch, below 0 the dark one, and the rest keep the tint.
            using var lit = Dots(_roots.Where(root => Light(root) > 0.45f).Select(_head.Project), 8);
            using var shade = Dots(_roots.Where(root => Light(root) < 0).Select(_head.Project), 8);
            _brush.Rimmed(s_short, _rim, 3.5f, 0.8f, () =>
            {
                _brush.Spray(scalp, _look.Tint.Mixed(_skin.Dark, 0.25f), 2.5f, 0.95f);
                _brush.Spray(lit, _lit, 8, 0.4f, scalp);
                _brush.Spray(shade, _dark, 5, 0.75f, scalp);
            }, inside);
            return;
        }
        // The scalp moved down and a little to the right, cut to the head. The hair then covers
        // most of it, and what is left is the shadow on the forehead and temples.
        using (var shadow = scalp.Moved(2, 6))
            _brush.Spray(shadow, _skin.Deep, 6, 0.45f, _head.Outline);
        _brush.Rimmed(s_short, _rim, 4, 0.75f, () =>
        {
            // Shows between the locks, so it is darker than they are. Tied and cropped hair lies
            // closer and gets a lighter ground, and beside a crest the skin shines through.
            _brush.Spray(scalp, _look.Hair == Hair.Crest ? _look.Tint.Mixed(_skin.Dark,
                0.5f) : _look.Tint.Times(_look.Hair is Hair.Bun or Hair.Tail or Hair.Braid or Hair.Braids or Hair.Crop ? 0.66f : 0.5f), 1.5f);
            Draw(_locks.Where(static hair => hair is { IsBehind: false, IsLong: false }));
        }, inside);
    }

    /// <summary>What falls over the shoulders.</summary>
    public void PaintBefore()
    {
        var hanging = _locks.Where(static hair => hair is { IsBehind: false, IsLong: true }).ToList();
        if (hanging.Count > 0)
        {
            using var inside = Unlit();
            _brush.Rimmed(BoundsOf(hanging), _rim, 4, 0.7f, () => Draw(hanging), inside);
        }
        // A hood hides the braids, but the loose locks above are still painted.
        if (_look.On == Headgear.Hood)
            return;
        if (_look.Hair is Hair.Braid or Hair.Braids)
            Braid(NearSide);
        if (_look.Hair == Hair.Braids)
            Braid(-NearSide);
    }

    /// <summary>Hair borders on skin there, or hangs on the side of the lamp: light from behind would make a sticker of it.</summary>
    private SKPath Unlit()
    {
        // The outline of the head, moved down and left, joined with everything on the left below
        // 190. The caller owns the result and disposes it.
        using var skin = _head.Outline.Moved(-9, 9);
        using var side = Rectangle(new SKRect(0, 190, 290, Portrait.Height));
        return skin.Or(side);
    }

    private SKRect BoundsOf(IEnumerable<Lock> locks)
    {
        // Needs at least one lock, as Min and Max throw on an empty list. The margin leaves room
        // for the width of the locks, since only their middle lines are measured.
        var places = locks.SelectMany(static hair => hair.Way).Select(_head.Project).ToList();
        const float Margin = 24;
        return new SKRect(places.Min(static place => place.X) - Margin, places.Min(static place => place.Y) - Margin, places.Max(static place => place.X) + Margin,
            places.Max(static place => place.Y) + Margin);
    }

    private static Vector3 Onto(Vector3 point, float radius)
    {
        // Divided by the radii, the skull is a ball of radius 1, so the point can be moved along
        // its ray to any shell: at radius 1 a point 158 to the right of the middle comes to 79.
        // The lower limit avoids a division by zero in the middle itself.
        var way = (point - s_middle) / s_radii;
        return s_middle + way / Math.Max(0.01f, way.Length()) * s_radii * radius;
    }

    private static float HairlineAt(Vector3 root, float receding)
    {
        // 0 at the face and 180 at the nape, the same for left and right.
        float angle = MathF.Atan2(MathF.Abs(root.X), root.Z) * 180 / MathF.PI;
        int i = 1;
        // Finds the two entries around the angle. At 24 degrees these are 16 and 32, and halfway
        // between -83 and -77 lies -80. The loop stops at the last pair, so the index stays within
        // the table.
        while (i < s_hairline.Length - 1 && s_hairline[i].Angle < angle)
            i++;
        var (from, to) = (s_hairline[i - 1], s_hairline[i]);
        // A bell around 36 degrees, where hair recedes most: at full strength the line rises by 22
        // there, but by only about 6 at the middle of the forehead.
        float bay = MathF.Exp(-(angle - 36) * (angle - 36) / 260);
        return float.Lerp(from.Y, to.Y, Math.Clamp((angle - from.Angle) / (to.Angle - from.Angle), 0, 1)) - receding * (6 + 16 * bay);
    }

    private void Grow()
    {
        // A style that isn't in the table gets a count of 0, which the test below checks before it
        // divides by it.
        var cut = s_cuts.GetValueOrDefault(_look.Hair, new Cut(0, 0, 0, 0));
        // Only faces with little softness lose hair, from the age of 40 up to the full amount at
        // 70.
        float receding = _look.Soft > 0.3f ? 0 : Math.Clamp((_look.Age - 40) / 30, 0, 1);
        const int Roots = 900;
        for (int i = 0; i < Roots; i++)
        {
            // Evenly over a ball.
            float height = 1 - 2 * (i + 0.5f) / Roots, around = i * 2.399963f, ring = MathF.Sqrt(1 - height * height);
            // The first root is at the crown and the last at the bottom, as height falls from 1 to
            // -1 and y grows downwards.
            var root = s_middle + new Vector3(ring * MathF.Sin(around), -height, ring * MathF.Cos(around)) * s_radii;
            // Leaves out what is below the hairline, the bald crown and front of a ring of hair,
            // and what the headgear covers.
            if (root.Y > HairlineAt(root, receding) || _look.Hair == Hair.Ring && (root.Y < -44 + 0.2f * MathF.Abs(root.Z) || root.Z > 14) || _isCovered && root.Y < -70)
                continue;
            // The scalp takes no roots on the far side of the head, nor any low at the back, which
            // would show beside the neck.
            if (_head.InView(root).Z > -30 && (root.Y < EarHeight || root.Z > 0))
                _roots.Add(root);
            // Takes every n-th root, with n from whole division: a count of 160 gives 450 / 160 =
            // 2, and so do all from 151 to 225. The count is therefore a rough wish, and roots
            // dropped above reduce it further. The random offset, up to 3.5 each way, hides the
            // regular pattern.
            if (cut.Count > 0 && i % Math.Max(1, Roots / 2 / cut.Count) == 0 && (_look.Hair != Hair.Crest || MathF.Abs(root.X) < 24 && root.Y < -40))
                Add(Comb(root + 7 * new Vector3(Next() - 0.5f, Next() - 0.5f, Next() - 0.5f), cut), cut);
        }
        if (_look.Hair is Hair.Curls or Hair.Afro)
            Curl(_look.Hair == Hair.Afro ? 1.40f : 1.17f, receding);
    }

    private void Add(Vector3[] way, Cut cut)
    {
        // Averaged over the whole lock, so that one which starts in front but falls behind the
        // head counts as behind.
        float depth = way.Average(point => _head.InView(point).Z);
        var root = way[0];
        // Hair lies over what grows further along its way.
        float order = cut.IsTied ? Vector3.Distance(root,
            Knot) : _look.Hair is Hair.Swept or Hair.Quiff ? root.Z : _look.Hair is Hair.Crop or Hair.Tousled ? -root.Y - root.Z * 0.3f : -root.Y;
        // The two flags decide which method paints the lock. A root low on the back half counts as
        // behind even when its depth wouldn't say so, and a lock is long if its tip hangs below
        // 96.
        _locks.Add(new Lock(way, cut.Width * (0.85f + 0.3f * Next()), cut.End, order, depth < -14 || root is { Y: > EarHeight, Z: < 0 }, way[^1].Y > 96));
    }

    private Vector3[] Comb(Vector3 root, Cut cut)
    {
        var way = new Vector3[Steps];
        // Hanging hair has to get past the curve of the head first, hence the 1.15 on the way down
        // to the ears. For a bob with its root at -82 that is 90 * 1.15 + 66, or 169.5, plus up to
        // 16 by chance.
        float length = cut.Bottom > 0 ? Math.Max(0, EarHeight - root.Y) * 1.15f + cut.Bottom - EarHeight + 16 * Next() : cut.Length * (0.9f + 0.2f * Next()),
            wave = Next() * MathF.Tau;
        // Short hair is cut to one clean line.
        if (cut.Bottom == 0 && root.Z < 10)
            length *= Math.Clamp((34 - root.Y) / 80, 0.15f, 1);
        // Just above the skull, so that the lock doesn't sink into it.
        var point = Onto(root, 1.01f);
        for (int i = 0; i < Steps; i++)
        {
            // Stored before the point moves on, so the first entry is the root.
            way[i] = point;
            // Hanging hair has its full volume after a third of its way and keeps it. Short hair
            // rises in the middle and comes back close to the head at the tip.
            float share = (i + 1f) / Steps, rise = cut.Bottom > 0 ? MathF.Min(1, share * 3) : MathF.Sin(MathF.Min(1, 0.15f + share * 0.8f) * MathF.PI);
            if (cut.IsTied)
            {
                // Around the head, not through the face.
                var aside = new Vector3((root.X >= 0 ? 1 : -1) * 80, Math.Min(-30, Knot.Y), -10);
                // A straight line to the knot, which Onto bends around the skull. For front roots
                // and a low knot that line would cross the face, so a curve past the temple
                // replaces it.
                var straight = Vector3.Lerp(root, Knot, share);
                if (root.Z > 0 && Knot.Y > -60)
                    straight = Vector3.Lerp(Vector3.Lerp(root, aside, share), Vector3.Lerp(aside, Knot, share), share);
                // Once a step lands too far behind, point keeps its last visible place and the
                // remaining entries repeat it.
                var next = Onto(straight, 1.01f + cut.Volume * MathF.Sin(share * MathF.PI));
                // The rest of its way lies behind the head.
                if (_head.InView(next).Z > -34)
                    point = next;
                continue;
            }
            // Flow gives only a direction, and each step covers an eighth of the length. A fringe
            // stops moving down at -47, which leaves the eyes free.
            if (!IsFringe(root) || point.Y < -47)
                point += Vector3.Normalize(Flow(point, root)) * length / Steps;
            // Under headgear the hair is pressed flat above -40. A quiff gets up to 0.24 more over
            // the forehead.
            float volume = _isCovered && point.Y < -40 ? 0.01f : cut.Volume * rise + (_look.Hair == Hair.Quiff && root.Z > 30 ? 0.24f * MathF.Sin(share * MathF.PI * 0.8f) : 0);
            if (_look.Hair == Hair.Crest)
                point = Onto(point, 1 + 0.55f * share);
            else if (point.Y < EarHeight)
                point = Onto(point, 1 + volume);
            else
                point += new Vector3(MathF.Sin(wave + i * 1.5f) * cut.Wave, 0, 0);
        }
        return way;
    }

    /// <summary>
    /// Roots at the front, near the middle and high up; the rest of that style is combed like other
    /// loose hair.
    /// </summary>
    private bool IsFringe(Vector3 root) => _look.Hair == Hair.Fringe && root.Z > 34 && MathF.Abs(root.X) < 50 && root.Y < -66;

    /// <summary>Where the hair is combed to.</summary>
    private Vector3 Flow(Vector3 point, Vector3 root)
    {
        float side = root.X >= 0 ? 1 : -1;
        // Below the ears the head no longer guides the hair. A bob and a fringe turn inwards;
        // longer hair draws in down to 80, spreads over the shoulders down to 130, and then falls
        // almost straight.
        if (point.Y >= EarHeight)
            return _look.Hair is Hair.Bob or Hair.Fringe ? new Vector3(-side * 0.10f, 1,
                0.12f) : new Vector3(side * (point.Y < 80 ? -0.10f : point.Y < 130 ? 0.35f : -0.05f), 1, 0.05f);
        // Comb scales the result to length 1, so only the ratios between the three numbers matter.
        switch (_look.Hair)
        {
            case Hair.Swept or Hair.Quiff:
                return new Vector3(0.25f * side * (1 - MathF.Abs(root.Z) / 110), root.Z > 20 ? -0.1f : 0.35f, -1);
            case Hair.Ring:
                return new Vector3(0, 0.6f, -1);
            case Hair.Crop:
                return new Vector3(0.35f + 0.6f * (Next() - 0.5f), 0.5f, (root.Z > -20 ? 0.8f : 0.1f) + 0.6f * (Next() - 0.5f));
            case Hair.Tousled:
                return new Vector3(Next() * 2 - 0.6f, Next() * 1.4f - 0.3f, Next() * 1.6f - 0.5f);
            case Hair.Crest:
                return new Vector3(0, -0.6f, -0.5f);
            // Other roots of this style fail the condition and reach the default.
            case Hair.Fringe when IsFringe(root):
                return new Vector3(0.12f, 1, 0.5f);
            case Hair.Parted:
                return new Vector3(root.X > -26 ? 1 : -1, 0.45f, -0.35f);
            default:
                // From the parting to both sides, and around the face.
                float part = root.X > 14 * NearSide ? 1 : -1;
                // In front the hair goes sideways and back, which keeps it off the face; further
                // behind it mostly falls.
                return point.Z > 26 ? new Vector3(part, 0.55f, -0.65f) : new Vector3(part * 0.35f, 1, root.Z > 0 ? -0.05f : -0.15f);
        }
    }

    private void Curl(float volume, float receding)
    {
        for (int i = 0; i < 520; i++)
        {
            // Random places and not the even spiral of Grow, so that curls overlap in clumps.
            float height = 2 * Next() - 1, around = Next() * MathF.Tau, ring = MathF.Sqrt(1 - height * height);
            var root = s_middle + new Vector3(ring * MathF.Sin(around), height, ring * MathF.Cos(around)) * s_radii;
            // Lets curls reach 4 below the hairline, but keeps them off the front half below -26,
            // where the face is.
            if (root.Y > HairlineAt(root, receding) + 4 || root is { Y: > -26, Z: > 0 } || _isCovered && root.Y < -58)
                continue;
            // In front it is thick down to the hairline.
            var place = Onto(root, _isCovered ? 1.05f : root.Z > 30 ? float.Lerp(1.04f, volume, Next()) : volume * (0.86f + 0.14f * Next()));
            // Pushing a curl outwards also moves it down where it sits below the middle, so its
            // height is limited again here.
            if (root.Z > 20)
                place.Y = Math.Min(place.Y, HairlineAt(root, receding) + 6);
            // Four points, 1.1 radians apart, make an arc of a little more than half a circle, 9
            // to 11 in radius.
            float start = Next() * MathF.Tau, size = 9 + 2 * Next();
            var curl = Enumerable.Range(0, 4).Select(step => place + size * new Vector3(MathF.Cos(start + step * 1.1f), MathF.Sin(start + step * 1.1f), 0)).ToArray();
            float depth = _head.InView(place).Z;
            // Sorted by depth, so the nearest curls come last and lie on top. Curls never count as
            // long, and so they go to PaintNape or Paint.
            _locks.Add(new Lock(curl, 11, 0.25f, depth, depth < -20 || root is { Y: > EarHeight, Z: < 0 }, false));
        }
    }

    private void Draw(IEnumerable<Lock> locks)
    {
        // The lowest Order goes first and the highest ends on top.
        foreach (var hair in locks.OrderBy(static hair => hair.Order))
        {
            var way = hair.Way.Select(_head.Project).ToArray();
            // The light at the middle of the lock stands for all of it. Up to 0.16 either way sets
            // neighbours apart, or they would melt into one surface.
            float light = Light(hair.Way[hair.Way.Length / 2]) + 0.32f * Next() - 0.16f;
            Strand(way, hair.Width, hair.End, light);
            // The bead sits on the last stretch of the lock, on about four in ten of those that
            // reach below 60.
            if (_look.Hair == Hair.Locs && hair.Way[^1].Y > 60 && Next() < 0.4f)
                Bead(way[^2], way[^1], hair.Width);
        }
    }

    private void Bead(SKPoint from, SKPoint to, float width)
    {
        using var bead = Stroke(width * 1.05f, 0.5f, 1, new SKPoint(float.Lerp(from.X, to.X, 0.2f), float.Lerp(from.Y, to.Y, 0.2f)),
            new SKPoint(float.Lerp(from.X, to.X, 0.7f), float.Lerp(from.Y, to.Y, 0.7f)));
        _brush.Fill(bead, _look.Trim);
        using var shade = bead.Strip(-width * 0.5f, 0);
        _brush.Fill(shade, _look.Trim.Shaded(), 0.7f);
    }

    private void Strand(SKPoint[] way, float width, float end, float light)
    {
        // Two ramps that meet in the plain tint at 0.35: from -0.15 up the dark tone turns into
        // it, and from there it brightens until 0.95. A light of 0.1 gives an even mix of dark and
        // tint.
        var tone = light < 0.35f ? _dark.Mixed(_look.Tint, Math.Clamp((light + 0.15f) / 0.5f, 0, 1)) : _look.Tint.Mixed(_lit, Math.Clamp((light - 0.35f) / 0.6f, 0, 1));
        using (var under = Stroke(width, 0.42f, end, way))
            _brush.Fill(under, tone.Times(_look.Hair == Hair.Locs ? 0.45f : width < 11 ? 0.84f : 0.68f));
        // Narrower than the stroke beneath and moved up and left, so a dark edge remains on the
        // lower right and separates the locks.
        using (var main = Stroke(width * 0.74f, 0.42f, end, Moved(-width * 0.10f)))
            _brush.Fill(main, tone);
        if (light > 0.25f)
        {
            using var shine = Stroke(width * 0.26f, 0.4f, 0, Moved(-width * 0.16f));
            _brush.Fill(shine, tone.Mixed(_skin.High, 0.28f), Math.Min(1, light));
        }

        // A negative value moves the points up and to the left, towards the light.
        SKPoint[] Moved(float by) => [.. way.Select(point => new SKPoint(point.X + by, point.Y + by * 0.7f))];
    }

    private float Light(Vector3 point)
    {
        // Dividing by the radii gives the direction as on a ball. It is turned into the viewer's
        // frame because the light stays put when the head turns.
        var outwards = _head.InView((point - s_middle) / s_radii);
        return Vector3.Dot(outwards / Math.Max(0.01f, outwards.Length()), s_light);
    }

    private void Bun()
    {
        var middle = _head.Project(0, -134, -44);
        _brush.Rimmed(s_short, _rim, 4, 0.9f, () =>
        {
            for (int i = 0; i < 34; i++)
            {
                // Each turn lies further in, from 34 down to about 4.5, so later strands cover the
                // inner ends of earlier ones and the bun winds up.
                float angle = i * 0.72f, reach = 34 * (1 - i / 38f);
                SKPoint At(float turn) => new(middle.X + reach * 1.12f * MathF.Cos(angle + turn), middle.Y + reach * 0.95f * MathF.Sin(angle + turn));
                // The strand spans 1.8 radians, so its light is taken at the middle, 0.9:
                // brightest at the upper left.
                Strand([At(0), At(0.6f), At(1.2f), At(1.8f)], 18, 0.1f, -MathF.Cos(angle + 0.9f) * 0.5f - MathF.Sin(angle + 0.9f) * 0.4f + 0.15f);
            }
        });
    }

    private void Tail()
    {
        for (int i = 0; i < 16; i++)
        {
            // Fans the strands out on the side that is seen, from 20 to 65, so that the tail shows
            // beside the neck.
            float out0 = NearSide * (20 + i * 3);
            Strand([_head.Project(0, -72, -98), _head.Project(out0 * 1.1f, -92 + Next() * 14, -122), _head.Project(out0 * 1.5f, 0, -118),
                _head.Project(out0 * 1.3f + NearSide * 10 * Next(), 130 + 30 * Next(), -96)],
                19, 0, 0.1f + 0.4f * Next());
        }
    }

    private void Braid(int side)
    {
        var start = _head.Project(side * 74, 36, -20);
        using var way = Open(start, new(start.X + side * 12, start.Y + 80), new(start.X + side * 6, start.Y + 160), new(start.X - side * 10, start.Y + 240));
        using var measure = new SKPathMeasure(way);
        const int Plaits = 17;
        _brush.Rimmed(s_all, _rim, 4, 0.8f, () =>
        {
            for (int i = 0; i < Plaits; i++)
            {
                measure.GetPositionAndTangent(measure.Length * i / Plaits, out var place, out var along);
                // The plaits alternate between the two sides, and shrink from 17 to about 12
                // towards the end.
                float turn = i % 2 == 0 ? 1 : -1, size = 17 - i * 0.3f;
                // Turns a place given along and across the braid into a point on the canvas, so
                // that each plait follows the curve. A plait reaches 25 down while the next starts
                // about 14 on, and so covers its tail.
                SKPoint At(float down, float across) => new(place.X + along.X * down - along.Y * across, place.Y + along.Y * down + along.X * across);
                using var plait = Closed(At(-4, turn * size), At(9, turn * size * 0.95f), At(25, -turn * 2), At(20, -turn * 9), At(4, -turn * 2));
                using var inside = Closed(At(-3, turn * (size - 2)), At(8, turn * (size - 3)), At(21, -turn * 2), At(16, -turn * 7), At(4, 0));
                using var shine = Stroke(3, At(0, turn * (size - 5)), At(8, turn * (size - 7)), At(16, -turn * 2));
                _brush.Fill(plait, _look.Tint.Times(0.5f));
                _brush.Fill(inside, turn > 0 ? _look.Tint.Mixed(_lit, 0.5f) : _look.Tint.Mixed(_dark, 0.15f));
                _brush.Fill(shine, _lit.Mixed(_skin.High, 0.4f), 0.8f);
            }
        });
    }

    /// <summary>
    /// Moves the shared Random on by one, so an added or dropped call changes all the hair after
    /// it.
    /// </summary>
    private float Next() => (float)_random.NextDouble();

    /// <param name="Bottom">Where loose hair ends.</param>
    /// <param name="Volume">How far it stands out, as a share of the head.</param>
    /// <param name="End">How blunt its locks are.</param>
    private sealed record Cut(int Count, float Width, float Length, float Volume, float Bottom = 0, float End = 0, float Wave = 0)
    {
        public bool IsTied => Length == 0 && Bottom == 0;
    }

    /// <summary>
    /// Way is in the space of the head and is projected only when drawn. Order counts only among
    /// the locks of one Draw.
    /// </summary>
    private sealed record Lock(Vector3[] Way, float Width, float End, float Order, bool IsBehind, bool IsLong);
}
