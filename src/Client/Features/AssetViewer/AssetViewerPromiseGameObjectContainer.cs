namespace Vantro.Orvex.AssetViewer;

/// <summary>A thing that was loaded for pictures, and how many of them use it now.</summary>
public class AssetViewerPromiseGameObjectContainer(AssetViewerConfig config, AssetBundleResource resource)
{
    public AssetViewerConfig Config { get; set; } = config;
    public AssetBundleResource Resource => resource;

    /// <summary>Holds the asset as long as it exists.</summary>
    public SceneObject ReferenceHolder { get; } = AssetBundleResource.CreateTrackerObject();

    /// <summary>A model of its own, a picture or a material; null until it is there.</summary>
    public EngineObject? Object { get; set; }

    public int ReferenceCount { get; set; }
}
