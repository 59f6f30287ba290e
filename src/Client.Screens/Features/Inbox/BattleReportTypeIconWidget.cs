/*
 * Picks the icon and colour of a battle report once, while binding, so a report that has changed
 * must be bound again. An icon set for the player's hull goes before the battle type.
 */
namespace Vantro.Orvex.Inbox;

/// <summary>What kind of battle it was, and in colour how a new one ended.</summary>
public class BattleReportTypeIconWidget : Widget<IBattleResultHeader>
{
    [Stored] ImageSelector _battleTypeIcon;
    [Stored] ColourSelector _battleTypeColour;
    [Stored] BattleReportShipIconOverride _overrideMappings;

    protected override void OnDidBindContext()
    {
        _battleTypeIcon.SetIdentifierParams(GetTypeIconId(m_context.BattleType));
        _battleTypeColour.SetIdentifierParams(!m_context.IsNew ? 0 : m_context.IsPlayerWinner ? 1 : 2);
    }

    int GetTypeIconId(BattleType battleType)
    {
        if (_overrideMappings.TryGetOverrideMapping(m_context.PlayerShipHullId, out var icon))
            return icon;
        // The condition covers both cutting beam types: begun and won by the player they give 5,
        // otherwise they fall through to 1.
        return battleType switch
        {
            BattleType.BASE or BattleType.ARMADA_BASE => 0,
            BattleType.ARMADA_MARAUDER => 2,
            BattleType.ARMADA_ASB => 3,
            BattleType.ARMADA_MTA => 4,
            BattleType.PVE_CUTTING_BEAM or BattleType.PVP_CUTTING_BEAM when m_context is { IsPlayerInitiator: true, IsPlayerWinner: true } => 5,
            _ => 1
        };
    }
}
