using System;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Makes of a sky what surfaces mirror of it: the rougher one is, the smaller and softer the copy that it reads.</summary>
public static class CubemapUtils
{
    const string BlurShader = "Vantro/LegacyCubeBlur";
    static readonly int TexelId = NameHash.Of("_Texel");
    static readonly int LevelId = NameHash.Of("_Level");

    static Material? _blur;

    /// <summary>Paints all levels of a cube from another one with its smaller copies.</summary>
    public static void ConvoluteCubemap(Texture source, RenderTexture destination, BlurResponse? response = null)
    {
        if (GraphicsDevice.Current is not { } device)
            return;
        if (_blur == null && Shader.Find(BlurShader) is { } shader)
            _blur = new Material(shader);
        if (_blur == null)
        {
            Debug.LogError("LegacyCubeBlur shader not found!");
            return;
        }

        var last = BitOperations.Log2((uint)destination.Width);
        for (var level = 0; level <= last; level++)
        {
            var size = destination.Width >> level;
            _blur.Values.SetFloat(TexelId, 2f / size * (response?.GetBlurStrengthForMiplevel(level, last + 1) ?? 1));
            _blur.Values.SetFloat(LevelId, MathF.Max(0, MathF.Log2((float)source.Width / size)));
            device.CopyFaces(source, destination, level, _blur);
        }
    }
}
