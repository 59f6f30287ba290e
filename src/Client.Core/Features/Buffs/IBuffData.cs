namespace Vantro;

/// <summary>A bonus that somebody or something gives, at the rank that it has.</summary>
public interface IBuffData : IStatData, IReactiveObservable, IExpires
{
    BuffSpec Spec { get; }
    int Rank { get; }
    int MaxRank { get; }
    long LocaId { get; }
    long ArtId { get; }
    double MaxValue { get; }
    double Value { get; }
    double BaseValue { get; }
    float MaxChance { get; }
    float Chance { get; }
    float BaseChance { get; }
    BuffRankedValueType RankedType { get; }
    BuffTarget Target { get; }
    BuffTrigger Trigger { get; }
    BuffCondition[] Conditions { get; }
    bool ShowPercentage { get; }

    /// <summary>The effect is there or not: none of its levels has more than 1.</summary>
    bool IsSwitch { get; }
    ClientModifierType ModifierType { get; }
}
