using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Orvex.Game.Tests.Client;

/// <summary>A client that gets its assets from the local server, and what it asked for.</summary>
public abstract class AssetBench : StartBench
{
    private int _seenRequests;

    protected AssetBench()
        : this(LocalServerOptions.ShippedContent)
    {
    }

    protected AssetBench(string contentFolder)
        : base(contentFolder)
    {
    }

    protected static AssetBundleManager Bundles => Hub.AssetBundles.AssetBundleManager;

    protected static AssetBundleResource Reference(string id) => AssetBundleResource.GenerateAssetBundleResource(id);

    /// <summary>Starts the client, as far as the login has the assets ready.</summary>
    protected void Enter(string variant = "hd")
    {
        Launch();
        Begin(variant);
        StepUntil(() => !new WaitForAssetLookup().KeepWaiting, "the asset lookup");
    }

    protected AssetBundleLoadOperation Begin(string variant)
    {
        Bundles.ResetInternals();
        Bundles.SetSourceAssetBundleURL(Host.Address.Url + "/bundles/1.0.0/" + Utility.GetPlatformName());
        var operation = Bundles.Initialize()!;
        Bundles.ActiveVariants = (AssetBundleVariants)variant;
        return operation;
    }

    protected EngineObject Load(AssetBundleResource asset, object? holder = null)
    {
        asset.Load(null, holder, false);
        StepUntil(() => !asset.IsLoading, asset.Guid);
        return asset.LoadedResource!;
    }

    /// <summary>The bundles that were asked for since the last call.</summary>
    protected List<string> NewRequests()
    {
        var all = Log.Split('\n').Where(line => line.Contains("/bundles/")).Select(line => line.Split("/bundles/1.0.0/Windows/")[1].Split(' ')[0]).ToList();
        var added = all.Skip(_seenRequests).ToList();
        _seenRequests = all.Count;
        return added;
    }
}
