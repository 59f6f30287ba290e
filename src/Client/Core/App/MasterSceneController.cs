using System;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Orvex.Core;

/// <summary>
/// The first object of the first scene. It makes the hub, which all others read when they are created, and leads to
/// the login.
/// </summary>
public class MasterSceneController : Behaviour
{
    const int FramesPerSecond = 30;

    /// <summary>Hidden until the first scene after the login is there.</summary>
    [Stored] SceneObject _uiCanvas;

    /// <summary>Until there is something to look at.</summary>
    [Stored] SceneObject _spinnerGroup;

    protected override void OnCreated()
    {
        SharedRandom.Seed(Guid.NewGuid().GetHashCode());
        Hub.Init();
        QualityManager.SetupSplitAlpha();
        Clock.TargetFrameRate = FramesPerSecond;
        _spinnerGroup.SetActive(true);
        Hub.AnalyticsSystem.PostTutorialEvent(
            AnalyticsTarget.Halvane, "Login Stage", (int)Clock.SinceSceneLoaded, false, "initial", "MasterSceneController Awake");
    }

    protected override void OnStarted()
    {
        SceneTransitionManagerEvents.OnSceneEndLoad += ChangeSceneFinished;
        if (!Hub.Model.AppConfig.IsTesting)
            SectionSceneChangeController.Instance.SetupEventHandlers();
        Hub.SectionManager.TriggerSectionChange(SectionID.Login, null, forcedSectionChange: true);
    }

    protected override void OnPaused(bool paused)
    {
        // The device may have slept for hours.
        if (!paused)
            DateTimeUtils.ResetDelta();
    }

    protected override void OnDestroyed() => SceneTransitionManagerEvents.OnSceneEndLoad -= ChangeSceneFinished;

    void ChangeSceneFinished(SceneChangeRequest request)
    {
        _spinnerGroup.SetActive(false);
        if (!request.IsUnloadRequest() && request.SceneName is not (OrvexSceneNames.Login or OrvexSceneNames.Master))
            _uiCanvas.SetActive(true);
    }
}
