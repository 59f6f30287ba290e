/*
 * Polls the load that ChangeLevel left in Operation, reports its progress and ends when it is done
 * or has failed. Synchronous loads and unloads leave none, so it ends at its first update.
 */
namespace Vantro.Client.SceneManagement;

public class WaitUntilLevelIsLoaded : SceneChangeTask
{
    protected override void OnExecute()
    {
    }

    protected override void OnUpdate()
    {
        if (Operation == null)
        {
            EndAction();
            return;
        }

        SceneTransitionManagerEvents.TriggerOnAsyncProgressUpdate(Request.SceneName, Operation);
        if (Operation.Error != null)
            Fail($"Failed to async load scene {Request.SceneName} - check if it is included in your build settings");
        else if (Operation.IsDone)
            EndAction();
    }
}
