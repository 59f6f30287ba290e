using System.Collections.Generic;

namespace Vantro.Engine.Content;

/// <summary>Assets on their way out of a bundle. All that is said here changes only between frames.</summary>
public sealed class AssetRequest : IWait
{
    public bool IsDone { get; private set; }

    public float Progress => IsDone ? 1 : 0;

    /// <summary>Null while it isn't done, and when the bundle has no such asset.</summary>
    public object? Asset => AllAssets.Count > 0 ? AllAssets[0] : null;

    /// <summary>All objects of the name: the main one, then those that belong to it.</summary>
    public IReadOnlyList<object> AllAssets { get; private set; } = [];

    bool IWait.KeepWaiting => !IsDone;

    internal void Finish(IReadOnlyList<object> assets) => (AllAssets, IsDone) = (assets, true);
}
