/*
 * Puts 1,000 small records into the model index, has its cleanup move them to the disk, then
 * fetches them all, and times each half. Both halves advance only as Measure steps the loop
 * through StepUntil. The index is static, so it is pointed at a temporary folder first and reset
 * before that folder goes.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Text;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Tools;

/// <summary>Records of the server that leave the memory and come back when somebody asks.</summary>
public sealed class KeptRecords : IMeasurement
{
    const int Records = 1000;

    public string Name => "1,000 records to the disk and back";

    public string Measure()
    {
        string folder = Directory.CreateTempSubdirectory("orvex-records-").FullName;
        Loop.Begin();
        CachedModelIndex.BasePath = folder;
        CachedModelIndex.Init([typeof(Letter)], new SceneObject("records").AddComponent<HubCoroutine>());
        // Record 17 holds the text "17", from which Letter reads its key 17, so the lookup below
        // can ask by number.
        for (int i = 0; i < Records; i++)
            CachedModelIndex.InitCachedModel<string>(Encoding.UTF8.GetBytes($"{i}"));
        var letters = Enumerable.Range(0, Records).Select(i => CachedModelIndex.GetCachedModel<string>(i)!).ToList();

        var watch = Stopwatch.StartNew();
        CachedModelIndex.TriggerCleanup();
        StepUntil(() => letters.All(static letter => letter.CachedModelDiskState == CachedModelDiskState.OnDisk));
        var there = watch.Elapsed;
        int back = 0;
        // Each fetch must call back exactly once, or the count misses the 1,000 it is waited for.
        letters.ForEach(letter => letter.Fetch(this, _ => back++));
        StepUntil(() => back == Records);
        string result = $"{there.TotalMilliseconds:F0} ms and {(watch.Elapsed - there).TotalMilliseconds:F0} ms";

        CachedModelIndex.Reset();
        Loop.End();
        Directory.Delete(folder, recursive: true);
        return result;
    }

    /// <summary>
    /// Steps without sleeping and without a limit: a condition that never comes true keeps it here.
    /// </summary>
    static void StepUntil(Func<bool> condition)
    {
        while (!condition())
            Loop.Step(0.01f);
    }

    sealed class Letter : CachedModel<long, string>
    {
        public override void InitModelKeys() => Key = long.Parse(ParseModel());
        public override bool Equals(long other) => other == Key;
        public override string ParseModel() => Encoding.UTF8.GetString(Bytes!);
    }
}
