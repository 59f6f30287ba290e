using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The name of a star system in the galaxy, with what the player has there. From near, the chosen view of the galaxy tells more below it:
/// resources, hostiles or hazards. Levels of hostiles stand there from afar, too.
/// </summary>
public partial class NavigationStarEntityWidget : Widget<GalaxyNode>, INavigationZoom, IPlayerFleetNames
{
    const string SPACE_ENVIRONMENT_CAT = "space_environment";

    [Stored] TextLocalizer _starName;
    [Stored] Label _starNameUIText;
    [Stored] TextLocalizer _hostilesLevelText;

    /// <summary>A sign and the numbers of the player's fleets there.</summary>
    [Stored] SceneObject _fleets;
    [Stored] TextLocalizer _shipName;
    [Stored] NavigationStarSettings _settings;

    /// <summary>All that is said below the star.</summary>
    [Stored] RectTransform _words;

    /// <summary>From the nearest a star shines over its name, unless that moves down by so much.</summary>
    [Stored] float _nearWordsDrop = 38;

    /// <summary>The name stays where it is from this distance on.</summary>
    [Stored] float _wordsDropEnd = 800;
    [Stored] InteractionStateChangeComponent _interactionStateChanger;

    [Stored] BaseListContainer _resourceList;
    [Stored] BaseListContainer _hostilesList;
    [Stored] HazardGalaxyViewWidget _hazardsWidget;

    /// <summary>Why nothing is known of its resources or hostiles.</summary>
    [Stored] SceneObject _unexplored;

    /// <summary>Of the words of a star about which the chosen view has nothing to tell.</summary>
    [Stored] float _quietAlpha = 0.6f;

    readonly LocaleTextContext _starTextContext = new("title_{0}", "entity") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _starLevelTextContext = new("galaxy_star_name_level", "navigation") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly LocaleTextContext _fleetTextContext = new("fleet_common_name_{0}_short", "fleet_names") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _hostilesLevelContext = new("galaxy_star_hostiles_info", SPACE_ENVIRONMENT_CAT, true, false, true, false, 2);
    readonly LocaleTextContext _hostilesLevelMinContext = new("galaxy_star_hostiles_info_min", SPACE_ENVIRONMENT_CAT, true, false, true, false, 2);

    Vector2 _wordsPlace;
    float _wordsDrop;
    long _minHostileLevel;
    long _maxHostileLevel;

    /// <summary>Whether the list of the chosen view is filled. Few labels are ever seen from near.</summary>
    bool _hasResources;
    bool _hasHostiles;

    /// <summary>The player's fleets in this system.</summary>
    public List<FleetPlayerData> InjectedFleets { get; set; } = [];
    static GameWorldManager World => GameWorldManager.Instance;

    public void OnZoomChanged(ZoomLevels level)
    {
        UpdateStarData(level);
        UpdateTakeoverObjectActiveState(level);
    }

    public void UpdatePlayerFleetNames()
    {
        _fleets.SetActive(InjectedFleets.Count > 0);
        if (InjectedFleets.Count > 0)
            _shipName.OverrideLocalizedText(LocaleUtilities.List(InjectedFleets.Select(fleet =>
            {
                _fleetTextContext.IdentifierParameters = [fleet.Index];
                return LocaleUtilities.Localize(_fleetTextContext, false, false);
            })));
    }

    protected override void OnUpdate()
    {
        var camera = MapView.Zoom;
        if (camera == null)
            return;

        var drop = _nearWordsDrop * Math.Clamp((_wordsDropEnd - camera.Distance) / (_wordsDropEnd - camera.Minimum), 0, 1);
        if (drop == _wordsDrop)
            return;

        _wordsDrop = drop;
        _words.AnchoredPosition = _wordsPlace - new Vector2(0, drop);
    }

    protected override void OnDidBindContext()
    {
        _interactionStateChanger.Bind(Context.ID);
        Subscribe();
        var world = World;
        var hostiles = world.GetSystemMarauderInfo(Context.ID);
        (_minHostileLevel, _maxHostileLevel) = hostiles is { Count: > 0 } ? world.GetSystemHostileLevel(hostiles, Context.Level) : (0, 0);
        PopulateHazardsWidget();
        // A star can be there for a while before it gets its label; changes are told from now on.
        InjectedFleets = [.. FleetsManager.Instance.GetFleetsForSystem(Context.ID)];
    }

    protected override void OnAboutToReleaseContext()
    {
        _interactionStateChanger.Release();
        Unsubscribe();
        ReleaseMarks();
        InjectedFleets = [];
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _hasResources = _hasHostiles = false;
        RefreshMarks();
        UpdateStarData(MapView.ZoomLevel);
        UpdateTakeoverObjectActiveState(MapView.ZoomLevel);
        UpdatePlayerFleetNames();
    }

