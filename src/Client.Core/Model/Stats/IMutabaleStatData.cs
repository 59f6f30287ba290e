namespace Vantro.Orvex.Stats;

/// <summary>Stats into which others can write values that they have worked out, such as ratings.</summary>
public interface IMutabaleStatData : IStatData
{
    void SetStat(StatType type, double value);
    void SetStat(StatType type, int level, double value);
    void SetStat(StatType type, int level, int tier, double value);
}
