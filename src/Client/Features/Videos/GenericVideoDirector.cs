using System.Diagnostics;

namespace Vantro.Orvex.Videos;

/// <summary>Leads to a section that is a film, and out of it when the film is over or was skipped. Whoever derives from it says which film, and what follows.</summary>
public abstract class GenericVideoDirector : SectionDirectorLoadAndShow
{
    [Stored] VideoContext _videoContext = new();

    /// <summary>How long the player has watched.</summary>
    readonly Stopwatch _stopwatch = new();

    protected VideoUrlGetter UrlGetter { get; } = new();

    /// <summary>The name by which reports know the film.</summary>
    protected abstract string VideoId { get; }

    static VideoPlayerManager Manager => Hub.VideoPlayerManager;

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        Manager.SetupVideoOptionsFromContext(_videoContext);
        return _videoContext;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _stopwatch.Reset();
        Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
        return base.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        StopVideo();
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        StopVideo();
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    /// <summary>A film doesn't go on while the player looks at something else.</summary>
    protected override void OnPaused(bool paused)
    {
        if (!Manager.VideoPlayer.HasVideoStarted || Manager.IsResting || !MySectionId.IsCurrent)
            return;

        if (paused)
        {
            _stopwatch.Stop();
            Manager.PauseVideo();
        }
        else
        {
            PlayVideo();
        }
    }

    /// <summary>The section is entered: the film is asked for here.</summary>
    protected abstract void Begin();

    /// <summary>Leads the player to the next section.</summary>
    protected abstract void ChangeSection();

    protected void Load(string url)
    {
        SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent += PlayVideo;
        SimpleVideoPlayerStaticEvents.OnVideoSeekCompletedEvent += PlayVideo;
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent += OnVideoFinished;
        VideoHUDStaticEvents.OnSkippedVideoEvent += OnVideoSkipped;
        Manager.VideoPlayer.LoadVideo(url);
    }

    protected virtual void FinishVideo()
    {
        StopVideo();
        ChangeSection();
    }

    void OnSectionChangeCompleted(SectionStatus status)
    {
        if (status.CurrentSection == MySectionId)
            Begin();
    }

    void PlayVideo()
    {
        // A film that isn't ready is prepared again, and comes back here.
        if (Manager.VideoPlayer.Play())
            _stopwatch.Start();
    }

    void OnVideoFinished() => End(isSkipped: false);

    void OnVideoSkipped() => End(isSkipped: true);

    void End(bool isSkipped)
    {
        Hub.AnalyticsSystem.PostVideoEvent(AnalyticsTarget.Halvane, VideoId, UrlGetter.VideoName, (int)_stopwatch.Elapsed.TotalSeconds, isSkipped);
        FinishVideo();
    }

    /// <summary>Called also when the player is led elsewhere in the middle of it.</summary>
    void StopVideo()
    {
        Manager.StopVideo();
        _stopwatch.Stop();
        SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent -= PlayVideo;
        SimpleVideoPlayerStaticEvents.OnVideoSeekCompletedEvent -= PlayVideo;
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent -= OnVideoFinished;
        VideoHUDStaticEvents.OnSkippedVideoEvent -= OnVideoSkipped;
    }
}
