namespace Vantro.Orvex.Stats;

/// <summary>A few stats are worked out elsewhere and stored here.</summary>
public interface IMutabaleStatData : IStatData
{
    void SetStat(StatType type, double value);
    void SetStat(StatType type, int level, double value);
    void SetStat(StatType type, int level, int tier, double value);
}
