using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Sinks;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What our own client never asks for: the server says no, and why.</summary>
public sealed class RefusalTests : GameBench
{
    private const int Meridian = 5;
    private const int OwnGreeting = 808;

    public RefusalTests()
        : base(ContentWith(new Dictionary<string, string>
        {
            ["cosmetic_specs.xml"] = File.ReadAllText(Path.Combine(LocalServerOptions.ShippedContent, "server", "records", "cosmetic_specs.xml"))
                .Replace($"id=\"{OwnGreeting}\"", $"id=\"{OwnGreeting}\" inventory_required=\"true\""),
        }))
    {
    }

    [Fact]
    public async Task WhatMayNotBeIsRefusedWithItsReason()
    {
        // A newcomer with a fleet in space; a station with a ship in its hangar, which is besieged; and a veteran with a good ship.
        var newcomer = await Enter();
        await Order("deployment/deploy_fleet", new() { ["fleet_id"] = newcomer.Fleet });
        var besieged = await Enter("ship 2 1 1");
        var spare = Json(await Game("POST sync"))["ships"]!.AsObject().Select(static ship => long.Parse(ship.Key)).Max();
        var defender = Session;
        Change(database => database.Run($"insert into battle (initiator, target, battle, besieged) values (0, 0, '', {besieged.Id})"));

        var veteran = await Enter("level 30", "module 18 1", $"ship {Meridian}", "resource 6 500", "module 16 1", "module 15 5", "resource 1 9000");
        var (first, good) = (veteran.Fleet, Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max());
        await Order("deployment/deploy_fleet", new() { ["fleet_id"] = good });
        var promoted = (long)Json(await Game("POST sync"))["fleets"]![first.ToString()]!["ship_ids"]![0]!;
        Change(_ => Host.Get<JobBook>().Start(
            Host.Get<AccountBook>().Find(veteran.Id)!, new Job { Type = JobType.ShipTierUp, TierUpShipParams = new TierUpShipParams { ShipId = promoted, NewTier = 2 } }, 600));
        for (var ship = 0; ship < 6; ship++)
        {
            await Control($"give ship 2 to {veteran.Id}");
        }

        (string What, string Session, string Request, JsonObject Body, string Answer)[] table =
        [
            ("nobody", "", "sync", new(), "102 user_authentication"),
            ("another's fleet", Session, "deployment/deploy_fleet", new() { ["fleet_id"] = newcomer.Fleet }, "1 fleet_orders"),
            ("another's fleet home", Session, "courses/recall_fleet_warp", Course(newcomer.Fleet), "1 fleet_orders"),
            ("another's ship as scrap", Session, "scrapyard/scrap_ship", new() { ["ship_id"] = spare }, "1 home"),
            ("another's ship in the own dock", Session, "fleet/modify_fleet", new() { ["fleet_id"] = first, ["ship_layout"] = new JsonArray(spare) }, "1 home"),
            ("to a star without a way", Session, "courses/set_fleet_warp_course", Course(good, veteran.Home, 1266), "2 fleet_orders"),
            ("a newcomer's drive disrupted", Session, "activated_ability/use_ability", Disrupt(good, newcomer.Fleet), "13 fleet_orders"),
            ("an attack on a newcomer", Session, "courses/set_fleet_warp_course", Attack(good, newcomer.Fleet, veteran.Home), "13 fleet_orders"),
            ("a greeting that others have won", Session, "hailing_frequencies/send", new() { ["target_id"] = good, ["hf_id"] = OwnGreeting }, "11 fleet_orders"),
            ("no greeting at all", Session, "hailing_frequencies/send", new() { ["target_id"] = good, ["hf_id"] = 1101 }, "11 fleet_orders"),
            ("out with a ship that is being promoted", Session, "deployment/deploy_fleet", new() { ["fleet_id"] = first }, "12 fleet_orders"),
            ("a ship more than the hangar holds", Session, "fleet/build", new() { ["hull_id"] = 1, ["instant"] = true }, "11 home"),
            ("a defender into the hangar", defender, "fleet/modify_fleet", new() { ["fleet_id"] = besieged.Fleet, ["ship_layout"] = new JsonArray(spare) }, "14 home"),
            ("a defender out of the siege", defender, "deployment/deploy_fleet", new() { ["fleet_id"] = besieged.Fleet }, "6 fleet_orders"),
            ("all people of the world at once", Session, "user_profile/profiles", new() { ["user_ids"] = new JsonArray([.. Enumerable.Repeat(veteran.Id, 300_000)]) }, "413 request"),
            ("crates without end", Session, "inventory/open_chests", new() { ["chest_ref_ids"] = new JsonArray([.. Enumerable.Range(0, 300_000)]) }, "413 request"),
            ("a skill that the ship hasn't got", Session, "skill/use", new() { ["entity_id"] = good.ToString(), ["skill_id"] = 3 }, "11 fleet_orders"),
        ];

        var answers = new List<string>();
        foreach (var line in table)
        {
            Session = line.Session;
            var error = (await Order(line.Request, line.Body)).Error;
            answers.Add($"{line.What}: {error?.Code} {error?.Type}");
        }

        Assert.Equal(table.Select(static line => $"{line.What}: {line.Answer}"), answers);
    }

