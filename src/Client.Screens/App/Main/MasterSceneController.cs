namespace Vantro.Orvex.Core;

/// <summary>
/// The first object of the first scene. It makes the hub, which all others read when they are created, and leads to
/// the login.
/// </summary>
public partial class MasterSceneController : Behaviour
{
    const int FramesPerSecond = 30;

    /// <summary>Hidden until the first scene after the login is there.</summary>
    [Stored] SceneObject _uiCanvas;

    /// <summary>Turns until there is something to look at.</summary>
    [Stored] SceneObject _spinnerGroup;

    protected override void OnCreated()
    {
        SharedDice.Seed(Chance.Source.Next());
        Hub.Init();
        QualityManager.SetupSplitAlpha();
        Clock.TargetFrameRate = FramesPerSecond;
        _spinnerGroup.SetActive(true);
        Hub.AnalyticsSystem.PostTutorialEvent(
            AnalyticsTarget.Halvane, "Login Stage", (int)Clock.SinceSceneLoaded, false, "initial", "MasterSceneController Awake");
    }

    protected override void OnStarted()
    {
        MakeTools();
        SceneTransitionManagerEvents.OnSceneEndLoad += ChangeSceneFinished;
        if (!Hub.Model.AppConfig.IsTesting)
        {
            if (Hub.App.SessionCount == 0)
                TrackAppOpen();
            SectionSceneChangeController.Instance.SetupEventHandlers();
        }

        Hub.SectionManager.TriggerSectionChange(SectionID.Login, null, forcedSectionChange: true);
    }

    protected override void OnUpdate()
    {
        ListenForTools();
        RumSdkController.Update(Clock.UnscaledDelta);
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
            return;

        TrackAppOpen();
        // The device may have slept for hours.
        DateTimeUtils.MeasureAnew();
    }

    protected override void OnQuit() => HalvanePlatform.LeaveErrorReportingBreadcrumb("User initiated app quit");

    // Only developer builds have these.
    partial void MakeTools();
    partial void ListenForTools();

    static void TrackAppOpen() => AnalyticsPackage.AnalyticsEventApi?.TrackAppOpen("");

    void ChangeSceneFinished(SceneChangeRequest request)
    {
        _spinnerGroup.SetActive(false);
        if (!request.IsUnloadRequest() && request.SceneName is not (OrvexSceneNames.Login or OrvexSceneNames.Master))
            _uiCanvas.SetActive(true);
    }
}
