using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>A quick straight movement of one finger, recognised as soon as it is long enough.</summary>
/// <param name="minDistance">In centimetres.</param>
/// <param name="maxVariance">Centimetres by which it may leave the straight line.</param>
public sealed class SwipeRecognizer(
    SwipeDirection directions = SwipeDirection.All, float minDistance = 2, float maxVariance = 1.5f) : GestureRecognizer
{
    public event Action<SwipeRecognizer>? Recognized;

    /// <summary>Seconds that the swipe may take at most.</summary>
    public float TimeToSwipe { get; set; } = 0.5f;

    /// <summary>The way of the last swipe.</summary>
    public SwipeDirection Direction { get; private set; }

    /// <summary>Centimetres a second, from the start of the last touch; 0 as long as it rests.</summary>
    public float Velocity { get; private set; }

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        if (State != GestureState.Possible || touches[0].IsIndirect)
        {
            return false;
        }

        Tracked.Add(touches[0]);
        Velocity = 0;
        State = GestureState.Began;
        return true;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        var touch = touches[0];
        var way = (touch.Position - touch.StartPosition) / Touches.PixelsPerCm;
        var seconds = (float)(Clock.UnscaledTime - touch.StartTime);
        Velocity = way.Length() / Math.Max(seconds, 0.001f);
        var isHorizontal = Math.Abs(way.X) >= Math.Abs(way.Y);
        var (along, across) = isHorizontal ? (way.X, way.Y) : (way.Y, way.X);
        if (seconds > TimeToSwipe || Math.Abs(across) > maxVariance)
        {
            State = GestureState.FailedOrEnded;
            return;
        }

        var direction = (isHorizontal, along > 0) switch
        {
            (true, true) => SwipeDirection.Right,
            (true, false) => SwipeDirection.Left,
            (false, true) => SwipeDirection.Up,
            _ => SwipeDirection.Down,
        };
        if (Math.Abs(along) >= minDistance && directions.HasFlag(direction))
        {
            Direction = direction;
            State = GestureState.Recognized;
        }
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches) => State = GestureState.FailedOrEnded;

    protected override void RaiseRecognized() => Recognized?.Raise(this);
}
