/*
 * Reads a ship's combat, health, speed and cargo figures from the specs of its mounted components.
 * Weapon figures go through AttackOf, which takes the component at a given slot; the others go
 * through PartOf, which finds the component by its type. A null at any step on the way ends as 0.
 * GetShipStats stands apart: its levels count from 1, so level 1 reads entry 0, and a level
 * outside the table gives null.
 */
using System.Collections.Generic;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What the parts of a ship give it, before officers, levels and buffs. Where nothing is mounted it is 0.</summary>
public partial class SpecService
{
    /// <summary>
    /// The slot is a position in componentIds and must lie inside the list, since AttackOf indexes
    /// it unchecked.
    /// </summary>
    public double CalculateMinDamage(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.MinimumDamage ?? 0;
    public double CalculateMaxDamage(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.MaximumDamage ?? 0;

    /// <summary>Rounds between two firings.</summary>
    public float CalculateSubsequentTurns(IList<long> componentIds, int slotIndex) => AttackOf(componentIds, slotIndex)?.CoolDown ?? 0;

    public float CalculateFirstFiringTurn(IList<long> componentIds, int slotIndex) => AttackOf(componentIds, slotIndex)?.WarmUp ?? 0;
    public float CalculateAccuracy(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Accuracy ?? 0;
    public float CalculatePenetration(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Penetration ?? 0;
    public float CalculateModulation(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Modulation ?? 0;

    /// <summary>
    /// Armor and hull add up, and either may be missing: armor of 300 on a hull of 1000 gives 1300,
    /// and without armor 1000 remains.
    /// </summary>
    public float CalculateHullHp(IList<long> componentIds, long hullId) =>
        (PartOf(componentIds, ComponentType.Armor)?.ArmorSpec?.Hp ?? 0) + (GetHull(hullId)?.HullHp ?? 0);

    public float CalculateShieldHp(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Shield)?.ShieldSpec?.Hp ?? 0;
    public float CalculateImpulseSpeed(IList<long> componentIds) => PartOf(componentIds, ComponentType.Impulse)?.ImpulseSpec?.Impulse ?? 0;
    public float CalculateWarpSpeed(IList<long> componentIds) => PartOf(componentIds, ComponentType.Warp)?.WarpSpec?.WarpSpeed ?? 0;
    public float CalculateAbsorption(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Shield)?.ShieldSpec?.Absorption ?? 0;
    public float CalculateDodge(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Impulse)?.ImpulseSpec?.Dodge ?? 0;
    public float CalculatePlating(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Armor)?.ArmorSpec?.Plating ?? 0;
    public float CalculateCargoMax(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Cargo)?.CargoSpec?.ResourceMax ?? 0;

    /// <summary>The ship that others of a level are measured against.</summary>
    public ShipStats GetShipStats(int level) =>
        level >= 1 && level <= (_dataContainer.ClientShipStatLookupSpecs?.Count ?? 0) ? _dataContainer.ClientShipStatLookupSpecs[level - 1] : null;

    WeaponSpec.Types.Attack AttackOf(IList<long> componentIds, int slot) => GetComponentSpec(componentIds[slot], ComponentType.Weapon)?.WeaponSpec?.Attack;

    /// <summary>
    /// Finds the part wherever it sits in the list. The check for EmptySlot keeps that marker from
    /// being looked up as if it were a component's id.
    /// </summary>
    ComponentSpec PartOf(IList<long> componentIds, ComponentType type)
    {
        var id = GetComponentID(componentIds, type);
        return id == ComponentLayout.EmptySlot ? null : GetComponentSpec(id, type);
    }
}
