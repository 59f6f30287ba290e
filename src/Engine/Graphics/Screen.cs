using System;

namespace Vantro.Engine;

/// <summary>The window's drawing area in pixels. The host sets it; without one it is a plain desktop's.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;

    public static int Height { get; private set; } = 1080;

    /// <summary>Pixels an inch.</summary>
    public static float Dpi { get; set; } = 96;

    public static event Action? Resized;

    public static void SetSize(int width, int height)
    {
        if ((width, height) != (Width, Height) && width > 0 && height > 0)
        {
            (Width, Height) = (width, height);
            Resized?.Invoke();
        }
    }
}
