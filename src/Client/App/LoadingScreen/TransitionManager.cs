using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.LoadingScreen;

/// <summary>
/// Bridges the time between two sections with the loading screen or a blur, and holds the change until one covers the old
/// section and until all that the new one needs has arrived.
/// </summary>
public class TransitionManager : Behaviour
{
    public enum State
    {
        Showing, Shown, Hidden
    }

    static readonly int UvScaleId = NameHash.Of("_UVScaleX");
    static readonly int UvOffsetId = NameHash.Of("_UVOffsetX");

    [Stored] TransitionSettings _settings;
    [Stored] SceneObject _loadingScreen;
    [Stored] Material _material;
    [Stored] float _blurTime = 0.25f;
    [Stored] int _waitFrames = 4;

    /// <summary>What fades while the blur is shown.</summary>
    [Stored(Optional = true)] CanvasGroupRuntimeSet? _itemsToHideSet;

    CanvasController? _canvasController;
    State _currentState = State.Hidden;

    /// <summary>Whose value was raised; null while the player's own counts.</summary>
    TargetFPSUserSetting? _raisedFrameRate;

    public BlurController BlurController => field ??= new BlurController(_blurTime, _waitFrames, _material, _itemsToHideSet);

    public bool LoadingScreenActive => _currentState != State.Hidden;

    /// <summary>The loading screen, if there is one, hides all that is behind it.</summary>
    public bool IsCovering => CheckScreen() != CheckFeedback.NotOk;
    static SectionManager Sections => Hub.SectionManager;

    protected override void OnCreated()
    {
        Hub.UI.LoadingManager = this;
        Screen.Resized += FitBlurToScreen;
        FitBlurToScreen();
    }

    protected override void OnDestroyed() => Screen.Resized -= FitBlurToScreen;

    protected override void OnEnabled()
    {
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
    }

    /// <summary>Shows the loading screen, unless the two sections are joined by a blur.</summary>
    public void SetLoadingScreen(SectionStatus status, TransitionType type, TransitionMessagingType messagingType)
    {
        var setting = SettingFor(status);
        setting.TransitionProgressMessaging = messagingType;
        if (setting.Type == TransitionSetting.TransitionType.Blur || LoadingScreenActive)
            return;

        if (status.CurrentSection != SectionID.AppInit)
        {
            Show(setting);
            _currentState = State.Showing;
            Gestures.IsBlocked = true;
        }
        else if (status.NextSection != SectionID.Login)
        {
            return;
        }

        RaiseFrameRate();
    }

    public void UpdateMessagingType(TransitionMessagingType messagingType)
    {
        if (_canvasController == null || _canvasController.Context == null)
            Debug.LogError("Loading screen not active, can't update");
        else if (_canvasController.Context is TransitionSetting setting)
            setting.TransitionProgressMessaging = messagingType;
        else
            Debug.LogError("Context for Transition is not of type TransitionSetting, can't update.");
    }

    public bool CanHide() => !StreamingLoadingScreenManager.HasBlockingStreamingAssets;

    /// <summary>
    /// What is loaded goes its way step by step with the frames. A second push would take the raised rate for the player's own, and before the
    /// login has brought the settings there is none.
    /// </summary>
    public void RaiseFrameRate()
    {
        var frameRate = GameSettingsManager.Instance.GetSetting<TargetFPSUserSetting>();
        if (frameRate == _raisedFrameRate || !frameRate.Initialized || frameRate.Get() != TargetFPS.FPS30)
            return;

        frameRate.Push(TargetFPS.FPS60);
        _raisedFrameRate = frameRate;
    }

    /// <summary>The login keeps the higher frame rate, since the next loading screen follows.</summary>
    public void Hide(SectionStatus? status)
    {
        if (_canvasController != null)
        {
            _canvasController.Hide();
            if (_canvasController.ShouldDestroyOnHide)
                _canvasController = null;
        }

        _currentState = State.Hidden;
        Gestures.IsBlocked = false;
        if (status != null && status.CurrentSection != SectionID.Login)
            RestoreFrameRate();
        SceneTransitionManagerEvents.TriggerPostHideStreamingLoadingScreen(new SceneChangeRequest());
    }

