/*
 * Describes one scene change: the scene, the kind of change, the arguments and which added scenes
 * may stay. SceneTransitionManager queues it, and the steps of the graph branch on its predicates.
 */
using System;
using static Vantro.Client.SceneManagement.SceneTransitionManager;

namespace Vantro.Client.SceneManagement;

/// <summary>A wish to load or unload a scene. Two are the same when they want the same of the same scene.</summary>
public class SceneChangeRequest : IEquatable<SceneChangeRequest>
{
    public string SceneName = "";
    public SceneArgs? SceneArgs = new();
    public ChangeType ChangeType;
    public UnoadPreviousSceneData UnloadPreviousBehaviour = new();

    /// <summary>
    /// Rests on the order of ChangeType: the four kinds of load are 0 to 3, so ADDITIVE_UNLOAD (4)
    /// and IGNORE (5) are none.
    /// </summary>
    public bool IsLoadRequest() => ChangeType <= ChangeType.ADDITIVE_ASYNC;

    public bool IsUnloadRequest() => ChangeType == ChangeType.ADDITIVE_UNLOAD;

    public bool IsAsyncLoadRequest() => ChangeType is ChangeType.LEVEL_ASYNC or ChangeType.ADDITIVE_ASYNC;

    public bool IsAdditiveLoadRequest() => ChangeType is ChangeType.ADDITIVE or ChangeType.ADDITIVE_ASYNC;

    /// <summary>
    /// UnloadAll wins over the list: with it set, even a scene in ScenesToKeep isn't preserved.
    /// </summary>
    public bool ShouldPreserveScene(string sceneName) =>
        !UnloadPreviousBehaviour.UnloadAll &&
        !string.IsNullOrEmpty(sceneName) &&
        UnloadPreviousBehaviour.ScenesToKeep.Contains(sceneName);

    /// <summary>
    /// Arguments don't count, so a queued request blocks one that differs only in SceneArgs.
    /// </summary>
    public bool Equals(SceneChangeRequest? other) =>
        other != null && SceneName == other.SceneName && ChangeType == other.ChangeType;

    public override bool Equals(object? other) => Equals(other as SceneChangeRequest);

    public override int GetHashCode() => HashCode.Combine(SceneName, ChangeType);

    public override string ToString() => $"SceneName={SceneName}, ChangeType={ChangeType}";
}
