/*
 * Fills the panel with what is known of the shown star system, from its name and missions to its
 * faction, hostiles, territory and hazard. ShowFacts runs the steps one after another when the
 * context changes, and many of them hand a flag or a number to the animator besides setting texts
 * and icons. FindFacts has to run before that, since it makes the parameter handles the steps
 * write through. The same widgets serve one system after another, so a step must also undo what
 * the last system left. ClearFacts lets go of the list and territory data when the context is
 * released.
 */
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>What is known of the system.</summary>
public partial class StarNodeObjectViewerWidget
{
    /// <summary>
    /// Sent to the animator in place of an event type when there is no event to show, so it must
    /// stay outside the values of EventHighlightType.
    /// </summary>
    const int NoHighlight = -1;

    [Stored] TextLocalizer _locationNameText;
    [Stored] TextLocalizer _levelText;
    [Stored] TextLocalizer _missionsCountDisplay;

    /// <summary>What the player was led here for.</summary>
    [Stored] SceneObject _goal;
    [Stored] TextLocalizer _goalText;
    [Stored] TextLocalizer _hostilesLevelText;
    [Stored] ImageSelector _factionImg;
    [Stored] ColourTextLocalizer _factionNameAndRank;

    /// <summary>The colours of the player's rank, by how the faction sees the player: as a foe, neither way, as a friend.</summary>
    [Stored] Color[] _factionStandingColours = [Color.White, Color.White, Color.White];
    [Stored] SceneObject _patrolsContainer;
    [Stored] TextLocalizer _patrolsText;
    [Stored] BaseListContainer _resourceList;
    [Stored] BaseListContainer _hostilesList;
    [Stored] SceneObject _hostilesContainer;
    [Stored(Optional = true)] SceneObject? _housingAvailableIcon;
    [Stored] SceneObject _deepSpaceIcon;

    /// <summary>Where the player's alliance could have its station towed.</summary>
    [Stored] SceneObject _freeMooring;

    /// <summary>What the red ring around the star means.</summary>
    [Stored] SceneObject _fightingIcon;
    [Stored] SceneObject _superHighwaysIcon;
    [Stored] TextLocalizer _hazardName;
    [Stored] HazardLocaleSettings _hazardTexts;
    [Stored] HazardGalaxyViewWidget _hazardSign;
    [Stored] HazardsSystemViewInfoWidget hazardSystemViewInfoWidget;
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerStatusWidget;
    [Stored] ImageDownloader _eventHighlightsIcon;
    [Stored] SceneObject _eventHighlightsFallback;

    /// <summary>The star itself, in its colour.</summary>
    [Stored(Optional = true)] Graphic[] _starLight = [];
    [Stored] NavigationStarSettings _starSettings;

    /// <summary>
    /// Kept and reused: UpdateSystemName puts the current identifier in before each lookup.
    /// </summary>
    readonly LocaleTextContext _entityTitleContext = new("title_{0}", "entity");
    /// <summary>
    /// Takes two parameters, the lowest and the highest level. The context below takes one, so
    /// UpdateHostiles has to pick the text and its parameters together.
    /// </summary>
    readonly LocaleTextContext _hostilesLevelContext = new("galaxy_star_hostiles_info", SPACE_ENVIRONMENT_CAT, true, false, true, false, 2);
    readonly LocaleTextContext _hostilesLevelMinContext = new("galaxy_star_hostiles_info_min", SPACE_ENVIRONMENT_CAT, true, false, true, false, 2);
    AnimatorParameterInfo _hasHousingPlanets;
    AnimatorParameterInfo _missionsAvailable;
    AnimatorParameterInfo _hasResources;
    AnimatorParameterInfo _hasFaction;
    AnimatorParameterInfo _eventHighlight;
    AnimatorParameterInfo _isTerritory;
    AnimatorParameterInfo _hasHazard;
    /// <summary>
    /// Both levels are 0 when the system has no hostiles, and a highest level of 0 is what hides
    /// the hostiles block.
    /// </summary>
    long _minHostileLevel;
    long _maxHostileLevel;
    /// <summary>
    /// Null when the system belongs to no territory. UpdateTerritoryState sets it, and the embassy
    /// button reads it later, so it has to match the system on show.
    /// </summary>
    TerritoryContext? _territoryContext;

