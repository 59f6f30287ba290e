using System;
using System.Collections.Generic;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Frame;

[Collection("engine")]
public sealed class TickQueueTests : IDisposable
{
    private static readonly List<string> Seen = [];

    public TickQueueTests()
    {
        Seen.Clear();
        Loop.Begin(new SteppedTime());
    }

    public void Dispose() => Loop.End();

    [Fact]
    public void Members_tick_by_priority_and_may_change_the_queues_meanwhile()
    {
        var queue = TickQueue.Of("a");
        Ticked last = new("last", 2), gone = new("gone", 1);
        queue.Add(last);
        queue.Add(last);
        queue.Add(gone);
        queue.Add(new Ticked("first", 0, () =>
        {
            queue.Remove(gone);
            TickQueue.Of("b").Add(new Ticked("other queue", 0));
        }));
        Loop.Step(1);
        Assert.Equal(["first", "last"], Seen);
        Loop.Step(1);
        Assert.Equal(["first", "last", "first", "last", "other queue"], Seen);
    }

    private sealed class Ticked(string name, int priority, Action? then = null) : ITicked
    {
        public int Priority => priority;

        public double TickLength => 1;

        public void OnTicked()
        {
            Seen.Add(name);
            then?.Invoke();
        }
    }
}
