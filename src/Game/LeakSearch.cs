#if DEBUG
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.SectionChange;

namespace Vantro.Game;

/// <summary>Opens and closes every screen of the game, goes wherever its menus lead, prints after which of them there are more objects than before, and ends the program.</summary>
internal static class LeakSearch
{
    private const int Times = 10;

    /// <summary>Nobody wants to watch a thousand entrances.</summary>
    private const float Haste = 10;

    /// <param name="only">The one screen or section that is of interest; null for all.</param>
    public static void Begin(string? only) => AtHome.Await(() => Routines.Start(null, Run(only)));

    private static IEnumerator Run(string? only)
    {
        // Some parts of home come later, too.
        yield return 5f;
        var manager = Hub.AssetBundles.AssetBundleManager;
        var holder = new SceneObject("screens to open");
        var loads = manager.AssetBundleMasterIndexObject!.AssetBundles.Single(static bundle => bundle.Name == "screens").Assets
            .Select(asset => manager.LoadAssetAsync(asset.HashedGuid, asset.Name, ResourceLoadPriority.Required, null, holder, false)).ToList();
        while (!loads.All(static load => load!.IsDone()))
        {
            yield return null;
        }

        var screens = loads.Select(static load => load!.GetAsset(0)).OfType<SceneObject>()
            .Where(screen => screen.GetComponent<CanvasController>() != null && (only == null || screen.Name == only)).ToList();
        var places = PackagedResources.Require<ThumbActions>("Hud/Places").Places
            .Where(place => place.SectionID != SectionID.Starbase_Exterior && (only == null || place.SectionID.ToString() == only)).ToList();
        var leaks = 0;
        var missed = new List<string>();
        using (Activity.Begin("every screen"))
        {
            Clock.Scale = Haste;
            yield return ScreenLeaks.Find(screens, places, Times, (screen, grown) =>
            {
                leaks++;
                Console.WriteLine($"{screen}: {grown}");
                foreach (var (way, objects) in Holders.Find())
                {
                    Console.WriteLine($"{objects} destroyed objects are held by {way}");
                }
            }, missed.Add);
        }

        Console.WriteLine($"{screens.Count} screens and {places.Count} places opened and closed {Times} times; those that leave something behind: {leaks}.");
        if (missed.Count > 0)
        {
            Console.WriteLine($"These never came, so nothing is known of them: {string.Join(", ", missed)}.");
        }

        Loop.Quit();
    }
}
#endif
