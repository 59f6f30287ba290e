using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>A finger on the screen, from its first frame to its last.</summary>
public sealed class Touch
{
    internal Touch(int id, Vector2 position, bool indirect, int taps)
    {
        (Id, IsIndirect, TapCount) = (id, indirect, taps);
        (StartPosition, PreviousPosition, Position) = (position, position, position);
        StartTime = Clock.UnscaledTime;
    }

    /// <summary>0 is also the left mouse button.</summary>
    public int Id { get; }

    public TouchPhase Phase { get; internal set; }

    public Vector2 Position { get; internal set; }

    public Vector2 PreviousPosition { get; internal set; }

    public Vector2 StartPosition { get; }

    public Vector2 Delta => Position - PreviousPosition;

    /// <summary>1 for a first tap, 2 when it quickly follows another one at the same place, and so on.</summary>
    public int TapCount { get; }

    /// <summary>Made from the wheel: it zooms the scene but never presses or taps anything.</summary>
    public bool IsIndirect { get; }

    /// <summary>In unscaled seconds.</summary>
    public double StartTime { get; }

    public bool HasEnded => Phase is TouchPhase.Ended or TouchPhase.Cancelled;

    internal void Move(Vector2 to)
    {
        if (to != Position)
        {
            Position = to;
            Phase = Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved;
        }
    }
}
