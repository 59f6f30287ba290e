using System.Numerics;

namespace Vantro.Engine;

/// <summary>A picture of the user interface: a part of a texture, or an icon that is drawn sharply at every size.</summary>
public sealed class Sprite : EngineObject
{
    public Sprite(Texture texture, Rect? area = null)
    {
        Texture = texture;
        Area = area ?? new Rect(0, 0, texture.Width, texture.Height);
    }

    public Sprite(string icon)
    {
        Icon = icon;
        Area = new Rect(0, 0, 64, 64);
    }

    /// <summary>Null for an icon.</summary>
    public Texture? Texture { get; }

    /// <summary>Name of an icon of the game, which takes the place of a texture.</summary>
    public string? Icon { get; }

    /// <summary>Pixels of the texture, from its lower left corner.</summary>
    public Rect Area { get; }

    /// <summary>Widths of the left, lower, right and upper edge that keep their size when the sprite is stretched.</summary>
    public Vector4 Border { get; init; }

    public Vector2 Pivot { get; init; } = new(0.5f);

    /// <summary>Pixels of the texture to a unit of the user interface.</summary>
    public float PixelsPerUnit { get; init; } = 1;

    public Vector2 Size => Area.Size / PixelsPerUnit;
}
