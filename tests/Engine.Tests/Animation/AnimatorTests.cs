using System;
using System.Collections.Generic;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Animation;

[Collection("engine")]
public sealed class AnimatorTests : IDisposable
{
    private static readonly List<string> Heard = [];

    public AnimatorTests()
    {
        Heard.Clear();
        Loop.Begin(new SteppedTime());
    }

    public void Dispose() => Loop.End();

    [Fact]
    public void A_panel_starts_hidden_shows_and_turns_round_without_a_jump()
    {
        var (animator, group) = Make(new VisibilityLayer { Motions = [new() { Time = 0.3f }] });
        Assert.Equal((0, false), (group.Opacity, group.Touchable));
        Assert.True(animator.GetCurrentState(0).IsName("Visibility.Hidden"));

        animator.SetTrigger("ShowTrigger");
        Loop.Step(0.1f);
        Assert.True(animator.GetCurrentState(0).IsTag("Show"));
        // The first picture of the way in shows something already.
        Assert.InRange(group.Opacity, 0.3f, 0.6f);
        Assert.False(animator.GetBool("ShowTrigger"));
        Loop.Step(0.05f);
        Loop.Step(0.05f);
        var halfway = group.Opacity;
        Assert.InRange(halfway, 0.5f, 0.99f);

        animator.SetTrigger("HideTrigger");
        Loop.Step(0.01f);
        Loop.Step(0.001f);
        Assert.Equal(halfway, group.Opacity, 0.1f);
        Assert.Equal((true, true), (group.Touchable, group.Leaves));
        Steps(10, 0.1f);
        Assert.True(animator.GetCurrentState(0).IsName("Hidden"));
        Assert.Equal((0, false, false), (group.Opacity, group.Touchable, group.Leaves));

        animator.SetFloat("ShowSpeed", float.PositiveInfinity);
        animator.SetTrigger("ShowTrigger");
        Steps(2, 0.001f);
        Assert.Equal((1, true), (group.Opacity, group.Touchable));
        Assert.True(animator.GetCurrentState(0).IsName("Visible"));

        animator.SetBool("Instant", true);
        animator.SetTrigger("HideTrigger");
        Loop.Step(0.001f);
        Assert.True(animator.GetCurrentState(0).IsName("Hidden"));
        Assert.Equal(0, group.Opacity);
    }

    [Fact]
    public void A_panel_hidden_in_the_frame_in_which_its_entrance_ends_hides()
    {
        for (var frame = 1; frame < 8; frame++)
        {
            var (animator, group) = Make(new VisibilityLayer { Motions = [new() { Time = 0.3f }] });
            animator.SetTrigger("ShowTrigger");
            Steps(frame, 0.1f);
            animator.SetTrigger("HideTrigger");
            Steps(10, 0.1f);
            Assert.Equal((frame, 0), (frame, group.Opacity));
        }
    }

    [Fact]
    public void Two_panels_in_one_animator_are_told_apart_by_their_ids()
    {
        var (animator, _) = Make(new VisibilityLayer(), new VisibilityLayer { Id = "Side", Target = "label" });
        animator.SetTrigger("Side.ShowTrigger");
        Steps(20, 0.1f);
        Assert.True(animator.GetCurrentState(animator.LayerIndex("Side.Visibility")).IsName("Visible"));
        Assert.True(animator.GetCurrentState(animator.LayerIndex("Visibility")).IsName("Hidden"));
    }

