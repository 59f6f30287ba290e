using System;
using System.Collections;
using System.IO;

namespace Vantro.Orvex.Videos;

/// <summary>The game's one player of films. It has no screen of its own: <see cref="VideoViewController"/> shows its picture, and news come through <see cref="SimpleVideoPlayerStaticEvents"/>.</summary>
public class SimpleVideoPlayer : Behaviour
{
    const double BufferingTimeTolerance = 0.01;

    VideoPlayer _videoPlayer = null!;
    SimpleVideoPlayerOptions VideoOptions => field ??= new SimpleVideoPlayerOptions(_videoPlayer);
    bool _isBuffering;
    double _lastTimePlayed;

    /// <summary>The sound event that belongs to the film.</summary>
    string _sound = "";

    public IVideoOptions Options => VideoOptions;
    public bool IsPlaying => _videoPlayer != null && _videoPlayer.IsPlaying;

    /// <summary>Seconds since the beginning of the film.</summary>
    public double Time => _videoPlayer.Time;

    /// <summary>True from the first picture to the end, also while it is paused.</summary>
    public bool HasVideoStarted { get; private set; }

    protected override void OnCreated()
    {
        _videoPlayer = SceneObject.AddComponent<VideoPlayer>();
        _videoPlayer.PrepareCompleted += static () => SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent.Raise();
        _videoPlayer.SeekCompleted += static () => SimpleVideoPlayerStaticEvents.OnVideoSeekCompletedEvent.Raise();
        _videoPlayer.Started += OnStartedPlaying;
        _videoPlayer.LoopPointReached += OnFinished;
        _videoPlayer.ErrorReceived += static reason => SimpleVideoPlayerStaticEvents.OnVideoUrlLoadErrorEvent.Raise(reason);
    }

    /// <summary>About once a second: a film whose clock stands still waits for its data.</summary>
    protected override void OnUpdate()
    {
        if (!_videoPlayer.IsPlaying || Clock.Frame % (int)(_videoPlayer.FrameRate + 1) != 0)
            return;

        var isWaiting = Math.Abs(_videoPlayer.Time - _lastTimePlayed) < BufferingTimeTolerance;
        _lastTimePlayed = _videoPlayer.Time;
        if (isWaiting == _isBuffering)
            return;

        _isBuffering = isWaiting;
        if (isWaiting)
            SimpleVideoPlayerStaticEvents.OnVideoBufferingStartedEvent.Raise();
        else
            SimpleVideoPlayerStaticEvents.OnVideoBufferingFinishedEvent.Raise();
    }

    /// <summary>Fetches a film. Its sound is the event "film_NAME" for a file that is called NAME, or NAME.LANGUAGE.</summary>
    public void LoadVideo(string videoUrl)
    {
        (_videoPlayer.Clip, _videoPlayer.Url) = (null, videoUrl);
        TakeSoundOf(Path.GetFileName(videoUrl));
        PrepareVideo();
    }

    public void LoadVideo(VideoClip clip)
    {
        _videoPlayer.Clip = clip;
        TakeSoundOf(clip.Name);
        PrepareVideo();
    }

    public void PrepareVideo()
    {
        SimpleVideoPlayerStaticEvents.OnVideoStartedPreparingEvent.Raise();
        _videoPlayer.Prepare();
    }

    /// <returns>False when the film has to be prepared first. Play it when that is told.</returns>
    public bool Play()
    {
        if (!_videoPlayer.IsPrepared)
        {
            PrepareVideo();
            return false;
        }

        _videoPlayer.Play();
        if (HasVideoStarted)
            PostSound(AudioAction.ResumeSound);
        return true;
    }

    public void Pause()
    {
        _videoPlayer.Pause();
        PostSound(AudioAction.PauseSound);
    }

    public void Stop()
    {
        _videoPlayer.Stop();
        PostSound(AudioAction.StopSound);
        HasVideoStarted = false;
    }

    /// <summary>Keeps a film as a file; <see cref="SimpleVideoPlayerStaticEvents"/> tell which.</summary>
    public void DownloadVideo(string videoUrl, bool saveInTemporaryPath) => StartRoutine(Download(videoUrl, saveInTemporaryPath ? AppInfo.CacheFolder : AppInfo.DataFolder));

    static IEnumerator Download(string videoUrl, string folder)
    {
        using var request = new HalvaneWebRequest(videoUrl, "GET");
        var answer = request.SendWebRequest();
        SimpleVideoPlayerStaticEvents.OnVideoDownloadStartedEvent.Raise();
        yield return answer;
        if (request.error is { } error)
        {
            SimpleVideoPlayerStaticEvents.OnVideoDownloadErrorEvent.Raise(error);
            yield break;
        }

        // No system minds this form of a time in a name.
        var path = Path.Combine(folder, $"video{Clock.Source.GetUtcNow():yyyyMMdd'T'HHmmssfff}{Path.GetExtension(new Uri(videoUrl).AbsolutePath)}");
        File.WriteAllBytes(path, request.Data);
        SimpleVideoPlayerStaticEvents.OnVideoDownloadFinishedEvent.Raise(path);
    }

    void TakeSoundOf(string film)
    {
        PostSound(AudioAction.StopSound);
        _sound = "film_" + film.Split('.')[0];
    }

    void OnStartedPlaying()
    {
        PostSound(AudioAction.PlaySound);
        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent.Raise();
        HasVideoStarted = true;
    }

    void OnFinished()
    {
        SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent.Raise();
        HasVideoStarted = false;
    }

    void PostSound(AudioAction action)
    {
        if (AudioManager.Instance != null && _sound != "")
            AudioManager.Instance.Post(_sound, action);
    }
}
