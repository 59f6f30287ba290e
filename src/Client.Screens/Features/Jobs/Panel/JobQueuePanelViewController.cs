using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// What is being built, researched and repaired. It opens by itself when something begins or waits to be collected, and has a short list and a
/// long one with all free places. What its buttons ask for goes to the jobs manager; a free place leads to where such a job begins.
/// </summary>
public partial class JobQueuePanelViewController : ViewController<JobPanelDataContext>, IDataContextProvider, IActionHandler, IFallbackActionHandler
{
    static readonly int ListCollapsedHash = NameHash.Of("ListCollapsed");

    [Stored] VisibilityController _visibilityController;
    [Stored] Button _openCloseButton;
    [Stored] GenericButtonWidget _contractExpandButton;

    /// <summary>Seconds until the other list takes the place of one that fades.</summary>
    [Stored] float _listSwapFadeOutTime = 0.12f;
    [Stored] BaseListContainer _jobList;
    [Stored] BaseListContainer _jobListCollapsed;
    [Stored] bool _requestConfirmation = true;
    [Stored] Animator _animator;

    readonly List<IJob> _openForJobs = [];
    bool _listCollapsed = true;
    Routine? _fadeOutList;

    /// <summary>Whether the panel makes room for the map; it is open again at home.</summary>
    bool _isAwayForMap;

    public static HubEvent ShowJobQueuePanelEvent;

