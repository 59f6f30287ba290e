namespace Vantro.Orvex.AssetViewer;

/// <summary>Says from where a model is best seen in pictures of each shape.</summary>
public class AssetViewerFrameProviders : Behaviour
{
    [Stored] public FrameProvider WideView;
    [Stored] public FrameProvider NarrowView;
    [Stored] public FrameProvider PortraitView;

    public FrameProvider? For(FrameProviderType shape) => shape switch
    {
        FrameProviderType.Wide => WideView,
        FrameProviderType.Portrait => PortraitView,
        _ => NarrowView
    };
}
