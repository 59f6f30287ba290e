using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Numerics;

namespace Vantro.Orvex.FleetManagement;

/// <summary>Leads the player to a fleet or a place on the map, from anywhere.</summary>
public partial class FleetsManager
{
    const long NothingToSelect = -1;

    /// <summary>The map selects it as soon as it stands there.</summary>
    [Stored] LongVariable _poiToSelect;

    CachedService<StarbaseService> _starbaseServiceCache;
    CachedService<GameWorldService> _gameWorldServiceCache;
    CachedService<SystemService> _systemServiceCache;
    Routine? _tracking;

    StarbaseService StarbaseService => _starbaseServiceCache.Required;
    GameWorldService GameWorldService => _gameWorldServiceCache.Required;
    SystemService SystemService => _systemServiceCache.Required;

    public void RequestViewFleet(FleetPlayerData? fleetData, bool showSystemInfo)
    {
        if (fleetData == null)
            return;

        AnalyticsSystem.PostTap("fleetbar", fleetData.ID.ToString(CultureInfo.InvariantCulture), IsSceneChangeRequired(fleetData) ? "View_ToNavigation" : "View_NavigationFocus");
        if (IsSceneChangeRequired(fleetData))
            TriggerSectionChange(fleetData, showSystemInfo);
        else if (IsFleetInNavSection(fleetData))
            OnViewFleetLocationInSpace(fleetData, showSystemInfo);
        else if (IsFleetInDrydockSection(fleetData))
            ViewHome(showSystemInfo);
    }

    /// <summary>Whether the player isn't on the map, and has to go there first.</summary>
    public bool IsSceneChangeRequired(FleetPlayerData fleetData) => !SectionSceneChangeController.IsOnMap
        && (IsFleetInNavSection(fleetData) || IsFleetInDrydockSection(fleetData));

    public void TriggerSectionChange(FleetPlayerData fleetData, bool showSystemInfo)
    {
        if (IsFleetInDrydockSection(fleetData))
        {
            NavigationSectionManager.ChangeNavigationSectionToFleet(fleetData.ID, new NodeAddress(StarbaseService.GetStarbaseAddress().System),
                StarbaseService.GetStarbaseCoordinates(), false);
            return;
        }

        var address = fleetData.ActiveCourse?.CurrentSection?.Address ?? fleetData.Address;
        NavigationSectionManager.ChangeNavigationSectionToFleet(fleetData.ID, address,
            address.NodeDepth == NodeDepth.Galaxy ? fleetData.GalaxyPosition : fleetData.SystemPosition, showSystemInfo);
        TrackFleet(fleetData.ID, false);
    }

    /// <summary>Works only on the map.</summary>
    public void OnViewFleetLocationInSpace(FleetPlayerData fleetData, bool showSystemInfo)
    {
        if (!TryGetMap("FleetHelper:OnViewFleetLocation() Failed to Find the NavigationManager", out var map))
            return;

        var viewing = map.ViewData.ViewingAddress;
        // Whoever defends a star has to see the fight, which the galaxy doesn't show.
        var staysInGalaxy = viewing.NodeDepth == NodeDepth.Galaxy && fleetData.Address.NodeDepth == NodeDepth.SolarSystem && !fleetData.IsInWaveDefense;
        var address = staysInGalaxy ? viewing : fleetData.Address;
        var position = fleetData.GetRelativePosition(address.NodeDepth);
        if (viewing.InSameNode(address))
            map.NavigationCamera.SetFocusPositionAndZoom(position, map.NavigationCamera.NavZoomCamera.CurrentZoomLevel);
        else
            NavigationSectionManager.ChangeNavigationSection(address, position, false, showSystemInfo, null);
        TrackFleet(fleetData.ID, false);
    }

    /// <param name="zoomLevels">Null keeps the present one.</param>
    /// <param name="poiToSelect">Chosen as soon as the map shows it; 0 for none.</param>
    /// <param name="filterAddress">Stays on the galaxy map when that is on screen.</param>
    public void OnViewLocationInSpace(NodeAddress address, Vector3? position, bool showSystemInfo, ZoomLevels? zoomLevels, long poiToSelect, bool filterAddress)
    {
        var target = address.FilterByDepth(NodeDepth.SolarSystem);
        if (SectionSceneChangeController.IsOnMap)
        {
            if (!TryGetMap("FleetHelper:OnViewLocation() Failed to Find the NavigationManager", out var map))
                return;

            var viewing = map.ViewData.ViewingAddress;
            if (viewing.InSameSystem(target))
                map.NavigationCamera.SetFocusPosition(position ?? Vector3.Zero);
            else
            {
                // Whoever looks into a system is led by its own coordinates.
                if (viewing.NodeDepth == NodeDepth.Galaxy && target.NodeDepth > NodeDepth.Galaxy && (filterAddress || !IsViewable(target)))
                {
                    if (GameWorldService.GetTreeNode(target.System) is not { } node)
                        (position, poiToSelect) = (GalaxyPositionOf(target), 0);
                    else
                        position ??= node.Coords.ToVec3XZ();
                }

                if (filterAddress)
                {
                    if (viewing.NodeDepth == NodeDepth.Galaxy && target.System != NodeAddress.InvalidNodeIdValue)
                        position = GalaxyPositionOf(target);
                    target = target.FilterByDepth(viewing.NodeDepth);
                }

                NavigationSectionManager.ChangeNavigationSection(target, position, false, showSystemInfo, zoomLevels);
            }
        }
        else
        {
            try
            {
                NavigationSectionManager.ChangeNavigationSection(target, position, false, showSystemInfo, zoomLevels);
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
                SectionManager.GoBack();
            }
        }

        // What was wanted before is forgotten: it may never come.
        _poiToSelect.Value = poiToSelect == 0 ? NothingToSelect : poiToSelect;
        if (poiToSelect != 0)
            MissionManager.Instance.LetArrive();
    }

