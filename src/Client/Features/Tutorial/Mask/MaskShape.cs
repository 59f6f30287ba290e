/*
 * Wraps an int that stands for a shape and converts it to and from a text key. Keys and Values run
 * in parallel, so a shape has the same index in both, and a new one needs an entry in each. The
 * conversions and TryParse go through these lookups; equality and hash use the number alone.
 */
using System;

namespace Vantro.Orvex.Tutorial;

/// <summary>What the hole over a target looks like.</summary>
public struct MaskShape(int intValue) : IEquatable<MaskShape>, IHashedDataEnum, IParsable<MaskShape>
{
    const int None = -1;

    public static readonly MaskShape Invalid = new(None);
    public static readonly MaskShape Round = new(79151470);
    public static readonly MaskShape Rect = new(2543108);

    static readonly string[] Keys = ["round", "rect"];
    /// <summary>
    /// Static fields are set in the order they are written, so Round and Rect must stand above this
    /// array; below it, they would enter as 0.
    /// </summary>
    static readonly int[] Values = [Round, Rect];

    int _flagValue = intValue;

    public static int Length => Keys.Length;

    public int Value { readonly get => _flagValue; set => _flagValue = value; }
    public string Key { readonly get => EnumToKey(_flagValue); set => _flagValue = KeyToEnum(value); }

    /// <summary>
    /// An unknown number is sent on as Length, not -1, so it reads "NULL" while None reads as
    /// empty. A default struct holds 0 and so gives "NULL", too.
    /// </summary>
    public static string EnumToKey(int id) => id == None ? "" : IndexToKey(Array.IndexOf(Values, id) is >= 0 and var index ? index : Length);
    public static int KeyToEnum(string? key) => KeyToIndex(key) is >= 0 and var index ? Values[index] : None;
    public static int KeyToIndex(string? key) => Array.IndexOf(Keys, key);
    public static string IndexToKey(int index) => index == None ? "" : index >= 0 && index < Length ? Keys[index] : "NULL";

    public static MaskShape Parse(string s, IFormatProvider? provider) => TryParse(s, provider, out var result) ? result : throw new FormatException($"\"{s}\" is no shape.");

    /// <summary>
    /// The match is exact: "rect" has index 1 and gives Rect, while "Rect" or null gives Invalid
    /// and false.
    /// </summary>
    public static bool TryParse(string? s, IFormatProvider? provider, out MaskShape result) => (result = new MaskShape(KeyToEnum(s))) != Invalid;

    public readonly bool Equals(MaskShape other) => _flagValue == other._flagValue;
    public override readonly bool Equals(object? obj) => obj is MaskShape other && Equals(other);
    public override readonly int GetHashCode() => _flagValue;
    public override readonly string ToString() => $"[MaskShape: {_flagValue} ({Key}: {_flagValue})]";

    public static bool operator ==(MaskShape a, MaskShape b) => a.Equals(b);
    public static bool operator !=(MaskShape a, MaskShape b) => !a.Equals(b);
    public static implicit operator int(MaskShape shape) => shape._flagValue;
    public static implicit operator MaskShape(int id) => new(id);
    public static implicit operator string(MaskShape shape) => shape.Key;
    public static implicit operator MaskShape(string key) => new(KeyToEnum(key));
}
