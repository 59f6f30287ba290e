namespace Vantro.OrvexServer.Models;

public enum MiningSlotState
{
    Unknown = -1, Unoccupied, BattleInProgress, Occupied, OccupiedAndMining, Depleted
}
