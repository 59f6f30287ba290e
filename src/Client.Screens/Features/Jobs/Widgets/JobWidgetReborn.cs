namespace Vantro.Client.UI;

/// <summary>A job as the game shows it everywhere: name, time, progress and help, drawn by an animator. Without one, a free place for a job.</summary>
public class JobWidgetReborn : SiblingWidget<JobWidgetReborn, IJob>, IDataContextProvider
{
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;
    [Stored] TimerWidget _timerWidget;
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Stands in front of the names of layers and parameters.</summary>
    [Stored] string _stateLayerCustomId = "";
    [Stored] bool _disableUnboundProgress;
    [Stored] bool _deactivateProgressBarOnDisable;
    [Stored(Optional = true)] ProgressBarWidget? _helpProgress;
    [Stored(Optional = true)] TextLocalizer? _jobName;

    /// <summary>What it takes to have one more place for such jobs.</summary>
    [Stored(Optional = true)] TextLocalizer? _jobLockedLabel;
    [Stored(Optional = true)] JobLocaleSettings? _jobLocaleSettings;
    [Stored] bool _setDetailsWhenUnbound = true;
    [Stored] JobType _unboundJobType;

    JobAnimatorInfo _jobAnimatorInfo;
    BarAnimatorInfo _barAnimatorInfo;
    ResourceCostData? _costData;
    LocaleTextContext? _jobTypeNameContext;
    LocaleTextContext? _jobTypeLockedContext;
    int _jobSlotsOwnedCount;

    protected override void OnEnabled()
    {
        _jobAnimatorInfo = new JobAnimatorInfo(_animator, _stateLayerCustomId);
        _barAnimatorInfo = new BarAnimatorInfo(_animator, _stateLayerCustomId);
        if (m_context != null)
            SwitchLayersOn();
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        if (_deactivateProgressBarOnDisable && _helpProgress != null)
            _helpProgress.SceneObject.SetActive(false);
    }

    /// <summary>What kind of job the free place is for.</summary>
    public void SetUnboundJobType(JobType jobType) => _unboundJobType = jobType;

    /// <summary>Shows the free place.</summary>
    public void ClearJobDetails()
    {
        if (_jobLocaleSettings != null)
        {
            _jobLocaleSettings.GetJobTypeName(_unboundJobType, ref _jobTypeNameContext);
            if (_jobName != null)
                _jobName.SetContext(_jobTypeNameContext);
            ShowLockedLabel(_unboundJobType);
        }

        _jobAnimatorInfo.State = JobState.Inactive;
        _jobAnimatorInfo.Type = _unboundJobType;
        _jobAnimatorInfo.IsFree = true;
        _jobAnimatorInfo.AllowSpeedup = true;
        _jobAnimatorInfo.EnableHelp = false;
        _jobAnimatorInfo.HasHelp = false;
        _jobAnimatorInfo.AllowHelp = false;
        _jobAnimatorInfo.SetJobTierAnimatorParameter = 0;
        _barAnimatorInfo.Progress = 0;
    }

    protected override void OnDidBindContext()
    {
        _jobSlotsOwnedCount = SlotManager.Instance.GetWorkerSlotOfJobTypeCount(m_context.Type, EntityType.Player);
        Bind(_progressBar, DataProvider, m_context);
        Bind(_timerWidget, DataProvider, m_context);
        Bind(_helpProgress, this, m_context.HelpProgress);

        // When the game starts, a job may have come before the ship that it is about.
        if (m_context is Job { IdRefs: null } unnamed)
            OrvexApp.Service<JobService>().SetJobIdRefs(unnamed);
        if (m_context is Job { IdRefs: { } names } job)
            ShowNames(job, names);
        else
            ClearJobDetails();

        _costData = m_context.GetInstantCost();
        SwitchLayersOn();
    }

    protected override void OnAboutToReleaseContext()
    {
        Release(_progressBar);
        Release(_timerWidget);
        Release(_helpProgress);
        _jobAnimatorInfo.Enabled = false;
        if (_disableUnboundProgress)
            _barAnimatorInfo.SetLayerWeight(LerpingSettings.LayerIndex.Progress, 0);
        ClearJobDetails();
    }

    protected override void SetWidgetData()
    {
        _costData = m_context.GetInstantCost();
        _jobAnimatorInfo.State = m_context.State;
        _jobAnimatorInfo.Type = m_context.Type;
        _jobAnimatorInfo.IsFree = ResourcesUtilities.IsNullOrFree(_costData);
        _jobAnimatorInfo.AllowSpeedup = m_context.CanSpeedupJob;
        _jobAnimatorInfo.AllowHelp = m_context.State == JobState.Active && m_context.IsHelpAllowed;
        _jobAnimatorInfo.HasHelp = m_context.IsHelpRequested;
        _barAnimatorInfo.Progress = (float)m_context.NormalizedValue;
        if (_helpProgress != null)
            _helpProgress.RefreshAppearance();
    }

    protected override void ClearWidgetData()
    {
        if (_setDetailsWhenUnbound || m_context != null)
            ClearJobDetails();
    }

    void ShowNames(Job job, IdRefs names)
    {
        _unboundJobType = job.Type;
        if (_jobLocaleSettings == null)
            return;

        if (_jobName != null && _jobLocaleSettings.GetJobLocaleTextContext(job.Type) is { } name)
            _jobName.SetContext(new LocaleTextContext(name) { IdentifierParameters = [names.LocaId] });
        ShowLockedLabel(job.Type);
    }

    void ShowLockedLabel(JobType type)
    {
        if (_jobLockedLabel == null)
            return;

        _jobLocaleSettings!.GetJobTypeLocked(type, ref _jobTypeLockedContext);
        _jobTypeLockedContext!.TextParameters = [_jobSlotsOwnedCount + 1];
        _jobLockedLabel.SetContext(_jobTypeLockedContext);
    }

    void SwitchLayersOn()
    {
        _barAnimatorInfo.SetLayerWeight(LerpingSettings.LayerIndex.Progress, 1);
        _jobAnimatorInfo.Enabled = true;
        _jobAnimatorInfo.EnableHelp = true;
        _jobAnimatorInfo.HasHelp = false;
        _jobAnimatorInfo.AllowHelp = false;
        _jobAnimatorInfo.SetJobTierAnimatorParameter = m_context.Tier;
    }

    static void Bind(Widget? widget, IDataContextProvider? provider, object? context)
    {
        if (widget == null)
            return;
        if (context == null)
            widget.ReleaseDataContext();
        else
            widget.BindDataContext(provider, context);
        widget.RefreshAppearance();
    }

    static void Release(Widget? widget)
    {
        if (widget != null)
            widget.ReleaseDataContext();
    }
}
