using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>The mouse of this frame. Its left button is also a touch.</summary>
public static class Mouse
{
    private static readonly bool[] Held = new bool[5];
    private static readonly List<MouseButton> Downs = [];
    private static readonly List<MouseButton> Ups = [];

    public static bool IsPresent { get; private set; }

    public static Vector2 Position { get; private set; }

    public static Vector2 Delta { get; private set; }

    /// <summary>Notches of the wheel in this frame.</summary>
    public static Vector2 Scroll { get; private set; }

    /// <summary>Null for the system's own.</summary>
    public static MouseCursor? Cursor { get; set; }

    public static bool IsDown(MouseButton button) => Held[(int)button];

    public static bool WentDown(MouseButton button) => Downs.Contains(button);

    public static bool WentUp(MouseButton button) => Ups.Contains(button);

    internal static void BeginFrame()
    {
        Downs.Clear();
        Ups.Clear();
        (Delta, Scroll) = (Vector2.Zero, Vector2.Zero);
    }

    internal static bool Take(in InputEvent e)
    {
        var button = (MouseButton)e.Code;
        IsPresent = true;
        switch (e.Kind)
        {
            // A press belongs to the place where it happened.
            case InputKind.MouseMove when Downs.Count > 0 || Ups.Count > 0:
            case InputKind.MouseDown when WentUp(button):
            case InputKind.MouseUp when WentDown(button):
                return false;
            case InputKind.MouseMove:
                Delta += e.Point - Position;
                Position = e.Point;
                break;
            case InputKind.Wheel:
                Scroll += e.Point;
                break;
            case InputKind.MouseDown when !Held[e.Code]:
                Held[e.Code] = true;
                Downs.Add(button);
                break;
            case InputKind.MouseUp when Held[e.Code]:
                Held[e.Code] = false;
                Ups.Add(button);
                break;
        }

        return true;
    }

    internal static void PushReleases()
    {
        for (var i = 0; i < Held.Length; i++)
        {
            if (Held[i])
            {
                InputQueue.Push(InputEvent.MouseUp((MouseButton)i));
            }
        }
    }

    internal static void Clear()
    {
        System.Array.Clear(Held);
        BeginFrame();
        (IsPresent, Position, Cursor) = (false, Vector2.Zero, null);
    }
}
