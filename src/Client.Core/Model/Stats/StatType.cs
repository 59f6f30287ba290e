/*
 * Adding two stats gives a mask, started empty, in which negative codes leave no bit.
 */
namespace Vantro.Orvex.Stats;

public partial struct StatType
{
    public static StatTypeMask operator +(StatType one, StatType other) => new StatTypeMask() + one + other;
}
