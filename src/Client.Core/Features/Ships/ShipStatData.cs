/*
 * Serves a ship's stats as progress objects with a current and a maximum value. GetStat takes the
 * raw number from Parts, chooses the maximum that suits the stat, and has Fill write both into the
 * object that StatOf keeps for that type, level and tier. Derived classes set Parts and supply the
 * overload without a tier. Until Parts is set, stats that come from parts answer
 * ProgressData.Zero.
 */
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.OrvexServer.Models;

/// <summary>The stats of one ship by itself. An object is handed out for each stat, level and tier, and refilled at every request.</summary>
public abstract class ShipStatData : IShip, IStatData
{
    /// <summary>
    /// Level and tier belong to the key, so that the stats of two tiers can be shown side by side
    /// without overwriting each other.
    /// </summary>
    Dictionary<StatKey, ProgressData>? _stats;

    public abstract HullSpec? Hull { get; set; }
    public abstract List<BaseShipTierSpec>? AllBaseShipTierSpecs { get; }
    public abstract int Tier { get; set; }
    public abstract long HullId { get; set; }
    public abstract IList<long> ComponentIds { get; set; }
    public abstract int Level { get; set; }
    public abstract long Id { get; }

    /// <summary>Null before the static data is known.</summary>
    public ShipParts? Parts { get; protected set; }

    public IList<ComponentSpec?>? Components => Parts?.Components;
    /// <summary>
    /// An empty list stands in when there are no parts; otherwise this is the very list that
    /// ShipParts averages over, so changing it changes the weapon stats.
    /// </summary>
    public List<ComponentSpec> Weapons => Parts?.Weapons ?? [];
    public ComponentSpec? Shield => Parts?[ComponentType.Shield];
    public ComponentSpec? Armor => Parts?[ComponentType.Armor];
    public ComponentSpec? Sensor => Parts?[ComponentType.Sensor];
    public ComponentSpec? Impulse => Parts?[ComponentType.Impulse];
    public ComponentSpec? Deflector => Parts?[ComponentType.Deflector];
    public ComponentSpec? Cargo => Parts?[ComponentType.Cargo];
    public ComponentSpec? Warp => Parts?[ComponentType.Warp];
    public ComponentSpec? Special => Parts?[ComponentType.Special];

    public IProgressData GetStat(StatType type) => GetStat(type, Level);
    public abstract IProgressData GetStat(StatType type, int level);

    /// <summary>
    /// The arms are tried in order, so the special maxima must stay above the general arm, which
    /// uses the value as its own maximum. With 200 protected of 1000 cargo, CargoProtected gives
    /// 200 of 1000.
    /// </summary>
    public virtual IProgressData GetStat(StatType type, int level, int tier) => type.Value switch
    {
        StatType.Values.MaxLevel => GetMaxLevel(tier) is { } maxLevel ? Fill(type, level, tier, maxLevel, maxLevel) : ProgressData.Zero,
        StatType.Values.GoodAgainst => Hull?.GetStat(type) ?? ProgressData.Zero,

        // What they would add up to is the fleet's business.
        StatType.Values.TotalStrength or StatType.Values.ShipStrength => Fill(type, level, tier, 0, 0),
        StatType.Values.Modulation or StatType.Values.ShieldPierce when Parts?.GetStat(type) is { } value => Fill(type, level, tier, value, 1),
        StatType.Values.HullHP when Parts?.GetStat(type) is { } value => Fill(type, level, tier, value, Parts.GetStat(StatType.HullHpMax) ?? 0),
        StatType.Values.CargoProtected when Parts?.GetStat(type) is { } value => Fill(type, level, tier, value, Parts.GetStat(StatType.CargoMax) ?? 0),
        _ when Parts?.GetStat(type) is { } value => Fill(type, level, tier, value, value),
        _ => ProgressData.Zero
    };

    public virtual bool IsHighlighted(StatType type) => IsHighlighted(type, Level);
    public abstract bool IsHighlighted(StatType type, int level);
    public abstract StatType[] GetSupportedStats();

    /// <summary>
    /// Null when the tiers aren't loaded or don't have this one; GetStat then answers
    /// ProgressData.Zero.
    /// </summary>
    protected static int? GetMaxLevel(int tier) =>
        StaticFleetSpecs.BaseShipTierSpecs?.TryGetValue(tier, out var spec) == true ? spec?.MaxShipLevel : null;

    /// <summary>
    /// The reference points into the dictionary itself, so the assignment stores a new object with
    /// a single lookup. Nothing may be added to the dictionary while it is in use.
    /// </summary>
    protected ProgressData StatOf(StatType type, int level, int tier) =>
        CollectionsMarshal.GetValueRefOrAddDefault(_stats ??= new(), new StatKey(type, level, tier), out _) ??= new ProgressData();

    /// <summary>
    /// Whoever kept the object from an earlier request with the same key sees the new numbers too;
    /// copy the values to compare before and after.
    /// </summary>
    protected ProgressData Fill(StatType type, int level, int tier, double current, double max)
    {
        var stat = StatOf(type, level, tier);
        stat.CurrentValue = current;
        stat.MaxValue = max;
        return stat;
    }
}
