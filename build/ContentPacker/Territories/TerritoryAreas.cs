using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Orvex.ContentPacker.Territories;

/// <summary>A star of the map. Its owner is the number of its territory, or -1.</summary>
internal readonly record struct Star(Vector2 Place, int Territory);

/// <summary>A short piece of a border, with one side on its left and the other on its right.</summary>
internal readonly record struct BorderPiece(int From, int To, int Left, int Right)
{
    public BorderPiece Turned => new(To, From, Right, Left);

    public bool Touches(int territory) => Left == territory || Right == territory;

    public int Beyond(int territory) => Left == territory ? Right : Left;
}

/// <summary>
/// Parts the map among territories: each place belongs to whose stars are nearest, and to nobody where space is empty. A net of triangles is laid over
/// the map and cut along the borders, so that neighbours share their corners and no gap can open between them.
/// </summary>
internal sealed class TerritoryAreas
{
    public const int Nobody = -1;

    /// <summary>The distance between the points of the net.</summary>
    private const float Step = 30;

    /// <summary>How far a territory reaches into empty space.</summary>
    private const float Reach = 158;

    /// <summary>The distance over which borders are rounded.</summary>
    private const float Softness = 17;

    /// <summary>Stars farther than this don't matter.</summary>
    private const float Farthest = 420;

    /// <summary>A border keeps this share of a step away from the net's points, or slivers would come of it.</summary>
    private const float Margin = 0.16f;
    private const int Smoothings = 6;

    /// <summary>The smallest gap that stays free, in points of the net. Any free star has more of them around it.</summary>
    private const int SmallestGap = 14;

    private readonly Star[] _stars;
    private readonly int _territories;
    private readonly int _columns;
    private readonly float[][] _pulls;
    private readonly Dictionary<(int, int), int> _crossings = [];

