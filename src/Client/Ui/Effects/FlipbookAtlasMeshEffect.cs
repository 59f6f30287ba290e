using System.Numerics;

namespace Vantro.UI;

/// <summary>Serves the pictures of a film on one sprite: the graphic counts from 0 to 1, and the shader learns where the sprite lies in its texture.</summary>
public class FlipbookAtlasMeshEffect : Behaviour, IMeshEffect
{
    public void ModifyMesh(UiMesh mesh)
    {
        var vertices = mesh.Vertices;
        if (vertices.IsEmpty)
            return;

        var (min, max) = (vertices[0].Uv0, vertices[0].Uv0);
        foreach (ref var vertex in vertices)
        {
            if (vertex.Uv0.LengthSquared() < min.LengthSquared())
                min = vertex.Uv0;
            if (vertex.Uv0.LengthSquared() > max.LengthSquared())
                max = vertex.Uv0;
        }

        var size = max - min;
        if (size.X == 0 || size.Y == 0)
            return;
        foreach (ref var vertex in vertices)
        {
            vertex.Uv0 = new Vector4((vertex.Uv0.X - min.X) / size.X, (vertex.Uv0.Y - min.Y) / size.Y, 0, 0);
            vertex.Uv1 = new Vector4(size.X, size.Y, 0, 0);
            vertex.Uv2 = new Vector4(min.X, min.Y, 0, 0);
        }
    }
}
