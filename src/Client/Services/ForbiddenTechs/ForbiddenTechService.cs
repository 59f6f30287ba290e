/*
 * Answers questions about forbidden techs with nothing: null for single objects, an empty list for
 * the HUD resources, false for the attempt to generate a tech. The methods that return void have
 * empty bodies, so they change no ship or tech, and the Request methods don't invoke the callbacks
 * they are given. There is no state, so calls can come in any order.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class ForbiddenTechService(ServerContext ctx) : GSService(ctx)
{
    public ForbiddenTechConfig ForbiddenTechConfig => null;
    public ForbiddenTechInstance ForbiddenTechInstanceOutcome => null;
    public ForbiddenTechChances ForbiddenTechChances => null;

    public ForbiddenTech GetForbiddenTechById(long forbiddenTechId) => null;
    /// <summary>
    /// The list is empty and not null, so a caller can loop over it without a check.
    /// </summary>
    public List<HudResourceData> GetHudResourceData(long? selectedFleetHullId) => [];

    public bool TryGenerateForbiddenTech(long forbiddenTechId, out ForbiddenTech forbiddenTech)
    {
        // C# wants the out parameter set before the return; null goes with false, so use it only
        // after true.
        forbiddenTech = null;
        return false;
    }

    public void ResolveReferences(ForbiddenTech forbiddenTech)
    {
    }

    public void ResolveReferences(IShip ship)
    {
    }

    public void SetForbiddenTechSlots(Ship ship)
    {
    }

    public void SetCanUpgradeForbiddenTech(ForbiddenTech forbiddenTech)
    {
    }

    public void ClearNewFlag(long forbiddenTechInventoryItemId)
    {
    }

    public void RequestUpdateForbiddenTechInSlot(long shipId, long forbiddenTechId, long slotId, CallbackContainer<bool> callbacks)
    {
    }

    public void RequestUnslotForbiddenTechInSlot(long slotId, CallbackContainer<bool> callbacks)
    {
    }

    public void RequestSwapForbiddenTechInSlot(long slotIdA, long slotIdB, CallbackContainer<bool> callbacks)
    {
    }

    public void RequestGetUpgradeChances(long forbiddenTechId, ForbiddenTechChances forbiddenTechChances, CallbackContainer<ForbiddenTechChances> callbacks)
    {
    }

    public void RequestLevelUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance> callbacks)
    {
    }

    public void RequestTierUp(long forbiddenTechId, CallbackContainer<ForbiddenTechInstance> callbacks)
    {
    }
}