    /// <summary>
    /// Called from OnCreated, as the handles need the animator and ShowFacts needs the handles.
    /// </summary>
    void FindFacts()
    {
        _hasHousingPlanets = Find("HasHousingPlanets");
        _missionsAvailable = Find("MissionsAvailable");
        _hasResources = Find("HasResources");
        _hasFaction = Find("HasFaction");
        _eventHighlight = Find("EventHighlight");
        _isTerritory = Find("IsTerritory");
        _hasHazard = Find("HasHazard");

        AnimatorParameterInfo Find(string name) => new(_animator, name);
    }

    /// <summary>
    /// ContextChanged calls this once it knows there is a point of interest. It runs again for the
    /// same system too, for instance when fleets move, so the steps have to bear repeating.
    /// </summary>
    void ShowFacts(GalaxyNode node)
    {
        UpdateSystemName(node);
        UpdateActiveMissionDisplay(node);
        UpdateCoordinatesDisplay(node);
        UpdateFactionsDisplay(node);
        UpdateEventHighlight(node);
        UpdateResourceList(node);
        UpdateHostiles(node);
        UpdateHousingIcon(node);
        UpdateTerritoryState(node);
        UpdateHazardousSystemState(node);
        UpdateStar(node);
        // The leaderboard keeps its place ids as text, so the number is written in the invariant
        // culture to compare equal whatever the player's language is.
        _fightingIcon.SetActive(LeaderboardManager.Instance.GetBattleActivity().Any(place => place.Id == node.ID.ToString(CultureInfo.InvariantCulture)));
        _freeMooring.SetActiveWithNullCheck(AllianceStarbaseManager.Instance.FreeMoorings.Contains(node.ID));
        _deepSpaceIcon.SetActive(node.IsDeepSpace);
        _superHighwaysIcon.SetActive(node.IsConnectedToSuperHighway());
    }

    /// <summary>
    /// Clear calls this while the context is being released. Dropping the territory here also makes
    /// the embassy button do nothing until another one is found.
    /// </summary>
    void ClearFacts()
    {
        _resourceList.ClearContents();
        _territoryContext = null;
        _territoryInfoWidget.ReleaseDataContext();
        _territoryOwnerStatusWidget.ReleaseDataContext();
    }

    void UpdateStar(GalaxyNode node)
    {
        // Each graphic takes the star's colour but keeps its own alpha, so layers that are meant
        // to be faint stay faint.
        var colour = _starSettings.ColorOf(node.ArtAssetId);
        foreach (var light in _starLight)
            light.Color = colour.WithAlpha(light.Color.A);
    }

    void UpdateSystemName(GalaxyNode node)
    {
        // A node without a translation id leaves the one the canvas context already holds, and the
        // title is then made from that.
        if (node.TranslationId is { } id)
            CanvasContext.LocationTranslationId = id;
        // The identifier has to be in place before Localize reads the context on the next line.
        _entityTitleContext.IdentifierParameters = [CanvasContext.LocationTranslationId];
        _locationNameText.SetTextParameters(LocaleUtilities.Localize(_entityTitleContext, false, false));
        _levelText.SetTextParameters(node.Level);
    }

    /// <summary>The one that has led here is told by its own words. Others are counted with it.</summary>
    void UpdateActiveMissionDisplay(GalaxyNode node)
    {
        // Null when the player wasn't led to this system; the goal's object is then hidden and its
        // old text doesn't matter.
        var goal = MissionManager.Instance.GoalAt(node.ID);
        _goal.SetActive(goal != null);
        if (goal != null)
            _goalText.SetContext(MissionManager.Instance.TitleOf(goal));
        var missions = MissionManager.Instance.GetSystemActiveMissions(node.ID, excludeArchived: false).FindAll(static mission => mission.Type != MissionType.Challenge);
        // At zero the old number stays in the text, but Exists finds nothing in an empty list, so
        // the animator's flag is false.
        if (missions.Count > 0)
            _missionsCountDisplay.SetTextParameters(missions.Count);
        // Asks for a mission whose active objective isn't the goal. With the goal's own mission
        // alone the count reads 1 and the flag is false; a second mission with another objective
        // makes the count 2 and the flag true.
        _animator.SetParameter(_missionsAvailable, missions.Exists(mission => mission.ActiveObjective != goal));
    }

