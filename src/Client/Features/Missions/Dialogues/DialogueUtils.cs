using System.Linq;

namespace Vantro.Orvex.Dialogue;

/// <summary>Finds out who speaks.</summary>
public static class DialogueUtils
{
    const long NoArt = -1;

    /// <summary>A speaker with a face, or whoever of the player's crew has the trade that the speech asks for.</summary>
    public static IdRefs? GetActiveCharacterForChunk(DialogueChunk? chunk, FleetPlayerData? activeFleet) =>
        chunk?.CharacterIdRefs is { ArtId: not NoArt } speaker ? speaker
        : chunk == null || activeFleet == null || chunk.CharacterType == 0 ? null
        : BestFleetOfficerIdentifiersByType(chunk.CharacterType, activeFleet);

    /// <summary>The last one of the trade, in the order of the seats.</summary>
    public static IdRefs? BestFleetOfficerIdentifiersByType(OfficerCoreStatType type, FleetPlayerData fleet) =>
        fleet.FleetOfficers.LastOrDefault(officer => officer?.Spec?.OfficerClassType == type)?.Spec.IdRefs;
}
