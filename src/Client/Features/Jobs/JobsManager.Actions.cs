using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Jobs;

/// <summary>What buttons ask for. While a request is out, every button of the same job is busy.</summary>
public partial class JobsManager : IActionHandler
{
    const int DefaultTimeout = -1;

    static readonly LocaleTextContext SpeedupFailedTitle = new("async_action_error_4_title", MessageBoxContext.SharedCategory);
    static readonly LocaleTextContext SpeedupFailed = new("async_action_error_4", MessageBoxContext.SharedCategory);

    CostHelperUtility? _costUtility;

    /// <summary>The player has asked for a ship that is new or refitted, and sees her as soon as the answer is there. No page leaves by itself before.</summary>
    public bool IsShipDue { get; private set; }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData? target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        var price = target?.GetInstantCost(type);
        var costs = (behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup)) == 0 ? target?.GetActionCost(type)?.ToList()
            : price == null || ResourcesUtilities.IsNullOrFree(price) ? []
            : [price];
        return RequestAction(target, type, index, costs, behaviourMask, callback);
    }

    /// <param name="index">For a speed-up with items, the seconds that they save.</param>
    /// <param name="callback">Only after a speed-up that went well.</param>
    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        if (target == null)
            return false;
        if (target.GetActionJob(type) is not { } job)
            return Refuse(target);

        if (behaviourMask.HasFlag(ActionBehaviour.AskHelp) && job.IsHelpAllowed && !job.IsHelpRequested)
        {
            var help = new RequestLocks(target, type, job, GameEvents.UI_JOB_BUTTON_HELP);
            JobService.RequestHelpJob(job, new CallbackContainer<string>(_ =>
            {
                help.Clear(Reason.Success);
                UIManager.Instance.ShowTransientBox("help_asked", "alliances");
            }, error =>
            {
                help.Clear(Reason.Error);
                error.Show();
            }));
            return true;
        }

        behaviourMask &= ~ActionBehaviour.AskHelp;
        if (behaviourMask.HasFlag(ActionBehaviour.Speedup))
            return Speedup(target, type, index, costs, behaviourMask, callback, job);
        if (!behaviourMask.HasFlag(ActionBehaviour.Collect))
            return false;

        var (locks, section) = (new RequestLocks(target, type, job, GameEvents.UI_JOB_BUTTON_COMPLETE), Hub.SectionManager.CurrentSection);
        var callbacks = new CallbackContainer<string>(_ =>
        {
            locks.Clear(Reason.Success);
            IsShipDue = false;
            if (job is Job finished)
                ShowOff(finished, section);
        }, error =>
        {
            locks.Clear(Reason.Error);
            IsShipDue = false;
            error.Show();
        });
        IsShipDue = job.Type == JobType.ShipConstruction;
        if (job.IsAllianceJob)
            JobService.CompleteJob(job.Uuid, LocalPlayer.AllianceId, callbacks);
        else
            JobService.CompleteJob(job.Uuid, callbacks);
        return true;
    }

    bool Speedup(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback, IJob job)
    {
        // Nothing pays for such a job.
        var price = target.GetInstantCost(type);
        if (price == null)
            return Refuse(target);

        var isFree = ResourcesUtilities.IsNullOrFree(price);
        var paysWithItems = !isFree && costs is { Count: > 0 } && !(costs.Count == 1 && ReferenceEquals(costs[0], price));
        // Otherwise the list of busy workers stays below the question for the price: whoever closes it gives up what waits there.
        if (behaviourMask.HasFlag(ActionBehaviour.RequestConfirmation) && !isFree && Inventory.ShowSpeedupPopup(job, type, callback))
        {
            Inventory.HideJobQueueFullPopup();
            return true;
        }

        _costUtility ??= new CostHelperUtility(this);
        return _costUtility.Pay(target, type, index, isFree ? null : costs, behaviourMask, Send) || Refuse(target);

        void Send()
        {
            var (locks, section) = (new RequestLocks(target, type, job, GameEvents.UI_JOB_BUTTON_SPEEDUP), Hub.SectionManager.CurrentSection);
            var callbacks = new CallbackContainer<string>(_ =>
            {
                locks.Clear(Reason.Success);
                FinishWhenOver(job as Job, section).RunApart();
                Inventory.SpeedupUsed();
                callback?.Invoke(true, behaviourMask);
            }, _ =>
            {
                locks.Clear(Reason.Error);
                IsShipDue = false;
                Hub.ErrorDialogMan.AddError(SpeedupFailedTitle, SpeedupFailed);
            });
            IsShipDue = job.Type == JobType.ShipConstruction;
            var alliance = job.IsAllianceJob ? LocalPlayer.AllianceId : 0;
            if (paysWithItems && job.IsAllianceJob)
                JobService.SpeedupJobWithToken(job, costs, index, alliance, callbacks);
            else if (paysWithItems)
                JobService.SpeedupJobWithToken(job, costs, index, callbacks);
            else if (job.IsAllianceJob)
                JobService.SpeedupJob(job, alliance, callbacks);
            else
                JobService.SpeedupJob(job, callbacks);
        }
    }

    /// <summary>The job hears of its end in its next tick. What is asked for the next one comes first.</summary>
    internal static IEnumerator FinishWhenOver(Job? job, SectionID section)
    {
        Instance.IsShipDue |= job is { Type: JobType.ShipConstruction or JobType.ShipTierUp };
        do
            yield return null;
        while (CostHelperUtility.IsAsking);

        Instance.IsShipDue = false;
        if (job is { State: JobState.Collected })
            ShowOff(job, section);
    }

    /// <summary>Whoever has gone elsewhere before the answer came stays there. What a scrapped ship has left is told over any page.</summary>
    static void ShowOff(Job job, SectionID askedIn)
    {
        if (askedIn.IsCurrent || job.Type == JobType.ShipScrap)
            JobFinishedEvent.Raise(job);
    }

    /// <summary>The button that asked comes back.</summary>
    static bool Refuse(IActionData target)
    {
        SemaphoreManager.ClearSemaphore(target.Domain.Value);
        return false;
    }

    /// <summary>Raised with the request: for the buttons of the job, and for those of the thing that it works on.</summary>
    readonly struct RequestLocks
    {
        readonly (int Category, long Id) _button;
        readonly (int Category, long Id) _action;
        readonly int _domain;

        public RequestLocks(IActionData target, ActionType type, IJob job, GameEvents button)
        {
            (_button, _action, _domain) = (((int)button, job.Id), (target.GetCategoryHash(type), target.Id), target.Domain.Value);
            SemaphoreManager.RaiseSemaphore(_button.Category, _button.Id, DefaultTimeout);
            SemaphoreManager.RaiseSemaphore(_action.Category, _action.Id, DefaultTimeout);
        }

        public void Clear(Reason reason)
        {
            SemaphoreManager.ClearSemaphore(_button.Category, _button.Id, reason);
            SemaphoreManager.ClearSemaphore(_domain, reason);
            SemaphoreManager.ClearSemaphore(_action.Category, _action.Id, reason);
        }
    }
}
