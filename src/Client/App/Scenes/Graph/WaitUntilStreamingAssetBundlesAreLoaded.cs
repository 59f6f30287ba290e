namespace Vantro.Client.SceneManagement;

/// <summary>Waits for all that others have asked for meanwhile, but not for ever.</summary>
public class WaitUntilStreamingAssetBundlesAreLoaded : SceneChangeTask
{
    const int FirstFrames = 2;

    [Stored] public float Timeout = 60;

    int _frames;

    protected override void OnExecute()
    {
        Manager.SceneChangeStats.StreamingAssets.Start();
        _frames = 0;
    }

    /// <summary>
    /// The components of the new scene ask in their first frames. The next step must follow in the same frame: it forgets what a
    /// section that begins in between has asked for.
    /// </summary>
    protected override void OnUpdate()
    {
        if (ElapsedTime > Timeout || _frames++ >= FirstFrames && !StreamingLoadingScreenManager.HasBlockingStreamingAssets)
            EndAction();
    }

    protected override void OnStop() => Manager.SceneChangeStats.StreamingAssets.Stop();
}
