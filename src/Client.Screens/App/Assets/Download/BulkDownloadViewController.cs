namespace Vantro.Orvex.BulkDownloader;

/// <summary>Fetches the rest of the game while a new player sees how it all began, and says how much there still is to come.</summary>
public class BulkDownloadViewController : ViewController<SlideShowContext>
{
    const string InitialExperienceCompletedKey = "initial_experience_completed";
    const float MB = 1048576;

    static readonly int DownloadStateId = NameHash.Of("DownloadState");

    /// <summary>Shows what has come and what there is in all, in megabytes.</summary>
    [Stored] TextLocalizer _downloadProgressText;

    /// <summary>Says how much there is to fetch.</summary>
    [Stored] TextLocalizer _startDownloadText;
    [Stored] Loading _loadingBar;

    /// <summary>The animator of what holds all of it.</summary>
    [Stored] Animator _stateAnimator;

    /// <summary>Asks whether all that may be fetched.</summary>
    [Stored(Optional = true)] MessageBoxContext? _promptContext;

    bool _downloadStarted;
    bool _triggeredBulkCompleted;

    enum LoadingPhases
    {
        Preparing, Downloading, Finished
    }

    static Client.AssetBundles.BulkDownloader Downloader => Hub.AssetBundles.BulkDownloader;
    static VideoPlayerManager Videos => Hub.VideoPlayerManager;

    /// <summary>Called by the controls of the screen.</summary>
    public void ShowPromptOrStartDownload(bool showPrompt)
    {
        if (showPrompt && _promptContext != null)
            MessageBox.Show(_promptContext, OnPromptSelection);
        else
            StartDownload();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (!Videos.IsVideoPlaybackEnabled)
            return;

        SimpleVideoPlayerStaticEvents.OnVideoStartedEvent += StartDownload;
        VideoHUDStaticEvents.OnSkippedVideoEvent += StartDownload;
    }

    /// <summary>Data bound by whoever shows the screen comes first. A video begins before that, so that it doesn't wait for it.</summary>
    protected override void AboutToShow()
    {
        var megabytes = ShowMissing();
        if (_promptContext != null)
            _promptContext.DescriptionContext.TextParameters = [megabytes];
        if (!_downloadStarted)
            Show(LoadingPhases.Preparing);
        if (!Videos.IsVideoPlaybackEnabled || Videos.IsVideoPlaying)
            StartDownload();
    }

    protected override void OnUpdate()
    {
        var total = Downloader.BulkTotalBytesToDownload;
        if (!_downloadStarted || total == 0)
            return;

        var downloaded = Downloader.BulkTotalBytesDownloaded;
        _downloadProgressText.SetTextParameters(downloaded / MB, total / MB);
        _loadingBar.GotoProgress = (float)downloaded / total;
        // What had come before needn't run up first.
        if (_loadingBar.Progress == 0)
            _loadingBar.Arrive();
        if (_triggeredBulkCompleted || !Downloader.BulkDownloadDone)
            return;

        _triggeredBulkCompleted = true;
        AssetBundleManager.TriggerBulkDownloadCompleteEvent();
        // What couldn't be had is fetched when it is needed.
        Show(ShowMissing() > 0 ? LoadingPhases.Preparing : LoadingPhases.Finished);
    }

    void OnPromptSelection(MessageBox.ButtonResult result)
    {
        if (result.IsYes())
        {
            StartDownload();
            return;
        }

        Preferences.SetInt(InitialExperienceCompletedKey, 0);
        Hub.App.Reload();
    }

    /// <summary>Begins once for each screen.</summary>
    void StartDownload()
    {
        if (_downloadStarted)
            return;

        _downloadStarted = true;
        Preferences.SetInt(BulkDownloadHelper.BulkDownloadAllowedKey, 1);
        Preferences.Save();
        Downloader.BulkDownload(Hub.Coroutine).RunApart();
        Show(LoadingPhases.Downloading);

        var isNeeded = Downloader.BulkTotalBytesToDownload > 0;
        _stateAnimator.SceneObject.SetActive(isNeeded);
        if (!isNeeded)
            AssetBundleManager.TriggerBulkDownloadCompleteEvent();
    }

    /// <summary>Shows the megabytes that are missing, and answers with them.</summary>
    float ShowMissing()
    {
        var megabytes = Downloader.CalculateBulkDownloadAmount() / MB;
        _startDownloadText.SetTextParameters(megabytes);
        return megabytes;
    }

    void Show(LoadingPhases phase) => _stateAnimator.SetInteger(DownloadStateId, (int)phase);
}
