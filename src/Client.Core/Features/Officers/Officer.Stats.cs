using System;

namespace Vantro.OrvexServer.Models;

/// <summary>The officer's figures at any level and rank. Views may keep a record: it is filled anew by whoever asks for the same.</summary>
public partial class Officer : IStatData, IStatModifierData, IProgressProviderState, IBuffComparer
{
    public const float COMMANDER_BASE_STRENGTH = 100;

    static readonly StatType[] SupportedStats =
    [
        StatType.Attack, StatType.Defense, StatType.Health, StatType.OfficerStrength, StatType.OfficerMaxLevel, StatType.Level, StatType.OfficerAbility, StatType.BelowDeckAbility
    ];

    readonly System.Collections.Generic.Dictionary<(StatType Type, int Level, int Rank), ProgressData> _stats = new();
    StatModifierContainer? _overrideStatModifiers;
    long _officerSkillStrength;

    /// <summary>What the fleet's buffs do to the officer.</summary>
    public StatModifierContainer OfficerStatModifiers { get; private set; }

    public IProgressData GetStat(StatType type) => GetStat(type, IsOfRank(type) ? CurrentRank : Level);
    public IProgressData GetStat(StatType type, int levelOrRank) => IsOfRank(type) ? GetStat(type, Level, levelOrRank) : GetStat(type, levelOrRank, CurrentRank);

    /// <param name="rank">Counts from 0.</param>
    public IProgressData GetStat(StatType type, int level, int rank)
    {
        var known = Math.Min(OverallMaxRank, rank);
        return type.Value switch
        {
            StatType.Values.Level => Fill(type, level, 0, Math.Min(level, OverallMaxLevel), Spec.Ranks[known].MaxLevel, ProgressDataDisplayType.XofYValue),
            StatType.Values.OfficerMaxLevel => Fill(type, 0, known, Spec.Ranks[known].MaxLevel, OverallMaxLevel, ProgressDataDisplayType.Value),
            StatType.Values.Attack => FillCoreStat(type, level, CoreStats?.GetAttack(level), OfficerCoreStatType.Attack),
            StatType.Values.Defense => FillCoreStat(type, level, CoreStats?.GetDefense(level), OfficerCoreStatType.Defense),
            StatType.Values.Health => FillCoreStat(type, level, CoreStats?.GetHealth(level), OfficerCoreStatType.Health),
            StatType.Values.OfficerStrength => Fill(type, level, known, GetStrength(level, known), MaxStrength, ProgressDataDisplayType.Value),
            StatType.Values.OfficerAbility => FillAbility(type, OfficerAbility, known),
            StatType.Values.BelowDeckAbility => FillAbility(type, BelowDeckAbility, known),
            _ => ProgressData.Zero
        };
    }

    public StatType[] GetSupportedStats() => SupportedStats;

    public double GetValueModifier(StatType type) => GetValueModifier(type, Level);
    public double GetPercentageModifier(StatType type) => GetPercentageModifier(type, Level);

    public double GetValueModifier(StatType type, int tier) =>
        Modifiers is { } modifiers ? modifiers.GetValueModifier(type, tier) + modifiers.GetValueModifier(type, -1) : 0;

    public double GetPercentageModifier(StatType type, int tier) =>
        Modifiers is { } modifiers ? modifiers.GetPercentageModifier(type, tier) + modifiers.GetPercentageModifier(type, -1) : 0;

    /// <summary>What a rank multiplies the officer's strength by.</summary>
    public double GetOfficerRatingFactor(int rank)
    {
        if (Spec?.Ranks is not { } ranks)
            return 1;
        if (rank < ranks.Count)
            return ranks[rank].RatingFactor;

        Debug.LogErrorFormat("Unable to find promotion spec for rank {0}/{1}", rank, ranks.Count);
        return 1;
    }

    public void ClearModifiers()
    {
        OfficerStatModifiers ??= new StatModifierContainer(this);
        OfficerStatModifiers.Reset();
        ClearModifiersOverride();
    }

    /// <summary>Lets a screen show the officer in another ship.</summary>
    public void SetModifiersOverride(StatModifierContainer container) => _overrideStatModifiers = container;
    public void ClearModifiersOverride() => _overrideStatModifiers = null;

    /// <summary>What a commander's skills are worth.</summary>
    public void SetOfficerSkillsStrength(long value) => _officerSkillStrength = value;

    StatModifierContainer Modifiers => _overrideStatModifiers ?? OfficerStatModifiers;

    static bool IsOfRank(StatType type) => type == StatType.OfficerAbility || type == StatType.OfficerMaxLevel || type == StatType.BelowDeckAbility;

    double GetStrength(int level, int rank)
    {
        if (Spec.OfficerType == OfficerType.RegularOfficer)
            return (float)GetOfficerRatingFactor(rank) * ((float)Value(StatType.Attack) + (float)Value(StatType.Defense) + (float)Value(StatType.Health));

        var factor = OfficerCoreStatSpec?.TryGetValue(Math.Clamp(level, 1, Math.Max(1, OverallMaxLevel)), out var spec) == true && spec.Stats.TryGetValue((int)Spec.Rarity, out var stat) ? stat : 1;
        return MathUtils.RoundDouble(factor * COMMANDER_BASE_STRENGTH + _officerSkillStrength);

        double Value(StatType type) => GetStat(type, level, rank).CurrentValue;
    }

    ProgressData FillCoreStat(StatType type, int level, int? basis, OfficerCoreStatType coreStat) => Fill(
        type, level, 0, MathUtils.RoundDouble(((basis ?? 0) + GetValueModifier(type, level)) * (1 + GetPercentageModifier(type, level))),
        StatMaxima?.TryGetValue((int)coreStat, out var most) == true ? most : 0, ProgressDataDisplayType.Value);

    // The ability counts its ranks from 1.
    IProgressData FillAbility(StatType type, BuffData? ability, int rank) => ability == null ? ProgressData.Zero
        : ability.RankedType == BuffRankedValueType.Chance ? Fill(type, 0, rank, ability.GetChanceAtRank(rank + 1), 1, ProgressDataDisplayType.Percentage)
        : Fill(type, 0, rank, ability.GetValueAtRank(rank + 1), 1, ability.ShowPercentage ? ProgressDataDisplayType.Percentage : ProgressDataDisplayType.Value);

    ProgressData Fill(StatType type, int level, int rank, double value, double most, ProgressDataDisplayType display)
    {
        var key = (type, Math.Clamp(level, 0, Math.Max(1, OverallMaxLevel)), rank);
        if (!_stats.TryGetValue(key, out var stat))
            _stats.Add(key, stat = new ProgressData { Display = display });
        (stat.MaxValue, stat.CurrentValue) = (most, value);
        return stat;
    }
}
