using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Engine.Text;

/// <summary>Colours as tags write them: #RGB, #RGBA, #RRGGBB, #RRGGBBAA or a name.</summary>
internal static class MarkupColor
{
    /// <summary>Names that the game adds, with their colours as 0xRRGGBBAA. They win over the common ones.</summary>
    public static IReadOnlyDictionary<string, uint> Palette { get; set; } = new Dictionary<string, uint>();

    public static bool TryRead(ReadOnlySpan<char> text, out uint color)
    {
        color = 0;
        return text.StartsWith("#") ? TryReadHex(text[1..], out color) : TryReadName(text, out color);
    }

    private static bool TryReadHex(ReadOnlySpan<char> digits, out uint color)
    {
        if (!uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out color))
        {
            return false;
        }

        switch (digits.Length)
        {
            case 3 or 4:
                uint full = 0;
                for (var shift = (digits.Length - 1) * 4; shift >= 0; shift -= 4)
                {
                    full = full << 8 | (color >> shift & 0xF) * 0x11;
                }

                color = digits.Length == 3 ? full << 8 | 0xFF : full;
                return true;
            case 6:
                color = color << 8 | 0xFF;
                return true;
            default:
                return digits.Length == 8;
        }
    }

    private static bool TryReadName(ReadOnlySpan<char> name, out uint color)
    {
        if (Palette.Count > 0 && Palette.TryGetValue(name.ToString(), out color))
        {
            return true;
        }

        Span<char> lower = stackalloc char[8];
        var length = name.Length <= lower.Length ? name.ToLowerInvariant(lower) : 0;
        color = lower[..length] switch
        {
            "black" => 0x000000FF,
            "white" => 0xFFFFFFFF,
            "grey" or "gray" => 0x808080FF,
            "red" => 0xFF0000FF,
            "green" => 0x00FF00FF,
            "blue" => 0x0000FFFF,
            "yellow" => 0xFFEB04FF,
            "orange" => 0xFF8000FF,
            "purple" => 0xA020F0FF,
            "magenta" => 0xFF00FFFF,
            "cyan" => 0x00FFFFFF,
            _ => 0,
        };
        return color != 0;
    }
}
