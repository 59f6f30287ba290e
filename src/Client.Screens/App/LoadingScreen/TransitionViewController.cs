using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>Tells the player what the loading screen waits for, and how much has come over the network when that is a lot.</summary>
public class TransitionViewController : ViewController<TransitionSetting>
{
    const float Mebibyte = 1 << 20;

    static readonly int IsDownloadingId = NameHash.Of("IsDownloading");
    static readonly int WaitInTheDarkId = NameHash.Of("WaitInTheDark");

    /// <summary>The texts tell the phases apart by these names.</summary>
    static readonly Dictionary<Enum, object[]> PhaseNames = Enum.GetValues<SectionLeavePhases>().Cast<Enum>()
        .Concat(Enum.GetValues<SectionEnterPhases>().Cast<Enum>())
        .ToDictionary(phase => phase, phase => new object[] { phase.ToString().ToLowerInvariant().TrimStart('_') });

    [Stored] Animator _animator;
    [Stored] TextLocalizer _progress;
    [Stored] TextLocalizer _stateLocalizer;

    /// <summary>The texts for the phases of a change.</summary>
    [Stored] LocaleTextContext _defaultProgressContext = null!;
    [Stored] LocaleTextContext _downloadErrorProgressContext = null!;

    /// <summary>Bytes; up to that many aren't worth a word.</summary>
    [Stored] long _minDownloadingAmmount = 10 << 20;

    /// <summary>A place for each download that may run beside the others.</summary>
    [Stored] DynamicListContainer _scroller;

    /// <summary>What was seen behind the title stays until the first place of the game is there.</summary>
    [Stored] RawImage _title;

    readonly List<AssetBundleIndex> _inProgress = new();
    DownloadingBundleContext[] _downloadingBundleContexts = [];

    /// <summary>Bytes of all downloads that began while the screen is shown.</summary>
    long _currentDownloadingAmmount;
    long _bytesDownloaded;
    bool _isDownloading;
    bool _isHiding = true;
    RenderTexture? _view;

    protected override void OnCreated()
    {
        base.OnCreated();
        canvasController.DidHideEvent += OnDidHide;
        _downloadingBundleContexts = Enumerable.Range(0, Hub.AssetBundles.AssetBundleManager.MaxConcurrentDownloads)
            .Select(static _ => new DownloadingBundleContext()).ToArray();
        Sections.OnLeaveSection += OnLeaveSection;
        Sections.OnEnterSection += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        StopCounting();
        ForgetView();
        base.OnDestroyed();
    }

    protected override void OnUpdate()
    {
        if (!_isDownloading)
            return;

        var bytes = _bytesDownloaded + _inProgress.Sum(bundle => bundle.LoadProgress * bundle.FileSize);
        _progress.SetTextParameters(LocaleUtilities.LocalizeNumber(bytes / Mebibyte));
        for (var i = 0; i < _downloadingBundleContexts.Length; i++)
            _downloadingBundleContexts[i].TargetIndex = i < _inProgress.Count ? _inProgress[i] : null;
    }

    protected override void AboutToShow()
    {
        _isHiding = false;
        _currentDownloadingAmmount = _bytesDownloaded = 0;
        _scroller.ClearAndGenerateContents(this, _downloadingBundleContexts);
        Hear(ref AssetBundleManager.DidAssetBundleDownloadBeginEvent, OnDownloadBegun);
        Hear(ref AssetBundleManager.DidAssetBundleDownloadCompleteEvent, OnDownloadCompleted);
        Say(SectionLeavePhases._01_CheckingIfOkToLeave);
        // Behind the login the first place of the game is made, which takes a while. Elsewhere most waits are over before anybody could read.
        if (SectionID.Login.IsCurrent)
            KeepView();
        else
            _animator.SetTriggerSafe(WaitInTheDarkId);
    }

    /// <summary>What is said last stays while the screen fades.</summary>
    protected override void AboutToHide()
    {
        _isHiding = true;
        StopCounting();
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (!_isHiding)
            Say(phase);
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (_isHiding)
            return CheckFeedback.Ignore;

        if (CanvasContext.TransitionProgressMessaging == TransitionMessagingType.DownloadError)
            _stateLocalizer.SetContext(_downloadErrorProgressContext);
        else
            Say(phase);
        return CheckFeedback.Ignore;
    }

    void OnDidHide(IVisibilityHandler screen, object? context) => ForgetView();

    void KeepView()
    {
        var cameras = Camera.All.Where(static camera => camera.Target == null).ToArray();
        if (GraphicsDevice.Current is not { } device || cameras.Length == 0)
            return;

        ForgetView();
        _view = new RenderTexture(Screen.Width, Screen.Height) { Name = "view behind the title" };
        device.Render(cameras, _view);
        _title.Texture = _view;
        _title.SceneObject.SetActive(true);
        Screen.Resized += FitView;
        FitView();
    }

    void FitView() => _title.UvRect = ScreenBacking.SeenOf(_view!);

    void ForgetView()
    {
        if (_view == null)
            return;

        Screen.Resized -= FitView;
        _title.Texture = null;
        _title.SceneObject.SetActive(false);

        DestroyNow(_view);
        _view = null;
    }

    void Say(Enum phase)
    {
        _defaultProgressContext.IdentifierParameters = PhaseNames[phase];
        _stateLocalizer.SetContext(_defaultProgressContext);
    }

    void OnDownloadBegun(ushort id, bool isDownloading)
    {
        var bundles = Hub.AssetBundles.AssetBundleManager.AssetBundleMasterIndexObject?.AssetBundles;
        if (!isDownloading || bundles?.ElementAtOrDefault(id) is not { } bundle)
            return;

        _inProgress.Add(bundle);
        _currentDownloadingAmmount += bundle.FileSize;
        if (!_isDownloading && _currentDownloadingAmmount > _minDownloadingAmmount && TutorialManager.IsTutorialCompleted())
            ShowDownloads(true);
    }

    void OnDownloadCompleted(ushort id, string? error)
    {
        if (_inProgress.Find(bundle => bundle.ID == id) is not { } bundle)
            return;

        _inProgress.Remove(bundle);
        if (error == null)
            _bytesDownloaded += bundle.FileSize;
    }

    void StopCounting()
    {
        _inProgress.Clear();
        if (_isDownloading)
            ShowDownloads(false);
    }

    void ShowDownloads(bool shows)
    {
        _isDownloading = shows;
        _animator.SetBool(IsDownloadingId, shows);
    }
}
