/*
 * Names the filter a Texture carries: Bilinear until another is set.
 */
namespace Vantro.Engine;

public enum TextureFilter
{
    Point,
    Bilinear,
    Trilinear,
}
