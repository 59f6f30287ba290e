using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Orvex.ContentPacker.Hulls;

/// <summary>Fills the triangles of a mesh, nearest first to be seen, without a graphics card.</summary>
internal sealed class Raster(int width, int height)
{
    /// <summary>Points for each pixel, along both sides.</summary>
    private const int Fineness = 3;

    /// <summary>The share of the picture that stays free.</summary>
    private const float Margin = 0.04f;

    private readonly Vector4[] _points = new Vector4[width * height * Fineness * Fineness];
    private readonly float[] _depths = Enumerable.Repeat(float.MaxValue, width * height * Fineness * Fineness).ToArray();

    /// <summary>In points.</summary>
    public int Width { get; } = width * Fineness;

    public int Height { get; } = height * Fineness;

    /// <summary>Points for each length of 1 in the mesh.</summary>
    public float Scale { get; private set; }

    /// <summary>Where a mesh's places lie when it fills the picture.</summary>
    public Vector3[] Fit(IReadOnlyList<Vector3> mesh, IReadOnlyList<int> triangles, Quaternion view)
    {
        var places = mesh.Select(place => Vector3.Transform(place, view)).ToArray();
        var seen = triangles.Select(vertex => places[vertex]).ToArray();
        var (low, high) = (seen.Aggregate(Vector3.Min), seen.Aggregate(Vector3.Max));
        Scale = (1 - 2 * Margin) * Math.Min(Width / (high.X - low.X), Height / (high.Y - low.Y));
        return Array.ConvertAll(places, place =>
        {
            var fromMiddle = (place - (low + high) / 2) * Scale;
            return new Vector3(Width / 2f + fromMiddle.X, Height / 2f - fromMiddle.Y, fromMiddle.Z);
        });
    }

    /// <param name="light">What comes from a point, by the shares that the three corners have in it.</param>
    public void Fill(Vector3 a, Vector3 b, Vector3 c, Func<Vector3, Vector3> light)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
            return;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        int left = Math.Max(0, (int)low.X), right = Math.Min(Width - 1, (int)high.X);
        for (int y = Math.Max(0, (int)low.Y); y <= Math.Min(Height - 1, (int)high.Y); y++)
        {
            float down = y + 0.5f - a.Y, downB = down * (c.X - a.X), downC = (b.X - a.X) * down;
            for (int x = left; x <= right; x++)
            {
                float aside = x + 0.5f - a.X, areaB = aside * (c.Y - a.Y) - downB, areaC = downC - (b.Y - a.Y) * aside;
                // Most points lie outside, and dividing takes long.
                if (areaB * area < 0 || areaC * area < 0)
                    continue;
                float shareB = areaB / area, shareC = areaC / area, shareA = 1 - shareB - shareC;
                int at = y * Width + x;
                float depth = a.Z * shareA + b.Z * shareB + c.Z * shareC;
                if (shareA < 0 || shareB < 0 || shareC < 0 || depth >= _depths[at])
                    continue;
                _depths[at] = depth;
                _points[at] = new Vector4(light(new Vector3(shareA, shareB, shareC)), 1);
            }
        }
    }

    /// <summary>Whether something lies before a place.</summary>
    public bool Hides(Vector3 place, float reach)
    {
        var (x, y) = ((int)place.X, (int)place.Y);
        return x >= 0 && y >= 0 && x < Width && y < Height && _depths[y * Width + x] < place.Z - reach;
    }

    /// <param name="share">What to show of each point's light; all of it without.</param>
    public SKBitmap Shrink(Func<Vector4, Vector4>? share = null)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        var pixels = MemoryMarshal.Cast<byte, SKColor>(picture.GetPixelSpan());
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fineness * Fineness; i++)
                {
                    var point = _points[(y * Fineness + i / Fineness) * Width + x * Fineness + i % Fineness];
                    sum += Vector4.Min(share == null ? point : share(point), Vector4.One);
                }
                // Light adds up; what the eye sees is its root.
                var seen = sum.W > 0 ? Vector4.SquareRoot(sum / sum.W) * 255 : Vector4.Zero;
                pixels[y * width + x] = new SKColor((byte)seen.X, (byte)seen.Y, (byte)seen.Z, (byte)(sum.W / (Fineness * Fineness) * 255));
            }
        }
        return picture;
    }
}
