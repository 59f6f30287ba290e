/*
 * Measures what the authored assets of the "screens" bundle cost to prepare and then to copy, five
 * times over. Every round opens the library and its bundles anew, outside the measured work, and
 * destroys the bundles at its end. Cost wraps each of the two steps, and the report sets the first
 * round beside the best.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.Benchmarks.Goals;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.Benchmarks.Ui;

/// <summary>What it takes to build the templates of all screens, and to copy each of them once, as every opening does.</summary>
public sealed class ScreenTemplates : IMeasurement
{
    const int Times = 5;

    public string Name => "the templates of all screens, milliseconds of the processor and megabytes";

    public string Measure()
    {
        Loop.Begin();
        var hidden = new SceneObject("hidden", ui: true);
        // Copies are made below this inactive object, so they aren't active in the scene before
        // they are destroyed.
        hidden.SetActive(false);
        var building = new List<(double Time, double Memory)>();
        var copying = new List<(double Time, double Memory)>();
        for (int i = 0; i < Times; i++)
        {
            var library = AssetLibrary.OpenPackage(ClientCode.Assemblies);
            var bundles = Directory.GetFiles(Path.Combine(AppInfo.PackageFolder, "content", "Pre-Bundles"), "*.bundle").Select(AssetBundle.Open).ToList();
            bundles.ForEach(library.Add);
            // Single throws unless exactly one bundle has this name.
            var screens = bundles.Single(bundle => bundle.Name == "screens").Assets.Where(asset => asset.Kind == AssetKind.Authored).ToList();
            var templates = new List<SceneObject>();
            // The query is lazy and runs inside AddRange, so the preparing falls into the measured
            // work. OfType drops what isn't a scene object, null included.
            building.Add(Cost(() => templates.AddRange(screens.Select(library.Prepare).OfType<SceneObject>())));
            copying.Add(Cost(() => templates.ForEach(template => EngineObject.DestroyNow(EngineObject.Instantiate(template, hidden.Transform)))));
            bundles.ForEach(bundle => EngineObject.DestroyNow(bundle));
        }

        Loop.End();
        // Min compares the times first and the memory only when they are equal: of (80, 12), (50,
        // 12) and (52, 11) it takes (50, 12). The first round takes part too.
        return $"built first {Tell(building[0])}, again {Tell(building.Min())}; copied first {Tell(copying[0])}, again {Tell(copying.Min())}";

        static string Tell((double Time, double Memory) cost) => $"{cost.Time:F0} ms {cost.Memory:F0} MB";
    }

    /// <summary>
    /// Counts what this thread allocates, even if it is collected meanwhile, in millions of bytes.
    /// Allocations on other threads are left out.
    /// </summary>
    static (double Time, double Memory) Cost(Action work)
    {
        var (time, bytes) = (ThreadClock.Now, GC.GetAllocatedBytesForCurrentThread());
        work();
        return (ThreadClock.Now - time, (GC.GetAllocatedBytesForCurrentThread() - bytes) / 1e6);
    }
}
