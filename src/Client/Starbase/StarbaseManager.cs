using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// The player's own station: its two halves, the modules that stand in them, and what a tap on one does. The sections of the station ask it to
/// load what they show; everybody else asks it about the modules.
/// </summary>
public partial class StarbaseManager : Behaviour
{
    const int OpsModuleId = 0;
    const int FakeRingModuleId = 98;
    const int FakeHullModuleId = 99;

    [Stored] StarbaseManagerLocaleSettings _localeSettings;
    [Stored] StarbaseHalf _interior = new();
    [Stored] StarbaseHalf _exterior = new();
    [Stored] StarbaseFloatyWidgetPopulator _starbaseFloatyWidgetPopulator;
    [Stored] StarbaseSectionChanger _starbaseSectionChanger;
    [Stored] FrameProvider _gameStartAnimationFrameProvider;
    [Stored] TransformTargetController[] _panTargetControllers = [];
    [Stored] InteriorStarbaseAmbienceController _interiorAmbienceController;

    CachedService<StarbaseService> _starbaseServiceCache;
    CachedService<FleetService> _fleetServiceCache;
    CachedService<SpecService> _specServiceCache;
    CachedService<JobService> _jobServiceCached;

    /// <summary>The drydocks' ring and the hull, which grow with the station and can't be tapped.</summary>
    ModuleData? _fakeRing;
    ModuleData? _fakeHull;

    /// <summary>What one side of the station is made of.</summary>
    [Serializable]
    public class StarbaseHalf
    {
        [Stored] public StarbaseLargePrefabLoader Loader = null!;
        [Stored] public ModulePopulator Populator = null!;

        /// <summary>Where the modules stand; null until the half is loaded.</summary>
        public LocatorManager? Locators { get; set; }

        /// <summary>What stands around them.</summary>
        public List<ModuleModel> Surroundings { get; set; } = [];
        public bool IsLoading { get; set; }
        public bool AreModulesVisible { get; set; }
        public List<ModuleVisualData> Modules { get; } = new();
    }

    /// <summary>Null while no station is loaded.</summary>
    public static StarbaseManager Instance { get; private set; } = null!;

    /// <summary>A module was placed, or has another model.</summary>
    public HubEvent OnModuleVisualDataUpdatedEvent;

    /// <summary>A tap on a producer whose resource has no room left.</summary>
    public HubEvent<ModuleData> OnWarehouseFullEvent;

    /// <summary>What a tap on a producer has brought.</summary>
    public HubEvent<StarbaseService.HarvestEventArgs> OnHarvestedEvent;

    /// <summary>The modules that stand, by their ids.</summary>
    public Dictionary<int, ModuleVisualData> ModuleVisualDataLookup { get; } = new();

    /// <summary>The half that was shown last.</summary>
    public StarbaseModuleSection CurrentStarbaseModuleSection { get; private set; } = StarbaseModuleSection.EXTERIOR;
    public List<ModuleVisualData> ExteriorModules => _exterior.Modules;
    public List<ModuleVisualData> InteriorModules => _interior.Modules;
    public StarbaseFloatyWidgetPopulator FloatyWidgetPopulator => _starbaseFloatyWidgetPopulator;

    StarbaseService Service => _starbaseServiceCache.Required;
    SceneObject Root => Transform.Parent!.SceneObject;
    static JobsManager Jobs => Hub.JobsManager;

    /// <summary>The alliance's station stands in the same scene.</summary>
    public static bool IsStarbaseUsingSection(SectionID section) => section is SectionID.Starbase_Exterior or SectionID.Starbase_Interior
        or SectionID.Starbase_ModuleDetails or SectionID.ShipManagement_Details or SectionID.ShipManagement_Selection or SectionID.ShipManagement_Upgrade
        or SectionID.Alliance_Starbase_Management or SectionID.Alliance_Starbase_Build;

    public FrameProvider GetFrameProviderInterior() => _starbaseSectionChanger.InteriorUserView;
    public FrameProvider GetFrameProviderExterior() => _starbaseSectionChanger.ExteriorUserView;
    public FrameProvider GetGameStartFrameProvider() => _gameStartAnimationFrameProvider;

    public void EnableStarbaseRoot() => Root.SetActive(true);
    public void DisableStarbaseRoot() => Root.SetActive(false);

    /// <param name="setFrameProvider">Brings the camera there too.</param>
    public void SetInteriorView(bool setFrameProvider)
    {
        EnableStarbaseRoot();
        CurrentStarbaseModuleSection = StarbaseModuleSection.INTERIOR;
        _starbaseSectionChanger.ResetInteriorView(setFrameProvider);
    }

