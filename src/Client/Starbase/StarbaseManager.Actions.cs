using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static Vantro.Client.UI.SemaphoreManager;

namespace Vantro.Orvex.Starbase;

/// <summary>Builds, raises, harvests and repairs: checks what the player needs for it, asks where it is worth a second thought, and sends the request.</summary>
public partial class StarbaseManager : IActionHandler
{
    readonly List<WarningHelperUtility> _upgradeWarningHelpers = [];
    CostHelperUtility? _costUtility;
    QueueHelperUtility? _moduleUpgradeQueueUtility;
    ActionLock? _latest;

    /// <summary>The lock of one request, which only its own answer takes away.</summary>
    sealed class ActionLock(int category, long target)
    {
        public int Category => category;
        public long Target => target;
        public bool IsUp => SemaphoreManager.IsActive(category, target);

        public void Clear(Reason reason) => SemaphoreManager.ClearSemaphore(category, target, reason);

        public CallbackContainer<T> Answer<T>(Action<T>? then = null, Action? otherwise = null) => new(result =>
        {
            Clear(Reason.Success);
            then?.Invoke(result);
        }, error =>
        {
            Clear(Reason.Error);
            otherwise?.Invoke();
            error.Show();
        });
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        target is ModuleData && (type == ActionType.View || type == ActionType.Upgrade) ? target.GetActionStatus(type) : ActionStatus.Unsupported;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    /// <summary>The callback is handed on to whoever takes the request over.</summary>
    /// <returns>False when nothing was sent, or when the player is being asked first.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        if ((behaviourMask & ActionBehaviour.Speedup) != 0)
            return Jobs.RequestAction(target, type, index, behaviourMask, callback);

        var ownLock = new ActionLock(target.GetCategoryHash(type), target.Id);
        if (!SemaphoreManager.RaiseSemaphore(ownLock.Category, ownLock.Target))
            return false;

        _latest = ownLock;
        var module = target as ModuleData;
        costs ??= ActionCosts.For(module, type, behaviourMask);
        if (target.GetRequirements(type, index)?.Any(static need => !need.IsMet) == true)
            return Refuse(ownLock);

        if (type == ActionType.Upgrade)
        {
            // Whoever goes ahead makes the request again.
            if (IsWarning(target, type, index, costs, ref behaviourMask, callback))
                return Refuse(ownLock);

            _moduleUpgradeQueueUtility ??= new QueueHelperUtility(this, JobType.StarbaseConstruction, false);
            if (!_moduleUpgradeQueueUtility.EvaluateQueueStatus(target, type, index, behaviourMask, false,
                SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.StarbaseConstruction, EntityType.Player)))
                return Refuse(ownLock);
        }

