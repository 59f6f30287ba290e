using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Vantro.OrvexServer.Models;

/// <summary>The plan of a ship or a part, out of the static data. One of a ship shows the stats of that ship, with what the hull comes with.</summary>
public partial class BlueprintSpec : IStatData
{
    Dictionary<StatType, ProgressData> _stats;
    ShipParts _parts;

    /// <summary>What it builds, when that is a ship. Attached whenever the blueprint is looked up.</summary>
    [AllowNull]
    public HullSpec Hull { get; set; }

    /// <summary>The part in each slot of <see cref="ComponentLayout"/>, null where it is empty.</summary>
    public IList<ComponentSpec?>? BaseComponents => _parts?.Components;

    /// <summary>What building costs with all buffs; null until somebody has asked for it.</summary>
    public CostList Costs { get; set; }

    public bool IsConsumable => Consumable > 0;

    public List<ComponentSpec> Weapons => _parts?.Weapons ?? [];
    public ComponentSpec? Warp => _parts?[ComponentType.Warp];
    public ComponentSpec? Impulse => _parts?[ComponentType.Impulse];
    public ComponentSpec? Shield => _parts?[ComponentType.Shield];
    public ComponentSpec? Armor => _parts?[ComponentType.Armor];
    public ComponentSpec? Sensor => _parts?[ComponentType.Sensor];
    public ComponentSpec? Deflector => _parts?[ComponentType.Deflector];
    public ComponentSpec? Cargo => _parts?[ComponentType.Cargo];
    public ComponentSpec? Special => _parts?[ComponentType.Special];

    public void ResolveReferences(IList<ComponentSpec?> components) => _parts = new ShipParts(Hull, components);

    public bool CanView(int playerLevel) => ViewLevel == 0 || playerLevel >= ViewLevel;

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);

    public IProgressData GetStat(StatType type)
    {
        switch (type.Value)
        {
            case StatType.Values.GoodAgainst or StatType.Values.HullHP:
                return Hull?.GetStat(type) ?? ProgressData.Zero;
            case StatType.Values.Attack:
                return Fill(type, Hull?.AttackRating ?? 0, Hull?.RatingMax);
            case StatType.Values.Defense:
                return Fill(type, Hull?.DefenseRating ?? 0, Hull?.RatingMax);
            case StatType.Values.Health:
                return Fill(type, Hull?.HealthRating ?? 0, Hull?.RatingMax);
            case StatType.Values.DPR:
                return Fill(type, Hull?.DPR ?? 0);
            case StatType.Values.TotalStrength or StatType.Values.ShipStrength:
                return Fill(StatType.TotalStrength,
                    GetStat(StatType.Attack).CurrentValue + GetStat(StatType.Defense).CurrentValue + GetStat(StatType.Health).CurrentValue);
            case StatType.Values.Penetration:
                return GetStat(StatType.ArmorPierce);
            case StatType.Values.CargoProtected:
                return Fill(type, ValueOfParts(type), GetStat(StatType.CargoMax).CurrentValue);
            case StatType.Values.ShieldPierce:
                return Fill(type, ValueOfParts(type), 1);
            case StatType.Values.Plating or StatType.Values.Absorption or StatType.Values.ShieldHP or StatType.Values.Dodge or
                StatType.Values.ImpulseVelocity or StatType.Values.WarpSpeed or StatType.Values.WarpDistance or StatType.Values.CargoMax or
                StatType.Values.Accuracy or StatType.Values.ArmorPierce or StatType.Values.CriticalChance or StatType.Values.CriticalDamage or
                StatType.Values.MiningBonus:
                return Fill(type, ValueOfParts(type));
            default:
                return ProgressData.Zero;
        }
    }

    public bool IsHighlighted(StatType type) => IsHighlighted(type, 0);

    public bool IsHighlighted(StatType type, int level) => type.Value is
        StatType.Values.DPR or StatType.Values.HullHP or StatType.Values.ShieldHP or StatType.Values.OfficerAttackBonus or
        StatType.Values.OfficerDefenseBonus or StatType.Values.OfficerHealthBonus || Hull?.IsHighlighted(type, level) == true;

    /// <summary>Null: whoever shows a blueprint knows what of it.</summary>
    public StatType[]? GetSupportedStats() => null;

    double ValueOfParts(StatType type) => _parts?.GetStat(type) ?? 0;

    ProgressData Fill(StatType type, double current, double? max = null)
    {
        var stat = CollectionsMarshal.GetValueRefOrAddDefault(_stats ??= new(), type, out _) ??= new ProgressData();
        stat.CurrentValue = current;
        stat.MaxValue = max ?? current;
        return stat;
    }
}
