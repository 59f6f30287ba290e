namespace Vantro.Client.UI;

/// <summary>The planet that the picture's own stage names.</summary>
public class PlanetRenderTextureContext : RenderTextureContext
{
    public override long ArtID => -1;
}
