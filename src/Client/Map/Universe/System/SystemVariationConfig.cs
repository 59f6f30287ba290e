using Vantro.Engine;

namespace Vantro.Client.Core.Systems;

/// <summary>One look of a star system: flat pictures in its background, and a table of colours for each of three distances.</summary>
public class SystemVariationConfig : SettingsAsset
{
    [Stored(Optional = true)] public FlatRenderableConfig? SystemViewConfig;
    [Stored(Optional = true)] public FlatRenderableConfig? ExteriorViewConfig;
    [Stored(Optional = true)] public Texture? BGLUT;
    [Stored(Optional = true)] public Texture? MGLUT;
    [Stored(Optional = true)] public Texture? FGLUT;
}
