using System;
using System.Numerics;

namespace Vantro.Orvex.Videos;

/// <summary>Shows the film that the game's player plays, with a way to skip it.</summary>
public class VideoViewController : ViewController<VideoContext>
{
    static readonly int PlayingTrigger = NameHash.Of("Playing");

    [Stored] CanvasGroup _canvasGroup;
    [Stored] RawImage _projectionImage;
    [Stored] SceneObject _loadingIcon;
    [Stored] GenericButtonWidget _skipButton;
    [Stored] VideoLocaleSettings _videoLocaleSettings;
    [Stored] BackButtonViewController _backButton;

    /// <summary>Plays along with the film: words, for example.</summary>
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Leads to the settings, for whoever can't read the film's words. Whoever is in the game already has them elsewhere.</summary>
    [Stored(Optional = true)] Button? _settingsButton;
    [Stored(Optional = true)] GenericLoadAndShowUI? _settings;

    bool _waitsForDownload;
    double _shownTime;

    static IVideoOptions Options => Hub.VideoPlayerManager.VideoPlayer.Options;

    protected override void OnDidBindCanvasContext()
    {
        _waitsForDownload = m_context.WaitDownloadToSkip;
        _loadingIcon.SetActive(false);
        _skipButton.SceneObject.SetActive(false);
        OnClick(_skipButton, SkipVideo);
        Hear(ref _backButton.OnBackButtonClicked, SkipOnBack);
        OfferSettings(false);
        if (_settings != null && _settingsButton != null)
        {
            OnClick(_settingsButton, OpenSettings);
            Hear(ref _settings.OnLoadedAndShown, OnSettingsOpened);
            Hear(ref _settings.OnHidden, OnSettingsClosed);
        }

        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoStartedPreparingEvent, ShowLoading);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoPreparedEvent, HideLoading);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoStartedEvent, OnStartedPlaying);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoFinishedEvent, HideControls);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoBufferingStartedEvent, ShowLoading);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoBufferingFinishedEvent, HideLoading);
        Hear(ref SimpleVideoPlayerStaticEvents.OnVideoUrlLoadErrorEvent, ToggleFeedback);
        Hear(ref AssetBundleManager.OnBulkDownloadCompleteEvent, OnDownloadComplete);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        if (_settings == null)
            return;
        _settings.KillController();
    }

    protected override void OnUpdate()
    {
        if (_projectionImage.Texture != null)
            Fit();
        if (_animator != null)
            KeepStep(_animator);
    }

    public void SkipVideo()
    {
        HideControls();
        VideoHUDStaticEvents.TriggerSkippedVideoEvent();
    }

    bool SkipOnBack()
    {
        if (_skipButton.SceneObject.ActiveSelf)
            SkipVideo();
        return false;
    }

    /// <summary>The words wait with the film, whatever holds it up.</summary>
    void KeepStep(Animator words)
    {
        var time = Hub.VideoPlayerManager.VideoPlayer.Time;
        words.Speed = Clock.Delta > 0 ? (float)Math.Max(0, time - _shownTime) / Clock.Delta : 0;
        _shownTime = time;
    }

    void ShowLoading() => _loadingIcon.SetActive(true);

    void HideLoading() => _loadingIcon.SetActive(false);

    /// <summary>The player may have got its picture only now.</summary>
    void OnStartedPlaying()
    {
        HideLoading();
        _canvasGroup.Alpha = 1;
        _projectionImage.Texture = Options.TargetTexture;
        _projectionImage.Enabled = true;
        if (_animator != null)
            _animator.SetTriggerSafe(PlayingTrigger);
        OfferToSkip();
        OfferSettings(true);
    }

    void OpenSettings() => _settings!.LoadAndShowWithContext(SettingsSectionDirector.MakeFirstSettings());

    /// <summary>There is no section behind the film to which their button could lead back.</summary>
    void OnSettingsOpened()
    {
        _settings!.Controller.GetComponentInChildren<BackButtonViewController>(true)!.OverrideBackBehaviour(BackButtonViewController.BackBehaviour.HideCanvas);
        Hub.VideoPlayerManager.LetRest(true);
    }

    void OnSettingsClosed(CanvasController screen) => Hub.VideoPlayerManager.LetRest(false);

    void OfferSettings(bool isOffered)
    {
        if (_settingsButton != null)
            _settingsButton.SceneObject.SetActive(isOffered);
    }

    void HideControls()
    {
        OfferSettings(false);
        HideLoading();
        _canvasGroup.Alpha = 0;
        _skipButton.SceneObject.SetActive(false);
    }

    void OnDownloadComplete()
    {
        _waitsForDownload = false;
        if (_projectionImage.Enabled)
            OfferToSkip();
    }

    void OfferToSkip() => _skipButton.SceneObject.SetActive(m_context.ShowSkipOption && !_waitsForDownload);

    /// <summary>A film that can't be had keeps nobody up.</summary>
    void ToggleFeedback(string error)
    {
        var box = MessageBoxContext.Message(_videoLocaleSettings.UrlLoadErrorTitleLocale, _videoLocaleSettings.UrlLoadErrorTitleDescriptionLocale);
        box.OnSelection = _ => SkipVideo();
        MessageBox.Show(box);
    }

    void Fit()
    {
        var room = ((RectTransform)_projectionImage.Transform.Parent!).Rect.Size;
        var film = new Vector2(_projectionImage.Texture!.Width, _projectionImage.Texture.Height);
        var (across, up) = (room.X / film.X, room.Y / film.Y);
        ((RectTransform)_projectionImage.Transform).SizeDelta = Options.VideoAspectRatio switch
        {
            VideoAspectRatio.NoScaling => film,
            VideoAspectRatio.FitVertically => film * up,
            VideoAspectRatio.FitHorizontally => film * across,
            VideoAspectRatio.FitInside => film * Math.Min(across, up),
            VideoAspectRatio.FitOutside => film * Math.Max(across, up),
            _ => room
        };
    }
}