    void UpdateCoordinatesDisplay(GalaxyNode node)
    {
        _bookmarkWidget.BindDataContext(DataProvider, new Bookmark(new Location(node.Address, node.GalaxyPosition, node.SystemPosition, NodeDepth.Galaxy, 0).ToKeep(), BookmarkLocationType.System));
        _bookmarkWidget.RefreshAppearance();
    }

    void UpdateFactionsDisplay(GalaxyNode node)
    {
        var faction = FactionsManager.Instance.TryGetFaction(node.FactionAlignmentID, out var found) ? found : null;
        // A faction without a RefId is treated like no faction at all: no image, a threat of 0 and
        // so no patrols, and the independent name below.
        var hasFaction = faction?.RefId != null;
        _animator.SetParameter(_hasFaction, hasFaction);
        _factionImg.SceneObject.SetActive(hasFaction);
        Specs.TryGetFactionsBehaviourSpec((int)node.FactionInfluence, out var behaviour);
        var threat = faction?.RefId != null ? faction.GetThreat(behaviour) : 0;
        _patrolsContainer.SetActive(threat > 0);
        if (faction?.RefId is not { } refs)
        {
            _factionNameAndRank.SetContext(_localeSettings.FactionIndependentName);
            return;
        }

        _factionImg.SetIdentifierParams(refs.ArtId);
        // The locale contexts are shared settings that get changed in place, so the parameters
        // must be set before SetContext or Localize uses them.
        _localeSettings.PatrolsContext.IdentifierParameters = [threat];
        _patrolsText.SetContext(_localeSettings.PatrolsContext);
        _localeSettings.FactionNameContext.IdentifierParameters = [refs.LocaId];
        // Without a rank the faction's name stands alone.
        if (faction.CurrentTierSpec is not { } rank)
        {
            _factionNameAndRank.SetContext(_localeSettings.FactionNameContext);
            return;
        }

        _localeSettings.FactionRankContext.IdentifierParameters = [rank.IdRefs.LocaId];
        // Name and rank are turned into finished words first and then put into the combined text,
        // which is why both contexts needed their identifiers by now.
        _localeSettings.FactionNameAndRankContext.TextParameters =
            [LocaleUtilities.Localize(_localeSettings.FactionNameContext, false, false), LocaleUtilities.Localize(_localeSettings.FactionRankContext, false, false)];
        // The standing is used as an index, so the colours must have an entry for each value, in
        // the order of that enum.
        _factionNameAndRank.SetColor(_factionStandingColours[(int)faction.OverallFactionStanding]);
        _factionNameAndRank.SetContext(_localeSettings.FactionNameAndRankContext);
    }

    /// <summary>Hides the event while the panel explains itself.</summary>
    void UpdateEventHighlight(GalaxyNode node)
    {
        // InfoStateChanged also calls this, not just ShowFacts, so the highlight follows the
        // explanation being opened or closed. A node with a negative index has no event either.
        var highlight = IsInfoShown || node.Index < 0 ? NoHighlight : (int)node.EventHighlightType;
        _animator.SetParameter(_eventHighlight, highlight);
        // While the explanation is open, the animator's value is enough, and the icon is left as
        // it was.
        if (IsInfoShown)
            return;

        // Starts from a clean state, so that the image or fallback of the system shown before
        // can't linger.
        _eventHighlightsFallback.SetActive(false);
        _eventHighlightsIcon.Clear();
        _eventHighlightsIcon.SceneObject.SetActive(highlight != NoHighlight);
        if (highlight == NoHighlight)
            return;

        // With an image id the picture is loaded and may still fail later; without one the
        // fallback is shown at once.
        if (TournamentManager.Instance.TryGetEventCalloutImageIdForGalaxyNode(node.ID, out var image) && image != null)
            _eventHighlightsIcon.SetLiveOpsImageID(image.ArtFileReference, clearFirst: true, keepInCache: false);
        else
            TryToShowHighlightFallbackImage();
    }

