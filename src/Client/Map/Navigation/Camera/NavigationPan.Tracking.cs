using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Following something on the map, until the player drags, another place is asked for, or it is gone. What it is decides where its
/// place comes from; a fleet's is where it is drawn.
/// </summary>
public partial class NavigationPan
{
    const float MarauderPatience = 10;

    /// <summary>Part of the way from the circle of an armada to its target, so that both are in the picture.</summary>
    const float TowardsTarget = 0.3f;

    /// <summary>The same from somebody else's ship to the star, as soon as that can be seen: around a ship at the rim of a system most of the picture would be empty.</summary>
    const float TowardsStar = 0.3f;

    /// <summary>How fast the view catches up, as a rate each second.</summary>
    [Stored] float _fleetTrackingMultiplier = 10;

    POI? _trackingPOI;

    /// <summary>Null when the thing has no place any more. A battle has none of its own, but isn't let go.</summary>
    Func<Vector3?>? _findTarget;
    bool _offsetTracking;
    bool _reachedTrackingFleet;

    /// <summary>Where in the view something that is followed stands, as shares of its size.</summary>
    [field: Stored] public Vector3 TrackingOffset { get; set; } = new(0.5f, 0.5f, 0);

    static NavigationSectionManager Map => NavigationSectionManager.Instance;
    static NodeAddress ViewedAddress => Map.NavigationManager.ViewData.ViewingAddress;

    static bool IsMapReady => Map != null && !Map.NavigationTransitionAnimator.ViewTransitioning && Map.State != SceneState.Loading &&
                              !SectionManager.IsChanging;

    public POI? GetTrackingPOI() => _trackingPOI;

    /// <param name="poi">Null ends it.</param>
    public void SetTrackingPOI(POI? poi)
    {
        if (_trackingPOI != null)
            _wasTrackingCoolDown = _afterTrackingCoolDown;
        _reachedTrackingFleet &= poi != null && poi == _trackingPOI;
        _trackingPOI = poi;
        ResetTrackingData();
        _offsetTracking = poi != null;
        if (poi != null)
            FindTarget(poi);
    }

    public void ResetTrackingData() => _findTarget = null;

    public bool GetTrackingFleetPosition(ref Vector3 position)
    {
        position = Transform.Position;
        return _trackingPOI != null;
    }

    /// <summary>Follows something that the map may show only later. Ends when the system on view turns out to be the wrong one.</summary>
    public IEnumerator TrackPoiWhenAvailable(long poiID, bool selectPOI)
    {
        while (true)
        {
            if (IsMapReady)
            {
                if (ViewedAddress.NodeDepth != NodeDepth.SolarSystem || TryTrack(poiID, selectPOI))
                    yield break;
                if (Deployments.GetDeployedFleet(poiID) is { } fleet && !TryFocus(fleet))
                    yield break;
            }

            yield return null;
        }
    }

    /// <summary>Follows a hostile of at least a level, or any for a level below 1.</summary>
    /// <param name="nobodyThere">Called when there is none, or when none came into view for a while. Nobody knows before the system's content has come.</param>
    /// <param name="find">Chooses another one than the weakest.</param>
    public IEnumerator TrackMarauderWhenAvailable(NodeAddress address, bool selectPOI, int targetLevel, Action? nobodyThere = null, Func<FleetDeployedData?>? find = null)
    {
        var (patience, found, level) = (MarauderPatience, 0L, targetLevel < 1 ? -1 : targetLevel);
        while (patience > 0)
        {
            if (IsMapReady)
            {
                if (ViewedAddress.NodeDepth != NodeDepth.SolarSystem || !SectionSceneChangeController.IsOnMap ||
                    found != 0 && TryTrack(found, selectPOI))
                    yield break;

                if ((find == null ? Deployments.GetMarauder(level, -1) : find()) is { } marauder)
                {
                    SetFocusPosition(marauder.SystemPosition);
                    found = marauder.ID;
                }
                else if (!SystemManager.Instance.IsLoadingSystemData)
                {
                    break;
                }

                if (!SystemManager.Instance.IsLoadingSystemData)
                    patience -= Clock.Delta;
            }

            yield return null;
        }

        nobodyThere?.Invoke();
    }

    /// <summary>Measures on the map from where a point of the view lies to where the middle of the main frame lies.</summary>
    public static Vector2 GetWorldPositionTrackingOffset(Camera cam, Vector3 trackingOffset)
    {
        var middle = GetPointOnRay(cam, new Vector3(ScreenManager.GetUiFrameViewport(UIFrame.Main).Center, 0));
        var wanted = GetPointOnRay(cam, trackingOffset);
        return new Vector2(middle.X - wanted.X, middle.Y - wanted.Y);
    }

