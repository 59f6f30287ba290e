/*
 * Checks that growth in the number of living engine objects is reported by name and type, and that
 * a model lets go of listeners whose object was destroyed. Both tests call LivingObjects.Watch
 * before they make the objects they ask about. The first compares the text for two snapshots, the
 * second collects garbage and searches the list of living objects.
 */
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using Vantro.Client.Core;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tools;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class LivingObjectTests : EngineTest
{
    [Fact]
    public void WhatHasBecomeMoreIsTold()
    {
        LivingObjects.Watch();
        List<Texture> held = [Named("kept"), Named("kept"), Named("gone")];
        var comparer = new KestraObjectInstantiationComparer();
        comparer.SnapshotA();
        comparer.SnapshotB();
        Assert.Equal("Object count delta from A to B\nNo Changes", comparer.GetResultsAsText(-1));

        // "kept" goes from 2 to 5, hence the 3 below, and "new" from 0 to 1. "gone" can only fall,
        // and a fall has no line in the text.
        held.AddRange([Named("kept"), Named("kept"), Named("kept"), Named("new")]);
        held.RemoveAt(2);
        comparer.SnapshotB();
        Assert.Equal("Object count delta from A to B\nkept - Vantro.Engine.Texture : 3\nnew - Vantro.Engine.Texture : 1\n", comparer.GetResultsAsText(-1));
        // With 1 as the limit a growth of 1 is left out, so "new" goes missing; -1 lets it
        // through.
        Assert.Equal("Object count delta from A to B\nkept - Vantro.Engine.Texture : 3\n", comparer.GetResultsAsText(1));
        // Using the list here keeps its textures reachable until the last snapshot has been read.
        Assert.NotEmpty(held);
    }

    /// <summary>A widget that was bound but never shown is not told of its end.</summary>
    [Fact]
    public void AModelForgetsListenersThatAreDestroyed()
    {
        LivingObjects.Watch();
        var model = new DirtyFlagsObservable(false);
        for (var i = 0; i < 3; i++)
            ListenAndEnd(model);
        model.Subscribe(static _ => { });
        System.GC.Collect();
        Assert.DoesNotContain(LivingObjects.List(), static o => o is Listener);
    }

    /// <summary>
    /// Inlined, the object and its delegate could linger in the caller's frame and keep the
    /// listener alive through the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void ListenAndEnd(DirtyFlagsObservable model)
    {
        var o = new SceneObject("listener");
        o.SetActive(false);
        model.Subscribe(o.AddComponent<Listener>().Hear);
        EngineObject.DestroyNow(o);
    }

    static Texture Named(string name) => new(1, 1) { Name = name };

    sealed class Listener : Behaviour
    {
        public void Hear(int flags)
        {
        }
    }
}
