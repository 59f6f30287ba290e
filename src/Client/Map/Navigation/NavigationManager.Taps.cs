using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Finds out what a tap means, and tells it through <see cref="InputEvents"/>.</summary>
public partial class NavigationManager
{
    const float NarrowScreen = 600;
    const float WideScreen = 2048;
    const float DoubleTapDuration = 0.7f;

    /// <summary>Centimetres that the second tap may be away from the first.</summary>
    const float DoubleTapMovement = 1;

    /// <summary>Units of the canvas that a finger reaches around its point.</summary>
    const float FingerReach = 28;

    /// <summary>Of two things that are hardly farther apart the one that matters more is meant.</summary>
    const float SameSpot = 2;

    [Stored] float _singleTapDuration = 0.5f;

    /// <summary>Centimetres that a finger may slip: on a narrow screen, and on a wide one.</summary>
    [Stored] float _minTapDistanceDelta = 0.5f;
    [Stored] float _maxTapDistanceDelta = 1;

    /// <summary>How much of the points' margins counts from the nearest, and from the farthest.</summary>
    [Stored] float _poiDistanceMinZoom;
    [Stored] float _poiDistanceMaxZoom = 4;
    [Stored] InteractionSphere[] _interactionSpheres = [];

    /// <summary>What the last tap hit. The next one fills it anew.</summary>
    readonly List<POI> _selectionPoiList = new();

    /// <summary>The star that the last single tap chose, or null.</summary>
    POI? _chosenStar;

    /// <summary>The last single tap has delivered something for a mission or chosen a ship of the player's, after which nothing is offered.</summary>
    bool _isDone;

    /// <summary>Of several quick taps at one place the last that did something by itself, counted from 1.</summary>
    int _tapThatCounted;

    [AllowNull] TapRecognizer _tapRecognizer;
    [AllowNull] TapRecognizer _doubleTap;

    public float ScaleDistanceDeltaBasedOnScreenSize() =>
        MathUtils.LinearMap(Screen.Width, NarrowScreen, WideScreen, _minTapDistanceDelta, _maxTapDistanceDelta);

    public float GetScaledPoiDistance() => MathUtils.LinearMap(Zoom.NormalizedZoom, 0, 1, _poiDistanceMinZoom, _poiDistanceMaxZoom);

    /// <summary>Does what a tap of the player there would do.</summary>
    /// <param name="forceIncludePOI">Counts in any case, and first; may be null.</param>
    public void SelectPoisAt(Vector2 touchLocation, POI? forceIncludePOI)
    {
        var (point, ray) = Under(touchLocation);
        var isOutside = ViewingDepth == NodeDepth.SolarSystem && !IsPositionInCurrentSystemBounds(point);

        // Names and signs may stand out of the system.
        if (!isOutside || forceIncludePOI != null)
        {
            var hits = FindHits(touchLocation, point, ray, forceIncludePOI);
            if (hits is [{ } own] && IsOwnShip(own))
            {
                // Nothing is to be done there but what the bar of fleets offers, and that closes with every other choice.
                _interaction.OrNull()?.HideInteraction();
                Fleets.SelectTargetFleet(own.ID);
                return;
            }

            if (hits.Count > 0)
            {
                // The next tap fills ours anew.
                InputEvents.OnMultiplePOISingleClick.Raise([.. hits]);
                return;
            }
        }

        if (TutorialManager.IsBlockingInput)
            return;
        if (isOutside)
            InputEvents.OnOutOfBoundsClickEvent.Raise(point);
        else
            InputEvents.OnEmptySpaceSingleClick.Raise(point);
    }

    /// <summary>What a tap there would choose; null for nothing, as outside of the system.</summary>
    public POI? PoiUnder(Vector2 touchLocation)
    {
        if (_transitionAnimator.ViewTransitioning || IsTooFar(touchLocation, out var touched))
            return null;

        var (point, ray) = Under(touchLocation);
        if (touched == null && ViewingDepth == NodeDepth.SolarSystem && !IsPositionInCurrentSystemBounds(point))
            return null;

        var hits = FindHits(touchLocation, point, ray, touched);
        return hits.Count > 0 ? hits[0] : null;
    }

    /// <summary>The planet that is seen or named at this place of the scene, also one where nothing is to be done; null for none.</summary>
    public POI? PlanetAt(Vector3 place)
    {
        var seen = Pan.SceneCamera.WorldToScreen(place);
        var finger = new Vector2(seen.X, seen.Y);
        var found = new List<POI>();
        POI.FindSeen(Under(finger).Ray, found);
        return found.Find(static poi => poi.InteractableType == InteractableType.Planet)
            ?? (LabelPlacementSystem.PoiAt(finger) is { InteractableType: InteractableType.Planet } named ? named : null);
    }

