/*
 * Fills the star panel with what the client knows of one system. FindFacts ties the animator
 * parameters to their names and has to run before ShowFacts, which takes a node and updates each
 * fact in turn. Facts reach the screen in two ways: as texts and lists, and as animator parameters
 * that tell which of them apply. Housing alone is answered through a callback, which checks that
 * the panel still shows the same system. ClearFacts empties the hostiles text and the resource
 * list.
 */
using System.Linq;
using Vantro.Client.Animation;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>What is known of the system.</summary>
public partial class StarNodeObjectViewerWidget
{
    /// <summary>
    /// Written to the EventHighlight parameter in place of a highlight type.
    /// </summary>
    const int NoHighlight = -1;

    [Stored] TextLocalizer _locationNameText;
    [Stored] TextLocalizer _levelText;
    [Stored(Optional = true)] TextLocalizer _missionsCountDisplay;
    [Stored] TextLocalizer _hostilesLevelText;
    [Stored(Optional = true)] TextLocalizer _factionNameAndRank;
    [Stored] BaseListContainer _resourceList;
    [Stored(Optional = true)] BaseListContainer _hostilesList;
    [Stored] SceneObject _hostilesContainer;
    [Stored(Optional = true)] SceneObject _housingAvailableIcon;
    [Stored(Optional = true)] SceneObject _deepSpaceIcon;
    [Stored(Optional = true)] SceneObject _superHighwaysIcon;
    [Stored(Optional = true)] TextLocalizer _hazardName;
    [Stored] HazardLocaleSettings _hazardTexts;

    readonly LocaleTextContext _entityTitleContext = new("title_{0}", "entity");
    /// <summary>
    /// One text for a range of levels and one for a single level; UpdateHostiles chooses between
    /// them and fills in the numbers.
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
    long _minHostileLevel;
    long _maxHostileLevel;

