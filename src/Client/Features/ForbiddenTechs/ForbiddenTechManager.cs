using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>What ships aren't supposed to carry.</summary>
[NotBuilt]
public class ForbiddenTechManager
{
    public static ForbiddenTechManager Instance { get; } = new();

    public bool IsForbiddenTechFeatureUnlocked => false;
    public bool HasTutorialInfoDialogContext => false;

    public void ShowTutorial()
    {
    }

    public HubEvent ForbiddenTechSlotUnlockedEvent;
    public HubEvent ForbiddenTechSlotUpdatedEvent;
    public HubEvent ForbiddenTechInventoryUpdatedEvent;
    [NotBuilt] public int MinimumLevelRequired => 0;
    [NotBuilt] public void SlotForbiddenTech(long shipId, long forbiddenTechId, long slotId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void UnSlotForbiddenTechFromShip(long slotId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void SwapForbiddenTechs(long slotIdA, long slotIdB, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void SwapForbiddenTechs(ForbiddenTech forbiddenTechA, ForbiddenTech forbiddenTechB, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RequestUnlockSlot(Ship ship, Action onComplete) { }
    [NotBuilt] public long GetForbiddenTechSlotId(ForbiddenTech forbiddenTech) => 0;

    [NotBuilt]
    public bool TryGetEntitySlotFromForbiddenTech(long forbiddenTechId, [NotNullWhen(true)] out EntitySlot? slot)
    {
        slot = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetActiveForbiddenTechSlot(long shipId, [NotNullWhen(true)] out EntitySlot? slot)
    {
        slot = null;
        return false;
    }

    [NotBuilt] public int GetEquippedFleetIndex(long forbiddenTechId) => 0;
    [NotBuilt] public ForbiddenTechEquipState GetForbiddenTechEquippedState(long forbiddenTechId) => default;
    [NotBuilt] public FleetPlayerData? GetFleetDataByForbiddenTechId(long forbiddenTechId) => null;
    [NotBuilt] public ResourceData? GetRemovalResourceData(ForbiddenTech forbiddenTech) => null;
    [NotBuilt] public ForbiddenTech? GetForbiddenTechById(long forbiddenTechId) => null;
    [NotBuilt] public ForbiddenTechSpec? GetForbiddenTechSpecById(long specId) => null;
    [NotBuilt] public ForbiddenTech? CreateSyntheticForbiddenTech(long specId, int level, int tier) => null;
    [NotBuilt] public void ResolveReferences(ForbiddenTech forbiddenTech) { }
    [NotBuilt] public void ResolveReferences(FleetPlayerData fleet) { }
    [NotBuilt] public void ResolveReferences(Ship ship) { }
    [NotBuilt] public void ClearNewFlag(long inventoryItemId) { }
    [NotBuilt] public void ShowDetailsPopUp(InventoryItem item) { }
    [NotBuilt] public List<FleetPlayerData> GetFleetsWithForbiddenTechSlots(bool force) => [];
}
