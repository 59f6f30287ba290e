/*
 * Writes each vertex's relative place into Uv1, measured between the vertices with the shortest
 * and the longest Uv0, which serve as opposite corners.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Tells a shader where on the graphic it is, from 0 to 1, whatever part of a texture is shown there.</summary>
public class AlternativeUVGenerator : Behaviour, IMeshEffect
{
    [Stored] bool _flipVertical;

    public bool FlipVertical { get => _flipVertical; set => _flipVertical = value; }

    public void ModifyMesh(UiMesh mesh)
    {
        var vertices = mesh.Vertices;
        if (vertices.IsEmpty)
            return;

        var (first, last) = (vertices[^1], vertices[^1]);
        foreach (ref var vertex in vertices)
        {
            if (FlipVertical)
                vertex.Uv0.Y = 1 - vertex.Uv0.Y;
            if (vertex.Uv0.LengthSquared() < first.Uv0.LengthSquared())
                first = vertex;
            if (vertex.Uv0.LengthSquared() > last.Uv0.LengthSquared())
                last = vertex;
        }

        var size = last.Position - first.Position;
        // Without width or height the division below is impossible, so Uv1 stays as it was. With
        // corners (10, 20) and (110, 70), a vertex at (60, 20) gets (0.5, 0).
        if (size.X == 0 || size.Y == 0)
            return;
        foreach (ref var vertex in vertices)
            vertex.Uv1 = new Vector4((vertex.Position.X - first.Position.X) / size.X, (vertex.Position.Y - first.Position.Y) / size.Y, 0, 0);
    }
}
