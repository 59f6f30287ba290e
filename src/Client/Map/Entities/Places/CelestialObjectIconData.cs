using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Something in a system that is neither a star nor a planet.</summary>
public class CelestialObjectIconData : IVisibleLocationData
{
    const long NoAlliance = -1;

    readonly long _celestialObjectID;
    readonly Vector3 _systemPosition;
    readonly Vector3 _galaxyPosition;
    readonly NodeAddress _address;

    public CelestialObjectIconData(NodeAddress address, TreeNode node, Vector3 galaxyPosition, StaticNodeType nodeType)
    {
        (_address, _celestialObjectID, _systemPosition, _galaxyPosition) = (address, node.ID, node.Coords.ToVec3XZ(), galaxyPosition);
        IsAllianceContainer = nodeType == StaticNodeType.AllianceContainer;
        ResourceId = node.ParsedAttributes.HarvestingResourceId ?? 0;
    }

    /// <summary>An alliance can build its station here.</summary>
    public bool IsAllianceContainer { get; }

    /// <summary>Stations come and go while the system is on view.</summary>
    public bool IsOccupied => IsAllianceContainer && AllianceContainerManager.Instance.GetAllianceIdForContainer(ID) != NoAlliance;

    /// <summary>What can be harvested here; 0 for nothing.</summary>
    public long ResourceId { get; }

    public long ID => _celestialObjectID;
    public Vector3 GalaxyPosition => _galaxyPosition;
    public Vector3 SystemPosition => _systemPosition;
    public NodeAddress Address => _address;
    public bool Static => true;
    public bool MinorData => false;

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other) || other != null && other.ID == ID;
}
