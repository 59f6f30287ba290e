/*
 * Maps a faction's art id to the id of the character for its store, from a list kept in a settings
 * asset. An empty list and an id without an entry differ only in the error logged; both end in
 * TryReturnFallback, which gives the fallback character's id or -1.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Factions;

/// <summary>Who speaks for a faction in its store.</summary>
public class FactionStoreCharacterIds : SettingsAsset
{
    const long Nobody = -1;

    [Stored] List<FactionsStoreCharacter> _factionCharacters = [];
    [Stored(Optional = true)] FactionsStoreCharacter? _fallbackFactionCharacter;

    public class FactionsStoreCharacter
    {
        [Stored] public string FactionName = "";
        /// <summary>
        /// The key of the lookup, which doesn't compare FactionName; of duplicates, the first
        /// counts.
        /// </summary>
        [Stored] public long FactionArtId;
        [Stored] public long FactionStoreCharacterId;
    }

    /// <summary>-1 for nobody.</summary>
    public long FindStoreCharacterIdForFaction(long factionArtIdToMatch)
    {
        if (_factionCharacters.Count == 0)
            Debug.LogErrorFormat("{0}::No Faction Store Characters defined, please add.", nameof(FactionStoreCharacterIds));
        else if (_factionCharacters.Find(character => character.FactionArtId == factionArtIdToMatch) is { } found)
            return found.FactionStoreCharacterId;
        else
            Debug.LogErrorFormat("{0}::No faction character settings found for faction with art id {1}", nameof(FactionStoreCharacterIds), factionArtIdToMatch);
        return TryReturnFallback();
    }

    public long TryReturnFallback() => _fallbackFactionCharacter?.FactionStoreCharacterId ?? Nobody;
}
