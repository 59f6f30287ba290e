using System;

namespace Vantro.Engine;

/// <summary>How much effort the drawing may take. The host follows each change; what it can't do it sets back.</summary>
public static class Quality
{
    private static int samples = 1;
    private static int anisotropy = 4;
    private static bool waitsForScreen = true;

    /// <summary>Samples a pixel: 1, 2, 4 or 8.</summary>
    public static int Samples { get => samples; set => Set(ref samples, value); }

    /// <summary>Sharpness of pictures that are seen from the side: 1 for none, up to 16.</summary>
    public static int Anisotropy { get => anisotropy; set => Set(ref anisotropy, value); }

    /// <summary>Shows frames only between two pictures of the screen.</summary>
    public static bool WaitsForScreen { get => waitsForScreen; set => Set(ref waitsForScreen, value); }

    public static event Action? Changed;

    private static void Set<T>(ref T field, T value)
    {
        if (!Equals(field, value))
        {
            field = value;
            Changed?.Invoke();
        }
    }
}
