namespace Vantro.OrvexServer.Models;

/// <summary>Bits of a report's flags.</summary>
public static class BattleResultFlags
{
    public const int HIDDEN_PLAYER = 2;
    public const int HIDDEN_ALLIANCE = 4;
    public const int INITIATOR_SUPPORTED = 8;
    public const int TARGET_SUPPORTED = 16;
    public const int INITIATOR_DISRUPTED = 32;
    public const int TARGET_DISRUPTED = 64;
    public const int MULTI_TARGET_ARMADA = 128;
}
