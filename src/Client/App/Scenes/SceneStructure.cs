/*
 * Records the names of the loaded scenes without loading anything itself. PostChangeLevel writes
 * it after a change; SceneTransitionManager reads it to plan unloads, and ChangeLevel to skip a
 * load that isn't needed.
 */
using System.Collections.Generic;

namespace Vantro.Client.SceneManagement;

/// <summary>The loaded scenes: one base and those that were added to it.</summary>
public class SceneStructure
{
    public string BaseSceneName { get; private set; } = "";

    public List<string> AdditiveScenesNames { get; } = new();

    public bool AnyAdditiveScenesLoaded => AdditiveScenesNames.Count > 0;

    public void NewLevel(string baseSceneName)
    {
        BaseSceneName = baseSceneName;
        AdditiveScenesNames.Clear();
    }

    public void AddAdditiveLevel(string levelName)
    {
        // Each name is kept once, so the single removal in RemoveAdditiveLevel is enough.
        if (!AdditiveLevelAlreadyLoaded(levelName))
            AdditiveScenesNames.Add(levelName);
    }

    public void RemoveAdditiveLevel(string levelName) => AdditiveScenesNames.Remove(levelName);

    public bool AdditiveLevelAlreadyLoaded(string levelName) => AdditiveScenesNames.Contains(levelName);
}
