namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Shows a picture of a territory.</summary>
public class TerritorySpriteDisplayer : SpriteResourceDisplayer
{
    [Stored] TerritorySpritesDatabase _spritesDatabase;
    [Stored] TerritorySpriteType _spriteType;

    public TerritorySpritesDatabase SpriteDatabase => _spritesDatabase;

    public void SetSpriteResourceId(long spriteId, TerritorySpriteType spriteType)
    {
        _spriteType = spriteType;
        SetSpriteResourceId(spriteId);
    }

    protected override bool TryGetAssetBundleResource(long spriteId, out AssetBundleResource? resource)
    {
        resource = null;
        if (_spriteType != TerritorySpriteType.None)
            return _spritesDatabase.TryGetBackgroundForArtId(spriteId, _spriteType, out resource);

        Debug.LogError("TerritorySpriteDisplayer:: Attempting to get background without specifying sprite Type. Use overloaded SetSpriteResourceId to set background type");
        return false;
    }
}
