using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>
/// The fingers on the screen. The left mouse button is finger 0; with Alt held it is joined by a second one that mirrors it
/// around the middle of the screen. The wheel makes a pair that moves apart or together.
/// </summary>
public static class Touches
{
    /// <summary>How much a notch of the wheel moves its two fingers apart.</summary>
    public const float WheelSpread = 1.18f;

    private const int MouseFinger = 0;
    private const int MirrorFinger = 1;
    private const int WheelFinger = 2;
    private const double MultiTapTime = 0.5;
    private const float MultiTapDistance = 0.5f;

    /// <summary>Frames that a notch of the wheel takes.</summary>
    private const int WheelFrames = 4;

    private static readonly List<Touch> Active = [];
    private static (double Time, Vector2 Position, int Count) lastTap;
    private static Vector2 wheelCenter;
    private static float wheelDistance, wheelTarget;
    private static int wheelFrames;

    /// <summary>The touches in the order in which they came; one that ended is there for one more frame.</summary>
    public static IReadOnlyList<Touch> All => Active;

    public static int Count => Active.Count;

    /// <summary>Centimetres to pixels of the screen.</summary>
    public static float PixelsPerCm => Screen.Dpi / 2.54f;

    public static Touch? Find(int id)
    {
        foreach (var touch in Active)
        {
            if (touch.Id == id)
            {
                return touch;
            }
        }

        return null;
    }

    /// <summary>Zooms the scene at a point by notches of the wheel.</summary>
    public static void Pinch(Vector2 center, float notches)
    {
        if (wheelFrames == 0)
        {
            wheelCenter = center;
            wheelDistance = wheelTarget = Screen.Height * 0.1f;
        }

        wheelTarget *= MathF.Pow(WheelSpread, notches);
        wheelFrames = WheelFrames;
    }

    internal static void BeginFrame()
    {
        for (var i = Active.Count - 1; i >= 0; i--)
        {
            if (Active[i].HasEnded)
            {
                Active.RemoveAt(i);
                continue;
            }

            Active[i].PreviousPosition = Active[i].Position;
            Active[i].Phase = TouchPhase.Stationary;
        }
    }

    internal static bool Take(in InputEvent e)
    {
        var touch = Find(e.Code);
        switch (e.Kind)
        {
            case InputKind.TouchDown when touch is { HasEnded: true }:
            case InputKind.TouchUp or InputKind.TouchCancel when touch is { Phase: TouchPhase.Began }:
                return false;
            case InputKind.TouchDown when touch is null:
                Begin(e.Code, e.Point);
                break;
            case InputKind.TouchMove:
                touch?.Move(e.Point);
                break;
            case InputKind.TouchUp:
                End(touch, TouchPhase.Ended);
                break;
            case InputKind.TouchCancel:
                End(touch, TouchPhase.Cancelled);
                break;
        }

        return true;
    }

    /// <summary>Lets the mouse and the wheel move their fingers.</summary>
    internal static void Settle()
    {
        var mirrored = Screen.Size - Mouse.Position;
        if (Mouse.WentDown(MouseButton.Left) && Find(MouseFinger) is null)
        {
            Begin(MouseFinger, Mouse.Position);
            if (Keyboard.Alt && Find(MirrorFinger) is null)
            {
                Begin(MirrorFinger, mirrored);
            }
        }
        else if (Mouse.IsDown(MouseButton.Left))
        {
            Find(MouseFinger)?.Move(Mouse.Position);
            Find(MirrorFinger)?.Move(mirrored);
        }
        else if (Mouse.WentUp(MouseButton.Left))
        {
            Find(MouseFinger)?.Move(Mouse.Position);
            Find(MirrorFinger)?.Move(mirrored);
            End(Find(MouseFinger), TouchPhase.Ended);
            End(Find(MirrorFinger), TouchPhase.Ended);
        }

        StepWheel();
    }

    internal static void PushReleases()
    {
        foreach (var touch in Active)
        {
            InputQueue.Push(InputEvent.TouchCancel(touch.Id));
        }

        wheelFrames = 0;
    }

    internal static void Clear()
    {
        Active.Clear();
        lastTap = default;
        wheelFrames = 0;
    }

    private static void Begin(int id, Vector2 at)
    {
        var again = Clock.UnscaledTime - lastTap.Time < MultiTapTime
            && Vector2.Distance(at, lastTap.Position) < MultiTapDistance * PixelsPerCm;
        lastTap = (Clock.UnscaledTime, at, again ? lastTap.Count + 1 : 1);
        Active.Add(new Touch(id, at, indirect: false, lastTap.Count));
    }

    private static void End(Touch? touch, TouchPhase phase)
    {
        if (touch is { HasEnded: false })
        {
            touch.Phase = phase;
        }
    }

    private static void StepWheel()
    {
        if (wheelFrames == 0)
        {
            return;
        }

        var (left, right) = (Find(WheelFinger), Find(WheelFinger + 1));
        if (left is null || right is null)
        {
            var half = new Vector2(wheelDistance / 2, 0);
            Active.Add(new Touch(WheelFinger, wheelCenter - half, indirect: true, taps: 0));
            Active.Add(new Touch(WheelFinger + 1, wheelCenter + half, indirect: true, taps: 0));
            return;
        }

        if (--wheelFrames == 0)
        {
            End(left, TouchPhase.Ended);
            End(right, TouchPhase.Ended);
            return;
        }

        wheelDistance += (wheelTarget - wheelDistance) / wheelFrames;
        left.Move(wheelCenter - new Vector2(wheelDistance / 2, 0));
        right.Move(wheelCenter + new Vector2(wheelDistance / 2, 0));
    }
}
