namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Where the shaders find the data of a vertex, and from <see cref="Place"/> on that of an instance.</summary>
internal static class VertexSlot
{
    public const uint Position = 0;
    public const uint Normal = 1;
    public const uint Tangent = 2;
    public const uint Color = 3;
    public const uint Uv = 4;

    /// <summary>Three vectors: the columns of the placement.</summary>
    public const uint Place = 8;
    public const uint Tint = 11;
}
