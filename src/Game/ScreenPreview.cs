using System;
using System.Linq;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Vantro.Game;

/// <summary>Shows one screen over the player's home, with a sample of its context if there is one.</summary>
/// <param name="name">The name of its template.</param>
/// <param name="shown">Called once it is there.</param>
internal sealed class ScreenPreview(string name, Action shown)
{
    private AssetBundleLoadAssetOperation? load;

    public void Begin() => AtHome.Await(() => Loop.Add(FramePhase.Queues, Look));

    private void Look()
    {
        load ??= Load();
        if (load?.IsDone() == false)
        {
            return;
        }

        Loop.Remove(FramePhase.Queues, Look);
        if (load?.GetAsset(0) is SceneObject template)
        {
            ScreenManager.Show(template, ScreenSample.Of(name), UIPriority.Dialog, false, 0, UIFrame.Main);
            shown();
        }
        else
        {
            Environment.ExitCode = PlayProgram.BadArguments;
            Loop.Quit();
        }
    }

    private AssetBundleLoadAssetOperation? Load()
    {
        var manager = Hub.AssetBundles.AssetBundleManager;
        var screens = manager.AssetBundleMasterIndexObject!.AssetBundles.Single(static bundle => bundle.Name == "screens").Assets;
        var asset = screens.FirstOrDefault(asset => asset.Name == name);
        if (asset is null)
        {
            var names = screens.Select(static screen => screen.Name).Order().ToList();
            var alike = names.FindAll(other => other.Contains(name, StringComparison.OrdinalIgnoreCase));
            Console.Error.WriteLine($"orvex: There is no screen {name}.{(alike.Count > 0 ? $" There are {string.Join(", ", alike)}." : Spelling.Hint(name, names))}");
            return null;
        }

        return manager.LoadAssetAsync(asset.HashedGuid, asset.Name, ResourceLoadPriority.Required, null, new SceneObject(name), false);
    }
}
