/*
 * Chooses the picture behind a faction's store from a list kept in a settings asset.
 * FindBackgroundForFaction looks for the faction's art id; an empty list or a missing id is logged
 * as an error and answered from the fallback entry. An entry holds two pictures, and PictureOf
 * picks one by whether the faction is discovered.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Factions;

/// <summary>What is behind the wares of a faction. Whoever hasn't met it sees less.</summary>
public class FactionStoreBackgroundImages : SettingsAsset
{
    /// <summary>
    /// Order matters to the lookup only for entries with the same FactionArtId, where Find takes
    /// the first.
    /// </summary>
    [Stored] List<FactionBackground> _factionStoreBackgrounds = [];
    [Stored(Optional = true)] FactionBackground? _fallbackStoreBackgrounds;

    public class FactionBackground
    {
        [Stored] public string FactionName = "";
        [Stored] public long FactionArtId;
        [Stored] public AssetBundleResource BackgroundSpriteResource = new();
        [Stored] public AssetBundleResource UndiscoveredFactionBackgroundSpriteResource = new();
    }

    public AssetBundleResource? FindBackgroundForFaction(long factionArtIdToMatch, bool isFactionDiscovered)
    {
        if (_factionStoreBackgrounds.Count == 0)
            Debug.LogErrorFormat("{0}::No Faction Store Backgrounds defined, please add.", nameof(FactionStoreBackgroundImages));
        else if (_factionStoreBackgrounds.Find(background => background.FactionArtId == factionArtIdToMatch) is { } found)
            return PictureOf(found, isFactionDiscovered);
        else
            Debug.LogErrorFormat("{0}::No background settings found for faction with art id {1}", nameof(FactionStoreBackgroundImages), factionArtIdToMatch);
        return TryReturnFallback(isFactionDiscovered);
    }

    /// <summary>
    /// Null when no fallback is assigned, so callers of both public methods have to be ready for
    /// it.
    /// </summary>
    public AssetBundleResource? TryReturnFallback(bool isFactionDiscovered) => _fallbackStoreBackgrounds is { } fallback ? PictureOf(fallback, isFactionDiscovered) : null;

    static AssetBundleResource PictureOf(FactionBackground background, bool isFactionDiscovered) =>
        isFactionDiscovered ? background.BackgroundSpriteResource : background.UndiscoveredFactionBackgroundSpriteResource;
}
