using Vantro.Client.CameraController;
using Vantro.Engine;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Says from where a model is best seen in pictures of each shape.</summary>
public class AssetViewerFrameProviders : Behaviour
{
    [Stored(Optional = true)] public FrameProvider? WideView;
    [Stored(Optional = true)] public FrameProvider? NarrowView;
    [Stored(Optional = true)] public FrameProvider? PortraitView;

    public FrameProvider? For(FrameProviderType shape) => shape switch
    {
        FrameProviderType.Wide => WideView,
        FrameProviderType.Portrait => PortraitView,
        _ => NarrowView
    };
}
