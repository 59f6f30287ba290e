/*
 * Announces the stages of a scene change, so that listeners needn't know the steps of the graph.
 * Each Trigger method gives RaiseBy a lambda that calls one listener with the arguments. An
 * asynchronous load raises start, progress, end of load and the hiding of the loading screen in
 * this order, with the progress of required assets before the hiding if there are any.
 */
namespace Vantro.Client.SceneManagement;

public delegate void SceneTransitionEvent(SceneChangeRequest request);
public delegate void AsyncSceneProgressUpdate(string sceneName, SceneLoad operation);
public delegate void SceneRequiredAssetLoadProgress(float progress, string resourcePath);
public delegate void SceneChangeError(string error);

/// <summary>The steps of every scene change.</summary>
public static class SceneTransitionManagerEvents
{
    /// <summary>
    /// Raised for unloads as well, and for requests that turn out to need no work.
    /// </summary>
    public static News<SceneTransitionEvent> OnSceneStartLoad;

    /// <summary>The scene is there; what it needs may still be on its way.</summary>
    public static News<SceneTransitionEvent> OnSceneEndLoad;
    /// <summary>
    /// Comes before the blocking list is cleared, with the request still on the blackboard.
    /// </summary>
    public static News<SceneTransitionEvent> OnHideStreamingLoadingScreen;
    public static News<SceneTransitionEvent> PostHideStreamingLoadingScreenEvent;
    /// <summary>
    /// Raised at each poll of an asynchronous load, also at the one that finds it done or failed.
    /// </summary>
    public static News<AsyncSceneProgressUpdate> OnAsyncProgressUpdate;
    public static News<SceneRequiredAssetLoadProgress> OnRequiredAssetLoadProgress;
    public static News<SceneChangeError> OnRequiredAssetLoadError;
    /// <summary>
    /// Fail raises it before the manager forgets the request, so listeners can still read
    /// CurrentRequest.
    /// </summary>
    public static News<SceneChangeError> OnSceneChangeError;

    public static void TriggerOnSceneStartLoad(SceneChangeRequest request) => OnSceneStartLoad.RaiseBy(listener => listener(request));

    public static void TriggerOnSceneEndLoad(SceneChangeRequest request) => OnSceneEndLoad.RaiseBy(listener => listener(request));

    public static void TriggerHideStreamingLoadingScreen(SceneChangeRequest request) => OnHideStreamingLoadingScreen.RaiseBy(listener => listener(request));

    public static void TriggerPostHideStreamingLoadingScreen(SceneChangeRequest request) => PostHideStreamingLoadingScreenEvent.RaiseBy(listener => listener(request));

    public static void TriggerOnAsyncProgressUpdate(string sceneName, SceneLoad operation) => OnAsyncProgressUpdate.RaiseBy(listener => listener(sceneName, operation));

    public static void TriggerOnRequiredAssetLoadProgress(float progress, string resourcePath) => OnRequiredAssetLoadProgress.RaiseBy(listener => listener(progress, resourcePath));

    public static void TriggerOnRequiredAssetLoadError(string error) => OnRequiredAssetLoadError.RaiseBy(listener => listener(error));

    public static void TriggerOnSceneChangeError(string error) => OnSceneChangeError.RaiseBy(listener => listener(error));
}
