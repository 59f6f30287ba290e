using System;

namespace Vantro.Client.UI;

/// <summary>Keeps an asset in memory and shows nothing.</summary>
public class ResourceLoadListener : AbstractResourceLoader
{
    /// <summary>Null until it is there.</summary>
    public EngineObject? Instance => Resource?.LoadedResource;

    protected override Type? AssetType => null;
}
