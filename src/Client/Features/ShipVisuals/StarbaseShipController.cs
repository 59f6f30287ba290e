using System.Collections;
using Rig = Vantro.Client.CameraController.CameraController;

/// <summary>
/// Leads the camera to the ship that the screens of the dock are about. A ship at home is looked at where it lies; one that is away has a stage of its
/// own, in open space.
/// </summary>
public class StarbaseShipController : Behaviour
{
    /// <summary>Seconds that the fade to black takes.</summary>
    [Stored] float _fadeToBlackDuration = 0.2f;
    [Stored] AssetBundleResource _dockStage = new();
    [Stored] AssetBundleResource _spaceStage = new();
    [Stored] Transition _previewTransition;
    [Stored] LODTransitionRunner _lodTransitionRunner;

    /// <summary>Lies before the scene and behind the panels.</summary>
    [Stored] CanvasGroup _darkness;

    DockStage? _inDock;
    ShipAssetPreviewComponent? _inSpace;
    FleetPopulator? _dock;
    FleetPlayerData? _currentFleetData;
    Routine? _focusCoroutine;
    bool _hasWokenStation;

    public enum CameraMovement
    {
        None, Right, Left, UseTransition
    }

    public static StarbaseShipController? Instance { get; private set; }

    /// <summary>Lets a ship come in that is only looked at.</summary>
    public LODTransitionRunner LodTransitionRunner => _lodTransitionRunner;

    /// <summary>The fleet is away, or the station isn't there.</summary>
    public bool IsInSpace => _inSpace != null;
    static StarbaseManager Station => StarbaseManager.Instance;
    static SectionManager Sections => Hub.SectionManager;

    /// <summary>Shows a ship. The view is dark for a moment on the way from one dock to the next.</summary>
    public void FocusOnShip(FleetPlayerData? fleetData, CameraMovement cameraMovement)
    {
        Follow(fleetData);
        StopFocus();
        if (fleetData == null)
            return;

        var side = cameraMovement switch { CameraMovement.Right => -1, CameraMovement.Left => 1, _ => 0 };
        if (side == 0 || IsInView(fleetData))
            Show(fleetData, 0);
        else
            _focusCoroutine = StartRoutine(GoOn(fleetData, side));
    }

    /// <summary>Stops showing what changes about the ship.</summary>
    public void LeaveShipFocus()
    {
        StopFocus();
        Follow(null);
    }

    /// <param name="newShip">Null for the fleet's own.</param>
    public void PreviewShip(FleetPlayerData? fleetData, Ship? newShip)
    {
        StopFocus();
        Follow(fleetData);
        if (fleetData == null)
            return;

        Show(fleetData, 0);
        if (_inSpace != null)
            _inSpace.LoadShip(newShip ?? fleetData.Ship, newShip == null ? fleetData : null, newShip == null ? 0 : 1);
        else if (newShip != null && _dock != null)
            _dock.PreviewShip(newShip);
    }

    /// <param name="keepTheShip">The fleet has it now.</param>
    public void LeavePreview(bool keepTheShip)
    {
        if (_dock != null)
            _dock.EndPreview(keepTheShip);
        if (_inSpace != null && !keepTheShip && _currentFleetData != null)
            _inSpace.LoadShip(_currentFleetData.Ship, _currentFleetData, 0);
    }

    public void SetShipUpgradeCamera(FleetPlayerData fleetData) => FocusOnShip(fleetData, CameraMovement.UseTransition);

