using System;
using System.Runtime.CompilerServices;

namespace Vantro.Orvex.Alliances;

/// <summary>A row of the help screen, with the one thing that can be done about it.</summary>
public class AllianceHelpListWidget : Widget<AllianceHelpListWidgetContext>, IDataContextProvider
{
    static readonly int _askForHelp = NameHash.Of("AskForHelp");
    static readonly int _helpRequest = NameHash.Of("HelpRequest");

    [Stored] TextLocalizer _position;
    [Stored] TextLocalizer _taskName;
    [Stored] TextLocalizer _requesterName;
    [Stored] TextLocalizer _helpersAmountText;
    [Stored] Widget _timeRemainingWidget;
    [Stored] GenericButtonWidget _actionButton;
    [Stored] SceneObject _doneIcon;
    [Stored] SceneObject _helpersObject;
    [Stored] Animator _animator;

    int Lock => RuntimeHelpers.GetHashCode(this);

    protected override void OnUpdate()
    {
        if (m_context != null)
            ShowButton();
    }

    protected override void OnDidBindContext()
    {
        _timeRemainingWidget.BindDataContext(this, m_context.TimeRemainingContext);
        _actionButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(Lock, 0);
        OnClick(_actionButton, OnActionButtonPressed);
    }

    protected override void OnAboutToReleaseContext() => _timeRemainingWidget.ReleaseDataContext();

    protected override void SetWidgetData()
    {
        var isOwn = m_context.HelpActionType == HelpAction.AskForHelp;
        _position.SetTextParameters(m_context.Position);
        _taskName.SetIdentifierParams((int)m_context.TaskType);
        _requesterName.SceneObject.SetActive(!isOwn);
        _requesterName.SetTextParameters(m_context.RequesterName);
        _doneIcon.SetActive(m_context.IsDone && !isOwn);
        _helpersObject.SetActive(m_context.IsDone && isOwn);
        _helpersAmountText.SetTextParameters(m_context.NumberOfHelpers, m_context.MaximumNumberOfHelpers);
        // The loud one helps everybody.
        _actionButton.OverrideAppearance(isOwn ? ButtonAppearanceType.Help : ButtonAppearanceType.Secondary);
        _actionButton.OverrideTextContext(new LocaleTextContext(isOwn ? "alliances_help_ask_for" : "alliances_help_speed_up", "alliances"));
        ShowButton();
        _timeRemainingWidget.RefreshAppearance();
        _animator.SetTrigger(isOwn ? _askForHelp : _helpRequest);
    }

    /// <summary>Nobody can help with what is done.</summary>
    void ShowButton() => _actionButton.SceneObject.SetActive(!m_context.IsDone && m_context.TimeRemainingContext.RemainingTime > TimeSpan.Zero);

    void OnActionButtonPressed()
    {
        if (DataProvider is not AllianceHelpViewController { CanvasContext: not null } screen)
            return;

        var waiting = ScreenManager.Await();
        if (m_context.HelpActionType == HelpAction.AskForHelp)
            AskForHelp(m_context, waiting);
        else
            SpeedUp(screen, m_context, waiting);
    }

    void AskForHelp(AllianceHelpListWidgetContext job, ScreenManager.Waiting waiting) => Hub.JobsManager.RequestHelpJob(job.JobID, new SemaphoreCallbackContainer<string>(_ =>
    {
        waiting.End();
        job.IsDone = true;
        if (m_context == job)
            RefreshAppearance();
    }, _ => waiting.End(), Lock, 0));

    void SpeedUp(AllianceHelpViewController screen, AllianceHelpListWidgetContext job, ScreenManager.Waiting waiting)
    {
        AllianceManager.Instance.SpeedupRequestedJob(job.JobID, new SemaphoreCallbackContainer<AllianceProfile>(_ =>
        {
            waiting.End();
            screen.UpdateRequestsCarousel();
        }, _ => screen.FetchAnew(waiting), Lock, 0));
        job.IsDone = true;
    }
}
