/*
 * Reads the figures of a ship from the static specs of its parts. The Calculate methods do the
 * work on a plain list of component ids: weapon figures go by slot through AttackOf, the others by
 * component type through PartOf. The Get and GetOriginal methods only choose which list of a ship
 * is passed on, so a change to a formula reaches all three. GetShipStats stands apart and reads a
 * table by level, where level 1 is the first entry.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>What the parts of a ship give it, before officers, levels and buffs. Where nothing is mounted it is 0.</summary>
public partial class SpecService
{
    /// <summary>
    /// A null at any link, from the component down to its attack, ends as 0. The slot itself must
    /// exist in the list, as AttackOf indexes it directly.
    /// </summary>
    public double CalculateMinDamage(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.MinimumDamage ?? 0;
    /// <summary>
    /// Taken from the same attack record as the minimum, so the two belong together for a slot.
    /// </summary>
    public double CalculateMaxDamage(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.MaximumDamage ?? 0;

    /// <summary>Rounds between two firings.</summary>
    public float CalculateSubsequentTurns(IList<long> componentIds, int slotIndex) => AttackOf(componentIds, slotIndex)?.CoolDown ?? 0;

    /// <summary>
    /// The wait before the first shot is WarmUp, while CoolDown counts for the shots after it.
    /// </summary>
    public float CalculateFirstFiringTurn(IList<long> componentIds, int slotIndex) => AttackOf(componentIds, slotIndex)?.WarmUp ?? 0;
    /// <summary>
    /// A fraction or rating is passed on as the spec has it, without scaling or limits.
    /// </summary>
    public float CalculateAccuracy(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Accuracy ?? 0;
    public float CalculatePenetration(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Penetration ?? 0;
    public float CalculateModulation(IList<long> componentIds, int slotIndex, long hullId) => AttackOf(componentIds, slotIndex)?.Modulation ?? 0;

    /// <summary>
    /// The only figure here to which the hull adds. Armor of 300 on a hull of 200 gives 500, and
    /// without armor the 200 remain. The brackets are needed because ?? binds more loosely than +;
    /// without them the hull would be left out whenever there is armor.
    /// </summary>
    public float CalculateHullHp(IList<long> componentIds, long hullId) =>
        (PartOf(componentIds, ComponentType.Armor)?.ArmorSpec?.Hp ?? 0) + (GetHull(hullId)?.HullHp ?? 0);

    /// <summary>
    /// Comes from the shield alone, so a ship without one has 0 whatever its hull.
    /// </summary>
    public float CalculateShieldHp(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Shield)?.ShieldSpec?.Hp ?? 0;
    /// <summary>
    /// The impulse part gives both this speed and the dodge, so swapping it changes the two
    /// together.
    /// </summary>
    public float CalculateImpulseSpeed(IList<long> componentIds) => PartOf(componentIds, ComponentType.Impulse)?.ImpulseSpec?.Impulse ?? 0;
    public float CalculateWarpSpeed(IList<long> componentIds) => PartOf(componentIds, ComponentType.Warp)?.WarpSpec?.WarpSpeed ?? 0;
    /// <summary>
    /// From the same shield part as the shield's hit points.
    /// </summary>
    public float CalculateAbsorption(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Shield)?.ShieldSpec?.Absorption ?? 0;
    public float CalculateDodge(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Impulse)?.ImpulseSpec?.Dodge ?? 0;
    /// <summary>
    /// Unlike the hit points, plating comes from the armor alone.
    /// </summary>
    public float CalculatePlating(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Armor)?.ArmorSpec?.Plating ?? 0;
    /// <summary>
    /// Only the mounted cargo part counts here.
    /// </summary>
    public float CalculateCargoMax(IList<long> componentIds, long hullId) => PartOf(componentIds, ComponentType.Cargo)?.CargoSpec?.ResourceMax ?? 0;

    // These are for a ship as it is.
    public double GetMinDamage(IShip ship, int slotIndex) => CalculateMinDamage(ship.ComponentIds, slotIndex, ship.HullId);
    /// <summary>
    /// The slot is a position in the ship's ComponentIds and has to lie within it.
    /// </summary>
    public double GetMaxDamage(IShip ship, int slotIndex) => CalculateMaxDamage(ship.ComponentIds, slotIndex, ship.HullId);
    public float GetSubsequentTurns(IShip ship, int slotIndex) => CalculateSubsequentTurns(ship.ComponentIds, slotIndex);
    public float GetFirstFiringTurn(IShip ship, int slotIndex) => CalculateFirstFiringTurn(ship.ComponentIds, slotIndex);
    public float GetAccuracy(IShip ship, int slotIndex) => CalculateAccuracy(ship.ComponentIds, slotIndex, ship.HullId);
    public float GetPenetration(IShip ship, int slotIndex) => CalculatePenetration(ship.ComponentIds, slotIndex, ship.HullId);
    public float GetModulation(IShip ship, int slotIndex) => CalculateModulation(ship.ComponentIds, slotIndex, ship.HullId);
    /// <summary>
    /// Both parts of the sum come from the ship: its components for the armor and its HullId for
    /// the rest.
    /// </summary>
    public float GetHullHp(IShip ship) => CalculateHullHp(ship.ComponentIds, ship.HullId);
    public float GetShieldHp(IShip ship) => CalculateShieldHp(ship.ComponentIds, ship.HullId);
    public float GetImpulseSpeed(IShip ship) => CalculateImpulseSpeed(ship.ComponentIds);
    public float GetWarpSpeed(IShip ship) => CalculateWarpSpeed(ship.ComponentIds);
    public float GetAbsorption(IShip ship) => CalculateAbsorption(ship.ComponentIds, ship.HullId);
    public float GetDodge(IShip ship) => CalculateDodge(ship.ComponentIds, ship.HullId);
    public float GetPlating(IShip ship) => CalculatePlating(ship.ComponentIds, ship.HullId);
    public float GetCargoMax(IShip ship) => CalculateCargoMax(ship.ComponentIds, ship.HullId);

    // These are for a ship as it was before the changes that are being tried.
    public double GetOriginalMinDamage(MutableShip ship, int slotIndex) => CalculateMinDamage(ship.OriginalComponentIds, slotIndex, ship.HullId);
    /// <summary>
    /// The slot now points into OriginalComponentIds, so it must be valid in that list as well.
    /// </summary>
    public double GetOriginalMaxDamage(MutableShip ship, int slotIndex) => CalculateMaxDamage(ship.OriginalComponentIds, slotIndex, ship.HullId);
    public float GetOriginalSubsequentTurns(MutableShip ship, int slotIndex) => CalculateSubsequentTurns(ship.OriginalComponentIds, slotIndex);
    public float GetOriginalFirstFiringTurn(MutableShip ship, int slotIndex) => CalculateFirstFiringTurn(ship.OriginalComponentIds, slotIndex);
    public float GetOriginalAccuracy(MutableShip ship, int slotIndex) => CalculateAccuracy(ship.OriginalComponentIds, slotIndex, ship.HullId);
    public float GetOriginalPenetration(MutableShip ship, int slotIndex) => CalculatePenetration(ship.OriginalComponentIds, slotIndex, ship.HullId);
    public float GetOriginalModulation(MutableShip ship, int slotIndex) => CalculateModulation(ship.OriginalComponentIds, slotIndex, ship.HullId);
    /// <summary>
    /// The hull is the same as in GetHullHp, so a difference between the two comes from the armor.
    /// On a hull of 200, going from armor 300 to 450 shows as 500 against 650.
    /// </summary>
    public float GetOriginalHullHp(MutableShip ship) => CalculateHullHp(ship.OriginalComponentIds, ship.HullId);
    public float GetOriginalShieldHp(MutableShip ship) => CalculateShieldHp(ship.OriginalComponentIds, ship.HullId);
    public float GetOriginalImpulseSpeed(MutableShip ship) => CalculateImpulseSpeed(ship.OriginalComponentIds);
    public float GetOriginalWarpSpeed(MutableShip ship) => CalculateWarpSpeed(ship.OriginalComponentIds);
    public float GetOriginalAbsorption(MutableShip ship) => CalculateAbsorption(ship.OriginalComponentIds, ship.HullId);
    public float GetOriginalDodge(MutableShip ship) => CalculateDodge(ship.OriginalComponentIds, ship.HullId);
    public float GetOriginalPlating(MutableShip ship) => CalculatePlating(ship.OriginalComponentIds, ship.HullId);
    public float GetOriginalCargoMax(MutableShip ship) => CalculateCargoMax(ship.OriginalComponentIds, ship.HullId);

    /// <summary>The ship that others of a level are measured against.</summary>
    public ShipStats? GetShipStats(int level) =>
        level >= 1 && level <= _dataContainer.ClientShipStatLookupSpecs?.Count ? _dataContainer.ClientShipStatLookupSpecs[level - 1] : null;

    /// <summary>
    /// An index outside a list or array throws here, before any null check can turn it into 0.
    /// Asking for the weapon type ties the slot numbers of the callers to weapons.
    /// </summary>
    WeaponSpec.Types.Attack? AttackOf(IList<long> componentIds, int slot) => GetComponentSpec(componentIds[slot], ComponentType.Weapon)?.WeaponSpec?.Attack;

    /// <summary>
    /// Finds the part by its kind, so callers need not know in which slot it sits.
    /// </summary>
    ComponentSpec? PartOf(IList<long> componentIds, ComponentType type)
    {
        var id = GetComponentID(componentIds, type);
        // An empty slot is answered at once with null, which the callers turn into 0, and no spec
        // is looked up for it.
        return id == ComponentLayout.EmptySlot ? null : GetComponentSpec(id, type);
    }
}
