namespace Vantro.OrvexServer.Events;

/// <summary>How far the session with the game server has got.</summary>
public static class GameEvents
{
    public static HubEvent<GameState.GameStates> GameStateChangedEvent;

    /// <summary>Requests carry the session from now on.</summary>
    public static HubEvent GameServerInitialisedEvent;

    public static HubEvent StaticSyncCompletedEvent;

    /// <summary>Comes before the callers of the sync hear of it.</summary>
    public static HubEvent SyncCompletedEvent;

    public static void TriggerGameStateChange(GameState.GameStates newState) => GameStateChangedEvent.Raise(newState);
    public static void TriggerGameServerInitialisedEvent() => GameServerInitialisedEvent.Raise();
    public static void TriggerOnStaticSyncCompleteEvent() => StaticSyncCompletedEvent.Raise();
    public static void TriggerOnSyncCompleteEvent() => SyncCompletedEvent.Raise();
}
