using System.Collections.Generic;
using System.ComponentModel.DataAnnotations;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Holds the map's camera at a distance from the point that it looks at, and tilts it the more the nearer it is. The distance
/// has a range for each depth, and the range three bands, by which the map chooses what it shows.
/// </summary>
public partial class NavigationZoom : Behaviour
{
    const float FarClipPlaneMultiplier = 3.75f;
    const float DistanceLerp = 0.2f;

    static readonly List<INavigationZoom> _zoomChangedList = new();

    [Stored] bool _reportZoomEvents = true;
    [Stored] float _galaxyFarClippingPlane = 10000;

    [Stored] float _nearAngleSystem = 40;
    [Stored] float _farAngleSystem = 80;
    [Stored] float _nearLevelSystem = 50;
    [Stored] float _middleRatioSystem = 0.2f;
    [Stored] float _farRatioSystemNormal = 0.55f;
    [Stored] float _farRatioSystemExtended = 1;
    [Stored] float _middleLevelScalerSystem = 0.3f;
    [Stored, Range(10, 400), TweakRange("Map")] float _zoomspeedSystem = 100;
    [Stored] float _systemDefaultZoomRatio = 0.3f;

    /// <summary>The star and most of what flies around it are in view from so far, as a share of the system's size.</summary>
    [Stored] float _sightOfSystem = 0.98f;

    [Stored] float _nearAngleGalaxy = 40;
    [Stored] float _farAngleGalaxy = 80;
    [Stored] float _nearLevelGalaxy = 60;
    [Stored] float _middleLevelGalaxy = 150;
    [Stored] float _farLevelGalaxy = 1910;
    [Stored] float _middleLevelScalerGalaxy = 0.5f;
    [Stored, Range(10, 600), TweakRange("Map")] float _zoomspeedGalaxy = 190;
    [Stored] float _galaxyDefaultZoomRatio = 0.025f;

    [Stored] float _sightOfGalaxy = 400;

    Camera? _sceneCamera;
    NavigationPan MapPan => Above(ref field);
    NodeDepth _depth = NodeDepth.Galaxy;
    float _actualDistance;
    float _viewRadius;
    float _storedZoomDistanceGalaxy = 300;

    /// <summary>0 until the player has zoomed in a system, which shows most of it until then.</summary>
    float _storedZoomDistanceSystem;
    bool _isZooming;
    Tween? _tween;

    /// <summary>The zoom belongs to a change of view; neither the player nor a request moves it.</summary>
    public static bool IgnoreIO { get; set; }

    public static bool ZoomOutAllowed { get; set; } = true;
    public static bool UserInputDisabled { get; set; }

    public float NearAngle { get; private set; }
    public float FarAngle { get; private set; }
    public float Minimum { get; private set; }
    public float Middle { get; private set; }
    public float Maximum { get; private set; }
    public float MiddleLevelScaler { get; private set; }
    public float ZoomSpeed { get; private set; }

    public float NormalizedZoom { get; private set; }
    public float PreviousNormalizedZoom { get; private set; }
    public bool ZoomChanged => NormalizedZoom != PreviousNormalizedZoom;

    public Camera SceneCamera => _sceneCamera != null ? _sceneCamera : _sceneCamera = GetComponent<Camera>()!;

    /// <summary>The band that the listeners were told last.</summary>
    public ZoomLevels ZoomLevel { get; private set; } = ZoomLevels.Far;

    /// <summary>From so far away the view shows most of the system around its star.</summary>
    public float SightOfSystem => _sightOfSystem * _viewRadius;

    /// <summary>From so far away a dozen stars are in view, each with all that it tells.</summary>
    public float SightOfGalaxy => _sightOfGalaxy;

    public bool IsInFarRange => ZoomLevel == ZoomLevels.Far;

    /// <summary>The point of the screen that the player zooms at, in a frame with such a movement.</summary>
    public Vector3? ZoomLocation => _isZooming ? new Vector3(_zoomLocation, 0) : null;

    public float Distance
    {
        get => Transform.LocalPosition.Length();
        set
        {
            _actualDistance = value;
            UpdateCameraPosition();
        }
    }

    public ZoomLevels CurrentZoomLevel
    {
        get
        {
            var distance = Distance;
            if (distance < Minimum && !Vectors.AreClose(distance, Minimum))
                return ZoomLevels.Far;
            if (distance < Middle - (Middle - Minimum) * MiddleLevelScaler)
                return ZoomLevels.Near;
            return distance < Middle + (Maximum - Middle) * MiddleLevelScaler ? ZoomLevels.Middle : ZoomLevels.Far;
        }
    }

