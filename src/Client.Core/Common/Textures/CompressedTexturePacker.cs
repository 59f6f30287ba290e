using System;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>
/// Copies pictures into the cells of an atlas byte by byte, so that nothing is unpacked and packed again. Works on
/// strips: a row of pixels, or of blocks of four by four.
/// </summary>
public static class CompressedTexturePacker
{
    const int BlockSize = 4;

    /// <summary>Fills the atlas from its upper left cell on, one cell a picture; a missing one leaves its cell empty.</summary>
    public static bool PackTextures(Texture atlas, Texture?[]? images)
    {
        var first = images?.FirstOrDefault(image => image != null);
        if (images == null || first == null || first.Format != atlas.Format || images.Any(image => image != null && (image.Width, image.Height) != (first.Width, first.Height)))
            return false;

        Array.Clear(atlas.Data);
        var (columns, rows) = (atlas.Width / first.Width, atlas.Height / first.Height);
        for (var i = 0; i < Math.Min(images.Length, columns * rows); i++)
        {
            // Rows are counted from the bottom up.
            var image = images[i];
            if (image != null)
                WriteTextureData(image, atlas, i % columns * first.Width, (rows - 1 - i / columns) * first.Height);
        }

        atlas.Apply();
        return true;
    }

    /// <summary>Copies a picture to a place of the atlas. Apply the atlas to see it.</summary>
    public static void WriteTextureData(Texture image, Texture atlas, int x, int y) =>
        CopyStrips(atlas, x, y, image.Width, image.Height, (offset, at, length) => Array.Copy(image.Data, at, atlas.Data, offset, length));

    public static byte[] ReadTextureData(Texture atlas, int x, int y, int width, int height)
    {
        var bytes = new byte[PixelBits.LengthOf(atlas.Format, width, height)];
        CopyStrips(atlas, x, y, width, height, (offset, at, length) => Array.Copy(atlas.Data, offset, bytes, at, length));
        return bytes;
    }

    static void CopyStrips(Texture atlas, int x, int y, int width, int height, Action<int, int, int> copy)
    {
        var rows = PixelBits.IsBlocked(atlas.Format) ? BlockSize : 1;
        if (atlas.Format is >= TextureFormat.PVRTC_RGB2 and <= TextureFormat.PVRTC_RGBA4)
            throw new ArgumentOutOfRangeException(nameof(atlas), atlas.Format, "The blocks of this format don't lie in rows.");
        if (x % rows != 0 || y % rows != 0 || x + width > atlas.Width || y + height > atlas.Height)
            throw new ArgumentOutOfRangeException(nameof(x), $"The place {x}, {y} doesn't fit into the atlas.");

        var strip = PixelBits.LengthOf(atlas.Format, width, rows);
        var atlasStrip = PixelBits.LengthOf(atlas.Format, atlas.Width, rows);
        var start = y / rows * atlasStrip + (x == 0 ? 0 : PixelBits.LengthOf(atlas.Format, x, rows));
        for (var i = 0; i * rows < height; i++)
            copy(start + i * atlasStrip, i * strip, strip);
    }
}
