/*
 * Ties one fixed address to two positions, on the galaxy map and within the system, and lets a
 * depth choose which of them answers.
 */
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>Where a leg of a course begins or ends. Equal only to itself.</summary>
public class CourseNode(NodeAddress address, Vector3 galaxyPosition, Vector3 systemPosition) : IVisibleLocationData
{
    /// <summary>
    /// Subclasses can write both positions, so a node may move while its address stays.
    /// </summary>
    protected Vector3 _galaxyPosition = galaxyPosition;
    protected Vector3 _systemPosition = systemPosition;

    public long ID => address.NodeID;

    /// <summary>The place of the system.</summary>
    public Vector3 GalaxyPosition => _galaxyPosition;
    public Vector3 SystemPosition => _systemPosition;
    public NodeAddress Address => address;
    /// <summary>
    /// The address's own depth chooses here, so subtract two of these only when both nodes share a
    /// depth.
    /// </summary>
    public Vector3 Position => address.NodeDepth == NodeDepth.Galaxy ? GalaxyPosition : SystemPosition;
    public bool Static => true;
    public bool MinorData => false;

    public Vector3 GetRelativePosition(NodeDepth depth) =>
        ILocationData.PlaceAt(depth, SystemPosition, GalaxyPosition, "[FLEET DEPLOYED DATA] Relative position for {0} not supported.");

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other);
}