    /// <summary>Where a point of the view lies on the map, as x and y; the origin where it lies beside it.</summary>
    public static Vector3 GetPointOnRay(Camera camera, Vector3 viewportPoint)
    {
        var ray = camera.ViewportRay(new Vector2(viewportPoint.X, viewportPoint.Y));
        var distance = ray.Direction.Y == 0 ? -1 : -ray.Origin.Y / ray.Direction.Y;
        if (distance < 0)
            return Vector3.Zero;

        var point = ray.At(distance);
        return new Vector3(point.X, point.Z, 0);
    }

    void Follow()
    {
        NavigationCameraEvents.AboutToChangeViewEvent += OnAboutToChangeView;
        DeploymentEvents.OnFleetsDisposedEvent += OnFleetsDisposed;
    }

    void OnAboutToChangeView(NodeAddress address)
    {
        SetTrackingPOI(null);
        _nodeDepth = address.NodeDepth;
    }

    void OnFleetsDisposed(List<FleetDeployedData> fleets)
    {
        if (_trackingPOI != null && fleets.Exists(fleet => fleet.ID == _trackingPOI.ID))
            SetTrackingPOI(null);
    }

    void FindTarget(POI poi)
    {
        switch (poi.InteractableType)
        {
            case InteractableType.Planet when GameWorldManager.Instance.TryGetPlanetarySystem(poi.Address.System, poi.Address.Planet, out var planet):
                _findTarget = () => planet.NodeData.Coords.ToVec3XZ();
                break;
            case InteractableType.Star when GameWorldManager.Instance.TryGetGalaxyNode(poi.Address, out var node):
                _findTarget = () => node.GalaxyPosition;
                break;
            case InteractableType.Starbase:
                FollowLocation(SystemManager.Instance.GetStarbaseData(poi.StringID));
                break;
            case InteractableType.Fleet when Deployments.GetDeployedFleet(poi.ID) is { } fleet:
                // The player's own fleet stands in the middle; of others there is more to read.
                _offsetTracking = !fleet.IsLocalPlayer;
                _findTarget = () => FindFleet(fleet) * (fleet.IsLocalPlayer ? 1 : MathUtils.LinearMap(MapZoom.NormalizedZoom, 0.3f, 0.6f, 1, 1 - TowardsStar));
                break;
            case InteractableType.Armada when ArmadaManager.Instance.GetArmadaWithId(poi.ID) is { } armada:
                _findTarget = () => poi == null ? null : Vector3.Lerp(armada.SystemPosition, (armada.TargetLocationData ?? armada).SystemPosition, TowardsTarget);
                break;
            case InteractableType.Armada or InteractableType.CelestialObject or InteractableType.AllianceStarbase or InteractableType.WaveDefenseCentralEntity:
                _findTarget = () => poi == null ? null : poi.Transform.Position - OriginOfDepth;
                break;
            case InteractableType.Battle:
                _findTarget = () => poi == null ? null : CurrentPosition;
                break;
        }
    }

    static Vector3 OriginOfDepth => Map.NavigationManager.ViewData.Camera.SceneOffsetPosition;

    void FollowLocation(ILocationData? location)
    {
        if (location != null)
            _findTarget = () => location.GetRelativePosition(_nodeDepth);
    }

    Vector3? FindFleet(FleetDeployedData fleet)
    {
        var position = Vector3.Zero;
        return fleet.Address.InSameSystem(ViewedAddress) && Map.NavigationManager.GetClientSidePredictedPositionOrServerPosition(fleet, _nodeDepth, ref position)
            ? position
            : null;
    }

    void Track()
    {
        if (_trackingPOI == null)
        {
            _wasTrackingCoolDown = MathF.Max(0, _wasTrackingCoolDown - Clock.Delta);
            return;
        }

        if (_findTarget?.Invoke() is not { } target)
        {
            _trackingPOI = null;
            return;
        }

        if (_offsetTracking && _trackingPOI.InteractableType != InteractableType.Battle)
        {
            var offset = GetWorldPositionTrackingOffset(SceneCamera, TrackingOffset);
            target += new Vector3(offset.X, 0, offset.Y);
        }

        var share = _reachedTrackingFleet ? 1 : Math.Clamp(Clock.Delta * _fleetTrackingMultiplier, 0, 1);
        var position = Vector3.Lerp(CurrentPosition, target, share);
        _reachedTrackingFleet |= Vector3.DistanceSquared(position, target) < 1;
        Transform.LocalPosition = position;
    }

    bool TryTrack(long poiID, bool selectPOI)
    {
        // A battle has the id of its attacker.
        var poi = POI.GetOfType(poiID, InteractableType.Fleet) ?? POI.Get(poiID);
        if (poi == null)
            return false;

        SetTrackingPOI(poi);
        if (selectPOI)
            Map.NavigationManager.SelectPoi(poiID);
        return true;
    }

    /// <summary>False when the fleet is elsewhere.</summary>
    bool TryFocus(FleetDeployedData fleet)
    {
        if (!fleet.Address.InSameSystem(ViewedAddress))
            return false;

        SetFocusPosition(fleet.SystemPosition);
        return true;
    }
}
