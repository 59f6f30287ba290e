namespace Vantro.Orvex.Stats;

/// <summary>What buffs and officers add to stats: amounts, and shares of the whole.</summary>
public interface IStatModifierData
{
    double GetValueModifier(StatType type);
    double GetValueModifier(StatType type, int tier);
    double GetPercentageModifier(StatType type);
    double GetPercentageModifier(StatType type, int tier);
}
