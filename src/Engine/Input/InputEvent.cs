using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>Something that the player did, as the window or a test reports it. Points are pixels from the screen's lower left corner.</summary>
/// <param name="Code">The key, the mouse button or the finger.</param>
/// <param name="Start">Of a composition: where the part that is being worked on starts.</param>
/// <param name="Length">Of a composition: how long that part is.</param>
public readonly record struct InputEvent(
    InputKind Kind, int Code = 0, Vector2 Point = default, string Text = "", int Start = 0, int Length = 0)
{
    /// <summary>Comes again while the key is held, as the system repeats it.</summary>
    public static InputEvent KeyDown(Key key) => new(InputKind.KeyDown, (int)key);

    public static InputEvent KeyUp(Key key) => new(InputKind.KeyUp, (int)key);

    /// <summary>Characters that were typed, after the keyboard's layout and input method.</summary>
    public static InputEvent Typed(string text) => new(InputKind.Text, Text: text);

    /// <summary>Text that an input method shows but has not yet given; empty when it ends.</summary>
    public static InputEvent Composing(string text, int start = 0, int length = 0) => new(InputKind.Composition, 0, default, text, start, length);

    public static InputEvent MouseMove(Vector2 point) => new(InputKind.MouseMove, 0, point);

    public static InputEvent MouseDown(MouseButton button = MouseButton.Left) => new(InputKind.MouseDown, (int)button);

    public static InputEvent MouseUp(MouseButton button = MouseButton.Left) => new(InputKind.MouseUp, (int)button);

    /// <summary>Notches of the wheel: y grows away from the player, x to the right.</summary>
    public static InputEvent Wheel(Vector2 notches) => new(InputKind.Wheel, 0, notches);

    public static InputEvent TouchDown(int finger, Vector2 point) => new(InputKind.TouchDown, finger, point);

    public static InputEvent TouchMove(int finger, Vector2 point) => new(InputKind.TouchMove, finger, point);

    public static InputEvent TouchUp(int finger) => new(InputKind.TouchUp, finger);

    public static InputEvent TouchCancel(int finger) => new(InputKind.TouchCancel, finger);
}
