using System;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.AssetViewer;

/// <summary>A picture that is on its way, or shown.</summary>
[NotBuilt]
public class AssetViewerPromise
{
    public event Action<AssetViewerPromise> OnStateChange { add { } remove { } }

    public Texture Texture => null;
    public AssetViewerPromiseState State => AssetViewerPromiseState.Requested;

    public void Unload()
    {
    }
}
