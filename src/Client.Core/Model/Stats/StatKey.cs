namespace Vantro.Orvex.Stats;

/// <summary>One stored stat. -1 stands for a value that belongs to no level or tier.</summary>
public readonly record struct StatKey(StatType Stat, int LevelKey = -1, int TierKey = -1)
{
    public override int GetHashCode() => unchecked(((Stat.Value * 397) ^ LevelKey) * 397 ^ TierKey);

    public override string ToString() => $"StatKey –\u00a0Stat: {Stat} Level: {LevelKey} Tier {TierKey}";
}