    /// <summary>Whoever is asked for must be the player's, and fit the place.</summary>
    [Fact]
    public async Task PeopleAndMachinesServeTheirOwnerOnly()
    {
        const long Osei = 918273645, Pike = 203948576, Vael = 469691140, Kolm = 1139027607, Stranger = 42, PatronsSeat = 2201, Preset = 2101, Slot = 100_000_000_000;
        const int Drill = 801, Box = 802;
        var other = await Enter("officer kolm", $"tech {Drill}", $"tech {Box}");
        var ship = (long)Json(await Game("POST sync"))["fleets"]![other.Fleet.ToString()]!["ship_ids"]![0]!;
        var mine = await Enter($"officer {Vael}", $"tech {Drill}");
        var own = (long)Json(await Game("POST sync"))["fleets"]![mine.Fleet.ToString()]!["ship_ids"]![0]!;
        Change(database => database.Run($"update ship set tech = 0 where id = {ship} or id = {own}"));
        var before = Owned();

        JsonObject Crew(long fleet, params long[] officers) => new() { ["fleet_id"] = fleet, ["officer_ids"] = new JsonArray([.. officers]) };
        JsonObject Saved(long slot, int place, params long[] officers) =>
            new() { ["slot_id"] = slot, ["name"] = "Watch", ["order"] = place, ["officer_ids"] = new JsonArray([.. officers]) };
        (string Request, JsonObject Body)[] table =
        [
            ("officer/assign_fleet_officers", Crew(other.Fleet, Osei)),
            ("officer/assign_fleet_officers", Crew(0, Osei)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, Osei, Osei)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, Osei, Vael)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, Osei, Kolm)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, Osei, Stranger)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, long.MaxValue)),
            ("officer/assign_fleet_officers", Crew(mine.Fleet, Osei, 0, 0, 0, 0, 0, 0, 0, 0, 0, Pike)),
            ("officer/level_up_officer", new() { ["officer_id"] = Kolm }),
            ("officer/evolve_officer", new() { ["officer_id"] = long.MinValue }),
            ("traits_service/upgrade_officer_trait", new() { ["officer_id"] = Vael }),
            ("officer/slot_commander", new() { ["officer_id"] = Kolm, ["slot_id"] = PatronsSeat }),
            ("officer/slot_commander", new() { ["officer_id"] = Osei, ["slot_id"] = PatronsSeat }),
            ("officer/slot_commander", new() { ["officer_id"] = Vael, ["slot_id"] = Preset }),
            ("officer_presets/assign_preset", Saved(Preset, 0, Osei, Kolm)),
            ("officer_presets/assign_preset", Saved(Preset, -1, Osei)),
            ("officer_presets/assign_preset", Saved(Preset, int.MaxValue, Osei)),
            ("officer_presets/assign_preset", Saved(PatronsSeat, 0, Osei)),
            ("forbidden_tech/slot", new() { ["ship_id"] = ship, ["forbidden_tech_id"] = Drill, ["slot_id"] = Slot + ship }),
            ("forbidden_tech/slot", new() { ["ship_id"] = own, ["forbidden_tech_id"] = Drill, ["slot_id"] = Slot + ship }),
            ("forbidden_tech/slot", new() { ["ship_id"] = own, ["forbidden_tech_id"] = Box, ["slot_id"] = Slot + own }),
            ("forbidden_tech/swap", new() { ["slot_a_id"] = Slot + own, ["slot_b_id"] = Slot + ship }),
            ("forbidden_tech/remove", new() { ["slot_id"] = long.MinValue }),
            ("forbidden_tech/level_up", new() { ["forbidden_tech_id"] = Box }),
            ("fleet/add_forbidden_tech_slot", new() { ["ship_id"] = ship }),
        ];
        var answers = new List<string>();
        foreach (var (request, body) in table)
        {
            var error = (await Order(request, body)).Error;
            answers.Add($"{request} {body.ToJsonString()}: {error?.Code} {error?.Type}");
        }

        Assert.Equal(table.Select(static line => $"{line.Request} {line.Body.ToJsonString()}: 1 home"), answers);
        Assert.Equal(before, Owned());

        List<string> Owned() => Host.Get<Database>().InTransaction(() => Host.Get<Database>().All(
            $"select player || id || ' ' || level || ' ' || rank || ' ' || fleet || ' ' || seat from officer union all select id || ' ' || tech from ship", static row => row.GetString(0)));
    }

    /// <summary>Asked for from many lines at once, while others bring it to the drydock. The same holds for what is left of it, which has two ways to be collected.</summary>
    [Fact]
    public async Task AShipIsTakenApartOnceAndTheLastOneStays()
    {
        const string Carbon = "5";
        var player = await Enter("module 41 1", "ship 2", "ship 2", "ship 2");
        var state = Json(await Game("POST sync"));
        var (before, ships) = ((long?)state["resources"]![Carbon]?["current_amount"] ?? 0, Ships());
        for (var scrapped = 1; scrapped <= 3; scrapped++)
        {
            await Task.WhenAll(ships.Concat(ships).Select(ship => Order("scrapyard/scrap_ship", new() { ["ship_id"] = ship }))
                .Concat(ships.Select(ship => Order("fleet/modify_fleet", new() { ["fleet_id"] = player.Fleet, ["ship_layout"] = new JsonArray(ship) }))));
            Time.Advance(60);
            var job = Assert.Single(Host.Get<Database>().InTransaction(() => Host.Get<JobBook>().Of(Host.Get<AccountBook>().Find(player.Id)!, JobType.ShipScrap)));
            await Task.WhenAll(Enumerable.Range(0, 8).Select(turn => Order(turn % 2 == 0 ? "jobs/complete_job" : "jobs/speedup_job", new() { ["job_id"] = job.Uuid })));
            state = Json(await Game("POST sync"));
            Assert.Equal((ships.Count - 1, before + (4 * scrapped)), (Ships().Count, (long)state["resources"]![Carbon]!["current_amount"]!));
            ships = Ships();
        }

        var last = Assert.Single(ships);
        Assert.Equal("home", (await Order("scrapyard/scrap_ship", new() { ["ship_id"] = last })).Error?.Type);
        Assert.Equal(last, (long)Assert.Single(state["fleets"]![player.Fleet.ToString()]!["ship_ids"]!.AsArray())!);

        List<long> Ships() => [.. state["ships"]!.AsObject().Select(static ship => long.Parse(ship.Key))];
    }

    /// <summary>A patron makes hulls and shields stronger, and leaves while a ship is out that owes its last bit to that.</summary>
    [Fact]
    public async Task NoShipBreaksBecauseAPatronLeaves()
    {
        const long Patron = 469691140, Seat = 2201;
        var player = await Enter($"officer {Patron}");
        Assert.Null((await Order("officer/slot_commander", new() { ["officer_id"] = Patron, ["slot_id"] = Seat })).Error);
        Assert.Null((await Order("deployment/deploy_fleet", new() { ["fleet_id"] = player.Fleet })).Error);
        var (ships, specs) = (Host.Get<Ships>(), Host.Get<ShipSpecs>());
        Change(_ => ships.In(player.Fleet).ForEach(ship => ships.Hurt(ship, specs.Of(ship).Shield + specs.Of(ship).Hull - 2)));
        Time.Advance(14_500);
        Assert.Null((await Order("slots/clear_slot", new() { ["slot_id"] = Seat })).Error);

        Change(_ => Assert.All(ships.In(player.Fleet), ship => Assert.Equal((false, specs.Of(ship).Hull - 1), (ships.IsDestroyed(ship), ship.Damage))));
    }

    [Fact]
    public async Task NorWhenHelpOfSeveralPlayersEndsAtOnce()
    {
        const long Patron = 469691140, Seat = 2201;
        var people = new[] { await Helped(), await Helped() };
        var (ships, specs) = (Host.Get<Ships>(), Host.Get<ShipSpecs>());
        var hurt = people.SelectMany(player => Host.Get<Database>().InTransaction(() => ships.In(player.Fleet))).ToList();
        Change(database =>
        {
            hurt.ForEach(ship => ships.Store(ship with { Damage = specs.Of(ship).Hull - 2 }));
            Host.Get<ActiveBuffs>().Change([.. people.Select(player => Host.Get<AccountBook>().Find(player.Id)!)], () => database.Run($"delete from patron_seat"));
            Assert.All(hurt, ship => Assert.False(ships.IsDestroyed(ships.Find(Host.Get<AccountBook>().Find(ship.Owner)!, ship.Id)!)));
        });

        async Task<(string Id, long Fleet, long Home)> Helped()
        {
            var player = await Enter($"officer {Patron}");
            Assert.Null((await Order("officer/slot_commander", new() { ["officer_id"] = Patron, ["slot_id"] = Seat })).Error);
            return player;
        }
    }

    /// <summary>Whoever makes hulls stronger repairs none.</summary>
    [Fact]
    public async Task NoWreckFliesAgainBecauseAPatronComes()
    {
        const long Patron = 469691140, Seat = 2201;
        var player = await Enter($"officer {Patron}", "damage 1");
        Assert.Null((await Order("officer/slot_commander", new() { ["officer_id"] = Patron, ["slot_id"] = Seat })).Error);
        Assert.Equal("fleet_orders", (await Order("deployment/deploy_fleet", new() { ["fleet_id"] = player.Fleet })).Error?.Type);
    }

    /// <summary>Whatever makes a ship at home better: the hull grows, and a wreck is still one.</summary>
    [Theory, InlineData("level"), InlineData("parts"), InlineData("tier")]
    public async Task NoWreckFliesAgainBecauseItIsImproved(string step)
    {
        var player = await Enter("resource 2 100000", "resource 5 10000", "resource 6 10000", "resource 1 100000", "damage 1");
        var ship = (long)Json(await Game("POST sync"))["fleets"]![player.Fleet.ToString()]!["ship_ids"]![0]!;
        if (step == "tier")
        {
            Change(_ => Host.Get<TierUps>().Finish(Host.Get<AccountBook>().Find(player.Id)!, new Job { TierUpShipParams = new TierUpShipParams { ShipId = ship, NewTier = 2 } }));
        }
        else if (step == "level")
        {
            Assert.Null((await Order("fleet/instant_ship_level", new() { ["ship_id"] = ship })).Error);
        }
        else
        {
            for (var slot = 0; slot < 5; slot++)
            {
                await Order("fleet/upgrade_ship_component", new() { ["ship_id"] = ship, ["slot_index"] = slot, ["upgrade_to_component_id"] = -1 });
            }
        }

        Assert.Equal("fleet_orders", (await Order("deployment/deploy_fleet", new() { ["fleet_id"] = player.Fleet })).Error?.Type);
    }

    [Fact]
    public async Task NoWreckFliesAgainUnderABetterCrew()
    {
        const long Strong = 1701264263;
        var player = await Enter($"officer {Strong}", "module 18 1", "ship 2");
        var fleets = Json(await Game("POST sync"))["fleets"]!.AsObject();
        var other = fleets.Select(static fleet => long.Parse(fleet.Key)).Max();
        Assert.Null((await Order("officer/assign_fleet_officers", new() { ["fleet_id"] = other, ["officer_ids"] = new JsonArray(Strong) })).Error);
        await Control($"give damage 1 to {player.Id}");
        var wreck = (long)fleets[player.Fleet.ToString()]!["ship_ids"]![0]!;
        Assert.Null((await Order("fleet/modify_fleet", new() { ["fleet_id"] = other, ["ship_layout"] = new JsonArray(wreck) })).Error);
        Assert.Equal("fleet_orders", (await Order("deployment/deploy_fleet", new() { ["fleet_id"] = other })).Error?.Type);
    }

    [Fact]
    public async Task NoWreckFliesAgainWithABetterMachine()
    {
        const long Slot = 100_000_000_000;
        const int Bones = 803;
        var player = await Enter($"tech {Bones}", "resource 421 5000");
        var ship = (long)Json(await Game("POST sync"))["fleets"]![player.Fleet.ToString()]!["ship_ids"]![0]!;
        Change(database => database.Run($"update ship set tech = 0 where id = {ship}"));
        Assert.Null((await Order("forbidden_tech/slot", new() { ["ship_id"] = ship, ["forbidden_tech_id"] = Bones, ["slot_id"] = Slot + ship })).Error);
        await Control($"give damage 1 to {player.Id}");

        // The second try works at the latest.
        for (var i = 0; i < 2; i++)
        {
            Assert.Null((await Order("forbidden_tech/level_up", new() { ["forbidden_tech_id"] = Bones })).Error);
        }

        Assert.Equal("fleet_orders", (await Order("deployment/deploy_fleet", new() { ["fleet_id"] = player.Fleet })).Error?.Type);
    }

    /// <summary>The shield was larger when it was hit: what is missing of it is never more than all.</summary>
    [Fact]
    public async Task AShieldThatHasShrunkIsEmptyAtWorst()
    {
        var player = await Enter();
        var (ships, specs) = (Host.Get<Ships>(), Host.Get<ShipSpecs>());
        Change(_ => ships.In(player.Fleet).ForEach(ship => ships.Store(ship with { ShieldDamage = specs.Of(ship).Shield + 100 })));
        Change(_ => Assert.All(ships.In(player.Fleet), ship => Assert.Equal(specs.Of(ship).Shield, ships.ShieldDamageOf(ship, ship.Changed))));
    }

    [Fact]
    public async Task NobodySettlesOnAServerThatDoesntExist()
    {
        Dictionary<string, string> Choice(string server) => new() { ["language"] = "en", ["instance_id"] = server };
        Assert.Equal(400, (int)(await Post("/accounts/v1/accounts/create_account/android", Choice("77")))["code"]!);
        Assert.Equal(200, (int)(await Post("/accounts/v1/accounts/create_account/android", Choice("002")))["code"]!);
    }

    [Fact]
    public void ReportsThatAnybodyCanSendFillNoMemory()
    {
        var (reports, long_) = (new Reports(), new string('x', 1_000_000));
        for (var i = 0; i < 2000; i++)
        {
            reports.Add(new Reports.Report("flood", Enumerable.Range(0, 200).ToDictionary(value => $"{value}", _ => (object?)long_)));
        }

        reports.Add(new Reports.Report("last", new Dictionary<string, object?> { ["status"] = 7 }));
        Assert.Equal("last status=7", reports.Latest[^1].ToString());
        Assert.InRange(reports.Latest.Sum(static report => report.ToString().Length), 0, 5_000_000);
    }

    private static JsonObject Course(long fleet, params long[] way) => new()
    {
        ["fleet_id"] = fleet, ["target_node"] = way.LastOrDefault(), ["target_action"] = -1, ["client_warp_path"] = new JsonArray([.. way]), ["is_instant_warp"] = false,
    };

    private static JsonObject Attack(long fleet, long target, long home)
    {
        var order = Course(fleet, home);
        (order["target_action"], order["target_action_id"]) = ((int)TargetAction.Attack, target);
        return order;
    }

    private static JsonObject Disrupt(long fleet, long target) => new()
    {
        ["entity_ref"] = new JsonObject { ["entity_id"] = fleet }, ["ability_id"] = 5, ["target_params"] = new JsonObject { ["target_id"] = target },
    };

    private Task<ServiceResponse> Order(string request, JsonObject body) => Game("POST " + request, body.ToJsonString());

    private void Change(Action<Database> change) => Host.Get<Database>().InTransaction(() => change(Host.Get<Database>()));

    private async Task<(string Id, long Fleet, long Home)> Enter(params string[] gifts)
    {
        await SignIn();
        var player = (await Game("POST sync")).UserId;
        foreach (var gift in gifts)
        {
            await Control($"give {gift} to {player}");
        }

        var state = Json(await Game("POST sync"));
        return (player, state["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Min(), (long)state["starbase"]!["location"]!["system"]!);
    }
}