    bool IsInSystem => _depth == NodeDepth.SolarSystem;

    float StoredDistance => _depth switch
    {
        NodeDepth.Galaxy => _storedZoomDistanceGalaxy,
        NodeDepth.SolarSystem => _storedZoomDistanceSystem > 0 ? _storedZoomDistanceSystem : _systemDefaultZoomRatio * _viewRadius,
        _ => 0
    };

    protected override void OnStarted()
    {
        SetDepth(NodeDepth.Galaxy);
        SetZoomLevel(CurrentZoomLevel);
    }

    protected override void OnEnabled() => SetZoomLevel(CurrentZoomLevel);

    public static void AddZoomListener(INavigationZoom listener)
    {
        if (_zoomChangedList.PlaceOf(listener) < 0)
            _zoomChangedList.Add(listener);
    }

    /// <summary>Who was on the map when the session ended doesn't leave by himself.</summary>
    internal static void ForgetListeners() => _zoomChangedList.Clear();

    public static void RemoveZoomListener(INavigationZoom listener) => _zoomChangedList.TakeOut(listener);

    /// <param name="radius">Of the system, or of the galaxy.</param>
    public void SetViewParameters(float radius, NodeDepth depth)
    {
        _viewRadius = radius;
        SceneCamera.Far = depth == NodeDepth.SolarSystem ? radius * FarClipPlaneMultiplier : _galaxyFarClippingPlane;
        SetDepth(depth);
    }

    /// <summary>Takes over how far the player wants to see from now on.</summary>
    public void ApplyRangeChanges() => SetViewParameters(_viewRadius, _depth);

    /// <summary>Takes the depth's range, and the distance that the player had there.</summary>
    public void SetDepth(NodeDepth depth)
    {
        _depth = depth;
        if (IsInSystem)
        {
            var farRatio = GameSettingsManager.Instance.IsExtendedZoomOn ? _farRatioSystemExtended : _farRatioSystemNormal;
            (NearAngle, FarAngle) = (_nearAngleSystem, _farAngleSystem);
            (Minimum, Middle, Maximum) = (_nearLevelSystem, _viewRadius * _middleRatioSystem, _viewRadius * farRatio);
            (MiddleLevelScaler, ZoomSpeed) = (_middleLevelScalerSystem, _zoomspeedSystem);
        }
        else
        {
            (NearAngle, FarAngle) = (_nearAngleGalaxy, _farAngleGalaxy);
            (Minimum, Middle, Maximum) = (_nearLevelGalaxy, _middleLevelGalaxy, _farLevelGalaxy);
            (MiddleLevelScaler, ZoomSpeed) = (_middleLevelScalerGalaxy, _zoomspeedGalaxy);
        }

        if (StoredDistance > 0)
            _actualDistance = StoredDistance;
        UpdateCameraPosition();
    }

    /// <summary>Puts the point that the camera looks at somewhere in the scene.</summary>
    public void OverridePosition(Vector3 position)
    {
        _worldPoint = position;
        Transform.Parent!.Position = position;
    }

    /// <summary>Goes to the distance that the player had in this depth, and only where that is out of range to the level's own.</summary>
    public void ChangeToLevel(ZoomLevels level, bool animate, float duration)
    {
        if (IgnoreIO)
            return;

        if (level == ZoomLevels.None)
        {
            Debug.LogError("Zoom level is not valid, using default");
            level = ZoomLevels.Far;
        }

        var distance = StoredDistance;
        if (distance < Minimum || distance > Maximum)
            distance = level switch
            {
                ZoomLevels.Near => Minimum,
                ZoomLevels.Middle => Middle,
                ZoomLevels.Far => Maximum,
                _ => throw new System.ArgumentOutOfRangeException(nameof(level), level, null)
            };

        if (animate || !IsInSystem)
            ZoomTo(distance, animate, duration);
    }

    /// <summary>Goes as near as the player was last, as a share of the view's size.</summary>
    public void ZoomToRadiusRatio(NodeDepth depth, bool animate, float duration)
    {
        var ratio = depth switch
        {
            NodeDepth.Galaxy => _galaxyDefaultZoomRatio,
            NodeDepth.SolarSystem => _systemDefaultZoomRatio,
            _ => 0
        };
        if (!IgnoreIO)
            ZoomTo(ratio * _viewRadius, animate, duration);
    }