    bool IsAnythingAtWork => m_context?.AllJobs.Count > 0;
    static HUDManager Hud => Hub.HudManager;
    static JobsManager Jobs => Hub.JobsManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        ShowJobQueuePanelEvent += ShowPanel;
        JobEvents.JobCreatedEvent += OnJobCreated;
        JobEvents.JobDiscardedEvent += OnJobDiscarded;
        Sections.OnSectionChangeCompleted += OnSectionChanged;
        _visibilityController.AboutToShowEvent += OnPanelAboutToShow;
        _visibilityController.DidHideEvent += OnPanelDidHide;
        _openCloseButton.Clicked.Add(TellOpenClose);
        _contractExpandButton.SubscribeToOnClick(ContractExpand);
    }

    protected override void OnEnabled()
    {
        foreach (var job in _openForJobs.Where(static job => job.State == JobState.Active))
        {
            OpenPanel();
            canvasController.RefreshAppearance();
        }

        _openForJobs.Clear();
    }

    /// <summary>Opens the panel from anywhere.</summary>
    public static void ShowJobQueuePanel() => ShowJobQueuePanelEvent.Raise();

    public static void ShowNonConvertiblePopupForWorkerOfType(JobType jobType)
    {
        if (SpecManager.Instance.GetWorkerSlotSpecOfJobType(jobType) is { } spec)
            UIManager.Instance.ShowUnlockSlotPopup(new UnlockSlotPopupContext(spec, SlotManager.Instance.GetWorkerSlotOfJobTypeCount(jobType, EntityType.Player), null));
        else
            Debug.LogError($"{nameof(JobQueuePanelViewController)}::ShowNonConvertiblePopupForWorkerOfType - Unable to get worker slot spec for job type {jobType}");
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        m_context.Owner.GetGenericActionStatus(target, type, Asking(behaviourMask));

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context.Owner.RequestAction(target, type, index, Asking(behaviourMask), callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context.Owner.RequestAction(target, type, index, costs, Asking(behaviourMask), callback);

    /// <summary>A free place leads to where a job for it begins.</summary>
    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (WorkerToUnlock(domain, actionType) is { } worker)
        {
            ShowNonConvertiblePopupForWorkerOfType(worker);
            return true;
        }

        var place = PlaceFor(domain, actionType, out var argument);
        if (place == SectionID.AppInit)
            return false;
        place.Enter(argument);
        return true;
    }

    public bool CanRequestDefault(Domain domain, ActionType actionType) =>
        WorkerToUnlock(domain, actionType) != null || SectionSceneChangeController.IsOpen(PlaceFor(domain, actionType, out _));

    protected override void OnDidBindCanvasContext()
    {
        RegenerateLists();
        if (m_context.AllJobs.Any(static job => job.State is JobState.Active or JobState.Complete))
            OpenPanel();
        else
            MakeRoomForMap();
    }

    protected override void AboutToShow()
    {
        Hear(m_context?.DirtyFlagsObservable, OnContextChanged, JobPanelDataContext.JobsChanged);

        // The lists are empty after another screen covered the panel.
        if (_visibilityController.IsShownOrShowing)
            RegenerateLists();
    }

    protected override void AboutToHide() => this.SafeStopCoroutine(ref _fadeOutList);

    static JobType? WorkerToUnlock(Domain domain, ActionType type) =>
        domain == Domain.Shop ? JobType.StarbaseConstruction : domain == Domain.Research && type == ActionType.Purchase ? JobType.Research : null;

    /// <returns>The first section of the program for none.</returns>
    static SectionID PlaceFor(Domain domain, ActionType type, out object? argument)
    {
        argument = null;
        if (domain == Domain.Ship)
            return SectionID.ShipConstruction_HullSelection;
        if (domain == Domain.Research && type == ActionType.Upgrade)
            return SectionID.Research_LandingPage;
        if (domain != Domain.Modules && domain != Domain.Research)
            return SectionID.AppInit;

        argument = NextBuilding.Find();
        return argument == null ? SectionID.Starbase_Interior : SectionID.Starbase_ModuleDetails;
    }

    static void OpenPanel() => Hud.SetPanelState(HUDElements.Jobs, PanelState.Open);

    ActionBehaviour Asking(ActionBehaviour behaviourMask) => _requestConfirmation ? behaviourMask | ActionBehaviour.RequestConfirmation : behaviourMask;

    void RegenerateLists()
    {
        if (SceneObject.ActiveInHierarchy && m_context != null)
        {
            this.SafeStopCoroutine(ref _fadeOutList);
            _fadeOutList = StartRoutine(SwapLists());
        }

        canvasController.RefreshAppearance();
    }

    /// <summary>While nothing is at work, the free places are what there is to see.</summary>
    IEnumerator SwapLists()
    {
        var isShort = _listCollapsed && IsAnythingAtWork;
        _animator.SetBoolSafe(ListCollapsedHash, isShort);
        if (_jobList.Count + _jobListCollapsed.Count > 0)
            yield return _listSwapFadeOutTime;
        var (filled, cleared) = isShort ? (_jobListCollapsed, _jobList) : (_jobList, _jobListCollapsed);
        cleared.ClearContents();
        filled.ClearAndGenerateContents(this, (IList)m_context.AllJobs);
    }

    /// <summary>Without work there is no shorter list, only none.</summary>
    void ContractExpand()
    {
        if (!IsAnythingAtWork)
        {
            Hud.SetPanelState(HUDElements.Jobs, PanelState.Collapsed);
            return;
        }

        _contractExpandButton.SemaphoreButtonListener.Button.ChangeMeaning();
        _listCollapsed = !_listCollapsed;
        RegenerateLists();
    }

    void TellOpenClose() =>
        (_visibilityController.IsShownOrShowing ? GameEvents.UI_JOB_PANEL_HIDE : GameEvents.UI_JOB_PANEL_SHOW).Post();

    void ShowPanel() => _visibilityController.Show();

    void OnPanelAboutToShow(IVisibilityHandler panel, object? context)
    {
        _listCollapsed = true;
        RegenerateLists();
    }

    void OnPanelDidHide(IVisibilityHandler panel, object? context)
    {
        _jobList.ClearContents();
        _jobListCollapsed.ClearContents();
    }

    void OnSectionChanged(SectionStatus status)
    {
        MakeRoomForMap();
        if (_isAwayForMap && SectionSceneChangeController.IsStarbaseSection(Sections.CurrentSection))
        {
            _isAwayForMap = false;
            OpenPanel();
        }
    }

    /// <summary>Free places are begun at home. Over the map only work that is under way is worth its room. Whoever begins there finds the panel still closed, but about to open.</summary>
    void MakeRoomForMap()
    {
        if (!SectionSceneChangeController.IsOnMap || IsAnythingAtWork || Hud.GetPanelState(HUDElements.Jobs) == PanelState.Collapsed)
            return;

        _isAwayForMap = true;
        Hud.SetPanelState(HUDElements.Jobs, PanelState.Collapsed);
    }

    void OnContextChanged(int flags)
    {
        if (_visibilityController.IsShownOrShowing)
            RegenerateLists();
    }

    void OnJobCreated(IJob job)
    {
        if (job.IsAllianceJob || job.Type is not (JobType.Research or JobType.ShipConstruction or JobType.StarbaseConstruction))
            return;
        if (SceneObject.ActiveInHierarchy)
            OpenPanel();
        else
            _openForJobs.Add(job);
    }

    void OnJobDiscarded(IJob job) => _openForJobs.Remove(job);
}
