/*
 * Packs stats into the 32 bits of an int, a stat's bit being the lowest five bits of its code, so
 * codes 1 and 33 both use bit 1. A set bit therefore doesn't tell which of the stats that share it
 * was added. The operators return new masks and leave their operands as they are.
 */
using System.Linq;

namespace Vantro.Orvex.Stats;

/// <summary>A rough set of stats: several share one bit.</summary>
public readonly struct StatTypeMask(int value) : IDataEnumMask<StatType>
{
    public int Value { get; } = value;

    public static implicit operator int(StatTypeMask mask) => mask.Value;
    public static implicit operator StatTypeMask(int value) => new(value);
    public static implicit operator StatTypeMask(StatType stat) => new(1 << (stat.Value & 31));

    // Only half of the stats can be added: the codes of the others are negative.
    public static StatTypeMask operator +(StatTypeMask mask, StatType stat) => stat.Value < 0 ? mask : new(mask.Value | 1 << (stat.Value & 31));
    /// <summary>
    /// Clears the bit for every stat that shares it: taking away 33 also takes away 1.
    /// </summary>
    public static StatTypeMask operator -(StatTypeMask mask, StatType stat) => stat.Value < 0 ? mask : new(mask.Value & ~(1 << (stat.Value & 31)));
    public static StatTypeMask operator &(StatTypeMask one, StatTypeMask other) => new(one.Value & other.Value);
    public static StatTypeMask operator |(StatTypeMask one, StatTypeMask other) => new(one.Value | other.Value);

    /// <summary>
    /// One common bit is enough, so an empty mask is contained in none.
    /// </summary>
    public bool Contains(StatTypeMask other) => (Value & other.Value) != 0;

    public override string ToString()
    {
        // A lambda in a struct can't capture this, so it needs a local copy.
        var mask = Value;
        var keys = Enumerable.Range(0, StatType.Length).Where(i => (mask & 1 << (i & 31)) != 0).Select(StatType.IndexToKey);
        return $"[StatTypeMask: value={Value} - {string.Join('|', keys)}]";
    }
}
