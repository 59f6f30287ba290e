using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Input;

/// <summary>The keys of this frame.</summary>
public static class Keyboard
{
    private static readonly bool[] Held = new bool[Enum.GetValues<Key>().Length];
    private static readonly List<Key> Downs = [];
    private static readonly List<Key> Ups = [];
    private static readonly List<KeyStroke> StrokeList = [];

    /// <summary>Keys and texts in the order in which they came, repeated ones included.</summary>
    public static ReadOnlySpan<KeyStroke> Strokes => CollectionsMarshal.AsSpan(StrokeList);

    /// <summary>What an input method is composing; empty when nothing.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>The part of the composition that is being worked on.</summary>
    public static Range CompositionFocus { get; private set; }

    /// <summary>Name of the player's layout, as "us". Set by the host.</summary>
    public static string Layout { get; set; } = "us";

    /// <summary>What is printed on a key in the player's layout. Set by the host.</summary>
    public static Func<Key, string> DisplayName { get; set; } = static key => key.ToString();

    public static bool Shift => Held[(int)Key.LeftShift] || Held[(int)Key.RightShift];

    public static bool Ctrl => Held[(int)Key.LeftCtrl] || Held[(int)Key.RightCtrl];

    public static bool Alt => Held[(int)Key.LeftAlt] || Held[(int)Key.RightAlt];

    public static bool Meta => Held[(int)Key.LeftMeta] || Held[(int)Key.RightMeta];

    /// <summary>The key that goes with letters for copying and the like.</summary>
    public static bool Command => OperatingSystem.IsMacOS() ? Meta : Ctrl;

    /// <summary>The key as it is called by the letter on it, which commands go by: A is elsewhere on a French keyboard. Other scripts keep the place.</summary>
    public static Key ByLetter(Key key) => DisplayName(key) is [>= 'A' and <= 'Z'] letter ? Enum.Parse<Key>(letter) : key;

    public static bool IsDown(Key key) => Held[(int)key];

    public static bool WentDown(Key key) => Downs.Contains(key);

    public static bool WentUp(Key key) => Ups.Contains(key);

    /// <summary>The press has had its effect: who asks later in this frame doesn't hear of it.</summary>
    public static void Spend(Key key) => Downs.Remove(key);

    internal static void BeginFrame()
    {
        Downs.Clear();
        Ups.Clear();
        StrokeList.Clear();
    }

    internal static bool Take(in InputEvent e)
    {
        var key = (Key)e.Code;
        switch (e.Kind)
        {
            case InputKind.Text:
                StrokeList.Add(new KeyStroke(Key.None, e.Text));
                Composition = "";
                break;
            case InputKind.Composition:
                Composition = e.Text;
                CompositionFocus = e.Start..(e.Start + e.Length);
                break;
            case InputKind.KeyDown when WentUp(key):
            case InputKind.KeyUp when WentDown(key):
                return false;
            case InputKind.KeyDown:
                StrokeList.Add(new KeyStroke(key, ""));
                if (!Held[e.Code])
                {
                    Held[e.Code] = true;
                    Downs.Add(key);
                }

                break;
            case InputKind.KeyUp when Held[e.Code]:
                Held[e.Code] = false;
                Ups.Add(key);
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
                InputQueue.Push(InputEvent.KeyUp((Key)i));
            }
        }

        Composition = "";
    }

    internal static void Clear()
    {
        Array.Clear(Held);
        Composition = "";
        BeginFrame();
    }
}
