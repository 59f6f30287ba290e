using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A mark on the map: on a place, or on another thing that it follows.</summary>
public class SelectionReticleData : IVisibleLocationData
{
    const long FirstId = 12345;

    static long _uniqueId = FirstId;

    readonly IVisibleLocationData? _targetData;
    readonly NodeAddress _address;
    readonly Vector3 _galaxyPosition;
    readonly Vector3 _systemPosition;
    readonly long _id;
    bool _remove;

    /// <param name="poi">What stands there; null for empty space.</param>
    public SelectionReticleData(NodeAddress address, Vector3 galaxyPosition, Vector3 position, POI? poi, bool targeting, bool autoHide)
    {
        (_address, _galaxyPosition, _systemPosition) = (address, galaxyPosition, position);
        (Targeting, AutoHide) = (targeting, autoHide);
        _id = poi != null ? poi.ID : _uniqueId++;
        IsFleetPOI = poi != null && poi.InteractableType == InteractableType.Fleet;
    }

    public SelectionReticleData(IVisibleLocationData targetData, bool targeting, bool autoHide) =>
        (_targetData, _address, _id, Targeting, AutoHide) = (targetData, targetData.Address, targetData.ID, targeting, autoHide);

    public long ID => _targetData?.ID ?? _id;
    public Vector3 GalaxyPosition => _targetData?.GalaxyPosition ?? _galaxyPosition;
    public Vector3 SystemPosition => _targetData?.SystemPosition ?? _systemPosition;
    public NodeAddress Address => _targetData?.Address ?? _address;
    public bool Static => _targetData?.Static ?? true;
    public bool MinorData => _targetData?.MinorData ?? false;

    /// <summary>Whether the mark is on a target, not on a place to go to.</summary>
    public bool Targeting { get; }

    /// <summary>Whether the mark goes alone.</summary>
    public bool AutoHide { get; }

    public bool IsFleetPOI { get; }

    public void SetRemove(bool remove) => _remove = remove;

    public bool Remove() => _remove;

    public Vector3 GetRelativePosition(NodeDepth depth) => _targetData?.GetRelativePosition(depth) ?? depth switch
    {
        NodeDepth.SolarSystem => _systemPosition,
        NodeDepth.Galaxy => _galaxyPosition,
        _ => Vector3.Zero
    };

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other) || other != null && other.ID == ID;
}
