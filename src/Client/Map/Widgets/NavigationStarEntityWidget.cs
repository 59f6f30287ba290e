/*
 * Shows one star system of the galaxy map: its name and level, the player's fleets there, a few
 * marks and, at near zoom, one line of details. Binding subscribes to world, mission, armada and
 * view events and reads the hostile level range; releasing undoes the subscriptions. SetWidgetData
 * fills in everything, while the handlers defined here redo just the part their event touches:
 * RefreshMarks for missions and armadas, UpdateStarData for zoom and view changes. Whoever changes
 * InjectedFleets has to call UpdatePlayerFleetNames for the change to show.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using static Vantro.Orvex.Navigation.NavigationDirector;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Navigation;

/// <summary>The name of a star system in the galaxy, with what the player has there and, from near, what the chosen view of the galaxy is about.</summary>
public class NavigationStarEntityWidget : Widget<GalaxyNode>, INavigationZoom, IPlayerFleetNames
{
    const string SPACE_ENVIRONMENT_CAT = "space_environment";

    [Stored] TextLocalizer _starName;
    [Stored] Label _starNameUIText;
    [Stored] TextLocalizer _shipName;
    [Stored] NavigationStarSettings _settings;

    /// <summary>What the view of the galaxy is about: resources, hostiles or hazards of this system.</summary>
    [Stored] TextLocalizer _details;

    /// <summary>
    /// These parts may be missing from a template, so they are switched through the static
    /// SetActive, which skips null.
    /// </summary>
    [Stored(Optional = true)] SceneObject _homeIcon;
    [Stored(Optional = true)] SceneObject _allianceIcon;
    [Stored(Optional = true)] SceneObject _missionIcon;
    [Stored(Optional = true)] SceneObject _deepSpaceIcon;
    [Stored(Optional = true)] SceneObject _armadaHolder;
    [Stored(Optional = true)] SceneObject _eventHighlightsFallback;

    /// <summary>
    /// The contexts are reused on each refresh and their parameters overwritten. They belong to the
    /// instance because static ones would let two stars overwrite each other's texts.
    /// </summary>
    readonly LocaleTextContext _starTextContext = new("title_{0}", "entity") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _starLevelTextContext = new("galaxy_star_name_level", "navigation") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    readonly LocaleTextContext _resourcesContext = new("galaxy_star_resources", SPACE_ENVIRONMENT_CAT) { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _hostilesLevelContext = new("galaxy_star_hostiles_info", SPACE_ENVIRONMENT_CAT) { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _hostilesLevelMinContext = new("galaxy_star_hostiles_info_min", SPACE_ENVIRONMENT_CAT) { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _hazardContext = new("galaxy_star_hazard_info", SPACE_ENVIRONMENT_CAT) { OverrideBaseIdentifier = true };

    /// <summary>
    /// Both are 0 when the system has no hostiles, and a maximum of 0 keeps the hostile line
    /// hidden.
    /// </summary>
    long _minHostileLevel;
    long _maxHostileLevel;

    /// <summary>The player's fleets in this system.</summary>
    public List<FleetPlayerData> InjectedFleets { get; set; } = [];

    /// <summary>
    /// Marks and fleet names do not depend on the zoom, so they are left alone.
    /// </summary>
    public void OnZoomChanged(ZoomLevels level) => UpdateStarData(level);

    public void UpdatePlayerFleetNames()
    {
        _shipName.SceneObject.SetActive(InjectedFleets.Count > 0);
        // Without fleets the label is hidden and keeps its old text. With two fleets, their
        // localized names are joined as "first, second" in list order.
        if (InjectedFleets.Count > 0)
            _shipName.OverrideLocalizedText(string.Join(", ", InjectedFleets.Select(static fleet =>
                LocaleUtilities.Localize(new LocaleTextContext("fleet_common_name_{0}", "fleet_names") { IdentifierParameters = [fleet.Index] }, false, false))));
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        // Each subscription here needs its twin in OnAboutToReleaseContext. These events outlive
        // the widget, so one left behind would keep calling it after its context is gone.
        GameWorldEvents.GalaxyNodeHighlightsChangedEvent += RefreshAppearance;
        GalaxyNode.GalaxyNodeChangedEvent += RefreshAppearance;
        MissionEvents.ObjectiveStartedEvent += ObjectiveChangedEventHandler;
        MissionEvents.ObjectiveCompletedEvent += ObjectiveChangedEventHandler;
        MissionEvents.MissionFailedEvent += MissionChangedEventHandler;
        MissionEvents.MissionArchivedEvent += MissionChangedEventHandler;
        MissionEvents.MissionUnarchivedEvent += MissionChangedEventHandler;
        ArmadaEvents.AllianceAttackingArmadasUpdatedEvent += RefreshMarks;
        ArmadaEvents.AllianceDefendingArmadasUpdatedEvent += RefreshMarks;
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED, GalaxyResourcesToggled);

        var world = GameWorldManager.Instance;
        // Levels are read once per binding. A null or empty list gives (0, 0) without asking for a
        // range.
        var hostiles = world.GetSystemMarauderInfo(Context.ID);
        (_minHostileLevel, _maxHostileLevel) = hostiles is { Count: > 0 } ? world.GetSystemHostileLevel(hostiles, Context.Level) : (0, 0);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        GameWorldEvents.GalaxyNodeHighlightsChangedEvent -= RefreshAppearance;
        GalaxyNode.GalaxyNodeChangedEvent -= RefreshAppearance;
        MissionEvents.ObjectiveStartedEvent -= ObjectiveChangedEventHandler;
        MissionEvents.ObjectiveCompletedEvent -= ObjectiveChangedEventHandler;
        MissionEvents.MissionFailedEvent -= MissionChangedEventHandler;
        MissionEvents.MissionArchivedEvent -= MissionChangedEventHandler;
        MissionEvents.MissionUnarchivedEvent -= MissionChangedEventHandler;
        ArmadaEvents.AllianceAttackingArmadasUpdatedEvent -= RefreshMarks;
        ArmadaEvents.AllianceDefendingArmadasUpdatedEvent -= RefreshMarks;
        Hub.Events.EventMessenger.RemoveSpecificEventListener(GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED, GalaxyResourcesToggled);
        // A new list is assigned instead of clearing the old one, so a list handed in from outside
        // keeps its contents, and the next binding starts without these fleets.
        InjectedFleets = [];
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        SetActive(_homeIcon, Context.Home);
        SetActive(_allianceIcon, Context.HasAllianceMembers);
        SetActive(_deepSpaceIcon, Context.IsDeepSpace);
        RefreshMarks();
        UpdateStarData(MapView.ZoomLevel);
        UpdatePlayerFleetNames();
    }

    /// <summary>
    /// The arguments are ignored: RefreshMarks reads the present state from Context, whichever
    /// mission changed.
    /// </summary>
    void ObjectiveChangedEventHandler(IMission mission, IMissionObjective objective) => RefreshMarks();

    void MissionChangedEventHandler(IMission mission) => RefreshMarks();

    /// <summary>
    /// The current zoom is passed because the details line depends on it as well as on the chosen
    /// view.
    /// </summary>
    void GalaxyResourcesToggled(HashedGameEvent gameEvent, object data) => UpdateStarData(MapView.ZoomLevel);

    /// <summary>One mark, for what matters most here: an armada, then a mission, then an event.</summary>
    void RefreshMarks()
    {
        // The null case covers a missing MostSignificantArmada. A neutral or unknown relation also
        // counts as no armada, which leaves room for the mission mark.
        var hasArmada = Context.HasActiveArmadas && Context.MostSignificantArmada?.RelationType is not (null or ArmadaRelationType.Neutral or ArmadaRelationType.Unknown);
        var hasMission = Context.HasActiveMissions;
        SetActive(_armadaHolder, hasArmada);
        SetActive(_missionIcon, !hasArmada && hasMission);
        // This tests HasActiveArmadas, not hasArmada, so a neutral armada also keeps the event
        // mark off.
        SetActive(_eventHighlightsFallback, Context.EventHighlightType != EventHighlightType.Unknown && !Context.HasActiveArmadas && !hasMission);
    }

    void UpdateStarData(ZoomLevels zoom)
    {
        _starTextContext.IdentifierParameters = [Context.TranslationId];
        // The name is localized first, because it goes as a finished string into the text that
        // combines it with the level.
        _starLevelTextContext.TextParameters = [LocaleUtilities.Localize(_starTextContext, false, false), Context.Level];
        _starName.SetContext(_starLevelTextContext);
        var colours = _settings.WidgetColors;
        // Home is tested first, so a home system that was also visited gets the home colour.
        _starNameUIText.Color = Context.Home ? colours.Home : Context.Visited ? colours.Visited : colours.NotVisited;

        // Null means no details line: at any zoom but near, in other views, or when the guard of
        // the chosen view fails.
        var details = zoom != ZoomLevels.Near ? null : GalaxyViewMode switch
        {
            GalaxyViewToggle.Resources => Resources(),
            GalaxyViewToggle.Hostiles when _maxHostileLevel > 0 => Hostiles(),
            GalaxyViewToggle.Hazards when Context.IsHazardous => With(_hazardContext, Context.HazardLevel),
            _ => null
        };
        _details.SceneObject.SetActive(details != null);
        if (details != null)
            _details.SetContext(details);
    }

    /// <summary>None before the player has been there.</summary>
    LocaleTextContext Resources()
    {
        var resources = GameWorldManager.Instance.GetSystemMineableResources(Context.ID);
        // A null or empty list gives no line. Otherwise names are listed by falling ID, so 7, 3, 5
        // appear as 7, 5, 3; a resource without a LocaId is looked up by its own ID.
        return resources is not { Count: > 0 } ? null : With(_resourcesContext, string.Join(", ", resources.OrderByDescending(static resource => resource.ID)
            .Select(static resource => LocaleUtilities.Localize(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = [resource.Spec.IdRefs?.LocaId ?? resource.ID] }, false, false))));
    }

    /// <summary>
    /// A range of 20 to 25 shows both numbers, while 25 to 25 uses the text with a single level.
    /// </summary>
    LocaleTextContext Hostiles() => _minHostileLevel != _maxHostileLevel
        ? With(_hostilesLevelContext, _minHostileLevel, _maxHostileLevel)
        : With(_hostilesLevelMinContext, _maxHostileLevel);

    /// <summary>
    /// Changes the given context and returns that same object, so the result is valid until the
    /// next call with it.
    /// </summary>
    static LocaleTextContext With(LocaleTextContext context, params object[] parameters)
    {
        context.TextParameters = parameters;
        return context;
    }

    static void SetActive(SceneObject part, bool active)
    {
        if (part != null)
            part.SetActive(active);
    }
}
