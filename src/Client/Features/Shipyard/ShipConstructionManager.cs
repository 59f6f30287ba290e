using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;
using Utils = Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>Builds ships from blueprints, now or in their time, and shows what has come out of the yards.</summary>
public class ShipConstructionManager : IActionHandler
{
    const int DefaultTimeout = -1;

    /// <summary>The hull of a new ship, from when it is shown until the player goes on.</summary>
    const string UnseenShipKey = "unseen_ship";

    readonly CostHelperUtility _costHelperUtility;

    CachedService<FleetService> _fleetServiceCached;
    CachedService<JobService> _jobServiceCached;
    CachedService<SpecService> _specService;
    CachedService<InventoryService> _inventoryService;
    List<Job> _shipJobs = [];

    /// <summary>An order for the slipway is on its way: only its answer tells whether another one can follow.</summary>
    bool _isOrdering;

    public ShipConstructionManager()
    {
        Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Ship, this);
        _costHelperUtility = new CostHelperUtility(this);
        JobsManager.JobFinishedEvent += OnJobFinished;
        LifecycleManagerEvents.GameSessionStartedEvent += ShowUnseen;
    }

    /// <summary>Without room nobody builds a ship that could be built.</summary>
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        target.GetActionStatus(type) is var status && status == ActionStatus.Ready && type == ActionType.Purchase && StarbaseManager.IsShipHangarFull() ? ActionStatus.Disabled_Locked : status;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        var price = target.GetInstantCost(type);
        var costs = !behaviourMask.HasFlag(ActionBehaviour.Instant) ? target.GetActionCost(type, index)?.ToList()
            : price == null || ResourcesUtilities.IsNullOrFree(price) ? []
            : [price];
        return RequestAction(target, type, index, costs, behaviourMask, callback);
    }

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        type == ActionType.Purchase ? BuildShip(target, type, index, costs, behaviourMask, callback)
        : type == ActionType.View && ViewShip(target);

    public bool ViewShip(IActionData ship)
    {
        SectionID.ShipConstruction_Details.Enter(ship);
        return true;
    }

    /// <summary>Asks for what is missing first, and goes on by itself when the player has it.</summary>
    /// <returns>Whether the request is out.</returns>
    public bool BuildShip(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (SectionManager.IsChanging || target is not InventoryItem item)
            return false;
        if (StarbaseManager.IsShipHangarFull())
        {
            StarbaseManager.Instance.ShowHangarFullMessageBox();
            return false;
        }

        RaiseSemaphore(item);
        var isInstant = !behaviourMask.HasFlag(ActionBehaviour.Default);
        if (isInstant && !behaviourMask.HasFlag(ActionBehaviour.Instant))
        {
            Debug.LogError("Unsupported action behaviour in ship construction");
            ClearSemaphore(item);
            return false;
        }

        if (!isInstant && _isOrdering)
        {
            BuildNext().RunApart();
            return false;
        }

        if (!isInstant && IsShipQueueFull())
        {
            if (IsShipQueueReadyToCollect())
                ShowShipReadyToCollectMessage(item, isCollected =>
                {
                    if (isCollected)
                        BuildShip(target, type, index, costs, behaviourMask, callback);
                });
            else
                ShowShipNotReadyToCollectMessage(item, () => BuildShip(target, type, index, costs, behaviourMask, callback));
            return false;
        }

        var isPaid = _costHelperUtility.Pay(target, type, index, costs, behaviourMask, () =>
        {
            var section = Hub.SectionManager.CurrentSection;
            _isOrdering |= !isInstant;
            _fleetServiceCached.Required.BuildShip(item, new CallbackContainer<int>(_ =>
            {
                _isOrdering &= isInstant;
                OnBuildSuccess(item, isInstant, section);
            }, error =>
            {
                _isOrdering &= isInstant;
                OnBuildFail(error, item);
            }), isInstant);
        });
        if (!isPaid)
            ClearSemaphore(item);
        return isPaid;

        IEnumerator BuildNext()
        {
            var askedIn = Hub.SectionManager.CurrentSection;
            while (_isOrdering)
                yield return null;
            ClearSemaphore(item);
            if (askedIn.IsCurrent)
                BuildShip(target, type, index, costs, behaviourMask, callback);
        }
    }

    void OnBuildSuccess(InventoryItem ship, bool instant, SectionID askedIn)
    {
        ClearSemaphore(ship);
        // Whose parts are used up is news once there are enough again; the next one of the others isn't.
        if (ship.BlueprintStatus != InventoryItem.BlueprintState.UnlockedSchematics)
            NewFlagType.InventoryItemBlueprints.Forget(ship.RefId);
        else
            NewFlagType.InventoryItemBlueprints.SetSeen(ship.RefId);
        if (instant)
        {
            GameEvents.SHIPCONSTRUCTION_SHIP_COMPLETE_REQUEST_SUCCESS.Post();
            if (askedIn.IsCurrent)
                Reveal(ship);
        }
        else if (!SectionID.ShipConstruction_Details.IsCurrent || JobsManager.Instance.IsShipDue)
        {
            // The player went elsewhere before the answer came, or is about to see the ship before this one.
        }
        else if (Hub.SectionManager.History.Last == SectionID.ShipConstruction_HullSelection)
        {
            SectionManager.GoBack();
        }
        else
        {
            SectionID.ShipConstruction_HullSelection.Enter();
        }
    }

    /// <summary>The request itself tells the player why.</summary>
    public void OnBuildFail(GSError? error, InventoryItem ship)
    {
        ClearSemaphore(ship);
        GameEvents.SHIPCONSTRUCTION_SHIP_BUILD_REQUEST_FAIL.Post();
    }

    /// <summary>The buttons that build this hull are busy while it is up.</summary>
    public void RaiseSemaphore(InventoryItem ship)
    {
        foreach (var (category, id) in LocksOf(ship))
            SemaphoreManager.RaiseSemaphore(category, id, DefaultTimeout);
    }

    public void ClearSemaphore(InventoryItem ship)
    {
        foreach (var (category, id) in LocksOf(ship))
            SemaphoreManager.ClearSemaphore(category, id);
        SemaphoreManager.ClearSemaphore((int)GameEvents.SECTIONCHANGE_TRIGGER_CHANGE);
    }

    /// <summary>Whether the only place for a ship is taken.</summary>
    public bool IsShipQueueFull()
    {
        var jobs = _jobServiceCached.Required;
        _shipJobs = [.. jobs.GetJobsOfType(JobType.ShipConstruction, false), .. jobs.GetJobsOfType(JobType.ShipRefit, false)];
        return _shipJobs.Count > 0;
    }

    public bool IsShipQueueReadyToCollect() => _shipJobs.Exists(static job => job.State == JobState.Complete);

    public void ShowShipReadyToCollectMessage(InventoryItem shipToBuild, Action<bool> callback)
    {
        ClearSemaphore(shipToBuild);
        var (job, section) = (_shipJobs[0], Hub.SectionManager.CurrentSection);
        MessageUtility.DoQueueReadyToCollectPopUp(job, () =>
        {
            // Raised with the request, not with the box: a box that is put away must not leave it up.
            SemaphoreManager.RaiseSemaphore((int)GameEvents.UI_MESSAGEBOX_BUTTON_TAP, 0, DefaultTimeout);
            _jobServiceCached.Required.CompleteJob(job.Uuid, new CallbackContainer<string>(_ =>
            {
                // The next ship is ordered first: that can't be done while the page changes.
                End(true);
                JobsManager.FinishWhenOver(job, section).RunApart();
            }, error =>
            {
                Debug.LogErrorFormat("Job complete failed::{0}", error);
                End(false);
            }));
        }, true, shipToBuild.HullSpec);

        void End(bool isCollected)
        {
            SemaphoreManager.ClearSemaphore((int)GameEvents.UI_MESSAGEBOX_BUTTON_TAP, 0, Reason.Unspecified);
            callback(isCollected);
        }
    }

    public void ShowShipNotReadyToCollectMessage(InventoryItem shipToBuild, Action onSuccess)
    {
        ClearSemaphore(shipToBuild);
        MessageUtility.DoQueueNotReadyToCollectPopUp(_shipJobs[0], onSuccess, ActionType.Purchase, shipToBuild.HullSpec);
    }

    public List<InventoryItem> GetAllHullBlueprints(bool excludeSentinals, bool excludeCantViewShips, bool includeSyntheticItem) =>
        _inventoryService.Required.GetAllHullBlueprints(excludeSentinals, excludeCantViewShips, includeSyntheticItem);

    public BlueprintSpec? GetBlueprintSpec(long id) => _specService.Required.GetBlueprintSpec(id);
    public bool IsPrestigeShip(long hullId) => _fleetServiceCached.Required.IsPrestigeShip(hullId);

    public bool TryGetPrestigeResearchNodes(long hullId, out IList<long>? researchNodeIds) =>
        _fleetServiceCached.Required.TryGetPrestigeResearchNodes(hullId, out researchNodeIds);

    static IEnumerable<(int Category, long Id)> LocksOf(InventoryItem ship)
    {
        var hull = ship.HullSpec?.Id ?? 0;
        var key = (long)((int)hull ^ (int)(hull >> 32));
        yield return ((int)GameEvents.SHIPCONSTRUCTION_INSTANT_COMPLETE_PRESSED, key);
        yield return ((int)GameEvents.SHIPCONSTRUCTION_BUILD_PRESSED, key);
        yield return ((int)GameEvents.SECTIONCHANGE_TRIGGER_CHANGE, 0);
        yield return (ship.GetCategoryHash(ActionType.Purchase), ((IActionData)ship).Id);
    }

    /// <summary>Wherever the player collected the new ship from, it is shown.</summary>
    void OnJobFinished(Job job)
    {
        if (job is not { Type: JobType.ShipConstruction }
            || _inventoryService.Required.GetInventoryBlueprintItemById(job.TargetId, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false) is not { HullSpec: not null } ship)
            return;

        Reveal(ship);
    }

    /// <summary>Whoever ended the game while a new ship was shown sees it now, before anybody talks, unless it is gone.</summary>
    void ShowUnseen()
    {
        if (UserPrefs.HasUserKey && long.TryParse(UserPrefs.GetString(UnseenShipKey, addUserKey: true), out var hull))
            UIManager.Instance.ShowInTurn(() =>
            {
                UserPrefs.DeleteKey(UnseenShipKey, addUserKey: true);
                if (_fleetServiceCached.Required.GetPlayerShipsByHullId(hull).Count > 0
                    && _inventoryService.Required.GetInventoryBlueprintItemById(hull, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false) is { HullSpec: not null } ship)
                    Reveal(ship);
            });
    }

    static void Reveal(InventoryItem ship) => Show(ship).RunApart();

    static IEnumerator Show(InventoryItem ship)
    {
        UserPrefs.SetString(UnseenShipKey, $"{ship.HullSpec?.Id}", addUserKey: true);
        SectionID.ShipConstruction_Reveal.Enter(new ShipConstructionDetailsInventoryItem(ship));
        while (SectionManager.IsChanging || SectionID.ShipConstruction_Reveal.IsCurrent)
            yield return null;
        // The end of the connection leads away, too.
        if (!Utils.IsAppInitSection(Hub.SectionManager.CurrentSection))
            UserPrefs.DeleteKey(UnseenShipKey, addUserKey: true);
    }
}
