namespace Vantro.Orvex.Navigation;

/// <summary>What the map shows now, and where it is going. Its parts are never replaced, so readers may keep them.</summary>
public class NavigationViewData
{
    protected NavigationViewData()
    {
    }

    /// <summary>The node on view; the invalid address before the first one.</summary>
    public NodeAddress ViewingAddress { get; protected set; } = NodeAddress.InvalidAddress;

    public ChangeViewData ChangeViewData { get; } = new MutableChangeViewData();
    public ZoomData Zoom { get; } = new MutableZoomData();
    public PanData Pan { get; } = new MutablePanData();
    public CameraTransformData Camera { get; } = new MutableCameraTransformData();

    /// <summary>True until the first change of view is complete.</summary>
    public bool FirstTimeChangingView { get; protected set; } = true;

    public bool InSameSystemAsChangeViewData() => ChangeViewData.Address.InSameSystem(ViewingAddress);
    public bool InSameNodeAsChangeViewData() => ChangeViewData.Address.InSameNode(ViewingAddress);
}
