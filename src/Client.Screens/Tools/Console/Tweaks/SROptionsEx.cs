using System;
using System.ComponentModel.DataAnnotations;

namespace Vantro.Client.Tools;

/// <summary>What testers may switch, turn and set off in any game. A new option is a member here: the list finds it.</summary>
public sealed class SROptionsEx : Behaviour
{
    [Range(0, 8), TweakRange("Time")] float _timeScale = 1;
    [Range(5, 120), TweakRange("Time")] float _framesPerSecond;

    float _appliedScale = 1;
    float _appliedFrames;

    /// <summary>The handle at the edge of the screen, through which one comes here. The console brings it back.</summary>
    public bool ShowsHandle { get => DebugButtonsEvent.IsWanted; set => DebugButtonsEvent.IsWanted = value; }

    public bool ShowsErrorsOverTheGame { get => ScreenLog.LoggingEnabled; set => ScreenLog.LoggingEnabled = value; }
    static OnScreenLogger ScreenLog => OnScreenLogger.Instance;
    static HUDManager Hud => Hub.HudManager;

    /// <summary>Whether the HUD is shown; pictures may want nothing but the game.</summary>
    public bool ShowsHud
    {
        get;
        set
        {
            field = value;
            if (Hud == null)
                return;
            if (value)
                Hud.RestorePreviousUnlockState();
            else
                Hud.SetUnlockState(default);
        }
    } = true;

    protected override void OnCreated() => _framesPerSecond = _appliedFrames = Clock.TargetFrameRate;

    /// <summary>The game sets both itself now and then: only what was changed here is passed on.</summary>
    protected override void OnUpdate()
    {
        if (_timeScale != _appliedScale)
            Clock.Scale = _appliedScale = _timeScale;
        if (_framesPerSecond != _appliedFrames)
            Clock.TargetFrameRate = (int)(_appliedFrames = _framesPerSecond);
    }

    [TweakFunction("Tutorial")]
    public void CompleteObjective() => TutorialManager.Instance.InstantCompleteObjective();

    [TweakFunction("Tutorial")]
    public void FinishTutorial() => TutorialManager.Instance.DisableTutorialCheat(reload: false);

    /// <summary>Shows one hull after the other, and hides them again.</summary>
    [TweakFunction("Map")]
    public void ShowEachHull() => HullParade.Toggle();

    [TweakFunction("Memory")]
    public void WarnOfLowMemory() => LifecycleManagerEvents.TriggerDidReceiveMemoryWarningEvent();

    [TweakFunction("Memory")]
    public void ReclaimMemory() => Hub.ReclaimMemory();

    /// <summary>Writes it into a file, for pictures and talks about the game. A line over the game says where it lies.</summary>
    [TweakFunction("Films")]
    public void KeepFilmOfBeginning()
    {
        SimpleVideoPlayerStaticEvents.OnVideoDownloadFinishedEvent += ScreenLog.DisplayLogMessage;
        SimpleVideoPlayerStaticEvents.OnVideoDownloadErrorEvent += ScreenLog.DisplayLogMessage;
        Hub.VideoPlayerManager.VideoPlayer.DownloadVideo(new VideoUrlGetter().GetLocalizedUrl(null), saveInTemporaryPath: false);
    }

    [TweakFunction("Errors")]
    public void Fail() => throw new InvalidOperationException("A tester wanted to see what happens.");
}
