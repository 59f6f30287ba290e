using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using static Vantro.Client.UI.SemaphoreManager;

namespace Vantro.Orvex.Alliances;

/// <summary>Builds, raises and harvests, as far as the member's rank allows. The bank pays, and the others read of it in the chat.</summary>
public partial class AllianceStarbaseManager : IActionHandler
{
    const int NoAction = -1;

    /// <summary>The server's word for a job that is no more.</summary>
    const int GoneAlready = 1;

    QueueHelperUtility? _moduleUpgradeQueueUtility;

    /// <summary>The lock of the latest request.</summary>
    (int Category, long Target)? _lockInFlight;

    public bool HasPermissionToHarvest() => Alliances.HasPermissionToPerformAction(AlliancePermission.CollectAllianceHarvester);
    public bool HasPermissionToSpeedupJob() => Alliances.HasPermissionToPerformAction(AlliancePermission.BuildOrUpgradeAllianceModule);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        type != ActionType.View && type != ActionType.Upgrade ? ActionStatus.Unsupported : target is ModuleData ? ActionStatus.Ready : ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    /// <returns>False when nothing was sent, or when the player is being asked first.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if ((behaviourMask & ActionBehaviour.Speedup) != 0)
        {
            return Hub.JobsManager.RequestAction(target, type, index, behaviourMask, (success, behaviour) =>
            {
                callback?.Invoke(success, behaviour);
                if (success && behaviour == ActionBehaviour.Collect && GetModuleData(target.Id) is { } done)
                    SendModuleStatusUpdateChatMessage(done.ModuleID, done.CurrentLevel, started: false);
            });
        }

        var request = new LockedRequest(target, type);
        if (!request.TryBegin())
            return false;

        _lockInFlight = request.Lock;
        if (target.GetRequirements(type, index)?.Any(static need => !need.IsMet) == true)
            return request.Refuse();

