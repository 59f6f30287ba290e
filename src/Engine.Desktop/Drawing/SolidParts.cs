using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Where in the window's picture something solid was drawn. Only there are hard edges, and to look for them everywhere takes long where the
/// processor draws.
/// </summary>
internal sealed class SolidParts : IDisposable
{
    /// <summary>The edge of a part, in pixels.</summary>
    private const int Size = 32;

    private readonly Mesh mesh = new() { Name = "solid parts" };
    private bool[] parts = [];
    private int columns;
    private int rows;
    private Vector2 picture;

    public bool Any { get; private set; }

    public void Begin(int width, int height)
    {
        (picture, columns, rows) = (new Vector2(width, height), (width + Size - 1) / Size, (height + Size - 1) / Size);
        if (parts.Length != columns * rows)
        {
            parts = new bool[columns * rows];
        }

        Array.Clear(parts);
        Any = false;
    }

    /// <param name="view">The share of the picture that the camera draws.</param>
    public void Add(in Bounds box, in Matrix4x4 viewProjection, in Rect view)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < 8; i++)
        {
            var side = new Vector3(i & 1, i >> 1 & 1, i >> 2) - new Vector3(0.5f);
            var corner = Vector4.Transform(box.Center + box.Size * side, viewProjection);
            if (corner.W <= 1e-4f)
            {
                // The part reaches behind the eye.
                (min, max) = (-Vector2.One, Vector2.One);
                break;
            }

            var at = new Vector2(corner.X, corner.Y) / corner.W;
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }

        Mark(ToPixels(min, view) - Vector2.One, ToPixels(max, view) + Vector2.One);
    }

    /// <summary>Rectangles that cover the parts, from -1 to 1. To be asked once a picture.</summary>
    public Mesh Build()
    {
        mesh.Clear();
        for (var at = 0; at < parts.Length; at++)
        {
            if (parts[at])
            {
                Cover(at % columns, at / columns);
            }
        }

        mesh.Apply(measure: false);
        return mesh;
    }

    public void Dispose() => EngineObject.DestroyNow(mesh);

    private Vector2 ToPixels(Vector2 at, in Rect view) => (view.Min + (Vector2.Clamp(at, -Vector2.One, Vector2.One) + Vector2.One) / 2 * view.Size) * picture;

    private void Mark(Vector2 min, Vector2 max)
    {
        Any = true;
        var (left, right) = (Math.Max(0, (int)min.X / Size), Math.Min(columns - 1, (int)max.X / Size));
        for (var row = Math.Max(0, (int)min.Y / Size); row <= Math.Min(rows - 1, (int)max.Y / Size); row++)
        {
            Array.Fill(parts, true, row * columns + left, right - left + 1);
        }
    }

    /// <summary>Takes the largest rectangle that goes right from a part and then down from there.</summary>
    private void Cover(int left, int top)
    {
        var (right, bottom) = (left, top);
        while (right < columns && parts[top * columns + right])
        {
            right++;
        }

        while (bottom < rows && !parts.AsSpan(bottom * columns + left, right - left).Contains(false))
        {
            Array.Fill(parts, false, bottom * columns + left, right - left);
            bottom++;
        }

        var min = new Vector2(left, top) * Size / picture * 2 - Vector2.One;
        var max = Vector2.Min(new Vector2(right, bottom) * Size / picture, Vector2.One) * 2 - Vector2.One;
        var first = mesh.Positions.Count;
        // As spans: arrays would be garbage in each picture.
        mesh.Positions.AddRange((ReadOnlySpan<Vector3>)[new(min, 0), new(min.X, max.Y, 0), new(max, 0), new(max.X, min.Y, 0)]);
        mesh.Triangles.AddRange((ReadOnlySpan<int>)[first, first + 1, first + 2, first, first + 2, first + 3]);
    }
}
