using System;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>
/// A light that goes on and off. How it does so lies in its mesh, so that all of them share one material, and equal ones are drawn together.
/// </summary>
public class FlashingQuadEncoder : Behaviour
{
    const int Corners = 4;

    [Stored] public VFXAtlasReference VfxAtlas;
    [Stored] public int AtlasIndex;
    [Stored] Color _color = Color.White;
    [Stored] WaveType _waveType;

    /// <summary>Flashes in a second.</summary>
    [Stored] float _speed = 1;

    /// <summary>The share of the time in which a square wave is on.</summary>
    [Stored] float _squareFlashLength = 0.1f;
    [Stored] int _uvOffset = 1;
    [Stored] float _strength = 1;

    /// <summary>How much is left of it between its flashes, taken from 1.</summary>
    [Stored] float _contrast = 1;
    [Stored] bool _billBoard = true;

    /// <summary>Lights at different places don't flash at once.</summary>
    [Stored] bool _worldSpaceOffset;

    public enum WaveType
    {
        None = 0,
        Sine = 1,
        Saw = 2,
        Triangle = 3,
        Square = 4
    }

    protected override void OnCreated() => RebuildMesh();

    public void RebuildMesh()
    {
        var settings = new Settings(AtlasIndex, _color, _waveType, _speed, _squareFlashLength, _uvOffset, _strength, _contrast, _billBoard, _worldSpaceOffset);
        if (!VfxAtlas.MeshCache.TryGetValue(settings, out var mesh))
            VfxAtlas.MeshCache.Add(settings, mesh = Make(settings, VfxAtlas.GetUV(AtlasIndex, _uvOffset), $"cached_quad_mesh_{VfxAtlas.MeshCache.Count}"));
        GetComponent<MeshRenderer>()!.Mesh = mesh;
    }

    static Mesh Make(in Settings settings, Vector2[] uv, string name)
    {
        var mesh = new Mesh { Name = name };
        for (var i = 0; i < Corners; i++)
        {
            mesh.Positions.Add(new Vector3(i >= 2 ? 0.5f : -0.5f, i is 0 or 3 ? 0.5f : -0.5f, 0));
            mesh.Normals.Add(-Vector3.UnitZ);
            mesh.Colors.Add(settings.Color);
            mesh.Uv[0].Add(new Vector4(uv[i], 0, 0));
            mesh.Uv[1].Add(new Vector4((int)settings.Wave, settings.Speed, settings.SquareFlashLength, Convert.ToSingle(settings.BillBoard)));
            mesh.Uv[2].Add(new Vector4(settings.Strength, settings.Contrast, Convert.ToSingle(settings.WorldSpaceOffset), 0));
        }

        mesh.Triangles.AddRange([0, 3, 2, 0, 2, 1]);
        mesh.Apply();
        return mesh;
    }

    /// <summary>Lights with the same share a mesh.</summary>
    public readonly record struct Settings(int AtlasIndex, Color Color, WaveType Wave, float Speed, float SquareFlashLength, int UvOffset, float Strength, float Contrast, bool BillBoard,
        bool WorldSpaceOffset);
}
