using System;

namespace Vantro.Engine;

/// <summary>How much effort the drawing may take. The host follows each change.</summary>
public static class Quality
{
    private static int verticalSync = 1;
    private static AnisotropicFiltering anisotropic = AnisotropicFiltering.Enable;

    /// <summary>Pictures of the screen that each frame lasts; 0 to wait for none.</summary>
    public static int VerticalSync { get => verticalSync; set => Set(ref verticalSync, value); }

    public static AnisotropicFiltering Anisotropic { get => anisotropic; set => Set(ref anisotropic, value); }

    /// <summary>Samples a pixel, for smooth edges in the scene. 0 and 1 both stand for none beside the pixel itself.</summary>
    public static int Samples { get; set; }

    /// <summary>The share of the window's width and height that the scene is drawn with where the processor draws. The user interface always has all of them.</summary>
    public static float SceneScale { get; set; } = 1;

    /// <summary>The shadows on ships that are looked at from close by.</summary>
    public static ShadowQuality Shadows { get; set; } = ShadowQuality.HardOnly;

    // The rest is kept for the player's settings: such shadows have no resolution, and there are no skinned meshes.

    public static ShadowResolution ShadowResolution { get; set; }

    public static SkinWeights SkinWeights { get; set; } = SkinWeights.FourBones;

    public static GraphicsTier Tier { get; set; } = GraphicsTier.Tier3;

    public static event Action? Changed;

    private static void Set<T>(ref T field, T value)
    {
        if (!Equals(field, value))
        {
            field = value;
            Changed?.Raise();
        }
    }
}
