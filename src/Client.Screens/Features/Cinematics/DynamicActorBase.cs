using System;

namespace Vantro.Client.Cinematic;

/// <summary>An actor that is somebody else each time.</summary>
public abstract class DynamicActorBase<T> : ActorBase<T> where T : struct, Enum
{
    AssetBundleResource? _resourceOverride;

    public override AssetBundleResource Resource => _resourceOverride is { IsEmpty: false } other ? other : base.Resource;

    /// <summary>Loaded with the other actors.</summary>
    public void SetResource(AssetBundleResource? resource) => _resourceOverride = resource;

    /// <summary>Loads it at once.</summary>
    /// <param name="loaderReference">Keeps it loaded for as long as it is there; the actor itself when null.</param>
    /// <param name="clearMemory">Also forgets the one before.</param>
    public void SetResource(AssetBundleResource resource, SceneObject? loaderReference, bool clearMemory)
    {
        if (_resourceOverride is { IsEmpty: false } before && !ReferenceEquals(before, resource) && (before.IsLoaded || before.IsLoading))
            before.Release(clearMemory);
        _resourceOverride = resource;
        if (!resource.IsEmpty)
            resource.Load(null, loaderReference != null ? loaderReference : SceneObject, false);
    }
}
