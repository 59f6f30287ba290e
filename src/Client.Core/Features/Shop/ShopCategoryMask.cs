/*
 * Packs shelves into one long, shelf n at bit n, so that sets are joined, cut and compared by bit
 * operations. The implicit conversions let a long or a single shelf stand where a set is wanted;
 * -1L has all bits set and so takes in all shelves.
 */
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>A set of shelves of the store, a bit each.</summary>
public struct ShopCategoryMask(long maskValue) : IDataEnumMask<ShopCategory>
{
    public long Value { get; set; } = maskValue;

    /// <summary>Whether they share any shelf.</summary>
    public readonly bool Contains(ShopCategoryMask other) => (Value & other.Value) != 0;

    public override readonly string ToString()
    {
        // A lambda in a struct can't reach the struct's own members, hence the local copy. A value
        // of 5 lists the keys at 0 and 2.
        var value = Value;
        var keys = Enumerable.Range(0, ShopCategory.Length).Where(index => (value >> index & 1) != 0).Select(ShopCategory.IndexToKey);
        return $"[ShopCategoryMask: value={value} - {string.Join("|", keys)}]";
    }

    /// <summary>
    /// A negative shelf changes nothing: Bit shifts by the low six bits of the count only, so -1
    /// would set bit 63, the sign.
    /// </summary>
    public static ShopCategoryMask operator +(ShopCategoryMask mask, ShopCategory category) => category.Value < 0 ? mask : mask.Value | Bit(category);
    public static ShopCategoryMask operator -(ShopCategoryMask mask, ShopCategory category) => category.Value < 0 ? mask : mask.Value & ~Bit(category);
    public static ShopCategoryMask operator -(ShopCategoryMask mask, ShopCategoryMask other) => other.Value < 0 ? mask : mask.Value & ~other.Value;
    public static ShopCategoryMask operator &(ShopCategoryMask a, ShopCategoryMask b) => a.Value & b.Value;
    public static ShopCategoryMask operator |(ShopCategoryMask a, ShopCategoryMask b) => a.Value | b.Value;

    public static implicit operator long(ShopCategoryMask mask) => mask.Value;
    public static implicit operator ShopCategoryMask(long maskValue) => new(maskValue);
    public static implicit operator ShopCategoryMask(ShopCategory category) => Bit(category);

    static long Bit(ShopCategory category) => 1L << category.Value;
}
