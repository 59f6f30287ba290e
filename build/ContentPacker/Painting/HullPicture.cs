using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Vantro.Engine;

namespace Orvex.ContentPacker;

/// <summary>Paints a ship for lists and buttons, from the mesh that also flies, and without a graphics card.</summary>
internal sealed class HullPicture(int width, int height)
{
    /// <summary>Points for each pixel, along both sides.</summary>
    private const int Fineness = 3;

    /// <summary>The share of the picture that stays free.</summary>
    private const float Margin = 0.04f;

    private static readonly Quaternion s_view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.55f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.95f);
    private static readonly Vector3 s_sun = Vector3.Normalize(new Vector3(0.45f, 0.8f, -0.55f));
    private static readonly Vector3 s_gleam = Vector3.Normalize(s_sun - Vector3.UnitZ);
    private static readonly Vector3 s_accent = new(0.88f, 0.50f, 0.20f);

    private readonly int _width = width * Fineness;
    private readonly int _height = height * Fineness;
    private readonly Vector4[] _points = new Vector4[width * height * Fineness * Fineness];
    private readonly float[] _depths = new float[width * height * Fineness * Fineness];

    /// <summary>All of the mesh that shows in the picture.</summary>
    public static byte[] SourceOf(Mesh mesh) =>
    [
        .. Bytes(mesh.Positions), .. Bytes(mesh.Normals), .. Bytes(mesh.Colors), .. Bytes(mesh.Uv[1]), .. Bytes(mesh.Uv[2]), .. Bytes(mesh.Triangles),
    ];

    public SKBitmap Paint(Mesh mesh)
    {
        var places = mesh.Positions.Select(place => Vector3.Transform(place, s_view)).ToArray();
        var lights = Enumerable.Range(0, places.Length).Select(vertex => LightOn(mesh, vertex)).ToArray();
        var seen = mesh.Triangles.Select(vertex => places[vertex]).ToArray();
        var (low, high) = (seen.Aggregate(Vector3.Min), seen.Aggregate(Vector3.Max));
        float scale = (1 - 2 * Margin) * Math.Min(_width / (high.X - low.X), _height / (high.Y - low.Y));
        for (int i = 0; i < places.Length; i++)
        {
            var fromMiddle = (places[i] - (low + high) / 2) * scale;
            places[i] = new Vector3(_width / 2f + fromMiddle.X, _height / 2f - fromMiddle.Y, fromMiddle.Z);
        }

        Array.Fill(_depths, float.MaxValue);
        for (int i = 0; i < mesh.Triangles.Count; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            Fill(places[a], places[b], places[c], lights[a], lights[b], lights[c]);
        }
        return Shrink();
    }

    private static ReadOnlySpan<byte> Bytes<T>(List<T> values) where T : struct => MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values));

    /// <summary>The light of the shader "hull" in short.</summary>
    private static Vector3 LightOn(Mesh mesh, int vertex)
    {
        var normal = Vector3.Transform(mesh.Normals[vertex], s_view);
        var (color, finish) = (mesh.Colors[vertex], mesh.Uv[2][vertex]);
        var own = new Vector3(color.R, color.G, color.B) * Vector3.Lerp(Vector3.One, s_accent, finish.Z);
        own *= own;
        if (color.A > 0)
            return own * color.A * 2;
        float open = mesh.Uv[1][vertex].Y;
        float shine = MathF.Pow(MathF.Max(Vector3.Dot(normal, s_gleam), 0), 8 + 60 * finish.X) * 0.35f;
        return own * (1.35f * MathF.Max(Vector3.Dot(normal, s_sun), 0) * (0.4f + 0.6f * open) + (0.30f + 0.12f * normal.Y) * open) + new Vector3(shine * open);
    }

    private void Fill(Vector3 a, Vector3 b, Vector3 c, Vector3 lightA, Vector3 lightB, Vector3 lightC)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        if (MathF.Abs(area) < 1e-6f)
            return;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int y = Math.Max(0, (int)low.Y); y <= Math.Min(_height - 1, (int)high.Y); y++)
        {
            for (int x = Math.Max(0, (int)low.X); x <= Math.Min(_width - 1, (int)high.X); x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                float shareB = ((px - a.X) * (c.Y - a.Y) - (py - a.Y) * (c.X - a.X)) / area;
                float shareC = ((b.X - a.X) * (py - a.Y) - (b.Y - a.Y) * (px - a.X)) / area;
                float shareA = 1 - shareB - shareC;
                int at = y * _width + x;
                float depth = a.Z * shareA + b.Z * shareB + c.Z * shareC;
                if (shareA < 0 || shareB < 0 || shareC < 0 || depth >= _depths[at])
                    continue;
                _depths[at] = depth;
                _points[at] = new Vector4(lightA * shareA + lightB * shareB + lightC * shareC, 1);
            }
        }
    }

    private SKBitmap Shrink()
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        var pixels = MemoryMarshal.Cast<byte, SKColor>(picture.GetPixelSpan());
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fineness * Fineness; i++)
                    sum += Vector4.Min(_points[(y * Fineness + i / Fineness) * _width + x * Fineness + i % Fineness], Vector4.One);
                // Light adds up; what the eye sees is its root.
                var seen = sum.W > 0 ? Vector4.SquareRoot(sum / sum.W) * 255 : Vector4.Zero;
                pixels[y * width + x] = new SKColor((byte)seen.X, (byte)seen.Y, (byte)seen.Z, (byte)(sum.W / (Fineness * Fineness) * 255));
            }
        }
        return picture;
    }
}