    /// <summary>The territory whose name is there, with no star below; null for none.</summary>
    public Territory? TerritoryUnder(Vector2 touchLocation) =>
        ViewingDepth == NodeDepth.Galaxy && PoiUnder(touchLocation) == null && LabelPlacementSystem.RecordAt(touchLocation) is TerritoryLocationData place ? place.Territory : null;

    public List<POI> DidTouchPOI(Vector2 touchPos, Vector3 mouseWorld, Ray mouseWorldRay, POI? forceIncludePOI)
    {
        _selectionPoiList.Clear();
        if (forceIncludePOI != null)
            _selectionPoiList.Add(forceIncludePOI);
        POI.FindSelectedPointsOfInterest(mouseWorld, mouseWorldRay, GetScaledPoiDistance(), _interactionSpheres, _selectionPoiList);
        // Whoever taps into the circle of an armada wants to know of it, not to fly to that very spot.
        if (_selectionPoiList.Count == 0 && ViewingDepth == NodeDepth.SolarSystem && ArmadaAt(touchPos, mouseWorld) is { } armada)
            _selectionPoiList.Add(armada);
        if (_selectionPoiList.Count > 1 && (TutorialManager.IsBlockingInput || ViewingDepth != NodeDepth.SolarSystem))
            _selectionPoiList.RemoveRange(1, _selectionPoiList.Count - 1);
        return _selectionPoiList;
    }

    /// <param name="worldPosition">Of the scene.</param>
    public bool IsPositionInCurrentSystemBounds(Vector3 worldPosition) =>
        GetActiveNodeData() is { } system && _transitionAnimator.CurrentDepthTransform.OrNull() is { } root && Vector3.Distance(root.Position, worldPosition) <= system.Radius;

    /// <summary>What lies there but offers nothing.</summary>
    public static void RemoveUnselectablePois(List<POI> pois) => pois.RemoveAll(static poi => poi.InteractableType switch
    {
        InteractableType.Planet => !IsSelectablePlanet(poi.ID),
        InteractableType.Fleet => !IsSelectableFleet(Deployments.GetDeployedFleet(poi.ID)),
        _ => false
    });

    /// <summary>What matters more comes first, then what is nearer. A fleet that waits in the middle of a planet doesn't hide it.</summary>
    public static void SortPOIList(List<POI> pois, Vector3 touchPosition)
    {
        pois.Sort((a, b) => (-GetPriority(a), DistanceTo(a)).CompareTo((-GetPriority(b), DistanceTo(b))));

        float DistanceTo(POI poi) => Vector3.Distance(poi.Transform.Position, touchPosition) + (poi.InteractableType == InteractableType.Fleet ? 1 : 0);
    }

    /// <summary>What can be chosen there, the first before all. A ship of the player stands alone, and only where nothing else is or where it was touched itself.</summary>
    List<POI> FindHits(Vector2 touchLocation, Vector3 point, Ray ray, POI? touched)
    {
        var hits = DidTouchPOI(touchLocation, point, ray, touched);
        var own = hits.Find(CanChooseOwn);
        RemoveUnselectablePois(hits);
        if (hits.Count > 1)
            SortPOIList(hits, point);
        PutFirst(hits, touched);
        if (own != null && (hits.Count == 0 || own == touched))
        {
            hits.Clear();
            hits.Add(own);
        }

        return hits;
    }

    /// <summary>A lesson asks for other things, and among the stars ships lie over these.</summary>
    bool CanChooseOwn(POI poi) => ViewingDepth == NodeDepth.SolarSystem && !TutorialManager.IsBlockingInput && IsOwnShip(poi);

    /// <summary>Whoever mines is found by the mine.</summary>
    static bool IsOwnShip(POI poi) => poi.InteractableType == InteractableType.Fleet
        && Deployments.GetDeployedFleet(poi.ID) is { IsLocalPlayer: true, CurrentState: not DeployedFleetState.Docked };

    /// <summary>Whoever taps a name means whose name it is, whatever else lies there. It may be in the list twice: by its name, and by its place.</summary>
    static void PutFirst(List<POI> hits, POI? named)
    {
        if (named != null && hits.RemoveAll(poi => poi == named) > 0)
            hits.Insert(0, named);
    }

