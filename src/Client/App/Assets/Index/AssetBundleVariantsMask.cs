/*
 * Keeps a set of qualities in an int, with the bit at the position of the quality's number: LD is
 * 1, MD is 2 and HD is 4. The count, the highest quality and the text look at these three bits
 * alone, while Contains and equality compare the whole value, the highest bit included.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.AssetBundles;

/// <summary>A set of qualities; the highest bit stands for "no quality".</summary>
public struct AssetBundleVariantsMask : IEquatable<AssetBundleVariantsMask>
{
    /// <summary>
    /// The bits of LD, MD and HD together, 1 | 2 | 4; a further quality needs its bit here too.
    /// </summary>
    const int AllVariants = 7;

    public int Value { get; set; }

    public readonly int CountActiveVariants => BitOperations.PopCount((uint)(Value & AllVariants));

    /// <summary>
    /// Zero is caught first because Log2(0) gives 0, which would read as LD. A mask of 5 gives 2,
    /// so HD.
    /// </summary>
    public readonly AssetBundleVariants HighestVariant =>
        (Value & AllVariants) == 0 ? AssetBundleVariants.None : BitOperations.Log2((uint)(Value & AllVariants));

    /// <summary>
    /// Needs all bits of the other: 5 contains 4 but not 6. An empty other is contained in any
    /// mask.
    /// </summary>
    public readonly bool Contains(AssetBundleVariantsMask other) => (Value & other.Value) == other.Value;

    public readonly string ToCommaSeparatedValues()
    {
        // A lambda in a struct can't capture this, so it gets a copy.
        var mask = this;
        return string.Join(",", AssetBundleVariants.Values.Where(variant => mask.Contains(variant)).Select(variant => variant.Key));
    }

    public static string AllValuesToCommaSeparatedValues() => string.Join(",", AssetBundleVariants.Keys);

    /// <summary>Changes nothing when one of the values is no key.</summary>
    public bool TrySetWithCSV(string text)
    {
        // Empty parts are dropped, so "ld,,hd" gives 5, and an empty text succeeds with an empty
        // mask. Spaces aren't trimmed: "ld, hd" is refused because of " hd".
        var keys = text.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (keys.Any(key => AssetBundleVariants.KeyToEnum(key) < 0))
            return false;

        this = keys.Aggregate(new AssetBundleVariantsMask(), (mask, key) => mask + (AssetBundleVariants)key);
        return true;
    }

    public static implicit operator AssetBundleVariantsMask(int value) => new() { Value = value };
    public static implicit operator int(AssetBundleVariantsMask mask) => mask.Value;

    /// <summary>
    /// None must not reach the shift, where -1 would count as 31 and set the highest bit.
    /// </summary>
    public static AssetBundleVariantsMask operator +(AssetBundleVariantsMask mask, AssetBundleVariants variant) =>
        variant.Value < 0 ? mask : mask.Value | 1 << variant.Value;

    /// <summary>Turns the variant's bit over: taking away what isn't there adds it.</summary>
    public static AssetBundleVariantsMask operator -(AssetBundleVariantsMask mask, AssetBundleVariants variant) =>
        variant.Value < 0 ? mask : mask.Value ^ 1 << variant.Value;

    public static AssetBundleVariantsMask operator &(AssetBundleVariantsMask a, AssetBundleVariantsMask b) => a.Value & b.Value;
    public static AssetBundleVariantsMask operator |(AssetBundleVariantsMask a, AssetBundleVariantsMask b) => a.Value | b.Value;
    public static bool operator ==(AssetBundleVariantsMask a, AssetBundleVariantsMask b) => a.Value == b.Value;
    public static bool operator !=(AssetBundleVariantsMask a, AssetBundleVariantsMask b) => a.Value != b.Value;

    public readonly bool Equals(AssetBundleVariantsMask other) => this == other;
    public readonly override bool Equals(object? other) => other is AssetBundleVariantsMask mask && this == mask;
    public readonly override int GetHashCode() => Value;
    public readonly override string ToString() => $"[AssetBundleVariantsMask: value={Value}]";
}
