namespace Vantro.Engine;

/// <summary>A picture that can be drawn. The renderer keeps its own copy and compares <see cref="Version"/> to see whether it is old.</summary>
public class Texture(int width, int height) : EngineObject
{
    public int Width { get; protected set; } = width;

    public int Height { get; protected set; } = height;

    /// <summary>Four bytes a pixel, red first, alpha not multiplied in, the lowest row first. Null for what only the graphics card holds.</summary>
    public byte[]? Pixels { get; set; }

    public int Version { get; private set; }

    /// <summary>Makes changed pixels visible.</summary>
    public void Apply() => Version++;
}
