using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using static Vantro.Client.Sections.Utils;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Leads into one of the two map sections and out of it. Both share one map object: it is made when it is first wanted, sleeps while
/// the player is elsewhere, and remembers the view.
/// </summary>
public class NavigationDirector : SectionDirectorBase
{
    public enum GalaxyViewToggle
    {
        Default, Resources, Hostiles, Hazards
    }

    public enum BattleViewMode
    {
        Off, Normal, TerritoryCapture
    }

    static readonly int QuietId = NameHash.Of("_Quiet");

    [Stored] SceneObject _managerPrefab;
    [Stored(Optional = true)] GenericLoadAndShowUI? _systemWelcomeWidget;
    [Stored] SystemInfoAppearanceSettings _systemInfoSettings;

    /// <summary>Whoever leads through the lessons stands before this.</summary>
    const long LessonBackground = 6013;

    /// <summary>Seconds that a login which leads straight into a system waits for the picture of whoever leads through the lessons.</summary>
    [Stored] float _preloadAssetViewerTimeout = 5;

    AssetViewerPromise? _preloadedAssetViewerPromise;
    HashSet<SectionID>? _possibleNextSections;
    static DateTime _systemInfoWidgetLastShown;

    /// <summary>The server tells of its fight for as long as the player looks at one of its systems. 0 elsewhere.</summary>
    long _viewingTerritoryId;

    /// <summary>The page whose link has led here. Escape leads back to it, until the player gives an order or goes on.</summary>
    SectionID? _cameFrom;

    /// <summary>What the galaxy marks. Whose space it is steps back meanwhile.</summary>
    public static GalaxyViewToggle GalaxyViewMode
    {
        get;
        set
        {
            field = value;
            Shader.Globals.SetFloat(QuietId, value == GalaxyViewToggle.Default ? 0 : 1);
        }
    }

    public static BattleViewMode CurrentBattleViewMode { get; set; }

    /// <summary>The map object; null before the first visit and after it was dropped.</summary>
    [AllowNull] public static SceneObject ManagerInstanceGO { get; private set; }
    [AllowNull] public static NavigationSectionManager ManagerInstance { get; private set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
    }

    public override void CheckIfNextSectionsWasCorrect(SectionStatus status)
    {
        var next = status.NextSection;
        if (status.isGoBackStep || _possibleNextSections?.Contains(next) == true || IsMap(next) || SectionSceneChangeController.IsStarbaseSection(next))
            return;

        Debug.LogErrorFormat("SectionDirector: Section {0} was not added to the preload list of {1}", next, status.CurrentSection);
    }

    public override bool OnBackButtonPressed()
    {
        base.OnBackButtonPressed();
        return _cameFrom != Sections.History.Last || !SectionManager.GoBack();
    }

