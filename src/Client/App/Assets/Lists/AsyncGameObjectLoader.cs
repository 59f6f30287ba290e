/*
 * Copies loaded templates in a coroutine that spreads the work over frames. Load first lets the
 * list loader fetch them and goes on to Copy when its OnComplete arrives, while
 * BeginAsyncInstantiation starts Copy at once with the list it is given. IsLoadInProgress covers
 * fetching and copying alike, and blocks both entries until Copy ends or StopLoading is called.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;

namespace Vantro.Client.AssetBundles;

/// <summary>Loads the templates of a list loader and copies them, a few in each frame.</summary>
public class AsyncGameObjectLoader : Behaviour
{
    /// <summary>
    /// Must not be zero, since Copy divides by it.
    /// </summary>
    [Stored] int _maxInstantiateCountPerFrame = 5;
    [Stored(Optional = true)] AssetBundleResourceListLoader? _resourceListLoader;

    Routine? _copying;

    public event Action<AsyncGameObjectLoader>? OnBegin;

    /// <summary>A copy for each loaded asset, null for one that is no template.</summary>
    public HubEvent<AsyncGameObjectLoader, List<SceneObject?>> OnComplete;

    public bool IsLoadInProgress { get; private set; }

    public void Load()
    {
        if (IsLoadInProgress)
            return;

        if (_resourceListLoader == null)
            _resourceListLoader = GetComponent<AssetBundleResourceListLoader>();
        if (_resourceListLoader == null)
        {
            Debug.LogError("AsyncGameObjectLoader: No resourceListLoader? That is required");
            return;
        }

        if (_resourceListLoader.IsLoadInProgress)
        {
            Debug.LogError("AsyncGameObjectLoader: A Load is already in progress.");
            return;
        }

        IsLoadInProgress = true;
        OnBegin?.Raise(this);
        // Subscribed for this one load and taken off when it arrives or is stopped; otherwise a
        // later load of the list loader by somebody else would start copies here.
        _resourceListLoader.OnComplete += OnResourcesLoaded;
        _resourceListLoader.Load();
        // With an empty list the list loader doesn't begin and raises no OnComplete, so the flag
        // has to be cleared here or no later Load could start.
        if (!_resourceListLoader.IsLoadInProgress)
            StopLoading();
    }

    /// <summary>Copies what is loaded already.</summary>
    public void BeginAsyncInstantiation(List<AssetBundleResource> resources)
    {
        if (IsLoadInProgress)
            return;

        IsLoadInProgress = true;
        _copying = StartRoutine(Copy(resources));
    }

    /// <summary>Makes no more copies. Those that exist stay.</summary>
    public void StopLoading()
    {
        // Ends the interest in the list loader's result, but the list loader itself goes on
        // loading.
        Unsubscribe();
        StopRoutine(_copying);
        _copying = null;
        IsLoadInProgress = false;
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        OnBegin = null;
        OnComplete = default;
    }

    void OnResourcesLoaded(AssetBundleResourceListLoader loader, List<AssetBundleResource> resources)
    {
        Unsubscribe();
        _copying = StartRoutine(Copy(resources));
    }

    IEnumerator Copy(List<AssetBundleResource> resources)
    {
        var copies = new List<SceneObject?>(resources.Count);
        var failures = new StringBuilder();
        yield return null;

        // The list may change meanwhile.
        for (var i = 0; i < resources.Count; i++)
        {
            // Counts places in the list, not copies made: with 5 it pauses before places 5 and 10,
            // even if some of those before weren't loaded.
            if (i > 0 && i % _maxInstantiateCountPerFrame == 0)
                yield return null;
            // The loop's own check came before the pause, in which the list may have become
            // shorter.
            if (i >= resources.Count)
                break;
            // Leaves no gap in the copies: if the second of three isn't loaded, the third one's
            // copy is at position 1, so positions in the two lists can differ.
            if (!resources[i].IsLoaded)
                continue;

            var template = resources[i].LoadedResource as SceneObject;
            copies.Add(template == null ? null : Instantiate(template));
            if (template == null)
                failures.Append($"{i}:\t\t{resources[i].ResourcePath}\n");
        }

        if (failures.Length > 0)
            Debug.LogError("AsyncGameObjectLoader: Failed to instantiate the resources:\n" + failures);
        yield return null;
        // The state is reset before the event, so that a listener can start the next load from
        // within it.
        _copying = null;
        IsLoadInProgress = false;
        OnComplete.Raise(this, copies);
    }

    void Unsubscribe()
    {
        if (_resourceListLoader != null)
            _resourceListLoader.OnComplete -= OnResourcesLoaded;
    }
}