    [Fact]
    public void A_switch_shows_the_set_of_its_value_and_leaves_the_rest_as_authored()
    {
        var (animator, group) = Make(new SwitchLayer
        {
            Parameter = "State",
            Cases =
            [
                new() { Value = 1, Name = "Busy", Settings = [new("label", "active", false), new("", "offset", new Vector2(5, 0))] },
                new() { Value = 2, Settings = [new("", "Group.strength", 7)] },
            ],
        });
        var label = group.SceneObject.Find("label")!;
        group.Transform.LocalPosition = new(100, 0, 0);
        animator.Rebind();

        animator.SetInteger("State", 1);
        Loop.Step(0.1f);
        Assert.True(animator.GetCurrentState(0).IsName("Busy"));
        Assert.Equal((false, 105), (label.ActiveSelf, group.Transform.LocalPosition.X));

        animator.SetInteger("State", 2);
        Loop.Step(0.1f);
        Assert.Equal((true, 100, 7), (label.ActiveSelf, group.Transform.LocalPosition.X, group.Strength));

        animator.SetInteger("State", 9);
        Loop.Step(0.1f);
        Assert.Equal(1, group.Strength);
    }

    [Fact]
    public void A_trigger_plays_a_pulse_once_and_a_number_drives_its_property()
    {
        var (animator, group) = Make(
            new PulseLayer { Trigger = "RefreshTrigger", Clip = new() { Tracks = [new("", "scale", new AnimationKey(0.2f, 2), new AnimationKey(0.4f, AnimationValue.Home))] } },
            new ValueLayer { Parameter = "Progress", Tracks = [new("", "opacity", AnimationKey.Parse("0:0"), AnimationKey.Parse("10:1:linear"))] });
        animator.SetTrigger("RefreshTrigger");
        animator.SetFloat("Progress", 5);
        Steps(2, 0.1f);
        Assert.True(animator.GetCurrentState(0).IsTag("Play"));
        Assert.Equal(0.5f, group.Opacity, 1e-4f);
        Assert.InRange(group.Transform.LocalScale.X, 1.1f, 1.9f);
        Steps(5, 0.1f);
        Assert.True(animator.GetCurrentState(0).IsName("Idle"));
        Assert.Equal(Vector3.One, group.Transform.LocalScale);
    }

    [Fact]
    public void An_offset_counts_from_where_the_layout_has_put_the_object_since()
    {
        var (animator, group) = Make(new PulseLayer { Trigger = "Taken", Clip = new() { Tracks = [new("", "offset", new AnimationKey(0.2f, 2), new AnimationKey(0.4f, AnimationValue.Home))] } });
        foreach (var place in new Vector3[] { new(100, 0, 0), new(300, 50, 0) })
        {
            group.Transform.LocalPosition = place;
            animator.SetTrigger("Taken");
            Steps(2, 0.1f);
            Assert.InRange(group.Transform.LocalPosition.X - place.X, 0.5f, 2);
            Steps(5, 0.1f);
            Assert.Equal(place, group.Transform.LocalPosition);
        }
    }

    [Fact]
    public void States_tell_their_listeners_and_call_components_on_the_way()
    {
        var (animator, group) = Make(new StatesLayer
        {
            Name = "Main",
            States =
            [
                new() { Name = "Wait" },
                new()
                {
                    Name = "Work", Tag = "Active", Group = "Busy", Listeners = [new Witness { Mark = "w" }],
                    Clip = new() { Length = 1, Calls = [new() { Time = 0.5f, Method = "OnHalf", Argument = "3" }] },
                },
            ],
            Transitions =
            [
                new() { From = "Wait", To = "Work", When = [AnimatorCondition.Parse("Level>0.5"), AnimatorCondition.Parse("Go")] },
                new() { From = "Active", To = "Wait", After = 1 },
            ],
            Groups = [new() { Name = "Busy", Listeners = [new Witness { Mark = "g" }] }],
        });
        animator.SetTrigger("Go");
        Steps(2, 0.4f);
        Assert.Empty(Heard);
        Assert.True(animator.GetBool("Go"));

        animator.SetFloat("Level", 1);
        Steps(5, 0.4f);
        Assert.Equal("in g, enter w, update w 0.4, update w 0.8, half 3, update w 1.2, left w, out g", string.Join(", ", Heard));
        Assert.Empty(animator.FindFaults());

        // What was set and reached outlives deactivation.
        animator.SetTrigger("Go");
        Loop.Step(0.1f);
        group.SceneObject.SetActive(false);
        Loop.Step(0.1f);
        group.SceneObject.SetActive(true);
        Assert.True(animator.GetCurrentState(0).IsName("Work"));
        Assert.Equal(1, animator.GetFloat("Level"));
    }

