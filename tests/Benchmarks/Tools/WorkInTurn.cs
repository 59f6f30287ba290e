/*
 * Queues 200 numbered pieces with a work handler and steps the loop until the handler is idle,
 * counting the pieces that come out of turn.
 */
using System.Diagnostics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Orvex.Benchmarks.Tools;

/// <summary>Work that must not overtake itself, on a worker.</summary>
public sealed class WorkInTurn : IMeasurement
{
    const int Pieces = 200;

    public string Name => "200 pieces of work in their order";

    public string Measure()
    {
        Loop.Begin();
        VantroThread.Init();
        VantroThread.SetCoroutineStarter(new SceneObject("work").AddComponent<HubCoroutine>());
        int done = 0, overtaken = 0;
        var work = new AsyncWorkHandler();
        // Each piece is compared with the number done before it. The order 0, 2, 1 counts two as
        // overtaken, since 2 meets 1 and 1 meets 2.
        work.RegisterWork((object? piece, ref object? _) => overtaken += (int)piece! == done++ ? 0 : 1);
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Pieces; i++)
            work.EnqueueWork(i);
        while (!work.Idle)
            Loop.Step(0.01f);
        Loop.End();
        return $"{watch.Elapsed.TotalMilliseconds:F0} ms, {overtaken} overtaken";
    }
}