    public TerritoryAreas(IEnumerable<Star> stars, int territories)
    {
        _stars = stars.ToArray();
        _territories = territories;
        Triangles = Enumerable.Range(0, territories).Select(static _ => new List<int>()).ToArray();

        var own = _stars.Where(static star => star.Territory != Nobody).Select(static star => star.Place).ToList();
        var room = new Vector2(Reach + 4 * Step);
        var (from, to) = (own.Aggregate(Vector2.Min) - room, own.Aggregate(Vector2.Max) + room);
        float height = Step * MathF.Sqrt(3) / 2;
        _columns = (int)((to.X - from.X) / Step) + 2;
        int rows = (int)((to.Y - from.Y) / height) + 2;
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < _columns; column++)
                Points.Add(from + new Vector2((column + (row & 1) * 0.5f) * Step, row * height));
        }

        _pulls = Points.AsParallel().AsOrdered().Select(PullsAt).ToArray();
        CloseGaps();
        for (int row = 0; row + 1 < rows; row++)
        {
            for (int column = 0; column + 1 < _columns; column++)
                Cut(row, column);
        }
        Smooth();
    }

    /// <summary>The points of the net, and then the corners of borders.</summary>
    public List<Vector2> Points { get; } = [];

    /// <summary>Three points each, for each territory.</summary>
    public List<int>[] Triangles { get; }

    public List<BorderPiece> Borders { get; } = [];

    /// <summary>Points where three sides meet.</summary>
    public List<int> Meetings { get; } = [];

    /// <summary>How far a place is from a line between two others.</summary>
    public static float Distance(Vector2 place, Vector2 from, Vector2 to)
    {
        var way = to - from;
        return Vector2.Distance(place, from + Math.Clamp(Vector2.Dot(place - from, way) / Math.Max(way.LengthSquared(), 1e-6f), 0, 1) * way);
    }

    /// <summary>The outlines of a territory, each a ring that has it on its left.</summary>
    public IEnumerable<List<BorderPiece>> OutlinesOf(int territory)
    {
        var next = Borders.Where(piece => piece.Touches(territory)).Select(piece => piece.Left == territory ? piece : piece.Turned).ToDictionary(static piece => piece.From);
        while (next.Count > 0)
        {
            var ring = new List<BorderPiece>();
            for (int at = next.Keys.First(); next.Remove(at, out var piece); at = piece.To)
                ring.Add(piece);
            yield return ring;
        }
    }

    /// <summary>The borders between two sides, each as one line. It is closed when it ends where it begins.</summary>
    public IEnumerable<List<int>> LinesBetween(int left, int right)
    {
        var next = Borders.Where(piece => piece.Touches(left) && piece.Beyond(left) == right).Select(piece => piece.Left == left ? piece : piece.Turned).ToDictionary(static piece => piece.From);
        while (next.Count > 0)
        {
            var ends = next.Values.Select(static piece => piece.To).ToHashSet();
            int at = next.Keys.FirstOrDefault(start => !ends.Contains(start), next.Keys.First());
            var line = new List<int> { at };
            for (; next.Remove(at, out var piece); at = piece.To)
                line.Add(piece.To);
            yield return line;
        }
    }

    private static float Closeness(float distance) => MathF.Exp(-distance / Softness);

    /// <summary>How strongly each side draws a place to itself; the last one is nobody's.</summary>
    private float[] PullsAt(Vector2 place)
    {
        // Borders that nobody drew with a ruler.
        place += 15 * new Vector2(MathF.Sin(place.Y / 61 + 1) + MathF.Sin(place.Y / 27), MathF.Sin(place.X / 53 + 2) + MathF.Sin(place.X / 31));
        var pulls = new float[_territories + 1];
        pulls[^1] = Closeness(Reach);
        foreach (var star in _stars)
        {
            if (Vector2.Distance(star.Place, place) is < Farthest and var distance)
                pulls[star.Territory == Nobody ? _territories : star.Territory] += Closeness(distance);
        }
        return pulls;
    }

    /// <summary>Where territories meet, a spot of empty space between them belongs to the nearest.</summary>
    private void CloseGaps()
    {
        var seen = new HashSet<int>();
        for (int start = 0; start < _pulls.Length; start++)
        {
            if (SideOf(start) != Nobody || !seen.Add(start))
                continue;

            var gap = new List<int> { start };
            for (int i = 0; i < gap.Count; i++)
            {
                int odd = gap[i] / _columns & 1;
                foreach (int next in (int[])[gap[i] - 1, gap[i] + 1, gap[i] - _columns + odd, gap[i] - _columns + odd - 1, gap[i] + _columns + odd, gap[i] + _columns + odd - 1])
                {
                    if (next >= 0 && next < _pulls.Length && SideOf(next) == Nobody && seen.Add(next))
                        gap.Add(next);
                }
            }
            if (gap.Count < SmallestGap)
                gap.ForEach(point => _pulls[point][^1] = 0);
        }
    }

    private int SideOf(int point)
    {
        var pulls = _pulls[point];
        int side = Array.IndexOf(pulls, pulls.Max());
        return side == _territories ? Nobody : side;
    }

    private void Cut(int row, int column)
    {
        int a = row * _columns + column;
        var (b, c, d) = (a + 1, a + _columns, a + _columns + 1);
        if ((row & 1) == 0)
        {
            Cut(a, c, b);
            Cut(b, c, d);
        }
        else
        {
            Cut(a, c, d);
            Cut(a, d, b);
        }
    }

    private void Cut(int a, int b, int c)
    {
        var (sideA, sideB, sideC) = (SideOf(a), SideOf(b), SideOf(c));
        if (sideA == sideB && sideB == sideC)
            Add(sideA, a, b, c);
        else if (sideA == sideB)
            CutOff(c, a, b, sideC, sideA);
        else if (sideB == sideC)
            CutOff(a, b, c, sideA, sideB);
        else if (sideC == sideA)
            CutOff(b, c, a, sideB, sideC);
        else
            Part(a, b, c, sideA, sideB, sideC);
    }

    private void CutOff(int tip, int a, int b, int sideOfTip, int side)
    {
        var (toA, toB) = (CrossingOf(tip, a, sideOfTip, side), CrossingOf(tip, b, sideOfTip, side));
        Add(sideOfTip, tip, toA, toB);
        Add(side, toA, a, b);
        Add(side, toA, b, toB);
        AddBorder(toA, toB, sideOfTip, side, tip);
    }

    private void Part(int a, int b, int c, int sideA, int sideB, int sideC)
    {
        var (ab, bc, ca) = (CrossingOf(a, b, sideA, sideB), CrossingOf(b, c, sideB, sideC), CrossingOf(c, a, sideC, sideA));
        int middle = Points.Count;
        Points.Add((Points[ab] + Points[bc] + Points[ca]) / 3);
        Meetings.Add(middle);
        foreach (var (corner, before, after, side, next) in new[] { (a, ca, ab, sideA, sideB), (b, ab, bc, sideB, sideC), (c, bc, ca, sideC, sideA) })
        {
            Add(side, corner, after, middle);
            Add(side, corner, middle, before);
            AddBorder(after, middle, side, next, corner);
        }
    }

    private void Add(int side, int a, int b, int c)
    {
        if (side != Nobody)
            Triangles[side].AddRange([a, b, c]);
    }

    /// <param name="witness">A point on the side.</param>
    private void AddBorder(int from, int to, int side, int other, int witness)
    {
        var (way, there) = (Points[to] - Points[from], Points[witness] - Points[from]);
        bool isLeft = way.X * there.Y - way.Y * there.X > 0;
        Borders.Add(isLeft ? new BorderPiece(from, to, side, other) : new BorderPiece(from, to, other, side));
    }

    private int CrossingOf(int a, int b, int sideA, int sideB)
    {
        var key = a < b ? (a, b) : (b, a);
        if (_crossings.TryGetValue(key, out int known))
            return known;

        float lead = Lead(a, sideA, sideB), loss = Lead(b, sideB, sideA);
        float share = Math.Clamp(lead / Math.Max(lead + loss, 1e-6f), Margin, 1 - Margin);
        Points.Add(Vector2.Lerp(Points[a], Points[b], share));
        return _crossings[key] = Points.Count - 1;
    }

    private float Lead(int point, int side, int other) => MathF.Log(Pull(point, side) / MathF.Max(Pull(point, other), 1e-30f));

    private float Pull(int point, int side) => _pulls[point][side == Nobody ? _territories : side];

    /// <summary>The net leaves its mark on the borders; each corner moves towards its neighbours until that is gone.</summary>
    private void Smooth()
    {
        var neighbours = new Dictionary<int, List<int>>();
        foreach (var piece in Borders)
        {
            Of(piece.From).Add(piece.To);
            Of(piece.To).Add(piece.From);
        }
        for (int i = 0; i < Smoothings; i++)
        {
            foreach (var (point, place) in neighbours.Select(entry => (entry.Key, Place: entry.Value.Aggregate(Vector2.Zero, (sum, next) => sum + Points[next]) / entry.Value.Count)).ToList())
                Points[point] = Vector2.Lerp(Points[point], place, 0.5f);
        }

        List<int> Of(int point) => neighbours.TryGetValue(point, out var list) ? list : neighbours[point] = [];
    }
}
