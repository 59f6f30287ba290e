using System.Collections;
using Vantro.Engine;

namespace Vantro.Client.SceneManagement;

/// <summary>Waits for all that others have asked for meanwhile, but not for ever.</summary>
public class WaitUntilStreamingAssetBundlesAreLoaded : SceneChangeTask
{
    [Stored] public float Timeout = 60;

    protected override void OnExecute()
    {
        Manager.SceneChangeStats.StreamingAssets.Start();
        StartRoutine(Wait());
    }

    protected override void OnUpdate()
    {
        if (ElapsedTime > Timeout)
            EndAction();
    }

    protected override void OnStop() => Manager.SceneChangeStats.StreamingAssets.Stop();

    /// <summary>The components of the new scene ask in their first frames.</summary>
    IEnumerator Wait()
    {
        do
        {
            yield return null;
            yield return null;
        }
        while (StreamingLoadingScreenManager.HasBlockingStreamingAssets);

        EndAction();
    }
}
