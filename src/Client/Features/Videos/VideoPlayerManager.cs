using System.Globalization;

namespace Vantro.Orvex.Videos;

/// <summary>Owns the player of films, and lets the music rest while one is shown.</summary>
public class VideoPlayerManager
{
    const string EveryInstance = "ALL";

    readonly CutsceneManager _cutscenes = new();

    public VideoPlayerManager()
    {
        VideoPlayer = Hub.HubGameObject.AddComponent<SimpleVideoPlayer>()!;
        Listen();
    }

    public SimpleVideoPlayer VideoPlayer { get; }

    /// <summary>Whether the server that the player is on shows films, and the machine can.</summary>
    public bool IsVideoPlaybackEnabled =>
        Engine.VideoPlayer.FilmReader != null && GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.TrailersConfig?.EnabledInstances is { Count: > 0 } instances
        && (instances.Contains(EveryInstance) || instances.Contains(Hub.App.AccountSystem.GetCurrentServerInstanceId().ToString("D3", CultureInfo.InvariantCulture)));

    public bool IsVideoPlaying => VideoPlayer.IsPlaying;

    /// <summary>The player has opened something over the film, which goes on when they have closed it.</summary>
    public bool IsResting { get; private set; }

    public void SetupVideoOptionsFromContext(VideoContext videoContext)
    {
        var options = VideoPlayer.Options;
        options.PlayOnAwake = videoContext.PlayOnAwake;
        options.WaitForFirstFrame = videoContext.WaitForFirstFrame;
        options.Loop = videoContext.Loop;
        options.SkipOnDrop = videoContext.SkipOnDrop;
        options.VideoAspectRatio = videoContext.VideoAspectRatio;
    }

    public void PauseVideo() => VideoPlayer.Pause();

    public void ResumeVideo() => VideoPlayer.Play();

    public void LetRest(bool isResting)
    {
        IsResting = isResting;
        if (isResting)
            PauseVideo();
        else
            ResumeVideo();
    }

    /// <summary>Ends it for good, wherever it is: the music goes on.</summary>
    public void StopVideo()
    {
        IsResting = false;
        VideoPlayer.Stop();
        EndSilence();
    }

    void Listen()
    {
        _cutscenes.Initialize();
        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent += BeginSilence;
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent += EndSilence;
        VideoHUDStaticEvents.OnSkippedVideoEvent += EndSilence;
    }

    static void BeginSilence() => Silence(true);

    static void EndSilence() => Silence(false);

    /// <summary>Silences the rest, but keeps the player's own settings.</summary>
    static void Silence(bool isOn)
    {
        if (MusicController.Initialized)
            MusicController.Instance.DeviceHasMusicPlaying = isOn;
    }
}
