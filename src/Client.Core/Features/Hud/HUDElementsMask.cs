/*
 * Packs a set of HUD elements into one int, where the element with value n owns bit n. Parse and
 * TryParse build the set from text, the operators combine sets or change single elements, and the
 * conversions to and from int let the operators return plain numbers. An element with a negative
 * value has no bit, so adding or removing it changes nothing.
 */
using System;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>A set of HUD elements, a bit each. Content files write the keys with blanks between them, "all", or "none".</summary>
public struct HUDElementsMask(int maskValue) : IDataEnumMask<HUDElements>, IParsable<HUDElementsMask>
{
    const string AllKey = "all";
    const string NoneKey = "none";

    /// <summary>
    /// Minus one has all 32 bits set, so it shares an element with any set that isn't empty.
    /// </summary>
    public static HUDElementsMask All => -1;

    int _maskValue = maskValue;

    /// <summary>Whether they share any element.</summary>
    public readonly bool Contains(HUDElementsMask other) => (_maskValue & other._maskValue) != 0;

    public override readonly string ToString()
    {
        // A lambda in a struct can't capture "this", hence the copy.
        var mask = this;
        var keys = Enumerable.Range(0, HUDElements.Length).Where(index => mask.Contains((HUDElements)index)).Select(HUDElements.IndexToKey);
        return $"[HUDElementsMask: value={_maskValue} - {string.Join("|", keys)}]";
    }

    public static HUDElementsMask Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"\"{s}\" has to be keys of HUD elements, \"all\" or \"none\".");

    public static bool TryParse(string? s, IFormatProvider? provider, out HUDElementsMask result)
    {
        result = s == AllKey ? -1 : 0;
        // Only the whole text counts as "all" or "none"; within a list they are looked up like any
        // other key.
        if (s is AllKey or NoneKey)
            return true;

        // Null or blank text has no keys and succeeds with the empty set.
        foreach (var key in (s ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // One unknown key fails the whole text. The result then holds the elements before it,
            // so callers have to go by the return value.
            if (!HUDElements.TryParse(key, provider, out var element))
                return false;
            result += element;
        }

        return true;
    }

    public static HUDElementsMask operator +(HUDElementsMask mask, HUDElements element) => mask._maskValue | element.Bit;
    /// <summary>
    /// Clears one bit and is harmless if it isn't set: 10 (bits 1 and 3) without element 1 is 10
    /// &amp; ~2 = 8.
    /// </summary>
    public static HUDElementsMask operator -(HUDElementsMask mask, HUDElements element) => mask._maskValue & ~element.Bit;
    public static HUDElementsMask operator &(HUDElementsMask a, HUDElementsMask b) => a._maskValue & b._maskValue;
    public static HUDElementsMask operator |(HUDElementsMask a, HUDElementsMask b) => a._maskValue | b._maskValue;

    public static implicit operator int(HUDElementsMask mask) => mask._maskValue;
    public static implicit operator HUDElementsMask(int maskValue) => new(maskValue);
}
