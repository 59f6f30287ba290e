namespace Vantro.Networking.Core;

/// <summary>What concerns the connections to all servers. A handler is held once.</summary>
public static class NetworkCoreEvents
{
    public delegate void OnGameSessionInvalidatedEvent();

    public delegate void PersistentConnectionStateChanged(WebSocketsBase service, GSPersistentConnectionState state);

    static OnGameSessionInvalidatedEvent? sessionInvalidated;
    static PersistentConnectionStateChanged? stateChanged;

    public static event OnGameSessionInvalidatedEvent OnGameSessionInvalidated
    {
        add => sessionInvalidated = sessionInvalidated - value + value;
        remove => sessionInvalidated -= value;
    }

    public static event PersistentConnectionStateChanged PersistentConnectionStateChangedEvent
    {
        add => stateChanged = stateChanged - value + value;
        remove => stateChanged -= value;
    }

    public static void TriggerGameSessionInvalidated() => sessionInvalidated?.RaiseBy(static listener => listener());

    public static void TriggerPersistentStateChange(WebSocketsBase service, GSPersistentConnectionState state) =>
        stateChanged?.RaiseBy(listener => listener(service, state));
}
