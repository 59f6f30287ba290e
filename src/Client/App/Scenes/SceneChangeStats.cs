/*
 * Bundles the stopwatches of a scene change. ChangeLevel resets them when a request begins, the
 * steps of the graph start and stop them, and PostChangeLevelLoadingScreen hands them to its
 * listeners.
 */
namespace Vantro.Client.SceneManagement;

/// <summary>How long the steps of the last scene change took.</summary>
public class SceneChangeStats
{
    public const string Name = "SceneChangeStats";

    public StopWatch SceneChange;
    public StopWatch ResourcesCleanup;
    public StopWatch RequiredAssets;
    public StopWatch StreamingAssets;
    public StopWatch Total;

    /// <summary>
    /// Can only be set, and puts all five watches in the same mode.
    /// </summary>
    public StopWatch.Mode Mode
    {
        set => SceneChange.WatchMode = ResourcesCleanup.WatchMode = RequiredAssets.WatchMode =
            StreamingAssets.WatchMode = Total.WatchMode = value;
    }

    public void Reset()
    {
        SceneChange.Reset();
        ResourcesCleanup.Reset();
        RequiredAssets.Reset();
        StreamingAssets.Reset();
        Total.Reset();
    }
}
