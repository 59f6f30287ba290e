namespace Vantro.Orvex.AssetViewer;

/// <summary>One thing of a picture, by its id.</summary>
public abstract class AssetViewerConfig(long id)
{
    public long ID { get; } = id;
}

public class BackgroundAssetViewerConfig(long id) : AssetViewerConfig(id);

public class UniverseAssetViewerConfig(long id) : AssetViewerConfig(id);

/// <summary>The smallest id is nobody.</summary>
public class ActorAssetViewerConfig(long id) : AssetViewerConfig(id);