    [Fact]
    public void Faults_of_the_author_are_named()
    {
        var (animator, _) = Make(new StatesLayer
        {
            States = [new() { Name = "A", Clip = new() { Tracks = [new("nobody", "active", new AnimationKey(0, 1))], Calls = [new() { Method = "Nothing" }] } }],
            Transitions = [new() { From = "A", To = "B" }, new() { From = "C", To = "A" }],
        });
        Assert.Equal(4, System.Linq.Enumerable.Count(animator.FindFaults()));
    }

    [Fact]
    public void Playing_and_idling_allocate_nothing()
    {
        var (animator, _) = Make(new VisibilityLayer(), new SwitchLayer { Parameter = "State", Cases = [new() { Value = 1, Settings = [new("", "scale", 2)] }] });
        Play();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Play()
        {
            animator.SetTrigger("ShowTrigger");
            animator.SetInteger("State", 1);
            Steps(30, 0.02f);
            animator.SetTrigger("HideTrigger");
            animator.SetInteger("State", 0);
            Steps(30, 0.02f);
        }
    }

    [Fact]
    public void Looks_blend_unless_the_last_one_was_hardly_seen()
    {
        var (animator, group) = Make(new SwitchLayer { Parameter = "IsHere", IsBool = true, Blend = 0.2f, Cases = [new() { Value = 0, Settings = [new("", "opacity", 0)] }] });
        animator.SetBool("IsHere", true);
        Loop.Step(0.05f);
        Assert.Equal(1, group.Opacity);

        Steps(10, 0.05f);
        animator.SetBool("IsHere", false);
        Steps(2, 0.1f);
        Assert.InRange(group.Opacity, 0.1f, 0.9f);
        Steps(3, 0.1f);
        Assert.Equal(0, group.Opacity);

        group.SceneObject.SetActive(false);
        Steps(10, 0.05f);
        group.SceneObject.SetActive(true);
        animator.SetBool("IsHere", true);
        Loop.Step(0.05f);
        Assert.Equal(1, group.Opacity);
    }

    private static (Animator Animator, Group Group) Make(params AnimatorLayer[] layers)
    {
        var template = SceneObject.NewTemplate("panel");
        SceneObject.NewTemplate("label").Transform.SetParent(template.Transform);
        template.AddComponent<Group>();
        template.AddComponent<Animator>().Controller = AnimatorController.Of(layers);
        var copy = EngineObject.Instantiate(template);
        return (copy.GetComponent<Animator>()!, copy.GetComponent<Group>()!);
    }

    private static void Steps(int count, float seconds)
    {
        for (var i = 0; i < count; i++)
        {
            Loop.Step(seconds);
        }
    }

    private sealed class Group : Behaviour, IFades
    {
        [Stored] private float strength = 1;

        public float Strength => strength;

        public float Opacity { get; set; } = 1;

        public bool Touchable { get; set; } = true;

        public bool Leaves { get; set; }

        private void OnHalf(int number) => Heard.Add($"half {number}");
    }

    private sealed class Witness : AnimatorStateListener
    {
        [Stored] public string Mark = "";

        protected internal override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Heard.Add($"enter {Mark}");

        protected internal override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer) =>
            Heard.Add(FormattableString.Invariant($"update {Mark} {state.NormalisedTime:0.#}"));

        protected internal override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Heard.Add($"left {Mark}");

        protected internal override void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) => Heard.Add($"in {Mark}");

        protected internal override void OnGroupLeft(Animator animator, AnimatorStateInfo state, int layer) => Heard.Add($"out {Mark}");
    }
}
