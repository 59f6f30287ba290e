namespace Vantro.OrvexServer.Services;

/// <summary>Whom the player may attack at their level.</summary>
public partial class FleetService
{
    IPVPBandingData<IPVPBand>? _pvpBandingData;

    public int MiningPVPUnlockLevel => PvpBandingData.MiningPVPUnlock;
    public int PVPShipOnShipUnlockLevel => PvpBandingData.ShipPVPUnlock;
    public int PVPStarbaseUnlockLevel => PvpBandingData.StationPVPUnlock;

    int PlayerLevel => _localProfile?.Level ?? 0;

    /// <summary>The stand-in answers only until the server's table is there.</summary>
    IPVPBandingData<IPVPBand> PvpBandingData => _pvpBandingData is null or EmptyPVPData ? _pvpBandingData = SpecService.GetPVPBandingData() : _pvpBandingData;

    public bool IsMiningPVPUnlocked() => PlayerLevel >= PvpBandingData.MiningPVPUnlock;
    public bool IsShipPVPUnlocked() => PlayerLevel >= PvpBandingData.ShipPVPUnlock;
    public bool IsStarbasePVPUnlocked() => PlayerLevel >= PvpBandingData.StationPVPUnlock;

    public PVPStatus GetPVPStatus(FleetDeployedData? targetShip, FleetPlayerData currentShip)
    {
        if (targetShip == null)
        {
            Debug.LogErrorFormat("FleetService\u00a0–\u00a0GetStatus: Cannot check status as passed ship is null!");
            return PVPStatus.Locked;
        }

        if (targetShip.User?.ProfileType != UserProfileDataType.OtherPlayer)
            return PVPStatus.CanAttack;

        var system = targetShip.Address.System;
        var isElsewhere = currentShip.Address.System != system;
        if (TerritoryCaptureService.IsSystemInTerritory(system))
            return isElsewhere ? PVPStatus.DifferentSystem : PVPStatus.CanAttack;

        var level = targetShip.User.Level;
        if (targetShip.IsMining || targetShip.DeployedFleet?.MiningSlot?.DockPointType == DockPointType.CAPTURING)
        {
            if (!IsMiningPVPUnlocked())
                return PVPStatus.Locked;
            return level < MiningPVPUnlockLevel ? PVPStatus.OtherPlayerTooLow : CheckTargetLevelAgainstBand(level, BandType.ShipMining);
        }

        if (!IsShipPVPUnlocked())
            return PVPStatus.Locked;
        if (level < PVPShipOnShipUnlockLevel)
            return PVPStatus.OtherPlayerTooLow;
        if (isElsewhere)
            return PVPStatus.DifferentSystem;
        return WaveDefenseService.CurrentWaveDefense != null && WaveDefenseService.CurrentWaveDefenseSystemId == system
            ? PVPStatus.LockedByWaveDefense
            : CheckTargetLevelAgainstBand(level, BandType.ShipInSpace);
    }

    public PVPStatus GetPVPStatus(BattleTargetData battleTargetData, FleetPlayerData currentShip)
    {
        if (battleTargetData.TargetAllianceStarbaseData != null)
            return IsStarbasePVPUnlocked() ? PVPStatus.CanAttack : PVPStatus.Locked;
        if (battleTargetData.TargetStarbaseData == null)
            return GetPVPStatus(battleTargetData.TargetFleetDeployedData, currentShip);

        var owner = battleTargetData.TargetUser;
        if (!IsStarbasePVPUnlocked() || owner?.ProfileType != UserProfileDataType.OtherPlayer)
            return PVPStatus.Locked;
        return owner.Level < PVPStarbaseUnlockLevel ? PVPStatus.OtherPlayerTooLow : CheckTargetLevelAgainstBand(owner.Level, BandType.Station);
    }

    /// <summary>A level without a band of its own forbids nothing.</summary>
    public PVPStatus CheckTargetLevelAgainstBand(int targetPlayerLevel, BandType bandType)
    {
        if (PvpBandingData.GetBand(PlayerLevel, bandType) is not { } band)
            return PVPStatus.CanAttack;
        if (targetPlayerLevel > band.UpperBand)
            return PVPStatus.OtherPlayerTooHigh;
        return targetPlayerLevel < band.LowerBand ? PVPStatus.OtherPlayerTooLow : PVPStatus.CanAttack;
    }
}
