namespace Vantro.Engine;

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture(int width, int height, int samples = 1, bool depth = true,
    TextureFormat format = TextureFormat.RGBA32, bool mips = false, bool cube = false)
    : Texture(width, height, format, mips, cube)
{
    /// <summary>Samples a pixel, 1 for none beside the pixel itself.</summary>
    public int Samples { get; } = samples;

    public bool HasDepth { get; } = depth;

    /// <summary>The drawing makes the target anew at its next use.</summary>
    public void Resize(int width, int height) => (Width, Height) = (width, height);
}
