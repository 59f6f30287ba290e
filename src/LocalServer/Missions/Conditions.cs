using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Missions;

/// <summary>What a player must have before a mission is given out.</summary>
internal sealed class Conditions(StarbaseModules modules, ProfileBook profiles, Standings standings, Ships ships, ShipSpecs specs, Bridge bridge, MissionLog log, StaticTables tables)
{
    public const string Sensor = "SENSOR";

    private readonly Dictionary<long, HullSpec> _hulls = tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.ToDictionary();
    private readonly Dictionary<long, int> _sensors = tables.Get<ComponentSpecResponse>().ComponentSpecs
        .Where(static part => part.Value.SensorSpec != null).ToDictionary(static part => part.Key, static part => part.Value.SensorSpec.SensorRating);

    public bool AreMet(Player player, MissionPlan plan) => plan.Spec.AcceptanceRequirements.All(condition => IsMet(player, condition));

    private bool IsMet(Player player, MissionRequirement condition) => condition.Type switch
    {
        MissionRequirementType.SAllOfficersCoreStatTotal => condition.AllOfficersCoreStatTotalParams is var total
            && Any(player, ship => bridge.StatsIn(ship, total.Type).Sum() >= total.Value),
        MissionRequirementType.SAtLeastOneOfficerWithCoreStat => condition.AtLeastOneOfficerWithCoreStatParams is var best
            && Any(player, ship => bridge.StatsIn(ship, best.Type).Any(value => value >= best.Value)),
        MissionRequirementType.SStarbaseModuleLevel => modules.LevelOf(player, condition.StarbaseModuleLevelParams.Type) >= condition.StarbaseModuleLevelParams.Value,
        MissionRequirementType.SPreviouslyCompletedMission => log.Find(player, condition.PreviouslyCompletedMissionParams.Value) is { IsPaid: true },
        MissionRequirementType.SHullType => Count(player, ship => _hulls[ship.Hull].Type == condition.HullTypeParams.Type) >= condition.HullTypeParams.Value,
        MissionRequirementType.SHullGrade => Count(player, ship => _hulls[ship.Hull].Grade >= condition.HullGradeParams.Grade) >= condition.HullGradeParams.Value,
        MissionRequirementType.SComponentValue => Any(player, ship => specs.PartsOf(ship).Any(part => _sensors.GetValueOrDefault(part) > condition.ComponentValueParams.Value)),
        MissionRequirementType.SPlayerLevelRange => profiles.Of(player).Level is var level
            && level >= condition.PlayerLevelRangeParams.MinValue && (condition.PlayerLevelRangeParams.MaxValue < 1 || level <= condition.PlayerLevelRangeParams.MaxValue),
        MissionRequirementType.SFactionStanding => standings.TierOf(player, condition.FactionStandingParams.Id) >= condition.FactionStandingParams.Amount,
        _ => false,
    };

    private bool Any(Player player, Func<Ship, bool> isRight) => Count(player, isRight) > 0;

    private int Count(Player player, Func<Ship, bool> isRight) => ships.AllOf(player).Count(id => ships.Find(player, id) is { } ship && isRight(ship));
}
