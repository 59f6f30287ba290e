namespace Vantro.Networking.Core;

/// <summary>What concerns the connections to all servers. A handler is held once.</summary>
public static class NetworkCoreEvents
{
    public delegate void OnGameSessionInvalidatedEvent();

    public static News<OnGameSessionInvalidatedEvent> OnGameSessionInvalidated;
    public static HubEvent<WebSocketsBase, GSPersistentConnectionState> PersistentConnectionStateChangedEvent;

    public static void TriggerGameSessionInvalidated() => OnGameSessionInvalidated.RaiseBy(static listener => listener());

    public static void TriggerPersistentStateChange(WebSocketsBase service, GSPersistentConnectionState state) =>
        PersistentConnectionStateChangedEvent.Raise(service, state);
}
