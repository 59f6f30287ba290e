using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Turns a ship that mines to its rocks, and lets a ray run there. From afar, where ships are only marks, there is none.</summary>
public class MiningRay : Behaviour
{
    /// <summary>How far the large rocks reach, as a share of the mine's picture.</summary>
    const float Rocks = 0.37f;

    /// <summary>The share of what is left to turn that a ship would turn in a second.</summary>
    const float TurnPace = 2.5f;
    const float SecondsBetweenSearches = 0.5f;

    /// <summary>In the measure of the ship, which grows as the camera rises. A shorter ray would only dazzle.</summary>
    const float LeastLength = 7;

    [Stored] SceneObject _ship = null!;

    /// <summary>All that shines. It looks along the ray.</summary>
    [Stored] SceneObject _light = null!;
    [Stored] LineRenderer[] _lines = [];

    /// <summary>Where the ray cuts.</summary>
    [Stored] Transform _cut = null!;

    NavigationFleetEntity _fleet = null!;
    POI? _mine;
    Quaternion? _heading;
    float _sinceSearch = SecondsBetweenSearches;

    protected override void OnCreated() => _fleet = GetComponentInParent<NavigationFleetEntity>(includeInactive: true)!;

    protected override void OnLateUpdate()
    {
        var mine = _ship.ActiveInHierarchy && _fleet.Data is { IsMining: true, DeployedFleet.MiningSlot: { DockPointType: DockPointType.MINING } slot } ? Find(slot.ParentID) : null;
        if (mine == null)
        {
            Show(false);
            _heading = null;
            return;
        }

        var (from, middle) = (Transform.Position, mine.Middle);
        var way = middle - from;
        var length = Math.Max(0, way.Length() - mine.PictureRadius * Rocks) / Transform.WorldScale.X;
        Show(length > LeastLength);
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
