using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Officers;
using Vantro.Networking.Core;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using ComponentSpecResponse = Orvex.LocalServer.Messages.GameServer.ComponentSpecResponse;
using Ship = Orvex.LocalServer.Fleets.Ship;

namespace Orvex.Game.Tests.Client;

/// <summary>What the client says of a fight before it, and what the server makes of it.</summary>
public sealed class ThreatTests : ClientBench
{
    private const int Fights = 2000;
    private const int PlayersHulls = 8;

    private readonly Random _dice = new(7);

    /// <summary>The next better one of each.</summary>
    private Dictionary<long, long> _parts = [];

    /// <summary>Whoever goes by the word must neither lose an easy fight nor come home from one as a wreck.</summary>
    [Fact]
    public void TheClientForetellsWhatAFightCosts()
    {
        Enter();
        var threats = Service<ThreatLevelService>();
        var rules = Host.Get<BattleRules>();
        var specs = Host.Get<ShipSpecs>();
        _parts = Host.Get<StaticTables>().Get<ComponentSpecResponse>().ComponentSpecs
            .Where(static part => part.Value.UpgradeIds.Count > 0).ToDictionary(static part => part.Key, static part => part.Value.UpgradeIds[0]);
        var (told, defeats) = (new Dictionary<ThreatLevel, int>(), 0);
        var faults = new List<string>();
        for (var fight = 0; fight < Fights; fight++)
        {
            var ships = new[] { Any(1), Any(2) };
            var fleets = ships.Select(Show).ToArray();
            var ratings = fleets.Select(fleet => threats.GetFleetRatings(fleet, fleet.ID, true)).ToArray();
            var (own, other) = (ratings[0], ratings[1]);
            var threat = threats.GetThreatLevel(threats.CalculateThreatLevel(
                own[0], own[1], own[2], own[3], other[0], other[1], other[2], other[3], (int)fleets[0].Hull!.Type, (int)fleets[1].Hull!.Type));
            var fighters = ships.Select(ship => new Fighter(ship, specs.Of(ship), (long)(specs.Of(ship).Hull - ship.Damage), (long)specs.Of(ship).Shield)).ToArray();
            var before = fighters[0].Hull;
            var wins = rules.Fight([fighters[0]], [fighters[1]], _dice).InitiatorWins;
            var lost = (before - fighters[0].Hull) / specs.Of(ships[0]).Hull;
            told[threat] = told.GetValueOrDefault(threat) + 1;
            defeats += threat == ThreatLevel.Normal && !wins ? 1 : 0;
            var isTrue = threat switch
            {
                ThreatLevel.VeryHard or ThreatLevel.Hard => !wins,
                ThreatLevel.Normal => true,
                ThreatLevel.Easy => wins && lost < 0.35,
                _ => wins && lost < 0.1
            };
            if (!isTrue)
                faults.Add($"{threat} {wins} -{lost:P0} | {ships[0].Hull}.{ships[0].Level} {string.Join(" ", own)} | {ships[1].Hull}.{ships[1].Level} {string.Join(" ", other)}");
        }

        Assert.True(faults.Count <= Fights / 20, $"{faults.Count} of {Fights}:\n{string.Join("\n", faults)}");
        Assert.True(told.GetValueOrDefault(ThreatLevel.Normal) < Fights / 4, "Too often it says nothing.");
        Assert.True(defeats < told[ThreatLevel.Normal] / 10, $"{defeats} of {told[ThreatLevel.Normal]} medium threats are defeats.");
        Assert.Empty(Errors);
    }

    /// <summary>As the scan says.</summary>
    [Theory]
    [InlineData(HullType.Destroyer, HullType.Battleship)]
    [InlineData(HullType.Battleship, HullType.Explorer)]
    [InlineData(HullType.Explorer, HullType.Destroyer)]
    public void EachKindOfShipBeatsAnother(HullType strong, HullType weak)
    {
        var (rules, specs) = (Host.Get<BattleRules>(), Host.Get<ShipSpecs>());
        var ship = new Ship(1, "somebody", 1, 1, 1, 1, 0, 0, Now);
        var figures = specs.Of(ship);
        var victories = Enumerable.Range(0, 50).Count(_ => rules.Fight([Sail(strong)], [Sail(weak)], _dice).InitiatorWins);
        Assert.True(victories > 40, $"{victories} of 50");

        Fighter Sail(HullType kind) => new(ship, figures with { Type = (LocalServer.Messages.GameServer.HullType)kind }, (long)figures.Hull, (long)figures.Shield);
    }

    /// <summary>The player's ship is mended, and the raider keeps its holes.</summary>
    [Fact]
    public void ARaiderWhoIsTooStrongIsSoNoMoreAtTheSecondTry()
    {
        const int Wayfarer = 1, Prowler = 10;
        Enter();
        var (threats, rules, specs) = (Service<ThreatLevelService>(), Host.Get<BattleRules>(), Host.Get<ShipSpecs>());
        var ships = new[] { new Ship(1, "somebody", 1, Wayfarer, 1, 1, 0, 0, Now), new Ship(2, "somebody", 2, Prowler, 1, 4, 0, 0, Now) };
        Assert.Equal((ThreatLevel.Hard, false), (Threat(), Fight()));
        Assert.True(Threat() > ThreatLevel.Hard && Fight());

        ThreatLevel Threat()
        {
            var fleets = ships.Select(Show).ToArray();
            var ratings = fleets.Select(fleet => threats.GetFleetRatings(fleet, fleet.ID, true)).ToArray();
            return threats.GetThreatLevel(threats.CalculateThreatLevel(
                ratings[0][0], ratings[0][1], ratings[0][2], ratings[0][3], ratings[1][0], ratings[1][1], ratings[1][2], ratings[1][3], (int)fleets[0].Hull!.Type, (int)fleets[1].Hull!.Type));
        }

        bool Fight()
        {
            var fighters = ships.Select(ship => new Fighter(ship, specs.Of(ship), (long)(specs.Of(ship).Hull - ship.Damage), (long)specs.Of(ship).Shield)).ToArray();
            var hasWon = rules.Fight([fighters[0]], [fighters[1]], _dice).InitiatorWins;
            ships[1] = ships[1] with { Damage = specs.Of(ships[1]).Hull - fighters[1].Hull };
            return hasWon;
        }
    }

