using System;
using System.Collections.Generic;
using System.Linq;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.FleetManagement;

/// <summary>
/// Repairs, tiers, levels and parts. The button that asked is locked until the answer is there, and whoever asked always hears how it went.
/// </summary>
public partial class FleetsManager : IActionHandler, IFallbackActionHandler
{
    const int TierUpQueueSize = 1;

    CostHelperUtility? _costUtility;
    QueueHelperUtility? _shipRepairQueueUtility;
    QueueHelperUtility? _shipTierUpQueueUtility;

    protected override void OnCreated()
    {
        base.OnCreated();
        App.ActionHandlerRegistry.RegisterHandler(Domain.Fleet, this);
        App.ActionHandlerRegistry.RegisterHandler(Domain.Ship, this);
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        target is Ship ? ActionStatus.Ready : ActionStatus.Disabled;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, target?.GetActionCost(type)?.ToList(), behaviourMask, callback);

    /// <returns>Whether a tier-up was sent; false for every repair.</returns>
    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        if (target == null || (target as Ship ?? (target as FleetPlayerData)?.Ship) is not { } ship)
            Debug.LogErrorFormat("FleetsManager::RequestAction –\u00a0Cannot complete action as ship is null!");
        else if (!target.SupportedActions.Contains(type))
            Debug.LogErrorFormat("FleetsManager::RequestAction –\u00a0Cannot complete action as the action type {0} is not supported!", type);
        else if (type == ActionType.Repair)
            Repair(target, index, behaviourMask, callback);
        else if (type == ActionType.Promote)
            return Promote(target, ship, index, behaviourMask);
        else
            Debug.LogErrorFormat("FleetsManager::RequestAction –\u00a0Cannot complete action as the action type {0} is not handled!", type);
        return false;
    }

    /// <summary>Opens the screen on which it can be done.</summary>
    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (domain != Domain.Ship && domain != Domain.Fleet)
            return false;
        if (actionType == ActionType.Purchase)
            SectionID.ShipConstruction_HullSelection.Enter();
        else if (actionType == ActionType.Promote || actionType == ActionType.Upgrade || actionType == ActionType.Manage)
            SectionID.ShipManagement_Details.Enter(new ShipManagementViewContext { CurrentFleet = GetSelectedFleetData() });
        else
            return false;
        return true;
    }

    public void RequestTierUp(Ship ship, int semaphoreCategory, long semaphoreInstance, CallbackContainer<Ship>? callbacks) =>
        FleetService.TierUpShip(ship.ID, Begin(GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_TIER_UP_SHIP, semaphoreCategory, semaphoreInstance, callbacks));

    public void RequestInstantTierUp(Ship ship, int semaphoreCategory, long semaphoreInstance, CallbackContainer<Ship>? callbacks) =>
        FleetService.TierUpShip(ship.ID, instant: true,
            Begin(GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_TIER_UP_SHIP, semaphoreCategory, semaphoreInstance, callbacks));

    public void RequestLevelUp(Ship ship, CallbackContainer<Ship>? callbacks)
    {
        const GameEvents request = GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_LEVEL_UP_SHIP;
        var answer = Begin(request, (int)request, ship.ID.GetHashCode(), callbacks);
        FleetService.InstantShipLevel(ship.ID, new CallbackContainer<int>(_ => answer.OnSuccess?.Invoke(ship), answer.OnError));
    }

    /// <param name="originalSpec">What is mounted there; null when nothing better is to be had.</param>
    public void RequestUpgrade(Ship ship, int slotIndex, ComponentSpec? originalSpec, int semaphoreCategory, long semaphoreInstance, CallbackContainer<Ship>? callbacks)
    {
        if (originalSpec is not { UpgradeIds: [var next, ..] })
        {
            Debug.LogErrorFormat("FleetService::RequestUpgrade –\u00a0Cannot perform upgrade as the upgrade spec is null. Is this slot already fully upgraded?");
            return;
        }

        FleetService.UpgradeShipComponent(ship.ID, slotIndex, next, Begin(GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_UPGRADE_COMPONENT, semaphoreCategory, semaphoreInstance,
            callbacks, GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS, GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_FAIL));
    }

    public void RequestForbiddenTechSlotUnlock(Ship ship, int semaphoreCategory, long semaphoreInstance, CallbackContainer<Ship>? callbacks) =>
        FleetService.UnlockShipForbiddenTechSlot(ship.ID, Begin(GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_UNLOCK_SLOT, semaphoreCategory, semaphoreInstance, callbacks,
            GameEvents.SHIPMANAGEMENT_UPGRADE_UNLOCK_SLOT_SUCCESS, GameEvents.SHIPMANAGEMENT_UPGRADE_UNLOCK_SLOT_FAIL));

    static CallbackContainer<Ship> Begin(GameEvents request, int category, long instance, CallbackContainer<Ship>? callbacks, GameEvents? succeeded = null,
        GameEvents? failed = null)
    {
        Post(request);
        SemaphoreManager.RaiseSemaphore(category, instance, DefaultTimeout);
        return new CallbackContainer<Ship>(ship =>
        {
            SemaphoreManager.ClearSemaphore(category, instance);
            Post(succeeded);
            callbacks?.OnSuccess?.Invoke(ship);
        }, error =>
        {
            SemaphoreManager.ClearSemaphore(category, instance);
            Post(failed);
            error.Show();
            callbacks?.OnError?.Invoke(error);
        });
    }

    static void Post(GameEvents? happened, object? data = null)
    {
        if (happened is { } named)
            named.Post(data);
    }

    void Repair(IActionData target, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        _shipRepairQueueUtility ??= new QueueHelperUtility(this, JobType.RepairFleet, isAllianceJob: false);
        if ((behaviourMask & (ActionBehaviour.Speedup | ActionBehaviour.AskHelp)) != 0 && target.GetActionJob(ActionType.Repair) != null)
        {
            Hub.JobsManager.RequestAction(target, ActionType.Repair, index, behaviourMask, callback);
            return;
        }

        // Nothing is mended meanwhile, so nothing is sold for it either.
        if (StarbaseService.GetLocalUserStarbase() is { State: StarbaseState.BATTLING })
        {
            Popups.ShowTransientBox(new LocaleTextContext("home_error_14", "shared_common"));
            return;
        }

        var places = SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.RepairFleet, EntityType.Player);
        if (!_shipRepairQueueUtility.EvaluateQueueStatus(target, ActionType.Repair, index, behaviourMask, false, places))
            return;

        var (category, button) = (target.GetCategoryHash(ActionType.Repair), (int)GameEvents.UI_FLEETBAR_PANEL_BUTTON);
        _costUtility ??= new CostHelperUtility(this);
        _costUtility.Pay(target, ActionType.Repair, index, ActionCosts.For(target, ActionType.Repair, behaviourMask), behaviourMask, () =>
        {
            SemaphoreManager.RaiseSemaphore(button, ActionType.Repair.Value, DefaultTimeout);
            SemaphoreManager.RaiseSemaphore(category, target.Id, DefaultTimeout);
            var callbacks = new CallbackContainer<int>(_ => Unlock(Reason.Success), _ => Unlock(Reason.Error));
            if ((behaviourMask & ActionBehaviour.Instant) != 0)
                FleetService.InstantRepairFleet(target.Id, callbacks);
            else
                RepairFleet(target.Id, callbacks);
        });

        void Unlock(Reason reason)
        {
            SemaphoreManager.ClearSemaphore(button, ActionType.Repair.Value);
            SemaphoreManager.ClearSemaphore(category, target.Id, reason);
        }
    }

    bool Promote(IActionData target, Ship ship, int index, ActionBehaviour behaviourMask)
    {
        _shipTierUpQueueUtility ??= new QueueHelperUtility(this, JobType.ShipTierUp, isAllianceJob: false);
        if (!_shipTierUpQueueUtility.EvaluateQueueStatus(target, ActionType.Promote, index, behaviourMask, false, TierUpQueueSize) ||
            target.GetActionStatus(ActionType.Promote) != ActionStatus.Ready)
            return false;
        if (ship.Fleet is { CanPerformFleetAction: false } fleet)
        {
            MessageUtility.ShowCannotPerformActionOnFleet(fleet.CurrentState);
            return false;
        }

        if ((behaviourMask & (ActionBehaviour.Default | ActionBehaviour.Instant)) == 0)
            return false;

        _costUtility ??= new CostHelperUtility(this);
        var isInstant = (behaviourMask & ActionBehaviour.Default) == 0;
        var price = ActionCosts.For(target, ActionType.Promote, behaviourMask);
        // The price of doing it at once is that of the time alone, and comes on top. Whether to spend so much is asked before anything is bought.
        return _costUtility.Pay(target, ActionType.Promote, index, price, behaviourMask,
            isInstant ? () => CostHelperUtility.Pay([.. target.GetActionCost(ActionType.Promote) ?? [], .. price ?? []], Send) : Send);

        void Send()
        {
            var category = target.GetCategoryHash(ActionType.Promote);
            SemaphoreManager.RaiseSemaphore(category, target.Id, DefaultTimeout);
            var callbacks = new CallbackContainer<Ship>(_ =>
            {
                SemaphoreManager.ClearSemaphore(category, target.Id, Reason.Success);
                if (isInstant)
                    Post(GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS);
                else
                    Post(GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS, ship);
            }, _ =>
            {
                SemaphoreManager.ClearSemaphore(category, target.Id, Reason.Error);
                Post(isInstant ? GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_FAIL : GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_FAIL);
            });
            const int lockOfShip = (int)GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_TIER_UP_SHIP;
            if (isInstant)
                RequestInstantTierUp(ship, lockOfShip, ship.ID.GetHashCode(), callbacks);
            else
                RequestTierUp(ship, lockOfShip, ship.ID.GetHashCode(), callbacks);
        }
    }
}