    static bool IsSelectablePlanet(long id)
    {
        if (World.GetTreeNode(id) is not { } node)
            return false;

        var attributes = node.ParsedAttributes;
        var hasMine = MiningManager.Instance.GetCachedNodeData(id)?.MiningSlots is { Count: > 0 };
        if (attributes.Mineable || attributes.DockingPointType == DockPointType.CAPTURING)
            return hasMine;
        return attributes.MissionsAvailable || attributes.TerritoryEmbassy || World.GetStaticTreeNodeType(node) == StaticNodeType.PlayerContainer;
    }

    static bool IsSelectableFleet(FleetDeployedData? fleet)
    {
        if (fleet == null || fleet.IsLocalPlayer)
            return false;

        var record = fleet.DeployedFleet;
        if (record.MiningSlot is { } slot && fleet.CurrentState == DeployedFleetState.Docked && slot.DockPointType is DockPointType.MINING or DockPointType.CAPTURING)
            return false;
        if (fleet.FleetType is DeployedFleetType.NpcInstantiated or DeployedFleetType.Challenge && record.RefId == null)
            return false;
        return !fleet.HasActiveStatusEffect(StatusEffectType.Cloaked) || fleet.IsDetected;
    }

    static int GetPriority(POI poi) => poi.InteractableType switch
    {
        // From near one looks at the ships that gather.
        InteractableType.Armada => MapView.ZoomLevel == ZoomLevels.Near ? -1 : 1,
        InteractableType.MissionDelivery => 2,
        InteractableType.MissionLocation => 1,
        InteractableType.Starbase => IsFriendly(Systems.GetStarbaseData(poi.StringID)) ? -1 : 1,
        _ => 0
    };

    /// <summary>The player's own, or that of a friend.</summary>
    static bool IsFriendly(StarbaseData? station)
    {
        var player = OrvexApp.Service<UserProfileService>().GetLocalUserProfile();
        return station?.UserData is { } owner && player != null &&
               (owner.UserId == player.UserId || owner.Alliance is { } alliance && alliance.Id == player.Alliance?.Id);
    }

    /// <summary>Most stars are smaller than a finger from far: only those that stand out can be chosen. Two taps lead nearer.</summary>
    /// <param name="touched">What has its plate there, or else is seen there, or else has its label there, or from far is near by, or null.</param>
    bool IsTooFar(Vector2 touchLocation, out POI? touched)
    {
        var isFar = ViewingDepth == NodeDepth.Galaxy && Zoom.IsInFarRange;
        touched = PlateAt(touchLocation) ?? SeenAt(touchLocation) ?? LabelPlacementSystem.PoiAt(touchLocation, isFar ? FingerReach : 0);
        return isFar && touched == null;
    }

    static POI? ArmadaAt(Vector2 touchLocation, Vector3 point) => LabelPlacementSystem.PlateAt(touchLocation) ?? ArmadaManager.Instance.CircleAt(point);

    /// <summary>From near, plates are faint, and one looks at the ships behind them.</summary>
    static POI? PlateAt(Vector2 touchLocation) => MapView.ZoomLevel == ZoomLevels.Near ? null : LabelPlacementSystem.PlateAt(touchLocation);

    /// <summary>The mark of a mission, or else that of which the finger is nearest to the middle. Ships of the player come last.</summary>
    POI? SeenAt(Vector2 touchLocation)
    {
        var finger = Under(touchLocation).Ray;
        _selectionPoiList.Clear();
        POI.FindSeen(finger, _selectionPoiList);
        var own = _selectionPoiList.FindAll(CanChooseOwn).MinBy(ship => ship.DistanceTo(finger));
        RemoveUnselectablePois(_selectionPoiList);
        POI? meant = null;
        var least = float.MaxValue;
        foreach (var poi in _selectionPoiList)
        {
            var isMission = poi.InteractableType is InteractableType.MissionDelivery or InteractableType.MissionLocation;
            var distance = (isMission ? 0 : SameSpot + poi.DistanceTo(finger)) - SameSpot * GetPriority(poi);
            if (distance < least)
                (meant, least) = (poi, distance);
        }

        return meant == null ? own : meant;
    }

