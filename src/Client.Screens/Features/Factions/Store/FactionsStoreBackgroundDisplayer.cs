namespace Vantro.Orvex.Factions;

/// <summary>The place of a faction. The same one isn't loaded twice.</summary>
public class FactionsStoreBackgroundDisplayer : SpriteResourceDisplayer
{
    [Stored] FactionStoreBackgroundImages _shopBackgroundImages;

    bool _factionDiscovered;

    public void SetFactionsBackground(FactionsData? faction)
    {
        if (faction?.RefId is not { } names)
        {
            SetLoadingStatus(SpriteResourceLoadingStatus.Failed);
            return;
        }

        // Whoever has just met it sees another picture of the same number.
        if (_factionDiscovered != faction.Discovered)
            ClearSprite(true);
        _factionDiscovered = faction.Discovered;
        SetSpriteResourceId(names.ArtId);
    }

    protected override bool TryGetAssetBundleResource(long spriteId, out AssetBundleResource resource) =>
        (resource = _shopBackgroundImages.FindBackgroundForFaction(spriteId, _factionDiscovered)!) != null;
}
