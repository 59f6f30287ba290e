using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What a module does at each level, as its buffs tell. The value of the current level keeps its object, so bind to it.</summary>
public partial class ModuleData : IStatData
{
    // What buffs of modules act on, beside the stats that they share with ships.
    static readonly Dictionary<ClientModifierType, StatType[]> _moduleStats = new()
    {
        [ClientModifierType.ModResourceGeneration] = [StatType.ResourceProductionRate],
        [ClientModifierType.ModResourceProducerResourceStorage] = [StatType.ResourceProductionCapacity],
        [ClientModifierType.ModWarehouseResourceStorage] = [StatType.ResourceWarehouseStorage],
        [ClientModifierType.ModVaultResourceStorage] = [StatType.ResourceProtectionAmountKey]
    };

    readonly Dictionary<StatType, ProgressData> _currentStats = new();
    readonly Dictionary<(StatType, int), ProgressData> _statsByLevel = new();
    StatType[]? _supportedStatTypesCache;

    public IProgressData GetStat(StatType type) => GetStat(type, _currentLevel);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type, level);

    public IProgressData GetStat(StatType type, int level)
    {
        if (type == StatType.MaxLevel)
            return ValueAt(type, 0, MaxLevel, MaxLevel);
        if (type == StatType.Level)
            return ValueAt(type, level, level, MaxLevel);

        if (Buffs?.LastOrDefault(buff => buff != null && StatsOf(buff).Contains(type)) is not { } giver)
        {
            Debug.LogErrorFormat("Stat Type ({0}) Requested from Module Data not found. Incorrect request somehow.", type);
            return ProgressData.Zero;
        }

        var value = level >= 1 && level <= giver.Spec.RankedBuffValues.Count ? giver.Spec.RankedBuffValues[level - 1] : 0;
        if (type == StatType.Attack || type == StatType.Defense || type == StatType.Health)
        {
            // A platform fights like a ship: its buff names a hull for each level.
            if (_fleetService == null || value <= 0 || _fleetService.CreateSyntheticFleetByHullId((long)value) is not { } platform)
                return ProgressData.Zero;
            value = platform.GetStat(type).CurrentValue;
        }

        return ValueAt(type, level, value, value);
    }

    public StatType[] GetSupportedStats() => _supportedStatTypesCache ??=
        [StatType.Level, .. (Buffs ?? []).OfType<BuffData>().SelectMany(StatsOf)];

    public void SetSupportedStats(StatType[] stats) => _supportedStatTypesCache = stats;

    ProgressData ValueAt(StatType type, int level, double value, double max)
    {
        if (!_statsByLevel.TryGetValue((type, level), out var stat))
            _statsByLevel.Add((type, level), stat = new ProgressData());
        (stat.MinValue, stat.CurrentValue, stat.MaxValue) = (0, value, max);
        if (level != _currentLevel)
            return stat;

        if (!_currentStats.TryGetValue(type, out var current))
            _currentStats.Add(type, current = new ProgressData());
        current.Copy(stat);
        return current;
    }

    static StatType[] StatsOf(BuffData buff) => _moduleStats.GetValueOrDefault(buff.ModifierType) ?? StatDataUtilities.GetStatTypes((int)buff.ModifierType) ?? [];
}