    /// <summary>
    /// Reached in two ways: straight from UpdateEventHighlight when there is no image, and through
    /// ImageLoadingFailedEvent when loading one fails.
    /// </summary>
    void TryToShowHighlightFallbackImage()
    {
        _eventHighlightsIcon.SceneObject.SetActive(false);
        _eventHighlightsFallback.SetActive(true);
    }

    void UpdateTerritoryState(GalaxyNode node)
    {
        _territoryContext = TerritoryCaptureManager.Instance.TryGetTerritoryForSystem(node.ID, out var territory) ? new TerritoryContext(territory) : null;
        _animator.SetParameter(_isTerritory, _territoryContext != null);
        // The two widgets are of different classes, so the array is typed by their common base to
        // treat them alike. Outside a territory they are released, so they don't go on showing the
        // last one.
        foreach (var widget in (Widget<TerritoryContext>?[])[_territoryInfoWidget, _territoryOwnerStatusWidget])
        {
            if (widget == null)
                continue;

            if (_territoryContext == null)
                widget.ReleaseDataContext();
            else
                widget.BindDataContext(DataProvider, _territoryContext);
            widget.RefreshAppearance();
        }
    }

    void UpdateResourceList(GalaxyNode node)
    {
        // The result may be null as well as empty; the pattern below covers both, and both clear
        // the list.
        var resources = World.GetSystemMineableResources(node.ID);
        _animator.SetParameter(_hasResources, resources is { Count: > 0 });
        if (resources is { Count: > 0 })
            _resourceList.ClearAndGenerateContents(DataProvider, resources.OrderByDescending(static resource => resource.Spec.SortingIndex).ToList());
        else
            _resourceList.ClearContents();
    }

    /// <summary>
    /// Levels come from the full list of hostiles and the node's level, while the list on screen
    /// gets the unique ones.
    /// </summary>
    void UpdateHostiles(GalaxyNode node)
    {
        var world = World;
        var hostiles = world.GetSystemMarauderInfo(node.ID);
        (_minHostileLevel, _maxHostileLevel) = hostiles is { Count: > 0 } ? world.GetSystemHostileLevel(hostiles, node.Level) : (0, 0);
        _hostilesList.ClearAndGenerateContents(DataProvider, world.GetSystemUniqueMaraudersInfo(hostiles));

        _hostilesContainer.SetActive(_maxHostileLevel > 0);
        if (_maxHostileLevel <= 0)
            return;

        // Levels 12 and 18 use the range text with both numbers. Levels 15 and 15 use the shorter
        // text with 15 alone.
        var isRange = _minHostileLevel != _maxHostileLevel;
        var text = isRange ? _hostilesLevelContext : _hostilesLevelMinContext;
        text.TextParameters = isRange ? [_minHostileLevel, _maxHostileLevel] : [_maxHostileLevel];
        _hostilesLevelText.SetContext(text);
    }

    void UpdateHousingIcon(GalaxyNode node)
    {
        if (_housingAvailableIcon != null)
            _housingAvailableIcon.SetActive(false);
        // The answer comes through a callback, and the panel may have moved to another system or
        // lost its context by then. Comparing the ids keeps a late answer for one system from
        // being shown on another.
        World.DoesSystemHaveHousing(node.ID, (system, hasHousing) =>
        {
            if (CanvasContext?.Poi != null && CanvasContext.Poi.ID == system)
                _animator.SetParameter(_hasHousingPlanets, hasHousing);
        });
    }

    void UpdateHazardousSystemState(GalaxyNode node)
    {
        // Whether there is a hazard is read from the canvas context, and the node is needed just
        // to build the details.
        var isHazardous = CanvasContext.IsHazardous;
        _animator.SetParameter(_hasHazard, isHazardous);
        if (!isHazardous)
            return;

        var hazard = World.CreateHazardGalaxyViewContext(node);
        _hazardSign.BindDataContext(DataProvider, hazard);
        hazardSystemViewInfoWidget.BindDataContext(DataProvider, hazard);
        // The ship is handed over after binding and before the refresh, so the refresh can take
        // both into account.
        hazardSystemViewInfoWidget.UpdateSelectedShip(Fleets.GetSelectedFleetData());
        hazardSystemViewInfoWidget.RefreshAppearance();

        _hazardName.SetContext(_hazardTexts.GetHazardTextContextByType(hazard.HazardSpec, shortName: true));
    }
}
