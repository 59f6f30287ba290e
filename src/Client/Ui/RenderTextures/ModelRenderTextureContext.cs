namespace Vantro.Client.UI;

/// <summary>Any other thing that has a model.</summary>
public class ModelRenderTextureContext(AssetBundleResource model) : RenderTextureContext
{
    public AssetBundleResource Model { get; } = model;

    public override long ArtID => -1;
}
