using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>The ship on the slip: how far it is, and the ways to have it sooner.</summary>
public class ShipConstructionProgressViewController : ViewController<ShipConstructionInventorySectionContext>, IActionHandler
{
    const long NoTarget = -1;
    const int LogGroup = (int)OrvexLogGroups.Ships;

    static readonly int InConstruction = NameHash.Of("InConstruction");
    static readonly int TurnListOff = NameHash.Of("TurnListOff");
    static readonly LocaleTextContext SlipwayFree = new("slipway_free", "ship_construction");
    static readonly LocaleTextContext HangarFull = new("hangar_full", "starbase_modules");

    [Stored] Animator _animator;
    [Stored] ActionWidget _actionWidget;
    [Stored] HullSpecPassthroughWidget _hullInfoWidget;
    [Stored(Optional = true)] VisibilityController? _widgetVisibility;
    [Stored] BackButtonViewController _backButtonViewController;

    /// <summary>Asks for the next ship, or says that there is no room for it.</summary>
    [Stored] TextLocalizer _free;

    /// <summary>What the next ship would wait for.</summary>
    [Stored] TextLocalizer _waits;

    JobFollower Job => field ??= new JobFollower(JobType.ShipConstruction, OnJobChanged);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        IsForJob(behaviourMask) && Hub.JobsManager.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        IsForJob(behaviourMask) && Hub.JobsManager.RequestAction(target, type, index, costs, behaviourMask, callback);

    protected override void AboutToShow()
    {
        Job.Start();
        Hear(CanvasContext.DirtyFlagsObservable, OnFlagMarkedDirty);
        _animator.SetBoolSafe(TurnListOff, false);
        UpdateJobWidgetSidebar();
        UpdateHullInfoSidebar();
        ShowFreeSlipway();
        Hear(ref _backButtonViewController.OnBackButtonClicked, OnBackButtonClicked);
    }

    protected override void AboutToHide()
    {
        Job.Stop();
        _actionWidget.Drop();
        _hullInfoWidget.Drop();
    }

    static bool IsForJob(ActionBehaviour behaviour) => (behaviour & (ActionBehaviour.Speedup | ActionBehaviour.Collect | ActionBehaviour.AskHelp)) != 0;

    void OnFlagMarkedDirty(int dirty)
    {
        if ((dirty & ShipConstructionInventorySectionContext.DirtyFlagsConsts.ShipConstructionJob) == 0)
            return;

        UpdateJobWidgetSidebar();
        UpdateHullInfoSidebar();
        ShowFreeSlipway();
        canvasController.RefreshAppearance();
    }

    void OnJobChanged(IJob? job)
    {
        // An unchanged job raises no flag.
        var isKnown = job != null && ReferenceEquals(job, CanvasContext.ConstructionJob);
        CanvasContext.ConstructionJob = job;
        if (isKnown)
            UpdateJobWidgetSidebar();
    }

    bool OnBackButtonClicked()
    {
        _animator.SetBoolSafe(TurnListOff, true);
        return true;
    }

    void ShowFreeSlipway()
    {
        _free.SetContext(StarbaseManager.IsShipHangarFull() ? HangarFull : SlipwayFree);
        NewShipPlace.Warn(_waits);
    }

    void UpdateJobWidgetSidebar()
    {
        if (CanvasContext.ConstructionJob is { } job)
            _actionWidget.Present(this, job);
    }

    void UpdateHullInfoSidebar()
    {
        var job = CanvasContext.ConstructionJob;
        _animator.SetBoolSafe(InConstruction, job != null);
        if (_widgetVisibility != null)
        {
            if (job == null)
                _widgetVisibility.Hide();
            else
                _widgetVisibility.Show();
        }

        if (job == null)
            return;

        if (job.TargetId == NoTarget)
            Debug.LogErrorFormat(LogGroup, "ShipConstructionProgressViewController::AboutToShow – Cannot fetch hullspec for in progress widget as the reference id from the job is -1");
        else if (SpecManager.Instance.GetHull(job.TargetId) is { } hull)
            _hullInfoWidget.Present(null, hull);
        else
            Debug.LogErrorFormat(LogGroup, "ShipConstructionProgressViewController::AboutToShow – Failed to fetch hullspec for ID {0}", job.TargetId);
    }
}
