using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Draws a ring of even pieces that lies on the map: the way to the warp line, or a planet's path. The picture repeats along it.
/// </summary>
public class UICircleRenderer : Behaviour
{
    [Stored] float _lineThikness = 2;
    [Stored] int _steps = 10;
    [Stored] float _radius = 10;

    /// <summary>Repeats of the picture.</summary>
    [Stored] float _uvMod = 1;

    Mesh _mesh = null!;

    public float LineThikness
    {
        get => _lineThikness;
        set => Set(ref _lineThikness, value);
    }

    public float Radius
    {
        get => _radius;
        set => Set(ref _radius, value);
    }

    /// <summary>Points of the ring; the last lies on the first.</summary>
    public int Steps
    {
        get => _steps;
        set
        {
            if (_steps == value)
                return;

            _steps = value;
            Build();
        }
    }

    protected override void OnCreated()
    {
        _mesh = new Mesh { Name = "Circle(Generated)" };
        GetComponent<MeshRenderer>()!.Mesh = _mesh;
        Build();
    }

    protected override void OnDestroyed() => DestroyNow(_mesh);

    void Set(ref float field, float value)
    {
        if (field == value)
            return;

        field = value;
        Build();
    }

    void Build()
    {
        if (_mesh == null)
            return;

        _mesh.Clear();
        var pieces = Math.Max(_steps, 2) - 1;
        for (var i = 0; i <= pieces; i++)
        {
            // From the top, clockwise as seen from above.
            var (x, z) = MathF.SinCos(i * MathF.Tau / pieces);
            var along = _uvMod * i / pieces;
            var (outwards, half) = (new Vector3(x, 0, z), new Vector3(x, 0, z) * _lineThikness / 2);
            _mesh.Positions.AddRange([outwards * _radius + half, outwards * _radius - half]);
            _mesh.Colors.AddRange([Color.White, Color.White]);
            _mesh.Uv[0].AddRange([new Vector4(along, 1, 0, 0), new Vector4(along, 0, 0, 0)]);
            // The way from the middle of the line, so that shaders can keep it from getting too thin.
            _mesh.Uv[1].AddRange([new Vector4(half, 0), new Vector4(-half, 0)]);
            var next = _mesh.Positions.Count;
            if (i > 0)
                _mesh.Triangles.AddRange([next - 4, next - 2, next - 3, next - 3, next - 2, next - 1]);
        }

        _mesh.Apply();
    }
}
