using System;

namespace Vantro.Orvex.HUD;

/// <summary>One screen of the HUD. Content files write its key.</summary>
public partial struct HUDElements : IParsable<HUDElements>
{
    /// <summary>Null for "no element".</summary>
    internal readonly int Bit => Value < 0 ? 0 : 1 << Value;

    public static HUDElements Parse(string s, IFormatProvider provider) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"\"{s}\" is no element of the HUD.");

    public static bool TryParse(string s, IFormatProvider provider, out HUDElements result) => (result = s).Value >= 0;

    public static HUDElementsMask operator +(HUDElements a, HUDElements b) => a.Bit | b.Bit;
    public static implicit operator HUDElementsMask(HUDElements element) => element.Bit;
}
