using System.Numerics;

namespace Vantro.Engine;

/// <summary>A picture of the user interface: a part of a texture, or an icon that is drawn sharply at every size.</summary>
public sealed class Sprite(Texture? texture, Rect rect, Vector2 pivot, float pixelsPerUnit = 100, Vector4 border = default) : EngineObject
{
    public Sprite(Texture texture) : this(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f))
    {
    }

    public Sprite(string icon) : this(null, new Rect(0, 0, 64, 64), new Vector2(0.5f)) => Icon = icon;

    /// <summary>Null for an icon.</summary>
    public Texture? Texture { get; } = texture;

    /// <summary>Name of an icon of the game, which takes the place of a texture.</summary>
    public string? Icon { get; }

    /// <summary>In pixels of the texture.</summary>
    public Rect Rect { get; } = rect;

    /// <summary>In shares of the size.</summary>
    public Vector2 Pivot { get; } = pivot;

    public float PixelsPerUnit { get; } = pixelsPerUnit;

    /// <summary>Pixels that keep their size when the picture is stretched: left, bottom, right, top.</summary>
    public Vector4 Border { get; } = border;

    /// <summary>Units of the user interface that a pixel takes: one, as long as <see cref="PixelsPerUnit"/> is the usual 100.</summary>
    public float UnitsPerPixel => 100 / PixelsPerUnit;

    /// <summary>In units of the user interface.</summary>
    public Vector2 Size => Rect.Size * UnitsPerPixel;

    /// <summary>The part in texture coordinates.</summary>
    public Rect Uv
    {
        get
        {
            var size = Texture is null ? Rect.Size : new Vector2(Texture.Width, Texture.Height);
            return new(Rect.Min / size, Rect.Size / size);
        }
    }
}
