using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Engine;

/// <summary>An officer as a model, to the waist, and as a small picture.</summary>
public class CharacterDefinition : AssetDefinition
{
    [Stored] AssetBundleResource _midshotTexture = new();
    [Stored] AssetBundleResource _thumbnailTexture = new();

    public AssetBundleResource MidshotTexture => _midshotTexture;
    public AssetBundleResource ThumbnailTexture => _thumbnailTexture;

    public override void Release()
    {
        base.Release();
        _midshotTexture.Release(true);
        _thumbnailTexture.Release(true);
    }
}
