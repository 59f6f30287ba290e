/*
 * Runs the view through the camera, from the search for a surface to a ship that stands on it.
 * BindContext asks for the ship's model, and TakeShip hangs it under _arObjectRoot once it has
 * loaded. Until a ship is placed, OnUpdate looks for a surface at the middle of the picture and
 * moves the marker; a tap then calls Place, and from there on OnUpdate only follows the finger.
 * ResetStates goes back to the start, for a new session and when the manager is disabled. Position
 * and rotation belong to the root, scale to the ship below it.
 */
using System.Collections;
using System.Numerics;

namespace Vantro.Client.AR;

/// <summary>Puts a ship on a table or floor in front of the player. Where it stands is the phone's word, how it stands the player's.</summary>
public partial class ArManager : Behaviour
{
    const int NoSkin = -1;

    /// <summary>The shadow's picture is this much smaller than a ship.</summary>
    const float ShadowScale = 1000;
    const float ShadowLift = 0.001f;

    /// <summary>Stands in while the phone's camera is the game's.</summary>
    [Stored(Optional = true)] FrameProvider? _nullFrameProvider;

    /// <summary>The object that moves, and the ship with it.</summary>
    [Stored] SceneObject _arObjectRoot;
    [Stored] SceneObject _placementPlane;
    [Stored] SceneObject _shadowPlane;
    [Stored] Camera _camera;

    /// <summary>Where the marker floats while there is no surface.</summary>
    [Stored] float _maxRayDistance = 30;
    [Stored] float _yOffsetFromGround = 0.06f;
    [Stored] float _defaultScale = 0.001f;
    [Stored] Vector3 _initialRotationAngle = new(30, 30, 0);

    ArContext? _context;
    SceneObject? _currentShip;
    float _currentScale;
    /// <summary>
    /// Height of the surface under the ship, not of the ship itself. Moves run on this level, and
    /// lifting can't go below it.
    /// </summary>
    float _initialYPos;
    bool _surfaceDetected;
    bool _resettingArSession;

    /// <summary>Set by the phone's part of the program.</summary>
    public static IArSession? Session { get; set; }

    /// <summary>
    /// An active root isn't enough: without a loaded ship nothing counts as placed.
    /// </summary>
    bool IsPlaced => _currentShip != null && _arObjectRoot.ActiveInHierarchy;

    protected override void OnCreated() => Hide();

    protected override void OnEnabled()
    {
        if (_nullFrameProvider != null)
            CameraController.CameraController.SetFrameProvider(_nullFrameProvider!, false);
        // A reset that was cut off would leave this set, and OnUpdate would do nothing.
        _resettingArSession = false;
        ListenToFingers();
        SetShipScale(_defaultScale);
        ShowTracking(true);
    }

    protected override void OnDisabled()
    {
        ResetStates();
        ShowTracking(false);
        LeaveFingers();
        Destroy(_currentShip);
        _currentShip = null;
    }

    protected override void OnUpdate()
    {
        if (_resettingArSession)
            return;
        if (IsPlaced)
        {
            FollowFinger();
            return;
        }

        var marker = _placementPlane.Transform;
        marker.Position = TryFindSurface(out var place) ? place : _camera.ViewportToWorld(new Vector3(0.5f, 0.5f, _maxRayDistance));
        marker.Rotation = Turns.Look(Level(_camera.Transform.Forward), Vector3.UnitY);
    }

    public void BindContext(ArContext? context)
    {
        if (context == null)
            return;

        _context = context;
        // ReleaseContext removes this handler from the context that is held at that time, so
        // release the old context before another is bound.
        context.OnResetArSessionEvent += ResetArSession;
        context.CurrentControlState = ArControlState.Rotation;
        if (context.Ship is { } ship && ShipCosmeticsUtils.TryGetShipHullResource(ship.HullId, NoSkin, out var model))
            ShipAssetSpawner.RequestShipMeshSpawn(model, TakeShip, SceneObject);
    }

    /// <summary>Shows a model that is loaded, in place of the one before it.</summary>
    public void TakeShip(AssetBundleResource model)
    {
        model.DidCompleteLoadEvent -= TakeShip;
        Destroy(_currentShip);
        _currentShip = model.LoadedResource is SceneObject template ? Instantiate(template, _arObjectRoot.Transform) : null;
        if (_currentShip == null)
            return;

        _currentShip!.Transform.LocalPosition = Vector3.Zero;
        GameObjectUtils.SetLayerRecursive(_currentShip, _arObjectRoot.Layer);
        // The scale may have been set while there was no ship, and then only the number was kept.
        SetShipScale(_currentScale);
    }

