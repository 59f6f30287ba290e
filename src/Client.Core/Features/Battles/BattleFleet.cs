using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>One fleet or station of one side of a report, with its stats before and after the battle.</summary>
public class BattleFleet
{
    const int UsualLastLevel = 10;
    const int HighestGrade = 4;

    readonly FleetData _fleetData;

    // The fleet's places in the arrays of its side.
    readonly int[] _shipIndices;
    readonly UserProfile? _userData;
    StatDataSnapshot? _statsBeforeBattle;
    StatDataSnapshot? _statsAfterBattle;

    public BattleFleet(FleetData fleetData, int[] shipIndices, FleetDeployedData fleetDeployedData, List<Officer?>? officers, UserProfile? userData,
        bool isArmadaFleet, bool isAlliedToLocalPlayer)
        : this(fleetData, shipIndices, officers, userData, isArmadaFleet, isAlliedToLocalPlayer) =>
        (DeployedFleetData, ShipLayout) = (fleetDeployedData, fleetDeployedData.ShipLayout);

    public BattleFleet(FleetData fleetData, int[] shipIndices, Station? station, List<Officer?>? officers, UserProfile? userData, bool isArmadaFleet,
        bool isAlliedToLocalPlayer)
        : this(fleetData, shipIndices, officers, userData, isArmadaFleet, isAlliedToLocalPlayer) =>
        (Station, IsStarbase, ShipLayout) = (station, true, ShipsOfSide());

    /// <summary>An alliance's station.</summary>
    public BattleFleet(FleetData fleetData, int[] shipIndices, Station? station, AllianceProfile? allianceProfile, bool isArmadaFleet)
        : this(fleetData, shipIndices, null, null, isArmadaFleet, false) =>
        (Station, AsbAllianceProfile, IsASB, ShipLayout) = (station, allianceProfile, true, ShipsOfSide());

    BattleFleet(FleetData fleetData, int[] shipIndices, List<Officer?>? officers, UserProfile? userData, bool isArmadaFleet, bool isAlliedToPlayer)
    {
        (_fleetData, _shipIndices, Officers, _userData) = (fleetData, shipIndices, officers, userData);
        (IsArmadaFleet, IsAlliedToPlayer) = (isArmadaFleet, isAlliedToPlayer);
    }

    public bool IsStarbase { get; }
    public bool IsASB { get; }

    /// <summary>Whether the fleet fought as one of an armada.</summary>
    public bool IsArmadaFleet { get; }

    /// <summary>Whether the fleet is on the local player's side.</summary>
    public bool IsAlliedToPlayer { get; }
    public List<Officer?>? Officers { get; }
    public int DrydockCount => _fleetData.NumDrydocks;
    public int ShipCount => _shipIndices.Length;
    public IList<long>? ShipLayout { get; }
    public UserProfile? UserData => DeployedFleetData != null ? DeployedFleetData.User : _userData;
    public AllianceProfile? AsbAllianceProfile { get; }

    /// <summary>Null for a station.</summary>
    public FleetDeployedData? DeployedFleetData { get; }

    /// <summary>Null for a fleet.</summary>
    public Station? Station { get; }

    public StatDataSnapshot StatsBeforeBattle => _statsBeforeBattle ??= TakeStats(_fleetData.InitialShipHps, _fleetData.InitialShipShps,
        _fleetData.InitialShipLevels, _fleetData.InitialShipLevelPercentages, _fleetData.InitialCargo, _fleetData.InitialCargoList);

    public StatDataSnapshot StatsAfterBattle => _statsAfterBattle ??= TakeStats(_fleetData.FinalShipHps, _fleetData.FinalShipShps,
        _fleetData.FinalShipLevels, _fleetData.FinalShipLevelPercentages, _fleetData.FinalCargo, _fleetData.FinalCargoList);

    List<long> ShipsOfSide() => _shipIndices.Select(index => _fleetData.ShipIds[index]).ToList();

    StatDataSnapshot TakeStats(long[] hulls, long[] shields, int[] levels, float[] levelPercentages, Cargo cargo, List<Cargo> cargoList)
    {
        var stats = IsStarbase || IsASB ? Copy(Station) : TakeFleetStats(levels, levelPercentages, cargo, cargoList);
        stats.AddStat(StatType.CurrentHullHP, new ProgressData(Sum(hulls), Sum(_fleetData.MaxShipHps)));
        stats.AddStat(StatType.CurrentShieldHP, new ProgressData(Sum(shields), Sum(_fleetData.MaxShipShps)));
        return stats;
    }

    StatDataSnapshot TakeFleetStats(int[] levels, float[] levelPercentages, Cargo cargo, List<Cargo> cargoList)
    {
        var (stats, hull) = (Copy(DeployedFleetData), DeployedFleetData?.Hulls.FirstOrDefault());
        var grade = hull?.Grade ?? 0;
        if (_fleetData.DataType != FleetDataType.STARBASE && _shipIndices is [var ship] && ship < levels?.Length)
        {
            var needed = levels[ship] >= hull?.LastLevel ? 0 : Ship.GetRequiredTotalXPForLevel(levels[ship] + 1, grade);
            var share = ship < levelPercentages?.Length ? levelPercentages[ship] : 0;
            stats.AddStat(StatType.XP, new ProgressData(MathF.Round(needed * share), needed));
            stats.AddStat(StatType.Level, new ProgressData(levels[ship], hull?.LastLevel ?? UsualLastLevel));
        }

        // Outside of armadas the side has one cargo, that of its first ship.
        var (cargos, capacities) = IsArmadaFleet ? (cargoList ?? [], _fleetData.CargoMaxList ?? []) : ([cargo], [_fleetData.CargoMax]);
        stats.AddStat(StatType.CurrentCargo, new ProgressData(
            _shipIndices.Sum(index => index < cargos.Count ? cargos[index]?.Count ?? 0 : 0),
            _shipIndices.Sum(index => index < capacities.Count ? capacities[index] : 0))
        { Display = ProgressDataDisplayType.XofYValue });
        stats.AddStat(StatType.ShipGrade, new ProgressData(grade, HighestGrade));
        return stats;
    }

    static StatDataSnapshot Copy(IStatData? source) => source == null ? new StatDataSnapshot() : new StatDataSnapshot(source);

    long Sum(long[] values) => _shipIndices.Sum(index => index < values?.Length ? values[index] : 0);
}
