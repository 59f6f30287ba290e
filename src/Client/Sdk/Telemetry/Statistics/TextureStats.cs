using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>How many pictures are loaded, and about how much memory they take.</summary>
public class TextureStats
{
    const int BytesPerMB = 1 << 20;

    public int TexturesCount => Loaded.Count();
    public int GuessTextureMemoryUsageInMB => (int)(Loaded.Sum(CalculateTextureSizeBytes) / BytesPerMB);
    public float GuessTextureMemoryUsageInFloatMB => (float)Loaded.Sum(CalculateTextureSizeBytes) / BytesPerMB;

    static IEnumerable<Texture> Loaded => AssetLibrary.Current?.LoadedTextures ?? [];

    /// <summary>Counts also the smaller copies that the drawing makes.</summary>
    public static long CalculateTextureSizeBytes(Texture? texture)
    {
        if (texture == null)
            return 0;

        var (width, height) = (texture.Width, texture.Height);
        long bytes = PixelBits.LengthOf(texture.Format, width, height);
        while (texture.HasMips && (width > 1 || height > 1))
        {
            (width, height) = (int.Max(width / 2, 1), int.Max(height / 2, 1));
            bytes += PixelBits.LengthOf(texture.Format, width, height);
        }

        return texture.IsCube ? bytes * 6 : bytes;
    }
}
