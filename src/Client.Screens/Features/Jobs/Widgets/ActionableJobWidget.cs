namespace Vantro.Orvex.Actions;

/// <summary>An action, and the job that it runs.</summary>
public class ActionableJobWidget : ActionWidget, IMutableSettingHolder<ActionLocaleSetting>, IMutableSettingHolder<ActionKeybindSetting>
{
    [Stored] ActionElementWidget _actionWidget;
    [Stored] JobWidgetReborn _jobWidget;
    [Stored(Optional = true)] JobWidget? _legacyJobWidget;

    IJob? _jobData;

    public ActionElementWidget ActionGroupElement => _actionWidget;
    public JobWidgetReborn JobWidgetReborn => _jobWidget;

    /// <summary>Null unless the action is running.</summary>
    public IJob? JobData => _jobData;

    ActionLocaleSetting? IMutableSettingHolder<ActionLocaleSetting>.Settings
    {
        get => _actionWidget.LocaleSettings;
        set
        {
            _actionWidget.LocaleSettings = value;
        }
    }

    ActionKeybindSetting? IMutableSettingHolder<ActionKeybindSetting>.Settings
    {
        get => (_actionWidget as IMutableSettingHolder<ActionKeybindSetting>)?.Settings;
        set
        {
            if (_actionWidget is IMutableSettingHolder<ActionKeybindSetting> holder)
                holder.Settings = value;
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _actionWidget.Enabled = true;
    }

    protected override void OnDisabled() => _actionWidget.Enabled = false;

    protected override void OnDidBindContext()
    {
        _actionWidget.BindDataContext(DataProvider, m_context);
        FollowJob();
    }

    protected override void OnAboutToReleaseContext()
    {
        _actionWidget.ReleaseDataContext();
        ShowJob(null);
    }

    protected override void SetWidgetData()
    {
        _actionWidget.RefreshAppearance();
        _jobWidget.RefreshAppearance();
        if (_legacyJobWidget != null)
            _legacyJobWidget.RefreshAppearance();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        // Whoever heard of the change before may have closed the screen.
        if (m_context == null)
            return;
        if ((dirtyFlags & (m_context.RemapReactiveFlag(ActionDataReactiveFlags.ActionStatus) | m_context.RemapReactiveFlag(ActionDataReactiveFlags.JobStatus))) != 0)
            FollowJob();
        base.HandleReactiveInt(dirtyFlags);
    }

    void FollowJob() => ShowJob(m_context.GetActionJob(_actionWidget.ActionType));

    void ShowJob(IJob? job)
    {
        _jobData = job;
        Show(_jobWidget, job);
        Show(_legacyJobWidget, job);
    }

    void Show(Widget? widget, IJob? job)
    {
        if (widget == null)
            return;
        if (job != null)
            widget.BindDataContext(DataProvider, job);
        else
            widget.ReleaseDataContext();
    }
}