    /// <summary>
    /// Needs _animator to be set already, as each parameter is built from it.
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
        UpdateHazardousSystemState(node);
        if (_deepSpaceIcon != null)
            _deepSpaceIcon.SetActive(node.IsDeepSpace);
        if (_superHighwaysIcon != null)
            _superHighwaysIcon.SetActive(node.IsConnectedToSuperHighway());
    }

    void ClearFacts()
    {
        _hostilesLevelText.ClearTextParameters();
        _resourceList.ClearContents();
    }

    void UpdateSystemName(GalaxyNode node)
    {
        // A node without a translation id leaves the one already in the context, and the title is
        // then made from that.
        if (node.TranslationId is { } id)
            CanvasContext.LocationTranslationId = id;
        // The id completes the key: 57 gives title_57 in the entity category.
        _entityTitleContext.IdentifierParameters = [CanvasContext.LocationTranslationId];
        _locationNameText.SetTextParameters(LocaleUtilities.Localize(_entityTitleContext, false, false));
        _levelText.SetTextParameters(node.Level);
    }

    void UpdateActiveMissionDisplay(GalaxyNode node)
    {
        // Archived missions count, challenges do not. With a count of 0 the text keeps its last
        // number and only the animator parameter changes.
        var count = MissionManager.Instance.GetSystemActiveMissions(node.ID, excludeArchived: false).Count(static mission => mission.Type != MissionType.Challenge);
        if (count > 0 && _missionsCountDisplay != null)
            _missionsCountDisplay.SetTextParameters(count);
        _animator.SetParameter(_missionsAvailable, count > 0);
    }

    void UpdateCoordinatesDisplay(GalaxyNode node)
    {
        if (_bookmarkWidget == null)
            return;

        // The bookmark is built anew from the node at galaxy depth, so the widget follows the
        // system shown.
        _bookmarkWidget.BindDataContext(DataProvider, new Bookmark(new Location(node.Address, node.GalaxyPosition, node.SystemPosition, NodeDepth.Galaxy, 0), BookmarkLocationType.System));
        _bookmarkWidget.RefreshAppearance();
    }

    /// <summary>Until the factions are known to the client every system stands for itself.</summary>
    void UpdateFactionsDisplay(GalaxyNode node)
    {
        // The parameter is false for every node, and the faction text gets the name for
        // independent systems.
        _animator.SetParameter(_hasFaction, false);
        if (_factionNameAndRank != null)
            _factionNameAndRank.SetContext(_localeSettings.FactionIndependentName);
    }

    /// <summary>
    /// No highlight while the info is shown or when the node's index is negative; otherwise the
    /// number of the node's highlight type is passed on.
    /// </summary>
    void UpdateEventHighlight(GalaxyNode node) =>
        _animator.SetParameter(_eventHighlight, IsInfoShown || node.Index < 0 ? NoHighlight : (int)node.EventHighlightType);

    void UpdateResourceList(GalaxyNode node)
    {
        // The result may be null or empty, and hasAny is false for both.
        var resources = GameWorldManager.Instance.GetSystemMineableResources(node.ID);
        var hasAny = resources is { Count: > 0 };
        _animator.SetParameter(_hasResources, hasAny);
        // The highest SortingIndex comes first. Without resources the list is cleared, or those of
        // the system shown before would stay.
        if (hasAny)
            _resourceList.ClearAndGenerateContents(DataProvider, resources.OrderByDescending(static resource => resource.Spec.SortingIndex).ToList());
        else
            _resourceList.ClearContents();
    }

    void UpdateHostiles(GalaxyNode node)
    {
        var world = GameWorldManager.Instance;
        // Null or no hostiles give the levels (0, 0), which hides the container further down.
        var hostiles = world.GetSystemMarauderInfo(node.ID);
        (_minHostileLevel, _maxHostileLevel) = hostiles is { Count: > 0 } ? world.GetSystemHostileLevel(hostiles, node.Level) : (0, 0);
        if (_hostilesList != null)
            _hostilesList.ClearAndGenerateContents(DataProvider, world.GetSystemUniqueMaraudersInfo(hostiles));

        _hostilesContainer.SetActive(_maxHostileLevel > 0);
        // The level text is not touched here, as its container is hidden.
        if (_maxHostileLevel <= 0)
            return;

        // Levels 12 and 15 use the range text with both numbers; 15 and 15 use the other text with
        // 15 alone.
        var isRange = _minHostileLevel != _maxHostileLevel;
        var text = isRange ? _hostilesLevelContext : _hostilesLevelMinContext;
        text.TextParameters = isRange ? [_minHostileLevel, _maxHostileLevel] : [_maxHostileLevel];
        _hostilesLevelText.SetContext(text);
    }

    void UpdateHousingIcon(GalaxyNode node)
    {
        // The icon goes off before the question is put; the answer itself goes to the animator
        // parameter.
        if (_housingAvailableIcon != null)
            _housingAvailableIcon.SetActive(false);
        GameWorldManager.Instance.DoesSystemHaveHousing(node.ID, (system, hasHousing) =>
        {
            // The answer can come when the panel has lost its context or moved to another system.
            // It counts only if its system is still the one shown, or the new system would get the
            // old one's answer.
            if (CanvasContext?.Poi != null && CanvasContext.Poi.ID == system)
                _animator.SetParameter(_hasHousingPlanets, hasHousing);
        });
    }

    void UpdateHazardousSystemState(GalaxyNode node)
    {
        // Whether there is a hazard, and which, comes from the canvas context; only its level and
        // the visited state come from the node.
        var isHazardous = CanvasContext.IsHazardous;
        _animator.SetParameter(_hasHazard, isHazardous);
        _animator.SetParameter(_isTerritory, false);
        // The animator parameters are already set, so leaving here skips only the name. The lookup
        // is also told whether the system is still unvisited, and may find no text.
        if (!isHazardous || _hazardName == null || CanvasContext.Hazard is not { } hazard || _hazardTexts.GetHazardTextContextByType(hazard, !node.Visited) is not { } name)
            return;

        name.TextParameters = [node.HazardLevel];
        _hazardName.SetContext(name);
    }
}