    /// <summary>Keeps the view of the galaxy for whoever came so near to a star that they entered it: on the way back its neighbours are in sight.</summary>
    public void RememberSightOfGalaxy()
    {
        _storedZoomDistanceGalaxy = System.Math.Max(_storedZoomDistanceGalaxy, _sightOfGalaxy);
        _galaxyDefaultZoomRatio = RatioOf(_storedZoomDistanceGalaxy, _galaxyDefaultZoomRatio);
    }

    /// <summary>Lets whoever comes back into a system see as much as before a close-up, unless they have zoomed since.</summary>
    public void ForgetCloseUp(float distance, float distanceBefore)
    {
        if (Vectors.AreClose(_storedZoomDistanceSystem, distance))
            ForgetCloseUp(distanceBefore);
    }

    /// <summary>The same for a close-up that the player is still in.</summary>
    public void ForgetCloseUp(float distanceBefore)
    {
        _storedZoomDistanceSystem = distanceBefore;
        if (IsInSystem)
            _systemDefaultZoomRatio = RatioOf(distanceBefore, _systemDefaultZoomRatio);
    }

    /// <summary>The next system opens as a whole, however near something was looked at in the last one.</summary>
    public void ForgetCloseUps()
    {
        if (_systemDefaultZoomRatio < _sightOfSystem)
            (_storedZoomDistanceSystem, _systemDefaultZoomRatio) = (0, _sightOfSystem);
    }

    /// <summary>Whoever was closer last sees a system from so far away when they come there.</summary>
    /// <param name="isThere">The system is on view already.</param>
    public void SeeSystemFrom(float distance, bool isThere)
    {
        if (_storedZoomDistanceSystem <= 0 || _storedZoomDistanceSystem >= distance)
            return;

        ForgetCloseUp(distance);
        if (isThere)
            ApplyRangeChanges();
    }

    void ZoomTo(float distance, bool animate, float duration)
    {
        _tween?.Kill();
        if (animate)
        {
            _tween = Tweens.Value(Distance, distance, duration, value => Distance = value).EndsWith(this).OnUpdate(ReportZoomChange);
            return;
        }

        Distance = distance;
        ReportZoomChange();
    }

    void UpdateCameraPosition()
    {
        var pitch = MathUtils.LinearMapUnclamped(_actualDistance, Minimum, Maximum, NearAngle, FarAngle);
        Transform.LocalRotation = Turns.FromDegrees(new Vector3(pitch, 0, 0));
        Transform.LocalPosition = -Vector3.Transform(Vector3.UnitZ, Transform.LocalRotation) * _actualDistance;

        PreviousNormalizedZoom = NormalizedZoom;
        NormalizedZoom = MathUtils.LinearMap(_actualDistance, Minimum, Maximum, 0, 1);

        var level = CurrentZoomLevel;
        // Weak devices pass over a band in which they may not show a single model.
        if (QualityManager.Instance.NavLODSettings is { } models)
            while (level < ZoomLevels.Far && models.MaxModelsAtLevel.GetValueOrDefault(level, 1) < 1)
                level++;
        if (level != ZoomLevel)
            SetZoomLevel(level);
    }

    void SetZoomLevel(ZoomLevels level)
    {
        ZoomLevel = level;
        // A listener may leave meanwhile.
        for (var i = 0; i < _zoomChangedList.Count; i++)
            OneByOne.Try(_zoomChangedList[i], "when the zoom changed", listener => listener.OnZoomChanged(level));
    }

    /// <summary>The camera was moved to another distance. Whoever comes back into this depth is as near again.</summary>
    public void ReportZoomChange()
    {
        _isZooming = true;
        var distance = Distance;
        if (IsInSystem)
            (_storedZoomDistanceSystem, _systemDefaultZoomRatio) = (distance, RatioOf(distance, _systemDefaultZoomRatio));
        else if (_depth == NodeDepth.Galaxy)
            (_storedZoomDistanceGalaxy, _galaxyDefaultZoomRatio) = (distance, RatioOf(distance, _galaxyDefaultZoomRatio));
        if (_reportZoomEvents)
            NavigationCameraEvents.TriggerCameraZoomedEvent(distance, NormalizedZoom);
    }

    /// <summary>The view's size may not be known yet.</summary>
    float RatioOf(float distance, float otherwise) => _viewRadius > 0 ? distance / _viewRadius : otherwise;
}
