using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// The name plate of a module. From close up it also tells how long the upgrade still takes, and what it costs not to wait: one tap shows the
/// price, the next one pays it.
/// </summary>
public class ModuleStatusIconWidget : Widget<ModuleData>, IDataContextProvider, ILODable
{
    static readonly int IsLockedHash = NameHash.Of("IsLocked");
    static readonly int StateHash = NameHash.Of("State");
    static readonly int ShowPriceHash = NameHash.Of("ShowPrice");
    static readonly int IsFreeHash = NameHash.Of("IsFree");
    static readonly int ShowTimerHash = NameHash.Of("ShowTimer");
    static readonly int CollapsedHash = NameHash.Of("Collapsed");
    static readonly int BusyHash = NameHash.Of("Busy");

    [Stored] ModuleIconAnimationStateSettings _iconStateSettings;
    [Stored] Animator _stateAnimator;
    [Stored] TextLocalizer _moduleName;
    [Stored] Button _plate;
    [Stored(Optional = true)] TimerWidget? _upgradeInProgressTimerWidget;
    [Stored] ResourceWidget _price;
    [Stored] SemaphoreButtonListener _upgradeInProgressButton;

    float _zoom = 1;
    bool _amCollapsed = true;
    bool _busy;
    ModuleIconState _shownState = ModuleIconState.Empty;

    /// <summary>Hides the prices of all plates until they are asked for again.</summary>
    public static HubEvent CollapseAllEventHandler;

    public float NormalisedZoom
    {
        set
        {
            var (wasNear, isNear) = (IsNear(_zoom), IsNear(value));
            _zoom = value;
            if (wasNear != isNear)
                RefreshAppearance();
        }
    }

    protected override int ReactiveFlags => ModuleData.DirtyFlagsConsts.BuildStatus | ModuleData.DirtyFlagsConsts.InstantCost | ModuleData.DirtyFlagsConsts.JobStatus;

    ModuleIconState State =>
        m_context.CurrentStatus == BuildStatus.ReadyToBuild || m_context.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met ? ModuleIconState.UpgradeAvailable
        : m_context.CurrentStatus == BuildStatus.UpgradeInProgress ? ModuleIconState.UpgradeInProgress
        : m_context.CurrentStatus == BuildStatus.UpgradeComplete ? ModuleIconState.ReadyToCollect
        : ModuleIconState.Empty;

    public static void TriggerCollapseAll() => CollapseAllEventHandler.Raise();

    /// <summary>A tap on the plate: opens the module, or finishes its upgrade at once.</summary>
    public void GoToModuleSection()
    {
        if (m_context == null || Gestures.IsPanning || Sections.CurrentSection is not (SectionID.Starbase_Exterior or SectionID.Starbase_Interior))
            return;

        if (m_context.Job is not { } job || !job.CanDoInstantAction())
        {
            StarbaseSectionChanger.RequestSectionChangeToModule(m_context.ModuleID, false);
            return;
        }

        var price = job.GetInstantCost();
        var isFree = ResourcesUtilities.IsNullOrFree(price);
        if (_amCollapsed && !isFree && _iconStateSettings.GetStateSettings(State).CanCollapse)
        {
            _amCollapsed = false;
            _upgradeInProgressButton.OrNull()?.Button.ChangeMeaning();
            RefreshAppearance();
        }
        else if (!isFree && price?.CanAfford != true)
            MessageUtility.ShowCannotAffordHardCost();
        else
            Finish(job);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref CollapseAllEventHandler, Collapse);
        Hear(_upgradeInProgressButton.onClick, GoToModuleSection);
        Hear(_plate.Clicked, OnNameClicked);
    }

    protected override void OnAboutToReleaseContext() => _upgradeInProgressTimerWidget.Drop();

    protected override void SetWidgetData()
    {
        _moduleName.SetIdentifierParams(m_context.ModuleID);
        var state = State;
        if (state != _shownState)
            (_shownState, _amCollapsed) = (state, true);

        var may = _iconStateSettings.GetStateSettings(state);
        var price = m_context.Job?.GetInstantCost();
        var isFree = ResourcesUtilities.IsNullOrFree(price);
        var tellsPrice = m_context.Job != null && IsNear(_zoom) && (isFree ? may.EnableFree : may.EnablePrice);
        var tellsTime = m_context.Job is { State: JobState.Active } && may.EnableTime && _zoom <= _iconStateSettings.ZoomThresholdForTime;
        _stateAnimator.SetBoolSafe(IsLockedHash, m_context.CurrentLevel == 0 && state == ModuleIconState.Empty);
        _stateAnimator.SetIntegerSafe(StateHash, (int)state);
        _stateAnimator.SetBoolSafe(ShowPriceHash, tellsPrice);
        _stateAnimator.SetBoolSafe(IsFreeHash, tellsPrice && isFree);
        _stateAnimator.SetBoolSafe(ShowTimerHash, tellsTime);
        _stateAnimator.SetBoolSafe(CollapsedHash, may.CanCollapse && _amCollapsed);
        _stateAnimator.SetBoolSafe(BusyHash, _busy);
        _upgradeInProgressTimerWidget.Present(this, tellsTime ? m_context.Job : null);
        _price.Present(this, tellsPrice && !isFree ? price!.Cost : null);
    }

    bool IsNear(float zoom) => zoom <= _iconStateSettings.ZoomThresholdForPrice;

    void Collapse()
    {
        if (_amCollapsed)
            return;
        _amCollapsed = true;
        RefreshAppearance();
    }

    /// <summary>What stands behind the name may be another module. A lesson that points at this one takes a press on its name for a press on it.</summary>
    void OnNameClicked()
    {
        var station = StarbaseManager.Instance;
        if (m_context != null && TutorialManager.VerifyAndHandleTutorialItemClicked(station.ModuleVisualDataLookup.GetValueOrDefault(m_context.ModuleID).OrNull()?.SceneObject, true))
            station.Tap(m_context, fromMainFloaty: false);
    }

    void Finish(IJob job)
    {
        ShowSpinner(true);
        var answer = new CallbackContainer<string>(_ => ShowSpinner(false), error =>
        {
            ShowSpinner(false);
            error.Show();
        });
        if (m_context.IsAllianceModule)
            Hub.JobsManager.SpeedupJob(job.Uuid, LocalPlayer.AllianceId, answer);
        else
            Hub.JobsManager.SpeedupJob(job.Uuid, answer);
    }

    void ShowSpinner(bool busy)
    {
        _busy = busy;
        _stateAnimator.SetBoolSafe(BusyHash, busy);
    }
}
