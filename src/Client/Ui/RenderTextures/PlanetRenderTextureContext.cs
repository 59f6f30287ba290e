namespace Vantro.Client.UI;

public class PlanetRenderTextureContext : RenderTextureContext
{
    public override long ArtID => -1;
}
