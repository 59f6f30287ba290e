using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Services;

/// <summary>Which services of territories help the player's alliance now. Offers of the store ask for it all the time.</summary>
public partial class TerritoryCaptureService
{
    /// <summary>Pushes may have been missed.</summary>
    bool _isCacheUnreliable;
    bool _currentlyBuildingCache;

    /// <summary>False while nobody knows; the first question lets the server be asked.</summary>
    public bool IsServiceActive(long id)
    {
        if (_dataContainer.TryGetIsServiceActive(id, out var isActive))
            return isActive;

        BuildActiveServicesCache();
        return false;
    }

    public void BuildActiveServicesCache()
    {
        if (_currentlyBuildingCache)
            return;

        // Whoever is in no alliance has none, and that is no fault.
        if (UserProfileService is not { InitialUpdateComplete: true } || Player is not { HasAlliance: true })
            return;

        _currentlyBuildingCache = true;
        RequestActiveServices(new CallbackContainer<int>(_ => _currentlyBuildingCache = false, error =>
        {
            _currentlyBuildingCache = false;
            // Stores ask for it without the player's doing, so it is often the first request of a session that has ended.
            if (error is not { IsSignedOut: true })
                Debug.LogErrorFormat("[SegmentationServices] Cache building failed with error: {0}", error?.Message);
        }));
    }

    public void RebuildActiveServiceCacheIfUnreliable()
    {
        if (_isCacheUnreliable)
            BuildActiveServicesCache();
    }

    public bool TryGetTerritoryServiceListData(long territoryId, [NotNullWhen(true)] out TerritoryCaptureServiceListData? servicesData) =>
        _dataContainer.TryGetTerritoryServiceListData(territoryId, out servicesData);

    public void ClearAllTerritoryServiceData() => _dataContainer.ClearAllTerritoryServiceData();

    void OnPersistentConnectionStateChangedEventHandler(WebSocketsBase service, GSPersistentConnectionState state)
    {
        if (service != Services.GetService<RealtimeService>())
            return;

        if (state == GSPersistentConnectionState.Disconnected)
            _isCacheUnreliable = true;
        else if (state == GSPersistentConnectionState.Connected && _isCacheUnreliable)
        {
            BuildActiveServicesCache();
            AskAnew();
            _isCacheUnreliable = false;
        }
    }

    /// <summary>Whatever others did to the territories meanwhile was told to nobody here.</summary>
    void AskAnew()
    {
        if (!TerritoriesLoaded)
            return;

        RequestAllTerritoryOwnersData(null);
        RequestAllTerritoryTakeoversData(null);
        if (Player is { HasAlliance: true } player)
            RequestAllianceTerritorySlots(player.AllianceId, null);
    }

    void OnAllianceJoined(AllianceProfile alliance)
    {
        _dataContainer.ForgetActiveServices();
        BuildActiveServicesCache();
    }

    void OnAllianceLeft()
    {
        _dataContainer.ForgetActiveServices();
        _dataContainer.ClearAllTerritoryServiceData();
    }
}
