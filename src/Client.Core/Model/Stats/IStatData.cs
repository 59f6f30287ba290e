namespace Vantro.Orvex.Stats;

/// <summary>Whatever has stats. One that it doesn't have reads as a shared constant, never as nothing.</summary>
public interface IStatData
{
    long Id { get; }

    /// <summary>The value at the thing's own level and tier. The object stays the same while its values change, so bind to it.</summary>
    IProgressData GetStat(StatType type);

    IProgressData GetStat(StatType type, int level);
    IProgressData GetStat(StatType type, int level, int tier);
    bool IsHighlighted(StatType type) => false;
    bool IsHighlighted(StatType type, int level) => false;

    /// <summary>The types stand in the order in which lists show them.</summary>
    StatType[]? GetSupportedStats();
}
