/*
 * Requests a scene change and waits for the event that reports the end of a load.
 */
namespace Vantro.Client.BehaviourGraph;

/// <summary>Ends when a scene has been loaded. A refused request is made again.</summary>
public class ChangeScene : ActionTask
{
    [Stored] BlackboardParameter<string> sceneName = "";
    [Stored] BlackboardParameter<SceneTransitionManager.ChangeType> changeType = new();

    bool _isTaken;

    public override string Info => $"sceneName={sceneName.Value}, changeType={changeType.Value}";

    protected override void OnExecute()
    {
        _isTaken = false;
        // Subscribed before OnUpdate makes the request, so that a quick load isn't missed.
        SceneTransitionManagerEvents.OnSceneEndLoad += OnSceneEndLoad;
    }

    /// <summary>
    /// Once a request is accepted, the short circuit prevents a second one; until then each update
    /// asks again.
    /// </summary>
    protected override void OnUpdate() => _isTaken = _isTaken || Hub.SceneTransition.Manager.ChangeScene(
        new SceneChangeRequest { SceneName = sceneName.Value ?? "", ChangeType = changeType.Value });

    /// <summary>
    /// Keeps later scene loads from ending a step that has stopped.
    /// </summary>
    protected override void OnStop() => SceneTransitionManagerEvents.OnSceneEndLoad -= OnSceneEndLoad;

    void OnSceneEndLoad(SceneChangeRequest request) => EndAction();
}
