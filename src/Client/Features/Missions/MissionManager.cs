using System;
using System.Linq;
using Kept = Vantro.Engine.Preferences;

namespace Vantro.Orvex.Missions;

/// <summary>
/// Stands between the missions, which their service keeps, and the player: notices, words, badges, the list that the screens show, and what the
/// buttons do.
/// </summary>
public partial class MissionManager : MonoSingleton<MissionManager>
{
    const int LogGroup = (int)OrvexLogGroups.Missions;
    const long NoMission = -1;

    /// <summary>Until whoever speaks first is there. Else the station would be seen without them for a moment.</summary>
    const int FramesToSpeak = 5;

    [Stored] ActionLocaleDomainSettingsList _domainLocaleSettings;
    [Stored] GenericRewardContext _rewardContext;
    [Stored] MissionsLocaleSettings _missionsLocaleSettings;
    [Stored] MissionNotificationPreferences _notificationPreferences;

    CachedService<MissionsService> _missionServiceCache;
    IErrorMessageCreator? _activeMissionErrorMessageCreator;
    IErrorMessageCreator? _missionManagementErrorMessageCreator;

    /// <summary>Dialogues of missions have the screen to themselves.</summary>
    public static bool MissionsViewActive { get; private set; }

    /// <summary>False keeps everybody silent.</summary>
    public static bool ConsoleDialoguesEnabled { get; set; } = true;

    /// <summary>What the actions of objectives are called.</summary>
    public ActionLocaleDomainSettingsList? DomainLocaleSettings => _domainLocaleSettings;


    /// <summary>Null before the login has connected the game's server.</summary>
    MissionsService? Service => _missionServiceCache.Service;
    static GameWorldManager World => GameWorldManager.Instance;
    static TournamentManager Tournaments => TournamentManager.Instance;
    static GSServiceRegistry Services => App.Services;
    static SectionManager Sections => Hub.SectionManager;
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;
    static UIManager Popups => UIManager.Instance;
    static NewFlagsManager NewFlags => NewFlagsManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;
    static ErrorDialogManager Errors => Hub.ErrorDialogMan;
    static DeploymentManager Deployments => DeploymentManager.Instance;
    static OrvexApp App => Hub.App;

    protected override void Initialize()
    {
        App.ActionHandlerRegistry.RegisterHandler(Domain.Missions, this);
        ReadPreferences();
    }

    protected override void OnUpdate()
    {
        _rewardContext.DirtyFlagsObservable.TriggerReactiveEvent();

        Homecoming.Update(IsMissionDialogueSection());
        KeepTurn();
        LookBeforeListening();
        // What had to wait may not have to any more, also without a new section: a link was followed, or a dialogue couldn't be shown.
        TryDialogueDequeue();
        if (_pendingNotifications.Count > 0)
            TryProcessNextNotification();
    }

    /// <summary>Notices come again with the next session.</summary>
    protected override void OnApplicationPrepareReload() => _pendingNotifications.Clear();

    protected override void OnQuit()
    {
        base.OnQuit();
        UnregisterEvents();
        (Gestures.IsBlocked, MissionsViewActive) = (false, false);
    }

    protected override void Listen()
    {
        Sections.OnEnterSection += OnEnterSection;
        GameEvents.UI_DIALOGUE_OUTRO_FINISHED.Subscribe(OutroFinished);
        LifecycleManagerEvents.GameSessionStartedEvent += GameSessionStartedEvent;
        CloudSaveModule.CloudFileLoadedEvent += CloudSaveModuleOnCloudFileLoadedEventHandler;
        PersistentPrefsManager.InitialisedEvent += ReadPreferences;
        MissionEvents.MissionStartedEvent += OnMissionStarted;
        MissionEvents.MissionAcceptedEvent += OnMissionAccepted;
        MissionEvents.MissionCompletedEvent += OnMissionComplete;
        MissionEvents.ObjectiveStartedEvent += OnObjectiveStarted;
        MissionEvents.FirstSyncObjectiveStartedEvent += OnFirstSyncObjectiveStarted;
        MissionEvents.ObjectiveCompletedEvent += OnObjectiveComplete;
        MissionEvents.ObjectiveProgressEvent += OnObjectiveProgress;
        MissionEvents.MissionExpiredEvent += OnMissionExpired;
        MissionEvents.MissionRewardCollectedEvent += OnMissionRewardCollected;
        NotificationManager.OnShowUINotification += OnShowUINotification;
        OnMissionCompleteFail = OnMissionCompleteFail - OnCompleteMissionFailed + OnCompleteMissionFailed;
        SceneTransitionManagerEvents.PostHideStreamingLoadingScreenEvent += PostHideloadingScreen;
        GameWorldEvents.GalaxyUpdatedEvent += GalaxyUpdatedEventHandler;
        RegisterDailies();
        AddErrorMessages(ref _activeMissionErrorMessageCreator, static () => new ActiveMissionErrorMessageCreator());
        AddErrorMessages(ref _missionManagementErrorMessageCreator, static () => new MissionManagementErrorMessageCreator());
    }

    void UnregisterEvents()
    {
        GameEvents.UI_DIALOGUE_OUTRO_FINISHED.Unsubscribe(OutroFinished);

        OnMissionCompleteFail -= OnCompleteMissionFailed;
        RemoveErrorMessages(ref _activeMissionErrorMessageCreator);
        RemoveErrorMessages(ref _missionManagementErrorMessageCreator);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
        {
            if (IsNewPlace(status.CurrentSection))
            {
                _looksUntil = Clock.UnscaledTime + FirstSight;
                Kept.SetInt(KeyFor(status.CurrentSection), 1);
            }

            if (!_allowedSections.Contains(status.CurrentSection))
                _wayAfterTalk = null;
            TryDialogueDequeue();
            if (status.PreviousSection == SectionID.Login && IsSpeaking)
                Screen.KeepPicture(FramesToSpeak);
            UpdatePipManager();
        }

        return CheckFeedback.Ok;
    }

    /// <summary>The loading screen has freed the touches; whoever speaks keeps them.</summary>
    void PostHideloadingScreen(SceneChangeRequest request)
    {
        if (MissionDialogueActive)
            Engine.Input.Gestures.IsBlocked = true;
    }

    void GameSessionStartedEvent()
    {
        // Joins again, and so hears it last: the next talk begins with the end of one, and music that ends with a talk would end with the new one.
        GameEvents.UI_DIALOGUE_OUTRO_FINISHED.Subscribe(OutroFinished);
        Homecoming.Begin(isToBeAnswered: Active.Any(static mission => mission is { IsComplete: false, ActiveObjective: { IsDilemmaOutcome: true, Type: ObjectiveType.DummyObjective } }));
        Service?.ForceFiringEvents();
        TakeUpUnsaid();
        TryProcessNextNotification();
        CheckForPendingDilemma();
        UpdatePipManager();
        if (!_firstSyncMissionsProcessed)
            ProcessMissions();
    }

    static void AddErrorMessages(ref IErrorMessageCreator? creator, Func<IErrorMessageCreator> make)
    {
        if (creator == null)
            Errors.AddErrorMessageCreator(creator = make());
    }

    static void RemoveErrorMessages(ref IErrorMessageCreator? creator)
    {
        if (creator != null)
            Errors.RemoveErrorHandler(creator);
        creator = null;
    }
}
