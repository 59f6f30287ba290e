using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>What a finger or the mouse does, from its first contact to its last. Each pointer keeps one.</summary>
public sealed class PointerEvent : UiEvent
{
    /// <summary>The finger, or a negative number for the mouse without its left button.</summary>
    public int PointerId { get; init; }

    public MouseButton Button { get; set; }

    /// <summary>In pixels of the screen.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Notches of the wheel.</summary>
    public Vector2 Scroll { get; set; }

    /// <summary>The front-most element under the pointer now.</summary>
    public UiHit? Hit { get; set; }

    public UiHit? PressHit { get; set; }

    /// <summary>The innermost object that the pointer is on.</summary>
    public SceneObject? Entered { get; set; }

    /// <summary>All objects that were told that the pointer came, the innermost first.</summary>
    public List<SceneObject> Hovered { get; } = [];

    /// <summary>The object that took the press.</summary>
    public SceneObject? Pressed { get; set; }

    public SceneObject? LastPressed { get; set; }

    public SceneObject? Dragged { get; set; }

    public bool IsDragging { get; set; }

    public bool UseDragThreshold { get; set; }

    /// <summary>Whether lifting the pointer still counts as a click. A component may take that away.</summary>
    public bool EligibleForClick { get; set; }

    public int ClickCount { get; set; }

    /// <summary>In unscaled seconds.</summary>
    public double ClickTime { get; set; }

    /// <summary>The frame in which that was.</summary>
    public int ClickFrame { get; set; }
}
