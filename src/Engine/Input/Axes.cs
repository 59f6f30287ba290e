using System;

namespace Vantro.Engine.Input;

/// <summary>The named axes and buttons by which the keyboard moves through the user interface.</summary>
public static class Axes
{
    /// <summary>-1, 0 or 1 for "Horizontal" and "Vertical".</summary>
    public static float GetRaw(string name) => name switch
    {
        "Horizontal" => Value(Key.RightArrow) - Value(Key.LeftArrow),
        "Vertical" => Value(Key.UpArrow) - Value(Key.DownArrow),
        _ => throw new ArgumentException($"There is no axis \"{name}\".", nameof(name)),
    };

    /// <summary>Whether a key of an axis, or of "Submit", "Skip" or "Cancel", went down in this frame.</summary>
    public static bool WentDown(string name) => name switch
    {
        "Horizontal" => Keyboard.WentDown(Key.LeftArrow) || Keyboard.WentDown(Key.RightArrow),
        "Vertical" => Keyboard.WentDown(Key.UpArrow) || Keyboard.WentDown(Key.DownArrow),
        "Submit" or "Skip" => Keyboard.WentDown(Key.Enter) || Keyboard.WentDown(Key.NumpadEnter) || Keyboard.WentDown(Key.Space),
        "Cancel" => Keyboard.WentDown(Key.Escape),
        _ => throw new ArgumentException($"There is no button \"{name}\".", nameof(name)),
    };

    private static int Value(Key key) => Keyboard.IsDown(key) ? 1 : 0;
}
