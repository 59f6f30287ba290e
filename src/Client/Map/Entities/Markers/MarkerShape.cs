using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A small sign that lies on the map: an outline around its middle, x to the right and y ahead. It is folded from nose to tail, so that its heading is seen.</summary>
public class MarkerShape : SettingsAsset
{
    static readonly Vector3 Sun = Vector3.Normalize(new Vector3(-0.5f, 0.8f, 0.4f));

    /// <summary>Clockwise from above.</summary>
    [Stored] Vector2[] _outline = [];

    /// <summary>Makes a circle with so many corners in place of the outline.</summary>
    [Stored] int _corners;

    /// <summary>How far the fold stands above the sides.</summary>
    [Stored] float _height = 0.5f;

    /// <summary>Leaves the middle free up to this share of the outline.</summary>
    [Stored] float _hole;

    /// <summary>So many lie in the same place. The third texture coordinate tells them apart, for a shader that moves them; the fourth is, without a hole, 0 at the outline and 1 in the middle.</summary>
    [Stored] int _copies = 1;

    Mesh? _mesh;

    /// <summary>The mesh, shared by all that show the shape.</summary>
    public Mesh Mesh
    {
        get
        {
            if (_mesh == null)
                _mesh = Make();
            return _mesh;
        }
    }

    Mesh Make()
    {
        var mesh = new Mesh { Name = Name };
        var count = _corners > 0 ? _corners : _outline.Length;
        for (var i = 0; i < count * _copies; i++)
        {
            var (a, b, copy) = (Corner(i % count), Corner((i + 1) % count), i / count);
            if (_hole > 0)
            {
                Add(mesh, a * _hole, a, b, copy);
                Add(mesh, a * _hole, b, b * _hole, copy);
            }
            else
                Add(mesh, new Vector3(0, _height, 0), a, b, copy);
        }

        mesh.Apply();
        return mesh;
    }

    Vector3 Corner(int i)
    {
        var (ahead, right) = _corners > 0 ? (MathF.Cos(i * MathF.Tau / _corners), MathF.Sin(i * MathF.Tau / _corners)) : (_outline[i].Y, _outline[i].X);
        return new Vector3(right, _hole > 0 ? 0 : _height * (1 - MathF.Abs(right)), ahead);
    }

    static void Add(Mesh mesh, Vector3 a, Vector3 b, Vector3 c, int copy)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var light = float.Lerp(0.45f, 1.1f, float.Max(0, Vector3.Dot(normal, Sun)));
        foreach (var corner in (Vector3[])[a, b, c])
        {
            mesh.Triangles.Add(mesh.Positions.Count);
            mesh.Positions.Add(corner);
            mesh.Normals.Add(normal);
            mesh.Colors.Add(new Color(light, light, light));
            mesh.Uv[0].Add(new Vector4((corner.X + 1) / 2, (corner.Z + 1) / 2, copy, corner == a ? 1 : 0));
        }
    }
}
