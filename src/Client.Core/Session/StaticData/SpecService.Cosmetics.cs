/*
 * Finds cosmetics by their own id or by the id of their art, and picks the default of a type. All
 * of it scans one table through First.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

public partial class SpecService
{
    /// <summary>
    /// These are compared with art ids, not with cosmetic ids. A frame matches on either, so the
    /// first in the table wins.
    /// </summary>
    const long _DefaultAvatarID = 1;
    const long _DefaultFrameID = 1000;

    public Cosmetic? GetCosmetic(long itemRefId) => First(_dataContainer.Cosmetics, cosmetic => cosmetic.Id == itemRefId, "cosmetic", itemRefId);

    /// <summary>
    /// Unknown ids leave a null in their place, so results line up with itemIds.
    /// </summary>
    public Cosmetic?[] GetCosmetics(IList<long>? itemIds) => (itemIds ?? []).Select(GetCosmetic).ToArray();

    public Cosmetic? GetCosmeticByArtId(long artId, CosmeticType type) =>
        First(_dataContainer.Cosmetics, cosmetic => cosmetic.Type == type && cosmetic.IdRefs.ArtId == artId, $"{type} cosmetic", artId);

    /// <summary>What a player wears who has chosen nothing. Only avatars and frames have one.</summary>
    public Cosmetic? GetDefaultCosmetic(CosmeticType type) => First(_dataContainer.Cosmetics, cosmetic => cosmetic.Type == type && cosmetic.IdRefs.ArtId switch
    {
        _DefaultAvatarID => type is CosmeticType.Avatar or CosmeticType.Frame,
        _DefaultFrameID => type == CosmeticType.Frame,
        _ => false
    }, "cosmetic", type);
}
