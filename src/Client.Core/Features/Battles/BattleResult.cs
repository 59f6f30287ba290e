namespace Vantro.OrvexServer.Models;

/// <summary>The full report of a battle, as the server sends it.</summary>
public partial class BattleResult
{
    BattleLog? _log;

    public PlanetSlotsConfig.Types.Slot? Coordinates { get; set; }

    public SlotJSON CoordsJSON
    {
        set => Coordinates = value ?? SlotJSON.Zero;
    }

    public bool IsArmadaBattle => BattleOutcome.IsArmada(BattleType);
    public bool IsResourceTransferredViaFleetCargo => BattleType != BattleType.ARMADA_ASB;

    /// <summary>The log is read once.</summary>
    public BattleLog GetBattleLog() => _log ??= BattleEventBuilder.Read(this);
}
