namespace OrvexLib.Videos.Events;

/// <summary>News from the video player.</summary>
public static class VideoHUDStaticEvents
{
    public static HubEvent OnSkippedVideoEvent;

    public static void TriggerSkippedVideoEvent() => OnSkippedVideoEvent.Raise();
}
