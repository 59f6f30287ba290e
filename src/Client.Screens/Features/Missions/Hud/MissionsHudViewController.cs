using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Notice = Vantro.Orvex.HUD.MissionsNotificationPopoutDataContext;
using Priority = Vantro.Orvex.Missions.MissionNotificationPriority;

namespace Vantro.Orvex.HUD;

/// <summary>
/// The player's next goal, and what has just happened to the missions: one notice at a time. A goal stays until it is done, and makes room for news
/// meanwhile. The button above it leads to all missions, and tells how far the others have got.
/// </summary>
public class MissionsHudViewController : ViewController<MissionsHudDataContext>, IDataContextProvider, IMissionNotificationHandler, IActionHandler
{
    const long None = -1;

    /// <summary>So many fit beside each other.</summary>
    const int MostPrizes = 8;

    /// <summary>How much longer a button waits for its first press that turns a fleet back on its way.</summary>
    const float Care = 3;

    [Stored] Button _missionsButton;
    [Stored] Button _achievementsButton;
    [Stored] Button _challengesButton;

    /// <summary>Seconds for which the notice stays.</summary>
    [Stored] float _timeToShowPopout = 6;

    /// <inheritdoc cref="_timeToShowPopout"/>
    [Stored] float _timeToShowCompletePopout = 8;
    [Stored] VisibilityController _notificationVisibilityController;
    [Stored] MissionsNotificationPopoutWidget _notificationController;
    [Stored] FlyByRewardsController _rewardsController = new();

