using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using static Vantro.Orvex.Stats.StatType;

namespace Vantro.OrvexServer.Models;

/// <summary>A part of a ship, out of the static data. It shows its values as a ship does; each stat keeps its object, which is refilled at every request.</summary>
public partial class ComponentSpec : IStatData
{
    const double NoSuchStat = double.NaN;

    Dictionary<StatType, ProgressData> _stats;
    StatType[]? _supportedStatTypesCache;

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);

    public IProgressData GetStat(StatType type)
    {
        if (GetValue(type) is not { } value)
            return ProgressData.Zero;
        if (double.IsNaN(value))
            return ProgressData.Null;

        // Two stats have a second name.
        var key = type == Penetration ? ArmorPierce : type == Modulation ? ShieldPierce : type;
        ProgressData.InitAndSetData(ref CollectionsMarshal.GetValueRefOrAddDefault(_stats ??= new(), key, out _), value, 0, 0);
        return _stats[key];
    }

    /// <returns>Null for a kind that has nothing to show.</returns>
    public StatType[]? GetSupportedStats() => _supportedStatTypesCache ??= Type switch
    {
        ComponentType.Armor => [HullHP, Plating],
        ComponentType.Cargo => [CargoMax, CargoProtected],
        ComponentType.Impulse => [Dodge, ImpulseVelocity],
        ComponentType.Shield => [ShieldHP, Absorption],
        ComponentType.Special => GetStatsOfSpecial(),
        ComponentType.Warp when WarpSpec?.CloakingSpec != null => [WarpSpeed, WarpDistance, CloakingDuration, CloakingCooldown],
        ComponentType.Warp when WarpSpec?.SupportShipSpec != null => [WarpSpeed, WarpDistance, SupportCost],
        ComponentType.Warp => [WarpSpeed, WarpDistance],
        ComponentType.Weapon => [MinDamage, MaxDamage, ArmorPierce, ShieldPierce, Accuracy, CriticalChance, CriticalDamage, ChargeTime, RechargeTime, BurstFire],
        _ => null
    };

    public void SetSupportedStats(StatType[] stats) => _supportedStatTypesCache = stats;

    StatType[]? GetStatsOfSpecial()
    {
        if (Subtype == ComponentSubType.SpecialMining)
            return [MiningBonus];

        Debug.LogErrorFormat((int)OrvexLogGroups.Stats,
            "ComponentSpec::GetSupportedStats –\u00a0Type and subtype mismatch! Cannot fetch stats for component with ID {0} as the combination of type {1} and subtype {2} is not supported! Please check your specs and try again.",
            Id, Type, Subtype);
        return null;
    }

    /// <returns>Null where the component has no such part.</returns>
    double? GetValue(StatType type) => type.Value switch
    {
        Values.HullHP => ArmorSpec?.Hp,
        Values.Plating => ArmorSpec?.Plating,
        Values.CargoMax => CargoSpec?.ResourceMax,
        Values.CargoProtected => CargoSpec?.SafeResources,
        Values.Deflection => DeflectorSpec?.Deflection,
        Values.Dodge => ImpulseSpec?.Dodge,
        Values.ImpulseVelocity => ImpulseSpec?.Impulse,
        Values.Sensor => SensorSpec?.SensorRating,
        Values.ShieldHP => ShieldSpec?.Hp,
        Values.Absorption => ShieldSpec?.Absorption,
        Values.ShieldRegenDuration => ShieldSpec?.RegenerationTimeSeconds,
        Values.MiningBonus => SpecialSpec is { Stats.Count: > 0 } ? SpecialSpec.Stats.FirstOrDefault(static stat => stat.StatId == 0)?.Value ?? NoSuchStat : null,
        Values.WarpSpeed => WarpSpec?.WarpSpeed,
        Values.WarpDistance => WarpSpec?.WarpDistance,
        Values.CloakingDuration => WarpSpec?.CloakingSpec?.Duration,
        Values.CloakingCooldown => WarpSpec?.CloakingSpec?.Cooldown,
        Values.CloakingCost => WarpSpec?.CloakingSpec?.BaseCost,
        Values.SupportDuration => WarpSpec?.SupportShipSpec?.Duration,
        Values.SupportCooldown => WarpSpec?.SupportShipSpec?.Cooldown,
        Values.SupportCost => WarpSpec?.SupportShipSpec?.BaseCost,
        Values.MinDamage => WeaponSpec?.Attack?.MinimumDamage,
        Values.MaxDamage => WeaponSpec?.Attack?.MaximumDamage,
        Values.Penetration or Values.ArmorPierce => WeaponSpec?.Attack?.Penetration,
        Values.Modulation or Values.ShieldPierce => WeaponSpec?.Attack?.Modulation,
        Values.Accuracy => WeaponSpec?.Attack?.Accuracy,
        Values.CriticalChance => WeaponSpec?.Attack?.CritChance,
        Values.CriticalDamage => WeaponSpec?.Attack?.CritModifier,
        Values.ChargeTime => WeaponSpec?.Attack?.WarmUp,
        Values.RechargeTime => WeaponSpec?.Attack?.CoolDown,
        Values.BurstFire => WeaponSpec?.Attack?.Shots,
        _ => NoSuchStat
    };
}
