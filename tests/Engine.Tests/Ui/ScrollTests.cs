/*
 * Puts a ScrollView through whole frames with mouse, wheel and code, and checks where its content
 * comes to rest. The constructor builds a new window and list for each test, and the tests act
 * through the scene, whose input helpers step the loop themselves. The content can travel 1000 -
 * 200 = 800 units: AnchoredPosition.Y runs from 0 at the top to 800 at the end, while
 * VerticalPosition runs the other way, from 1 to 0.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Engine.Tests.Ui;

/// <summary>A list of 1000 units in a window of 200 by 200.</summary>
[Collection("engine")]
public sealed class ScrollTests : IDisposable
{
    private readonly UiScene scene = new();
    private readonly ScrollView view;
    private readonly List<float> told = [];

    public ScrollTests()
    {
        view = scene.Add<Image>("view", 100, 100, 200, 200).SceneObject.AddComponent<ScrollView>();
        view.SceneObject.AddComponent<RectMask>();
        view.Content = scene.Add<Column>("content", 0, 0, 200, 1000, view.SceneObject).UiTransform!;
        // With pivot and anchors at the upper left corner, a Y of 0 puts the top of the list at
        // the top of the window.
        view.Content.Pivot = view.Content.AnchorMin = view.Content.AnchorMax = new Vector2(0, 1);
        view.Content.AnchoredPosition = Vector2.Zero;
        view.Changed.Add(at => told.Add(at.Y));
        scene.Step();
        // Whatever the first layout reported is dropped, so that the tests count only what they
        // cause.
        told.Clear();
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Tells_when_code_moves_or_resizes_the_content_and_is_quiet_otherwise()
    {
        scene.Step(3);
        Assert.Empty(told);
        view.Content!.AnchoredPosition = new Vector2(0, 400);
        scene.Step(2);
        // 400 of 800 units is 0.5, told once although two frames have passed.
        Assert.Equal([0.5f], told);
        view.VerticalPosition = 0;
        scene.Step(2);
        Assert.Equal(800, view.Content.AnchoredPosition.Y, 2);
        Assert.Equal([0.5f, 0], told);
    }

    [Fact]
    public void A_bar_is_there_while_there_is_more_than_fits()
    {
        var bar = view.VerticalBar = scene.Add<Image>("bar", 300, 100, 8, 200).SceneObject.AddComponent<Scrollbar>();
        // 200 fits exactly and 201 doesn't. The heights alternate, so the bar has to come back
        // after it was switched off.
        foreach (var (height, isNeeded) in new[] { (150f, false), (201, true), (200, false), (900, true) })
        {
            view.Content!.SizeDelta = new Vector2(200, height);
            scene.Step();
            Assert.Equal(isNeeded, bar.SceneObject.ActiveSelf);
        }
    }

    [Fact]
    public void Follows_the_finger_glides_on_and_springs_back()
    {
        scene.Press(200, 150);
        for (var y = 160; y <= 220; y += 20)
        {
            scene.MoveTo(200, y);
        }

        // The finger has gone 70 units up. The range lets a drag lose a little before it takes
        // hold.
        Assert.InRange(view.Content!.AnchoredPosition.Y, 59, 71);
        scene.Lift();
        var lifted = view.Content.AnchoredPosition.Y;
        scene.Step(10);
        Assert.True(view.Content.AnchoredPosition.Y > lifted + 10);

        view.VerticalPosition = 1;
        scene.Press(200, 250);
        scene.MoveTo(200, 200);
        scene.MoveTo(200, 150);
        // The finger pulled 100 units past the top, but the content may give way by only 20 to 60.
        Assert.InRange(view.Content.AnchoredPosition.Y, -60, -20);
        scene.Lift();
        scene.Step(100);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        Assert.Equal(Vector2.Zero, view.Velocity);
    }

    [Fact]
    public void A_finger_keeps_hold_of_what_moves_below_it()
    {
        scene.Press(200, 150);
        scene.MoveTo(200, 170);
        var before = view.Content!.AnchoredPosition.Y;
        view.Follow(new Vector2(0, 300));
        scene.MoveTo(200, 180);
        Assert.Equal(before + 310, view.Content.AnchoredPosition.Y, 1);
        // Ten units in a frame of 0.02 seconds make a speed of 500. Had the jump of 300 been
        // counted as the finger's, it would be 15500.
        Assert.InRange(view.Velocity.Y, 0, 1000);
    }

    [Fact]
    public void The_wheel_scrolls_a_list_but_zooms_the_scene_beside_it()
    {
        var zoom = 0f;
        var pinch = new PinchRecognizer();
        pinch.Recognized += p => zoom += p.ScaleDelta;
        var taps = 0;
        var tap = new TapRecognizer();
        tap.Recognized += _ => taps++;
        Gestures.Add(pinch);
        Gestures.Add(tap);

        scene.MoveTo(200, 200);
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, -2)));
        scene.Step(60);
        // Two notches of 90 units each; 60 frames leave time for the movement to run out.
        Assert.Equal(180, view.Content!.AnchoredPosition.Y, 1);
        Assert.Equal(0, zoom);

        scene.MoveTo(700, 700);
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, 1)));
        scene.Step(10);
        Assert.Equal(0.18f, zoom, 3);
        Assert.Equal((0, 0), (taps, Touches.Count));
    }

    [Fact]
    public void A_row_of_cards_in_a_list_moves_sideways_and_leaves_the_rest_to_the_list()
    {
        var cards = scene.Add<Image>("cards", 0, 700, 200, 100, view.Content!.SceneObject).SceneObject.AddComponent<ScrollView>();
        (cards.Horizontal, cards.Vertical) = (true, false);
        cards.Content = scene.Add<Image>("wide", 0, 0, 600, 100, cards.SceneObject).UiTransform;
        view.Content.GetComponent<Column>()!.Enabled = false;
        // The column is off, or it could lay the row out anew. The content reaches from 300 down
        // to -700, so 850 above its bottom puts the row at 150 to 250, under the finger at 220.
        cards.UiTransform!.AnchoredPosition = new Vector2(0, 850);
        scene.Step();

        Drag(-60, 0);
        Assert.True(cards.Content!.AnchoredPosition.X < -20);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        Drag(0, 60);
        Assert.True(view.Content.AnchoredPosition.Y > 20);
        view.VerticalPosition = 1;
        // Speed left from the drag would add to the 90 units of the one notch.
        view.Velocity = Vector2.Zero;
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, -1)));
        scene.Step(60);
        Assert.Equal(90, view.Content.AnchoredPosition.Y, 1);

        void Drag(float x, float y)
        {
            scene.Press(200, 220);
            scene.MoveTo(200 + x / 2, 220 + y / 2);
            scene.MoveTo(200 + x, 220 + y);
            scene.Lift();
            // A wheel event carries no place. Without this move the pointer would stay at 280,
            // above the row, and the wheel would no longer test the row.
            scene.MoveTo(200, 220);
        }
    }

    [Fact]
    public void A_clamped_list_stops_at_its_ends_and_a_short_one_stays()
    {
        view.Movement = ScrollMovement.Clamped;
        // This speed means 2000 units in one frame, far past the end at 800.
        view.Velocity = new Vector2(0, 100000);
        scene.Step(5);
        Assert.Equal(800, view.Content!.AnchoredPosition.Y, 1);

        view.Content.SizeDelta = new Vector2(200, 50);
        scene.Step(2);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        view.VerticalPosition = 0.3f;
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
    }
}
