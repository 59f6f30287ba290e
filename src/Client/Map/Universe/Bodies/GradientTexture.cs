using System;

namespace Vantro.Orvex.Universe;

/// <summary>Ramps of colours as shaders read them.</summary>
static class GradientTexture
{
    public static Texture Make(Gradient gradient, int width) => Make(width, gradient.At);

    /// <summary>Each column is a mix of three colours that the game's dice make.</summary>
    public static Texture Mix(Color first, Color second, Color third, float greyControl, int width) =>
        Make(width, _ => MathUtils.ColorMix(first, second, third, greyControl));

    static Texture Make(int width, Func<float, Color> at)
    {
        var texture = new Texture(width, 1) { Name = "gradient" };
        for (var x = 0; x < width; x++)
            texture.SetPixel(x, 0, at((float)x / width));
        texture.Apply(release: true);
        return texture;
    }
}
