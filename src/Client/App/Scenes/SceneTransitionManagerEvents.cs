using Vantro.Engine;
using Vantro.OrvexServer.Events;

namespace Vantro.Client.SceneManagement;

/// <summary>The steps of every scene change.</summary>
public static class SceneTransitionManagerEvents
{
    public static HubEvent<SceneChangeRequest> OnSceneStartLoad;

    /// <summary>The scene is there; what it needs may still be on its way.</summary>
    public static HubEvent<SceneChangeRequest> OnSceneEndLoad;
    public static HubEvent<SceneChangeRequest> OnHideStreamingLoadingScreen;
    public static HubEvent<SceneChangeRequest> PostHideStreamingLoadingScreenEvent;
    public static HubEvent<string, SceneLoad> OnAsyncProgressUpdate;
    public static HubEvent<float, string> OnRequiredAssetLoadProgress;
    public static HubEvent<string> OnRequiredAssetLoadError;
    public static HubEvent<string> OnSceneChangeError;

    public static void TriggerOnSceneStartLoad(SceneChangeRequest request) => OnSceneStartLoad.Raise(request);

    public static void TriggerOnSceneEndLoad(SceneChangeRequest request) => OnSceneEndLoad.Raise(request);

    public static void TriggerHideStreamingLoadingScreen(SceneChangeRequest request) => OnHideStreamingLoadingScreen.Raise(request);

    public static void TriggerPostHideStreamingLoadingScreen(SceneChangeRequest request) => PostHideStreamingLoadingScreenEvent.Raise(request);

    public static void TriggerOnAsyncProgressUpdate(string sceneName, SceneLoad operation) => OnAsyncProgressUpdate.Raise(sceneName, operation);

    public static void TriggerOnRequiredAssetLoadProgress(float progress, string resourcePath) => OnRequiredAssetLoadProgress.Raise(progress, resourcePath);

    public static void TriggerOnRequiredAssetLoadError(string error) => OnRequiredAssetLoadError.Raise(error);

    public static void TriggerOnSceneChangeError(string error) => OnSceneChangeError.Raise(error);
}
