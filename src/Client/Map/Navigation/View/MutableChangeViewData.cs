/*
 * Gives write access to a view request that holders of the base type can only read; both see the
 * same values.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public class MutableChangeViewData : ChangeViewData
{
    public new NodeAddress Address
    {
        get => base.Address;
        set => base.Address = value;
    }

    public bool MutableChangingView
    {
        get => ChangingView;
        set => ChangingView = value;
    }

    public Vector3? MutablePosition
    {
        get => Position;
        set => Position = value;
    }

    public long MutablePoiId
    {
        get => PoiId;
        set => PoiId = value;
    }

    /// <summary>The point to choose is still to come, so it stays.</summary>
    public void Reset() => (Address, ChangingView, Position) = (NodeAddress.GalaxyAddress, false, null);

    public void ChangeCompleted() => Reset();

    /// <summary>
    /// Leaves ChangingView and PoiId as they were, so a caller sets those separately.
    /// </summary>
    public void Update(NodeAddress address, Vector3? position, bool zoomUsingRatio) =>
        (Address, Position, ZoomUsingRatio) = (address, position, zoomUsingRatio);

    public void Update(ChangeViewData data) => Update(data.Address, data.Position, data.ZoomUsingRatio);
}