    /// <summary>Looks for a hostile of at least a level, near an address.</summary>
    /// <param name="nobodyThere">Called when there is none.</param>
    public void OnViewMarauderLocationInSpace(NodeAddress address, int level, bool showSystemInfo, Action? nobodyThere = null)
    {
        if (SectionSceneChangeController.IsOnMap)
        {
            if (!TryGetMap("FleetsManager: OnViewMarauderLocationInSpace() Failed to Find the NavigationManager", out var map))
                return;

            var viewing = map.ViewData.ViewingAddress;
            if (viewing.NodeDepth == NodeDepth.Galaxy && address.NodeDepth == NodeDepth.SolarSystem)
                address = viewing;
            if (viewing.InSameNode(address))
            {
                map.NavigationCamera.SetFocusPositionAndZoom(Vector3.Zero, ZoomLevels.Middle);
                TrackMarauder(address, true, level, nobodyThere);
                return;
            }
        }

        NavigationSectionManager.ChangeNavigationSection(address, Vector3.Zero, false, showSystemInfo, null);
        TrackMarauder(address, true, level, nobodyThere);
    }

    /// <summary>The camera follows the fleet as soon as the map shows it.</summary>
    public void TrackFleet(long fleetID, bool selectPOI) => Track(pan => pan.TrackPoiWhenAvailable(fleetID, selectPOI));

    /// <param name="find">Chooses another one than the weakest.</param>
    public void TrackMarauder(NodeAddress address, bool selectPOI, int targetLevel, Action? nobodyThere = null, Func<FleetDeployedData?>? find = null) =>
        Track(pan => pan.TrackMarauderWhenAvailable(address, selectPOI, targetLevel, nobodyThere, find));

    void Track(Func<NavigationPan, System.Collections.IEnumerator> follow)
    {
        this.SafeStopCoroutine(ref _tracking);
        _tracking = StartRoutine(Follow());

        System.Collections.IEnumerator Follow()
        {
            // The player may still be on the way to the map.
            NavigationManager? map;
            while (!TryGetMap(out map) && Sections.IsSectionChangeInProgress)
                yield return null;
            var pan = map == null ? null : map.GetComponentInChildren<NavigationPan>();
            if (pan == null)
                yield break;
            for (var way = follow(pan); way.MoveNext();)
                yield return way.Current;
        }
    }

    void ViewHome(bool showSystemInfo)
    {
        var address = new NodeAddress(StarbaseService.GetStarbaseAddress().System);
        var position = StarbaseService.GetStarbaseCoordinates();
        if (TryGetMap(out var map) && map.ViewData.ViewingAddress.NodeDepth == NodeDepth.Galaxy)
        {
            position = GalaxyPositionOf(address);
            address = address.FilterByDepth(NodeDepth.Galaxy);
        }

        OnViewLocationInSpace(address, position, showSystemInfo, null, 0, true);
        GameEvents.UI_FLEETBAR_VIEW_FLEET.Post();
    }

    bool IsViewable(NodeAddress address) => GameWorldService.TryGetGalaxyNode(address, out var node) && node.IsViewable;

    Vector3 GalaxyPositionOf(NodeAddress address) =>
        GameWorldService.TryGetGalaxyNode(address, out var node) ? node.GalaxyPosition : Vector3.Zero;

    /// <summary>False while the map isn't there.</summary>
    static bool TryGetMap([NotNullWhen(true)] out NavigationManager? map)
    {
        var section = NavigationSectionManager.Instance;
        map = section == null ? null : section.NavigationManager;
        return map != null;
    }

    static bool TryGetMap(string failure, [NotNullWhen(true)] out NavigationManager? map)
    {
        if (TryGetMap(out map))
            return true;
        Debug.LogError(failure);
        return false;
    }
}