    /// <summary>In the dock and in space, for the client and for the server.</summary>
    [Fact]
    public void ResearchMakesTheShipsOfItsPlayerStronger()
    {
        Enter();
        var fleet = Service<FleetService>().GetAllPlayerFleets().First(static fleet => fleet.HasShip);
        var ship = Host.Get<Ships>().In(fleet.ID)[0];
        var before = Host.Get<ShipSpecs>().Of(ship);
        for (var project = 21; project <= 32; project++)
            Control($"give research {project} 5").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Step(1, 2);

        var figures = Host.Get<ShipSpecs>().Of(ship);
        Assert.True(figures.Hull > before.Hull * 1.2 && figures.Shield > before.Shield * 1.2 && figures.Firepower > before.Firepower * 1.2);
        Assert.Equal((figures.Hull, figures.Shield), (fleet.GetStat(StatType.HullHP).CurrentValue, fleet.GetStat(StatType.ShieldHP).CurrentValue));
        Show(ship);
        Assert.Empty(Errors);
    }

    /// <summary>For both sides, and for no other kind.</summary>
    [Fact]
    public void ABoostForDestroyersHelpsThemAlone()
    {
        const int Boost = 30011, AnyBoostsPlace = 1401, Talon = 2, Bulwark = 3;
        Enter();
        Control($"give boost {Boost} 1").Wait();
        var (player, specs) = (Host.Get<AccountBook>().People().Single(), Host.Get<ShipSpecs>());
        var ships = new[] { Talon, Bulwark }.Select(hull => new Ship(hull, player.Id, hull, hull, 1, 3, 0, 0, Now)).ToList();
        var before = ships.ConvertAll(ship => specs.Of(ship).Firepower);
        Host.Get<Boosts>().Use(player, Boost, AnyBoostsPlace);

        Assert.InRange(specs.Of(ships[0]).Firepower, before[0] * 1.15, before[0] * 1.2);
        Assert.Equal(before[1], specs.Of(ships[1]).Firepower);
        StepUntil(Sync(SyncLevel.Full));
        ships.ForEach(ship => Show(ship));
        Assert.Empty(Errors);
    }

    private Ship Any(int id)
    {
        var hull = _dice.Next(1, PlayersHulls + 5);
        var ship = new Ship(id, "somebody", id, hull, hull <= PlayersHulls ? _dice.Next(1, 4) : 1, hull <= PlayersHulls ? _dice.Next(1, 16) : _dice.Next(1, 61), 0, 0, Now);
        var specs = Host.Get<ShipSpecs>();
        if (hull <= PlayersHulls)
            ship = ship with { Parts = string.Join(' ', specs.PartsOf(ship).Select(part => _parts.TryGetValue(part, out var better) && _dice.Next(2) == 0 ? better : part)) };
        return ship with { Damage = Math.Floor(specs.Of(ship).Hull * _dice.NextDouble() * 0.8) };
    }

    private FleetDeployedData Show(Ship ship)
    {
        var specs = Host.Get<ShipSpecs>();
        var record = new DeployedFleetJSON
        {
            FleetId = ship.Fleet, Uid = ship.Owner, FleetType = DeployedFleetType.Player, ShipIds = [ship.Id], HullIds = [ship.Hull], Attributes = [], Stats = [],
            ActiveBuffs = [.. specs.LastingBonusesOf(ship).Select(static bonus => new ActiveBuffJSON { BuffId = bonus.Buff.BuffId, ActivatorId = bonus.Officer, Ranks = [.. bonus.Ranks] })],
            ShipTiers = new() { [ship.Id] = ship.Tier }, ShipLevels = new() { [ship.Id] = ship.Level }, ShipLevelPercentages = new() { [ship.Id] = 0 },
            ShipAttributes = new() { [ship.Id] = new() { [(int)ClientModifierType.ShipHullDamage] = (float)ship.Damage } }, ShipStats = [],
            ShipComponents = new() { [ship.Id] = [.. specs.PartsOf(ship)] }
        };
        var fleet = Service<DeploymentService>().CreateFleetDeployedData(record, null);
        var crew = Host.Get<Roster>().In(ship.Fleet)
            .ToDictionary(static officer => officer.Seat, static officer => new OfficerData { OfficerId = officer.Id, OfficerLevel = officer.Level, OfficerRank = officer.Rank });
        fleet.FleetOfficers = Service<OfficerService>().CreateSyntheticOfficers(crew, DeployedFleetType.Player, ship.Fleet, new IdRefs(), 0);
        Service<DeploymentService>().UpdateFleetRating(fleet);

        var figures = specs.Of(ship);
        Assert.Equal((figures.Hull, figures.Shield, figures.Dodge), (Value(StatType.HullHP), Value(StatType.ShieldHP), Value(StatType.Dodge)));
        Assert.Equal(figures.Firepower, Value(StatType.Attack), 0.6);
        return fleet;

        double Value(StatType type) => fleet.GetStat(type).CurrentValue;
    }
}
