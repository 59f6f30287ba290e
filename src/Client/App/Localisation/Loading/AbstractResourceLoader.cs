using System;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>Loads an asset, and lets an animation tell how far that is.</summary>
public abstract class AbstractResourceLoader : Behaviour
{
    [Stored(Optional = true)] Animator? _loadingAnimator;
    [Stored] bool _showErrorIcon;
    [Stored] bool _releaseOnDestroy = true;

    /// <summary>Switches the animation's layer off as long as nothing moves.</summary>
    [Stored] bool _disableLayerOnIdle;

    LoadingAnimatorBlackboard _blackboard;
    SceneObject? _holder;

    public event Action<AssetBundleResource>? OnResourceCompleteLoad;
    public event Action<AssetBundleResource, string>? OnResourceFailLoad;

    protected AssetBundleResource? Resource { get; private set; }

    protected abstract Type? AssetType { get; }

    LoadingAnimatorStatus Status => Resource is not { IsEmpty: false } ? LoadingAnimatorStatus.Unknown
        : Resource.IsLoaded ? LoadingAnimatorStatus.Done
        : Resource.IsLoading ? LoadingAnimatorStatus.Loading
        : _showErrorIcon ? LoadingAnimatorStatus.Error
        : LoadingAnimatorStatus.Unknown;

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

    protected virtual void OnResourceDidCompleteLoad(AssetBundleResource resource) => OnResourceCompleteLoad?.Raise(resource);

    protected virtual void OnResourceDidFailLoad(AssetBundleResource resource, string error) => OnResourceFailLoad?.Raise(resource, error);

    /// <summary>The asset is about to end for everybody.</summary>
    protected virtual void OnResourceWillRelease(AssetBundleResource resource)
    {
    }

    protected override void OnCreated()
    {
        if (_loadingAnimator != null)
            _blackboard = new LoadingAnimatorBlackboard(_loadingAnimator);
    }

    protected override void OnUpdate()
    {
        if (_loadingAnimator == null || !_loadingAnimator.IsActiveAndEnabled)
            return;

        if (_blackboard.Status != Status)
        {
            _blackboard.Enabled = true;
            _blackboard.Status = Status;
        }
        else if (_disableLayerOnIdle && _blackboard.IsCurrentStateIdle)
            _blackboard.Enabled = false;
    }

    protected override void OnDestroyed() => Clear(_releaseOnDestroy);
}
