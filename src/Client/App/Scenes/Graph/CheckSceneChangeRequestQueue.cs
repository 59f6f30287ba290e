/*
 * Lets the sequence go on only while a request is waiting.
 */
namespace Vantro.Client.SceneManagement;

public class CheckSceneChangeRequestQueue : ConditionTask
{
    protected override bool OnCheck() => Hub.SceneTransition.Manager.RequestQueue.Queue.Count > 0;
}
