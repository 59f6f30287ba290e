using System;
using System.Collections.Generic;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Frame;

[Collection("engine")]
public sealed class TweenTests : IDisposable
{
    private readonly List<string> seen = [];

    public TweenTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void A_sequence_plays_its_steps_jumps_and_completes()
    {
        var o = new SceneObject("o").Transform;
        var sequence = Tweens.Sequence()
            .Append(Tweens.MoveLocal(o, new(10, 0, 0), 1).With(Ease.Linear))
            .Call(() => seen.Add($"call {o.LocalPosition.X}"))
            .Append(Tweens.MoveLocal(o, new(10, 10, 0), 1).With(Ease.Linear))
            .Insert(0.5f, Tweens.Scale(o, new(3), 1).With(Ease.Linear));
        sequence.OnComplete(() => seen.Add("complete"));
        sequence.TimeScale = 2;

        Steps(0.25f);
        Assert.Equal((5, 1), (o.LocalPosition.X, o.LocalScale.X));
        Steps(0.35f);
        Assert.Equal(new Vector3(10, 2, 0), o.LocalPosition, Vectors.AreEqual);
        sequence.Goto(1.5f);
        Assert.Equal(new Vector3(10, 5, 0), o.LocalPosition, Vectors.AreEqual);
        Assert.Equal(3, o.LocalScale.X);
        sequence.Complete();
        sequence.Complete();
        Assert.Equal(new Vector3(10, 10, 0), o.LocalPosition);
        Assert.Equal(["call 10", "complete"], seen);
    }

    [Fact]
    public void A_shaken_thing_comes_home_and_a_tween_ends_with_its_object()
    {
        var o = new SceneObject("o").Transform;
        o.LocalPosition = new(1, 2, 3);
        var first = Tweens.Shake(o, Vector3.One, 0.5f);
        Tweens.Delay(0.2f, () => seen.Add("late"));
        Steps(0.1f);
        Assert.NotEqual(1, o.LocalPosition.X);
        Steps(0.1f, 0.1f, 0.1f, 0.1f, 0.1f);
        Assert.Equal(new Vector3(1, 2, 3), o.LocalPosition, Vectors.AreEqual);
        Assert.True(first.IsDone);
        Assert.Equal(["late"], seen);

        var shake = Tweens.Shake(o, Vector3.One, 9);
        EngineObject.DestroyNow(o.SceneObject);
        Steps(0.1f);
        Assert.True(shake.IsDone);
    }

    [Fact]
    public void A_queue_ticks_what_is_due_by_priority_then_by_time()
    {
        var queue = TickQueue.Of("steering");
        var (a, b, c) = (new Item("a", 2, 0.3, this), new Item("b", 1, 0.3, this), new Item("c", 2, 0.1, this));
        foreach (var item in new[] { a, b, c, a })
        {
            TickQueue.Of("steering").Add(item);
        }

        b.Action = () => queue.Remove(a);
        Steps(0.05f);
        Assert.Empty(seen);
        Steps(0.3f);
        Assert.Equal(["b", "c"], seen);

        queue.MaximumTicks = 1;
        Steps(0.4f, 0.01f);
        Assert.Equal(["b", "c", "b", "c"], seen);
    }

    private static void Steps(params float[] seconds) => Array.ForEach(seconds, Loop.Step);

    private sealed class Item(string name, int priority, double length, TweenTests test) : ITicked
    {
        public Action? Action;

        public int Priority => priority;

        public double TickLength => length;

        public void OnTicked()
        {
            test.seen.Add(name);
            Action?.Invoke();
        }
    }
}
