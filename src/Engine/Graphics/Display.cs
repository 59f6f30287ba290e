using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The screen that the window stands on.</summary>
public static class Display
{
    /// <summary>Null without a window; then there is a plain screen of the window's size.</summary>
    public static IDisplay? Host { get; set; }

    /// <summary>Whether the program was asked to start in this mode. Until the player chooses another one, it doesn't matter what they chose in an earlier run.</summary>
    public static bool IsModeGiven { get; set; }

    public static FullScreenMode Mode
    {
        get => Host?.Mode ?? FullScreenMode.Windowed;
        set
        {
            if (Host is not null)
            {
                Host.Mode = value;
            }
        }
    }

    public static Resolution Current => Host?.Current ?? new(Screen.Width, Screen.Height, 60);

    public static IReadOnlyList<Resolution> Supported => Host?.Supported ?? [Current];

    public static void Resize(int width, int height)
    {
        if (Host is null)
        {
            Screen.SetSize(width, height);
        }
        else
        {
            Host.Resize(width, height);
        }
    }

    /// <summary>Puts the window in front of the others, also when it was minimised.</summary>
    public static void BringForward() => Host?.BringForward();
}