        var module = target as ModuleData;
        if (type == ActionType.View && module != null)
        {
            request.End(Reason.Success);
            RequestSectionChangeToModule(module, false);
        }
        else if (type == ActionType.Harvest && module?.GetActionStatus(ActionType.Harvest) is ActionStatus.Ready or ActionStatus.Ready_Maximum)
            Harvest(module!, request);
        else if (type == ActionType.Upgrade && module != null && (behaviourMask & ActionBehaviour.Collect) != 0 && module.GetActionJob(ActionType.Upgrade) is { } job)
            Collect(module, job, request);
        else if (type == ActionType.Upgrade && module != null && (behaviourMask & (ActionBehaviour.Default | ActionBehaviour.Instant)) != 0)
            return Upgrade(module, index, behaviourMask, request);
        else
            request.End(Reason.Error);
        return true;
    }

    /// <summary>What a tap on a producer has brought.</summary>
    public HubEvent<StarbaseService.HarvestEventArgs> OnHarvestedEvent;

    /// <returns>The category of the lock that is up until the answer comes; -1 for none.</returns>
    public int ModuleClicked(ModuleData? moduleData, bool fromMainFloaty)
    {
        if (_lockInFlight is var (category, target) && SemaphoreManager.IsActive(category, target) || Gestures.IsPanning)
            return NoAction;
        if (moduleData == null)
        {
            Debug.LogError("ModuleClicked was called with null moduleData");
            return NoAction;
        }

        if (!moduleData.IsAllianceModule || !SectionID.Alliance_Starbase_Management.IsCurrent)
            return NoAction;

        var work = moduleData.GetActionStatus(ActionType.Upgrade);
        if (work == ActionStatus.InProgress)
        {
            // Whoever may not hurry it can see how long it takes.
            if (!HasPermissionToSpeedupJob())
                RequestSectionChangeToModule(moduleData, true);
            else
                moduleData.VisualUpdateRequest.Raise(ActionType.Upgrade, work);
            return moduleData.GetCategoryHash(ActionType.Upgrade);
        }

        ActionBehaviour? behaviour = work switch
        {
            ActionStatus.InProgress_Free => ActionBehaviour.Speedup,
            ActionStatus.InProgress_AskForHelp => ActionBehaviour.AskHelp,
            ActionStatus.Complete => ActionBehaviour.Collect,
            _ => null
        };
        if (behaviour is { } wish)
        {
            RequestAction(moduleData, ActionType.Upgrade, -1, wish, null);
            return moduleData.GetCategoryHash(ActionType.Upgrade);
        }

        var harvest = HasPermissionToHarvest() ? moduleData.GetActionStatus(ActionType.Harvest) : ActionStatus.Unknown;
        if (harvest is ActionStatus.Ready or ActionStatus.Ready_Maximum)
        {
            RequestAction(moduleData, ActionType.Harvest, -1, ActionBehaviour.Default, null);
            moduleData.VisualUpdateRequest.Raise(ActionType.Harvest, ActionStatus.Ready);
            return moduleData.GetCategoryHash(ActionType.Harvest);
        }

        if (harvest == ActionStatus.Ready_Locked)
        {
            moduleData.VisualUpdateRequest.Raise(ActionType.Harvest, harvest);
            return moduleData.GetCategoryHash(ActionType.Harvest);
        }

        RequestSectionChangeToModule(moduleData, true);
        return NoAction;
    }

    /// <summary>Answers false without a word when the bank hasn't got enough.</summary>
    public void UpgradeAllianceStarbaseModule(int moduleId, int level, bool instant, CallbackContainer<bool>? callbacks)
    {
        if (Alliance is not { LocalPlayer: not null } alliance || GetModuleData(moduleId) is not { } module || !module.CanAffordAllUpgradeCosts())
        {
            callbacks?.OnSuccess?.Invoke(false);
            return;
        }

        Service!.UpgradeAllianceStarbaseModule(moduleId, level, instant, alliance.Id, new CallbackContainer<int>(_ =>
        {
            callbacks?.OnSuccess?.Invoke(true);
            SendModuleStatusUpdateChatMessage(moduleId, level, started: true);
        }, error =>
        {
            if (callbacks?.OnError != null)
                callbacks.OnError(error);
            else
                error.Show();
        }));
    }

    public void AttemptToHarvest(long moduleId, CallbackContainer<StarbaseService.HarvestEventArgs>? callbacks)
    {
        if (Alliance is { LocalPlayer: not null } alliance && HasPermissionToHarvest())
            Service!.AttemptHarvest(moduleId, alliance.Id, callbacks);
        else
            callbacks?.OnError?.Invoke(null);
    }

    /// <summary>Hurries the repair of the station, if the member's rank allows it, and once the member agrees to the price.</summary>
    public bool TryRepairAllianceStarbase(Job? job)
    {
        if (job is { Type: JobType.StarbaseRepair, IsAllianceJob: true })
            return Alliances.HasPermissionToPerformAction(AlliancePermission.RepairAllianceStarbase) && RequestAction(job, ActionType.Repair, 0, ActionBehaviour.Speedup, null);

        Debug.LogError("AllianceStarbaseManager.IActionHandler:: Unexpected job for repairing alliance starbase.");
        return false;
    }

    void Harvest(ModuleData module, LockedRequest request) => AttemptToHarvest(module.ModuleID, new CallbackContainer<StarbaseService.HarvestEventArgs>(harvest =>
    {
        request.End(Reason.Success);
        OnHarvestedEvent.Raise(harvest);
    }, request.Fail));

    bool Upgrade(ModuleData module, int index, ActionBehaviour behaviourMask, LockedRequest request)
    {
        if (!module.CanAffordAllUpgradeCosts())
        {
            Alliances.OfferToGive(_allianceLocaleSettings.PoorBankTextContext);
            return request.Refuse();
        }

        _moduleUpgradeQueueUtility ??= new QueueHelperUtility(this, JobType.StarbaseConstruction, true);
        var workers = SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.StarbaseConstruction, EntityType.Alliance);
        if (!_moduleUpgradeQueueUtility.EvaluateQueueStatus(module, ActionType.Upgrade, index, behaviourMask, true, workers))
            return request.Refuse();

        // The keel's first level is the station itself, which is there at once.
        var isFoundation = module is { ModuleID: ModuleIDConsts.ASBOperationsModuleId, CurrentLevel: 0 };
        UpgradeAllianceStarbaseModule(module.ModuleID, module.NextLevel, isFoundation, new CallbackContainer<bool>(_ => request.End(Reason.Success), request.Fail));
        return true;
    }

    /// <summary>Anybody may collect what is finished.</summary>
    void Collect(ModuleData module, IJob job, LockedRequest request)
    {
        var level = module.NextLevel;
        _jobServiceCached.Required.CompleteJob(job.Uuid, Alliance?.Id ?? 0, new CallbackContainer<string>(_ =>
        {
            SendModuleStatusUpdateChatMessage(module.ModuleID, level, started: false);
            request.End(Reason.Success);
        }, error =>
        {
            // Another member was quicker, and has told the others.
            if (error is { Type: GSError.ErrorType.SERVER, Code: GoneAlready })
                request.End(Reason.Success);
            else
                request.Fail(error);
        }));
    }

    void SendModuleStatusUpdateChatMessage(int moduleId, int level, bool started)
    {
        if (ChatManager.Instance.GetAllianceChannel() is not { } channel)
            return;

        var module = LocaleUtilities.Localize(new LocaleTextContext("starbase_module_{0}_name", "starbase_modules") { IdentifierParameters = [moduleId] }, false, false);
        var words = new LocaleTextContext(_allianceLocaleSettings.WordsFor(moduleId, level, started)) { TextParameters = [module, level] };
        ChatManager.Instance.SendMessage(channel.ChannelID, LocaleUtilities.Localize(words, false, false), null);
    }

    /// <summary>One request, and the lock that keeps its button busy until the answer has come.</summary>
    sealed class LockedRequest(IActionData target, ActionType type)
    {
        public (int Category, long Target) Lock { get; } = (target.GetCategoryHash(type), target.Id);

        /// <returns>False while an earlier one is on its way.</returns>
        public bool TryBegin() => SemaphoreManager.RaiseSemaphore(Lock.Category, Lock.Target);

        public void End(Reason reason) => SemaphoreManager.ClearSemaphore(Lock.Category, Lock.Target, reason);

        /// <summary>Nothing is sent, which the caller hands on.</summary>
        public bool Refuse()
        {
            End(Reason.Unspecified);
            return false;
        }

        public void Fail(GSError? error)
        {
            End(Reason.Error);
            (target as ModuleData)?.DirtyFlagsObservable.SetFlag(ModuleData.DirtyFlagsConsts.HarvestStatus);
            if (error != null)
                error.Show();
        }
    }
}
