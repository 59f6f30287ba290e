namespace Vantro.OrvexServer.Models;

public enum BattleResultType
{
    DEFEAT, VICTORY, PARTIAL_VICTORY
}
