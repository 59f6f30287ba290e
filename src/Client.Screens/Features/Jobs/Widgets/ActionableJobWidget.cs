using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Actions;

/// <summary>An action, and the job that it runs.</summary>
public class ActionableJobWidget : ActionWidget, IMutableSettingHolder<ActionLocaleSetting>, IMutableSettingHolder<ActionKeybindSetting>
{
    [Stored(Optional = true)] ActionElementWidget? _actionWidget;
    [Stored(Optional = true)] JobWidgetReborn? _jobWidget;
    [Stored(Optional = true)] JobWidget? _legacyJobWidget;

    IJob? _jobData;

    public ActionElementWidget? ActionGroupElement => _actionWidget;
    public JobWidgetReborn? JobWidgetReborn => _jobWidget;

    /// <summary>Null unless the action is running.</summary>
    public IJob? JobData => _jobData;

    ActionLocaleSetting? IMutableSettingHolder<ActionLocaleSetting>.Settings
    {
        get => _actionWidget == null ? null : _actionWidget.LocaleSettings;
        set
        {
            if (_actionWidget != null)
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
        if (_actionWidget != null)
            _actionWidget.Enabled = true;
    }

    protected override void OnDisabled()
    {
        if (_actionWidget != null)
            _actionWidget.Enabled = false;
        base.OnDisabled();
    }

    protected override void OnDidBindContext()
    {
        if (_actionWidget != null)
            _actionWidget.BindDataContext(DataProvider, m_context);
        FollowJob();
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_actionWidget != null)
            _actionWidget.ReleaseDataContext();
        ShowJob(null);
    }

    protected override void SetWidgetData()
    {
        if (_actionWidget != null)
            _actionWidget.RefreshAppearance();
        if (_jobWidget != null)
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

    void FollowJob() => ShowJob(_actionWidget == null ? null : m_context.GetActionJob(_actionWidget.ActionType));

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
