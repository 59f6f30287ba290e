using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Orvex.Engine.Tests.Input;

/// <summary>A centimetre has 100 pixels and a frame takes 0.1 seconds here.</summary>
[Collection("engine")]
public sealed class GestureTests : IDisposable
{
    private readonly List<string> seen = [];

    public GestureTests()
    {
        Loop.Begin(new SteppedTime());
        Screen.Dpi = 254;
        var tap = new TapRecognizer(0.5f, 0.2f);
        tap.Recognized += t => seen.Add($"tap {At(t.StartPosition)}");
        var doubleTap = new TapRecognizer(0.5f, 0.2f) { TapsRequired = 2 };
        doubleTap.Recognized += _ => seen.Add("double");
        var press = new LongPressRecognizer(0.6f, 0.2f);
        press.Recognized += _ => seen.Add("press");
        press.Completed += _ => seen.Add("released");
        var pan = new PanRecognizer { MaxTouches = 1 };
        pan.Recognized += p => seen.Add($"pan {At(p.Translation)}");
        pan.Completed += _ => seen.Add("panned");
        var swipe = new SwipeRecognizer(SwipeDirection.Horizontal) { TimeToSwipe = 0.35f };
        swipe.Recognized += s => seen.Add($"swipe {s.Direction}");
        var pinch = new PinchRecognizer();
        pinch.Recognized += p => seen.Add(string.Create(CultureInfo.InvariantCulture, $"pinch {p.ScaleDelta:0.00}"));
        pinch.Completed += _ => seen.Add("pinched");
        foreach (GestureRecognizer one in new GestureRecognizer[] { tap, doubleTap, press, pan, swipe, pinch })
        {
            Gestures.Add(one);
        }
    }

    public void Dispose()
    {
        Loop.End();
        Screen.Dpi = 96;
    }

    /// <summary>Each word is a frame: a finger's place, + with it a second finger's, - for none.</summary>
    [Theory]
    [InlineData("300,300 - -", "tap 300,300")]
    [InlineData("300,300 - 305,300 -", "tap 300,300, tap 305,300, double")]
    [InlineData("300,300 - - - - 300,300 -", "tap 300,300, tap 300,300")]
    [InlineData("300,300 340,300 -", "")]
    [InlineData("300,300 300,300 300,300 300,300 300,300 300,300 300,300 300,300 -", "press, released")]
    [InlineData("300,300 320,300 360,300 380,300 -", "pan 60,0, pan 20,0, panned")]
    [InlineData("300,300 200,300 90,300 -", "pan -100,0, pan -110,0, swipe Left, panned")]
    [InlineData("300,300 300,400 300,510 -", "pan 0,100, pan 0,110, panned")]
    [InlineData("300,300 300,300 300,300 300,300 300,300 500,300 -", "pan 200,0, panned")]
    [InlineData("300,300+400,300 300,300+450,300 300,300+425,300 -", "pinch 0.50, pinch -0.25, pinched")]
    public void Recognises_what_the_fingers_do(string fingers, string expected)
    {
        var before = Array.Empty<Vector2>();
        foreach (var frame in fingers.Split(' '))
        {
            var now = frame == "-" ? [] : frame.Split('+').Select(Read).ToArray();
            for (var finger = 0; finger < Math.Max(before.Length, now.Length); finger++)
            {
                InputQueue.Push(finger >= now.Length ? InputEvent.TouchUp(finger)
                    : finger >= before.Length ? InputEvent.TouchDown(finger, now[finger])
                    : InputEvent.TouchMove(finger, now[finger]));
            }

            before = now;
            Loop.Step(0.1f);
        }

        Loop.Step(0.1f);
        Assert.Equal(expected, string.Join(", ", seen));
    }

    [Fact]
    public void Leaves_out_touches_that_a_validator_or_the_boundary_refuses_and_all_while_blocked()
    {
        var tap = new TapRecognizer { Boundary = new Rect(0, 0, 500, 1080) };
        var taps = 0;
        tap.Recognized += _ => taps++;
        tap.AddValidator(static touch => touch.Position.Y > 100);
        Gestures.Add(tap);
        Tap(300, 300);
        Assert.Equal(1, taps);
        Tap(600, 300);
        Tap(300, 50);
        Gestures.IsBlocked = true;
        Tap(300, 300);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void Who_hits_too_fast_is_not_followed_for_minutes()
    {
        for (var i = 0; i < 1000; i++)
        {
            InputQueue.Push(InputEvent.KeyDown(Key.A));
            InputQueue.Push(InputEvent.KeyUp(Key.A));
        }

        for (var frame = 0; frame < 30; frame++)
        {
            Loop.Step(0.03f);
        }

        Assert.True(InputQueue.IsEmpty);
        Assert.False(Keyboard.IsDown(Key.A));
    }

    [Fact]
    public void A_click_within_one_frame_is_not_lost()
    {
        InputQueue.Push(InputEvent.MouseMove(new Vector2(10, 10)));
        InputQueue.Push(InputEvent.MouseDown());
        InputQueue.Push(InputEvent.MouseUp());
        InputQueue.Push(InputEvent.MouseMove(new Vector2(500, 10)));
        Loop.Step(0.1f);
        Assert.True(Mouse.WentDown(MouseButton.Left));
        Assert.Equal((TouchPhase.Began, new Vector2(10, 10)), (Touches.All[0].Phase, Touches.All[0].Position));
        Loop.Step(0.1f);
        Assert.Equal((TouchPhase.Ended, new Vector2(10, 10)), (Touches.All[0].Phase, Touches.All[0].Position));
        Loop.Step(0.1f);
        Assert.Equal((0, 500), (Touches.Count, Mouse.Position.X));
    }

    private static void Tap(float x, float y)
    {
        InputQueue.Push(InputEvent.TouchDown(0, new Vector2(x, y)));
        InputQueue.Push(InputEvent.TouchUp(0));
        for (var i = 0; i < 4; i++)
        {
            Loop.Step(0.1f);
        }
    }

    private static string At(Vector2 v) => $"{v.X:0},{v.Y:0}";

    private static Vector2 Read(string point) => new(
        float.Parse(point.Split(',')[0], CultureInfo.InvariantCulture), float.Parse(point.Split(',')[1], CultureInfo.InvariantCulture));
}
