/*
 * LoadAll asks for the parts in _starbaseParts, and the load events place each under
 * _rootTransform and start its streaming. Loaded, failed and empty parts all add one to the same
 * counter; when it reaches the length of the array, IsDone is set and the placed models are handed
 * out. Subscribe to the event before calling LoadAll, which can raise it before returning.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>Loads the parts of a large model. One that can't be had is left out.</summary>
public class MainHullSpawner : Behaviour
{
    [Stored] AssetBundleResource[] _starbaseParts = [];
    [Stored] Transform _rootTransform;

    readonly List<AssetLODStreaming> _createdObjects = new();
    int _createdObjectCount;

    /// <summary>Once, with the parts that load finer meshes from now on.</summary>
    public event Action<List<AssetLODStreaming>>? OnAllAssetsAreCreatedEvent;

    public bool IsDone { get; private set; }

    public void LoadAll()
    {
        foreach (var part in _starbaseParts)
        {
            if (part.IsEmpty)
            {
                _createdObjectCount++;
                continue;
            }

            part.PriorityOverride = ResourceLoadPriority.Required;
            part.DidCompleteLoadEvent += OnPartLoaded;
            part.DidFailLoadEvent += OnPartFailed;
            // Read before Load, so that a part which Load itself finishes is counted through its
            // event and not a second time below.
            var wasLoaded = part.IsLoaded;
            part.Load(null, SceneObject, false);
            if (wasLoaded)
                OnPartLoaded(part);
        }

        // With no parts, or with empty ones at the end, no load event is left to notice that the
        // count is full.
        CheckCount();
    }

    protected override void OnDestroyed()
    {
        foreach (var part in _starbaseParts)
            Leave(part);
    }

    void OnPartLoaded(AssetBundleResource part)
    {
        if (part.LoadedResource is SceneObject template && Instantiate(template, _rootTransform).GetComponent<AssetLODStreaming>() is { } model)
        {
            _createdObjects.Add(model);
            model.LoadAssets();
        }

        Count(part);
    }

    void OnPartFailed(AssetBundleResource part, string error)
    {
        Debug.LogErrorFormat("{0} with GUID: {1} failed to load in starbase", part.ResourcePath, part.Guid);
        Count(part);
    }

    void Count(AssetBundleResource part)
    {
        Leave(part);
        _createdObjectCount++;
        CheckCount();
    }

    void Leave(AssetBundleResource part)
    {
        part.DidCompleteLoadEvent -= OnPartLoaded;
        part.DidFailLoadEvent -= OnPartFailed;
    }

    void CheckCount()
    {
        // The last part may have finished inside the loop of LoadAll, whose closing check must not
        // raise the event again.
        if (IsDone || _createdObjectCount < _starbaseParts.Length)
            return;

        IsDone = true;
        OnAllAssetsAreCreatedEvent?.Raise(_createdObjects);
    }
}
