using System.Numerics;

namespace Vantro.Engine;

/// <summary>A part of a texture as a picture for the user interface.</summary>
public sealed class Sprite(Texture texture, Rect rect, Vector2 pivot, float pixelsPerUnit = 100, Vector4 border = default) : EngineObject
{
    public Sprite(Texture texture) : this(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f))
    {
    }

    public Texture Texture { get; } = texture;

    /// <summary>Alpha from a second texture, for formats without their own.</summary>
    public Texture? AlphaTexture { get; set; }

    /// <summary>In pixels of the texture.</summary>
    public Rect Rect { get; } = rect;

    /// <summary>As a share of the size.</summary>
    public Vector2 Pivot { get; } = pivot;

    public float PixelsPerUnit { get; } = pixelsPerUnit;

    /// <summary>Pixels that keep their size when the picture is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; } = border;

    /// <summary>The part in texture coordinates.</summary>
    public Rect Uv
    {
        get
        {
            var size = new Vector2(Texture.Width, Texture.Height);
            return new(Rect.Min / size, Rect.Size / size);
        }
    }
}
