/*
 * Collapses edges of a triangle net to get along with fewer points, without moving those that
 * stay. The constructor builds the net from a TerritoryAreas: the triangles and border edges at
 * each point, and the first borders of each side as a yardstick. Thin then takes out points in
 * rounds: TryFindHeir seeks a neighbour to take over a point's triangles, StaysInPlace and
 * ErrorWithout judge the change, and Remove carries it out. At the end Thin writes the result into
 * the same TerritoryAreas. The net lives on between calls, so a later call goes on from the
 * thinned state.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Orvex.ContentPacker.Territories;

/// <summary>
/// The triangles and borders of all territories, from which points can be taken out where that hardly shows: a border stays where it was but for a small
/// distance, and so does the light that falls into a territory from its borders. Neighbours keep their common corners.
/// </summary>
internal sealed class TerritoryNet
{
    /// <summary>How far a border shines, as in the shader "territory".</summary>
    private const float Glow = 46;

    /// <summary>The least share of a triangle's area in the square over its longest side: slivers are drawn badly.</summary>
    private const float Thinnest = 0.08f;

    private readonly TerritoryAreas _areas;
    private readonly HashSet<Face> _faces = [];
    /// <summary>
    /// Indexed by the number of the point in areas.Points. An empty list means that the point is
    /// gone, or that no triangle used it.
    /// </summary>
    private readonly List<Face>[] _around;
    /// <summary>
    /// Each edge stands in two lists, one for either end. A point without an entry lies within a
    /// territory, and one with two edges lies along a border.
    /// </summary>
    private readonly Dictionary<int, List<Edge>> _along = [];

    /// <summary>The borders of each side as they were, by who is beyond.</summary>
    private readonly Dictionary<int, BorderPiece[][]> _lights;
    /// <summary>
    /// Filled on demand and never cleared, which is right only as long as points keep their places
    /// and _lights stays as it was made.
    /// </summary>
    private readonly Dictionary<(int, int), float[]> _distances = [];

    public TerritoryNet(TerritoryAreas areas)
    {
        _areas = areas;
        _around = areas.Points.Select(static _ => new List<Face>()).ToArray();
        for (int side = 0; side < areas.Triangles.Length; side++)
        {
            foreach (int[] corners in areas.Triangles[side].Chunk(3))
            {
                var face = new Face(side, corners);
                _faces.Add(face);
                foreach (int corner in corners)
                    _around[corner].Add(face);
            }
        }

        foreach (var piece in areas.Borders)
            Join(new Edge(piece, []));
        // ToArray copies the pieces before Thin clears areas.Borders, so every later error is
        // measured against the first borders.
        _lights = Enumerable.Range(0, areas.Triangles.Length).ToDictionary(static side => side,
            side => areas.Borders.Where(piece => piece.Touches(side)).GroupBy(piece => piece.Beyond(side)).Select(static border => border.ToArray()).ToArray());
    }

    /// <param name="distance">How far a border may move.</param>
    /// <param name="light">How much of the light at a border may be missing somewhere, or be too much.</param>
    public void Thin(float distance, float light)
    {
        var left = Enumerable.Range(0, _around.Length).Where(point => _around[point].Count > 0).ToList();
        while (left.Count > 0)
        {
            // What lies side by side goes in different rounds, so that the rest is spread evenly.
            var touched = new HashSet<int>();
            foreach (int point in left)
            {
                if (touched.Contains(point) || !TryFindHeir(point, distance, light, out int heir))
                    continue;

                // This has to come before Remove, which empties _around[point]. The heir is among
                // these corners, so it can't go in the same round.
                touched.UnionWith(_around[point].SelectMany(static face => face.Corners));
                Remove(point, heir);
            }
            // Only points near a change are tried again, sorted so that the order of a hash set
            // has no say. A round without a removal leaves nothing here and ends the loop.
            left = touched.Where(point => _around[point].Count > 0).Order().ToList();
        }

        _areas.Borders.Clear();
        // Both ends list the same edge, so Distinct is what keeps each piece from being written
        // twice.
        _areas.Borders.AddRange(_along.Values.SelectMany(static edges => edges).Distinct().Select(static edge => edge.Piece));
        for (int side = 0; side < _areas.Triangles.Length; side++)
        {
            _areas.Triangles[side].Clear();
            _areas.Triangles[side].AddRange(_faces.Where(face => face.Side == side).SelectMany(static face => face.Corners));
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private bool TryFindHeir(int point, float distance, float light, out int heir)
    {
        var edges = _along.GetValueOrDefault(point);
        heir = -1;
        // Where borders meet or end the point has to stay, for Remove can only join two edges into
        // one.
        if (edges is { Count: not 2 })
            return false;

        // A border point may only go to the next point along its border; one within may go to any
        // neighbour. The first that passes is taken, not the best. The default is -1 because 0 is
        // the number of a point.
        heir = (edges is null ? _around[point].SelectMany(static face => face.Corners).Where(corner => corner != point).Distinct() : edges.Select(edge => edge.Beyond(point)))
            .FirstOrDefault(next => (edges is null || StaysInPlace(point, next, edges, distance)) && ErrorWithout(point, next) < light, -1);
        return heir >= 0;
    }

    private bool StaysInPlace(int point, int heir, List<Edge> edges, float distance)
    {
        // If heir and other were joined already, a ring of three would collapse into two edges
        // between the same points. Passed holds the points that these edges lost earlier, so the
        // limit is for the whole drift from the first border and not for the last step alone.
        int other = edges.Select(edge => edge.Beyond(point)).First(next => next != heir);
        return !_along[other].Exists(edge => edge.Beyond(other) == heir)
            && edges.SelectMany(static edge => edge.Passed).Append(point).All(passed => TerritoryAreas.Distance(_areas.Points[passed], _areas.Points[heir], _areas.Points[other]) < distance);
    }

    /// <summary>The most by which the light differs anywhere, when all triangles of a point go to its neighbour; infinite when they can't.</summary>
    private float ErrorWithout(int point, int heir)
    {
        var (near, far) = (NeighboursOf(point), NeighboursOf(heir));
        near.IntersectWith(far);
        // Each triangle on the edge between the two gives one common neighbour. A further common
        // neighbour without such a triangle would make the net fold onto itself when the edge
        // collapses.
        if (near.Count != _around[point].Count(face => face.Corners.Contains(heir)))
            return float.PositiveInfinity;

        var left = new List<(Face Old, int[] Corners)>();
        foreach (var face in _around[point])
        {
            if (face.Corners.Contains(heir))
                continue;

            int[] corners = Array.ConvertAll(face.Corners, corner => corner == point ? heir : corner);
            // The old sign turns the value negative when a triangle flips over, so this one test
            // refuses both flipped triangles and slivers.
            if (ShapeOf(corners) * MathF.Sign(ShapeOf(face.Corners)) < Thinnest)
                return float.PositiveInfinity;
            left.Add((face, corners));
        }

        float most = 0;
        foreach (var side in _around[point].GroupBy(static face => face.Side))
        {
            var faces = left.Where(entry => entry.Old.Side == side.Key).Select(static entry => entry.Corners).ToList();
            // Every side has to keep a triangle here, since Remove needs one to put the lost
            // points of that side into.
            if (faces.Count == 0)
                return float.PositiveInfinity;
            foreach (int gone in side.SelectMany(static face => face.Gone).Append(point))
                most = MathF.Max(most, ErrorAt(gone, side.Key, faces));
        }
        return most;
    }

    private HashSet<int> NeighboursOf(int point) => _around[point].SelectMany(static face => face.Corners).Where(corner => corner != point).ToHashSet();

    private float ShapeOf(int[] corners)
    {
        var (a, b, c) = (_areas.Points[corners[0]], _areas.Points[corners[1]], _areas.Points[corners[2]]);
        float longest = MathF.Max((b - a).LengthSquared(), MathF.Max((c - b).LengthSquared(), (a - c).LengthSquared()));
        // Cross is twice the area, so this is the height over the longest side as a share of that
        // side, negative for the other winding. Legs of 1 at a right angle give 1 / 2 = 0.5. The
        // lower limit avoids a division by zero when all corners coincide.
        return Cross(b - a, c - a) / MathF.Max(longest, 1e-6f);
    }

    private float ErrorAt(int gone, int side, List<int[]> faces)
    {
        // Takes the triangle that holds the place or, when it lies outside all of them, the one it
        // is least outside of.
        var (face, shares) = faces.Select(face => (face, Shares: SharesOf(_areas.Points[gone], face))).MaxBy(static entry => Inside(entry.Shares));
        float[] own = DistancesAt(gone, side), a = DistancesAt(face[0], side), b = DistancesAt(face[1], side), c = DistancesAt(face[2], side);
        // First the nearest border counts, then each border alone. All four arrays follow the
        // order of _lights[side], so i means the same border in each.
        float most = ErrorOf(own.Min(), shares, a.Min(), b.Min(), c.Min());
        for (int i = 0; i < own.Length; i++)
            most = MathF.Max(most, ErrorOf(own[i], shares, a[i], b[i], c[i]));
        return most;
    }

    /// <summary>
    /// Light fades as exp(-distance / 46). A true distance of 0 against 10 between the corners
    /// gives 1 - 0.80 = 0.20, while 100 against 110 gives only 0.02: errors weigh most at the
    /// border. Outside a triangle the weighted distance can fall below 0, hence the Max.
    /// </summary>
    private static float ErrorOf(float own, Vector3 shares, float a, float b, float c) =>
        MathF.Abs(MathF.Exp(-own / Glow) - MathF.Exp(-MathF.Max(Vector3.Dot(shares, new Vector3(a, b, c)), 0) / Glow));

    /// <summary>The smallest share, which is below 0 for a place that lies outside.</summary>
    private static float Inside(Vector3 shares) => MathF.Min(shares.X, MathF.Min(shares.Y, shares.Z));

    private Vector3 SharesOf(Vector2 place, int[] corners)
    {
        var (a, b, c) = (_areas.Points[corners[0]], _areas.Points[corners[1]], _areas.Points[corners[2]]);
        float all = Cross(b - a, c - a), ofB = Cross(place - a, c - a) / all, ofC = Cross(b - a, place - a) / all;
        return new Vector3(1 - ofB - ofC, ofB, ofC);
    }

    private float[] DistancesAt(int point, int side) => _distances.TryGetValue((point, side), out var known) ? known : _distances[(point, side)] = Array.ConvertAll(_lights[side],
        border => border.Min(piece => TerritoryAreas.Distance(_areas.Points[point], _areas.Points[piece.From], _areas.Points[piece.To])));

    private void Remove(int point, int heir)
    {
        // Collected into a list first, because the loop below clears Gone on the very faces it is
        // read from.
        var gone = _around[point].SelectMany(face => face.Gone.Append(point).Select(passed => (face.Side, Point: passed))).Distinct().ToList();
        var left = new List<Face>();
        foreach (var face in _around[point])
        {
            face.Gone.Clear();
            if (face.Corners.Contains(heir))
            {
                foreach (int corner in face.Corners.Where(corner => corner != point))
                    _around[corner].Remove(face);
                _faces.Remove(face);
            }
            else
            {
                face.Corners = Array.ConvertAll(face.Corners, corner => corner == point ? heir : corner);
                _around[heir].Add(face);
                left.Add(face);
            }
        }

        // A lost point goes to the best remaining triangle of its own side, where ErrorWithout
        // will find it again. The result isn't null because ErrorWithout refused heirs that leave
        // a side without triangles.
        foreach (var (side, passed) in gone)
            left.Where(face => face.Side == side).MaxBy(face => Inside(SharesOf(_areas.Points[passed], face.Corners)))!.Gone.Add(passed);
        _around[point].Clear();

        if (_along.Remove(point, out var edges))
        {
            var from = edges.Find(edge => edge.Beyond(point) != heir)!;
            var to = edges.Find(edge => edge.Beyond(point) == heir)!;
            int other = from.Beyond(point);
            _along[other].Remove(from);
            _along[heir].Remove(to);
            // Turned when needed so that the piece starts at other; then only its To has to change
            // for it to end at heir, and Left and Right still fit its direction.
            var piece = from.Piece.From == other ? from.Piece : from.Piece.Turned;
            Join(new Edge(piece with { To = heir }, [.. from.Passed, .. to.Passed, point]));
        }
    }

    private void Join(Edge edge)
    {
        foreach (int end in (int[])[edge.Piece.From, edge.Piece.To])
        {
            if (!_along.TryGetValue(end, out var edges))
                _along[end] = edges = [];
            edges.Add(edge);
        }
    }

    /// <summary>
    /// A class and not a record: _faces and the lists find a face by reference, so its Corners may
    /// change while it is in them.
    /// </summary>
    private sealed class Face(int side, int[] corners)
    {
        public int Side => side;

        public int[] Corners { get; set; } = corners;

        /// <summary>Points that were taken out and lay here.</summary>
        public List<int> Gone { get; set; } = [];
    }

    private sealed record Edge(BorderPiece Piece, List<int> Passed)
    {
        public int Beyond(int point) => Piece.From == point ? Piece.To : Piece.From;
    }
}