    protected override void OnCreated()
    {
        Instance = this;
        Sections.OnEnterSection += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        Follow(null);
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    static bool IsAtHome(FleetPlayerData fleet) => fleet.IsHome || !fleet.HasShip;

    /// <summary>Whether the ship is still on view, after a step on and back at once.</summary>
    bool IsInView(FleetPlayerData fleet) => _inDock != null && IsAtHome(fleet) && DrydockFleetVisuals.Of(fleet)?.FleetPopulator == _dock;

    static bool IsDock(SectionID section) => section is SectionID.ShipManagement_Details or SectionID.ShipManagement_Selection or SectionID.ShipManagement_Upgrade;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && !IsDock(status.CurrentSection))
            Close();
        return CheckFeedback.Ignore;
    }

    IEnumerator GoOn(FleetPlayerData fleet, int side)
    {
        FadeTo(1);
        yield return _fadeToBlackDuration;
        Show(fleet, side);
        FadeTo(0);
    }

    /// <summary>Whoever stops it in the dark has to make it light again.</summary>
    void StopFocus()
    {
        StopRoutine(_focusCoroutine);
        if (_darkness.Alpha > 0)
            FadeTo(0);
    }

    void FadeTo(float alpha)
    {
        Tweens.Kill(_darkness);
        Tweens.Fade(_darkness, alpha, _fadeToBlackDuration);
    }

    void Show(FleetPlayerData fleet, int side)
    {
        var dock = IsAtHome(fleet) ? DrydockFleetVisuals.Of(fleet) : null;
        if (dock != null && Station != null)
            GoToDock(dock.FleetPopulator, side);
        else
            GoToSpace(fleet, side);
    }

    void GoToDock(FleetPopulator dock, int side)
    {
        if (_dock == dock && _inDock != null)
            return;

        // The camera can't fly here from elsewhere.
        var station = Station;
        var isThere = _inSpace == null && side == 0 && station.SceneObject.ActiveInHierarchy && station.CurrentStarbaseModuleSection == StarbaseModuleSection.EXTERIOR;
        if (_inSpace != null)
            Destroy(_inSpace.SceneObject);
        (_inSpace, _dock) = (null, dock);
        _hasWokenStation |= !station.SceneObject.ActiveInHierarchy;
        if (!isThere)
            station.SetExteriorView(false);
        _dockStage.GetLoadedResource<SceneObject>(this, template =>
        {
            if (_dock != dock)
                return;
            if (_inDock == null)
                _inDock = Instantiate(template, null).GetComponent<DockStage>()!;
            _inDock.LookAt(dock, station.Transform.Position, side);
            Rig.SetFrameProvider(_inDock.View, isThere ? _previewTransition : null, !isThere);
        }, null, SceneObject);
    }

    void GoToSpace(FleetPlayerData fleet, int side)
    {
        LeaveDock();
        if (_inSpace != null)
        {
            _inSpace.LoadShip(fleet.Ship, fleet, side);
            return;
        }

        _spaceStage.GetLoadedResource<SceneObject>(this, template =>
        {
            if (_currentFleetData != fleet || _dock != null)
                return;
            if (_inSpace == null)
                _inSpace = Instantiate(template, null).GetComponent<ShipAssetPreviewComponent>()!;
            _inSpace.LoadShip(fleet.Ship, fleet, side);
        }, null, SceneObject);
    }

    void LeaveDock()
    {
        if (_dock != null)
            _dock.EndPreview(false);
        if (_inDock != null)
            Destroy(_inDock.SceneObject);
        (_dock, _inDock) = (null, null);
    }

    void Close()
    {
        if (_hasWokenStation && Station != null && !StarbaseManager.IsStarbaseUsingSection(Sections.CurrentSection))
            Station.DisableStarbaseRoot();
        _hasWokenStation = false;
        LeaveShipFocus();
        LeaveDock();
        if (_inSpace != null)
            Destroy(_inSpace.SceneObject);
        _inSpace = null;
    }

    void Follow(FleetPlayerData? fleet)
    {
        if (_currentFleetData != null)
        {
            _currentFleetData.OnShipsChangedEvent -= OnFleetChanged;
            _currentFleetData.OnStateChangedEvent -= OnFleetChanged;
        }

        _currentFleetData = fleet;
        if (_currentFleetData == null)
            return;
        _currentFleetData.OnShipsChangedEvent += OnFleetChanged;
        _currentFleetData.OnStateChangedEvent += OnFleetChanged;
    }

    /// <summary>Follows a fleet that may have left its dock, or come home.</summary>
    void OnFleetChanged()
    {
        if (_focusCoroutine is { IsDone: false })
            return;

        if (IsAtHome(_currentFleetData!) == (_inSpace == null))
            Show(_currentFleetData!, 0);
        else
            _focusCoroutine = StartRoutine(GoOn(_currentFleetData!, 0));
    }
}
