/*
 * Keeps the corners and colours of a fixed number of quads in arrays, which SetQuad and the reset
 * methods change and GetMesh copies into the mesh.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Upright rectangles of one colour each, in one mesh. Changes show after <see cref="GetMesh"/>.</summary>
public class MultiFlatQuadsMesh
{
    readonly Vector3[] _vertices;
    readonly Color[] _vertexColours;
    readonly int _quadCount;
    readonly Mesh _mesh = new();

    public MultiFlatQuadsMesh(int quadCount)
    {
        _quadCount = quadCount;
        _vertices = new Vector3[4 * quadCount];
        _vertexColours = new Color[4 * quadCount];
        // The triangles depend only on the number of quads and are built once. Quad 1 starts at
        // vertex 4 and gets 4, 6, 5 and 6, 7, 5, which relies on SetQuad's order: bottom left,
        // bottom right, top left, top right.
        for (var a = 0; a < _vertices.Length; a += 4)
            _mesh.Triangles.AddRange([a, a + 2, a + 1, a + 2, a + 3, a + 1]);
    }

    public void SetQuad(int index, float leftX, float bottomY, float rightX, float topY, Color32 colour, float z)
    {
        var first = 4 * index;
        _vertices[first] = new Vector3(leftX, bottomY, z);
        _vertices[first + 1] = new Vector3(rightX, bottomY, z);
        _vertices[first + 2] = new Vector3(leftX, topY, z);
        _vertices[first + 3] = new Vector3(rightX, topY, z);
        Array.Fill(_vertexColours, colour, first, 4);
    }

    /// <summary>Takes quads out of sight. Both ends are included.</summary>
    public void ResetRangeOfQuads(int minQuadIndex, int maxQuadIndex)
    {
        // The range is cut to existing quads: of 5 quads, -2 to 9 resets 0 to 4.
        for (var i = Math.Max(minQuadIndex, 0); i <= Math.Min(maxQuadIndex, _quadCount - 1); i++)
            SetQuad(i, 0, 0, 0, 0, default, 0);
    }

    public void ResetAllQuads() => ResetRangeOfQuads(0, _quadCount - 1);

    /// <summary>
    /// Returns the same mesh object at each call, refilled.
    /// </summary>
    public Mesh GetMesh()
    {
        _mesh.Positions.Clear();
        _mesh.Positions.AddRange(_vertices);
        _mesh.Colors.Clear();
        _mesh.Colors.AddRange(_vertexColours);
        _mesh.Apply();
        return _mesh;
    }
}
