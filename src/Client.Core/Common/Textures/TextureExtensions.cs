/*
 * Hands a texture's format and dimensions to PixelBits and divides the bytes by 1024 for each
 * larger unit: 2,097,152 bytes are 2048 KB or 2 MB.
 */
namespace Vantro.Client.Core;

/// <summary>The size of a texture's top level.</summary>
public static class TextureExtensions
{
    public static int GetBitsPerPixel(this Texture texture) => PixelBits.Of(texture.Format);
    public static int GetSizeBytes(this Texture texture) => PixelBits.LengthOf(texture.Format, texture.Width, texture.Height);
    public static float GetSizeKB(this Texture texture) => GetSizeBytes(texture) / 1024f;
    public static float GetSizeMB(this Texture texture) => GetSizeKB(texture) / 1024;
}
