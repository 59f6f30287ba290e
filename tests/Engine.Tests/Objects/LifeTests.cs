/*
 * Drives the engine's loop by hand and checks when component hooks, routines, copies, new parents
 * and destruction take effect. The nested components write a word to the static list Seen from
 * their hooks, and most tests compare that list with an expected sequence, so a hook that comes
 * twice, too early or not at all shows up at once. The constructor empties the list and begins the
 * loop, Loop.Step moves time on by the given seconds, and Dispose ends the loop. xUnit makes a new
 * instance for each test, so that pair encloses every one of them.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Objects;

/// <summary>
/// The loop is static, and xUnit doesn't run classes of the same collection side by side. A class
/// that begins the loop has to be in this one, or two tests would step each other's objects.
/// </summary>
[Collection("engine")]
public sealed class LifeTests : IDisposable
{
    /// <summary>
    /// Static, because AddComponent makes the components from their type alone and nobody could
    /// hand them a list.
    /// </summary>
    private static readonly List<string> Seen = [];

    public LifeTests()
    {
        Seen.Clear();
        Loop.Begin(new SteppedTime());
    }

    public void Dispose() => Loop.End();

    /// <summary>
    /// The first step gives "started update late". Being inactive adds "disabled" and silences the
    /// second step, and waking again gives "enabled" without a second "created" or "started".
    /// Destroy waits for the end of a frame: the last step still runs "update late" before
    /// "disabled destroyed".
    /// </summary>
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
        // The variable still holds its reference. The comparison with null is the engine's own and
        // is true for a destroyed object, which is why it was false right after Destroy, before
        // the step.
        Assert.True(o == null);
    }

    /// <summary>Whoever loaded the picture may never forget it.</summary>
    [Fact]
    public void A_destroyed_picture_holds_no_bytes()
    {
        var picture = new Texture(64, 64);
        var bytes = picture.Data;
        picture.Apply(release: true);
        EngineObject.DestroyNow(picture);
        // Apply had left an upload waiting, which would have kept the bytes alive as well.
        // Destroying the picture drops it.
        Assert.Null(picture.TakeUpload());
        Assert.NotSame(bytes, picture.Data);
    }

    /// <summary>
    /// One pixel takes four bytes, and they begin as zeros even though there is a Source. The
    /// upload therefore carries the edited 1, 0, 0, 0. After that the bytes are gone, and the next
    /// use of Data reads the Source anew, without the edit.
    /// </summary>
    [Fact]
    public void Who_asks_for_released_bytes_has_them_read_again()
    {
        var picture = new Texture(1, 1) { Source = static () => [1, 2, 3, 4] };
        picture.Data[0] = 1;
        picture.Apply(release: true);
        Assert.Equal([1, 0, 0, 0], picture.TakeUpload()!);
        Assert.Equal([1, 2, 3, 4], picture.Data);
    }

    /// <summary>What nobody looks at isn't placed, but whoever looks later finds it where it belongs.</summary>
    [Fact]
    public void What_hangs_on_others_is_in_its_place_whoever_looked_before()
    {
        var ship = new SceneObject("ship").Transform;
        var light = new SceneObject("light").Transform;
        var glow = new SceneObject("glow").Transform;
        light.SetParent(ship);
        glow.SetParent(light);
        light.LocalPosition = glow.LocalPosition = Vector3.UnitY;
        // Each place is added to that of its parent: 0 for the ship, 1 for the light and 1 more
        // for the glow make a height of 2.
        Assert.Equal(new Vector3(0, 2, 0), glow.Position);

        ship.LocalPosition = Vector3.UnitX;
        var seen = glow.Version;
        ship.LocalPosition = 2 * Vector3.UnitX;
        // Asking for the light alone places the light but not the glow under it. The glow must
        // still notice at its own next reading that the ship has moved, or it would stay at an old
        // X.
        Assert.Equal(new Vector3(2, 1, 0), light.Position);
        ship.LocalPosition = 3 * Vector3.UnitX;
        Assert.Equal(new Vector3(3, 2, 0), glow.Position);
        ship.LocalPosition = 4 * Vector3.UnitX;
        // The glow's local values haven't changed since the version was read. It has to differ all
        // the same, because an ancestor's move changes the place in the world.
        Assert.NotEqual(seen, glow.Version);

        var flag = new SceneObject("flag").Transform;
        // Without keepWorldPlace the local position stays as it is, here zero, so the flag lands
        // on the ship at X 4 instead of staying at the origin.
        flag.SetParent(ship, keepWorldPlace: false);
        Assert.Equal((new Vector3(4, 0, 0), new Vector3(4, 1, 0)), (flag.Position, light.Position));
        ship.LocalPosition = 5 * Vector3.UnitX;
        Assert.Equal((new Vector3(5, 0, 0), new Vector3(5, 1, 0)), (flag.Position, light.Position));
        ship.LocalPosition = 4 * Vector3.UnitX;

        // From under a ship that was looked at to one that nobody has placed yet.
        var other = new SceneObject("other").Transform;
        // This reading places the glow under the ship. The change of parent below then has a known
        // place to overturn, and the answer must come from the new parent: (0, 0, 2) plus two
        // times one unit up is (0, 2, 2).
        Assert.Equal(new Vector3(4, 2, 0), glow.Position);
        other.LocalPosition = Vector3.UnitZ;
        light.SetParent(other, keepWorldPlace: false);
        other.LocalPosition = 2 * Vector3.UnitZ;
        Assert.Equal(new Vector3(0, 2, 2), glow.Position);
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
        // Adding a component to a template calls none of its hooks, so the words found later come
        // from the copy alone.
        Assert.Empty(Seen);

        var copy = EngineObject.Instantiate(template).GetComponent<Holder>()!;
        copy.Names!.Add("b");

        // A reference to something inside the copied tree is turned to its counterpart in the
        // copy. The list is copied too: "b" goes into the copy's list and the template's keeps its
        // single entry.
        Assert.Same(copy.Transform.Children[0].SceneObject, copy.Target);
        Assert.Single(holder.Names);
        Assert.Equal(["created", "enabled"], Seen);

        // A copy takes over whether its template is active. From an inactive one nothing wakes,
        // and Seen stays at the two words of the first copy.
        template.SetActive(false);
        Assert.False(EngineObject.Instantiate(template).ActiveInHierarchy);
        Assert.Equal(2, Seen.Count);
    }

    /// <summary>
    /// StartRoutine runs up to the first yield at once, hence "first" before "1". The nested
    /// routine ends in the second step and the outer one goes on in that same step, so the wait of
    /// 0.15 seconds begins there. The third step makes 0.1 of it and the fourth 0.2, which puts
    /// "waited" between "4" and "5".
    /// </summary>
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

    /// <summary>
    /// The child's destruction leads to the parent's, and that reaches the child again while it is
    /// still being destroyed. Its hooks must not run a second time, so each word is there once.
    /// </summary>
    [Fact]
    public void An_object_that_ends_its_parent_in_its_last_hook_ends_with_it()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child");
        child.Transform.SetParent(parent.Transform);
        child.AddComponent<Witness>();
        child.AddComponent<Avenger>();
        EngineObject.DestroyNow(child);
        Assert.True(child == null && parent == null);
        Assert.Equal("created enabled disabled destroyed", string.Join(' ', Seen));
    }

    [Fact]
    public void What_a_last_hook_brings_to_life_ends_too()
    {
        var o = new SceneObject("o");
        var clinging = o.AddComponent<Clinging>();
        var child = new SceneObject("child");
        child.Transform.SetParent(o.Transform);
        EngineObject.DestroyNow(o);
        // Gives anything that had survived a frame to show itself: a Witness still alive would add
        // "started" or "update" to the list.
        Loop.Step(0.1f);

        Assert.True(clinging.Added == null && clinging.AddedChild == null && child == null);
        Assert.Equal("created enabled disabled destroyed", string.Join(' ', Seen));
        Assert.Equal(0, Routines.Count);
    }

    /// <summary>A singleton may be asked for once more, to take leave of it.</summary>
    [Fact]
    public void What_is_called_back_at_the_end_doesnt_outlive_it()
    {
        var caller = new SceneObject("o").AddComponent<Caller>();
        // Ending the loop destroys the caller, whose last hook makes a new object while the end is
        // under way. That one has to be gone too before End returns. Dispose calls End once more
        // afterwards, so a second call must do no harm.
        Loop.End();
        Assert.True(caller.Called == null);
        Assert.Equal("created enabled disabled destroyed", string.Join(' ', Seen));
    }

    /// <summary>
    /// The first child leaves the panel's list in the middle of the waking, which moves the second
    /// from index 1 to 0. A plain walk by index would step over it, and Seen would stay empty.
    /// </summary>
    [Fact]
    public void A_child_that_leaves_as_it_wakes_lets_the_next_one_wake()
    {
        var panel = SceneObject.NewTemplate("panel");
        foreach (var type in new[] { typeof(Leaver), typeof(Witness) })
        {
            var child = SceneObject.NewTemplate(type.Name);
            child.AddComponent(type);
            child.Transform.SetParent(panel.Transform);
        }

        var copy = EngineObject.Instantiate(panel);
        Assert.Single(copy.Transform.Children);
        Assert.Equal(["created", "enabled"], Seen);
    }

    /// <summary>
    /// The Witness is made in the middle of the first step, too late for that frame's updates but
    /// not for its late ones. It must be started in between, so the first step ends with "started
    /// late" and the second brings "update late".
    /// </summary>
    [Fact]
    public void What_an_update_makes_is_started_before_its_first_late_update()
    {
        new SceneObject("o").AddComponent<Maker>();
        Loop.Step(0.1f);
        Loop.Step(0.1f);
        Assert.Equal("created enabled started late update late", string.Join(' ', Seen));
    }

    /// <summary>
    /// The dead object's transform can still be held and handed over. Both SetParent and
    /// Instantiate take it for no parent instead of hanging something on it.
    /// </summary>
    [Fact]
    public void A_destroyed_parent_is_none()
    {
        var (dead, o) = (new SceneObject("dead"), new SceneObject("o"));
        EngineObject.DestroyNow(dead);
        o.Transform.SetParent(dead.Transform);
        Assert.Null(o.Transform.Parent);
        Assert.Null(EngineObject.Instantiate(o, dead.Transform).Transform.Parent);
    }

    [Fact]
    public void A_routine_that_starts_in_an_update_rests_until_the_next_frame()
    {
        var o = new SceneObject("o").AddComponent<Starter>();
        Loop.Step(0.1f);
        // Starting ran the routine to its first yield during the update. Had the same frame
        // stepped it again, "second" would be here already.
        Assert.Equal(["first"], Seen);
        Loop.Step(0.1f);
        Assert.Equal(["first", "second", "cleaned"], Seen);
        Assert.Equal(0, Routines.Count);
    }

    [Fact]
    public void A_new_parent_leaves_the_place_in_the_world_alone()
    {
        var (parent, child) = (new SceneObject("parent").Transform, new SceneObject("child").Transform);
        (parent.LocalPosition, parent.LocalScale, parent.LocalRotation) = (new(5, 0, 0), new(2), Turns.FromDegrees(new(0, 90, 0)));
        (child.LocalPosition, child.LocalScale) = (new(1, 2, 3), new(4));
        child.SetParent(parent);
        // The parent is turned by 90 degrees, so the local place is found through a rotation and
        // comes back with small errors. Hence the comparer. The scale stays 4 in the world, which
        // under a parent of scale 2 makes 2 locally.
        Assert.Equal(new(1, 2, 3), child.Position, Vectors.AreEqual);
        Assert.Equal((new Vector3(4), new Vector3(2)), (child.WorldScale, child.LocalScale));
        // The child already hangs on the parent, and the reverse would close a circle in which no
        // place in the world could be worked out.
        Assert.Throws<ArgumentException>(() => parent.SetParent(child));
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

    private sealed class Caller : Behaviour
    {
        public Witness? Called { get; private set; }

        protected override void OnDestroyed()
        {
            Called = new SceneObject("called").AddComponent<Witness>();
            // Kept across scenes, so the end of a scene isn't what takes it away, and Loop.End has
            // to.
            Called.SceneObject.KeepAcrossScenes();
        }
    }

    /// <summary>Does in its last hooks all that an object could go on living by.</summary>
    private sealed class Clinging : Behaviour
    {
        public Witness? Added { get; private set; }

        public SceneObject? AddedChild { get; private set; }

        protected override void OnDisabled()
        {
            // Tries to be enabled again while it is being destroyed. That must not bring the
            // component back to life.
            Enabled = false;
            Enabled = true;
        }

        protected override void OnDestroyed()
        {
            Added = SceneObject.AddComponent<Witness>();
            AddedChild = new SceneObject("late");
            AddedChild.Transform.SetParent(Transform);
            StartRoutine(Steps());

            // Never ends by itself, so a count of 0 routines shows that the engine has ended it.
            static IEnumerator Steps()
            {
                while (true)
                {
                    yield return null;
                }
            }
        }
    }

    private sealed class Leaver : Behaviour
    {
        protected override void OnCreated() => Transform.SetParent(null);
    }

    private sealed class Maker : Behaviour
    {
        protected override void OnUpdate()
        {
            SceneObject.AddComponent<Witness>();
            // Switches itself off after one Witness. Otherwise the second step would make another
            // and add its words.
            Enabled = false;
        }
    }

    private sealed class Avenger : Behaviour
    {
        /// <summary>
        /// Needs an object with a parent that can still be reached from the last hook. Without one
        /// this throws.
        /// </summary>
        protected override void OnDestroyed() => DestroyNow(Transform.Parent!.SceneObject);
    }

    private sealed class Starter : Behaviour
    {
        private Routine? routine;

        /// <summary>
        /// The field stays set when the routine is over, so later updates don't start another.
        /// </summary>
        protected override void OnUpdate() => routine ??= StartRoutine(Steps());

        private IEnumerator Steps()
        {
            try
            {
                Seen.Add("first");
                yield return null;
                Seen.Add("second");
                // The field is set by now, since StartRoutine returned at the first yield; before
                // that it was still null. The routine stops itself while it runs, so its finally
                // block can't run until it rests at the next yield.
                StopRoutine(routine);
                yield return null;
            }
            finally
            {
                Seen.Add("cleaned");
            }
        }
    }

    /// <summary>
    /// Has no hooks that write to Seen, so it also serves as a silent host for a routine.
    /// </summary>
    private sealed class Holder : Behaviour
    {
        [Stored] public SceneObject? Target;
        [Stored] public List<string>? Names;
    }
}
