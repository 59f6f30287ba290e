using Vantro.Client.Core;

namespace Vantro.Orvex.AssetViewer;

/// <summary>Makes pictures of things for screens.</summary>
[NotBuilt]
public class AssetViewer
{
    public static AssetViewer Instance { get; } = new();

    /// <summary>Null when nothing can be shown.</summary>
    public AssetViewerPromise LoadImage(bool immediatelyDisplay, AssetViewerConfig[] configs) => null;
}
