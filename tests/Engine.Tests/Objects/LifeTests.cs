using System;
using System.Collections;
using System.Collections.Generic;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Objects;

[Collection("engine")]
public sealed class LifeTests : IDisposable
{
    private static readonly List<string> Seen = [];

    public LifeTests()
    {
        Seen.Clear();
        Loop.Begin();
    }

    public void Dispose() => Loop.End();

    [Fact]
    public void A_component_lives_through_its_steps_in_order()
    {
        var o = new SceneObject("o");
        o.AddComponent<Witness>();
        Loop.Step(0.1f);
        o.SetActive(false);
        Loop.Step(0.1f);
        o.SetActive(true);
        Loop.Step(0.1f);
        EngineObject.Destroy(o);
        Assert.True(o != null);
        Loop.Step(0.1f);

        Assert.Equal("created enabled started update late disabled enabled update late update late disabled destroyed",
            string.Join(' ', Seen));
        Assert.True(o == null);
    }

    [Fact]
    public void A_copy_points_into_itself_and_runs_only_when_its_original_was_active()
    {
        var template = SceneObject.NewTemplate("row");
        var child = SceneObject.NewTemplate("label");
        child.Transform.SetParent(template.Transform);
        var holder = template.AddComponent<Holder>();
        holder.Target = child;
        holder.Names = ["a"];
        template.AddComponent<Witness>();
        Assert.Empty(Seen);

        var copy = EngineObject.Instantiate(template).GetComponent<Holder>()!;
        copy.Names!.Add("b");

        Assert.Same(copy.Transform.Children[0].SceneObject, copy.Target);
        Assert.Single(holder.Names);
        Assert.Equal(["created", "enabled"], Seen);

        template.SetActive(false);
        Assert.False(EngineObject.Instantiate(template).ActiveInHierarchy);
        Assert.Equal(2, Seen.Count);
    }

    [Fact]
    public void A_routine_steps_once_when_started_and_then_once_a_frame()
    {
        new SceneObject("o").AddComponent<Holder>().StartRoutine(Steps());
        for (var i = 1; i <= 5; i++)
        {
            Seen.Add($"{i}");
            Loop.Step(0.1f);
        }

        Assert.Equal("first 1 nested 2 3 4 waited 5", string.Join(' ', Seen));

        static IEnumerator Steps()
        {
            Seen.Add("first");
            yield return null;
            yield return Nested();
            yield return 0.15f;
            Seen.Add("waited");
        }

        static IEnumerator Nested()
        {
            Seen.Add("nested");
            yield return null;
        }
    }

    private sealed class Witness : Behaviour
    {
        protected override void OnCreated() => Seen.Add("created");

        protected override void OnEnabled() => Seen.Add("enabled");

        protected override void OnStarted() => Seen.Add("started");

        protected override void OnUpdate() => Seen.Add("update");

        protected override void OnLateUpdate() => Seen.Add("late");

        protected override void OnDisabled() => Seen.Add("disabled");

        protected override void OnDestroyed() => Seen.Add("destroyed");
    }

    private sealed class Holder : Behaviour
    {
        [Stored] public SceneObject? Target;
        [Stored] public List<string>? Names;
    }
}
