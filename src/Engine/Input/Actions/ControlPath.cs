using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>Names of keys and buttons as bindings write them: "&lt;Keyboard&gt;/f1", "&lt;Mouse&gt;/leftButton", "&lt;Mouse&gt;/scroll/y".</summary>
public static class ControlPath
{
    public const string Wheel = "<Mouse>/scroll/y";

    private const string KeyboardPrefix = "<Keyboard>/";
    private static readonly Dictionary<string, Key> Keys = new(StringComparer.OrdinalIgnoreCase);
    private static readonly string[] KeyPaths = new string[Enum.GetValues<Key>().Length];
    private static readonly string[] ButtonPaths =
        ["<Mouse>/leftButton", "<Mouse>/rightButton", "<Mouse>/middleButton", "<Mouse>/backButton", "<Mouse>/forwardButton"];

    private static readonly Dictionary<string, MouseButton> Buttons = new(StringComparer.OrdinalIgnoreCase);

    static ControlPath()
    {
        for (var i = 0; i < ButtonPaths.Length; i++)
        {
            Buttons[ButtonPaths[i]] = (MouseButton)i;
        }

        foreach (var key in Enum.GetValues<Key>())
        {
            var name = key.ToString();
            name = name.StartsWith("Digit", StringComparison.Ordinal) ? name[5..] : char.ToLowerInvariant(name[0]) + name[1..];
            KeyPaths[(int)key] = KeyboardPrefix + name;
            Keys[KeyPaths[(int)key]] = key;
        }
    }

    public static string Of(Key key) => KeyPaths[(int)key];

    public static string Of(MouseButton button) => ButtonPaths[(int)button];

    /// <summary>What the player reads on the key, or the number of the mouse's button. Digits are called so also where they want shift.</summary>
    public static string DisplayName(string path) => Keys.TryGetValue(path, out var key) && key is not (>= Key.Digit0 and <= Key.Digit9) ? Keyboard.DisplayName(key)
        : Buttons.TryGetValue(path, out var button) ? $"{(int)button + 1}"
        : path[(path.LastIndexOf('/') + 1)..];

    /// <summary>1 while a key or button is held, or the notches of the wheel.</summary>
    public static float Read(string path)
    {
        if (Keys.TryGetValue(path, out var key))
        {
            return Keyboard.IsDown(key) ? 1 : 0;
        }

        if (string.Equals(path, Wheel, StringComparison.OrdinalIgnoreCase))
        {
            return Mouse.Scroll.Y;
        }

        return Buttons.TryGetValue(path, out var button) && Mouse.IsDown(button) ? 1 : 0;
    }

    /// <summary>Appends all that went down in this frame.</summary>
    internal static void AppendPressed(List<string> paths)
    {
        for (var i = 1; i < KeyPaths.Length; i++)
        {
            if (Keyboard.WentDown((Key)i))
            {
                paths.Add(KeyPaths[i]);
            }
        }

        for (var i = 0; i < ButtonPaths.Length; i++)
        {
            if (Mouse.WentDown((MouseButton)i))
            {
                paths.Add(ButtonPaths[i]);
            }
        }
    }
}
