namespace Vantro.Orvex.Armadas;

/// <summary>Whether the player may open an armada on a target, or why not.</summary>
public enum ArmadaRequirementState
{
    NoAlliance,
    MissingArmadaBuilding,
    HasActiveArmada,
    ReachedAllianceTargetsLimit,
    ReachedArmadaTargetLimit,
    CannotReachTargetInTime,
    FleetIsInWarp,
    NoArmadaCostFound,
    FleetIsBattling,
    NoError,
    SoloArmadaTargetedByAnotherPlayer,
    AllianceStarbaseTargetedByAnotherAssault,
    AllianceStarbaseNotDeployed,
    PVPLocked,
    ReachedAllianceAssaultsTargetsLimit,
    ReachedAssaultTargetLimit,
    FleetIsInWarpAssault,
    FleetIsBattlingAssault,
    MtaGroupNotSpawned,
    MtaGroupDamaged,
    MtaAboutToStart,
    FleetCannotSetOff,
    TargetHasTruce,
    TargetIsFighting
}
