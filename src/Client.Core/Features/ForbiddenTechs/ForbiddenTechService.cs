#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class ForbiddenTechService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public ForbiddenTechConfig ForbiddenTechConfig => null;
    [NotBuilt] public ForbiddenTechInstance ForbiddenTechInstanceOutcome => null;
    [NotBuilt] public ForbiddenTechChances ForbiddenTechChances => null;

    [NotBuilt] public ForbiddenTech GetForbiddenTechById(long forbiddenTechId) => null;
    [NotBuilt] public List<HudResourceData> GetHudResourceData(long? selectedFleetHullId) => [];

    [NotBuilt]
    public bool TryGenerateForbiddenTech(long forbiddenTechId, out ForbiddenTech forbiddenTech)
    {
        forbiddenTech = null;
        return false;
    }

    [NotBuilt]
    public void ResolveReferences(ForbiddenTech forbiddenTech)
    {
    }

    [NotBuilt]
    public void ResolveReferences(IShip ship)
    {
    }

    [NotBuilt]
    public void SetForbiddenTechSlots(Ship ship)
    {
    }

    [NotBuilt]
    public void SetCanUpgradeForbiddenTech(ForbiddenTech forbiddenTech)
    {
    }

    [NotBuilt]
    public void ClearNewFlag(long forbiddenTechInventoryItemId)
    {
    }

    [NotBuilt]
    public void RequestUpdateForbiddenTechInSlot(long shipId, long forbiddenTechId, long slotId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void RequestUnslotForbiddenTechInSlot(long slotId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void RequestSwapForbiddenTechInSlot(long slotIdA, long slotIdB, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void RequestGetUpgradeChances(long forbiddenTechId, ForbiddenTechChances forbiddenTechChances, CallbackContainer<ForbiddenTechChances> callbacks)
    {
    }

    [NotBuilt]
    public void RequestLevelUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance> callbacks)
    {
    }

    [NotBuilt]
    public void RequestTierUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance> callbacks)
    {
    }

    public HubEvent<ForbiddenTechInstance> OnForbiddenTechLevelUpSuccessEvent;
    public HubEvent<ForbiddenTechInstance> OnForbiddenTechTierUpSuccessEvent;
    [NotBuilt] public bool CanLevelUp(ForbiddenTech forbiddenTech) => false;
    [NotBuilt] public bool CanTierUp(ForbiddenTech forbiddenTech) => false;
    [NotBuilt] public bool CanAffordUpgradeCosts(ForbiddenTech forbiddenTech) => false;
}