    /// <summary>For what a screen of its own has shown before.</summary>
    [Stored] FlyByRewardsController _prizesController = new();
    [Stored] SteadyNews _steady;
    [Stored] MissionsAsideWidget _aside;

    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);
    Routine? _hiding;
    bool _takesNotices;

    /// <summary>Something newer waits until the player's hand is elsewhere.</summary>
    bool _hasPutOff;

    /// <summary>What the button does that the player sees; null without one.</summary>
    (long Mission, long Target, ActionType Type)? _order;
    long _requestedActionFleetId = None;
    ActionType _currentRequestedActionType = ActionType.Invalid;

    /// <summary>What is on the screen; null for nothing.</summary>
    Notice? Shown
    {
        get => m_context?.PopoutData;
        set
        {
            if (m_context != null)
                m_context.PopoutData = value;
        }
    }

    static MissionManager Missions => MissionManager.Instance;
    static ChallengeManager Challenges => ChallengeManager.Instance;

    /// <summary>Whether what is shown stays. Whoever is led is to press what the lesson shows, wherever the mouse rests.</summary>
    bool IsAtHand => TutorialManager.IsBlockingInput ? _steady.IsAimedAt : _steady.IsAtHand;

    static bool IsPlaceForMissions => SectionSceneChangeController.IsNavigationSection(Sections.CurrentSection) || SectionSceneChangeController.IsStarbaseSection(Sections.CurrentSection);

    protected override void OnCreated()
    {
        base.OnCreated();
        PrizeFlight.Forget();
        _missionsButton.Clicked.Add(() => Sections.WhenThere(OnMissionsClicked));
        _achievementsButton.Clicked.Add(static () => Sections.WhenThere(OnAchievementsClicked));
        _challengesButton.Clicked.Add(() => Sections.WhenThere(Challenges.GoToRelevantChallengeSection, _challengesButton));
        m_canvasController.DidShowEvent += OnDidShow;
    }

    protected override void OnEnabled()
    {
        Hear(ref MissionEvents.ObjectiveCompletedEvent, OnObjectiveCompleted);
        Hear(ref MissionEvents.MissionArchivedEvent, OnMissionArchived);
        Hear(ref MissionEvents.StepStartedEvent, OnLessonGoesOn);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnCourseResponse);
        Hear(ref TournamentStaticEvents.OnTournamentStateChangedEvent, OnTournamentStateChanged);
        ShowWays();
    }

    protected override void OnDidBindCanvasContext()
    {
        if (Shown is { MissionData: not null } shown)
            ShowPopout(shown);
    }

    protected override void AboutToShow()
    {
        ShowWays();

        // A widget that comes with its notice only shows how it looks.
        _takesNotices = Shown == null;
        if (_takesNotices)
            Missions.RegisterHandler(this);
    }

    protected override void AboutToHide()
    {
        if (!_takesNotices)
            return;
        _takesNotices = false;
        ForceNotificationToHide(false);
        Missions.UnregisterHandler(this);
    }

    protected override void OnUpdate()
    {
        if (Missions.MissionDialogueActive)
        {
            _steady.TakePresses();
            if (Shown != null)
                ForceNotificationToHide(true);
        }
        else if (Shown is { MissionData: { } mission } shown && !_steady.IsAimedAt && (shown.CategoryPriority == Priority.MissionComplete ? Missions.IsTalkDue && !ParentObjectViewerLoadAndShow.IsOpen || Missions.IsToBeIntroduced(shown)
            : Missions.IsToSpeakOf(mission)))
        {
            // Nobody is asked to collect, or for the next step, just where somebody is about to talk: the press would go to the talk.
            _steady.TakeLatePresses();
            ForceNotificationToHide(true);
        }
        else if (_hasPutOff && !IsAtHand)
        {
            _hasPutOff = false;
            Missions.TryProcessNextNotification();
        }

        // The mission may have got on under its notice.
        if (Shown != null)
            GuardButton(Shown);
    }

    public bool ProcessNotification(Notice notification)
    {
        var before = Shown;
        if (m_context != null && IsAside(notification))
        {
            _aside.Present(this, notification);
            // What keeps the place may not have it yet.
            _hasPutOff |= before == null;
            return true;
        }

        if (before != null && (before.MissionData?.Id == notification.MissionData?.Id ? _steady.IsAimedAt : IsAtHand))
        {
            _hasPutOff = true;
            return false;
        }

        // News of the day only fill the place until there is something to do.
        var givesWay = before != null && IsNewsOfDay(before) && notification.IsPersistent;
        if (m_context == null || notification.MissionData is not { Type: not MissionType.Challenge } mission || MissionManager.HasToWait(mission)
            || !givesWay && before?.MissionData is { } current && !MissionManager.HasToWait(current)
            && Missions.TurnOf(notification).CompareTo(Missions.TurnOf(before)) >= 0)
            return false;

        Shown = notification;
        GuardButton(notification);
        if (before is { IsPersistent: true })
            Missions.ReturnNotificationToQueue(before);
        else if (givesWay)
            _aside.Present(this, before!);
        ShowPopout(notification);
        StopRoutine(_hiding);
        _hiding = notification.IsPersistent && !MissionManager.IsPayBesideStory(notification) ? null
            : StartRoutine(HideLater(notification.CategoryPriority == Priority.MissionComplete ? _timeToShowCompletePopout : _timeToShowPopout));
        return true;
    }

    public void HideNotificationIfMatchingPredicate(Func<Notice, bool> predicate)
    {
        if (Shown is { MissionData: not null } shown && predicate(shown))
            NotificationDismissed(false);
    }

    public void ForceNotificationToHide(bool forceReturnToQueue)
    {
        var shown = Shown;
        HidePopout(instant: true);
        if (shown is { MissionData: not null } && (forceReturnToQueue || shown.IsPersistent))
            Missions.ReturnNotificationToQueue(shown);
    }

    /// <summary>The player is done with it.</summary>
    /// <param name="forceHide">Lets nothing follow yet.</param>
    public void NotificationDismissed(bool forceHide)
    {
        Shown = null;
        if (!forceHide && Missions.TryProcessNextNotification())
            return;
        _steady.TakeLatePresses();
        HidePopout(instant: false);
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        Missions.GetGenericActionStatus(target, type, behaviourMask);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is IMission mission && type == ActionType.Claim && MissionActionHelper.CanFly(mission, RewardTypes.All, ref _filteredRewards))
        {
            // Other screens have a button for it, too.
            SemaphoreManager.RaiseSemaphore(target.GetCategoryHash(type), target.Id);
            var asked = Shown;
            _notificationController.ShowAsPaid();
            _rewardsController.SpawnRewards(_filteredRewards, () =>
                Ask(asked, type, () => Missions.RequestAction(target, type, index, behaviourMask & ~ActionBehaviour.RequestConfirmation, callback)));
            return false;
        }

        return Ask(Shown, type, () => Missions.RequestAction(target, type, index, behaviourMask, callback));
    }

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Ask(Shown, type, () => Missions.RequestAction(target, type, index, costs, behaviourMask, callback));

    /// <summary>Whether news are told above the notice. What the player is to do or to collect keeps its place while another mission gets on: the press may be on its way.</summary>
    bool IsAside(Notice news) => news.MissionData is { Type: not MissionType.Challenge } mission && (news.CategoryPriority == Priority.ObjectiveProgress || IsNewsOfDay(news)) && !MissionManager.HasToWait(mission)
        && (Shown is { IsPersistent: true, MissionData: { } shown } ? shown.Id != mission.Id : Shown == null && Missions.HasLastingNotice(mission.Id));

    /// <summary>Whether the news are about a day, whose list is always at hand above the notice.</summary>
    static bool IsNewsOfDay(Notice news) => news is { CategoryPriority: Priority.Announcement, MissionData.Type: MissionType.DailyGoal or MissionType.DailyMilestone };

    /// <summary>Whoever has aimed at what the button did before presses nothing, also where the place was empty for a moment. The next way of the same mission does no harm.</summary>
    void GuardButton(Notice notice)
    {
        (long Mission, long Target, ActionType Type)? order = notice.MissionData is { } mission && mission.TryGetMainActionTarget(out var target, out var type) ? (mission.Id, target.Id, type) : null;
        if (order == _order)
            return;
        if (_steady.TakesPresses || _order is { } before && !(order is { } next && next.Mission == before.Mission && OnlyLeads(before.Type) && OnlyLeads(next.Type)))
            _steady.TakeLatePresses(order?.Type == ActionType.Recall && Missions.TurnsFleetBack(notice.MissionData!) ? Care : 1);
        _order = order;

        static bool OnlyLeads(ActionType type) => type == ActionType.View || type == ActionType.Attack || type == ActionType.Harvest;
    }

    /// <param name="asked">The notice whose button was pressed. Another one may have taken its place while the prizes flew.</param>
    bool Ask(Notice? asked, ActionType type, Func<bool> request)
    {
        GeneratedEvents.GeneratedGameEvents.GameEvents.UI_MISSIONS_QUICK_ACTION_BUTTON.Post();
        (_requestedActionFleetId, _currentRequestedActionType) = (FleetsManager.Instance.GetSelectedFleetID(), type);
        if (!request())
            return false;

        // A goal is still one after the way to it was shown.
        if (Shown == asked && asked is not { IsPersistent: true, CategoryPriority: Priority.ObjectiveStarted })
            NotificationDismissed(false);
        return true;
    }

    void ShowPopout(Notice notification)
    {
        _notificationController.ReleaseDataContext();
        _notificationController.BindDataContext(this, notification);
        _notificationVisibilityController.Show();
        _notificationController.RefreshAppearance();
    }

    IEnumerator HideLater(float seconds)
    {
        yield return seconds;
        // The notice may be what the player is to tap. News aren't: the next tap comes after them. Pay that waits to be collected leaves only where there is something to do, and where
        // the number at the button above goes on telling of it.
        while (Shown is { IsPersistent: true } && (!Missions.HasGoalWaiting || TutorialManager.HidesBadges) || _steady.IsBeingRead || IsAtHand || TutorialManager.IsBlockingInput && Shown is not { CategoryPriority: Priority.Announcement })
            yield return null;
        _hiding = null;
        NotificationDismissed(false);
    }

    void HidePopout(bool instant)
    {
        StopRoutine(_hiding);
        (_hiding, Shown, _order) = (null, null, null);
        _notificationVisibilityController.Hide(instant);
        _notificationController.ReleaseDataContext();
    }

    void OnLessonGoesOn(IMission mission, ActionFlow step) => Missions.TryProcessNextNotification();

    void OnDidShow(IVisibilityHandler screen, object? context)
    {
        Missions.TryProcessNextNotification();
        LetPrizesFly();
    }

    /// <summary>The places to which they fly are there by now, too.</summary>
    void LetPrizesFly()
    {
        InventoryItem.GetItemsExcludingFilter(PrizeFlight.Begin(), ShowInInventoryRule.Hidden, ref _filteredRewards);
        if (_filteredRewards.Count > 0)
            _prizesController.SpawnRewards([.. _filteredRewards.Take(MostPrizes)], null);
    }

    void OnObjectiveCompleted(IMission mission, IMissionObjective objective)
    {
        if (Shown is { ObjectiveData: { } shown } notice && notice.MissionData?.Id == mission.Id && shown.Id == objective.Id)
            NotificationDismissed(false);
    }

    /// <summary>A goal of the day is an event, and a mission with one objective.</summary>
    void OnTournamentStateChanged(ITournament tournament)
    {
        if (tournament is IMission { State: MissionState.ObjectivesComplete, ActiveObjective: { } goal } daily
            && (tournament.Category == EventCategories.Dailygoals || tournament.Category == EventCategories.Dailymilestone))
            OnObjectiveCompleted(daily, goal);
    }

    /// <summary>Achievements are for whoever isn't led any more, and has some left; ladders begin at a level.</summary>
    void ShowWays()
    {
        var level = LocalPlayer.Level;
        _achievementsButton.SceneObject.SetActive(TutorialManager.IsTutorialCompleted() && TournamentManager.Instance.GetAchievementsConfig()?.MaxLevel >= level);
        _challengesButton.SceneObject.SetActive(!Challenges.IsToAFeatureDisabled() && level >= Challenges.MinimumLevelRequired);
    }

    void OnMissionArchived(IMission mission)
    {
        if (Shown?.MissionData?.Id == mission.Id)
            NotificationDismissed(false);
    }

    /// <summary>The order that the notice has led to is on its way.</summary>
    void OnCourseResponse(long fleetId, bool isSuccessful, bool isRecall)
    {
        if (fleetId != _requestedActionFleetId)
            return;

        var type = _currentRequestedActionType;
        (_requestedActionFleetId, _currentRequestedActionType) = (None, ActionType.Invalid);
        if (isSuccessful && Shown is { IsPersistent: false } && (type == ActionType.Attack || type == ActionType.Move || type == ActionType.Recall && isRecall))
            NotificationDismissed(false);
    }

    static void OnAchievementsClicked()
    {
        AnalyticsSystem.PostTap("MissionsHUDViewController", "", "AchievementsButton");
        SectionID.Achievement_List_Buckets.Enter();
    }

    void OnMissionsClicked()
    {
        if (!IsPlaceForMissions)
            return;

        var missions = Missions;
        GeneratedEvents.GeneratedGameEvents.GameEvents.UI_Missions_SelectMissionsIcon.Post();
        AnalyticsSystem.PostTap("MissionsHUDViewController", "", "MissionsButton");
        if (missions.LastMissionListSectionID == SectionID.Achievement_List_Events)
            missions.LastMissionListSectionID = SectionID.Missions_AvailableList;

        if (_aside.News is { } news && IsNewsOfDay(news) && missions.TryGetSectionMeta(MissionListView.Daily, NodeAddress.InvalidAddress, out var day))
        {
            SectionID.Missions_DailyGoals.Enter(day);
            return;
        }

        // Whoever is shown a mission wants to read about that one.
        var section = Shown?.MissionData != null ? SectionID.Missions_AcceptedList : missions.LastMissionListSectionID;
        if (!missions.TryGetSectionMeta(missions.GetMissionListViewBySectionID(section), NodeAddress.InvalidAddress, out var meta))
            return;
        if (meta!.View == MissionListView.Accepted)
            meta.SelectedId = Shown?.MissionData?.Id ?? MissionsSectionMeta.NoMission;
        section.Enter(meta);
    }
}
