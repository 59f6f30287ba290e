using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Vantro.Engine;

namespace Orvex.ContentPacker.Hulls;

/// <summary>Paints a ship for lists and buttons, from the mesh that also flies.</summary>
internal static class HullPicture
{
    private static readonly Quaternion s_view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.55f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.95f);
    private static readonly Vector3 s_sun = Vector3.Normalize(new Vector3(0.45f, 0.8f, -0.55f));
    private static readonly Vector3 s_gleam = Vector3.Normalize(s_sun - Vector3.UnitZ);
    private static readonly Vector3 s_accent = new(0.88f, 0.50f, 0.20f);

    /// <summary>All of the mesh that shows in the picture.</summary>
    public static byte[] SourceOf(Mesh mesh) =>
    [
        .. Bytes(mesh.Positions), .. Bytes(mesh.Normals), .. Bytes(mesh.Colors), .. Bytes(mesh.Uv[0]), .. Bytes(mesh.Uv[1]), .. Bytes(mesh.Uv[2]), .. Bytes(mesh.Triangles),
    ];

    public static SKBitmap Paint(Mesh mesh, int width, int height)
    {
        var raster = new Raster(width, height);
        var places = raster.Fit(mesh.Positions, mesh.Triangles, s_view);
        var lights = Enumerable.Range(0, places.Length).Select(vertex => LightOn(mesh, vertex)).ToArray();
        for (int i = 0; i < mesh.Triangles.Count; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            raster.Fill(places[a], places[b], places[c], share => lights[a] * share.X + lights[b] * share.Y + lights[c] * share.Z);
        }
        return raster.Shrink();
    }

    /// <summary>The flames of its engines.</summary>
    /// <param name="width">Of a picture for it, as its height.</param>
    public static List<Flame> FlamesOf(Mesh mesh, int width, int height)
    {
        var raster = new Raster(width, height);
        var places = raster.Fit(mesh.Positions, mesh.Triangles, s_view);
        float share = raster.Scale / raster.Width;
        // The second part of a hull is its light: squares that the shader spreads, with a way where they are flames.
        return mesh.Parts[1].Chunk(6).Select(static corners => corners[0]).Where(first => mesh.Normals[first] != default).Select(first =>
        {
            var way = Vector3.Transform(mesh.Normals[first], s_view) * share;
            return new Flame((places[first].AsVector2() - new Vector2(raster.Width, raster.Height) / 2) / raster.Width, new Vector2(way.X, -way.Y), mesh.Uv[0][first].Z * share);
        }).ToList();
    }

    /// <summary>The colour of a plate as light: what the eye sees is its root.</summary>
    public static Vector3 ColourOf(Mesh mesh, int vertex)
    {
        var color = mesh.Colors[vertex];
        var own = new Vector3(color.R, color.G, color.B) * Vector3.Lerp(Vector3.One, s_accent, mesh.Uv[2][vertex].Z);
        return own * own;
    }

    private static ReadOnlySpan<byte> Bytes<T>(List<T> values) where T : struct => MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(values));

    /// <summary>The light of the shader "hull" in short.</summary>
    private static Vector3 LightOn(Mesh mesh, int vertex)
    {
        var normal = Vector3.Transform(mesh.Normals[vertex], s_view);
        var own = ColourOf(mesh, vertex);
        if (mesh.Colors[vertex].A > 0)
            return own * mesh.Colors[vertex].A * 2;
        float open = mesh.Uv[1][vertex].Y;
        float shine = MathF.Pow(MathF.Max(Vector3.Dot(normal, s_gleam), 0), 8 + 60 * mesh.Uv[2][vertex].X) * 0.35f;
        return own * (1.35f * MathF.Max(Vector3.Dot(normal, s_sun), 0) * (0.4f + 0.6f * open) + (0.30f + 0.12f * normal.Y) * open) + new Vector3(shine * open);
    }
}

/// <summary>Where it begins in a ship's picture, from the middle, how far it reaches, and half of its thickness; all in widths of the picture.</summary>
internal sealed record Flame(Vector2 At, Vector2 Way, float Radius);
