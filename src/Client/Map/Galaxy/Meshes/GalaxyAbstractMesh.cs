using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// A flat mesh that is made while the game runs, from points of the map. Its own x and y are the map's x and z, so its template
/// lies on its back. Fill in points, populate, clear the points; all of it on the main thread.
/// </summary>
public abstract class GalaxyAbstractMesh : Behaviour
{
    const int VecArrLenght = 4;

    /// <summary>The corners of the quad that is being made, for all meshes of this kind.</summary>
    protected static readonly Vector2[] _vecArr = new Vector2[VecArrLenght];

    [Stored] protected Color _color = Color.White;

    /// <summary>How much of a line one repeat of the picture covers.</summary>
    [Stored] protected float _uvMod = 1;

    Mesh? _mesh;
    MeshRenderer? _render;
    [AllowNull] List<Vector2> _points;

    /// <summary>There also while the object is switched off.</summary>
    public Mesh Mesh
    {
        get
        {
            if (_mesh != null)
                return _mesh;

            _mesh = new Mesh { Name = "GalaxyMesh(Generated)" };
            _render = GetComponent<MeshRenderer>();
            if (_render != null)
                _render.Mesh = _mesh;
            return _mesh;
        }
    }

    public List<Vector2>? Points => _points;

    /// <summary>Whether the mesh is made; set it back to make it anew.</summary>
    public bool Initialised { get; set; }

    /// <summary>The mesh's own material; null without a renderer.</summary>
    public Material? RenderMaterial => _render == null ? null : _render.Material;

    protected override void OnLoaded() => SetUVMod(_uvMod);

    protected override void OnDestroyed()
    {
        DestroyNow(_mesh);
        _points = null;
    }

    /// <returns>False when there is nothing to make, or it is made already.</returns>
    public abstract bool PopulateMesh();

    public void AddPoint(Vector2 pos) => (_points ??= new List<Vector2>()).Add(pos);
    public Vector2 GetPoint(int index) => _points[index];
    public void ClearPointsList() => _points?.Clear();
    public void SetUVMod(float value) => _uvMod = value > 0 ? value : 1;

    /// <summary>A flat box around the points on the map.</summary>
    public Bounds GetBounds()
    {
        var (min, max) = (_points[0], _points[0]);
        foreach (var point in _points)
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        return Bounds.FromMinMax(new Vector3(min.X, 0, min.Y), new Vector3(max.X, 0, max.Y));
    }

    /// <summary>
    /// Adds a quad: its first two corners at the end of the picture, the others at the start. The second texture coordinates tell
    /// shaders the way from the middle to each corner, so that they can keep things from getting too small to see. The third of the first ones is
    /// where it ends.
    /// </summary>
    /// <param name="uvmod">How long it is.</param>
    /// <param name="isRound">The middle is that of the quad, otherwise that of each end.</param>
    public void SetVbo(Mesh vbo, Vector2[] vertices, float uvmod, bool isRound = false)
    {
        var (near, far) = ((vertices[0] + vertices[1]) / 2, (vertices[2] + vertices[3]) / 2);
        if (isRound)
            near = far = (near + far) / 2;
        var (first, end) = (vbo.Positions.Count, uvmod / _uvMod);
        for (var i = 0; i < VecArrLenght; i++)
        {
            vbo.Positions.Add(new Vector3(vertices[i], 0));
            vbo.Colors.Add(_color);
            vbo.Uv[0].Add(new Vector4(i < 2 ? end : 0, i is 0 or 3 ? 1 : 0, end, 0));
            vbo.Uv[1].Add(new Vector4(vertices[i] - (i < 2 ? near : far), 0, 0));
        }

        vbo.Triangles.AddRange([first, first + 1, first + 2, first + 2, first + 3, first]);
    }

    /// <summary>A strip between the points of each pair.</summary>
    /// <param name="width">Half of the strip's.</param>
    protected void FillStrips(float width)
    {
        Mesh.Clear();
        for (var i = 0; i + 1 < _points.Count; i += 2)
        {
            var (from, to) = (_points[i], _points[i + 1]);
            var across = AcrossOf(from, to) * width;
            (_vecArr[0], _vecArr[1], _vecArr[2], _vecArr[3]) = (to - across, to + across, from + across, from - across);
            SetVbo(Mesh, _vecArr, Vector2.Distance(from, to));
        }

        Finish();
    }

    protected void Finish()
    {
        Mesh.Apply();
        Initialised = true;
    }

    /// <summary>Has the length 1, or 0 where two points are one.</summary>
    protected static Vector2 AcrossOf(Vector2 from, Vector2 to)
    {
        var way = from - to;
        return way == Vector2.Zero ? way : Vector2.Normalize(new Vector2(-way.Y, way.X));
    }
}
