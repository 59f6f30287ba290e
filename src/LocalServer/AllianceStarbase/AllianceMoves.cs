using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.AllianceStarbase;

/// <summary>Brings the stations of alliances from one mooring to another.</summary>
internal sealed class AllianceMoves(
    ServerClock clock, StarMap map, Starbases starbases, AllianceStations stations, AllianceProducers producers, Membership members, Bank bank, Navigator navigator,
    StarbaseModules modules, ArmadaBook armadas, BattleBook battles, StaticTables tables, VisitedSystems visited)
{
    private const int WholeGalaxy = 100;

    private readonly AllianceStarbaseConfig _config = tables.Get<StaticSyncAllianceStarbaseConfResponse>().AllianceStarbaseConfig;
    private readonly BuffSpec _reach = modules.Specs[AllianceStations.Keel].BuffIds.Select(id => tables.Get<StaticSyncStarbaseBuffsSpecsResponse>().StarbaseBuffsSpecs[id])
        .First(static buff => buff.ModifierCode == (long)ClientModifierType.ModRelocationRange);

    /// <summary>A new station comes to where its founder lives. Nobody has to pay for that.</summary>
    public void MoorFirst(Player founder, Alliance alliance)
    {
        var home = starbases.HomeSystem(founder);
        var place = Enumerable.Range(0, WholeGalaxy).SelectMany(lanes => lanes == 0 ? [map.Find(home)!] : map.Around(home, lanes)).Select(system => FreePlaceIn(alliance.Instance, system))
            .FirstOrDefault(static place => place != AllianceStations.Recalled);
        stations.Place(alliance, place, DateTime.UnixEpoch);
    }

    /// <summary>Stars with a free mooring to which the station can be towed, the nearest first. Those into which the player can't look yet come last.</summary>
    public IEnumerable<long> FindMoorings(Player player, Alliance alliance)
    {
        if (stations.LevelOf(alliance.Id, AllianceStations.Keel) is 0)
        {
            return [];
        }

        var (from, reach, known) = (StartOf(stations.PlaceOf(alliance.Id)), ReachOf(alliance), visited.Of(player).Where(static system => !system.DeepSpace).ToHashSet());
        return map.Systems.Where(system => system.Id != from && system.Bodies.Exists(static body => body.Kind == Body.AllianceContainer))
            .Select(system => (System: system, Lanes: navigator.FindWay(from, system.Id, reach)?.Count)).Where(static place => place.Lanes != null)
            .OrderByDescending(place => known.Contains(place.System)).ThenBy(static place => place.Lanes)
            .Where(place => FreePlaceIn(alliance.Instance, place.System) != AllianceStations.Recalled).Select(static place => place.System.Id);
    }

    /// <param name="player">Whose rank has to allow it.</param>
    /// <param name="node">A mooring, or its star.</param>
    public void Move(Player player, long node)
    {
        var (alliance, from) = Check(player);
        var system = map.FindBody(node).System ?? map.Find(node) ?? throw HomeRefused.Unknown();
        if (stations.LastMove(alliance.Id).AddSeconds(_config.RelocationCooldownSeconds) > clock.Now)
        {
            throw HomeRefused.NotYet();
        }

        if (navigator.FindWay(StartOf(from), system.Id, ReachOf(alliance)) == null)
        {
            throw AllianceRefused.TooFarForStation();
        }

        Tow(alliance, system);
        bank.Pay(alliance, new Dictionary<long, long> { [_config.RelocationResourceId] = _config.RelocationCost });
    }

    /// <summary>Refused when another station lies there.</summary>
    public void Tow(Alliance alliance, StarSystem system)
    {
        var place = FreePlaceIn(alliance.Instance, system);
        if (place == AllianceStations.Recalled)
        {
            throw HomeRefused.NoRoom();
        }

        producers.Move(alliance, () => stations.Place(alliance, place, clock.Now));
    }

    /// <summary>Takes the station from its mooring. It lies nowhere until somebody tows it to another one.</summary>
    public void Recall(Player player)
    {
        var (alliance, from) = Check(player);
        if (from != AllianceStations.Recalled)
        {
            producers.Move(alliance, () => stations.Place(alliance, AllianceStations.Recalled, stations.LastMove(alliance.Id)));
        }
    }

    /// <summary>A station that lies nowhere comes from where they are made.</summary>
    private long StartOf(long place) => map.FindBody(place).System?.Id ?? _config.OriginSystemId;

    /// <summary>The longest lane along which the station can be towed.</summary>
    private int ReachOf(Alliance alliance) => (int)_reach.RankedBuffValues[stations.LevelOf(alliance.Id, AllianceStations.Keel) - 1];

    private (Alliance Alliance, long Place) Check(Player player)
    {
        var alliance = members.Own(player, Right.RelocateAllianceStarbase).Alliance;
        if (player.IsAway)
        {
            throw TerritoryRefused.Away();
        }

        if (IsAtWar(alliance))
        {
            throw HomeRefused.UnderAttack();
        }

        return stations.LevelOf(alliance.Id, AllianceStations.Keel) > 0 ? (alliance, stations.PlaceOf(alliance.Id)) : throw HomeRefused.Unknown();
    }

    /// <summary>Whether others gather against the station, or its own members gather there against others.</summary>
    private bool IsAtWar(Alliance alliance)
    {
        var id = alliance.Id.ToString(CultureInfo.InvariantCulture);
        return battles.IsBesieged(id) || armadas.All(alliance.Instance).Exists(armada => armada.Kind == ArmadaTargetType.AllianceStation && (armada.Target == id || armada.Alliance == alliance.Id));
    }

    private long FreePlaceIn(int instance, StarSystem system) =>
        system.Bodies.Find(body => body.Kind == Body.AllianceContainer && stations.At(instance, body.Id) == 0)?.Id ?? AllianceStations.Recalled;
}
