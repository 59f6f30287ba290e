using System;

namespace Vantro.Client.UI;

/// <summary>Loads an asset, and lets go of it in time.</summary>
public abstract class AbstractResourceLoader : Behaviour
{
    [Stored] bool _releaseOnDestroy = true;

    SceneObject? _holder;

    public HubEvent<AssetBundleResource> OnResourceCompleteLoad;
    public HubEvent<AssetBundleResource, string> OnResourceFailLoad;

    public bool IsLoading => Resource is { IsLoading: true };
    protected AssetBundleResource? Resource { get; private set; }

    protected abstract Type? AssetType { get; }

    /// <param name="release">Whether the last asset may leave the memory.</param>
    public virtual void Set(AssetBundleResource? resource, bool release)
    {
        if (resource == Resource && !NeedRefresh())
            return;

        Clear(release);
        if (resource == null)
            return;

        Resource = resource;
        if (resource.IsEmpty)
        {
            OnResourceDidFailLoad(resource, "");
            return;
        }

        resource.DidCompleteLoadEvent += OnResourceDidCompleteLoad;
        resource.DidFailLoadEvent += OnResourceDidFailLoad;
        resource.WillReleaseResourceEvent += OnResourceWillRelease;
        _holder = AssetBundleResource.CreateTrackerObject();
        resource.Load(AssetType, _holder, false);
        if (resource.IsLoaded)
            OnResourceDidCompleteLoad(resource);
    }

    public virtual void Clear(bool release)
    {
        if (Resource == null)
            return;

        Resource.DidCompleteLoadEvent -= OnResourceDidCompleteLoad;
        Resource.DidFailLoadEvent -= OnResourceDidFailLoad;
        Resource.WillReleaseResourceEvent -= OnResourceWillRelease;
        // The asset may belong to a table and be shown elsewhere too, so it is only let go. What stays in memory stays for this object.
        if (!release && Resource.IsLoaded)
            Resource.Load(AssetType, SceneObject, false);
        _holder.DestroyWithAssets();
        Resource = null;
    }

    /// <summary>Whether what was loaded isn't to be seen any more.</summary>
    protected virtual bool NeedRefresh() => false;

    protected virtual void OnResourceDidCompleteLoad(AssetBundleResource resource) => OnResourceCompleteLoad.Raise(resource);

    protected virtual void OnResourceDidFailLoad(AssetBundleResource resource, string error) => OnResourceFailLoad.Raise(resource, error);

    /// <summary>The asset is about to end for everybody.</summary>
    protected virtual void OnResourceWillRelease(AssetBundleResource resource)
    {
    }

    protected override void OnDestroyed() => Clear(_releaseOnDestroy);
}
