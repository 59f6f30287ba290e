namespace Halvane;

/// <summary>Reports what the device is, who plays on it and how it is connected.</summary>
public class EventService : IEventService
{
    readonly IAnalyticsEventInternalApi _analyticsEventApi;
    readonly IStandardPropertiesRepository _standardProperties;
    readonly NetworkReachabilityProvider _network;

    public EventService(
        IAnalyticsEventInternalApi analyticsEventApi, IStandardPropertiesRepository standardProperties, NetworkReachabilityProvider network,
        IUserIdProvider userIdProvider)
    {
        (_analyticsEventApi, _standardProperties, _network) = (analyticsEventApi, standardProperties, network);
        network.OnNetworkReachabilityChanged += TrackNetwork;
        userIdProvider.OnUserIdChanged += userId => analyticsEventApi.TrackDeviceProperty("sys.user_id", (object?)userId);
    }

    public void TrackStandardProperties() =>
        _analyticsEventApi.TrackDeviceProperty("sys.standard_properties", (object)_standardProperties.GetStandardProperties());

    void TrackNetwork(NetworkReachability reachability)
    {
        _analyticsEventApi.TrackDeviceProperty("sys.network_state", (object)_network.GetNetworkState(reachability));
        _analyticsEventApi.TrackDeviceProperty("sys.network_type", (object)NativeInfo.GetNetworkType(true));
    }
}
