namespace OrvexLib.Videos.Events;

/// <summary>What the player of films tells.</summary>
public static class SimpleVideoPlayerStaticEvents
{
    public static HubEvent OnVideoStartedPreparingEvent;

    /// <summary>The film can be played.</summary>
    public static HubEvent OnVideoPreparedEvent;
    public static HubEvent OnVideoStartedEvent;

    /// <summary>The end is reached. Whoever skips a film raises <see cref="VideoHUDStaticEvents.OnSkippedVideoEvent"/> instead.</summary>
    public static HubEvent OnVideoFinishedEvent;

    public static HubEvent OnVideoDownloadStartedEvent;

    /// <summary>Tells the path of the file.</summary>
    public static HubEvent<string> OnVideoDownloadFinishedEvent;

    /// <inheritdoc cref="OnVideoUrlLoadErrorEvent"/>
    public static HubEvent<string> OnVideoDownloadErrorEvent;

    /// <summary>Tells the reason, which is in no language of the player.</summary>
    public static HubEvent<string> OnVideoUrlLoadErrorEvent;
    public static HubEvent OnVideoBufferingStartedEvent;
    public static HubEvent OnVideoBufferingFinishedEvent;
    public static HubEvent OnVideoSeekCompletedEvent;
}
