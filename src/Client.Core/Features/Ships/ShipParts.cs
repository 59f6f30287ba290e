/*
 * Turns a hull and a list of components, indexed by slot, into plain numbers, one stat at a time.
 * GetStat picks the part that a stat comes from: the indexer finds single components, and
 * MeanOfWeapons averages over the weapons. A missing part counts as 0, except for the mining
 * bonus, whose neutral value is 1; null is kept for stats that no part supplies. Components are
 * looked up at each call, but the weapon list is built once.
 */
using System;
using System.Collections.Generic;
using Attack = Vantro.OrvexServer.Models.WeaponSpec.Types.Attack;

namespace Vantro.OrvexServer.Models;

/// <summary>What a hull and its components come to, before tiers, officers and buffs.</summary>
/// <param name="components">One for each slot of <see cref="ComponentLayout"/>, null where it is empty.</param>
public sealed class ShipParts(HullSpec? hull, IList<ComponentSpec?>? components)
{
    /// <summary>
    /// Built at the first read of Weapons and kept, so a component exchanged in the list later
    /// doesn't show in the weapon stats. New parts need a new ShipParts.
    /// </summary>
    List<ComponentSpec>? _weapons;

    public HullSpec? Hull => hull;
    public IList<ComponentSpec?>? Components => components;

    public List<ComponentSpec> Weapons => _weapons ??= FindWeapons();

    /// <summary>The first of its kind.</summary>
    public ComponentSpec? this[ComponentType type]
    {
        get
        {
            var slot = ComponentLayout.FirstIndexOfComponent(type);
            // Comparing with a null count gives false, so a missing list answers null just like a
            // slot past its end: slot 7 of a list of 5 is null, not an exception.
            return slot >= 0 && slot < components?.Count ? components[slot] : null;
        }
    }

    /// <summary>Null for a stat that doesn't come from parts.</summary>
    public double? GetStat(StatType type) => type.Value switch
    {
        StatType.Values.HullHpMax => hull?.HullHp ?? 0,
        StatType.Values.HullHP => (hull?.HullHp ?? 0) + (this[ComponentType.Armor]?.ArmorSpec?.Hp ?? 0),
        StatType.Values.Plating => this[ComponentType.Armor]?.ArmorSpec?.Plating ?? 0,
        StatType.Values.ShieldHP or StatType.Values.ShieldHpMax => this[ComponentType.Shield]?.ShieldSpec?.Hp ?? 0,
        StatType.Values.Absorption => this[ComponentType.Shield]?.ShieldSpec?.Absorption ?? 0,
        StatType.Values.ShieldRegenDuration => this[ComponentType.Shield]?.ShieldSpec?.RegenerationTimeSeconds ?? 0,
        StatType.Values.Dodge => this[ComponentType.Impulse]?.ImpulseSpec?.Dodge ?? 0,
        StatType.Values.ImpulseVelocity => this[ComponentType.Impulse]?.ImpulseSpec?.Impulse ?? 0,
        StatType.Values.WarpSpeed => this[ComponentType.Warp]?.WarpSpec?.WarpSpeed ?? 0,
        StatType.Values.WarpDistance => this[ComponentType.Warp]?.WarpSpec?.WarpDistance ?? 0,
        StatType.Values.CargoMax => this[ComponentType.Cargo]?.CargoSpec?.ResourceMax ?? 0,
        StatType.Values.CargoProtected => this[ComponentType.Cargo]?.CargoSpec?.SafeResources ?? 0,
        StatType.Values.MiningBonus => GetMiningBonus(),
        StatType.Values.MiningGrade => this[ComponentType.Special]?.Grade ?? 0,
        StatType.Values.Accuracy => MeanOfWeapons(static attack => attack.Accuracy),
        StatType.Values.Penetration or StatType.Values.ArmorPierce => MeanOfWeapons(static attack => attack.Penetration),
        StatType.Values.Modulation or StatType.Values.ShieldPierce => MeanOfWeapons(static attack => attack.Modulation),
        StatType.Values.CriticalChance => MeanOfWeapons(static attack => attack.CritChance),
        StatType.Values.CriticalDamage => MeanOfWeapons(static attack => attack.CritModifier),
        StatType.Values.RechargeTime => MeanOfWeapons(static attack => attack.CoolDown),
        StatType.Values.BurstFire => MeanOfWeapons(static attack => attack.Shots),
        StatType.Values.MinDamage => MeanOfWeapons(static attack => attack.MinimumDamage),
        StatType.Values.MaxDamage => MeanOfWeapons(static attack => attack.MaximumDamage),
        _ => null
    };

    /// <summary>The factor on what a mine gives.</summary>
    public float GetMiningBonus()
    {
        // Starts at 1 because the result is multiplied: without a special component it changes
        // nothing. The stats add up rather than compound, so 0.25 and 0.5 give 1.75.
        var bonus = 1f;
        if (this[ComponentType.Special]?.SpecialSpec is { } special)
        {
            foreach (var stat in special.Stats)
                bonus += stat.Value;
        }

        return bonus;
    }

    double MeanOfWeapons(Func<Attack, double> value)
    {
        var (sum, count) = (0.0, 0);
        foreach (var weapon in Weapons)
        {
            // A weapon without attack data counts neither in the sum nor in the number: 10, 20 and
            // one without give 15, not 10.
            if (weapon.WeaponSpec?.Attack is not { } attack)
                continue;
            sum += value(attack);
            count++;
        }

        // Without this check, no attacks would mean 0.0 / 0, which is NaN and would spread through
        // later sums.
        return count == 0 ? 0 : sum / count;
    }

    List<ComponentSpec> FindWeapons()
    {
        var weapons = new List<ComponentSpec>();
        foreach (var slot in ComponentLayout.WeaponSlots)
        {
            // Empty slots are skipped, so a position in the result isn't a slot number.
            if (slot < components?.Count && components[slot] is { } weapon)
                weapons.Add(weapon);
        }

        return weapons;
    }
}
