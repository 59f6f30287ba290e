namespace Vantro.OrvexPlatform.Content;

/// <summary>News of the games within the game.</summary>
public static class MinigameEvents
{
    /// <summary>The list of games, or how the player stands in one, has changed.</summary>
    public static HubEvent MinigamesDataUpdatedEvent;

    public static void TriggerMinigameDataUpdated() => MinigamesDataUpdatedEvent.Raise();

    /// <summary>Empties all hubs on a reload.</summary>
    public static void ClearAllHandlers() => MinigamesDataUpdatedEvent = default;
}
