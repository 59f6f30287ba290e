using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Orvex.Stats;

/// <summary>What buffs and bonuses do to the stats of one owner, tier by tier. Tier -1 holds for all of them.</summary>
public class StatModifierContainer(IStatData? owner)
{
    readonly Dictionary<(int Tier, StatType Stat), StatModifierInfo> _valueModifiers = new();
    readonly Dictionary<(int Tier, StatType Stat), StatModifierInfo> _percentageModifiers = new();

    public void Reset()
    {
        _valueModifiers.Clear();
        _percentageModifiers.Clear();
    }

    public void AddValueModifier(StatType statType, double value, int tier) => EntryOf(_valueModifiers, statType, tier).ClientTypeModifierValue += value;

    public void AddPercentageModifier(StatType statType, double value, int tier) =>
        EntryOf(_percentageModifiers, statType, tier).ClientTypeModifierValue += value;

    /// <summary>Lets a stat grow with others of its owner. Whoever is in it already keeps the first weight.</summary>
    public void AddPercentageModifierTypes(double weight, StatType statType, int tier, IList<StatType> statTypes)
    {
        var entry = EntryOf(_percentageModifiers, statType, tier);
        foreach (var source in statTypes)
            entry.StatTypes.TryAdd(source, weight);
    }

    public void AddPercentageModifierType(StatType statType, int tier, params StatType[] statTypes) => AddPercentageModifierTypes(1, statType, tier, statTypes);
    public void AddPercentageModifierType(StatType statType, params StatType[] statTypes) => AddPercentageModifierTypes(1, statType, -1, statTypes);

    public void AddPercentageModifierType(double weight, StatType statType, params StatType[] statTypes) =>
        AddPercentageModifierTypes(weight, statType, -1, statTypes);

    public double GetValueModifier(StatType statType, int tier) => Total(_valueModifiers, statType, tier);
    public double GetPercentageModifier(StatType statType, int tier) => Total(_percentageModifiers, statType, tier);

    static StatModifierInfo EntryOf(Dictionary<(int, StatType), StatModifierInfo> modifiers, StatType statType, int tier) =>
        CollectionsMarshal.GetValueRefOrAddDefault(modifiers, (tier, statType), out _) ??= new StatModifierInfo();

    double Total(Dictionary<(int, StatType), StatModifierInfo> modifiers, StatType statType, int tier)
    {
        if (!modifiers.TryGetValue((tier, statType), out var entry))
            return 0;

        var total = 0.0;
        if (owner != null)
        {
            foreach (var (source, weight) in entry.StatTypes)
                total += weight * owner.GetStat(source, tier).CurrentValue;
        }

        return total + entry.ClientTypeModifierValue;
    }
}
