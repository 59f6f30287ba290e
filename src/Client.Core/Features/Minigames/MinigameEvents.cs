namespace Vantro.OrvexPlatform.Content;

/// <summary>News of the games within the game.</summary>
public static class MinigameEvents
{
    /// <summary>The list of games, or how the player stands in one, has changed.</summary>
    public static HubEvent MinigamesDataUpdatedEvent;

    public static void TriggerMinigameDataUpdated() => MinigamesDataUpdatedEvent.Raise();
}
