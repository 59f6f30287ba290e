/*
 * Takes the oldest request off the queue, puts it on the blackboard for the later steps and starts
 * the scene operation. OnExecute resets the stats and announces the start, then ends at once if
 * nothing is to be done, or runs Change as a routine. An asynchronous load is only begun here: the
 * task ends while Operation is still under way.
 */
using System;
using System.Collections;
using static Vantro.Client.SceneManagement.SceneTransitionManager;

namespace Vantro.Client.SceneManagement;

/// <summary>Takes the next request and starts the load or unload.</summary>
public class ChangeLevel : SceneChangeTask
{
    protected override void OnExecute()
    {
        StreamingLoadingScreenManager.ClearStreamingList();
        // Dequeue throws on an empty queue, so CheckSceneChangeRequestQueue has to succeed first.
        Request = Manager.RequestQueue.Queue.Dequeue();
        // A handle left from an earlier request would make WaitUntilLevelIsLoaded poll the wrong
        // load.
        Operation = null;
        Hub.AnalyticsSystem.PostTutorialEvent(AnalyticsTarget.Halvane, "Change Level", (int)Clock.RealTime, false, "initial",
            (Request.IsUnloadRequest() ? "Unload Scene " : "Load Scene ") + Request.SceneName);

        Manager.SceneChangeStats.Reset();
        Manager.SceneChangeStats.SceneChange.Start();
        Manager.SceneChangeStats.Total.Start();
        SceneTransitionManagerEvents.TriggerOnSceneStartLoad(Request);

        // Such a request still succeeds, so the later steps run for it as for any other.
        var isThere = Request.IsAdditiveLoadRequest() && Manager.SceneStructure.AdditiveLevelAlreadyLoaded(Request.SceneName);
        if (isThere || Request.IsUnloadRequest() && Request.ShouldPreserveScene(Request.SceneName))
            EndAction();
        else
            StartRoutine(Change());
    }

    IEnumerator Change()
    {
        yield return null;
        Manager.PreviousSceneName = Manager.ActiveSceneName;
        try
        {
            StartChange(Request.SceneName);
        }
        catch (Exception exception)
        {
            Fail(exception.Message);
            yield break;
        }

        if (Request.IsUnloadRequest())
            yield return Hub.ReclaimMemory();
        EndAction();
    }

    void StartChange(string name)
    {
        switch (Request.ChangeType)
        {
            case ChangeType.LEVEL_ASYNC:
            case ChangeType.ADDITIVE_ASYNC:
                Operation = Scenes.LoadAsync(name, Request.IsAdditiveLoadRequest());
                break;
            case ChangeType.LEVEL:
            case ChangeType.ADDITIVE:
                Scenes.Load(name, Request.IsAdditiveLoadRequest());
                break;
            // If the scene isn't found no case matches, and the unload counts as done.
            case ChangeType.ADDITIVE_UNLOAD when Scenes.Find(name) is { } scene:
                Scenes.Unload(scene);
                break;
        }
    }
}
