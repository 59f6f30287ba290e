using System;

namespace Vantro.Client.UI;

/// <summary>Colours what its graphic shows from one edge to the other.</summary>
public abstract class AbstractGradientEffect : Behaviour, IMeshEffect
{
    [Stored] public Type GradientType;

    /// <summary>Moves the colours on, as a share of the way.</summary>
    [Stored] public float Offset;

    public enum Type
    {
        Vertical = 0, Horizontal = 1
    }

    public void ModifyMesh(UiMesh mesh)
    {
        var (min, max) = (float.PositiveInfinity, float.NegativeInfinity);
        foreach (ref var vertex in mesh.Vertices)
            (min, max) = (Math.Min(min, Along(vertex)), Math.Max(max, Along(vertex)));

        // A line has no way to go.
        if (!(max > min))
            return;
        foreach (ref var vertex in mesh.Vertices)
            vertex.Color = ColourAt((Along(vertex) - min) / (max - min) - Offset);
    }

    /// <param name="place">0 at the bottom or on the left, 1 at the other edge.</param>
    protected abstract Color ColourAt(float place);

    float Along(in UiVertex vertex) => GradientType == Type.Horizontal ? vertex.Position.X : vertex.Position.Y;
}
