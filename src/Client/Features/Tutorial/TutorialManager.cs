using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Tutorial;

/// <summary>
/// Leads a new player by the hand. The steps come with the objectives of missions: each leads to a place, points at one thing, and ends when
/// that is tapped and its effect has really come. Whether the player has learned it all, the server says.
/// </summary>
public partial class TutorialManager : MonoSingleton<TutorialManager>
{
    /// <summary>What a step is about. The numbers travel.</summary>
    public enum StepTypes
    {
        Button, HUD, NPC, SystemItem, Galaxy, Module, SystemLocationMarker, EndMissionCollect, BlockUntilNextObjective, FocusOnPlayerShip
    }

    /// <summary>Why the next step doesn't begin yet.</summary>
    public enum WaitingType
    {
        None, SectionChange, DialogWait, ItemNotRegistered, EndMissionDialog, Slideshow, ItemNotYetVisible
    }

    /// <summary>The lock that a button raises until its request is answered.</summary>
    public sealed record AsynchronousData(int Category, long InstanceID)
    {
        public bool IsValid => Category != -1 || InstanceID != -1;
    }

    /// <summary>When a module is ready already, the steps between two others aren't needed.</summary>
    public class MutationStep
    {
        [Stored] public StepTypes StepType = StepTypes.Module;
        [Stored] public long ActionId;
        [Stored] public StepTypes TrimStart;
        [Stored] public bool StartInclusive;
        [Stored] public StepTypes TrimEnd;
        [Stored] public bool EndInclusive;
    }

    [Stored] TutorialMaskUILoader _loadAndShow;
    [Stored] List<long> _objectiveIdsToQuitOn = [464478217, 2044765947];
    [Stored] MutationStep[] _mutationSteps = [];
    [Stored] List<SectionID> _ignoredSectionIds = [];
    [Stored] TutorialMaskSettings _moduleMaskSettings;

    readonly List<TutorialComponentBase> _activeTutorialComponentList = new(20);
    CachedService<UserHistoryService> _userHistoryCached;
    CachedService<StarbaseService> _starbaseServiceCached;
    CachedService<FleetService> _fleetServiceCached;

    IMission? _currentMission;
    IMissionObjective? _currentTutorialObjective;
    TutorialComponentBase? _currentComponent;

    static bool _isActive;
    static bool _isBlockingInput;

    /// <summary>The player is no longer led, at least for now.</summary>
    public static HubEvent OnTutorialCompleted;

    public IReadOnlyList<SectionID> IgnoredSectionIDs => _ignoredSectionIds;
    public TutorialMaskSettings? ModuleMaskSettings => _moduleMaskSettings;
    static SectionManager Sections => Hub.SectionManager;
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;
    static MissionManager Missions => MissionManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;
    static AnalyticsSystem Analytics => Hub.AnalyticsSystem;
    static PipManager Pips => Hub.PipManager;
    static HUDManager Hud => Hub.HudManager;

    /// <summary>What the player is to tap.</summary>
    public SceneObject? TutorialTargetObject { get; private set; }

