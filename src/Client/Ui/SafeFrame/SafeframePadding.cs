using System;
using System.Globalization;

namespace Vantro.Client.UI;

/// <summary>How far screens keep away from the edges of the display, in units of the canvas.</summary>
[Serializable]
public struct SafeframePadding
{
    public static readonly SafeframePadding None;

    /// <summary>The edges that count.</summary>
    [Stored] public SafeAreaType Type;
    [Stored] public float Left;
    [Stored] public float Right;
    [Stored] public float Top;
    [Stored] public float Bottom;

    public readonly bool HasPadding => Type != SafeAreaType.None && (Left >= 0 || Right >= 0 || Top >= 0 || Bottom > 0);

    public override readonly string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"[T={Top}, B={Bottom}, L={Left}, R={Right}, Flags={Type}]");
}
