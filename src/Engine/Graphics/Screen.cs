using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>The window's drawing area in pixels. The host sets it; without one it is a plain desktop's.</summary>
public static class Screen
{
    private static (int From, int Frames) kept;

    public static int Width { get; private set; } = 1920;

    public static int Height { get; private set; } = 1080;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Pixels in an inch.</summary>
    public static float Dpi { get; set; } = 96;

    public static bool PortraitAllowed { get; set; }

    /// <summary>Whether this frame has a picture. What only serves that is left out of all others.</summary>
    public static bool IsSeen { get; set; } = true;

    /// <summary>Whether the window keeps the picture that it has, although something has changed.</summary>
    public static bool IsKept => (uint)(Clock.Frame - kept.From) < kept.Frames;

    /// <summary>A window that is higher than wide counts as a device held upright. Setting it asks for a turned window.</summary>
    public static ScreenOrientation Orientation
    {
        get => Height > Width ? ScreenOrientation.Portrait : ScreenOrientation.LandscapeLeft;
        set
        {
            var upright = value is ScreenOrientation.Portrait or ScreenOrientation.PortraitUpsideDown;
            if (value != ScreenOrientation.AutoRotation && upright != Height > Width)
            {
                RequestSize(Height, Width);
            }
        }
    }

    /// <summary>Asks the host for another window size. It answers through <see cref="SetSize"/>.</summary>
    public static Action<int, int> RequestSize { get; set; } = SetSize;

    /// <summary>
    /// Writes what the window shows next into a PNG file, no side of it longer than asked for, and tells when it is there. Without a window it tells at
    /// once.
    /// </summary>
    public static Action<string, int, Action> TakePicture { get; set; } = static (_, _, done) => done();

    public static event Action? Resized;

    /// <summary>Has the window keep its picture for so many frames, this one included: what comes into sight now is whole only after them.</summary>
    public static void KeepPicture(int frames) => kept = (Clock.Frame, frames);

    public static void SetSize(int width, int height)
    {
        if ((width, height) != (Width, Height) && width > 0 && height > 0)
        {
            (Width, Height) = (width, height);
            Resized?.Raise();
        }
    }
}
