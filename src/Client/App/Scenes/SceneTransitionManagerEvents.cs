using System;
using System.Runtime.CompilerServices;
using Vantro.Engine;

namespace Vantro.Client.SceneManagement;

public delegate void SceneTransitionEvent(SceneChangeRequest request);
public delegate void AsyncSceneProgressUpdate(string sceneName, SceneLoad operation);
public delegate void SceneRequiredAssetLoadProgress(float progress, string resourcePath);
public delegate void SceneChangeError(string error);

/// <summary>The steps of every scene change. A listener that fails is logged and ends its raise, not the change.</summary>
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

    public static void TriggerOnSceneStartLoad(SceneChangeRequest request) => Raise(() => startLoad?.Invoke(request));

    public static void TriggerOnSceneEndLoad(SceneChangeRequest request) => Raise(() => endLoad?.Invoke(request));

    public static void TriggerHideStreamingLoadingScreen(SceneChangeRequest request) =>
        Raise(() => hideStreamingLoadingScreen?.Invoke(request), "TriggerHideLoadingScreen");

    public static void TriggerPostHideStreamingLoadingScreen(SceneChangeRequest request) =>
        Raise(() => postHideStreamingLoadingScreen?.Invoke(request));

    public static void TriggerOnAsyncProgressUpdate(string sceneName, SceneLoad operation) =>
        Raise(() => asyncProgressUpdate?.Invoke(sceneName, operation));

    public static void TriggerOnRequiredAssetLoadProgress(float progress, string resourcePath) =>
        Raise(() => requiredAssetLoadProgress?.Invoke(progress, resourcePath));

    public static void TriggerOnRequiredAssetLoadError(string error) => Raise(() => requiredAssetLoadError?.Invoke(error));

    public static void TriggerOnSceneChangeError(string error) => Raise(() => sceneChangeError?.Invoke(error));

    static void Raise(Action raise, [CallerMemberName] string trigger = "")
    {
        try
        {
            raise();
        }
        catch (Exception exception)
        {
            Debug.LogErrorFormat("SceneTransitionManagerEvents::{0}(): App exception occurred during event ({1})", trigger, exception);
        }
    }
}
