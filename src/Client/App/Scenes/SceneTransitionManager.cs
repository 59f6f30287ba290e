/*
 * Accepts scene change requests and runs a repeating graph that carries them out one at a time.
 * ChangeScene checks a request, then queues the unloads it implies and the request itself;
 * ChangeLevel dequeues them in that order. The start event makes a request the current one, and
 * the end event or a failure clears it.
 */
using System.Linq;

namespace Vantro.Client.SceneManagement;

/// <summary>
/// The one queue of all scene changes. It refuses what would get in the way of a load, and puts the unloads that a load
/// implies before it.
/// </summary>
public class SceneTransitionManager : MonoSingleton<SceneTransitionManager>
{
    /// <summary>
    /// The order counts: SceneChangeRequest.IsLoadRequest takes everything up to ADDITIVE_ASYNC for
    /// a load.
    /// </summary>
    public enum ChangeType
    {
        LEVEL, LEVEL_ASYNC, ADDITIVE, ADDITIVE_ASYNC, ADDITIVE_UNLOAD, IGNORE
    }

    /// <summary>Carries out one request after the other.</summary>
    static Engine.BehaviourGraph Graph => Engine.BehaviourGraph.Of(new SequenceNode
    {
        Children =
        [
            new CheckSceneChangeRequestQueue(),
            new ChangeLevel(),
            new WaitUntilLevelIsLoaded(),
            new PostChangeLevel(),
            new WaitUntilRequiredAssetBundlesAreLoaded(),
            new WaitUntilStreamingAssetBundlesAreLoaded(),
            new PostChangeLevelLoadingScreen()
        ]
    });

    readonly SceneStructure _sceneStructure = new();
    readonly SceneChangeRequestQueue _sceneChangeRequestQueue = new();
    readonly SceneChangeStats _stats = new() { Mode = StopWatch.Mode.Realtime };
    bool _sceneLoadActionInProgress;
    /// <summary>
    /// Null again once the scene is there, although the graph may still be waiting for that
    /// request's assets.
    /// </summary>
    SceneChangeRequest? _currentReq;

    public string PreviousSceneName { get; set; } = "";
    public bool ChangeInProgress { get; set; }

    public SceneStructure SceneStructure => _sceneStructure;
    public SceneChangeRequestQueue RequestQueue => _sceneChangeRequestQueue;
    public SceneChangeStats SceneChangeStats => _stats;
    public bool LoadActionInProgress => _sceneLoadActionInProgress;

    /// <summary>The one that is being carried out.</summary>
    public SceneChangeRequest? CurrentRequest => _currentReq;

    public bool AdditiveScene => _sceneStructure.AnyAdditiveScenesLoaded;
    public string ActiveSceneName => Scenes.Active.Name;

    protected override void Initialize()
    {
        Hub.SceneTransition.Manager = this;
        SceneTransitionManagerEvents.OnSceneStartLoad += OnSceneStartLoad;
        SceneTransitionManagerEvents.OnSceneEndLoad += OnSceneLoadingScreenEndLoad;
        Scenes.SceneLoaded += OnSceneLoaded;
        // Comes last because the steps look the manager up through the Hub, and the start event
        // must already find its listener.
        Graph.Start(this, SceneObject.AddComponent<Blackboard>(), repeats: true);
    }

    protected override void OnDestroyed() => Scenes.SceneLoaded -= OnSceneLoaded;

    /// <summary>False when the request isn't taken; ask again later.</summary>
    public bool ChangeScene(SceneChangeRequest? req)
    {
        // An additive load that is queued or current bars all further loads, but not unloads. The
        // check for an equal request sees only the queue, not the one being carried out.
        if (req == null || req.IsLoadRequest() && AdditiveLoadRequestPresent() || _sceneChangeRequestQueue.Queue.Contains(req))
            return false;

        // With A and B added and only A in ScenesToKeep, a request for C queues the unload of B
        // and then C.
        QueueUpAdditiveSceneUnloads(req);
        _sceneChangeRequestQueue.Queue.Enqueue(req);
        return true;
    }

    /// <summary>
    /// The current request has already left the queue, so it must be asked separately.
    /// </summary>
    public bool AdditiveLoadRequestPresent() =>
        _currentReq != null && _currentReq.IsAdditiveLoadRequest() ||
        _sceneChangeRequestQueue.Queue.Any(request => request.IsAdditiveLoadRequest());

    public void QueueUpAdditiveSceneUnloads(SceneChangeRequest request)
    {
        foreach (var name in _sceneStructure.AdditiveScenesNames.Where(name => !request.ShouldPreserveScene(name)))
            _sceneChangeRequestQueue.Queue.Enqueue(new SceneChangeRequest { SceneName = name, ChangeType = ChangeType.ADDITIVE_UNLOAD });
    }

    public void OnSceneStartLoad(SceneChangeRequest req)
    {
        // Unloads become the current request too, but don't count as a load action.
        _currentReq = req;
        _sceneLoadActionInProgress = req.IsLoadRequest();
    }

    public void OnSceneLoadingScreenEndLoad(SceneChangeRequest req) => ForgetCurrentRequest();

    /// <summary>Forgets a request that is done, or was given up.</summary>
    public void ForgetCurrentRequest()
    {
        _currentReq = null;
        _sceneLoadActionInProgress = false;
        ChangeInProgress = false;
    }

    void OnSceneLoaded(Scene scene, bool isAdditive) => ChangeInProgress = false;
}
