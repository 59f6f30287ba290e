using System;
using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Builds the templates of all screens, and compiles their code, once the player has arrived: the first click on each would wait for that.</summary>
public class ScreensAhead : OnceArrived
{
    const string Bundle = "screens";
    const string Map = "screens/Map/";

    protected override void OnArrived()
    {
        // What leads to the screens comes first.
        SpareTime.Add(() => SceneObject.Scene!.Roots.ToList().ForEach(CodeAhead.Compile));

        // Nor does the first fight wait for what tells of it and shows it.
        foreach (var assembly in ClientCode.Assemblies)
        {
            SpareTime.Add(() => CodeAhead.CompileAll<Core.RuntimeSystem>(assembly));
            SpareTime.Add(() => CodeAhead.CompileAll<GSService>(assembly));
        }

        var bundle = Hub.AssetBundles.AssetBundleManager.AssetBundleMasterIndexObject?.AssetBundles.Find(static bundle => bundle.Name == Bundle)?.AssetBundle;
        // Everybody goes from the station to the map first.
        var authored = bundle == null ? [] : bundle.Assets.Where(static asset => asset.Kind == AssetKind.Authored);
        foreach (var asset in authored.OrderByDescending(static asset => asset.Id.StartsWith(Map, StringComparison.Ordinal)))
            SpareTime.Add(() => Prepare(bundle, asset));
        foreach (var assembly in ClientCode.Assemblies)
            SpareTime.Add(() => CodeAhead.Compile(assembly));
    }

    static void Prepare(AssetBundle? bundle, AssetEntry asset)
    {
        if (bundle != null && AssetLibrary.Current!.Prepare(asset) is SceneObject template)
            CodeAhead.Compile(template);
    }
}
