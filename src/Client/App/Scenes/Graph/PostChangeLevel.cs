/*
 * Brings the manager's record of scenes up to date after a change, stops the watch and raises the
 * end event. The manager answers that event by forgetting its current request, while the
 * blackboard keeps it for the steps that follow.
 */
using static Vantro.Client.SceneManagement.SceneTransitionManager;

namespace Vantro.Client.SceneManagement;

/// <summary>Records what is loaded now and tells that the scene is there.</summary>
public class PostChangeLevel : SceneChangeTask
{
    protected override void OnExecute()
    {
        var name = Request.SceneName;
        switch (Request.ChangeType)
        {
            case ChangeType.LEVEL:
            case ChangeType.LEVEL_ASYNC:
                Manager.SceneStructure.NewLevel(name);
                break;
            case ChangeType.ADDITIVE:
            case ChangeType.ADDITIVE_ASYNC:
                Manager.SceneStructure.AddAdditiveLevel(name);
                // WaitUntilRequiredAssetBundlesAreLoaded searches the active scene, so the added
                // one must be active by then.
                if (Scenes.Find(name) is { } loaded)
                    Scenes.Active = loaded;
                break;
            // A scene that was preserved is still found, and so stays in the record.
            case ChangeType.ADDITIVE_UNLOAD when Scenes.Find(name) == null:
                Manager.SceneStructure.RemoveAdditiveLevel(name);
                break;
        }

        Manager.SceneChangeStats.SceneChange.Stop();
        SceneTransitionManagerEvents.TriggerOnSceneEndLoad(Request);
        EndAction();
    }
}
