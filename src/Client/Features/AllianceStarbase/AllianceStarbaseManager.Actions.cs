using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Chat;
using Vantro.Orvex.ManagerUtilities;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Client.UI.SemaphoreManager;

namespace Vantro.Orvex.Alliances;

/// <summary>Builds, raises and harvests, as far as the member's rank lets him. The bank pays, and the others read of it in the chat.</summary>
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

        var (category, id) = (target.GetCategoryHash(type), target.Id);
        if (!SemaphoreManager.RaiseSemaphore(category, id))
            return false;

        _lockInFlight = (category, id);
        var module = target as ModuleData;
        if (target.GetRequirements(type, index)?.Any(static need => !need.IsMet) == true)
            return Refuse();

        if (type == ActionType.View && module != null)
        {
            Clear(Reason.Success);
            RequestSectionChangeToModule(module, false);
            return true;
        }

        if (type == ActionType.Harvest && module?.GetActionStatus(ActionType.Harvest) is ActionStatus.Ready or ActionStatus.Ready_Maximum)
        {
            AttemptToHarvest(module!.ModuleID, new CallbackContainer<StarbaseService.HarvestEventArgs>(harvest =>
            {
                Clear(Reason.Success);
                OnHarvestedEvent?.Invoke(harvest);
            }, Fail));
            return true;
        }

        if (type == ActionType.Upgrade && module != null)
        {
            if ((behaviourMask & ActionBehaviour.Collect) != 0 && module.GetActionJob(ActionType.Upgrade) is { } job)
            {
                Collect(module, job, Clear, Fail);
                return true;
            }

            if ((behaviourMask & (ActionBehaviour.Default | ActionBehaviour.Instant)) != 0)
            {
                if (!module.CanAffordAllUpgradeCosts())
                {
                    MessageBox.Show(MessageBoxContext.Message(_allianceLocaleSettings.PoorBankTitleContext, _allianceLocaleSettings.PoorBankTextContext));
                    return Refuse();
                }

                _moduleUpgradeQueueUtility ??= new QueueHelperUtility(this, JobType.StarbaseConstruction, true);
                if (!_moduleUpgradeQueueUtility.EvaluateQueueStatus(target, type, index, behaviourMask, true, SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.StarbaseConstruction, EntityType.Alliance)))
                    return Refuse();

                // The keel's first level is the station itself, which is there at once.
                UpgradeAllianceStarbaseModule(module.ModuleID, module.NextLevel, module is { ModuleID: ModuleIDConsts.ASBOperationsModuleId, CurrentLevel: 0 }, new CallbackContainer<bool>(_ => Clear(Reason.Success), Fail));
                return true;
            }
        }

        if (type == ActionType.Repair && !CostHelperUtility.EvaluateCosts(costs, true, () => RequestAction(target, type, index, costs, behaviourMask, callback), null, true, true))
            return Refuse();

        if (type == ActionType.Repair && _jobServiceCached.Service.GetJobs(JobType.StarbaseRepair, true).FirstOrDefault() is { } repair && Alliance is { } alliance)
        {
            _jobServiceCached.Service.SpeedupJob(repair.Uuid, alliance.Id, new CallbackContainer<string>(_ => Clear(Reason.Success), Fail));
            return true;
        }

        Clear(Reason.Error);
        return true;

        void Clear(Reason reason) => SemaphoreManager.ClearSemaphore(category, id, reason);

        bool Refuse()
        {
            Clear(Reason.Unspecified);
            return false;
        }

        void Fail(GSError? error)
        {
            Clear(Reason.Error);
            module?.DirtyFlagsObservable.SetFlag(ModuleData.DirtyFlagsConsts.HarvestStatus);
            if (error != null)
                error.Show();
        }
    }

    /// <summary>What a tap on a producer has brought.</summary>
    public Action<StarbaseService.HarvestEventArgs>? OnHarvestedEvent { get; set; }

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
            // Who may not hurry it can see how long it takes.
            if (!HasPermissionToSpeedupJob())
                RequestSectionChangeToModule(moduleData, true);
            else
                moduleData.VisualUpdateRequest?.Invoke(ActionType.Upgrade, work);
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
            moduleData.VisualUpdateRequest?.Invoke(ActionType.Harvest, ActionStatus.Ready);
            return moduleData.GetCategoryHash(ActionType.Harvest);
        }

        if (harvest == ActionStatus.Ready_Locked)
        {
            moduleData.VisualUpdateRequest?.Invoke(ActionType.Harvest, harvest);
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

    /// <summary>Hurries the repair of the station.</summary>
    public bool TryRepairAllianceStarbase(Job? job)
    {
        if (job is { Type: JobType.StarbaseRepair, IsAllianceJob: true } && job.GetInstantCost() is { } price)
            return RequestAction(job, ActionType.Repair, 0, [price], ActionBehaviour.Default, null);

        Debug.LogError("AllianceStarbaseManager.IActionHandler:: Unexpected job for repairing alliance starbase.");
        return false;
    }

    /// <summary>Anybody may collect what is finished.</summary>
    void Collect(ModuleData module, IJob job, Action<Reason> done, Action<GSError?> failed)
    {
        var level = module.NextLevel;
        _jobServiceCached.Service.CompleteJob(job.Uuid, Alliance?.Id ?? 0, new CallbackContainer<string>(_ =>
        {
            SendModuleStatusUpdateChatMessage(module.ModuleID, level, started: false);
            done(Reason.Success);
        }, error =>
        {
            // Another member was quicker: he has told the others.
            if (error is { Type: GSError.ErrorType.SERVER, Code: GoneAlready })
                done(Reason.Success);
            else
                failed(error);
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
}
