/*
 * Answers which ship carries which tech and sends the requests that change it.
 * UpdateEquippedForbiddenTechs goes through the player's ships, finds each one's slot and fills a
 * table from tech id to fleet index or hangar code. The equip state and fleet lookups read only
 * that table, so it has to be rebuilt after slots or fleets change; the requests don't touch it
 * themselves. Lookups that return a slot search a shared buffer instead, which FindSlots refreshes
 * first. Removal prices are picked by rarity and then run through the buffs.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>The places in ships: what is in them, and how it gets in and out.</summary>
public partial class ForbiddenTechManager
{
    const int UsualTimeout = -1;

    /// <param name="callbacks">May be null, as for all requests about places.</param>
    public void SlotForbiddenTech(long shipId, long forbiddenTechId, long slotId, CallbackContainer<bool>? callbacks) =>
        Service?.RequestUpdateForbiddenTechInSlot(shipId, forbiddenTechId, slotId, callbacks);

    public void UnSlotForbiddenTechFromShip(long slotId, CallbackContainer<bool>? callbacks) => Service?.RequestUnslotForbiddenTechInSlot(slotId, callbacks);

    /// <summary>
    /// Takes ids of slots, not of techs; the overload below finds them from the techs.
    /// </summary>
    public void SwapForbiddenTechs(long slotIdA, long slotIdB, CallbackContainer<bool>? callbacks) => Service?.RequestSwapForbiddenTechInSlot(slotIdA, slotIdB, callbacks);

    /// <summary>Does nothing unless both are in ships.</summary>
    public void SwapForbiddenTechs(ForbiddenTech? forbiddenTechA, ForbiddenTech? forbiddenTechB, CallbackContainer<bool>? callbacks)
    {
        // When either tech has no slot, no request goes out and neither callback is called, so
        // don't wait for one.
        if (forbiddenTechA != null && forbiddenTechB != null && TryGetEntitySlotFromForbiddenTech(forbiddenTechA.Id, out var a) && TryGetEntitySlotFromForbiddenTech(forbiddenTechB.Id, out var b))
            SwapForbiddenTechs(a.Id, b.Id, callbacks);
    }

    /// <summary>Buys the ship's place for a tech.</summary>
    /// <param name="onComplete">Only when it succeeds.</param>
    public void RequestUnlockSlot(Ship ship, Action? onComplete)
    {
        // The semaphore is keyed by ship id. When it can't be raised, the method ends without a
        // request and without onComplete. Success and error both have to clear it, or it would
        // stay up after the answer has come.
        if (!SemaphoreManager.RaiseSemaphore(0, ship.ID, UsualTimeout))
            return;

        Fleets.RequestForbiddenTechSlotUnlock(ship, (int)GameEvents.FORBIDDENTECH_UNLOCK_SLOT, ship.ID.GetHashCode(), new CallbackContainer<Ship>(_ =>
        {
            // Runs while the ship's semaphore is still up, so an unlock of the same ship started
            // from here would meet it.
            onComplete?.Invoke();
            SemaphoreManager.ClearSemaphore(0, ship.ID, SemaphoreManager.Reason.Success);
        }, _ => SemaphoreManager.ClearSemaphore(0, ship.ID, SemaphoreManager.Reason.Error), CallbackErrorHandling.HandleError));
    }

    /// <summary>0 for a tech that is in no ship.</summary>
    public long GetForbiddenTechSlotId(ForbiddenTech forbiddenTech) =>
        GetFleetDataByForbiddenTechId(forbiddenTech.Id)?.Ship is { HasForbiddenTechSlots: true } ship ? ship.ForbiddenTechSlots[0].Id
        : TryGetEntitySlotFromForbiddenTech(forbiddenTech.Id, out var slot) ? slot.Id
        : 0;

    /// <summary>
    /// False both when no slot holds the tech and when the slots can't be fetched.
    /// </summary>
    public bool TryGetEntitySlotFromForbiddenTech(long forbiddenTechId, [NotNullWhen(true)] out EntitySlot? slot)
    {
        slot = FindSlots() ? _entitySlotBuffer.FirstOrDefault(slot => slot.SlotItemId == forbiddenTechId) : null;
        return slot != null;
    }

    /// <summary>
    /// Finds a slot by the ship that owns it, not by its content, so an empty slot counts too: look
    /// at SlotItemId afterwards. A slot without ForbiddenTechSlotParams never matches, because null
    /// equals no ship id.
    /// </summary>
    public bool TryGetActiveForbiddenTechSlot(long shipId, [NotNullWhen(true)] out EntitySlot? slot)
    {
        slot = null;
        // Slots that can't be fetched are logged, to tell that case from a ship that simply has no
        // slot; the caller gets false for both.
        if (FindSlots())
            slot = _entitySlotBuffer.FirstOrDefault(slot => slot.ForbiddenTechSlotParams?.OwnerId == shipId);
        else
            Debug.LogErrorFormat("{0}::TryGetActiveForbiddenTechSlot() - Unable to get entity slots!", nameof(ForbiddenTechManager));
        return slot != null;
    }

    /// <summary>
    /// Goes by membership alone: true for a ship in a fleet, wherever that fleet is, and false for
    /// one in no fleet.
    /// </summary>
    public bool IsShipDocked(Ship ship) => ship.Fleet != null;

    /// <summary>The place of the fleet that has it, or one of the two codes.</summary>
    public int GetEquippedFleetIndex(long forbiddenTechId) => _equippedForbiddenTechFleetIndexDict.GetValueOrDefault(forbiddenTechId, NoTechEquippedInShipCode);

    public long GetEquippedFleetIndexFromForbiddenTechId(long forbiddenTechId) => GetEquippedFleetIndex(forbiddenTechId);

    /// <summary>
    /// Whatever isn't one of the two codes counts as a fleet index: -99 gives NotEquipped, -1 gives
    /// EquippedShipInHangar, and 0 already means the ship is in a fleet.
    /// </summary>
    public ForbiddenTechEquipState GetForbiddenTechEquippedState(long forbiddenTechId) => GetEquippedFleetIndex(forbiddenTechId) switch
    {
        NoTechEquippedInShipCode => ForbiddenTechEquipState.NotEquipped,
        EquippedShipInHangarCode => ForbiddenTechEquipState.EquippedShipInHangar,
        _ => ForbiddenTechEquipState.EquippedShipInFleet
    };

    /// <summary>
    /// Both codes are negative, so a tech in a hangar ship gives null just like one in no ship.
    /// </summary>
    public FleetPlayerData? GetFleetDataByForbiddenTechId(long forbiddenTechId) =>
        GetEquippedFleetIndex(forbiddenTechId) is >= 0 and var index ? Fleets.GetFleetPlayerData(index) : null;

    /// <summary>
    /// Starts from an empty table, so techs taken out since the last call fall back to the
    /// not-equipped code. Entries are written by index: a tech found in two ships keeps the later
    /// ship's value, where Add would throw.
    /// </summary>
    public void UpdateEquippedForbiddenTechs()
    {
        _equippedForbiddenTechFleetIndexDict.Clear();
        foreach (var ship in Fleets.GetAllPlayerShips() ?? [])
        {
            // In the middle of a swap a tech is in two ships.
            if (TryGetActiveForbiddenTechSlot(ship.ID, out var slot) && slot.SlotItemId is { } id && id != 0)
                _equippedForbiddenTechFleetIndexDict[id] = ship.Fleet?.UiOrderIndex ?? EquippedShipInHangarCode;
        }
    }

    /// <summary>
    /// Null when the tech has no spec, when the cost specs aren't there, or when none of them has
    /// its rarity.
    /// </summary>
    public ForbiddenTechRemovalCost? GetForbiddenTechRemovalCost(ForbiddenTech? forbiddenTech) => forbiddenTech?.ForbiddenTechSpec is not { } spec ? null
        : _specServiceCache.Service?.GetForbiddenTechRemovalCostSpecs()?.FirstOrDefault(cost => cost.Rarity == (int)spec.Rarity);

    /// <summary>What taking it out of its ship costs; null when that is free.</summary>
    public ResourceData? GetRemovalResourceData(ForbiddenTech? forbiddenTech)
    {
        if (forbiddenTech == null || GetForbiddenTechRemovalCost(forbiddenTech) is not { Costs.Count: > 0 } price)
            return null;

        // The price is read as one resource: only the first entry of Costs counts.
        var (resource, amount) = price.Costs.First();
        // GetBuffedCost works on lists, so the single price is wrapped in one and taken out again.
        // Buffs may lower or raise the amount, so show this result and not the one in the cost
        // spec.
        return _specServiceCache.Service?.GetResourceSpec(resource) is not { } spec ? null
            : _buffServiceCache.Required.GetBuffedCost([new MutableResourceData(spec, amount)], ClientModifierType.ModForbiddenTechUnslotCost, forbiddenTech,
                excludeFactionBuffs: false).FirstOrDefault();
    }

    public ResourceData? GetRemovalResourceData(long forbiddenTechId) => GetRemovalResourceData(GetForbiddenTechById(forbiddenTechId));

    /// <summary>
    /// Passes the shared buffer by reference, so each call may change or replace what an earlier
    /// one found. Take what you need from it before calling again.
    /// </summary>
    bool FindSlots() => SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.ForbiddenTech, EntityType.Ship, ref _entitySlotBuffer);
}