    protected override void GetPossibleNextSections(HashSet<SectionID> sections)
    {
        if (_possibleNextSections == null)
        {
            base.GetPossibleNextSections(sections);
            _possibleNextSections = [.. sections];
        }

        sections.UnionWith(_possibleNextSections);
    }

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        CreateManager();
        ManagerInstance.NavigationManager.PreLoad();
        HailingFrequenciesManager.Instance.Preload();
    }

    /// <summary>Lets the player see the way from one map section to the other.</summary>
    protected override void ShowLoadingScreen(SectionStatus status, SectionStorage storage, TransitionMessagingType messagingType)
    {
        if (ManagerInstanceGO == null)
            ShowLoadingScreen(status, TransitionType.DirectorNotDownloaded, messagingType);
        else if (status.CurrentSection == SectionID.Combat_Scan)
            base.ShowLoadingScreen(status, storage, TransitionMessagingType.Default);
        else if (!IsMap(status.CurrentSection))
            ShowLoadingScreen(status, TransitionType.DirectorNotInstantiated, messagingType);
    }

    protected override bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ok, ref answer);

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        CreateManager();
        ManagerInstance.NavigationManager.PreLoad();
        HailingFrequenciesManager.Instance.Preload();
        ManagerInstance.SetManagerActive(true);
        var args = GetNavigationSceneArgs(status, storage);
        // The comparison of both sides lies over the map, which knows whether an order was given there.
        var isWayBack = status.isGoBackStep && status.CurrentSection != SectionID.Combat_Scan;
        ManagerInstance.NavigationManager.ChooseAgain(isWayBack ? (args?[NavigationSectionManager.GotoNodeAction] as GotoNodeSceneData)?.Chosen : null);
        ManagerInstance.StartLoadScene(args);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(ManagerInstance.State == SceneState.Loading || !ManagerInstance.NavigationManager.ResourcesLoaded
            || MySectionId == SectionID.Navigation_System && IsAppInitSection(status.CurrentSection) && !TryPreloadAssetViewerAssets()
                ? CheckFeedback.NotOk : CheckFeedback.Ok, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var place = (storage.LastTriggerArgs as SceneArgs)?[NavigationSectionManager.GotoNodeAction] as GotoNodeSceneData;
        if (place is { WorldSpacePosition: { } position, Zoom: { } zoom })
            ManagerInstance.NavigationManager.NavigationCamera.SetFocusPositionAndZoom(position, zoom);
        if (!TutorialManager.IsBlockingInput && _systemWelcomeWidget != null && ShouldTellOfSystem(status.PreviousSection, place))
            TellOfSystem(_systemWelcomeWidget);
        else if (_systemWelcomeWidget != null)
            // The screen also announces the waves of hostiles, whenever they come.
            _systemWelcomeWidget.PreInstantiate();
        FollowTerritory(MySectionId == SectionID.Navigation_System ? ManagerInstance.NavigationManager.ViewData.ViewingAddress : null);
        _cameFrom = !status.isGoBackStep && place is { IsMapItself: false } && IsPage(status.PreviousSection) ? status.PreviousSection : null;
        if (_cameFrom != null)
        {
            Hear(ref Sections.OnDefineGoBackTarget, GoBackBehaviour);
            Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnOrder);
        }

        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (ManagerInstance != null && status.CurrentSection == MySectionId && !IsMap(status.NextSection))
        {
            if (!IsCoreSection(status.NextSection))
                CoveredScene.Instance.Remember();
            NavigationCameraEvents.TriggerLeaveNavigationViewEvent();
            NavigationSoundMusicManager.TurnOffNavigationMoodSFX();
            StoreNavigationSectionState(status.CurrentSection, storage);
            ManagerInstance.NavigationManager.ClearGalaxyMeshes();
            ManagerInstance.SetManagerActive(false);
        }

        FollowTerritory(null);
        if (MySectionId == SectionID.Navigation_Galaxy)
            DownloadCacheManager.ReleasePictures();
        _preloadedAssetViewerPromise?.Unload();
        _preloadedAssetViewerPromise = null;
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (ManagerInstance != null && !StaysOnMap(status.NextSection))
            ManagerInstance.SetManagerActive(false);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (ManagerInstanceGO == null || StaysOnMap(status.NextSection) || CheckIfAnyNavigationIsToBePreloaded(status) ||
            status.CurrentSection is SectionID.Combat_Scan or SectionID.Combat_Report)
            return Say(CheckFeedback.Ok, ref answer);

        DropManager();
        status.SectionsDropped.Add(MySectionId);
        return Say(CheckFeedback.SectionDropped, ref answer);
    }

    /// <returns>Whether nothing more is to be waited for: a picture that can't be had doesn't hold the player up.</returns>
    bool TryPreloadAssetViewerAssets()
    {
        _preloadAssetViewerTimeout -= Clock.UnscaledDelta;
        if (_preloadAssetViewerTimeout < 0 || GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig is not { TutorialCharacterId: not 0 and var guide })
            return true;

        _preloadedAssetViewerPromise ??= Hub.AssetViewer.LoadImage(false, [new ActorAssetViewerConfig(guide), new BackgroundAssetViewerConfig(LessonBackground)]);
        return _preloadedAssetViewerPromise is not { State: < AssetViewerPromiseState.ReadyForDisplay };
    }

    static bool IsMap(SectionID section) => section is SectionID.Navigation_Galaxy or SectionID.Navigation_System;

    void OnOrder(long fleet, bool isTaken, bool isRecall)
    {
        if (isTaken)
            _cameFrom = null;
    }

    /// <summary>Prizes that were taken are no page to come back to.</summary>
    static bool IsPage(SectionID section) =>
        !IsCoreSection(section) && !IsAppInitSection(section) && section != SectionID.WaveDefense_Rewards;

    /// <summary>The scan lies over the map.</summary>
    static bool StaysOnMap(SectionID next) => next == SectionID.Combat_Scan || IsMap(next);

    /// <summary>What the section was opened with, or else where the player was last.</summary>
    static SceneArgs? GetNavigationSceneArgs(SectionStatus status, SectionStorage storage) =>
        storage.LastTriggerArgs as SceneArgs ?? storage.GetState(status.NextSection) as SceneArgs;

    static void StoreNavigationSectionState(SectionID section, SectionStorage storage)
    {
        var map = ManagerInstance.NavigationManager;
        if (map.ViewData.ViewingAddress == NodeAddress.InvalidAddress)
            return;

        storage.SetState(section, new SceneArgs
        {
            [NavigationSectionManager.GotoNodeAction] = new GotoNodeSceneData
            {
                NodeAddress = map.ViewData.ViewingAddress,
                WorldSpacePosition = ManagerInstance.NavigationTransitionAnimator.CurrentPosition,
                Chosen = map.NavigationInteractionUIViewController.OrNull()?.Choice
            }
        });
    }

    static void OnGameSessionStarted() => (GalaxyViewMode, CurrentBattleViewMode, _systemInfoWidgetLastShown) = (GalaxyViewToggle.Default, BattleViewMode.Off, default);

    bool CheckIfAnyNavigationIsToBePreloaded(SectionStatus status) =>
        AllowPreloading() && (status.SectionsToPreload.Contains(SectionID.Navigation_Galaxy) || status.SectionsToPreload.Contains(SectionID.Navigation_System));

    /// <summary>Into the first scene, so that it outlives the others.</summary>
    void CreateManager()
    {
        if (ManagerInstanceGO != null)
            return;

        ManagerInstanceGO = Instantiate(_managerPrefab);
        Scenes.Move(ManagerInstanceGO, Scenes.Find(OrvexSceneNames.Master)!);
        ManagerInstance = ManagerInstanceGO.GetComponent<NavigationSectionManager>();
        ManagerInstanceGO.SetActive(false);
    }

    static void DropManager()
    {
        var (map, manager) = (ManagerInstanceGO, ManagerInstance);
        (ManagerInstanceGO, ManagerInstance) = (null, null);
        Destroy(map);
        manager.ClearSceneMemory();
    }

    void FollowTerritory(NodeAddress? address)
    {
        var territories = TerritoryCaptureManager.Instance;
        var next = address != null && territories.TryGetTerritoryForSystem(address.System, out var territory) ? territory.TerritoryId : 0;
        if (next == _viewingTerritoryId)
            return;

        if (_viewingTerritoryId != 0)
            territories.UnsubscribeFromTerritoryRTC(_viewingTerritoryId);
        if (next != 0)
            territories.SubscribeToTerritoryRTC(next);
        _viewingTerritoryId = next;
    }

    bool ShouldTellOfSystem(SectionID previous, GotoNodeSceneData? place) =>
        place?.ForceShowSystemInfo == true || _systemInfoSettings.IsAlwaysShowSection(previous) ||
        _systemInfoSettings.IsOverlaySection(previous) &&
        _systemInfoWidgetLastShown.AddSeconds(_systemInfoSettings.DefaultCooldownTimeInSeconds) < DateTimeUtils.UtcNow;

    void TellOfSystem(GenericLoadAndShowUI welcome)
    {
        _systemInfoWidgetLastShown = DateTimeUtils.UtcNow;
        welcome.LoadAndShowWithContext(ManagerInstance.NavigationManager.ViewData);
        AllianceManager.Instance.UpdateData();
    }
}
