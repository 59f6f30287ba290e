using Vantro.Engine;

namespace Vantro.Client.SceneManagement;

public delegate void SceneTransitionEvent(SceneChangeRequest request);
public delegate void AsyncSceneProgressUpdate(string sceneName, SceneLoad operation);
public delegate void SceneRequiredAssetLoadProgress(float progress, string resourcePath);
public delegate void SceneChangeError(string error);

/// <summary>The steps of every scene change.</summary>
public static class SceneTransitionManagerEvents
{
    static SceneTransitionEvent? startLoad;
    static SceneTransitionEvent? endLoad;
    static SceneTransitionEvent? hideStreamingLoadingScreen;
    static SceneTransitionEvent? postHideStreamingLoadingScreen;
    static AsyncSceneProgressUpdate? asyncProgressUpdate;
    static SceneRequiredAssetLoadProgress? requiredAssetLoadProgress;
    static SceneChangeError? requiredAssetLoadError;
    static SceneChangeError? sceneChangeError;

    public static event SceneTransitionEvent OnSceneStartLoad
    {
        add => startLoad = startLoad - value + value;
        remove => startLoad -= value;
    }

    /// <summary>The scene is there; what it needs may still be on its way.</summary>
    public static event SceneTransitionEvent OnSceneEndLoad
    {
        add => endLoad = endLoad - value + value;
        remove => endLoad -= value;
    }

    public static event SceneTransitionEvent OnHideStreamingLoadingScreen
    {
        add => hideStreamingLoadingScreen = hideStreamingLoadingScreen - value + value;
        remove => hideStreamingLoadingScreen -= value;
    }

    public static event SceneTransitionEvent PostHideStreamingLoadingScreenEvent
    {
        add => postHideStreamingLoadingScreen = postHideStreamingLoadingScreen - value + value;
        remove => postHideStreamingLoadingScreen -= value;
    }

    public static event AsyncSceneProgressUpdate OnAsyncProgressUpdate
    {
        add => asyncProgressUpdate = asyncProgressUpdate - value + value;
        remove => asyncProgressUpdate -= value;
    }

    public static event SceneRequiredAssetLoadProgress OnRequiredAssetLoadProgress
    {
        add => requiredAssetLoadProgress = requiredAssetLoadProgress - value + value;
        remove => requiredAssetLoadProgress -= value;
    }

    public static event SceneChangeError OnRequiredAssetLoadError
    {
        add => requiredAssetLoadError = requiredAssetLoadError - value + value;
        remove => requiredAssetLoadError -= value;
    }

    public static event SceneChangeError OnSceneChangeError
    {
        add => sceneChangeError = sceneChangeError - value + value;
        remove => sceneChangeError -= value;
    }

    public static void TriggerOnSceneStartLoad(SceneChangeRequest request) => startLoad?.RaiseBy(listener => listener(request));

    public static void TriggerOnSceneEndLoad(SceneChangeRequest request) => endLoad?.RaiseBy(listener => listener(request));

    public static void TriggerHideStreamingLoadingScreen(SceneChangeRequest request) => hideStreamingLoadingScreen?.RaiseBy(listener => listener(request));

    public static void TriggerPostHideStreamingLoadingScreen(SceneChangeRequest request) => postHideStreamingLoadingScreen?.RaiseBy(listener => listener(request));

    public static void TriggerOnAsyncProgressUpdate(string sceneName, SceneLoad operation) => asyncProgressUpdate?.RaiseBy(listener => listener(sceneName, operation));

    public static void TriggerOnRequiredAssetLoadProgress(float progress, string resourcePath) => requiredAssetLoadProgress?.RaiseBy(listener => listener(progress, resourcePath));

    public static void TriggerOnRequiredAssetLoadError(string error) => requiredAssetLoadError?.RaiseBy(listener => listener(error));

    public static void TriggerOnSceneChangeError(string error) => sceneChangeError?.RaiseBy(listener => listener(error));
}
