using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Stats;

/// <summary>Stats as they were: taken before and after an upgrade it shows what changed.</summary>
public class StatDataSnapshot : IStatData
{
    readonly Dictionary<StatKey, ProgressDataSnapshot> _snapshots = new();
    readonly List<StatType> _supportedStats;
    readonly long _id = -1;

    public StatDataSnapshot() => _supportedStats = new();

    public StatDataSnapshot(IStatData origin) : this(origin, [.. origin.GetSupportedStats() ?? []])
    {
    }

    /// <param name="statTypes">Becomes the snapshot's own.</param>
    public StatDataSnapshot(IStatData origin, List<StatType> statTypes)
    {
        (_id, _supportedStats) = (origin.Id, statTypes);
        foreach (var stat in statTypes)
            Store(new StatKey(stat), origin.GetStat(stat));
    }

    public StatDataSnapshot(IStatData origin, int level)
    {
        (_id, _supportedStats) = (origin.Id, [.. origin.GetSupportedStats() ?? []]);
        foreach (var stat in _supportedStats)
            Store(new StatKey(stat, level), origin.GetStat(stat, level));
    }

    public StatDataSnapshot(IStatData origin, int level, int tier)
    {
        (_id, _supportedStats) = (origin.Id, [.. origin.GetSupportedStats() ?? []]);
        foreach (var stat in _supportedStats)
            Store(new StatKey(stat, level, tier), origin.GetStat(stat, level, tier));
    }

    public long Id => _id;

    /// <summary>Shown in place of all that it holds.</summary>
    public StatType[]? SupportedStatsOverride { get; set; }

    public void AddStat(StatType type, IProgressData data) => AddStatAtLevel(type, -1, -1, data);

    public void AddStatAtLevel(StatType type, int level, int tier, IProgressData data)
    {
        _snapshots[new StatKey(type, level, tier)] = new ProgressDataSnapshot(data);
        if (!_supportedStats.Contains(type))
            _supportedStats.Add(type);
    }

    public IProgressData GetStat(StatType type) => GetStat(type, -1, -1);
    public IProgressData GetStat(StatType type, int level) => GetStat(type, level, -1);

    public IProgressData GetStat(StatType type, int level, int tier) =>
        _snapshots.TryGetValue(new StatKey(type, level, tier), out var found) ? found : ProgressDataSnapshot.Zero;

    public StatType[] GetSupportedStats() => SupportedStatsOverride is { Length: > 0 } shown ? shown : [.. _supportedStats];

    public void Clear()
    {
        _snapshots.Clear();
        _supportedStats.Clear();
    }

    /// <summary>What both have, with another value.</summary>
    public List<StatType>? FindDiffedStatTypes(StatDataSnapshot? other) =>
        other == null ? null : GetSupportedStats().Union(other.GetSupportedStats()).Where(stat => HasChanged(GetStat(stat), other.GetStat(stat))).ToList();

    static bool HasChanged(IProgressData one, IProgressData other) =>
        !one.Equals(ProgressData.Zero) && !other.Equals(ProgressData.Zero) && one.CurrentValue != other.CurrentValue;

    /// <summary>Keeps the value also for those who ask for no level in particular.</summary>
    void Store(StatKey key, IProgressData data) => _snapshots[key] = _snapshots[new StatKey(key.Stat)] = new ProgressDataSnapshot(data);
}
