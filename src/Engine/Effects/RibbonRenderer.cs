/*
 * Builds a flat band along a list of points that subclasses fill. AddTo walks the points in their
 * own space, adds a pair of corners across the band at each one and joins it to the pair before.
 * Width, colour and texture coordinate follow from the distance covered so far, so Length must
 * measure the same path that AddTo walks.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A band through points that always shows its face to the camera.</summary>
public abstract class RibbonRenderer : MadeRenderer
{
    [Stored] private float width = 0.1f;
    [Stored] private Curve widthOverLength = Curve.Constant(1);
    [Stored] private Gradient colorOverLength = new(Color.White, Color.White);

    /// <summary>Units after which the picture repeats; 0 stretches it over the whole length.</summary>
    [Stored] private float tileLength;
    private readonly List<Vector3> points = [];

    public float Width { get => width; set => width = value; }

    public Curve WidthOverLength { get => widthOverLength; set => widthOverLength = value; }

    public Gradient ColorOverLength { get => colorOverLength; set => colorOverLength = value; }

    /// <summary>In <see cref="MadeRenderer.Space"/>.</summary>
    protected List<Vector3> Points => points;

    protected virtual bool IsClosed => false;

    public override Bounds Bounds
    {
        get
        {
            if (points.Count == 0)
            {
                return new(Transform.Position, default);
            }

            var bounds = new Bounds(points[0], default);
            foreach (var p in points)
            {
                bounds = bounds.Including(p);
            }

            // Adding the width to the size leaves half a width on each side, as the band reaches
            // that far from its points.
            return (bounds with { Size = bounds.Size + new Vector3(width) }).Transformed(Space);
        }
    }

    public override void AddTo(Mesh mesh, Camera camera)
    {
        if (points.Count < 2)
        {
            return;
        }

        var space = Space;
        // The points aren't in world space, so the camera is brought to them; only finished
        // corners go to the world.
        Matrix4x4.Invert(space, out var toOwn);
        var eye = Vector3.Transform(camera.Transform.Position, toOwn);
        var ahead = Vector3.TransformNormal(camera.Transform.Forward, toOwn);
        var first = mesh.Positions.Count;
        var total = Length();
        // A closed band visits its first point twice, because the end needs corners of its own
        // with a share of 1 instead of 0.
        var count = IsClosed ? points.Count + 1 : points.Count;
        var (done, side) = (0f, Vector3.Zero);
        for (var i = 0; i < count; i++)
        {
            var at = points[i % points.Count];
            done += i == 0 ? 0 : Vector3.Distance(at, points[i - 1]);
            // Taking the direction from both neighbours halves the bend at a corner. At an open
            // end At repeats the end point, so the only segment there decides.
            var way = At(i + 1) - At(i - 1);
            // In perspective the line of sight differs from point to point; in an orthographic
            // view it is the same everywhere.
            var across = Vector3.Cross(way, camera.Orthographic ? ahead : at - eye);
            // Seen from its end a band has no side; it keeps the last one.
            side = across.LengthSquared() > 1e-12f ? Vector3.Normalize(across) : side;
            // Points that all lie in one place have no length, and the share stays 0.
            var share = total > 0 ? done / total : 0;
            var half = side * (width * widthOverLength.At(share) / 2);
            var color = colorOverLength.At(share);
            var u = tileLength > 0 ? done / tileLength : share;
            Add(mesh, Vector3.Transform(at - half, space), new(u, 0, 0, 0), color);
            Add(mesh, Vector3.Transform(at + half, space), new(u, 1, 0, 0), color);
            if (i > 0)
            {
                // Index of this pair's first corner. For the second point of an empty mesh it is
                // 2, which joins 0, 1, 3 and 2 around the face.
                var last = first + i * 2;
                Quads.Join(mesh, last - 2, last - 1, last + 1, last);
            }
        }
    }

    private Vector3 At(int i) => IsClosed ? points[(i + points.Count) % points.Count] : points[Math.Clamp(i, 0, points.Count - 1)];

    private float Length()
    {
        // Counts the closing piece from the last point to the first. Needs at least one point if
        // closed; AddTo returns earlier with fewer than two.
        var length = IsClosed ? Vector3.Distance(points[^1], points[0]) : 0;
        for (var i = 1; i < points.Count; i++)
        {
            length += Vector3.Distance(points[i - 1], points[i]);
        }

        return length;
    }

    private static void Add(Mesh mesh, Vector3 place, Vector4 uv, Color color)
    {
        mesh.Positions.Add(place);
        mesh.Uv[0].Add(uv);
        mesh.Colors.Add(color);
    }
}
