#nullable disable
using System;
using System.Collections;
using Halvane;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Client.Telemetry;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;

namespace Vantro.Orvex.Core;

/// <summary>
/// The first object of the first scene. It makes the hub, which all others read when they are created, and leads to
/// the login.
/// </summary>
public class MasterSceneController : Behaviour
{
    const int FramesPerSecond = 30;

    /// <summary>The preference that brings the developer's tools.</summary>
    public const string ShowLowerDebugButtonsKey = "ForceShowLowerDebugButtons";


    /// <summary>Hidden until the first scene after the login is there.</summary>
    [Stored] SceneObject _uiCanvas;

    /// <summary>Until there is something to look at.</summary>
    [Stored] SceneObject _spinnerGroup;

    /// <summary>The developer console, and where it stands. Players never see them.</summary>
    [Stored(Optional = true)] SceneObject _devConsolePrefab;
    [Stored(Optional = true)] SceneObject _debugConsoleCanvas;

    SceneObject _devConsoleObject;
    bool _wereBothShiftsDown;

    protected override void OnCreated()
    {
        SharedDice.Seed(Guid.NewGuid().GetHashCode());
        Hub.Init();
        QualityManager.SetupSplitAlpha();
        Clock.TargetFrameRate = FramesPerSecond;
        _spinnerGroup.SetActive(true);
        Hub.AnalyticsSystem.PostTutorialEvent(
            AnalyticsTarget.Halvane, "Login Stage", (int)Clock.SinceSceneLoaded, false, "initial", "MasterSceneController Awake");
    }

    protected override void OnStarted()
    {
        HandleDebugButtonsVisibilityChange();
        SceneTransitionManagerEvents.OnSceneEndLoad += ChangeSceneFinished;
        GestureListener.ThreeFingersPressedEvent += ToggleDevConsole;
        if (!Hub.Model.AppConfig.IsTesting)
        {
            TrackAppOpen();
            SectionSceneChangeController.Instance.SetupEventHandlers();
        }

        Hub.SectionManager.TriggerSectionChange(SectionID.Login, null, forcedSectionChange: true);
    }

    protected override void OnUpdate()
    {
        var areBothShiftsDown = Keyboard.IsDown(Key.LeftShift) && Keyboard.IsDown(Key.RightShift);
        if (areBothShiftsDown && !_wereBothShiftsDown)
            ToggleDevConsole();
        _wereBothShiftsDown = areBothShiftsDown;
        RumSdkController.Update(Clock.UnscaledDelta);
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
            return;

        TrackAppOpen();
        // The device may have slept for hours.
        DateTimeUtils.ResetDelta();
    }

    protected override void OnQuit() => HalvanePlatform.Instance.LeaveErrorReportingBreadcrumb("User initiated app quit");

    protected override void OnDestroyed()
    {
        SceneTransitionManagerEvents.OnSceneEndLoad -= ChangeSceneFinished;
        GestureListener.ThreeFingersPressedEvent -= ToggleDevConsole;
    }

    public void ToggleDevConsole()
    {
        if (_debugConsoleCanvas == null || !_debugConsoleCanvas.ActiveSelf)
            return;

        if (_devConsolePrefab == null)
            Debug.LogError("The developer console can not be instantiated because the prefab is null");
        else if (_devConsoleObject == null)
        {
            _devConsoleObject = GameObjectUtils.InstantiatePrefab(_devConsolePrefab, _debugConsoleCanvas, false);
            DevConsoleInput.DevConsoleActive = true;
        }
        else if (DevConsoleInput.DevConsoleActive)
            ShowDevConsole(false);
        else
            StartRoutine(ShowInNextFrame());

        // What is typed in this frame isn't meant for the console.
        IEnumerator ShowInNextFrame()
        {
            yield return null;
            ShowDevConsole(true);
        }
    }

    public void HandleDebugButtonsVisibilityChange()
    {
        if (_debugConsoleCanvas != null)
            _debugConsoleCanvas.SetActive(DeveloperTools.AreOn);
    }

    static void TrackAppOpen() => AnalyticsPackage.AnalyticsEventApi?.TrackAppOpen("");

    void ShowDevConsole(bool shows)
    {
        _devConsoleObject.SetActive(shows);
        DevConsoleInput.DevConsoleActive = shows;
    }

    void ChangeSceneFinished(SceneChangeRequest request)
    {
        _spinnerGroup.SetActive(false);
        if (!request.IsUnloadRequest() && request.SceneName is not (OrvexSceneNames.Login or OrvexSceneNames.Master))
            _uiCanvas.SetActive(true);
    }
}
