using System.IO;
using System.Linq;

namespace Orvex.ContentPacker;

/// <summary>The icon that Windows shows for the program's file.</summary>
internal static class ProgramIcon
{
    private static readonly int[] s_sizes = [16, 24, 32, 48, 64, 256];

    /// <param name="drawing">256 wide and high.</param>
    public static byte[] Paint(byte[] drawing)
    {
        var pictures = s_sizes.Select(size => Pictures.Paint(drawing, size / 256f)).ToList();
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        short[] kind = [0, 1, (short)pictures.Count];
        foreach (short value in kind)
            writer.Write(value);
        int start = 6 + 16 * pictures.Count;
        foreach (var (size, picture) in s_sizes.Zip(pictures))
        {
            // 256 is written as 0.
            writer.Write((byte)size);
            writer.Write((byte)size);
            // No palette, one plane of 32 bits.
            writer.Write((short)0);
            writer.Write(1 | 32 << 16);
            writer.Write(picture.Length);
            writer.Write(start);
            start += picture.Length;
        }
        pictures.ForEach(writer.Write);
        return file.ToArray();
    }
}
