using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Leads a ship that mines beside its rocks, turns it to them, and lets a ray run there. Where a ship is only a mark, from afar, there is none.</summary>
public class MiningRay : Behaviour
{
    /// <summary>How far the large rocks reach, as a share of the mine's picture.</summary>
    const float Rocks = 0.37f;

    /// <summary>The share of what is left to turn that a ship would turn in a second.</summary>
    const float TurnPace = 2.5f;
    const float SecondsBetweenSearches = 0.5f;

    /// <summary>In the measure of the ship, which grows as the camera rises. A shorter ray would only dazzle.</summary>
    const float LeastLength = 4;

    /// <summary>From the middle of a mine to its ship as one sees it, by how far the mine's picture reaches. Before the rocks nobody would see it.</summary>
    const float Room = 1.35f;

    [Stored] SceneObject _ship;

    /// <summary>All that shines. It looks along the ray.</summary>
    [Stored] SceneObject _light;
    [Stored] LineRenderer[] _lines = [];

    /// <summary>Where the ray cuts.</summary>
    [Stored] Transform _cut;

    NavigationFleetEntity _fleet = null!;
    POI? _mine;
    Quaternion? _heading;
    float _sinceSearch = SecondsBetweenSearches;
    Vector3 _berth;

    /// <summary>The share of the way there that the ship has gone.</summary>
    float _gone;

    protected override void OnCreated() => _fleet = GetComponentInParent<NavigationFleetEntity>(includeInactive: true)!;

    protected override void OnLateUpdate()
    {
        var mine = _ship.ActiveInHierarchy && _fleet.Data is { IsMining: true, ActiveCourse: null, DeployedFleet.MiningSlot: { DockPointType: DockPointType.MINING } slot } ? Find(slot.ParentID) : null;
        StepAside(mine);
        if (mine == null)
        {
            Show(false);
            _heading = null;
            return;
        }

        var (from, middle) = (Transform.Position, mine.Middle);
        var way = middle - from;
        var length = Math.Max(0, way.Length() - mine.PictureRadius * Rocks) / Transform.WorldScale.X;
        Show(length > LeastLength && _fleet.Data!.IsDigging);
        _light.Transform.Rotation = Turns.Look(way);
        foreach (var line in _lines)
            line.SetPoint(1, new Vector3(0, 0, length));
        _cut.LocalPosition = new Vector3(0, 0, length);

        var heading = _fleet.MeshSelector.FleetRotationTransform;
        // The server's heading, which is that of the way here, comes back in each frame. A mine lies below its ship, and the camera
        // looks from the south: one sees the bow point to the rocks when it points there.
        _heading = Quaternion.Slerp(_heading ?? heading.Rotation, Turns.Look(new Vector3(way.X, 0, way.Z - Math.Abs(way.Y))), Math.Min(1, Clock.Delta * TurnPace));
        heading.Rotation = _heading.Value;
    }

    void StepAside(POI? mine)
    {
        var inputs = _fleet.SteeringInputs;
        if (mine == null && inputs.Aside == Vector3.Zero)
        {
            _gone = 0;
            return;
        }

        var camera = CameraUtility.CurrentPrimaryCamera;
        if (mine != null && camera != null)
        {
            var (reach, rise) = (mine.PictureRadius * Room, Vector3.Dot(camera.Transform.Up, _fleet.Transform.Position - inputs.Aside - mine.Middle));
            _berth = new Vector3(MathF.Sqrt(Math.Max(0, reach * reach - rise * rise)) * (mine.Middle.X < 0 ? -1 : 1), 0, 0);
        }

        _gone = Math.Clamp(_gone + (mine == null ? -Clock.Delta : Clock.Delta), 0, 1);
        var aside = _berth * (_gone * _gone * (3 - 2 * _gone));
        _fleet.Transform.LocalPosition += aside - inputs.Aside;
        inputs.Aside = aside;
    }

    void Show(bool isShown)
    {
        if (_light.ActiveSelf != isShown)
            _light.SetActive(isShown);
    }

    /// <summary>Null as long as the map doesn't show it.</summary>
    POI? Find(long id)
    {
        if (_mine != null && _mine.ID == id && _mine.SceneObject.ActiveInHierarchy)
            return _mine;

        _mine = null;
        _sinceSearch += Clock.Delta;
        if (_sinceSearch < SecondsBetweenSearches)
            return null;

        _sinceSearch = 0;
        return _mine = POI.GetOfType(id, InteractableType.Planet);
    }
}
