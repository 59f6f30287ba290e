#nullable enable
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

/// <summary>
/// Shows the ship that the screens of the dock are about, from close by. It stands in a place of its own, which is there only while such a
/// screen is: so the dock opens from the station and from the map alike.
/// </summary>
public class StarbaseShipController : Behaviour
{
    [Stored] AssetBundleResource _stage = new();

    ShipAssetPreviewComponent? _shown;
    bool _isWanted;
    FleetPlayerData? _fleet;
    Ship? _ship;
    int _side;

    public enum CameraMovement
    {
        None, Right, Left, UseTransition
    }

    public static StarbaseShipController? Instance { get; private set; }

    /// <summary>From one fleet to the next, the ships pass by.</summary>
    public void FocusOnShip(FleetPlayerData? fleetData, CameraMovement cameraMovement) =>
        Show(fleetData, fleetData?.Ship, cameraMovement switch { CameraMovement.Right => -1, CameraMovement.Left => 1, _ => 0 });

    /// <summary>Its changes no longer show.</summary>
    public void LeaveShipFocus() => Follow(null);

    /// <param name="newShip">Null for the fleet's own.</param>
    public void PreviewShip(FleetPlayerData? fleetData, Ship? newShip) => Show(fleetData, newShip ?? fleetData?.Ship, newShip == null || newShip == _ship ? 0 : 1);

    public void LeavePreview(bool keepTheShip)
    {
        if (!keepTheShip && _fleet != null)
            Show(_fleet, _fleet.Ship, 0);
    }

    public void SetShipUpgradeCamera(FleetPlayerData fleet) => Show(fleet, fleet.Ship, 0);

    protected override void OnCreated()
    {
        Instance = this;
        Hub.SectionManager.OnEnterSection += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        Hub.SectionManager.OnEnterSection -= OnEnterSection;
        Follow(null);
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    static bool IsDock(SectionID section) => section is SectionID.ShipManagement_Details or SectionID.ShipManagement_Selection or SectionID.ShipManagement_Upgrade;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && !IsDock(status.CurrentSection))
            Close();
        return CheckFeedback.Ignore;
    }

    void Show(FleetPlayerData? fleet, Ship? ship, int side)
    {
        Follow(fleet);
        (_ship, _side) = (ship, side);
        if (_shown != null)
        {
            _shown.LoadShip(ship, fleet, side);
            return;
        }

        if (_isWanted)
            return;

        _isWanted = true;
        _stage.GetLoadedResource<SceneObject>(this, Open, null, SceneObject);
    }

    void Open(SceneObject template)
    {
        if (!_isWanted || _shown != null)
            return;

        _shown = Instantiate(template, null).GetComponent<ShipAssetPreviewComponent>()!;
        _shown.LoadShip(_ship, _fleet, 0);
    }

    void Close()
    {
        Follow(null);
        _isWanted = false;
        if (_shown != null)
            Destroy(_shown.SceneObject);
        _shown = null;
    }

    void Follow(FleetPlayerData? fleet)
    {
        if (_fleet != null)
            _fleet.OnShipsChangedEvent -= OnShipsChanged;
        _fleet = fleet;
        if (_fleet != null)
            _fleet.OnShipsChangedEvent += OnShipsChanged;
    }

    void OnShipsChanged() => Show(_fleet, _fleet?.Ship, 0);
}
