/*
 * Looks a ship's hull up in a stored list and gives the icon set for it. The first entry with that
 * hull wins; without one the result is false and the icon 1.
 */
namespace Vantro.Orvex.Inbox;

/// <summary>Ships whose battles have an icon of their own.</summary>
public class BattleReportShipIconOverride : SettingsAsset
{
    const int UsualIcon = 1;

    [Stored] public IconOverrideMap[] IconOverrideMappings = [];

    public struct IconOverrideMap
    {
        [Stored] public long HullId;
        [Stored] public int IconID;
    }

    public bool TryGetOverrideMapping(long playerShipHullId, out int iconID)
    {
        foreach (var mapping in IconOverrideMappings)
        {
            if (mapping.HullId != playerShipHullId)
                continue;
            iconID = mapping.IconID;
            return true;
        }

        iconID = UsualIcon;
        return false;
    }
}
