using static Vantro.Client.Sections.Utils;

namespace Vantro.Client.Core;

/// <summary>Turns what the engine and the section manager tell into the application's own events.</summary>
public class LifecycleManager : MonoSingleton<LifecycleManager>
{
    // The system's level for a running application that it may soon end for want of memory.
    const int CriticalWarningLevel = 15;
    const string ForceWarningsFeature = "force_android_memory_warnings";

    const double SecondsBetweenPartings = 1;

    HalvanePlatform? _platform;
    double _nextParting;

    /// <summary>True from the end of the application on: routines needn't be stopped any more.</summary>
    public static bool IsQuitting { get; private set; }

    protected override void Initialize()
    {
        IsQuitting = false;
        Hub.App.LifecycleManager = this;
        SectionManager.Entering += OnEnterSection;
        Loop.LowMemory += OnLowMemory;
        _platform = HalvanePlatform.Instance;
        _platform.OnMemoryWarning += OnMemoryWarning;
    }

    protected override void OnDestroyed()
    {
        Loop.LowMemory -= OnLowMemory;
        if (_platform != null)
            _platform.OnMemoryWarning -= OnMemoryWarning;
    }

    protected override void OnUpdate()
    {
        if (Clock.Time >= _nextParting)
        {
            _nextParting = Clock.Time + SecondsBetweenPartings;
            JoinedNews.ForgetDestroyed();
        }

        LifecycleManagerEvents.TriggerLifecycleUpdateEvent();
    }

    protected override void OnPaused(bool paused)
    {
        LifecycleManagerEvents.TriggerApplicationPauseEvent(paused);
        if (paused)
            PlatformLogger.Flush();
    }

    /// <summary>A desktop pauses the game only when it is minimised, and many never do that.</summary>
    protected override void OnFocused(bool focused)
    {
        if (focused)
            // The player may come from another device.
            Hub.App.SaveSystem.Cloud.Refresh(CloudFileType.Startup);
        else
            PlatformLogger.Flush();
    }

    protected override void OnQuit()
    {
        IsQuitting = true;
        LifecycleManagerEvents.TriggerLifecycleQuitEvent();
        base.OnQuit();
    }

    public void DidReceiveMemoryWarning(string message) => LifecycleManagerEvents.TriggerDidReceiveMemoryWarningEvent();

    public void OnMemoryWarning(int warningLevel)
    {
        var features = GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.EnabledFeatures;
        if (warningLevel == CriticalWarningLevel &&
            (QualityManager.Instance.IsLowMemoryDevice || features?.Contains(ForceWarningsFeature) == true))
            DidReceiveMemoryWarning(string.Empty);
    }

    public CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && IsEnteringGameSessionStartSection(phase, status))
            LifecycleManagerEvents.TriggerGameSessionStartedEvent();
        else if (phase == SectionEnterPhases._03_ActivateSection && IsEnteringGameSessionEndSection(phase, status))
            LifecycleManagerEvents.TriggerGameSessionEndedEvent();
        return CheckFeedback.Ok;
    }

    void OnLowMemory() => DidReceiveMemoryWarning(string.Empty);
}
