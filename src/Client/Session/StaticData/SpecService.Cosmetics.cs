/*
 * Looks up cosmetics in the loaded specs, by id or as the default of a type. Both searches take
 * the first match in the order of the specs and give null when nothing fits; missing specs are
 * logged as well.
 */
using System.Linq;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public partial class SpecService
{
    const long _DefaultAvatarID = 1;
    const long _DefaultFrameID = 1000;

    public Cosmetic GetCosmetic(long itemRefId)
    {
        if (_dataContainer.Cosmetics == null)
            Debug.LogErrorFormat("Cannot return {0} cosmetic as the specs are null!", itemRefId);
        return _dataContainer.Cosmetics?.FirstOrDefault(cosmetic => cosmetic.Id == itemRefId);
    }

    /// <summary>What a player wears who has chosen nothing. Only avatars and frames have one.</summary>
    public Cosmetic GetDefaultCosmetic(CosmeticType type)
    {
        if (_dataContainer.Cosmetics == null)
            Debug.LogErrorFormat("Cannot return {0} cosmetic as the specs are null!", type);
        // The constants are compared with ArtId, not with Id. A frame matches 1 or 1000, whichever
        // entry comes first; an avatar matches only 1.
        return _dataContainer.Cosmetics?.FirstOrDefault(cosmetic => cosmetic.Type == type && cosmetic.IdRefs.ArtId switch
        {
            _DefaultAvatarID => type is CosmeticType.Avatar or CosmeticType.Frame,
            _DefaultFrameID => type == CosmeticType.Frame,
            _ => false
        });
    }
}
