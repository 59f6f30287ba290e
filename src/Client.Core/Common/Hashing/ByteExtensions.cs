/*
 * Searches byte arrays and writes byte counts as readable sizes in steps of 1024.
 */
using System;

public static class ByteExtensions
{
    const double Step = 1024;

    static readonly string[] Units = [" KB", " MB", " GB", " TB", " PB", " EB"];

    /// <summary>Where a pattern begins in the bytes, or -1.</summary>
    public static long IndexOf(this byte[] src, byte[] data) => src.Length == 0 ? -1 : src.AsSpan().IndexOf(data);

    public static string ToByteSize(this long value)
    {
        // Converted before Abs, which would overflow for long.MinValue as a long.
        var size = Math.Abs((double)value);
        if (size < Step)
            return size == 1 ? $"{value} Byte" : $"{value} Bytes";

        var unit = -1;
        // 1536 is divided once to 1.5, which moves unit from -1 to 0 and picks KB.
        for (; size >= Step && unit < Units.Length - 1; unit++)
            size /= Step;
        return $"{(value < 0 ? "-" : "")}{size:0.00}{Units[unit]}";
    }
}
