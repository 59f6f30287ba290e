namespace Vantro.Client.CameraController;

/// <summary>Makes a copy of a cube whose smaller levels are softer, for surfaces that mirror it dimly. The blur goes around edges, so that none shows.</summary>
public static class CubemapBlur
{
    /// <summary>The caller owns the copy.</summary>
    public static RenderTexture? Blur(Texture? source, BlurResponse response)
    {
        if (source == null)
            return null;

        var copy = new RenderTexture(source.Width, source.Width, format: TextureFormat.RGBAHalf, mips: true, cube: true)
        {
            Name = source.Name + "_blur (Generated)", Filter = TextureFilter.Trilinear
        };
        CubemapUtils.ConvoluteCubemap(source, copy, response);
        return copy;
    }
}
