namespace Vantro.OrvexServer.Services;

/// <summary>Why a fleet may attack another player, or why not.</summary>
public enum PVPStatus
{
    CanAttack, Locked, OtherPlayerTooHigh, OtherPlayerTooLow, DifferentSystem, LockedByWaveDefense
}