        // What has to wait for a builder is paid when its turn comes.
        _costUtility ??= new CostHelperUtility(this);
        return _costUtility.Pay(target, type, index, costs, behaviourMask, () =>
        {
            if (!Send(ownLock, target, module, type, behaviourMask, callback))
                ownLock.Clear(Reason.Error);
        }) || Refuse(ownLock);
    }

    /// <summary>Hurries the repair of the station, once the player agrees to the price.</summary>
    public bool TryRepairStarbase(Job? repairJob) => repairJob is { Type: JobType.StarbaseRepair } && RequestAction(repairJob, ActionType.Repair, 0, ActionBehaviour.Speedup, null);

    public void UpgradeStarbaseModule(int module, int level, bool instant, CallbackContainer<int> callbackContainer) =>
        Service.UpgradeStarbaseModule(module, level, instant, callbackContainer);

    public void AttemptHarvest(int moduleId, CallbackContainer<StarbaseService.HarvestEventArgs> callbacks) => Service.AttemptHarvest(moduleId, callbacks);

    /// <summary>Leads from a module's screen to the half where it stands.</summary>
    /// <param name="respectCurrentStationArea">False always leads inside.</param>
    public void BackToStation(ModuleData fromModule, bool respectCurrentStationArea)
    {
        FocusPanCameraOnModule(fromModule);
        ModuleDetailSectionDirector.ClearHistory();
        CarouselIndexPositionManager.Instance.ClearHistory();
        if (!respectCurrentStationArea || fromModule.Section == StarbaseModuleSection.INTERIOR)
            SectionID.Starbase_Interior.Enter();
        else if (fromModule.Section == StarbaseModuleSection.EXTERIOR)
            SectionID.Starbase_Exterior.Enter();
    }

    /// <summary>The farther away the camera is, the nearer it stays to the middle of the city: it shows all of it then, and no bare ground around.</summary>
    public void FocusPanCameraOnModule(ModuleData moduleData)
    {
        if (moduleData.Section != StarbaseModuleSection.INTERIOR || !ModuleVisualDataLookup.TryGetValue(moduleData.ModuleID, out var visual) || visual == null)
            return;

        var nearness = GetFrameProviderInterior() is AbstractOrbitFrameProvider { Constraint.Radius: { Enabled: true } reach } view ? Math.Clamp((reach.Max - view.Radius) / (reach.Max - reach.Min), 0, 1) : 1;
        foreach (var target in _panTargetControllers)
        {
            // The view goes around a point below the floor, and stays at its height.
            var middle = target.TargetTransform == null ? Vector3.Zero : target.TargetTransform.Position;
            target.FocusOnTarget(Vector3.Lerp(middle, visual.FocusBuildingAnchor, nearness * nearness) with { Y = target.Position.Y });
        }
    }

    static bool Refuse(ActionLock ownLock)
    {
        ownLock.Clear(Reason.Unspecified);
        return false;
    }

    bool IsWarning(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ref ActionBehaviour behaviour, Action<bool, ActionBehaviour>? callback)
    {
        if ((behaviour & (ActionBehaviour.Default | ActionBehaviour.Instant)) == 0 || (behaviour & ActionBehaviour.RequestConfirmation) == 0
            || (behaviour & ActionBehaviour.AskHelp) != 0)
            return false;

        if (_upgradeWarningHelpers.Count == 0)
            PopulateWarningHelpers();
        behaviour &= ~ActionBehaviour.RequestConfirmation;
        foreach (var warning in _upgradeWarningHelpers)
        {
            if (warning.HasWarning(target, type, index, costs ?? [], behaviour, callback))
                return true;
        }

        return false;
    }

    /// <returns>False when there was nothing to send.</returns>
    bool Send(ActionLock ownLock, IActionData target, ModuleData? module, ActionType type, ActionBehaviour behaviour, Action<bool, ActionBehaviour>? callback)
    {
        if (type == ActionType.View)
        {
            ownLock.Clear(Reason.Success);
            SectionID.Starbase_ModuleDetails.Enter(module);
            return true;
        }

        if (module == null)
            return false;
        if (type == ActionType.Harvest)
        {
            if (module.GetActionStatus(ActionType.Harvest) is not (ActionStatus.Ready or ActionStatus.Ready_Maximum))
                return false;

            // The icon was gone with the tap. When nothing came of it, it is back.
            AttemptHarvest(module.ModuleID, ownLock.Answer<StarbaseService.HarvestEventArgs>(harvest => OnHarvestedEvent.Raise(harvest),
                () => module.DirtyFlagsObservable.SetFlag(ModuleData.DirtyFlagsConsts.HarvestStatus)));
            return true;
        }

        if (type != ActionType.Upgrade)
            return false;
        if ((behaviour & (ActionBehaviour.Default | ActionBehaviour.Instant)) != 0)
        {
            var isInstant = (behaviour & ActionBehaviour.Instant) != 0;
            UpgradeStarbaseModule(module.ModuleID, module.NextLevel, isInstant, ownLock.Answer<int>(_ =>
            {
                // Whoever is shown how it is done sees at once what was built.
                if (isInstant && TutorialManager.IsBlockingInput)
                    BackToStation(module, true);
            }));
            return true;
        }

        if (module.GetActionJob(ActionType.Upgrade) is not { } job)
            return false;
        if ((behaviour & ActionBehaviour.Collect) != 0)
        {
            _jobServiceCached.Required.CompleteJob(job.Uuid, ownLock.Answer<string>());
            return true;
        }

        if ((behaviour & ActionBehaviour.AskHelp) == 0)
            return false;

        // The jobs manager has locks of its own for it.
        ownLock.Clear(Reason.Unspecified);
        Jobs.RequestAction(target, type, -1, ActionBehaviour.AskHelp, callback);
        return true;
    }
}
