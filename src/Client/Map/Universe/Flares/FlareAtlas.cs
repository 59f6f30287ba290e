using System.Collections.Generic;

namespace Vantro.Orvex.Universe;

/// <summary>Shapes of flares in one picture.</summary>
public sealed class FlareAtlas(string key, Texture texture, IReadOnlyDictionary<string, Rect> areas)
{
    public string Key { get; } = key;
    public Texture Texture { get; } = texture;
    public int Users { get; set; }

    /// <summary>Where a shape lies, in shares of the picture.</summary>
    public Rect AreaOf(Texture shape) => areas[shape.Name];
}
