/*
 * Appends four-cornered faces to a mesh, keeping positions, texture coordinates and colours at
 * equal counts so that one index fits all three.
 */
using System.Numerics;

namespace Vantro.Engine;

internal static class Quads
{
    /// <summary>Adds a square around a point; the axes reach from its middle to its edges.</summary>
    public static void Add(Mesh mesh, Vector3 center, Vector3 x, Vector3 y, Color color)
    {
        // The mesh may already hold other geometry, so the indices start behind it.
        var first = mesh.Positions.Count;
        Corner(center - x - y, new(0, 0, 0, 0));
        Corner(center - x + y, new(0, 1, 0, 0));
        Corner(center + x + y, new(1, 1, 0, 0));
        Corner(center + x - y, new(1, 0, 0, 0));
        Join(mesh, first, first + 1, first + 2, first + 3);

        void Corner(Vector3 place, Vector4 uv)
        {
            mesh.Positions.Add(place);
            mesh.Uv[0].Add(uv);
            mesh.Colors.Add(color);
        }
    }

    public static void Join(Mesh mesh, int a, int b, int c, int d)
    {
        var t = mesh.Triangles;
        // Two triangles share the edge from a to c, so the corners must be given in order around
        // the face.
        t.Add(a);
        t.Add(b);
        t.Add(c);
        t.Add(a);
        t.Add(c);
        t.Add(d);
    }
}
