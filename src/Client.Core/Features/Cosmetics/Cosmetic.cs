namespace Vantro.OrvexServer.Models;

public partial class Cosmetic
{
    public const string CosmeticSlotDataKey = "cosmetic_slot";
    public const string HullIdDataKey = "hull_id";

    /// <summary>What of a player or a ship it changes.</summary>
    public enum CosmeticSlot
    {
        Unknown, Avatar, Frame, Ship_Hull, Ship_Projectile, Ship_Cloaking, Ship_Ability_Refit, Hailing_Frequency
    }

    public CosmeticSlot Slot => GetData(CosmeticSlotDataKey, out var slot) ? (CosmeticSlot)(int)slot : CosmeticSlot.Unknown;

    /// <summary>The only hull that it fits; -1 when it fits all.</summary>
    public long HullId => GetData(HullIdDataKey, out var hullId) ? hullId : -1;

    public bool GetData(string dataKey, out long data)
    {
        if (!string.IsNullOrEmpty(dataKey) && Data.TryGetValue(dataKey, out data))
            return true;
        data = -1;
        return false;
    }
}
