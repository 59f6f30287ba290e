/*
 * Finds the picture or background colour of a territory by its art id. TerritorySpritesDatabase
 * searches its entries for the id, and the TerritorySprites it finds picks the picture for the
 * type asked. Without an entry, pictures come from the fallback, if there is one, while colours
 * turn black.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The pictures of a kind of territory.</summary>
public class TerritorySprites
{
    [Stored] public string Name = "";
    [Stored] public long TerritoryArtId;
    [Stored] public AssetBundleResource? FullScreenSprite;
    [Stored] public AssetBundleResource? SmallSprite;

    /// <summary>Who sits there for the alliance.</summary>
    [Stored] public AssetBundleResource? Emissary;
    [Stored] public Color BackgroundColor = Color.Black;

    public AssetBundleResource? GetSpriteResource(TerritorySpriteType spriteType)
    {
        switch (spriteType)
        {
            case TerritorySpriteType.Fullscreen:
                return FullScreenSprite;
            case TerritorySpriteType.Small:
                return SmallSprite;
            case TerritorySpriteType.EmissarySprite:
                return Emissary;
            // None ends here too, so asking for it logs an error.
            default:
                Debug.LogErrorFormat("TerritorySprites:: Unexpected background type {0}", spriteType);
                return null;
        }
    }
}

/// <summary>What territories look like, by the number of their art.</summary>
public class TerritorySpritesDatabase : SettingsAsset
{
    [Stored] List<TerritorySprites> _backgrounds = [];

    /// <summary>Stands in for territories without an entry.</summary>
    [Stored(Optional = true)] TerritorySprites? _fallbackSprites;

    public bool TryGetBackgroundForArtId(long territoryArtId, TerritorySpriteType spriteType, out AssetBundleResource? backgroundImage)
    {
        // Of two entries with the same id the first wins. An entry that is found gives true even
        // if its picture of this type is null, so callers still have to check the picture.
        if (_backgrounds.Find(entry => entry.TerritoryArtId == territoryArtId) is { } sprites)
        {
            backgroundImage = sprites.GetSpriteResource(spriteType);
            return true;
        }

        // Here the result depends on the picture: no fallback, or one without this type, logs an
        // error and gives false.
        backgroundImage = _fallbackSprites?.GetSpriteResource(spriteType);
        if (backgroundImage == null)
            Debug.LogErrorFormat("{0}::No sprite settings found for Territory with art id {1} and type {2}", nameof(TerritorySpritesDatabase), territoryArtId, spriteType);
        return backgroundImage != null;
    }

    /// <summary>
    /// The fallback entry isn't asked for a colour.
    /// </summary>
    public Color GetColorForArtID(long territoryArtId)
    {
        if (_backgrounds.Find(entry => entry.TerritoryArtId == territoryArtId) is { } sprites)
            return sprites.BackgroundColor;

        Debug.LogErrorFormat("{0}::No color settings found for Territory with art id {1}", nameof(TerritorySpritesDatabase), territoryArtId);
        return Color.Black;
    }
}
