/*
 * Blurs a picture by drawing it back and forth between two smaller textures with one material.
 * Blur first fits both textures to the target size, then runs its rounds, and Result gives the
 * texture that the last draw went to. Without the shader there is no material, and Blur leaves
 * Result null.
 */
using System;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>Blurs pictures of one size, each time across and then up. Its owner disposes it.</summary>
public class GaussianBlur : IDisposable
{
    static readonly int WayId = NameHash.Of("_Way");
    static readonly int RadiusId = NameHash.Of("_Radius");
    static readonly int TintId = NameHash.Of("_Tint");

    readonly DownsampleFactor _downsampling;
    readonly Material? _material;
    RenderTexture? _across;
    RenderTexture? _up;

    public GaussianBlur(DownsampleFactor downsample, int sourceWidth, int sourceHeight)
    {
        (_downsampling, Width, Height) = (downsample, sourceWidth, sourceHeight);
        if (Shader.Find("blur") is { } shader)
            _material = new Material(shader);
    }

    // The pictures follow at the next blur.
    public int Width { get; set; }
    public int Height { get; set; }
    public float Aspect => (float)Width / Height;
    public int TargetWidth => Width / (int)_downsampling;
    /// <summary>
    /// Comes from the width already rounded down, to stay near the source's shape. For 1366 by 768
    /// at a quarter, the width is 341 and the height 191, not 192.
    /// </summary>
    public int TargetHeight => (int)(TargetWidth / Aspect);
    public Color TintColor { get; set; } = Color.White;

    public bool WriteAlphaOne
    {
        set
        {
            if (_material != null)
                _material.SetKeyword("BLUR_WRITE_ALPHA_ONE", value);
        }
    }

    /// <summary>Null before the first blur.</summary>
    public Texture? Result => _up;

    /// <param name="iterations">Each one reaches a little further than the one before.</param>
    /// <param name="maxSpread">Pixels of the first one.</param>
    public void Blur(Texture source, int iterations, float maxSpread)
    {
        // The width is tested before the height, whose calculation would divide 0 by 0 for a
        // source without width.
        if (_material == null || GraphicsDevice.Current is not { } device || TargetWidth <= 0 || TargetHeight <= 0)
            return;

        _across = Fit(_across);
        _up = Fit(_up);
        for (var i = 0; i < iterations; i++)
        {
            _material.Values.SetFloat(RadiusId, (1 + 0.5f * i) * maxSpread);
            Pass(device, i == 0 ? source : _up, _across, Vector2.UnitX, Color.White);
            // Only the last draw carries the tint; in each round it would be applied again and
            // again.
            Pass(device, _across, _up, Vector2.UnitY, i == iterations - 1 ? TintColor : Color.White);
        }
    }

    public void Dispose()
    {
        EngineObject.DestroyNow(_material);
        EngineObject.DestroyNow(_across);
        EngineObject.DestroyNow(_up);
    }

    void Pass(IGraphicsDevice device, Texture from, RenderTexture to, Vector2 way, Color tint)
    {
        // Both ways share the material, so these values have to be set before each copy.
        _material!.Values.SetVector(WayId, new Vector4(way, 0, 0));
        _material.Values.SetVector(TintId, tint);
        device.Copy(from, to, _material);
    }

    RenderTexture Fit(RenderTexture? target)
    {
        // A change of size replaces the texture, so callers should read Result again after each
        // blur rather than hold on to it.
        if (target != null && target.Width == TargetWidth && target.Height == TargetHeight)
            return target;

        EngineObject.DestroyNow(target);
        return new RenderTexture(TargetWidth, TargetHeight, depth: false) { Name = "blur" };
    }
}
