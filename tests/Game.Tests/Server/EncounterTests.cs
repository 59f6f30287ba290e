using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Fights as the server decides them, whatever the client says.</summary>
public sealed class EncounterTests : GameBench
{
    private const int Attack = (int)TargetAction.Attack;
    private const int Capture = (int)TargetAction.Capture;
    private const int Dock = (int)TargetAction.Dock;
    private const string Victory = "battle_result_headers";
    private const long SystemOfAFaction = 1188;
    private const long HeartOfAFaction = 1008;

    private string _player = "";
    private long _home;
    private long _fleet;

    /// <param name="isOlder">Whether the server began the fight before it noted what that takes of the hulls, and not only what is left.</param>
    [Theory, InlineData(false), InlineData(true)]
    public async Task AHostileIsFoughtAndItsLootComesHomeInTheHold(bool isOlder)
    {
        await Enter();
        var hostile = (await Hostiles()).First();
        var id = (long)hostile["fleet_id"]!;
        await Control("give module 18 1");
        await Control("give ship 7");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();

        // Where the client believes the target to be doesn't count.
        var reply = await Order(strong, id, x: -900, strength: 1_000_000);
        Assert.Null(reply.Error);
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Assert.Equal(14, (await Order(strong, id)).Error.Code);
        if (isOlder)
        {
            Host.Get<Database>().InTransaction(() => Host.Get<Database>().Run(
                $"update battle set battle = json_set(battle, '$.Left', (select json_group_object(key, json_remove(value, '$.Lost')) from json_each(battle, '$.Left')))"));
        }

        Time.Advance(11);

        var state = Json(await Game("POST sync"));
        var fleet = state["my_deployed_fleets"]![strong.ToString()]!;
        var loot = fleet["fleet_data"]!["cargo"]!["resources"]!.AsObject().Single();
        Assert.Equal((0, true), ((int)fleet["state"]!, (long)loot.Value! > 0));
        Assert.DoesNotContain(await Hostiles(), other => (long)other["fleet_id"]! == id);

        var header = state[Victory]!.AsArray().Single()!;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.Equal((true, _player, (long)loot.Value!), ((bool)report["initiator_wins"]!, (string)report["initiator_id"]!, (long)report["resources_transferred"]![loot.Key]!));
        var wreck = report["target_fleet_data"]!;
        Assert.Equal((0, (long)wreck["max_ship_hps"]![0]!), ((long)wreck["final_ship_hps"]![0]!, (long)wreck["initial_ship_hps"]![0]!));

        // Another hostile takes the place at the camp after a while.
        Time.Advance(120);
        Assert.Contains(await Hostiles(), other => (long)other["fleet_id"]! == id);

        // Nobody else reads it.
        await SignIn();
        Assert.Equal(400, (await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}")).Error.Code);
    }

    /// <summary>The button for it is there as soon as the last fight is over.</summary>
    [Fact]
    public async Task WhoHasJustFoughtMayBeSentToTheNextFightAndBeginsItRested()
    {
        var strong = await WinOnce();
        var fleets = Host.Get<DeployedFleets>();
        var isOver = Now;

        var next = (long)(await Hostiles())[0]["fleet_id"]!;
        Host.Get<Database>().InTransaction(() =>
        {
            var hostile = fleets.Find(next)!;
            (hostile.Course, hostile.Position) = (null, fleets.Find(strong)!.Position);
            fleets.Save(hostile);
        });
        Assert.Null((await Order(strong, next)).Error);
        Assert.Equal("PreBattle", await Until(strong, "PreBattle"));
        Assert.InRange((Now - isOver).TotalSeconds, 3, 6);
    }

    /// <summary>The hostile flies on in the moment that the fleet still has to itself.</summary>
    [Fact]
    public async Task WhoHasJustFoughtMeetsTheNextHostileOnItsWay()
    {
        var strong = await WinOnce();
        var fleets = Host.Get<DeployedFleets>();

        var next = (long)(await Hostiles())[0]["fleet_id"]!;
        Host.Get<Database>().InTransaction(() =>
        {
            var hostile = fleets.Find(next)!;
            var place = fleets.Find(strong)!.Position;
            (hostile.Course, hostile.Position) = (null, place * 1.3f);
            Host.Get<FleetOrders>().Fly(hostile, place * -1);
        });
        Assert.Null((await Order(strong, next)).Error);
        var course = fleets.Find(strong)!.Course!;
        var quarry = fleets.Find(next)!;
        Assert.InRange((quarry.PositionAt(course.Arrives) - course.Target).Length, 0, 5);
    }

    /// <summary>The hostile has flown on since the order.</summary>
    [Fact]
    public async Task AChaseGoesOnWhileTheGameIsClosed()
    {
        await Enter();
        var quarry = (long)(await Hostiles())[0]["fleet_id"]!;
        Assert.Null((await Order(_fleet, quarry)).Error);
        Host.Get<Database>().InTransaction(() =>
        {
            var hostile = Host.Get<DeployedFleets>().Find(quarry)!;
            (hostile.Course, hostile.Position) = (null, hostile.Position * -1);
            Host.Get<DeployedFleets>().Save(hostile);
        });
        var closed = Now;
        Restart(() => Time.Advance(3600));
        var report = Json(await Game("POST sync"))[Victory]!.AsArray().Single()!;
        Assert.InRange(WireTime.Read((string)report["battle_time"]!), closed, closed.AddMinutes(10));
    }

    /// <summary>What its hold protects is at home. The rest the report names, whether or not the winner had room for it.</summary>
    [Fact]
    public async Task WhoLosesHisShipReadsWhatWasInItsHold()
    {
        await Enter();
        var (ships, player) = (Host.Get<Ships>(), Host.Get<AccountBook>().Find(_player)!);
        var ship = ships.In(_fleet).Single();
        var figures = Host.Get<ShipSpecs>().Of(ship);
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(player, _fleet);
            fleet.Cargo[5] = figures.SafeCargo + 50;
            Host.Get<DeployedFleets>().Save(fleet);
            ships.Store(ship with { Damage = figures.Hull - 1, ShieldDamage = figures.Shield, Changed = Now });
        });
        Assert.Null((await Order(_fleet, (long)(await Hostiles()).First()["fleet_id"]!)).Error);
        await Until(_fleet, "Battling");
        Time.Advance(11);

