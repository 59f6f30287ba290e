using Vantro.OrvexServer.Models;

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

/// <summary>A ship by the art id of its hull, in the looks of its fleet.</summary>
public class ShipAssetViewerConfig(long id, FleetDeployedData fleet) : AssetViewerConfig(id)
{
    public FleetDeployedData FleetDeployedData => fleet;
}

public class StarbaseAssetViewerConfig(long id, int drydockCount, bool isShielded) : AssetViewerConfig(id)
{
    public int DrydockCount => drydockCount;
    public bool IsShielded => isShielded;
}
