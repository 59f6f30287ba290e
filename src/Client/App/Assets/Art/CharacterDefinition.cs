/// <summary>An officer as a model, or painted to the waist, and as a small picture.</summary>
public class CharacterDefinition : AssetDefinition
{
    [Stored] AssetBundleResource _midshotTexture = new();
    [Stored] AssetBundleResource _thumbnailTexture = new();

    public AssetBundleResource MidshotTexture => _midshotTexture;

    /// <summary>Whoever is no model is painted.</summary>
    public AssetBundleResource Figure => Resource.IsEmpty ? _midshotTexture : Resource;
    public AssetBundleResource ThumbnailTexture => _thumbnailTexture;

    public override void Release()
    {
        base.Release();
        _midshotTexture.Release(true);
        _thumbnailTexture.Release(true);
    }
}
