/*
 * Wraps a quality number that converts implicitly from and to an int and a key, and into a mask
 * with one bit. The number is also the position in Keys, so the constants, Values and Keys have to
 * keep the same order. A number outside 0 to 2 has the empty key, and an unknown key becomes -1,
 * which equals None.
 */
using System;

namespace Vantro.Client.AssetBundles;

/// <summary>The quality of a bundle. Most have none, since only pictures and models differ.</summary>
public struct AssetBundleVariants : IEquatable<AssetBundleVariants>
{
    public static readonly AssetBundleVariants None = -1;
    public static readonly AssetBundleVariants LD = 0;
    public static readonly AssetBundleVariants MD = 1;
    public static readonly AssetBundleVariants HD = 2;

    public static readonly AssetBundleVariants[] Values = [LD, MD, HD];
    public static readonly string[] Keys = ["ld", "md", "hd"];

    public int Value { get; set; }

    public static int Count => Keys.Length;

    public string Key
    {
        readonly get => EnumToKey(Value);
        set => Value = KeyToEnum(value);
    }

    public static string EnumToKey(int value) => value >= 0 && value < Count ? Keys[value] : "";

    /// <summary>-1 for what is no key.</summary>
    public static int KeyToEnum(string key) => Array.IndexOf(Keys, key);

    public static implicit operator AssetBundleVariants(int value) => new() { Value = value };
    public static implicit operator int(AssetBundleVariants variant) => variant.Value;
    public static implicit operator AssetBundleVariants(string key) => KeyToEnum(key);
    public static implicit operator string(AssetBundleVariants variant) => variant.Key;
    /// <summary>
    /// None takes the highest bit, since -1 &amp; 31 is 31, while HD becomes 1 &lt;&lt; 2 = 4. The
    /// mask's own + leaves None out instead, so a mask built with + doesn't contain None.
    /// </summary>
    public static implicit operator AssetBundleVariantsMask(AssetBundleVariants variant) => 1 << (variant.Value & 31);

    /// <summary>
    /// Starts from the empty mask: LD + HD is 1 | 4 = 5, and None + LD is 1.
    /// </summary>
    public static AssetBundleVariantsMask operator +(AssetBundleVariants a, AssetBundleVariants b) => new AssetBundleVariantsMask() + a + b;
    public static bool operator ==(AssetBundleVariants a, AssetBundleVariants b) => a.Value == b.Value;
    public static bool operator !=(AssetBundleVariants a, AssetBundleVariants b) => a.Value != b.Value;

    public readonly bool Equals(AssetBundleVariants other) => this == other;
    public readonly override bool Equals(object? other) => other is AssetBundleVariants variant && this == variant;
    public readonly override int GetHashCode() => Value;
    public readonly override string ToString() => $"[AssetBundleVariant: {Key} ({Value})]";
}
