/*
 * Lets the resource of an actor be swapped at run time; null or an empty one falls back to the
 * stored resource.
 */
#nullable enable
using System;
using Vantro.Client.AssetBundles;

namespace Vantro.Client.Cinematic;

/// <summary>An actor that is somebody else each time.</summary>
public abstract class DynamicActorBase<T> : ActorBase<T> where T : struct, Enum
{
    AssetBundleResource? _resourceOverride;

    public override AssetBundleResource Resource => _resourceOverride is { IsEmpty: false } other ? other : base.Resource;

    /// <summary>
    /// Has to come before LoadAssets, which reads Resource when it starts the load.
    /// </summary>
    public void SetResource(AssetBundleResource? resource) => _resourceOverride = resource;
}