    public void ReleaseContext()
    {
        if (_context != null)
            _context.OnResetArSessionEvent -= ResetArSession;
        _context = null;
    }

    /// <summary>The player wants to begin anew, perhaps in another room.</summary>
    public void ResetArSession()
    {
        if (!_resettingArSession)
            StartRoutine(ResetSession());
    }

    IEnumerator ResetSession()
    {
        _resettingArSession = true;
        ShowTracking(false);
        ResetStates();
        // One frame passes with tracking off before it comes on again. Meanwhile the flag keeps
        // OnUpdate from looking for surfaces, and a second request from starting another routine.
        yield return null;
        ShowTracking(true);
        _resettingArSession = false;
    }

    bool TryFindSurface(out Vector3 place)
    {
        place = default;
        // Without a session the comparison is null == true, which is false, and place stays at
        // zero.
        var isFound = Session?.TryHit(new Vector2(0.5f), out place) == true;
        Report(isFound);
        return isFound;
    }

    /// <summary>Everybody hears of a change, once.</summary>
    void Report(bool isSurface)
    {
        if (isSurface == _surfaceDetected)
            return;

        _surfaceDetected = isSurface;
        _placementPlane.SetActive(isSurface && !IsPlaced);
        if (isSurface)
            _context?.TriggerSurfaceDetectedEvent();
        else
            _context?.TriggerNoSurfaceDetectedEvent();
    }

    void Place(Vector3 position)
    {
        SetShipScale(_currentScale);
        SetShipPosition(position, false);
        _arObjectRoot.SetActive(true);
        _shadowPlane.SetActive(true);
        _placementPlane.SetActive(false);
        // Right to left again: first the stored starting angle, then the turn that follows the
        // camera's right.
        _arObjectRoot.Transform.Rotation = Turns.Look(_camera.Transform.Right, Vector3.UnitY) * Turns.FromDegrees(_initialRotationAngle);
        ShowTracking(false);
        _context?.TriggerShipPlacedEvent();
    }

    /// <param name="position">On the surface.</param>
    /// <param name="maintainHeightOffset">A ship that was lifted stays lifted.</param>
    void SetShipPosition(Vector3 position, bool maintainHeightOffset)
    {
        // Worked out before _initialYPos is overwritten, because the lift counts from the old
        // surface. With an offset of 0.06, a surface at 0 and the ship at 0.36 the lift is 0.3,
        // and a new surface at 0.1 puts the ship at 0.46.
        var lift = maintainHeightOffset ? _arObjectRoot.Transform.Position.Y - _initialYPos - _yOffsetFromGround : 0;
        _initialYPos = position.Y;
        _shadowPlane.Transform.Position = position + new Vector3(0, ShadowLift, 0);
        _arObjectRoot.Transform.Position = position + new Vector3(0, _yOffsetFromGround + lift, 0);
    }

    void SetShipScale(float scale)
    {
        _currentScale = scale;
        if (_currentShip == null)
            return;
        _currentShip!.Transform.LocalScale = new Vector3(scale);
        // A ship's scale of 0.001 gives the shadow a scale of 1.
        _shadowPlane.Transform.LocalScale = new Vector3(scale * ShadowScale);
    }

    void ResetStates()
    {
        Hide();
        _context?.TriggerShipRemovedEvent();
        if (_context != null)
            _context.CurrentControlState = ArControlState.Rotation;
        SetShipScale(_defaultScale);
        _arObjectRoot.Transform.Rotation = Quaternion.Identity;
        // Forgets the surface, so that the next one found counts as a change and Report shows the
        // marker that Hide switched off.
        Report(false);
    }

    void Hide()
    {
        _arObjectRoot.SetActive(false);
        _shadowPlane.SetActive(false);
        _placementPlane.SetActive(false);
    }

    static void ShowTracking(bool shows)
    {
        if (Session != null)
            Session.ShowsTracking = shows;
    }

    /// <summary>
    /// The result isn't brought back to length 1: (0.6, -0.8, 0) becomes (0.6, 0, 0).
    /// </summary>
    static Vector3 Level(Vector3 direction) => direction with { Y = 0 };
}