        var header = Json(await Game("POST sync"))[Victory]!.AsArray().Single()!;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.False((bool)report["initiator_wins"]!);
        Assert.Equal(50, (long)report["resources_transferred"]!["5"]!);
        Assert.Empty(report["initiator_fleet_data"]!["final_cargo"]!["resources"]!.AsObject());
    }

    /// <summary>The other one would have it too, out of nothing.</summary>
    [Fact]
    public async Task WhoLosesAFightButNotHisShipKeepsHisCargo()
    {
        await Enter();
        var target = _fleet;
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{target}}}")).Error);
        await Enter();
        await Control("give level 14");
        var (fleets, ships) = (Host.Get<DeployedFleets>(), Host.Get<Ships>());
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(Host.Get<AccountBook>().Find(_player)!, _fleet);
            fleet.Cargo[5] = 50;
            fleets.Save(fleet);

            // Hulls that last longer than any fight.
            new[] { _fleet, target }.SelectMany(ships.In).ToList().ForEach(ship => ships.Store(ship with { Damage = -1e9, Changed = Now }));
        });
        Assert.Null((await Order(_fleet, target)).Error);
        Assert.Equal("Battling", await Until(_fleet, "Battling"));
        Time.Advance(11);

        Assert.False((bool)Json(await Game("POST sync"))[Victory]!.AsArray().Single()!["initiator_wins"]!);
        Assert.Equal((50, 0), (fleets.Find(_fleet)!.Cargo.GetValueOrDefault(5), fleets.Find(target)!.Cargo.GetValueOrDefault(5)));
    }

    [Fact]
    public async Task ShotsDifferAndAsManyAsPromisedAreCritical()
    {
        await Enter();
        var ship = Host.Get<Ships>().In(_fleet).Single();
        var figures = Host.Get<ShipSpecs>().Of(ship);
        var gun = figures.Weapons[0] with { LeastDamage = 1000, MostDamage = 2000, Shots = 10_000, WarmUp = 1, CoolDown = 1, CriticalChance = 0.1, CriticalFactor = 3 };
        var gunner = new Fighter(ship, figures with { Weapons = [gun] }, 1, 0);
        gunner.Feel(new ShipBonus(new BuffSpec { ModifierCode = (int)ClientModifierType.ModCritChance, RankedBuffValues = { 0.2f } }, 0), lastRound: 1);
        var log = Host.Get<BattleRules>().Fight([gunner], [new Fighter(ship, figures with { Weapons = [] }, 1_000_000, 0)], new Random(1)).Log;

        // What the hull lost, and what was warded off. The last shot finds less than it could destroy.
        var shots = log.Index().Where(static line => line.Item == "-98").SkipLast(1)
            .ToLookup(shot => log[shot.Index + 7] == "1", shot => long.Parse(log[shot.Index + 8]) + long.Parse(log[shot.Index + 12]));
        Assert.InRange((double)shots[true].Count() / (shots[true].Count() + shots[false].Count()), 0.25, 0.35);
        foreach (var (hits, factor) in new[] { (shots[false], 1), (shots[true], 3) })
        {
            Assert.InRange(hits.Min(), 1000 * factor, 1100 * factor);
            Assert.InRange(hits.Max(), 1900 * factor, 2000 * factor);
        }
    }

    [Fact]
    public async Task AStarThatDestroysAShipLeavesWhatItsHoldProtects()
    {
        await Enter();
        var (fleets, ships, stock, hazards) = (Host.Get<DeployedFleets>(), Host.Get<Ships>(), Host.Get<ResourceStock>(), Host.Get<Hazards>());
        var player = Host.Get<AccountBook>().Find(_player)!;
        var mine = Host.Get<StarMap>().Systems.Where(star => hazards.DamageAt(star.Id) > 0).SelectMany(star => Host.Get<DockingPoints>().FreeMinesIn(player.Instance, star)).First();
        var (ship, before) = (ships.In(_fleet).Single(), stock.Of(player).GetValueOrDefault(mine.Resource));
        var figures = Host.Get<ShipSpecs>().Of(ship);
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(player, _fleet);
            fleet.System = mine.System;
            Host.Get<Miners>().Dock(fleet, mine, Now.AddHours(-10));
            ships.Store(ship with { Damage = figures.Hull - 1 });
            hazards.Threaten(fleet, Now);
        });
        Time.Advance(600);
        Assert.Null(fleets.Find(_fleet));
        Assert.NotEqual(0, figures.SafeCargo);
        Assert.Equal(before + figures.SafeCargo, stock.Of(player)[mine.Resource]);

        // Its owner reads what destroyed it, until it is mended.
        Assert.Equal(DamageSources.Hazard, await Cause());
        await Control("give resource 2 10000");
        Assert.Null((await Game("POST fleet/repair", $"{{\"fleet_id\":{_fleet}}}")).Error);
        Time.Advance(3600);
        Assert.Equal(DamageSources.NotSet, await Cause());

        async Task<DamageSources> Cause() => (DamageSources)(int)Json(await Game("POST sync"))["ships"]!.AsObject().Single().Value!["cause_of_destruction"]!;
    }

    /// <summary>It may also be ended by the journey of its player to another server.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task AWarpThatAStarEndsBeforeItBeginsCostsNothing(bool isDestroyed)
    {
        await Enter();
        var (ships, stock, hazards, map) = (Host.Get<Ships>(), Host.Get<ResourceStock>(), Host.Get<Hazards>(), Host.Get<StarMap>());
        var player = Host.Get<AccountBook>().Find(_player)!;
        var (ship, before) = (ships.In(_fleet).Single(), stock.Of(player)[1]);
        Host.Get<Database>().InTransaction(() =>
        {
            var (fleet, star) = (Host.Get<FleetOrders>().Launch(player, _fleet), map.Systems.First(star => hazards.DamageAt(star.Id) > 0));
            fleet.System = star.Id;
            fleet.Course = Host.Get<Navigator>().Plot([star.Id, star.Lanes[0].To], Host.Get<ShipSpecs>().Of(ship), default, default, Now, TargetAction.Null, "") with { Paid = new() { [1] = 50 } };
            Host.Get<DeployedFleets>().Save(fleet);
            if (isDestroyed)
            {
                ships.Store(ship with { Damage = ships.HullOf(ship) - 1 });
                Host.Get<HazardHurts>().FallDue(_fleet, Now);
            }
            else
            {
                Host.Get<Arrivals>().BringHome(fleet, Now);
            }
        });
        Assert.Null(Host.Get<DeployedFleets>().Find(_fleet));
        Assert.Equal(before + 50, stock.Of(player)[1]);
    }

    /// <summary>It jumped back to where it had set off, and burst there.</summary>
    [Fact]
    public async Task AShipThatAStarDestroysOnItsWayBurstsWhereItIs()
    {
        await Enter();
        using var line = await OpenLine();
        var (fleets, ships, hazards) = (Host.Get<DeployedFleets>(), Host.Get<Ships>(), Host.Get<Hazards>());
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(Host.Get<AccountBook>().Find(_player)!, _fleet);
            (fleet.System, fleet.Position) = (Host.Get<StarMap>().Systems.First(star => hazards.DamageAt(star.Id) > 0).Id, new Spot(300, 0));
            Host.Get<FleetOrders>().Fly(fleet, new Spot(-900, 0));
        });
        Time.Advance(5);
        var place = Host.Get<Database>().InTransaction(() =>
        {
            ships.In(_fleet).ForEach(ship => ships.Store(ship with { Damage = ships.HullOf(ship) - 1 }));
            var there = fleets.Find(_fleet)!.PositionAt(Now);
            Host.Get<HazardHurts>().FallDue(_fleet, Now);
            return there;
        });
        Assert.True(place.X < 299);

        JsonNode last;
        do
        {
            var news = (await Receive(line))["rtc_data"]!["payload"]![0]!;
            last = (string)news["key"]! == "deployed_fleet:change" ? JsonNode.Parse((string)news["data"]!)! : new JsonObject { ["is_destroyed"] = false };
        }
        while (!(bool)last["is_destroyed"]!);
        Assert.Equal(place.ToJson().ToJsonString(), last["current_coords"]!.ToJsonString());
    }

    [Theory]
    [InlineData("hostile", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle)]
    [InlineData("station", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle)]
    [InlineData("station that moves", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetWarpedOut)]
    [InlineData("mine", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInBattle)]
    [InlineData("station at peace", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetAtPeace)]
    [InlineData("ship of an armada", FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetInArmada)]
    public async Task WhoComesLaterThanOthersIsToldWhyThereIsNoFight(string target, FleetInterceptInterruptionCause reason)
    {
        await Enter();
        var (owner, hostile) = (_player, target switch { "hostile" => (long)(await Hostiles())[0]["fleet_id"]!, "ship of an armada" => _fleet, _ => 0 });
        var accounts = Host.Get<AccountBook>();
        if (hostile == _fleet)
        {
            Host.Get<Database>().InTransaction(() => Host.Get<FleetOrders>().Launch(accounts.Find(owner)!, hostile));
        }

        var mine = target == "mine" ? (long)(await DockingPoints()).First(static point => (int)point["point_type"]! == 0)["id"]! : 0;
        var first = await SetOff();
        var second = await SetOff();
        if (target == "station that moves")
        {
            var starbases = Host.Get<Starbases>();
            Host.Get<Database>().InTransaction(() => starbases.Move(accounts.Find(owner)!, Host.Get<StarMap>().Systems.First(star => star.Id != _home && starbases.HasRoomIn(1, star.Id)).Id));
        }
        else if (target == "station at peace")
        {
            Host.Get<Database>().InTransaction(() => Host.Get<PeaceShields>().Raise(accounts.Find(owner)!, new PeaceShield(0, Now, Now.AddHours(8))));
        }
        else if (target == "ship of an armada")
        {
            var (armadas, place) = (Host.Get<ArmadaBook>(), Host.Get<DeployedFleets>().Find(hostile)!.Position);
            Host.Get<Database>().InTransaction(() => armadas.Join(
                armadas.Add(new Armada(0, owner, 0, 1, _home, place, ArmadaTargetType.Station, first, first, default, Now, Now, 3, 0)), hostile, owner));
        }

        var told = new List<Notification>();
        for (var i = 0; i < 400 && told.Count == 0; i++)
        {
            Time.Advance(0.5);
            Session = i % 2 == 0 ? first : second;
            told = NewsIn(await Game("POST sync"));
        }

        Assert.Equal((hostile, reason), (told.Single().TargetLostParams.TargetFleetId, told.Single().TargetLostParams.TargetLostReason));

        async Task<string> SetOff()
        {
            await Enter();
            await Control("give level 20");
            Assert.Null((hostile != 0 ? await Order(_fleet, hostile) : mine != 0 ? await Order(_fleet, mine, action: (int)TargetAction.Dock) : await Siege(_fleet, owner)).Error);
            return Session;
        }
    }

    [Fact]
    public async Task BothPlayersReadOppositeOutcomesAndTheLoserWakesUpInHisDrydock()
    {
        await Enter();
        var (attacker, session, fleet) = (_player, Session, _fleet);
        await Enter();
        await Control($"give module 18 1 to {_player}");
        await Control($"give ship 7 to {_player}");
        var target = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(entry => long.Parse(entry.Key)).Max();
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{target}}}")).Error);
        var defender = Session;

        Session = session;
        Assert.Equal(13, (await Order(fleet, target)).Error.Code);
        await Control("give level 14");
        Assert.Equal(1, (await Order(target, fleet)).Error.Code);
        Assert.Null((await Order(fleet, target)).Error);
        Host.Get<Database>().InTransaction(() => Host.Get<StatusEffects>().Put(target, StatusEffectType.Supported, Now.AddHours(1)));

        // The other fleet sets off when it is nearly reached.
        Session = defender;
        Time.Advance((NewsIn(await Game("POST sync")).Single().ExpiryTimestamp.ToDateTime() - Now).TotalSeconds - 0.05);
        Assert.Null((await Order(target, 0, x: 500, action: (int)TargetAction.Null)).Error);
        Session = session;
        Assert.Equal("Battling", await Until(fleet, "Battling"));
        Time.Advance(11);

        var lost = Json(await Game("POST sync"));
        Assert.Empty(lost["my_deployed_fleets"]!.AsObject());
        Assert.True((bool)lost["ships"]!.AsObject().Single().Value!["is_destroyed"]!);
        Session = defender;
        var reply = await Game("POST sync");
        Assert.Contains(NewsIn(reply), notice => notice.CourseParams?.FleetId == target);
        var won = Json(reply);
        Assert.Equal(lost[Victory]!.ToJsonString(), won[Victory]!.ToJsonString());
        Assert.Equal((false, attacker, _player),
            ((bool)won[Victory]![0]!["initiator_wins"]!, (string)won[Victory]![0]!["fleet_summary"]![0]!["user_id"]!, (string)won[Victory]![0]!["fleet_summary"]![1]!["user_id"]!));
        Assert.Equal(0, (int)won["my_deployed_fleets"]![target.ToString()]!["state"]!);

        const int targetSupported = 16;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{won[Victory]![0]!["id"]}}}"))["journal"]!;
        Assert.Equal((targetSupported, targetSupported), ((int)won[Victory]![0]!["flags"]!, (int)report["battle_context_data"]!["context_data"]!["flags"]!));
    }

    [Fact]
    public async Task AStationFightsBackAndBothReadHowTheSiegeWent()
    {
        await Enter();
        var (attacker, session, fleet) = (_player, Session, _fleet);
        await Enter();
        var (owner, defender, docked) = (_player, Session, _fleet);
        await Control($"give damage 0.5 to {owner}");

        Session = session;
        Assert.Equal(13, (await Siege(fleet, owner)).Error.Code);
        await Control("give level 20");
        Assert.Equal(8, (await Siege(fleet, attacker)).Error.Code);
        Assert.Null((await Siege(fleet, owner)).Error);
        Assert.Equal("PreBattle", await Until(fleet, "PreBattle"));

        // Nobody leaves a station that is under attack, or mends ships there.
        Session = defender;
        Assert.NotNull((await Game("POST fleet/repair", $"{{\"fleet_id\":{docked}}}")).Error);
        Assert.Equal(1, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
        Assert.Equal(6, (await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{docked}}}")).Error.Code);

        // A repair that was begun before ends meanwhile, and what it has mended stays so.
        var repair = new Job { Type = JobType.RepairFleet, RepairFleetParams = new RepairFleetParams { FleetId = docked } };
        Host.Get<Database>().InTransaction(() => Host.Get<JobBook>().Start(Host.Get<AccountBook>().Find(owner)!, repair, 3));
        Time.Advance(30);
        var ship = Host.Get<Ships>().In(docked).Single();
        var half = Host.Get<ShipSpecs>().Of(ship).Hull / 2;
        Assert.InRange(ship.Damage, 0, half * 0.9);

        var held = Json(await Game("POST sync"));
        var header = held[Victory]!.AsArray().Single()!;
        Assert.Equal((0, 1, false, 1), ((int)held["starbase"]!["state"]!, (int)header["battle_type"]!, (bool)header["initiator_wins"]!, (int)header["fleet_summary"]![1]!["fleet_data_type"]!));
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.Equal((owner, 2), ((string)report["target_id"]!, report["target_fleet_data"]!["ship_ids"]!.AsArray().Count));
        Assert.Equal(Math.Ceiling(half), (long)report["target_fleet_data"]!["initial_ship_hps"]![1]!);

        Session = session;
        var lost = Json(await Game("POST sync"));
        Assert.Equal(header.ToJsonString(), lost[Victory]!.AsArray().Single()!.ToJsonString());
        Assert.Empty(lost["my_deployed_fleets"]!.AsObject());
    }

    /// <summary>All its ships are out, and the guns have no owner of their own.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task AStationThatOnlyItsGunsDefendIsItsOwnersFight(bool isTaken)
    {
        await Enter();
        var owner = _player;
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{_fleet}}}")).Error);
        await Enter();
        await Control("give level 20");
        var raider = _fleet;
        if (isTaken)
        {
            await Control($"give module 18 1 to {_player}");
            await Control($"give ship 7 3 15 to {_player}");
            raider = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        }

        Assert.Null((await Siege(raider, owner)).Error);
        await Until(raider, "PreBattle");
        Time.Advance(30);
        Assert.Equal((0, 1, 0), isTaken ? DeedsOf(owner) : DeedsOf(_player));
        Assert.Equal((1, 0, 0), isTaken ? DeedsOf(_player) : DeedsOf(owner));

        (long Won, long Lost, long Hostiles) DeedsOf(string player) =>
            (Host.Get<Deeds>().Of(player, Deeds.BattlesWon), Host.Get<Deeds>().Of(player, Deeds.BattlesLost), Host.Get<Deeds>().Of(player, Deeds.HostilesBeaten));
    }

    [Fact]
    public async Task RaidersCarryOffAShareAndTheGunsAreMendedAfterwards()
    {
        await Enter();
        var (owner, defender) = (_player, Session);
        await Control("give resource 2 1000000");
        await Enter();
        await Control("give level 20");
        await Control($"give module 18 1 to {_player}");
        await Control($"give ship 7 3 15 to {_player}");
        var raider = Session;
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        Assert.Null((await Siege(strong, owner)).Error);
        await Until(strong, "PreBattle");
        Time.Advance(30);

        var state = Json(await Game("POST sync"));
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{state[Victory]![0]!["id"]}}}"))["journal"]!;
        Assert.True((bool)report["initiator_wins"]!, report["target_fleet_data"]!["final_ship_hps"]!.ToJsonString());
        var loot = report["resources_transferred"]!.AsObject();
        var hold = state["my_deployed_fleets"]![strong.ToString()]!["fleet_data"]!["cargo"]!["resources"]!.AsObject();
        Assert.NotEmpty(loot);
        Assert.All(loot, entry => Assert.Equal((long)entry.Value!, (long)hold[entry.Key]!));

        // While its guns are being mended the station is an easy prey, and a siege ends all the same.
        Time.Advance(60);
        Assert.Null((await Siege(strong, owner)).Error);
        await Until(strong, "PreBattle");
        Time.Advance(30);
        state = Json(await Game("POST sync"));
        Assert.Equal((2, true), (state[Victory]!.AsArray().Count, state[Victory]!.AsArray().All(header => (bool)header!["initiator_wins"]!)));
        Assert.NotEqual((int)DeployedFleetState.Battling, (int)state["my_deployed_fleets"]![strong.ToString()]!["state"]!);
        Assert.InRange(Host.Get<DeployedFleets>().Find(strong)!.Cargo.Values.Sum(), 1, Host.Get<Ships>().In(strong).Sum(ship => Host.Get<ShipSpecs>().Of(ship).Cargo));

        Session = defender;
        Assert.Equal(0, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
        Assert.Contains(await Jobs(), job => job.Type == JobType.StarbaseRepair);
        Time.Advance(36_000);
        Assert.DoesNotContain(await Jobs(), job => job.Type == JobType.StarbaseRepair);

        // They are mended while nobody plays, too.
        Session = raider;
        Assert.Null((await Siege(strong, owner)).Error);
        await Until(strong, "PreBattle");
        Restart(() => Time.Advance(36_000));
        Session = defender;
        Assert.DoesNotContain(await Jobs(), job => job.Type == JobType.StarbaseRepair);
    }

    /// <summary>They are on their way when it begins, and both are over by the next start.</summary>
    [Fact]
    public async Task ATruceKeepsRaidersAwayWhileTheGameIsClosed()
    {
        await Enter();
        var owner = Host.Get<AccountBook>().Find(_player)!;
        await Enter();
        await Control("give level 20");
        Assert.Null((await Siege(_fleet, owner.Id)).Error);
        Host.Get<Database>().InTransaction(() => Host.Get<PeaceShields>().Raise(owner, new PeaceShield(311, Now, Now.AddHours(8))));
        Restart(() => Time.Advance(86_400));
        Assert.Empty(Json(await Game("POST sync"))[Victory]!.AsArray());
    }

    /// <summary>The map finds the station by where its attackers are.</summary>
    [Fact]
    public async Task AStationThatHasMovedMeanwhileIsAttackedWhereItIs()
    {
        await Enter();
        var owner = _player;
        await Enter();
        await Control("give level 20");
        Assert.Null((await Siege(_fleet, owner)).Error);
        var station = Host.Get<AccountBook>().Find(owner)!;
        Host.Get<Database>().InTransaction(() => Host.Get<Starbases>().Move(station, _home));
        await Until(_fleet, "PreBattle");
        Assert.Equal(Host.Get<Starbases>().PositionOf(station), Host.Get<DeployedFleets>().Find(_fleet)!.Position);
    }

    /// <summary>Stations have their moment between two fights, too.</summary>
    [Fact]
    public async Task AnotherFleetMayFollowTheFirstToAStationAtOnce()
    {
        await Enter();
        var owner = _player;
        await Enter();
        await Control("give level 20");
        await Control($"give module 18 1 to {_player}");
        await Control($"give ship 7 to {_player}");
        var second = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        Assert.Null((await Siege(_fleet, owner)).Error);
        await Until(_fleet, "PreBattle");
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(Host.Get<AccountBook>().Find(_player)!, second);
            fleet.Position = Host.Get<Starbases>().PositionOf(Host.Get<AccountBook>().Find(owner)!);
            Host.Get<DeployedFleets>().Save(fleet);
        });
        while (Host.Get<BattleBook>().IsBesieged(owner))
        {
            Time.Advance(1);
            await Game("POST sync");
        }

        Assert.Null((await Siege(second, owner)).Error);
        Assert.Equal("PreBattle", await Until(second, "PreBattle"));
    }

    [Fact]
    public async Task ASiegeThatAnOlderServerLeftWithoutAnEndFreesBothSidesAtTheNextStart()
    {
        await Enter();
        var (owner, defender) = (_player, Session);
        await Enter();
        await Control("give level 20");
        Assert.Null((await Siege(_fleet, owner)).Error);
        await Until(_fleet, "PreBattle");
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Database>().Run($"update battle set battle = json_set(battle, '$.Left', json('{{}}'))");
            Host.Get<Database>().Run($"delete from due where kind = {nameof(SiegeGoesOn)}");
        });
        Time.Advance(3_600);
        Assert.Equal("PreBattle", await Until(_fleet, "PreBattle"));

        Restart();
        Time.Advance(30);
        Assert.Equal((int)DeployedFleetState.Idle, (int)Json(await Game("POST sync"))["my_deployed_fleets"]![_fleet.ToString()]!["state"]!);
        Session = defender;
        Assert.Equal(0, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
    }

    [Fact]
    public async Task TheVaultKeepsItsShareAndTheDefenceGridShieldsTheGuns()
    {
        const int Ore = 2;
        await Enter();
        var owner = _player;
        await Control("give resource 2 3000");
        await Enter();
        var (before, _) = (await Look(), await Control($"give module 6 1 to {owner}"));
        await Control($"give module 10 1 to {owner}");
        var after = await Look();

        // What the first level of each promises.
        Assert.Equal(before.MaxShieldHp + 2000, after.MaxShieldHp);
        Assert.True(after.Resources.GetValueOrDefault(Ore) < before.Resources[Ore]);

        async Task<StarbaseDetailedScan> Look() => StarbaseDetailedScanResponse.Parser.ParseFrom(
            (await Game("POST scanning/scan_starbase_detailed", $"{{\"fleet_id\":{_fleet},\"target_user_id\":\"{owner}\"}}")).EntityGroups.Single().Group).StarbaseDetailedScan;
    }

    [Fact]
    public async Task ARepairMendsTheShipItWasPaidForAndNoOther()
    {
        await Enter();
        await Control("give ship 7 1 1");
        await Control("give damage 0.5");
        await Control("give resource 1 100000");
        // Its hull may be held together by its crew.
        var nobody = $"{{\"fleet_id\":{_fleet},\"officer_ids\":[]}}";
        Assert.NotNull((await Game("POST officer/assign_fleet_officers", nobody)).Error);
        var spare = Json(await Game("POST sync"))["ships"]!.AsObject().Select(ship => long.Parse(ship.Key)).Max();
        Assert.Null((await Game("POST fleet/repair", $"{{\"fleet_id\":{_fleet}}}")).Error);
        Assert.NotNull((await Game("POST fleet/modify_fleet", $"{{\"fleet_id\":{_fleet},\"ship_layout\":[{spare}]}}")).Error);
        Restart(() => Time.Advance(36_000));

        // An hour ago it would have met raiders with its whole shield.
        Assert.Equal(0, Host.Get<Ships>().ShieldDamageOf(Host.Get<Ships>().In(_fleet)[0], Now.AddHours(-1)));
        Assert.Null((await Game("POST officer/assign_fleet_officers", nobody)).Error);
        var own = (long)Json(await Game("POST sync"))["fleets"]![_fleet.ToString()]!["ship_ids"]![0]!;
        Assert.NotNull((await Game("POST fleet/modify_fleet", $"{{\"fleet_id\":{_fleet},\"ship_layout\":[{own},{spare}]}}")).Error);
        Assert.Null((await Game("POST fleet/modify_fleet", $"{{\"fleet_id\":{_fleet},\"ship_layout\":[{spare}]}}")).Error);
    }

    [Fact]
    public async Task AShipRisesByTheFightsThatItWins()
    {
        await Enter();
        await Control("give module 18 1");
        await Control("give ship 7 1 1");
        var state = Json(await Game("POST sync"));
        var strong = state["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        var ship = state["fleets"]![strong.ToString()]!["ship_ids"]![0]!.ToString();
        var risen = 0.0;
        for (var fight = 0; fight < 3; fight++)
        {
            var hostile = (await Hostiles()).First();
            Assert.Null((await Order(strong, (long)hostile["fleet_id"]!)).Error);
            Assert.Equal("Battling", await Until(strong, "Battling"));
            Time.Advance(16);
            var now = Json(await Game("POST sync"))["ships"]![ship]!;
            var reached = (int)now["level"]! + (double)now["level_percentage"]!;
            Assert.True(reached > risen, $"{reached} after {risen}");
            risen = reached;
        }
    }

    [Fact]
    public async Task TheStrongestAtACampGuardsACrateAndFindsAnotherOneHoursLater()
    {
        await Enter();
        await Control("give module 18 1");
        await Control("give ship 7 3 15");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        var scans = await Scan((await Hostiles()).Select(hostile => (long)hostile["fleet_id"]!));
        var guard = scans.First(scan => scan.Value["chest_id_refs"] != null).Key;
        Assert.Equal(scans.Count / 3, scans.Values.Count(scan => scan["chest_id_refs"] != null));

        Assert.Null((await Order(strong, guard)).Error);
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Time.Advance(16);
        var header = Json(await Game("POST sync"))[Victory]!.AsArray().Single()!;
        var crate = (long)header["chest_drop"]!["chests_gained"]![0]!["params"]!["id"]!;
        Assert.Equal(_player, (string)header["chest_drop"]!["user_id_refs"]![0]!);
        Assert.NotEmpty(Json(await Game("POST inventory/open_chests", $"{{\"chest_ref_ids\":[{crate}]}}"))["opened_chests"]![crate.ToString()]!.AsArray());

        Time.Advance(3 * 3600);
        await Hostiles();
        Assert.Null((await Scan([guard]))[guard]["chest_id_refs"]);
        Time.Advance(3600);
        Assert.NotNull((await Scan([guard]))[guard]["chest_id_refs"]);
    }

    /// <summary>Its hours began when the first was won, not at the next start.</summary>
    [Fact]
    public async Task ACampFindsAnotherCrateWhileTheGameIsClosed()
    {
        await Enter();
        await Control("give module 18 1");
        await Control("give ship 7 3 15");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        var guard = (await Scan((await Hostiles()).Select(hostile => (long)hostile["fleet_id"]!))).First(scan => scan.Value["chest_id_refs"] != null).Key;
        Assert.Null((await Order(strong, guard)).Error);
        Restart(() => Time.Advance(5 * 3600));
        Assert.NotNull(Json(await Game("POST sync"))[Victory]!.AsArray().Single()!["chest_drop"]);
        await Hostiles();
        Assert.NotNull((await Scan([guard]))[guard]["chest_id_refs"]);
    }

    [Fact]
    public async Task AFactionThanksWhoeverDestroysTheHostilesInItsSystems()
    {
        await Enter();
        await Control("give module 18 1");
        await Control("give ship 7 3 15");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        _home = SystemOfAFaction;
        await Control($"send {_home}");
        Time.Advance(7200);
        var met = Assert.Single(NewsIn(await Game("POST sync")), static news => news.FactionParams?.FactionNotificationType == NotificationFactionType.Discovery).FactionParams;
        Assert.Equal(1, met.FactionId);
        Assert.Equal(0, await Respect());
        var hostile = (long)(await Hostiles()).First()["fleet_id"]!;
        var promised = (long)(await Scan([hostile]))[hostile]["resources"]!["401"]!;

        Assert.Null((await Order(strong, hostile)).Error);
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Time.Advance(16);
        Assert.True(promised > 0);
        Assert.Equal(promised, await Respect());
        Assert.Null(Json(await Game("POST sync"))["my_deployed_fleets"]![strong.ToString()]!["fleet_data"]!["cargo"]!["resources"]!["401"]);

        async Task<long> Respect() => (long)Json(await Game("POST sync"))["resources"]!["401"]!["current_amount"]!;
    }

    [Fact]
    public async Task AFactionAttacksWhoStaysInItsHeartAndItsFriendsNever()
    {
        await Enter();
        await Control($"give resource 401 12000 to {_player}");
        var friend = Session;
        await Enter();
        await Control($"give module 18 1 to {_player}");
        await Control($"give ship 7 3 15 to {_player}");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        await Control($"send {HeartOfAFaction}");
        var minutes = 0;
        for (; Attacks(await Game("POST sync")).Count == 0; minutes++)
        {
            Assert.True(minutes < 120, "Nobody came.");
            Time.Advance(60);
        }

        var attacks = Attacks(await Game("POST sync"));
        Assert.All(attacks, static attack => Assert.Equal((1, DeployedFleetType.Marauder), (attack.QuickScanResult.FactionId, attack.QuickScanResult.FleetType)));
        for (var second = 0; !Attacks(await Game("POST sync")).Exists(attack => attack.TargetFleetId == strong); second++)
        {
            Assert.True(second < 3600, "Nobody came for the strong one.");
            Time.Advance(1);
        }

        // The faction fights, and takes the loss of a warship amiss.
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Time.Advance(11);
        var state = Json(await Game("POST sync"));
        Assert.True((long)state["resources"]!["401"]!["current_amount"]! < 0);
        Assert.True((int)state["faction_standing"]!["1"]!["standing"]! < 2);

        // How firmly it rules there decides what is heard.
        Assert.InRange((int)Json(await Game("POST game_world/system", $"{{\"system_id\":{HeartOfAFaction}}}"))["system"]!["system_configuration"]!["faction_influence"]!, 1, 3);

        Session = friend;
        Time.Advance(7200);
        Assert.Equal(HeartOfAFaction, (long)Json(await Game("POST sync"))["my_deployed_fleets"]!.AsObject().First().Value!["node_id"]!);
        Assert.Empty(Json(await Game("POST sync"))[Victory]!.AsArray());
    }

    /// <summary>Those whom the faction likes would wait for its ships for ever. Nobody disturbs them at a mine.</summary>
    [Theory, InlineData("on the way"), InlineData("where he waits"), InlineData("where he mines"), InlineData("never")]
    public async Task WhoIsToFightAFactionMeetsItsShips(string asked)
    {
        const long nearestOfKarsk = 1190, rubble = 1190090;
        await Enter();
        await Control($"give resource 401 880 to {_player}");
        await Control($"send {nearestOfKarsk}");
        if (asked.StartsWith("where", StringComparison.Ordinal))
        {
            Assert.False(await MeetsThem());
        }

        if (asked == "where he mines")
        {
            Fly(TargetAction.Capture, $"{rubble}");
            Assert.Equal("Docked", await Until(_fleet, "Docked"));
        }

        if (asked != "never")
        {
            await Control($"give mission 9201 to {_player}");
        }

        if (asked == "where he mines")
        {
            Assert.False(await MeetsThem());
            Fly(TargetAction.Null, "");
        }

        Assert.Equal(asked != "never", await MeetsThem());

        void Fly(TargetAction wish, string subject) => Host.Get<Database>().InTransaction(() =>
            Host.Get<FleetOrders>().Send(Host.Get<AccountBook>().Find(_player)!, _fleet, [], nearestOfKarsk, new Spot(300, 300), wish, subject));

        async Task<bool> MeetsThem()
        {
            for (var minute = 0; minute < 60; minute++)
            {
                Time.Advance(60);
                if (Attacks(await Game("POST sync")).Count > 0)
                {
                    return true;
                }
            }

            return false;
        }
    }

    [Theory, InlineData(true), InlineData(false)]
    public async Task AMineBelongsToWhoeverWinsTheFightForIt(bool attackerWins)
    {
        await Enter();
        var (attacker, session, fleet) = (_player, Session, _fleet);
        await Enter();
        await Control($"give damage 0.95 to {(attackerWins ? _player : attacker)}");
        var mine = (long)(await DockingPoints()).First(point => (int)point["point_type"]! == 0)["id"]!;
        Assert.Null((await Order(_fleet, mine, action: Capture)).Error);
        Assert.Equal("Docked", await Until(_fleet, "Docked"));

        (session, Session) = (Session, session);
        Assert.Equal(13, (await Order(fleet, mine, action: Capture)).Error.Code);
        await Control("give level 10");
        Assert.Equal(9, (await Order(fleet, mine, action: Dock)).Error.Code);
        Assert.Null((await Order(fleet, mine, action: Capture)).Error);
        Assert.Equal("Battling", await Until(fleet, "Battling"));
        Assert.Equal((_fleet, true), await Occupant());

        var winner = attackerWins ? fleet : _fleet;
        Session = attackerWins ? Session : session;
        Assert.Equal("Docked", await Until(winner, "Docked"));
        Assert.Equal((winner, false), await Occupant());

        async Task<(long Fleet, bool IsFought)> Occupant()
        {
            var place = (await DockingPoints()).Single(point => (long)point["id"]! == mine);
            return ((long)place["fleet_id"]!, (bool)place["locked_in_battle"]!);
        }
    }

    [Theory]
    [InlineData("the attacker stops")]
    [InlineData("the attacker is attacked")]
    [InlineData("the ship leaves its mine")]
    [InlineData("the ship comes home")]
    [InlineData("the ship hides")]
    [InlineData("the station moves")]
    [InlineData("the station has a truce")]
    [InlineData("they join one alliance")]
    public async Task AnAttackThatCanNoLongerComeThreatensNobody(string because)
    {
        const long abroad = 1101;
        await Enter();
        var (attacker, session, fleet) = (Host.Get<AccountBook>().Find(_player)!, Session, _fleet);
        await Control($"send {abroad}");
        Time.Advance(7200);
        await Enter();
        await Control("give level 20");
        var mine = (long)(await DockingPoints()).First(static point => (int)point["point_type"]! == 0)["id"]!;
        Assert.Null((await Order(_fleet, mine, action: Capture)).Error);
        Assert.Equal("Docked", await Until(_fleet, "Docked"));

        var (fleets, starbases, database) = (Host.Get<DeployedFleets>(), Host.Get<Starbases>(), Host.Get<Database>());
        var way = Host.Get<Navigator>().FindWay(abroad, _home, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(fleet)[0]).WarpRange)!;
        var (wish, target) = because.StartsWith("the station", StringComparison.Ordinal) ? (TargetAction.AttackStation, _player)
            : because == "the ship hides" ? (TargetAction.Attack, $"{_fleet}") : (TargetAction.Capture, mine.ToString());
        database.InTransaction(() => Host.Get<FleetOrders>().Send(attacker, fleet, way, _home, default, wish, target));
        Time.Advance(10);
        Assert.True(await Lands() > Now);
        switch (because)
        {
            case "the attacker stops":
                (Session, session) = (session, Session);
                Assert.Null((await Game("POST courses/emergency_stop_warp", $"{{\"fleet_id\":{fleet}}}")).Error);
                Session = session;
                break;
            case "the attacker is attacked":
                database.InTransaction(() => Host.Get<FleetOrders>().Hold(fleets.Find(fleet)!, Now));
                break;
            case "the ship leaves its mine":
                Assert.Null((await Order(_fleet, 0, x: 200, action: (int)TargetAction.Null)).Error);
                break;
            case "the ship comes home":
                database.InTransaction(() => Host.Get<Arrivals>().BringHome(fleets.Find(_fleet)!, Now));
                break;
            case "the ship hides":
                database.InTransaction(() => Host.Get<StatusEffects>().Put(_fleet, StatusEffectType.Cloaked, Now.AddSeconds(5)));
                Assert.True(await Lands() > Now);
                database.InTransaction(() => Host.Get<StatusEffects>().Put(_fleet, StatusEffectType.Cloaked, Now.AddHours(1)));
                break;
            case "they join one alliance":
                await Control("alliance join AMBER");
                break;
            case "the station has a truce":
                // One that ends before the attacker is there changes nothing.
                Raise(await Lands() - TimeSpan.FromSeconds(5));
                Assert.True(await Lands() > Now);
                Raise(Now.AddHours(8));
                break;
            default:
                database.InTransaction(() => starbases.Move(
                    Host.Get<AccountBook>().Find(_player)!, Host.Get<StarMap>().Systems.First(star => star.Id != _home && starbases.HasRoomIn(1, star.Id)).Id));
                break;
        }

        Assert.True(await Lands() <= Now);

        void Raise(DateTime until) => database.InTransaction(() => Host.Get<PeaceShields>().Raise(Host.Get<AccountBook>().Find(_player)!, new PeaceShield(311, Now, until)));
        async Task<DateTime> Lands() => NewsIn(await Game("POST sync")).Single(static news => news.IncomingFleetParams != null).ExpiryTimestamp.ToDateTime();
    }

    /// <summary>He read of its attack until it would have come. One that has chased him for long enough flies home.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task AWarshipThatIsAttackedOnItsWayOrGivesUpThreatensNobodyAnyMore(bool isAttacked)
    {
        await Enter();
        await Control($"send {HeartOfAFaction}");
        Time.Advance(7200);
        var fleets = Host.Get<DeployedFleets>();
        Host.Get<Database>().InTransaction(() => Assert.True(Host.Get<PatrolAttacks>().Attack(fleets.Find(_fleet)!)));
        var hunter = Assert.Single(await Threats()).IncomingFleetParams.QuickScanResult.TargetFleetId;
        using var line = await OpenLine();
        Host.Get<Database>().InTransaction(() =>
        {
            if (isAttacked)
            {
                Host.Get<Encounters>().Begin([fleets.Find(_fleet)!], fleets.Find(hunter)!, Now, static battle => battle);
            }
            else
            {
                Host.Get<PatrolLeaves>().FallDue(hunter, Now);
            }
        });
        while ((string)(await Receive(line))["rtc_data"]!["payload"]![0]!["key"]! != "sync")
        {
        }

        Assert.Empty(await Threats());

        async Task<List<Notification>> Threats() => [.. NewsIn(await Game("POST sync")).Where(news => news.IncomingFleetParams != null && news.ExpiryTimestamp.ToDateTime() > Now)];
    }

    /// <summary>Also of what is only being dug, and nothing of what the hold protects.</summary>
    [Fact]
    public async Task WhoLooksAtAMinerSeesWhatThereIsToTake()
    {
        await Enter();
        var mine = (await DockingPoints()).First(static point => (int)point["point_type"]! == 0);
        Assert.Null((await Order(_fleet, (long)mine["id"]!, action: Capture)).Error);
        Assert.Equal("Docked", await Until(_fleet, "Docked"));
        Time.Advance(3600);
        var (miner, figures) = (_fleet, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(_fleet)[0]));
        await Enter();
        Assert.Equal(figures.Cargo - figures.SafeCargo, await Loot());

        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<DeployedFleets>().Find(miner)!;
            Host.Get<Miners>().Leave(fleet, Now);
            Host.Get<DeployedFleets>().Save(fleet);
        });
        Assert.Equal(figures.Cargo - figures.SafeCargo, await Loot());

        async Task<long?> Loot() => (long?)(await Scan([miner]))[miner]["resources"]![mine["point_data"]!["res"]!.ToString()];
    }

    /// <summary>The meeting point used to jump between two places then, one of them its own: the chase took no time, and the server no longer came to an end of it.</summary>
    [Fact]
    public async Task AHostileThatComesTowardsItsHunterIsMetOnTheWay()
    {
        await Enter();
        var hostile = (long)(await Hostiles())[0]["fleet_id"]!;
        var (fleets, orders) = (Host.Get<DeployedFleets>(), Host.Get<FleetOrders>());
        var hunter = orders.Launch(Host.Get<AccountBook>().Find(_player)!, _fleet);
        var quarry = fleets.Find(hostile)!;
        quarry.Course = null;
        quarry.Position = hunter.Position + new Spot(180, 0);
        orders.Fly(quarry, hunter.Position);
        orders.Pursue(hunter, quarry, Now);
        Assert.InRange(fleets.Find(_fleet)!.Course!.Target.X - hunter.Position.X, 20, 160);
        Assert.Equal("Battling", await Until(_fleet, "Battling"));
    }

    [Fact]
    public async Task AMineHasRoomForOneFleetAndAStarHasSeveral()
    {
        await Enter();
        var (session, fleet) = (Session, _fleet);
        await Enter();
        var mines = (await DockingPoints()).Where(static point => (int)point["point_type"]! == 0).ToList();
        Assert.True(mines.Count >= 3 && mines.DistinctBy(static point => (long)point["parent_id"]!).Count() == mines.Count);
        Assert.Null((await Order(_fleet, (long)mines[0]["id"]!, action: Capture)).Error);
        (session, Session) = (Session, session);
        Assert.Null((await Order(fleet, (long)mines[0]["id"]!, x: 5000, action: Capture)).Error);
        Assert.Equal("Docked", await Until(fleet, "Docked"));

        // The fleet mines at the mine, wherever it was sent.
        var (there, mine) = (Host.Get<DeployedFleets>().Find(fleet)!, Host.Get<DockingPoints>().Find(1, (long)mines[0]["id"]!).Place);
        Assert.Equal((mine.X, mine.Y), (there.Position.X, there.Position.Y));

        // Whoever comes second waits there.
        Session = session;
        Assert.Equal("Idle", await Until(_fleet, "Idle"));
        Assert.Equal(fleet, (long)(await DockingPoints()).Single(point => (long)point["id"]! == (long)mines[0]["id"]!)["fleet_id"]!);
    }

    /// <summary>It grows back within hours, from when somebody left it.</summary>
    [Fact]
    public async Task AMineHasWhatHasGrownBackUntilAFleetComesAlsoWhileTheGameIsClosed()
    {
        await Enter();
        var id = (long)(await DockingPoints()).First(static point => (int)point["point_type"]! == 0)["id"]!;
        var (database, places, clock) = (Host.Get<Database>(), Host.Get<DockingPoints>(), Host.Get<ServerClock>());
        Assert.Null((await Order(_fleet, id, action: Capture)).Error);
        database.InTransaction(() => database.Run($"""
            insert or replace into docking_point (instance, id, left, changed, owner, fleet, collectable, bonus) values (1, {id}, 0, {WireTime.Write(Now)}, '', 0, 0, 1)
            """));
        Restart(() => Time.Advance(3600));
        (database, places, clock) = (Host.Get<Database>(), Host.Get<DockingPoints>(), Host.Get<ServerClock>());
        var place = places.Find(1, id);
        Assert.Equal(_fleet, place.Fleet);
        Assert.InRange(place.Collectable, 0, 40);

        // Somebody has destroyed the fleet there half an hour ago.
        database.InTransaction(() => clock.At(Now.AddMinutes(-30), () =>
        {
            Host.Get<DeployedFleets>().Remove(Host.Get<DeployedFleets>().Find(_fleet)!, DamageSources.EnemyFleet);
            return true;
        }));
        Assert.InRange(places.Find(1, id).Stock, 100, 1000);
    }

    /// <summary>It stopped at the old room, and said for ever that it mines.</summary>
    [Fact]
    public async Task WhoLearnsToCarryMoreDigsOnUntilThatIsFull()
    {
        const long BiggerHolds = 902;
        await Enter();
        var id = (long)(await DockingPoints()).First(static point => (int)point["point_type"]! == 0)["id"]!;
        Assert.Null((await Order(_fleet, id, action: Capture)).Error);
        Assert.Equal("Docked", await Until(_fleet, "Docked"));
        var room = Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(_fleet)[0]).Cargo;
        Time.Advance(60);
        Host.Get<Database>().InTransaction(() => Host.Get<ResearchLevels>().Set(Host.Get<AccountBook>().Find(_player)!, BiggerHolds, 10));
        var (fleet, place) = (Host.Get<DeployedFleets>().Find(_fleet)!, Host.Get<DockingPoints>().Find(1, id));
        Assert.Equal((DeployedFleetState.Docked, false), (fleet.State, place.IsFought));
        Assert.InRange(fleet.Cargo[place.Resource], 1, room - 1);
        Assert.Equal(room * 3 / 2, place.Collectable + fleet.Cargo[place.Resource]);
    }

    private static List<Notification.Types.IncomingFleetParams> Attacks(ServiceResponse sync) =>
        [.. NewsIn(sync).Select(static news => news.IncomingFleetParams).Where(static attack => attack != null)];

    /// <summary>Signs in, and returns a strong fleet that has just beaten a hostile.</summary>
    private async Task<long> WinOnce()
    {
        await Enter();
        await Control("give ship 7");
        var strong = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(fleet => long.Parse(fleet.Key)).Max();
        Assert.Null((await Order(strong, (long)(await Hostiles())[0]["fleet_id"]!)).Error);
        Assert.Equal("Battling", await Until(strong, "Battling"));
        Assert.Equal("Idle", await Until(strong, "Idle"));
        return strong;
    }

    private async Task Enter()
    {
        await SignIn();
        var reply = await Game("POST sync");
        var state = Json(reply);
        (_player, _home, _fleet) = (reply.UserId, (long)state["starbase"]!["location"]!["system"]!, long.Parse(state["fleets"]!.AsObject().First().Key));
    }

    private async Task<List<JsonNode>> Hostiles() => Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["deployed_fleets"]!.AsObject()
        .Select(fleet => fleet.Value!).Where(fleet => (int)fleet["type"]! == (int)DeployedFleetType.Marauder).ToList();

    private async Task<Dictionary<long, JsonNode>> Scan(IEnumerable<long> fleets) =>
        Json(await Game("POST scanning/quick_multi_scan", $"{{\"fleet_id\":{_fleet},\"target_type\":0,\"target_ids\":[{string.Join(',', fleets)}]}}"))["quick_scan_results"]!.AsObject()
            .ToDictionary(scan => long.Parse(scan.Key), scan => scan.Value!["attributes"]!);

    private async Task<List<JsonNode>> DockingPoints() => Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["docking_points"]!.AsObject()
        .SelectMany(place => place.Value!.AsArray()).Select(point => point!).ToList();

    private Task<ServiceResponse> Order(long fleet, long target, int x = 0, int strength = 0, int action = Attack) => Game("POST courses/set_fleet_warp_course", new JsonObject
    {
        ["fleet_id"] = fleet, ["target_node"] = _home, ["target_x"] = x, ["target_y"] = 0, ["target_action"] = action, ["client_warp_path"] = new JsonArray(_home),
        ["client_warp_cost"] = new JsonObject(), ["is_instant_warp"] = false, ["target_action_id"] = target, ["strength"] = strength,
    }.ToJsonString());

    private async Task<IEnumerable<Job>> Jobs() =>
        JobResponse.Parser.ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(record => record.Type == EntityGroup.Types.Type.Jobs).Group).Jobs;

    private Task<ServiceResponse> Siege(long fleet, string owner) => Game("POST courses/set_fleet_warp_course", new JsonObject
    {
        ["fleet_id"] = fleet, ["target_node"] = _home, ["target_action"] = (int)TargetAction.AttackStation, ["client_warp_path"] = new JsonArray(_home),
        ["target_action_id"] = owner, ["is_instant_warp"] = false,
    }.ToJsonString());

    /// <summary>The chase takes its time.</summary>
    private async Task<string> Until(long fleet, string wanted)
    {
        var state = "";
        for (var second = 0; second < 200 && state != wanted; second++)
        {
            Time.Advance(1);
            state = ((DeployedFleetState)(int)Json(await Game("POST sync"))["my_deployed_fleets"]![fleet.ToString()]!["state"]!).ToString();
        }

        return state;
    }
}
