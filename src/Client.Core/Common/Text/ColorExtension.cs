using System.Buffers.Binary;
using System.Numerics;

namespace Vantro.Client.Utils;

public class ColorHSV
{
    public float h;
    public float s;
    public float v;
    public float a;
}

public static class ColorExtension
{
    /// <summary>Hue (a share of the full turn), chroma and value.</summary>
    public static Vector3 RGBtoHCV(this Color rgb)
    {
        var hsv = rgb.ToHsv();
        return new Vector3(hsv.X, hsv.Y * hsv.Z, hsv.Z);
    }

    public static ColorHSV ToHSV(this Color rgb)
    {
        var hsv = rgb.ToHsv();
        return new ColorHSV { h = hsv.X, s = hsv.Y, v = hsv.Z, a = rgb.A };
    }

    /// <summary>The form that rich text takes: "#FF0000FF".</summary>
    public static string ToHex(this Color colour) => $"#{BinaryPrimitives.ReverseEndianness(colour.Packed):X8}";
}