    void Subscribe()
    {
        Hear(ref GameWorldEvents.GalaxyNodeHighlightsChangedEvent, RefreshAppearance);
        Hear(ref GalaxyNode.GalaxyNodeChangedEvent, RefreshAppearance);
        Hear(ref MissionEvents.ObjectiveStartedEvent, ObjectiveChangedEventHandler);
        Hear(ref MissionEvents.ObjectiveCompletedEvent, ObjectiveChangedEventHandler);
        Hear(ref MissionEvents.MissionFailedEvent, MissionChangedEventHandler);
        Hear(ref MissionEvents.MissionArchivedEvent, MissionChangedEventHandler);
        Hear(ref MissionEvents.MissionUnarchivedEvent, MissionChangedEventHandler);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasUpdatedEvent, RefreshArmadaIcon);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, RefreshArmadaIcon);
        Hear(ref AllianceEvents.AllianceStarbaseRelocate, OnCommonStationMoved);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, RefreshAppearance);
        Hear(ref WaveDefenseEvents.WaveDefenseAddedEvent, OnWaveDefensesAdded);
        Hear(ref WaveDefenseEvents.ChallengeAddedEvent, RefreshWaveDefense);
        Hear(ref WaveDefenseEvents.ChallengeUpdatedEvent, RefreshWaveDefense);
        Hear(ref WaveDefenseEvents.ChallengeRemovedEvent, RefreshWaveDefense);
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Subscribe(GalaxyResourcesToggled);
    }

    void Unsubscribe()
    {
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Unsubscribe(GalaxyResourcesToggled);
    }

    void OnCommonStationMoved(OrvexServer.Models.Starbase station) => RefreshStationEmblem();

    void OnWaveDefensesAdded(ICollection<WaveDefenseData> stars) => RefreshWaveDefense();

    void ObjectiveChangedEventHandler(IMission mission, IMissionObjective objective) => RefreshMissionIcon();

    void MissionChangedEventHandler(IMission mission) => RefreshMissionIcon();

    void GalaxyResourcesToggled(HashedGameEvent gameEvent, object? data) => OnZoomChanged(MapView.ZoomLevel);

    void UpdateStarData(ZoomLevels zoom)
    {
        var isNear = zoom == ZoomLevels.Near;
        var showsResources = isNear && GalaxyViewMode == GalaxyViewToggle.Resources;
        var showsHostiles = isNear && GalaxyViewMode == GalaxyViewToggle.Hostiles;
        var showsHazards = isNear && GalaxyViewMode == GalaxyViewToggle.Hazards;
        if (showsResources)
            PopulateResourceList();
        if (showsHostiles)
            PopulateHostilesList();
        SetActive(_resourceList, showsResources);
        SetActive(_hostilesList, showsHostiles && _maxHostileLevel > 0);
        SetActive(_hazardsWidget, showsHazards && Context.IsHazardous);
        SetActive(_hostilesLevelText, GalaxyViewMode == GalaxyViewToggle.Hostiles && _maxHostileLevel > 0 && !_isTerritorySystem);
        SetActive(_unexplored, (showsResources || showsHostiles) && !Context.Visited);
        _words.GetComponent<CanvasGroup>()!.Alpha = World.IsMarkedIn(GalaxyViewMode, Context) ? 1 : _quietAlpha;
        UpdateStarName();
    }

    void UpdateStarName()
    {
        _starTextContext.IdentifierParameters = [Context.TranslationId];
        if (_isTerritorySystem)
        {
            _starName.SetContext(_starTextContext);
        }
        else
        {
            _starLevelTextContext.TextParameters = [LocaleUtilities.Localize(_starTextContext, false, false), Context.Level];
            _starName.SetContext(_starLevelTextContext);
            UpdateHostilesLevel();
        }

        var colours = _settings.WidgetColors;
        _starNameUIText.Color = Context.Home ? colours.Home : Context.Visited ? colours.Visited : colours.NotVisited;
    }

    void UpdateHostilesLevel()
    {
        var isRange = _minHostileLevel != _maxHostileLevel;
        var text = isRange ? _hostilesLevelContext : _hostilesLevelMinContext;
        text.TextParameters = isRange ? [_minHostileLevel, _maxHostileLevel] : [_maxHostileLevel];
        _hostilesLevelText.SetContext(text);
    }

    /// <summary>Empty before the player has been there.</summary>
    void PopulateResourceList()
    {
        if (_hasResources)
            return;

        _hasResources = true;
        _resourceList.ClearAndGenerateContents(null, (World.GetSystemMineableResources(Context.ID) ?? []).OrderByDescending(static resource => resource.Spec.SortingIndex).ToList());
    }

    /// <inheritdoc cref="PopulateResourceList"/>
    void PopulateHostilesList()
    {
        if (_hasHostiles)
            return;

        _hasHostiles = true;
        var world = World;
        _hostilesList.ClearAndGenerateContents(null, world.GetSystemUniqueMaraudersInfo(world.GetSystemMarauderInfo(Context.ID)));
    }

    void PopulateHazardsWidget()
    {
        _hazardsWidget.ReleaseDataContext();
        if (Context.IsHazardous)
            _hazardsWidget.BindDataContext(null, World.CreateHazardGalaxyViewContext(Context));
    }

    static void SetActive(Behaviour? part, bool active)
    {
        if (part != null)
            part.SceneObject.SetActive(active);
    }

    static void SetActive(SceneObject? part, bool active)
    {
        if (part != null)
            part.SetActive(active);
    }
}
