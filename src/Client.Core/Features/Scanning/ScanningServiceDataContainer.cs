using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Holds the last detailed scan until somebody takes it.</summary>
public class ScanningServiceDataContainer : IBinaryDataContainer<EntityGroup, Type>
{
    StarbaseDetailedScan? _volatileScan;

    /// <summary>Reading takes it away.</summary>
    public StarbaseDetailedScan? VolatileScan => EventBatch.Take(ref _volatileScan);

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != Type.StarbaseDetailedScan)
            Debug.LogErrorFormat("ScanningServiceDataContainer: unsupported type {0}", entityGroup.Type);
        else if (!isPlayerData)
            _volatileScan = StarbaseDetailedScanResponse.Parser.ParseFrom(entityGroup.Group).StarbaseDetailedScan;
    }
}
