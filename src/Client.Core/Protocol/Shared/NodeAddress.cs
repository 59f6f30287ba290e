/*
 * Treats a galaxy, a system and a planet number as one place in a tree, and answers which node is
 * meant and what lies above it. The shorter constructors pass through the one with three numbers,
 * which checks them. HasPlanet and HasSystem decide how deep an address goes; ParentID, NodeID and
 * NodeDepth follow them, deepest level first. Equality compares the three raw numbers instead.
 */
using ArgumentException = System.ArgumentException;
using IndexOutOfRangeException = System.IndexOutOfRangeException;

namespace Vantro.OrvexServer.Models;

/// <summary>A node of the galaxy: a system in it, a planet in that. -1 leaves a level open, and so does planet 0.</summary>
public partial class NodeAddress
{
    public const long GalaxyDefaultNodeId = 0;
    public const long InvalidNodeIdValue = -1;

    // Shared by all who ask: never set or merge into them.
    public static NodeAddress GalaxyAddress { get; } = new NodeAddress(GalaxyDefaultNodeId, InvalidNodeIdValue, InvalidNodeIdValue);
    public static NodeAddress InvalidAddress { get; } = new NodeAddress(InvalidNodeIdValue, InvalidNodeIdValue, InvalidNodeIdValue);

    public NodeAddress(long galaxyId, long systemId, long planetId) : this()
    {
        // Only -1 counts as open here, so planet 0 without a system is refused too.
        if (systemId == InvalidNodeIdValue && planetId != InvalidNodeIdValue)
            throw new ArgumentException("NodeAddress cannot have a value for Planet if there is no value for System");
        Galaxy = galaxyId;
        System = systemId;
        Planet = planetId;
    }

    public NodeAddress(long systemId) : this(GalaxyDefaultNodeId, systemId, InvalidNodeIdValue)
    {
    }

    public NodeAddress(long systemId, long planetId) : this(GalaxyDefaultNodeId, systemId, planetId)
    {
    }

    public NodeAddress(NodeAddressJSON origin) : this(origin.Galaxy, origin.System, origin.Planet)
    {
    }

    bool HasPlanet => Planet != InvalidNodeIdValue && Planet != 0;
    bool HasSystem => System != InvalidNodeIdValue;

    /// <summary>
    /// (0, 5, 7) gives 5, (0, 5, -1) gives 0, and a bare galaxy has no parent, so -1.
    /// </summary>
    public long ParentID => HasPlanet ? System : HasSystem ? Galaxy : InvalidNodeIdValue;

    public long NodeID => HasPlanet ? Planet : HasSystem ? System : Galaxy;

    /// <summary>No member of the enumeration for an address with nothing set.</summary>
    public NodeDepth NodeDepth =>
        HasPlanet ? NodeDepth.PlanetSystem : HasSystem ? NodeDepth.SolarSystem : Galaxy != InvalidNodeIdValue ? NodeDepth.Galaxy : 0;

    public long this[int index] => index switch
    {
        0 => Galaxy,
        1 => System,
        2 => Planet,
        _ => throw new IndexOutOfRangeException("Invalid NodeAddress index!"),
    };

    public bool InSameSystem(NodeAddress otherAddress) => InSameSystem(otherAddress.System);

    /// <summary>
    /// Without HasSystem, two addresses that leave the system open would match as -1 and -1.
    /// </summary>
    public bool InSameSystem(long systemId) => HasSystem && System == systemId;

    /// <summary>
    /// Compares the deepest set number alone: (0, 5, 0) and (0, 5, -1) both give 5 and match, while
    /// == tells them apart.
    /// </summary>
    public bool InSameNode(NodeAddress otherAddress) => NodeID == otherAddress.NodeID;

    /// <summary>The address down to a depth.</summary>
    public NodeAddress FilterByDepth(NodeDepth depth) => new NodeAddress
    {
        Galaxy = depth >= NodeDepth.Galaxy ? Galaxy : InvalidNodeIdValue,
        System = depth >= NodeDepth.SolarSystem ? System : InvalidNodeIdValue,
        Planet = depth >= NodeDepth.PlanetSystem ? Planet : InvalidNodeIdValue,
    };

    /// <summary>
    /// The null tests use "is", since == on two addresses would call this operator again without
    /// end.
    /// </summary>
    public static bool operator ==(NodeAddress? a, NodeAddress? b) =>
        a is null || b is null ? a is null && b is null : a.Galaxy == b.Galaxy && a.System == b.System && a.Planet == b.Planet;

    public static bool operator !=(NodeAddress? a, NodeAddress? b) => !(a == b);
}
