/*
 * Loads the template of an asset definition and swaps the copy shown under a parent.
 * LoadPrefabAndShow looks up the definition, subscribes to its resource and starts the load; the
 * completion or failure handler then unsubscribes, removes the old copy and calls back. _gameObj
 * is the current copy, _oldGameObj the one that stays visible meanwhile. _assetDefinition holds
 * the id being loaded or shown, and is also the way to the resource when unsubscribing.
 */
#nullable disable
using System;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>Shows the template that belongs to an art id. What was shown before stays until the new one is there.</summary>
public class PrefabLoadAndShow<T> where T : AssetDefinition
{
    T _assetDefinition;
    SceneObject _gameObj;
    SceneObject _oldGameObj;
    Transform _parentTransform;
    Action<SceneObject, PrefabShownReason> _onPrefabShown;
    Action<string> _onFailedInstantiatingPrefab;

    public bool IsLoading => _assetDefinition is { Resource.IsLoading: true };

    /// <param name="assetId">The art id.</param>
    /// <param name="parentTransform">Where it is shown.</param>
    /// <param name="loaderReferenceGameObject">For whom it is loaded.</param>
    /// <param name="onSuccessCallback">Gets none while the same id is still loading.</param>
    /// <param name="onFailureCallback">Is told what went wrong.</param>
    /// <returns>False when the id has no template: show something else.</returns>
    public bool LoadPrefabAndShow(
        long assetId, Transform parentTransform, SceneObject loaderReferenceGameObject,
        Action<SceneObject, PrefabShownReason> onSuccessCallback, Action<string> onFailureCallback)
    {
        (_parentTransform, _onPrefabShown, _onFailedInstantiatingPrefab) = (parentTransform, onSuccessCallback, onFailureCallback);
        if (parentTransform != null && LoadAndShowPrefab(assetId, loaderReferenceGameObject))
            return true;

        StopLoadAndShowPrefab();
        return false;
    }

    public bool IsLoadingADifferentAsset(long newAssetId) => IsLoading && _assetDefinition.LongKey != newAssetId;

    /// <summary>What is shown stays.</summary>
    public void StopLoadAndShowPrefab()
    {
        // Has to come before the definition is dropped, for the resource is reached through it.
        UnregisterEvents();
        _assetDefinition = null;
    }

    bool LoadAndShowPrefab(long assetId, SceneObject loaderReferenceGameObject)
    {
        // The callbacks have been replaced by now, so the newest caller is answered, and a load
        // still running will report to it too.
        if (_assetDefinition?.LongKey == assetId)
        {
            _onPrefabShown?.Invoke(_gameObj, PrefabShownReason.PreviouslyInstantiated);
            return true;
        }

        // With A shown and B loading, _gameObj is null; if C is asked for then, this is skipped
        // and A stays visible as _oldGameObj until C is there.
        if (_gameObj != null)
        {
            DestroyOldPrefabInstance();
            (_oldGameObj, _gameObj) = (_gameObj, null);
        }

        StopLoadAndShowPrefab();
        _assetDefinition = Hub.AssetBundles.AssetLookup.FindDefinition<T>(assetId);
        if (_assetDefinition == null)
        {
            DestroyOldPrefabInstance();
            return false;
        }

        var resource = _assetDefinition.Resource;
        resource.DidCompleteLoadEvent += OnResourceDidCompleteLoad;
        resource.DidFailLoadEvent += OnResourceDidFailLoad;
        resource.WillReleaseResourceEvent += OnResourceWillRelease;
        if (resource.IsEmpty)
        {
            OnResourceDidFailLoad(resource, "");
            return true;
        }

        // Asked before Load, which may change the answer. What was loaded already is completed
        // here by hand; otherwise the handler waits for the event.
        var wasLoaded = resource.IsLoaded;
        resource.Load(null, loaderReferenceGameObject, false);
        if (wasLoaded)
            OnResourceDidCompleteLoad(resource);
        return true;
    }

    void OnResourceDidCompleteLoad(AssetBundleResource resource)
    {
        // Unsubscribes first, so that a later load of the same resource makes no second copy. The
        // definition stays, so that the same id can be answered from _gameObj.
        UnregisterEvents();
        _gameObj = EngineObject.Instantiate((SceneObject)resource.LoadedResource, _parentTransform);
        DestroyOldPrefabInstance();
        _onPrefabShown?.Invoke(_gameObj, PrefabShownReason.JustInstantiated);
    }

    /// <summary>Forgets the id, so that the next call tries it again.</summary>
    void OnResourceDidFailLoad(AssetBundleResource resource, string error)
    {
        Debug.LogErrorFormat("[PrefabLoadAndShow] Error loading asset. Error: {0}", error);
        StopLoadAndShowPrefab();
        DestroyOldPrefabInstance();
        // Called last, when the id and the old copy are gone, so the callback can start a new load
        // at once.
        _onFailedInstantiatingPrefab?.Invoke(error);
    }

    void OnResourceWillRelease(AssetBundleResource resource)
    {
        UnregisterEvents();
        DestroyOldPrefabInstance();
    }

    void UnregisterEvents()
    {
        if (_assetDefinition?.Resource is not { } resource)
            return;

        // Removing a handler that isn't subscribed does nothing, so this may run repeatedly.
        resource.DidCompleteLoadEvent -= OnResourceDidCompleteLoad;
        resource.DidFailLoadEvent -= OnResourceDidFailLoad;
        resource.WillReleaseResourceEvent -= OnResourceWillRelease;
    }

    void DestroyOldPrefabInstance()
    {
        EngineObject.Destroy(_oldGameObj);
        _oldGameObj = null;
    }
}
