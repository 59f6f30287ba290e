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
    /// <summary>Of a popup about something that money can't buy.</summary>
    public enum ButtonLayoutMode
    {
        CancelStore, Cancel
    }

    public static InventoryManager Instance { get; } = new();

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
    public InventoryItem FindInventoryItemByRefId(InventoryId inventoryId, long refId) => null;

    /// <summary>Whether the player holds batches that unpack into it.</summary>
    public bool DoesResourceHaveOwnedBatches(ResourceData resourceData) => false;

    public void ShowResourceBatchPopup(ResourceData resource, ActionType actionType, Action<bool, ActionBehaviour> retry)
    {
    }

    /// <summary>Offers what is missing of the cost for the premium currency.</summary>
    public void ShowConvertToLumerac(ResourceCostData resource)
    {
    }

    public void ShowNonConvertibleResourcePopup(ResourceCostData resource, InventoryItem itemData, Action callbackOnHidden, ButtonLayoutMode layoutMode)
    {
    }

    /// <summary>Offers what shields the station, or makes its shield last longer.</summary>
    public void ShowPeaceShieldPopup(StarbaseShieldData shieldData)
    {
    }

    /// <summary>Offers to hurry the queue, and goes on with the held request when a place is free.</summary>
    public void ShowJobQueueFullPopup(JobType jobType, IActionHandler nextActionRequestHandler, ActionRequestParams nextActionRequestParams, bool isAllianceJob,
        Action callbackOnHidden)
    {
    }

    /// <summary>A popup in which items are spent.</summary>
    public bool IsInventoryPopupOpen => false;

    public void HideJobQueueFullPopup()
    {
    }

    /// <summary>Offers all that shortens the job. False when there is no such popup: then it is hurried at once.</summary>
    public bool ShowSpeedupPopup(IJob job, ActionType type, Action<bool, ActionBehaviour> callback) => false;

    /// <summary>One may have run out.</summary>
    public void SpeedupUsed()
    {
    }
}