    public CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        switch (phase)
        {
            case SectionLeavePhases._01_CheckingIfOkToLeave:
                PrepareBlur(status, SettingFor(status));
                return CheckFeedback.Ignore;
            case SectionLeavePhases._01_5_WaitUntilReadyToDeactivate:
                return IsBlurReady(SettingFor(status)) ? CheckScreen() : CheckFeedback.NotOk;
            case SectionLeavePhases._03_CheckIfDeactivationIsCompleted:
                return CheckScreen();
            default:
                return CheckFeedback.Ignore;
        }
    }

    public CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        switch (phase)
        {
            case SectionEnterPhases._02_CheckIfAllReadyForActivation when !CanHide():
                return CheckFeedback.NotOk;
            case SectionEnterPhases._03_ActivateSection when _settings.ClearToBlur(status.CurrentSection):
                BlurController.SetBlur();
                break;
            case SectionEnterPhases._03_ActivateSection:
                BlurController.SetClear();
                break;
            case SectionEnterPhases._04_SectionActivated:
                Hide(status);
                if (BlurController.IsClear())
                {
                    StartRoutine(BlurController.RemoveBlur());
                }
                else
                {
                    BlurController.ForceCompletion();
                    BlurController.TickBlurTransition();
                }

                break;
        }

        return CheckFeedback.Ok;
    }

    TransitionSetting SettingFor(SectionStatus status) => _settings.GetSetting(status.CurrentSection, status.NextSection);

    void PrepareBlur(SectionStatus status, TransitionSetting setting)
    {
        if (_settings.ShouldUpdateBlur(status.CurrentSection) && Rig.Initialized)
            Rig.Instance.EffectController.BlurFrame();

        BlurController.TextureOverride = null;
        if (setting.HasBlurOverride)
            setting.BlurOverride.Load<Texture>(this);

        if (setting.Type == TransitionSetting.TransitionType.Blur ||
            setting.Type == TransitionSetting.TransitionType.Default && IsAsleep(status.NextSection))
            BlurController.SetBlur();
        else
            BlurController.SetClear();
    }

    bool IsBlurReady(TransitionSetting setting)
    {
        if (setting.HasBlurOverride)
        {
            // A blur that can't be loaded must not keep the player here.
            if (!setting.BlurOverride.IsLoaded && !setting.BlurOverride.HasFailed)
                return false;
            BlurController.TextureOverride = setting.BlurOverride.LoadedResource as Texture;
        }

        BlurController.TickBlurTransition();
        return !BlurController.IsTweeningBlur();
    }

    static bool IsAsleep(SectionID section)
    {
        var state = SectionDirectorBase.State.NotLoaded;
        var memorySetting = SectionDirectorBase.MemorySetting.Default;
        SectionDirectorMemoryManager.Instance.GetSectionState(section, ref state, ref memorySetting);
        return state == SectionDirectorBase.State.Sleeping;
    }

    CheckFeedback CheckScreen()
    {
        if (_canvasController == null || _currentState != State.Showing)
            return CheckFeedback.Ignore;
        if (_canvasController.VisibilityState != VisibilityState.Visible)
            return CheckFeedback.NotOk;

        _currentState = State.Shown;
        return CheckFeedback.Ok;
    }

    void Show(TransitionSetting setting)
    {
        if (_canvasController == null)
        {
            _canvasController = ScreenManager.Show(_loadingScreen, setting, UIPriority.Loading, false, 0, UIFrame.Overlay);
            return;
        }

        _canvasController.BindDataContext(null, setting);
        _canvasController.Show();
    }

    void RestoreFrameRate()
    {
        _raisedFrameRate?.Restore();
        _raisedFrameRate = null;
    }

    /// <summary>The picture has the shape of a wide screen; a tall one shows its middle.</summary>
    void FitBlurToScreen()
    {
        var (scale, width, height) = (1f, (float)Screen.Width, (float)Screen.Height);
        if (width < height)
            scale = width / height * (width / height);

        _material.Values.SetFloat(UvScaleId, scale);
        _material.Values.SetFloat(UvOffsetId, (1 - scale) * 0.5f);
    }
}