    /// <inheritdoc cref="SetInteriorView"/>
    public void SetExteriorView(bool setFrameProvider)
    {
        EnableStarbaseRoot();
        CurrentStarbaseModuleSection = StarbaseModuleSection.EXTERIOR;
        _starbaseSectionChanger.ResetExteriorView(setFrameProvider);
    }

    /// <summary>Shows the alliance's station in place of the player's; it brings the camera there.</summary>
    public void SetAllianceView()
    {
        EnableStarbaseRoot();
        CurrentStarbaseModuleSection = StarbaseModuleSection.ALLIANCE;
        _starbaseSectionChanger.ShowHalf(StarbaseModuleSection.ALLIANCE);
    }

    protected override void OnCreated()
    {
        Instance = this;
        StarbaseSectionChanger.OnStarbaseTransitionStateChanged += SectionTransitionChanged;
        StarbaseEvents.RequestHarvestResourcesEvent += RequestHarvestResourcesEventHandler;
        StarbaseEvents.OnStarbaseModulesChange += OnStarbaseModulesChanged;
        ModuleData.OnModuleDataStateChanged += OnModuleDataStateChanged;
        ModuleData.OnModuleUpgradedStatic += OnModuleUpgradedStaticHandler;
        NavigationCameraEvents.DidChangeViewEvent += OnMapShown;
        Hub.SectionManager.OnSectionChangeCompleted += OnSectionChangeCompleted;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnPlayerLevelChanged;
        _interior.Populator.ModuleLoadedCallback = ModuleLoaded;
        _exterior.Populator.ModuleLoadedCallback = ModuleLoaded;
        if (!Hub.HudManager.Initialized)
            Hub.HudManager.Initialize();
    }

    /// <summary>The first way of a session may lead onto the map, which can be there before the station is.</summary>
    protected override void OnStarted()
    {
        if (MapView.IsInSection)
            DisableStarbaseRoot();
        else
            PlayExteriorMusic();
        ShowUnseenLevels();
    }

    protected override void OnEnabled()
    {
        _starbaseServiceCache.Service?.ResumeEvents();
        StartRoutine(RefreshSoon());
    }

    protected override void OnDisabled() => _starbaseServiceCache.Service?.PauseEvents();

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null!;
    }

    /// <summary>Behind the map nobody sees the station; behind other screens it stays.</summary>
    void OnMapShown(NodeAddress address) => DisableStarbaseRoot();

    IEnumerator RefreshSoon()
    {
        yield return null;
        UpdateStarbaseVisuals();
    }

    /// <summary>Each half has its own music, once the camera has come to rest in it.</summary>
    void SectionTransitionChanged(StarbaseSectionChanger.StarbaseOverallTransitionState state,
        StarbaseSectionChanger.StarbaseFrameProviderState current, StarbaseSectionChanger.StarbaseFrameProviderState target)
    {
        if (state != StarbaseSectionChanger.StarbaseOverallTransitionState.None)
            return;

        var (isInside, willBeInside) = (StarbaseSectionChanger.IsInteriorState(current), StarbaseSectionChanger.IsInteriorState(target));
        if (isInside == willBeInside)
            PlaySoundsOf(isInside ? StarbaseModuleSection.INTERIOR : StarbaseModuleSection.EXTERIOR);
    }

    /// <summary>Also for whoever comes from a place with other music, and so without a flight of the camera.</summary>
    public void PlaySoundsOf(StarbaseModuleSection half)
    {
        var isInside = half == StarbaseModuleSection.INTERIOR;
        _interiorAmbienceController.LoadAndPlayAmbiencesBasedOnQuality(isInside);
        // Told as the music of the place, to which others lead back.
        if (isInside)
            NavigationSoundMusicManager.PlayFactionMusic(null, null, GameEvents.MUSIC_STARBASE_INTERIOR_PEACEFUL);
        else
            PlayExteriorMusic();
    }

    /// <summary>Plays the music of the faction that rules the system, if there is one.</summary>
    public void PlayExteriorMusic()
    {
        FactionsData? faction = null;
        FactionBehaviourSpec? behaviour = null;
        var system = GetStarbaseAddress().System;
        var rule = system > 0 ? GameWorldManager.Instance.GetSolarSystem(system)?.Config : null;
        if (rule != null && FactionsManager.Instance.TryGetFaction(rule.FactionAlignmentId, out faction))
            SpecManager.Instance.TryGetFactionsBehaviourSpec(rule.FactionInfluence, out behaviour);
        NavigationSoundMusicManager.PlayFactionMusic(faction, behaviour, GameEvents.MUSIC_STARBASE_EXTERIOR_PEACEFUL);
    }
}
