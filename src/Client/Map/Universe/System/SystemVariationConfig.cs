namespace Vantro.Client.Core.Systems;

/// <summary>One look of a star system: flat pictures in its background, and a table of colours for each of three distances.</summary>
public class SystemVariationConfig : SettingsAsset
{
    [Stored] public FlatRenderableConfig SystemViewConfig = null!;
    [Stored(Optional = true)] public FlatRenderableConfig? ExteriorViewConfig;
    [Stored] public Texture BGLUT = null!;
    [Stored] public Texture MGLUT = null!;
    [Stored] public Texture FGLUT = null!;
}
