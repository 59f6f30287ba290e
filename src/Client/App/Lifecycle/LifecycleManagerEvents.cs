namespace Vantro.Client.Core;

/// <summary>The moments of the whole application, for code without a scene object.</summary>
public static class LifecycleManagerEvents
{
    /// <summary>Raised once a frame.</summary>
    public static HubEvent LifecycleUpdatedEvent;
    public static HubEvent LifecycleQuitEvent;

    /// <summary>True when the application pauses, false when it goes on.</summary>
    public static HubEvent<bool> ApplicationPauseEvent;
    public static HubEvent DidReceiveMemoryWarningEvent;
    public static HubEvent<ProductInfoHolder?> GameInfoRetrievedEvent;

    /// <summary>The player has entered the game. The handler added last runs first.</summary>
    public static HubEvent GameSessionStartedEvent;

    /// <summary>The game goes back to the login. The handler added last runs first.</summary>
    public static HubEvent GameSessionEndedEvent;

    public static void TriggerLifecycleUpdateEvent() => LifecycleUpdatedEvent.Raise();
    public static void TriggerLifecycleQuitEvent() => LifecycleQuitEvent.Raise();
    public static void TriggerApplicationPauseEvent(bool isPaused) => ApplicationPauseEvent.Raise(isPaused);
    public static void TriggerDidReceiveMemoryWarningEvent() => DidReceiveMemoryWarningEvent.Raise();
    public static void TriggerGameInfoRetrievedEvent(ProductInfoHolder? info) => GameInfoRetrievedEvent.Raise(info);
    public static void TriggerGameSessionStartedEvent() => GameSessionStartedEvent.RaiseBackwards();
    public static void TriggerGameSessionEndedEvent() => GameSessionEndedEvent.RaiseBackwards();

    /// <summary>All who listen have ended with the game that made them.</summary>
    internal static void Forget()
    {
        (LifecycleUpdatedEvent, LifecycleQuitEvent, ApplicationPauseEvent) = (default, default, default);
        // Or a manager that somebody has asked for while the game ended would go on in the next one, and bring up what it still had to say.
        (GameSessionStartedEvent, GameSessionEndedEvent) = (default, default);
    }
}
