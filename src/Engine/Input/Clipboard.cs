using System;

namespace Vantro.Engine.Input;

/// <summary>The system's clipboard. Without a host it is one of the game's own.</summary>
public static class Clipboard
{
    private static string own = "";

    public static Func<string> Reader { get; set; } = static () => own;

    public static Action<string> Writer { get; set; } = static text => own = text;

    public static string Text { get => Reader(); set => Writer(value); }
}
