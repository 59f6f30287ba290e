/*
 * Gives typed access to a BuffSpec and keeps the rank and expiry that differ from buff to buff.
 * Subclasses supply Value, Chance and GetStat, and read the tables through ValueAt and ChanceAt.
 * Those take a row counted from 0 and clamp it to the table's end, so a rank beyond the table gets
 * its last row.
 */
using System;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What a buff reads from its table, whatever decides its value.</summary>
public abstract class BuffDataBase(BuffSpec spec, DateTime? expiresAt) : IBuffData
{
    /// <summary>
    /// Filled when Conditions is first read, so later changes to the spec's codes wouldn't show.
    /// </summary>
    BuffCondition[]? _conditions;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public BuffSpec Spec { get; } = spec;
    public int Rank { get; set; }
    public abstract double Value { get; }
    public abstract float Chance { get; }
    public DateTime? ExpiresAt { get; set; } = expiresAt;

    /// <summary>
    /// A null expiry compares as false, so such a buff doesn't expire; the exact moment of expiry
    /// already counts as expired.
    /// </summary>
    public bool HasExpired => ExpiresAt <= DateTimeUtils.UtcNow;
    public long Id => Spec.BuffId;
    public long LocaId => Spec.IdRefs?.LocaId ?? 0;
    public long ArtId => Spec.IdRefs?.ArtId ?? 0;
    public int MaxRank => Spec.RankedBuffValues.Count;
    public double BaseValue => ValueAt(0);
    /// <summary>
    /// An empty table gives row -1, and so 0.
    /// </summary>
    public double MaxValue => ValueAt(MaxRank - 1);
    public float BaseChance => ChanceAt(0);
    /// <summary>
    /// The row comes from the count of values: with 5 values and 1 chance, row 4 is clamped to row
    /// 0.
    /// </summary>
    public float MaxChance => ChanceAt(MaxRank - 1);
    public BuffRankedValueType RankedType => Spec.RankedValueType;
    public BuffTarget Target => Spec.TargetCode;
    public BuffTrigger Trigger => Spec.TriggerCode;
    public bool ShowPercentage => Spec.ShowPercentage;
    /// <summary>
    /// Needs MaxRank above 0, because All is true for an empty table.
    /// </summary>
    public bool IsSwitch => !ShowPercentage && MaxRank > 0 && Spec.RankedBuffValues.All(static value => value is 0 or 1);
    public ClientModifierType ModifierType => (ClientModifierType)Spec.ModifierCode;
    public BuffCondition[] Conditions => _conditions ??= Spec.ConditionCodes.Select(static code => new BuffCondition((int)code)).ToArray();

    protected StatType[]? SupportedStats { get; } = spec.RankedValueType != BuffRankedValueType.Value
        ? null
        : [spec.ShowPercentage ? StatType.BuffPercentageBonus : StatType.BuffValueBonus];

    /// <summary>
    /// With a Value of 0.2, 100 becomes 100.2 by Add, 120 by MultiplyAdd and 80 by MultiplySub; an
    /// operation not listed leaves it alone.
    /// </summary>
    public double ApplyBuffModifierToValue(double valueToOperateOn) => Spec.Op switch
    {
        BuffOperation.Add => valueToOperateOn + Value,
        BuffOperation.Sub => valueToOperateOn - Value,
        BuffOperation.MultiplyAdd => valueToOperateOn + Value * valueToOperateOn,
        BuffOperation.MultiplySub => valueToOperateOn - Value * valueToOperateOn,
        _ => valueToOperateOn
    };

    public abstract IProgressData GetStat(StatType type, int level);
    public IProgressData GetStat(StatType type) => GetStat(type, Rank);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type, level);

    /// <summary>Null for a buff of which only the chance grows.</summary>
    public StatType[]? GetSupportedStats() => SupportedStats;

    public override string ToString() =>
        $"[BuffData: ID={Id}, Rank={Rank}, MaxRank={MaxRank}, LocaId={LocaId}, ArtId={ArtId}, MaxValue={MaxValue}, Value={Value}, MaxChance={MaxChance}, " +
        $"Chance={Chance}, RankedType={RankedType}, Target={Target}, Trigger={Trigger}, Conditions={Conditions}, ShowPercentage={ShowPercentage}";

    protected static bool IsBonus(StatType type) => type == StatType.BuffValueBonus || type == StatType.BuffPercentageBonus;

    /// <summary>0 before the table's first row, the last row behind it.</summary>
    protected double ValueAt(int row) => row < 0 || MaxRank == 0 ? 0 : Spec.RankedBuffValues[Math.Min(row, MaxRank - 1)];

    /// <inheritdoc cref="ValueAt"/>
    protected float ChanceAt(int row) => row < 0 || Spec.RankedChances.Count == 0 ? 0 : Spec.RankedChances[Math.Min(row, Spec.RankedChances.Count - 1)];
}
