/*
 * Checks how pointer and keys reach the controls: what is hit, which state a button shows, when a
 * click counts, how drags are reported and where the focus goes. Input is pushed into a queue or
 * sent through helpers of the scene such as Press, Lift, Click and Tap, and the tests then read
 * states, counters or recorded words. Many tests depend on the number of frames between two
 * actions, because a press that comes too soon after something new appeared must not count.
 * Witness gathers the words of the drag test in a static list, which Take empties.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

/// <summary>
/// Input queue, gestures and the list in Witness are static, so these tests must not run beside
/// others that use the engine; one xUnit collection runs its classes one after the other.
/// </summary>
[Collection("engine")]
public sealed class PointerTests : IDisposable
{
    private readonly UiScene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Finds_the_front_most_element_and_respects_groups_masks_and_layers()
    {
        scene.Add<Image>("back", 0, 0, 200, 200);
        var front = scene.Add<Image>("front", 50, 50, 100, 100);
        var other = scene.Add<Canvas>("dialog", 0, 0, 1000, 800);
        var dialog = scene.Add<Image>("dialogImage", 60, 60, 20, 20, other.SceneObject);
        // Later elements lie in front of earlier ones, and the point 70,70 is within all three. At
        // 100,100 the small dialog image, which ends at 80, is missed.
        Assert.Equal("dialogImage front back", Under(70, 70));
        Assert.Equal("front back", Under(100, 100));

        // A canvas of its own order goes behind what was drawn before it.
        (other.OverrideSorting, other.SortingLayer) = (true, "Background");
        Assert.Equal("front back dialogImage", Under(70, 70));
        (other.SortingLayer, other.SortingOrder) = ("Default", 10);
        Assert.Equal("dialogImage front back", Under(70, 70));

        // A group takes its element out of the search either by not blocking or by being fully
        // transparent. Disabling the group further down ends its effect although its alpha is
        // still 0, so "front" is found again.
        var group = front.SceneObject.AddComponent<CanvasGroup>();
        group.BlocksRaycasts = false;
        Assert.Equal("back", Under(100, 100));
        (group.BlocksRaycasts, group.Alpha) = (true, 0);
        Assert.Equal("back", Under(100, 100));
        dialog.RaycastTarget = false;
        group.Enabled = false;
        Assert.Equal("front back", Under(70, 70));

        // The mask cuts what lies outside it out of the search, not just out of the picture: the
        // front image reaches up to 150, yet at 120 nothing is found any more.
        scene.Canvas.SceneObject.AddComponent<RectMask>().Padding = new Vector4(0, 0, 0, 690);
        Assert.Equal("front back", Under(100, 100));
        Assert.Equal("", Under(100, 120));
    }

    [Fact]
    public void A_button_shows_its_state_and_is_clicked_only_where_it_was_pressed()
    {
        var button = scene.Add<Image>("button", 0, 0, 100, 50).SceneObject.AddComponent<Button>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        // A stored call names its method as text and takes its argument along, here the setter of
        // Tag. It has to run on the same click as the handler added in code.
        button.Clicked.Calls.Add(new StoredCall { Target = scene.Canvas.SceneObject, Method = "set_Tag", Argument = "clicked" });

        scene.MoveTo(50, 25);
        Assert.Equal(SelectableState.Hovered, button.State);
        scene.Press(50, 25);
        Assert.Equal(SelectableState.Pressed, button.State);
        scene.Lift();
        Assert.Equal((1, "clicked", SelectableState.Hovered), (clicks, scene.Canvas.SceneObject.Tag, button.State));

        // Press and release must both be on the button. Released elsewhere, the press counts for
        // nothing and leaves neither a pressed nor a hovered look.
        scene.Press(50, 25);
        scene.MoveTo(300, 300);
        scene.Lift();
        Assert.Equal((1, SelectableState.Normal), (clicks, button.State));

        // The mouse jumps from one to the other and presses within a frame.
        var other = scene.Add<Image>("other", 200, 0, 100, 50).SceneObject.AddComponent<Button>();
        scene.MoveTo(50, 25);
        // Both events wait in the queue for one step. The press must go to the element under the
        // new position, and the first button must lose its hover in that same frame.
        InputQueue.Push(InputEvent.MouseMove(new Vector2(250, 25)));
        InputQueue.Push(InputEvent.MouseDown());
        scene.Step();
        Assert.Equal((SelectableState.Normal, SelectableState.Pressed), (button.State, other.State));
        scene.Lift();
        Assert.Equal(SelectableState.Hovered, other.State);

        // A group on the canvas reaches the controls below it, and the state changes without a
        // step. The click that follows leaves the counter at 1.
        scene.Canvas.SceneObject.AddComponent<CanvasGroup>().Interactable = false;
        Assert.Equal(SelectableState.Disabled, button.State);
        scene.Click(50, 25);
        Assert.Equal(1, clicks);
    }

    /// <summary>Whoever plays by mouse only never asks where the keys would go on.</summary>
    [Fact]
    public void A_page_that_is_gone_stays_in_no_memory_though_something_was_pressed_there()
    {
        var page = Press();
        // The second page takes the place of the first wherever only the latest press is
        // remembered. The check is for the first page alone, since the latest one may still be
        // held.
        Press();
        scene.Step(3);
        GC.Collect();
        Assert.False(page.IsAlive);

        // On its own, so that nothing here holds the page.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference Press()
        {
            var canvas = scene.Add<Canvas>("page", 0, 0, 1000, 800);
            scene.Add<Image>("button", 0, 0, 100, 50, canvas.SceneObject).SceneObject.AddComponent<Button>();
            scene.Click(50, 25);
            EngineObject.DestroyNow(canvas.SceneObject);
            scene.Step();
            // A weak reference doesn't keep its target alive, so the page can be collected as soon
            // as the engine lets go of it.
            return new WeakReference(canvas);
        }
    }

    [Fact]
    public void A_button_that_shrinks_under_the_finger_is_clicked_at_its_rim()
    {
        var button = scene.Add<Image>("button", 100, 100, 100, 50).SceneObject.AddComponent<Button>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        // 199 is within 100 to 200 when pressed, but at the rim that the smaller scale takes away
        // before the release. The click still counts, as it goes by what was pressed. 201 misses
        // the button even at full size.
        Click(199);
        Assert.Equal(1, clicks);
        Click(201);
        Assert.Equal(1, clicks);

        void Click(float x)
        {
            // The scale is set back first, since the previous call left the button small.
            button.Transform.LocalScale = Vector3.One;
            scene.Press(x, 125);
            button.Transform.LocalScale = new Vector3(0.9f);
            scene.Lift();
        }
    }

    [Fact]
    public void A_pressed_button_shrinks_towards_its_middle_wherever_it_is_held()
    {
        var button = scene.Add<Image>("button", 100, 100, 100, 50).SceneObject.AddComponent<Button>();
        var area = (RectTransform)button.Transform;
        // The field isn't public, so it is set by its name. If it is renamed, GetField returns
        // null and the test ends with an exception here.
        typeof(StateLook).GetField("pressedScale", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(button.SceneObject.AddComponent<StateLook>(), 0.9f);
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        scene.Press(101, 101);
        // A tenth of 100 x 50 is 10 x 5, and half of it goes on each side: 5 and 2.5. The press
        // near the corner must not pull the button there.
        Assert.Equal(new Rect(105, 102.5f, 90, 45), area.ScreenRect);

        // Whoever lays it out anew meanwhile means the place that it has afterwards.
        area.LocalPosition += new Vector3(10, 0, 0);
        scene.MoveTo(111, 101);
        scene.Lift();
        scene.Step(20);
        // The button ends at 110 and not at 100: growing back must undo only the shift that the
        // shrinking made, and keep the 10 that were added while it was held.
        Assert.Equal((1, new Rect(110, 100, 100, 50)), (clicks, area.ScreenRect));
    }

    [Fact]
    public void The_second_half_of_a_double_click_presses_nothing_new()
    {
        var (repairs, payments) = (0, 0);
        var repair = scene.Add<Image>("repair", 0, 0, 100, 50).SceneObject;
        var hurry = scene.Add<Image>("hurry", 0, 0, 100, 50).SceneObject;
        hurry.SetActive(false);
        repair.AddComponent<Button>().Clicked.Add(() =>
        {
            repairs++;
            repair.SetActive(false);
            hurry.SetActive(true);
        });
        hurry.AddComponent<Button>().Clicked.Add(() => payments++);

        scene.Click(50, 25);
        // "hurry" now lies exactly where "repair" was pressed. Neither this click nor the next, 2
        // units beside it, may reach it.
        scene.Click(50, 25);
        scene.Click(52, 25);
        Assert.Equal((1, 0), (repairs, payments));

        // Whoever goes on after a moment, or elsewhere, means it.
        scene.Step(20);
        scene.Click(50, 25);
        Assert.Equal(1, payments);
        // No waiting is needed this time, because "hurry" was already there for the click before.
        // The delay protects from what has just appeared, not from quick clicks as such.
        scene.Click(50, 25);
        Assert.Equal(2, payments);
    }

    /// <summary>Each picture takes a quarter of a second, and the hand is faster than the next one.</summary>
    [Fact]
    public void A_double_click_presses_nothing_new_on_a_slow_machine_either()
    {
        var openings = 0;
        var close = scene.Add<Image>("close", 0, 0, 100, 50).SceneObject;
        var shop = scene.Add<Image>("shop", 0, 0, 100, 50).SceneObject;
        shop.SetActive(false);
        close.AddComponent<Button>().Clicked.Add(() =>
        {
            close.SetActive(false);
            shop.SetActive(true);
        });
        shop.AddComponent<Button>().Clicked.Add(() => openings++);
        for (var half = 0; half < 2; half++)
        {
            // The two presses lie at least half a second apart here, though only a few pictures
            // were shown in between. A limit that counted short times alone would let the second
            // one through.
            scene.MoveTo(50, 25);
            InputQueue.Push(InputEvent.MouseDown());
            scene.Step(seconds: 0.25f);
            InputQueue.Push(InputEvent.MouseUp());
            scene.Step(seconds: 0.25f);
        }

        // The closed first button shows that the first click did arrive, so the 0 isn't just due
        // to lost input.
        Assert.Equal((false, 0), (close.ActiveSelf, openings));
    }

    [Fact]
    public void What_fades_out_keeps_clicks_from_what_lies_behind_it_and_answers_none()
    {
        var (answers, orders, taps) = (0, 0, 0);
        scene.Add<Image>("order", 0, 0, 100, 50).SceneObject.AddComponent<Button>().Clicked.Add(() => orders++);
        var dialog = scene.Add<Image>("dialog", 0, 0, 200, 50).SceneObject;
        var group = dialog.AddComponent<CanvasGroup>();
        scene.Add<Image>("answer", 0, 0, 100, 50, dialog).SceneObject.AddComponent<Button>().Clicked.Add(() =>
        {
            answers++;
            // From here on the dialog is on its way out: it takes no second answer, but still
            // covers the order button behind it, even 20 frames later.
            group.Leaves = true;
        });
        var tap = new TapRecognizer();
        // A tap is for the scene only if no element lies under it and the event system hasn't
        // claimed the touch. The second condition matters once the canvas is hidden, when there is
        // nothing left to hit.
        tap.AddValidator(touch => scene.Events.Raycast(touch.Position) is null && !scene.Events.Owns(touch));
        tap.Recognized += _ => taps++;
        Gestures.Add(tap);

        scene.Click(50, 25);
        scene.Click(50, 25);
        scene.Step(20);
        scene.Click(50, 25);
        Assert.Equal((1, 0), (answers, orders));

        // Gone at once, it leaves only the scene there, which isn't meant either, however often an impatient hand goes on.
        (group.Leaves, group.Alpha) = (false, 1);
        scene.Step(20);
        scene.Click(50, 25);
        scene.Canvas.SceneObject.SetActive(false);
        for (var press = 0; press < 5; press++)
        {
            // Presses 20 frames apart are kept from the scene all five times, so each of them must
            // prolong the wait. Only the longer pause after the loop lets a tap through.
            scene.Click(50, 25);
            scene.Step(20);
        }

        Assert.Equal((2, 0), (answers, taps));
        scene.Step(40);
        scene.Click(50, 25);
        Assert.Equal(1, taps);

        // Whoever presses slowly means the scene, and isn't kept from it by trying again.
        scene.Canvas.SceneObject.SetActive(true);
        (group.Leaves, group.Alpha) = (false, 1);
        scene.Step(20);
        scene.Click(50, 25);
        scene.Canvas.SceneObject.SetActive(false);
        for (var press = 0; press < 3; press++)
        {
            // With 33 frames before each press the count goes from 1 to 3: one of the three is
            // still swallowed, and two arrive. Trying again at this pace doesn't prolong the wait.
            scene.Step(33);
            scene.Click(50, 25);
        }

        Assert.Equal((3, 3), (answers, taps));
        // The list of gestures is static, so the recognizer would otherwise go on receiving
        // touches in later tests.
        Gestures.Remove(tap);
    }

    [Fact]
    public void A_drop_comes_before_the_end_of_the_drag()
    {
        var item = scene.Add<Image>("item", 0, 0, 50, 50).SceneObject.AddComponent<Witness>();
        item.SceneObject.AddComponent<Dragged>();
        scene.Add<Image>("slot", 200, 0, 50, 50).SceneObject.AddComponent<Slot>();

        scene.Press(10, 10);
        // A move of 3 is too short to begin a drag, so only the press and the preparation are
        // reported. Take empties the list, and the next check starts with the drag.
        scene.MoveTo(13, 10);
        Assert.Equal("down prepare", Witness.Take());
        scene.MoveTo(30, 10);
        scene.MoveTo(220, 10);
        scene.Lift();
        // "up" may come right after "begin" or only at the release; Replace turns the first order
        // into the second, so both pass. "drop" must come before "end" either way, and no click
        // follows a drag.
        Assert.Equal("begin drag drag up drop end", Witness.Take().Replace("begin up drag drag", "begin drag drag up"));

        // An object that can be dragged can still be clicked when the pointer doesn't move.
        scene.Click(10, 10);
        Assert.Equal("down prepare up click", Witness.Take());
    }

    [Fact]
    public void Keys_lead_from_control_to_control_but_not_below_a_dialog()
    {
        Button NewButton(string name, float x, float y, SceneObject? parent = null) =>
            scene.Add<Image>(name, x, y, 80, 40, parent).SceneObject.AddComponent<Button>();
        NewButton("a", 0, 100);
        var b = NewButton("b", 100, 100);
        var c = NewButton("c", 100, 0);
        var pressed = "";
        c.Clicked.Add(() => pressed += "c");

        // Nothing is selected at first, so Tab goes to "a", and the arrow then leads to "b" at its
        // right. Heights count upwards, which is why "c" at 0 is below "b" at 100.
        scene.Tap(Key.Tab);
        scene.Tap(Key.RightArrow);
        Assert.Equal(("b", SelectableState.Selected), (scene.Events.Selected!.Name, b.State));
        scene.Tap(Key.DownArrow);
        scene.Tap(Key.Enter);
        Assert.Equal("c", pressed);

        NewButton("aside", 500, 600).Select();
        NewButton("first row", 700, 500);
        NewButton("last row", 700, 400);
        // Nothing lies straight below "aside". Both rows are equally far to the side, so the
        // higher one, 100 below instead of 200, is taken.
        scene.Tap(Key.DownArrow);
        Assert.Equal("first row", scene.Events.Selected!.Name);

        scene.Add<Image>("card", 0, 200, 200, 300).SceneObject.AddComponent<Button>().Select();
        scene.Add<Image>("next card", 210, 200, 200, 300).SceneObject.AddComponent<Button>();
        NewButton("tab above them", 180, 510);
        // The tab's middle, at 220, is nearer sideways than that of the next card at 310, but it
        // lies above both cards. What stands level with the control has to win.
        scene.Tap(Key.RightArrow);
        Assert.Equal("next card", scene.Events.Selected!.Name);
        c.Select();

        var dialog = scene.Add<Image>("dialog", 0, 0, 1000, 800);
        NewButton("ok", 500, 500, dialog.SceneObject);
        // "c" is still selected but covered by the dialog, so Enter must not press it. The text
        // stays at a single "c".
        scene.Tap(Key.Enter);
        Assert.Equal("c", pressed);
        scene.Tap(Key.Tab);
        Assert.Equal("ok", scene.Events.Selected!.Name);
        // "ok" is the only control that isn't covered, so going back leads to it again.
        scene.Tap(Key.Tab, Key.LeftShift);
        Assert.Equal("ok", scene.Events.Selected!.Name);
    }

    [Fact]
    public void What_takes_the_place_of_a_control_gets_its_focus_but_not_a_hasty_second_press()
    {
        scene.Add<Image>("first", 0, 300, 100, 50).SceneObject.AddComponent<Button>();
        var (repair, hurry) = (scene.Add<Image>("repair", 0, 0, 100, 50).SceneObject, scene.Add<Image>("hurry", 0, 0, 100, 50).SceneObject);
        hurry.SetActive(false);
        repair.AddComponent<Button>().Clicked.Add(() =>
        {
            repair.SetActive(false);
            hurry.SetActive(true);
        });
        var payments = 0;
        hurry.AddComponent<Button>().Clicked.Add(() => payments++);

        // The first Tab selects "first" and the second one "repair"; "hurry" is hidden and takes
        // no part.
        scene.Tap(Key.Tab);
        scene.Tap(Key.Tab);
        scene.Step(20);
        scene.Tap(Key.Enter);
        // The selected control hid itself, so for the moment nothing has the focus. It goes to the
        // control in the same place only some frames later.
        Assert.Null(scene.Events.Selected);
        scene.Step(15);
        Assert.Equal("hurry", scene.Events.Selected!.Name);
        // Having the focus isn't enough yet: 15 frames after the change Enter is still taken for
        // the second half of a double press. After 30 more it counts.
        scene.Tap(Key.Enter);
        Assert.Equal(0, payments);
        scene.Step(30);
        scene.Tap(Key.Enter);
        Assert.Equal(1, payments);
    }

    [Fact]
    public void The_focus_goes_with_what_its_row_is_about_and_stays_where_that_is_gone()
    {
        // Rows is itself a StandardInputModule, so the one already there is looked up and switched
        // off before Rows is added. Otherwise the search could find the new one, or both would
        // handle the same keys.
        scene.Events.GetComponent<StandardInputModule>()!.Enabled = false;
        var rows = scene.Events.SceneObject.AddComponent<Rows>();
        scene.Add<Image>("upper", 0, 300, 100, 50).SceneObject.AddComponent<Button>();
        scene.Add<Image>("lower", 0, 100, 100, 50).SceneObject.AddComponent<Button>();
        (rows.About["upper"], rows.About["lower"]) = ("gas", "ore");
        // The first frame comes after both names are entered, because RowOf throws for a control
        // that isn't in About.
        scene.Step();
        scene.Tap(Key.Tab);
        scene.Tap(Key.DownArrow);
        scene.Step(10);
        Assert.Equal("lower", scene.Events.Selected!.Name);

        (rows.About["upper"], rows.About["lower"]) = ("ore", "gas");
        // "ore" has moved to the upper row, and the focus moves with it. When "ore" is replaced by
        // "ice" and is nowhere to be found, the focus stays on the control that has it.
        scene.Step(10);
        Assert.Equal("upper", scene.Events.Selected!.Name);
        rows.About["upper"] = "ice";
        scene.Step(10);
        Assert.Equal("upper", scene.Events.Selected!.Name);
    }

    [Fact]
    public void A_double_click_switches_once()
    {
        var toggle = scene.Add<Image>("toggle", 0, 0, 40, 40).SceneObject.AddComponent<Toggle>();
        scene.Click(20, 20);
        // Without protection the second click would switch the toggle off again. After 30 frames a
        // click is a new one and does so.
        scene.Click(20, 20);
        Assert.True(toggle.IsOn);
        scene.Step(30);
        scene.Click(20, 20);
        Assert.False(toggle.IsOn);
    }

    [Fact]
    public void A_toggle_group_keeps_one_and_a_slider_stays_in_its_range()
    {
        var group = scene.Canvas.SceneObject.AddComponent<ToggleGroup>();
        var told = new List<string>();
        var toggles = Enumerable.Range(0, 3).Select(i =>
        {
            var toggle = scene.Add<Image>($"toggle{i}", i * 50, 0, 40, 40).SceneObject.AddComponent<Toggle>();
            toggle.Group = group;
            toggle.Changed.Add(on => told.Add($"{i}{(on ? '+' : '-')}"));
            // ToArray makes all three toggles now, so they are in the group before the first one
            // is switched on.
            return toggle;
        }).ToArray();
        toggles[0].IsOn = true;
        toggles[0].IsOn = true;
        scene.Click(70, 20);
        scene.Click(70, 20);
        // Setting the same value twice tells nothing. Switching on the second toggle first tells
        // that the old one is off, then that the new one is on; clicking it again doesn't leave
        // the group without a choice.
        Assert.Equal(["0+", "0-", "1+"], told);

        var slider = scene.Add<Image>("slider", 0, 100, 200, 20).SceneObject.AddComponent<Slider>();
        (slider.Max, slider.WholeNumbers) = (10, true);
        var values = new List<float>();
        slider.Changed.Add(values.Add);
        scene.Press(100, 110);
        scene.MoveTo(150, 110);
        // This move waits in the queue until the release, and must still count: 900 is far beyond
        // the slider's end and gives the maximum.
        InputQueue.Push(InputEvent.MouseMove(new Vector2(900, 110)));
        scene.Lift();
        slider.Max = 4;
        // On a width of 200 with a maximum of 10, 100 gives 5 and 150 gives 7.5, rounded to 8.
        // Lowering the maximum to 4 pulls the value down, and that is told like any other change.
        Assert.Equal([5, 8, 10, 4], values);
    }

    /// <summary>
    /// Names of the elements hit at a point, front-most first; an empty text if there are none.
    /// </summary>
    private string Under(float x, float y)
    {
        var hits = new List<UiHit>();
        scene.Events.RaycastAll(new Vector2(x, y), hits);
        return string.Join(' ', hits.Select(static h => h.Object.Name));
    }

    private class Witness : Behaviour, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler
    {
        /// <summary>
        /// Static, so that components on different objects write into one list and their order can
        /// be compared.
        /// </summary>
        private static readonly List<string> Seen = [];

        /// <summary>
        /// Returns what was noted since the last call and clears it, so each check sees only its
        /// own part.
        /// </summary>
        public static string Take()
        {
            var all = string.Join(' ', Seen);
            Seen.Clear();
            return all;
        }

        public static void Note(string word) => Seen.Add(word);

        public void OnPointerDown(PointerEvent e) => Note("down");

        public void OnPointerUp(PointerEvent e) => Note("up");

        public void OnPointerClick(PointerEvent e) => Note("click");
    }

    private sealed class Dragged : Behaviour, IInitializeDragHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
    {
        public void OnInitializeDrag(PointerEvent e) => Witness.Note("prepare");

        public void OnBeginDrag(PointerEvent e) => Witness.Note("begin");

        public void OnDrag(PointerEvent e) => Witness.Note("drag");

        public void OnEndDrag(PointerEvent e) => Witness.Note("end");
    }

    private sealed class Slot : Behaviour, IDropHandler
    {
        public void OnDrop(PointerEvent e) => Witness.Note("drop");
    }

    /// <summary>Each control is a row of its own.</summary>
    private sealed class Rows : StandardInputModule
    {
        public Dictionary<string, string> About { get; } = [];

        /// <summary>
        /// The row is the control itself, and what it is about is looked up by name at each call,
        /// so a change in About takes effect without telling anyone. A name without an entry
        /// throws.
        /// </summary>
        public override (Transform Row, object About)? RowOf(Selectable control) => (control.Transform, About[control.Name]);
    }
}
