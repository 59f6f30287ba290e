/*
 * Names a Texture's wrapping, which starts at Clamp, though zero is Repeat.
 */
namespace Vantro.Engine;

public enum TextureWrap
{
    Repeat,
    Clamp,
    Mirror,
}
