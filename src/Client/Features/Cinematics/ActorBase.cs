using System;

namespace Vantro.Client.Cinematic;

/// <summary>The place of an actor in a storyboard, and what stands there.</summary>
public abstract class ActorBase : Behaviour
{
    [Stored] AssetBundleResource _resource = new();
    [Stored] Transform _parentTransform;

    /// <summary>A view that belongs to the actor.</summary>
    [Stored(Optional = true)] FrameProvider? _frameProvider;

    public abstract int ActorId { get; }
    public virtual AssetBundleResource Resource => _resource;
    public Transform ParentTransform => _parentTransform;

    public virtual FrameProvider? GetFrameProvider() => _frameProvider;
}

/// <inheritdoc cref="ActorBase"/>
/// <typeparam name="T">The actors of the storyboard.</typeparam>
public abstract class ActorBase<T> : ActorBase where T : struct, Enum
{
    [Stored] T _actor;

    public T Actor => _actor;
    public override int ActorId => Convert.ToInt32(_actor);
}