    /// <summary>Whether a mission that leads the player is under way. Most of that time the player is free: see <see cref="IsBlockingInput"/>.</summary>
    public static bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value)
                return;
            _isActive = value;
            if (!value)
                OnTutorialCompleted.Raise();
        }
    }

    /// <summary>Only the target can be tapped. Meanwhile there are no news, and no key leads away.</summary>
    public static bool IsBlockingInput
    {
        get => _isBlockingInput;
        set
        {
            _isBlockingInput = value;
            ShowBadges();
        }
    }

    /// <summary>Whether the player is told or shown something, or brought to it, and can't go anywhere else. Whoever has just come back is free.</summary>
    public static bool IsLeading =>
        IsActive && (IsBlockingInput || IsSomebodyTalking
        || !Missions.Homecoming.IsSettlingIn && Instance is { _nextTutorialStep: not null, _nextStepWaitReason: WaitingType.SectionChange or WaitingType.DialogWait } && !IsGiven(CurrentSection));

    /// <summary>Whether the player has learned it all. Before the login nobody knows.</summary>
    public static bool IsTutorialCompleted() => Initialized && Instance._userHistoryCached.Service?.HasPlayerCompletedFTUE() == true;

    public IMission? GetCurrentMission() => _currentMission;
    public IMissionObjective? GetCurrentObjective() => _currentTutorialObjective;
    public IReadOnlyList<ActionFlow>? GetCurrentObjectiveSteps() => _currentTutorialObjective?.TutorialData?.ActionsFlow;

    protected override void Initialize() => Hub.TutorialManager = this;

    protected override void OnUpdate()
    {
        if (_currentComponent == null)
            return;
        if (IsCovered(_currentComponent) != _hasSteppedBack)
            StepBack(!_hasSteppedBack);
        if (_currentComponent == null)
            return;
        if (!_hasSteppedBack && IsRefused(_currentComponent))
        {
            NoteUnattainable();
            LetGo();
            return;
        }

        // Things of the map move, and so does who looks at them.
        if (!_hasSteppedBack)
            _currentComponent.Tick(_currentComponent is Tutorial3dComponent);
    }

    protected override void OnQuit()
    {
        UnregisterEvents();
        Hub.TutorialManager = null;
        (_isActive, _isBlockingInput) = (false, false);
        base.OnQuit();
    }

    protected override void OnApplicationPrepareReload()
    {
        _activeTutorialComponentList.Clear();
        Forget();
        (_currentMission, IsActive, IsBlockingInput, _isSessionStarted) = (null, false, false, false);
    }

    public void RegisterTutorialObject(TutorialComponentBase target)
    {
        if (_activeTutorialComponentList.PlaceOf(target) < 0)
            _activeTutorialComponentList.Add(target);
        ReevaluateComponent(target);
    }

    /// <summary>What was to be tapped may have gone with a screen. It is shown again when it is back.</summary>
    public void DeregisterTutorialObject(TutorialComponentBase target)
    {
        _activeTutorialComponentList.TakeOut(target);
        if (target != _currentComponent || _currentTutorialStep is not { } step)
            return;

        After(2, () =>
        {
            if (_currentTutorialStep != step || _currentComponent != target || _asyncData != null || _activeTutorialComponentList.Contains(target))
                return;
            ReleaseTarget();
            _loadAndShow.Hide();
            Park(step, WaitingType.ItemNotRegistered, target.TutorialIdHashed);
            // The player may be there already to where it was to lead.
            GoOnBehind(step);
        });
    }

    /// <summary>The first one that has the id.</summary>
    public TutorialComponentBase? FindComponentByID(long id) => _activeTutorialComponentList.Find(target => target != null && target.TutorialIdHashed == id);

    /// <summary>The present objective is done.</summary>
    public void InstantCompleteObjective()
    {
        if (_currentMission != null)
            CompleteObjectiveOf(_currentMission);
    }

    static void CompleteObjectiveOf(IMission mission, Action? answered = null) =>
        Missions.CompleteActiveObjective(mission.Id, 0, new CallbackContainer<long>(_ => answered?.Invoke(), _ => answered?.Invoke(), CallbackErrorHandling.HandleError));

    /// <summary>Ends it for developers.</summary>
    public void DisableTutorialCheat(bool reload)
    {
        IsActive = false;
        FinishTutorialObjective(false, true);
        if (!reload && Hud != null)
            Hud.SetUnlockState(HUDElementsMask.All);
    }

    protected override void Listen()
    {
        UnregisterEvents();
        Sections.OnEnterSection += HandleEnterSection;
        Sections.OnLeaveSection += HandleLeaveSection;
        var messenger = Hub.Events.EventMessenger;
        messenger.AddSpecificEventListener(GameEvents.UI_DIALOGUE_INTRO_STARTED, DialogIntroStarted);
        messenger.AddSpecificEventListener(GameEvents.UI_DIALOGUE_OUTRO_FINISHED, DialogOutroFinished);
        messenger.AddSpecificEventListener(GameEvents.UI_DIALOGUE_INTRO_SKIPPED, DialogIntroSkipped);
        MissionEvents.MissionStartedEvent += HandleOnMissionStarted;
        MissionEvents.MissionRewardCollectedEvent += HandleMissionRewardCollected;
        MissionEvents.FirstSyncObjectiveStartedEvent += HandleOnObjectiveStarted;
        MissionEvents.ObjectiveStartedEvent += HandleOnObjectiveStarted;
        MissionEvents.ObjectiveCompletedEvent += HandleOnObjectiveEnded;
        SemaphoreManager.SemaphoreReleasedWithReasonEvent += SemaphoreManagerOnSemaphoreReleasedWithReasonEvent;
        SemaphoreManager.SemaphoreTimeoutEvent += SemaphoreManagerOnSemaphoreTimeoutEvent;
        LifecycleManagerEvents.GameSessionStartedEvent += ResumeTutorial;
        AllianceEvents.AllianceJoinedEvent += OnAllianceJoined;
    }

    void OnAllianceJoined(AllianceProfile alliance) => OpenForMember();

    void UnregisterEvents()
    {
        var messenger = Hub.Events.EventMessenger;
        messenger.RemoveSpecificEventListener(GameEvents.UI_DIALOGUE_INTRO_STARTED, DialogIntroStarted);
        messenger.RemoveSpecificEventListener(GameEvents.UI_DIALOGUE_OUTRO_FINISHED, DialogOutroFinished);
        messenger.RemoveSpecificEventListener(GameEvents.UI_DIALOGUE_INTRO_SKIPPED, DialogIntroSkipped);
        SemaphoreManager.SemaphoreTimeoutEvent -= SemaphoreManagerOnSemaphoreTimeoutEvent;
    }

    static bool IsSomebodyTalking => Missions.MissionDialogueActive || DialogueSystem.IsDialogueActive();
    static SectionID CurrentSection => Sections.CurrentSection;

    /// <summary>Waits belong to the steps for which they were made, and lapse with them.</summary>
    void After(int frames, Action action) => AfterWait(WaitFrames(frames), action);

    void AfterWait(IEnumerator wait, Action action)
    {
        var run = _run;
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            while (wait.MoveNext())
                yield return wait.Current;
            if (run == _run)
                action();
        }
    }

    static IEnumerator WaitFrames(int frames)
    {
        for (; frames > 0; frames--)
            yield return null;
    }
}
