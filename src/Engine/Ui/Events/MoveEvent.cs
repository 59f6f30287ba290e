using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>The player moves the selection by keys.</summary>
public sealed class MoveEvent : UiEvent
{
    public Vector2 Vector { get; private set; }

    public MoveDirection Direction { get; private set; }

    /// <summary>Movements inside the dead zone have no direction.</summary>
    public void Set(Vector2 vector, float deadZone)
    {
        Reset();
        Vector = vector;
        Direction = vector.LengthSquared() < deadZone * deadZone ? MoveDirection.None
            : Math.Abs(vector.X) > Math.Abs(vector.Y) ? vector.X > 0 ? MoveDirection.Right : MoveDirection.Left
            : vector.Y > 0 ? MoveDirection.Up : MoveDirection.Down;
    }
}
