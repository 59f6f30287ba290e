using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A place that the map is asked to show.</summary>
public class ChangeViewData
{
    public const long NoPoi = -1;

    public ChangeViewData()
    {
    }

    public ChangeViewData(NodeAddress address, Vector3? position, bool zoomUsingRatio) =>
        (Address, Position, ZoomUsingRatio) = (address, position, zoomUsingRatio);

    public NodeAddress Address { get; protected set; } = NodeAddress.InvalidAddress;

    /// <summary>What to look at, in the coordinates of the depth that the address has.</summary>
    public Vector3? Position { get; protected set; }

    /// <summary>The view is moving there now.</summary>
    public bool ChangingView { get; protected set; }

    /// <summary>Come as near as the player was last, as a share of the view's size, instead of to a zoom level.</summary>
    public bool ZoomUsingRatio { get; protected set; }

    /// <summary>Chosen once the view has changed; -1 for none.</summary>
    public long PoiId { get; protected set; } = NoPoi;

    public override string ToString() => $"[ChangeViewData: Address={Address}, Position={Position}, ChangingView={ChangingView}]";
}
