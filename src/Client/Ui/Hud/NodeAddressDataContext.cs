using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>Serves buttons that lead home or to a place on the map.</summary>
public class NodeAddressDataContext
{
    public NodeAddressDataContext()
    {
    }

    public NodeAddressDataContext(NodeAddress address, Vector3 coordinates) : this(address, address, coordinates)
    {
    }

    public NodeAddressDataContext(NodeAddress starbaseNodeAddress, NodeAddress currentNodeAddress, Vector3 coordinates) =>
        (StarbaseNodeAddress, CurrentNodeAddress, StarbaseCoordinates) = (starbaseNodeAddress, currentNodeAddress, coordinates);

    public NodeAddress? StarbaseNodeAddress { get; set; }
    public NodeAddress? CurrentNodeAddress { get; set; }
    public Vector3 StarbaseCoordinates { get; set; }
}
