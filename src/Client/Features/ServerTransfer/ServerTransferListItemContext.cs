namespace Vantro.Orvex.ServerTransfer;

public enum ServerTransferStatus
{
    Available, Unavailable, HomeServer
}

/// <summary>Why a server is no choice for the player now.</summary>
public enum ServerTransferObstacle
{
    None, Home, Maintenance, Away, Level
}

/// <summary>A server to choose.</summary>
public class ServerTransferListItemContext
{
    public required Instance TargetInstance;
    public required Instance HomeInstance;

    /// <summary>Null when nobody of the player's level can go anywhere.</summary>
    public ResourceCostData? TokenCostData;

    /// <summary>The player can buy what the way costs.</summary>
    public bool TokenAcquirableInStore;
    public required ServerTransferLocaleSettings LocaleSettings;
    public required LocaleTextContext TargetServerRegionTextContext;
    public required LocaleTextContext TargetServerNameTextContext;
    public required LocaleTextContext HomeServerRegionTextContext;
    public required LocaleTextContext HomeServerNameTextContext;

    /// <summary>The list is in its order.</summary>
    public string LocalisedTargetServerName = "";
    public required GenericButtonContext TransferButtonContext;
    public required GenericButtonContext UnavailableButtonContext;
    public ServerTransferStatus Status;

    ServerTransferObstacle _obstacle;

    public HubEvent OnServerStatusUpdated;

    public ServerTransferObstacle Obstacle =>
        TargetInstance.Id == HomeInstance.Id ? ServerTransferObstacle.Home
        : TargetInstance.InMaintenance ? ServerTransferObstacle.Maintenance
        : !HomeInstance.CanTransferOut ? ServerTransferObstacle.Away
        : !TargetInstance.CanTransferIn || TokenCostData == null ? ServerTransferObstacle.Level
        : ServerTransferObstacle.None;

    public void UpdateServerTransferStatus()
    {
        var obstacle = Obstacle;
        var status = obstacle switch
        {
            ServerTransferObstacle.None => ServerTransferStatus.Available,
            ServerTransferObstacle.Home => ServerTransferStatus.HomeServer,
            _ => ServerTransferStatus.Unavailable
        };
        if ((status, obstacle) == (Status, _obstacle))
            return;

        (Status, _obstacle) = (status, obstacle);
        OnServerStatusUpdated.Raise();
    }
}
