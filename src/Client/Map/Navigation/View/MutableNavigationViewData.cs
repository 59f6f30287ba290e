namespace Vantro.Orvex.Navigation;

/// <summary>The writable side, which belongs to the navigation manager.</summary>
public class MutableNavigationViewData : NavigationViewData
{
    public new NodeAddress ViewingAddress
    {
        get => base.ViewingAddress;
        set => base.ViewingAddress = value;
    }

    /// <summary>The node that was on view before the last change.</summary>
    public NodeAddress PreviousViewingAddress { get; set; } = NodeAddress.InvalidAddress;

    public bool MutableFirstTimeChangingView
    {
        get => FirstTimeChangingView;
        set => FirstTimeChangingView = value;
    }

    public MutableChangeViewData MutableChangeViewData => (MutableChangeViewData)ChangeViewData;
    public MutableZoomData MutableZoom => (MutableZoomData)Zoom;
    public MutablePanData MutablePan => (MutablePanData)Pan;
    public MutableCameraTransformData MutableCamera => (MutableCameraTransformData)Camera;

    /// <inheritdoc cref="ChangeViewData.PoiId"/>
    public long MutablePoiId
    {
        get => ChangeViewData.PoiId;
        set => MutableChangeViewData.MutablePoiId = value;
    }
}
