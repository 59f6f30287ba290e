using Vantro.OrvexServer.Events;

namespace OrvexLib.Videos.Events;

/// <summary>News from the player of single videos.</summary>
public static class SimpleVideoPlayerStaticEvents
{
    public static HubEvent OnVideoStartedEvent;

    public static void TriggerVideoStartedEvent() => OnVideoStartedEvent.Raise();

    /// <summary>On a reload.</summary>
    public static void ClearAllEventDelegates() => OnVideoStartedEvent = default;
}