    void WakeInput()
    {
        // Whoever comes onto the map waits as long as after an order.
        _lastMoveTime = Clock.Time;
        _tapRecognizer = new TapRecognizer(_singleTapDuration, ScaleDistanceDeltaBasedOnScreenSize());
        _tapRecognizer.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
        _tapRecognizer.Recognized += OnTapRecognised;
        Gestures.Add(_tapRecognizer);

        _doubleTap = new TapRecognizer(DoubleTapDuration, DoubleTapMovement) { TapsRequired = 2 };
        _doubleTap.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
        _doubleTap.AddValidator(RaycastTouchValidator.IsFTUERaycastValid);
        _doubleTap.Recognized += OnDoubleTapRecognised;
        Gestures.Add(_doubleTap);
    }

    void DestroyInput()
    {
        Gestures.Remove(_tapRecognizer);
        Gestures.Remove(_doubleTap);
        (_tapRecognizer, _doubleTap) = (null, null);
    }

    void OnTapRecognised(TapRecognizer tap)
    {
        if (tap.Taps > 1 && IsMeantTwice(tap.Position))
            return;

        _tapThatCounted = tap.Taps;
        if (!TutorialManager.IsBlockingInput && TerritoryUnder(tap.Position) is { } territory)
        {
            SectionID.TerritoryCapture_Embassy.Enter(new TerritoryContext(territory));
            return;
        }

        if (!IsTooFar(tap.Position, out var touched))
            SelectPoisAt(tap.Position, touched);
        _chosenStar = ViewingDepth == NodeDepth.Galaxy && !Zoom.IsInFarRange ? _selectionPoiList.FirstOrDefault(static poi => poi.Address.NodeDepth == NodeDepth.SolarSystem) : null;
        _isDone = _selectionPoiList is [{ } hit, ..] && (hit.InteractableType == InteractableType.MissionDelivery || IsOwnShip(hit));
    }

    /// <summary>
    /// Whether the second of two taps belongs to the first. It would let go of what that has chosen, or hit what lies beside it, as the map slides there at once.
    /// </summary>
    bool IsMeantTwice(Vector2 place) => ViewingDepth != NodeDepth.SolarSystem ? _chosenStar != null
        : _isDone || _interaction.OrNull()?.Choice is { } chosen && (chosen.Poi != 0 || PoiUnder(place) == null);

    void OnDoubleTapRecognised(TapRecognizer tap)
    {
        if (Sections.IsSectionChangeInProgress)
            return;

        if (ViewingDepth == NodeDepth.SolarSystem)
        {
            // Whoever closes a panel and asks for a way with the same hand hasn't seen it yet. And what is chosen has slid to the middle, so a free place may be there by now.
            if (_isDone || _tapThatCounted >= tap.Taps || _interaction.OrNull()?.Choice is { Poi: not 0 })
                return;

            var (point, ray) = Under(tap.Position);
            if (!IsPositionInCurrentSystemBounds(point))
            {
                InputEvents.OnOutOfBoundsClickEvent.Raise(point);
                return;
            }

            if (DidTouchPOI(tap.Position, point, ray, null).Count > 0)
                return;
        }

        if (ViewingDepth == NodeDepth.Galaxy && _chosenStar != null && World.TryGetGalaxyNode(_chosenStar.Address, out var star) && star.IsViewable)
            NavigationSectionManager.ChangeNavigationSection(star.Address, null, zoomUsingRatio: false, showSystemInfo: false, null);
        else if (ViewingDepth == NodeDepth.Galaxy && Zoom.IsInFarRange)
            StartRoutine(_navigationCamera.AnimateToPoint(Under(tap.Position).Point, null));
        InputEvents.OnDoubleClickComplete.Raise();
    }

    /// <summary>What the open object viewer shows moves by itself.</summary>
    bool ZoomCheck(Vector2 touchStart1, Vector2 touchStart2)
    {
        if (_interaction == null || !_interaction.IsObjectViewerOpen)
            return true;
        if (_interaction.IsPointOnObjectViewer(touchStart1) && _interaction.IsPointOnObjectViewer(touchStart2))
            return false;

        _interaction.HideInteraction();
        return true;
    }

    void OnPOIClick(POI poi)
    {
        if (poi == null || poi.InteractableType != InteractableType.Fleet)
        {
            Fleets.SelectTargetFleet(null);
            return;
        }

        Fleets.SelectTargetFleet(poi.ID);
        AnalyticsSystem.PostTap("navigation", poi.ID.ToString(), "SelectFleet");
    }

    (Vector3 Point, Ray Ray) Under(Vector2 screenPoint)
    {
        var position = new Vector3(screenPoint, 0);
        return (MathUtils.GetMouseWorldPos(Pan.SceneCamera, position), MathUtils.GetMouseWorldRay(Pan.SceneCamera, position));
    }
}
