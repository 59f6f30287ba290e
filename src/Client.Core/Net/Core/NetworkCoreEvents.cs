using Vantro.OrvexServer.Events;

namespace Vantro.Networking.Core;

/// <summary>What concerns the connections to all servers. A handler is held once.</summary>
public static class NetworkCoreEvents
{
    public static HubEvent OnGameSessionInvalidated;
    public static HubEvent<WebSocketsBase, GSPersistentConnectionState> PersistentConnectionStateChangedEvent;

    public static void TriggerGameSessionInvalidated() => OnGameSessionInvalidated.Raise();

    public static void TriggerPersistentStateChange(WebSocketsBase service, GSPersistentConnectionState state) =>
        PersistentConnectionStateChangedEvent.Raise(service, state);
}
