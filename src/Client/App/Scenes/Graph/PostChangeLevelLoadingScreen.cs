/*
 * Closes a request: it has the loading screen hidden, drops what still blocks it, stops the total
 * watch, hands out the stats and empties the blackboard for the next round.
 */
using System;

namespace Vantro.Client.SceneManagement;

/// <summary>The request is done: nothing of it keeps the loading screen any more.</summary>
public class PostChangeLevelLoadingScreen : SceneChangeTask
{
    public static HubEvent<SceneChangeStats, SceneChangeRequest> TrackedSceneChangeStatsEvent;

    protected override void OnExecute()
    {
        SceneTransitionManagerEvents.TriggerHideStreamingLoadingScreen(Request);
        StreamingLoadingScreenManager.ClearStreamingList();
        Manager.SceneChangeStats.Total.Stop();
        // Must come before Request is cleared, as the event and the error log both read it.
        NotifySceneChangeComplete();
        Request = null;
        Operation = null;
        EndAction();
    }

    void NotifySceneChangeComplete()
    {
        // An exception that got out would skip the clearing and EndAction.
        try
        {
            TrackedSceneChangeStatsEvent.Raise(Manager.SceneChangeStats, Request);
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("PostChangeLevelLoadingScreen:NotifySceneChangeComplete() Exception occurred with scene change type {0} error {1} stacktrace {2}",
                Request.ChangeType, exception.Message, exception.StackTrace);
        }
    }
}
