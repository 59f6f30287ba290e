using System;

namespace Vantro.Client.Core;

/// <summary>The client features that a build may leave out.</summary>
public struct Features : IEquatable<Features>, IHashedDataEnum, IParsable<Features>
{
    const int None = -1;
    const string NoKey = "NULL";

    public static readonly Features ship_management = new(649426470);
    public static readonly Features ship_construction_details = new(-181369097);
    public static readonly Features ship_construction_hull_selection = new(1548820677);

    static readonly string[] Keys = ["ship_management", "ship_construction_details", "ship_construction_hull_selection"];
    static readonly int[] Ids = [ship_management, ship_construction_details, ship_construction_hull_selection];

    int _flagValue;

    public Features(int intValue) => _flagValue = intValue;

    public static int Length => Keys.Length;

    public int Value
    {
        readonly get => _flagValue;
        set => _flagValue = value;
    }

    public string Key
    {
        readonly get => _flagValue < 0 && Array.IndexOf(Ids, _flagValue) < 0 ? string.Empty : EnumToKey(_flagValue);
        set => _flagValue = KeyToEnum(value);
    }

    public static string EnumToKey(int id) => IndexToKey(Array.IndexOf(Ids, id));
    public static int KeyToEnum(string? key) => KeyToIndex(key) is >= 0 and var index ? Ids[index] : None;
    public static int KeyToIndex(string? key) => Array.IndexOf(Keys, key);
    public static string IndexToKey(int index) => index >= 0 && index < Keys.Length ? Keys[index] : NoKey;

    /// <summary>The bit in a mask; null for "no feature". Ids are hashes, so most of them are as good negative as positive.</summary>
    internal readonly int Bit => _flagValue == None ? 0 : 1 << _flagValue;

    public static Features Parse(string s, IFormatProvider? provider) =>
        TryParse(s, provider, out var result) ? result : throw new FormatException($"\"{s}\" is no feature.");

    public static bool TryParse(string? s, IFormatProvider? provider, out Features result) => (result = s).Value != None;

    public readonly bool Equals(Features other) => _flagValue == other._flagValue;
    public override readonly bool Equals(object? other) => other is Features features && Equals(features);
    public override readonly int GetHashCode() => _flagValue;
    public override readonly string ToString() => $"[Features: {_flagValue} ({Key}: {_flagValue})]";

    public static bool operator ==(Features a, Features b) => a.Equals(b);
    public static bool operator !=(Features a, Features b) => !a.Equals(b);
    public static FeaturesMask operator +(Features a, Features b) => a.Bit | b.Bit;

    public static implicit operator int(Features feature) => feature._flagValue;
    public static implicit operator Features(int id) => new(id);
    public static implicit operator string(Features feature) => EnumToKey(feature._flagValue);
    public static implicit operator Features(string? key) => new(KeyToEnum(key));
    public static implicit operator FeaturesMask(Features feature) => new(feature.Bit);
}
