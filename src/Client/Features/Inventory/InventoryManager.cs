using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>The player's things, and what can be done with them.</summary>
[NotBuilt]
public class InventoryManager : IActionHandler
{
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;
    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) => false;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour> callback) => false;

    public InventoryItem GetChestItemByID(long chestId) => null;
    public InventoryItem GetForbiddenTechInventoryItemById(long forbiddenTechId) => null;
    public Officer GetOfficerById(long officerId) => null;
    public int GetNumberOfUnAssignedOfficers() => 0;
    public bool IsConvertible(InventoryItem item) => false;
    public bool IsCosmeticLocked(Cosmetic cosmetic) => false;
    public bool IsWorkerTypeOwned(JobType jobType) => false;
    public List<InventoryItem> GetAllHullBlueprints(bool excludeSentinels, bool excludeCantViewShips, bool includeSyntheticItem) => [];
}
