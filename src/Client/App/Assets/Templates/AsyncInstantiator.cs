#nullable disable
using System.Collections;
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Copies templates that ship with the game, as many in a frame as the game allows. The copies wait to be fetched by name.</summary>
public class AsyncInstantiator
{
    readonly Queue<(string Name, Transform Parent)> _resourcesToLoad = new();
    readonly List<(string Name, SceneObject Instance)> _instantiatedObjects = new();

    public int InstantiatedItemsCount => _instantiatedObjects.Count;

    public void RequestPrefab(string prefabName, Transform parent) => _resourcesToLoad.Enqueue((prefabName, parent));

    /// <summary>To be run by the owner; ends when all requests are done.</summary>
    public IEnumerator InstantiateAsync()
    {
        var budget = Hub.Prefab.InstantiationManager;
        while (_resourcesToLoad.Count > 0)
        {
            while (_resourcesToLoad.Count > 0 && budget is { CanTriggerLoad: true, CanTriggerInstantiation: true })
            {
                budget.NotifyLoadInProgress();
                var (name, parent) = _resourcesToLoad.Dequeue();
                if (PackagedResources.Load<SceneObject>(name) is not { } template)
                {
                    Debug.LogError("AsyncInstantiator cannot find prefab name: " + name);
                    continue;
                }

                budget.NotifyInstantiationInProgress();
                _instantiatedObjects.Add((name, EngineObject.Instantiate(template, parent, true)));
            }

            yield return null;
        }
    }

    /// <summary>The first that is ready, or null.</summary>
    public SceneObject PopInstantiated(string prefabName)
    {
        var index = _instantiatedObjects.FindIndex(instantiated => instantiated.Name == prefabName);
        if (index < 0)
            return null;

        var instance = _instantiatedObjects[index].Instance;
        _instantiatedObjects.RemoveAt(index);
        return instance;
    }
}
