using System;
using System.Collections.Generic;
using Priority = Vantro.Orvex.Missions.MissionNotificationPriority;

namespace Vantro.Orvex.HUD;

/// <summary>One notice: what there is to do or to collect, how far it has got, and the button for it.</summary>
public class MissionsNotificationPopoutWidget : Widget<MissionsNotificationPopoutDataContext>, IActionHandler, IDataContextProvider
{
    static readonly int _stateParameter = NameHash.Of("State");
    static readonly int _completeParameter = NameHash.Of("Completed");
    static readonly int _paidParameter = NameHash.Of("Paid");

    /// <summary>Shown by the animator.</summary>
    enum PopoutState
    {
        Hint, Progress, Finished, HintNoButton
    }

    [Stored] MissionActionGroup _actionGroup;
    [Stored] TextLocalizer _missionActionText;

    /// <summary>Whose objective it is.</summary>
    [Stored] TextLocalizer _missionTitle;

    /// <summary>Who wants it done.</summary>
    [Stored] ImageSelector _missionGiver;
    [Stored] SimpleProgressBarWidget _missionProgress;
    [Stored] VisibilityController _popoutAnimation;
    [Stored] Animator _animator;
    [Stored] MissionsLocaleSettings _localeSettings;
    [Stored] SemaphoreButtonListener _actionButtonSemaphore;

    readonly MinedProgress _dug = new();

    /// <summary>The prizes fly: a tick stands in place of the button until the notice goes.</summary>
    public void ShowAsPaid() => _animator.SetBoolSafe(_paidParameter, true);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        Handler?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Unsupported;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Request(type, handler => handler.RequestAction(target, type, index, behaviourMask, callback));

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Request(type, handler => handler.RequestAction(target, type, index, costs, behaviourMask, callback));

    protected override void OnDidBindContext()
    {
        _actionButtonSemaphore.Interactable = true;
        _animator.SetBoolSafe(_paidParameter, false);
        FollowProgress();
        Hear(ref JobEvents.UserJobsUpdatedEvent, OnJobsUpdated);
    }

    protected override void OnAboutToReleaseContext()
    {
        _missionProgress.ReleaseDataContext();
        _actionGroup.ReleaseDataContext();
    }

    protected override void OnUpdate()
    {
        if (_missionProgress.Context == _dug)
            _dug.Update();
    }

    protected override void SetWidgetData()
    {
        if (m_context.MissionData is not { } mission)
            return;

        if (!ShowText(mission))
        {
            Debug.LogErrorFormat("Notification with priority::{0} has no ObjectiveData - closing popout", m_context.CategoryPriority);
            _popoutAnimation.Hide();
            return;
        }

        ShowMission(mission);
        ShowProgress();
        _actionGroup.BindDataContext(this, mission);
        ClearBreadcrumb(mission.Id);
    }

    IActionHandler? Handler => DataProvider as IActionHandler;

    /// <summary>What is being built for a goal tells more than how many steps were done before.</summary>
    void FollowProgress()
    {
        _missionProgress.ReleaseDataContext();
        if (m_context.ObjectiveData is { } objective && (MissionManager.WorkFor(objective) ?? (MinedProgress.IsFor(objective) ? _dug.Of(objective) : objective.Progress)) is { } progress)
            _missionProgress.BindDataContext(DataProvider, progress);
    }

    void OnJobsUpdated()
    {
        FollowProgress();
        ShowProgress();
    }

    void ShowProgress()
    {
        _missionProgress.RefreshAppearance();
        _animator.SetIntegerSafe(_stateParameter, (int)(m_context.CategoryPriority switch
        {
            Priority.Announcement => PopoutState.Hint,
            Priority.MissionComplete => PopoutState.Finished,
            Priority.ObjectiveStarted when m_context.ObjectiveData!.Type == ObjectiveType.AssignOfficerToDrydock => PopoutState.HintNoButton,
            Priority.ObjectiveStarted when _missionProgress.Context is not { MaxValue: > 1 } => PopoutState.Hint,
            _ => PopoutState.Progress
        }));
    }

    /// <returns>False without an objective, where the notice is about one.</returns>
    bool ShowText(IMission mission)
    {
        LocaleTextContext? text = null, narrative = null;
        if (m_context.CategoryPriority == Priority.Announcement && mission.Type is MissionType.DailyMilestone or MissionType.DailyGoal)
        {
            _missionActionText.SetContext(HasPrize(mission) ? _localeSettings.MissionDailyClaimRewardMessage
                : mission.ExpiryTimer is { IsAboutToExpire: true } ? _localeSettings.MissionDailyExpireMessage : _localeSettings.MissionNewDailyQuests);
            return true;
        }

        if (m_context.CategoryPriority is Priority.MissionComplete or Priority.Announcement)
        {
            if (_localeSettings.TryGetLocale(mission.Type, ref text, ref narrative))
                SetText(_missionActionText, text!, MissionsLocaleSettings.TextIdOf(mission));
            return true;
        }

        if (m_context.ObjectiveData is not { } objective)
            return false;
        if (_localeSettings.TryGetElementInfo(objective.ElementType, ObjectiveState.Active, ref text, ref narrative))
            SetText(_missionActionText, text!, objective.IdRefs.LocaStringId);
        return true;
    }

    /// <summary>The day itself or one of its goals.</summary>
    static bool HasPrize(IMission day) => day.IsClaimable || Hub.PipManager.GetPipCount(PipType.Dailies) > 0;

    void ShowMission(IMission mission)
    {
        LocaleTextContext? title = null;
        if (m_context.CategoryPriority == Priority.MissionComplete)
            _missionTitle.SetContext(mission.Type is MissionType.DailyGoal or MissionType.DailyMilestone ? _localeSettings.MissionDailyDone : _localeSettings.MissionDone);
        else if (_localeSettings.TryGetLocale(mission.Type, ref title))
            SetText(_missionTitle, title!, MissionsLocaleSettings.TextIdOf(mission));
        _missionGiver.SetIdentifierParams(_localeSettings.GiverOf(mission));
    }

    bool Request(ActionType type, Func<IActionHandler, bool> request)
    {
        if (Handler is not { } handler)
        {
            Debug.LogErrorFormat("provider::{0}", DataProvider);
            return false;
        }

        if (type == ActionType.Claim)
        {
            // Once: the gifts fly first, and the server is asked then.
            _actionButtonSemaphore.Interactable = false;
            _animator.SetTriggerSafe(_completeParameter);
        }

        return request(handler);
    }

    void ClearBreadcrumb(long missionId)
    {
        var isKnown = NewFlagsManager.Instance.ShowBreadcrumb(NewFlagType.Missions, missionId, out var isShown);
        if (isKnown && isShown)
            NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.Missions, missionId);
        if (!isKnown || isShown || m_context.CategoryPriority == Priority.MissionComplete)
            MissionManager.Instance.UpdatePipManager();
    }

    static void SetText(TextLocalizer label, LocaleTextContext text, string id) => label.SetContext(new LocaleTextContext(text) { IdentifierParameters = [id] });
}
