using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.WebSockets;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What ships do on command, as the server sees it.</summary>
public sealed class AbilityTests : GameBench
{
    private const int Null = -1;
    private const int Attack = 2;
    private const int Fleet = 0;
    private const int Star = 3;
    private const int Cloak = 3;
    private const int Disrupt = 5;
    private const int Rally = 7;
    private const int Beacon = 12;
    private const int DeepScan = 15;
    private const int Kestrel = 6;
    private const int Meridian = 5;
    private const int Prospector = 8;
    private const int Talon = 2;
    private const int Wayfarer = 1;
    private const int DuskVeil = 1301;

    private long _home;

    [Fact]
    public async Task AHiddenFleetCantBeAttackedUntilItsTimeIsOver()
    {
        var hidden = await Deploy(Kestrel);
        Assert.Equal(11, (await Use(hidden, Disrupt)).Error.Code);
        var result = Json(await Use(hidden, Cloak))["activated_ability_data"]!;
        Assert.Equal((hidden, 1), ((long)result["targeted_fleets_status_effects"]![0]!["entity_id"]!, (int)result["targeted_fleets_status_effects"]![0]!["status_effect"]!));
        Assert.Equal(12, (await Use(hidden, Cloak)).Error.Code);
        var state = Json(await Game("POST sync"));
        Assert.True(state["my_deployed_fleets"]![hidden.ToString()]!["status_effects"]!.AsObject().ContainsKey("1"));
        Assert.Contains(state["my_skill_data"]!.AsObject(), static ship => ship.Value!["cooldowns"]!.AsObject().ContainsKey("3"));

        var hunter = await Deploy(Meridian);
        Assert.False(await IsSeen());
        Assert.Equal(8, (await Order(hunter, hidden, [_home])).Error.Code);
        Assert.Equal(8, (await Use(hunter, Disrupt, hidden)).Error.Code);
        Time.Advance(601);
        Assert.NotEqual(8, (await Order(hunter, hidden, [_home])).Error?.Code);
        Assert.True(await IsSeen());

        async Task<bool> IsSeen() =>
            Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["deployed_fleets"]!.AsObject().ContainsKey(hidden.ToString());
    }

    [Theory, InlineData(false), InlineData(true)]
    public async Task WhoHidesInTimeIsNotFoundByHisHunter(bool isClosedMeanwhile)
    {
        var quarry = await Deploy(Kestrel);
        var owner = Session;
        var hunter = await Deploy(Meridian);
        await Control("give level 20");
        Assert.Null((await Order(hunter, 0, [_home], Null)).Error);
        Time.Advance(60);
        Assert.Null((await Order(hunter, quarry, [_home])).Error);
        (Session, var session) = (owner, Session);
        Assert.Null((await Use(quarry, Cloak)).Error);
        Session = session;
        if (isClosedMeanwhile)
        {
            Restart(() => Time.Advance(3600));
        }

        Time.Advance(120);
        var reply = await Game("POST sync");
        Assert.Equal((int)DeployedFleetState.Idle, (int)Json(reply)["my_deployed_fleets"]![hunter.ToString()]!["state"]!);
        Assert.Contains(NewsIn(reply), static notice => notice.TargetLostParams?.TargetLostReason == FleetInterceptInterruptionCause.FleetInterceptInterruptionTargetDespawned);
    }

    [Fact]
    public async Task WhoMinesIsSeen()
    {
        var miner = await Deploy(Prospector);
        await Control($"give research 602 1 to {(await Game("POST sync")).UserId}");
        Assert.Null((await Use(miner, Cloak)).Error);
        await Mine(miner);
        await SignIn();
        var fleets = Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["deployed_fleets"]!.AsObject();
        Assert.False(fleets[miner.ToString()]!["status_effects"]?.AsObject().ContainsKey("1") ?? false);
    }

    [Fact]
    public async Task NobodyHearsOrScansWhereAHiddenFleetFlies()
    {
        var hidden = await Deploy(Kestrel);
        var owner = Session;
        var hunter = await Deploy(Meridian);
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{(await Game("POST sync")).UserId}?session_id={Session}"), default);
        while (!(await Control("status")).Contains(" game"))
        {
        }

        await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}");
        var fleets = await CountFleets();
        Assert.Equal(1, await Scan(Fleet, hidden));
        Assert.True(await IsHeard());

        (Session, var session) = (owner, Session);
        Assert.Null((await Use(hidden, Cloak)).Error);
        Session = session;
        await HearOf(hidden);
        Assert.False(await IsHeard());
        Assert.Equal((0, fleets - 1), (await Scan(Fleet, hidden), await CountFleets()));

        // What happens to the hunter's own fleet is told after it.
        async Task<bool> IsHeard()
        {
            (Session, var own) = (owner, Session);
            Assert.Null((await Order(hidden, 0, [_home], Null)).Error);
            Session = own;
            Assert.Null((await Order(hunter, 0, [_home], Null)).Error);
            return (await HearOf(hunter)).Contains(hidden);
        }

        // Those of whom was told until then.
        async Task<List<long>> HearOf(long fleet)
        {
            var heard = new List<long>();
            while (!heard.Contains(fleet))
            {
                var payload = (await Receive(socket))["rtc_data"]!["payload"]![0]!;
                if ((string)payload["key"]! == "deployed_fleet:change")
                {
                    heard.Add((long)JsonNode.Parse((string)payload["data"]!)!["fleet_id"]!);
                }
            }

            return heard;
        }

        async Task<int> CountFleets() => (int)(await ScanOf(Star, _home))[_home.ToString()]!["attributes"]!["num_fleets"]!;
        async Task<int> Scan(int type, long target) => (await ScanOf(type, target)).Count;
        async Task<JsonObject> ScanOf(int type, long target) =>
            Json(await Game("POST scanning/quick_multi_scan", $"{{\"fleet_id\":{hunter},\"target_type\":{type},\"target_ids\":[{target}]}}"))["quick_scan_results"]!.AsObject();
    }

    [Fact]
    public async Task TheFleetsOwnWordsForAnAbilityAreUnderstoodToo()
    {
        var fleet = await Deploy(Kestrel);
        Assert.Null((await Game("POST skill/use", $"{{\"entity_id\":\"{fleet}\",\"entity_type\":\"DeployedFleet\",\"skill_id\":{Cloak},\"client_skill_cost\":{{}}}}")).Error);
        Assert.True(Json(await Game("POST sync"))["my_deployed_fleets"]![fleet.ToString()]!["status_effects"]!.AsObject().ContainsKey("1"));
    }

    [Fact]
    public async Task ACloakTeachesShipsToHideAndIsWornAtOnceAlsoByLaterOnes()
    {
        var fleet = await Deploy(Talon);
        var player = (await Game("POST sync")).UserId;
        Assert.Equal(11, (await Use(fleet, Cloak)).Error.Code);
        foreach (var gift in new[] { "module 16 4", "module 15 2", "resource 2 10000", "resource 3 10000", "resource 1 1000" })
        {
            await Control($"give {gift} to {player}");
        }

        Assert.Null((await Game("POST research/research_project", "{\"research_id\":601,\"level\":1}")).Error);
        Assert.Null((await Use(fleet, Cloak)).Error);
        Assert.Null((await Game("POST fleet/build", $"{{\"hull_id\":{Talon},\"instant\":true}}")).Error);
        Assert.Equal([DuskVeil, DuskVeil], Json(await Game("POST sync"))["ships"]!.AsObject().Select(static ship => ship.Value!).Where(static ship => (int)ship["hull_id"]! == Talon)
            .Select(static ship => (int)ship["cosmetics"]!["5"]!));
    }

    [Fact]
    public async Task ADisruptedFleetCantWarp()
    {
        var victim = await Deploy(Kestrel);
        var owner = Session;
        var hunter = await Deploy(Meridian);
        await Control("give level 20");

        // Not on hostiles, and not among friends.
        Host.Get<Database>().InTransaction(() => Host.Get<Camps>().Wake(1, Host.Get<StarMap>().Find(_home)!));
        Assert.Equal(8, (await Use(hunter, Disrupt, Host.Get<DeployedFleets>().In(1, _home).First(static fleet => fleet.Type == DeployedFleetType.Marauder).Id)).Error.Code);
        await Control("alliance join AMBER");
        Assert.Equal(18, (await Use(hunter, Disrupt, victim)).Error.Code);
        await Control("alliance kick");
        Assert.Null((await Use(hunter, Disrupt, victim)).Error);
        Session = owner;
        var notice = Assert.Single(NewsIn(await Game("POST sync")), static news => news.ShipAbilityParams != null).ShipAbilityParams;
        Assert.Equal((victim, 180, NotificationShipAbilityType.NotificationShipAbilityShipDebuffed), (notice.TargetFleetId, notice.Duration, notice.AbilityType));
        Assert.DoesNotContain(NewsIn(await Game("POST sync")), static news => news.ShipAbilityParams != null);

        Assert.Contains($"{victim}: The fleet's warp drive is disrupted.", await Control("send 1101"));
        Time.Advance(181);
        Assert.DoesNotContain("disrupted", await Control("send 1101"));
    }

    /// <summary>Also if nobody else has come.</summary>
    [Fact]
    public async Task WhoIsRalliedBearsMoreInAnArmada()
    {
        var friend = await Deploy(Talon);
        var banner = await Deploy(Kestrel);
        Assert.Equal(5, (int)Json(await Use(banner, Rally, friend))["activated_ability_data"]!["targeted_fleets_status_effects"]![0]!["status_effect"]!);
        var (fleets, muster, now) = (Host.Get<DeployedFleets>(), Host.Get<Muster>(), Host.Get<ServerClock>().Now);
        var alone = muster.Of([fleets.Find(friend)!], now)[0].Figures;
        Assert.Equal(1.5 * alone.Dodge, muster.Of([fleets.Find(friend)!], now, isArmada: true)[0].Figures.Dodge, 3);
    }

    /// <summary>Both were paid for.</summary>
    [Fact]
    public async Task TheSecondWhoRalliesAFleetCutsNothingShort()
    {
        var friend = await Deploy(Talon);
        var end = await Rallied(await Deploy(Kestrel, tier: 3));
        Assert.Equal(end, await Rallied(await Deploy(Kestrel)));
        Assert.Equal(end, (long)Host.Get<StatusEffects>().Of(friend)["5"]!);

        async Task<long> Rallied(long banner) => (long)Json(await Use(banner, Rally, friend))["activated_ability_data"]!["targeted_fleets_status_effects"]![0]!["expiry_date"]!;
    }

    [Fact]
    public async Task ABeaconBurnsForItsOwnersFleetsOnly()
    {
        await Deploy(Talon);
        var miner = await Deploy(Prospector);
        var reached = Assert.Single(Json(await Use(miner, Beacon))["activated_ability_data"]!["targeted_fleets_status_effects"]!.AsArray())!;
        Assert.Equal((miner, 11), ((long)reached["entity_id"]!, (int)reached["status_effect"]!));

        // Whoever mines has to have lit it before.
        var busy = await Deploy(Prospector);
        await Mine(busy);
        Assert.Equal(DeployedFleetState.Docked, Host.Get<DeployedFleets>().Find(busy)!.State);
        Assert.Equal(12, (await Use(busy, Beacon)).Error.Code);
    }

    /// <summary>The escort that one sends to a miner has it, too, wherever it comes from.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task ABeaconBurnsForThoseWhoComeLater(bool isAtHome)
    {
        const long abroad = 1101;
        var miner = await Deploy(Prospector);
        var escort = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Min();
        var (effects, fleets) = (Host.Get<StatusEffects>(), Host.Get<DeployedFleets>());
        long[] way = [.. Host.Get<Navigator>().FindWay(_home, abroad, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(escort)[0]).WarpRange)!];
        if (!isAtHome)
        {
            await Control($"send {abroad}");
            Time.Advance(7200);
            Assert.Null((await Order(escort, 0, [.. way.Reverse()], Null)).Error);
            Time.Advance(7200);
        }

        Assert.Null((await Use(miner, Beacon)).Error);
        Assert.False(effects.Has(escort, StatusEffectType.SystemWideBuffed));
        Assert.Null((await (isAtHome ? Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{escort}}}") : Order(escort, 0, way, Null))).Error);
        for (var second = 0; second < 500 && fleets.Find(escort)!.System != fleets.Find(miner)!.System; second++)
        {
            Time.Advance(1);
        }

        Assert.True(effects.Has(escort, StatusEffectType.SystemWideBuffed));
        Assert.Equal(effects.Of(miner).ToJsonString(), effects.Of(escort).ToJsonString());
        Time.Advance(601);
        Assert.False(effects.Has(escort, StatusEffectType.SystemWideBuffed));
    }

    /// <summary>Who lit it first and then flew to the others brought them nothing.</summary>
    [Fact]
    public async Task ABeaconBurnsForThoseToWhomItIsBrought()
    {
        const long abroad = 1101;
        var miner = await Deploy(Prospector);
        var escort = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Min();
        var (effects, fleets) = (Host.Get<StatusEffects>(), Host.Get<DeployedFleets>());
        long[] way = [.. Host.Get<Navigator>().FindWay(_home, abroad, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(escort)[0]).WarpRange)!];
        Assert.Null((await Order(escort, 0, way, Null)).Error);
        Time.Advance(7200);
        Assert.Null((await Use(miner, Beacon)).Error);
        Assert.Null((await Order(miner, 0, way, Null)).Error);
        for (var second = 0; second < 500 && fleets.Find(miner)!.System != abroad; second++)
        {
            Time.Advance(1);
        }

        Assert.True(effects.Has(escort, StatusEffectType.SystemWideBuffed));
        Assert.Equal(effects.Of(miner).ToJsonString(), effects.Of(escort).ToJsonString());
    }

    /// <summary>The beacon itself has stayed where it is.</summary>
    [Fact]
    public async Task WhoComesFromABeaconBringsNoneToOtherStars()
    {
        var guest = await Deploy(Talon);
        var effects = Host.Get<StatusEffects>();
        Host.Get<Database>().InTransaction(() => effects.Put(guest, StatusEffectType.SystemWideBuffed, Now.AddMinutes(10)));
        var other = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Min();
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{other}}}")).Error);
        Assert.False(effects.Has(other, StatusEffectType.SystemWideBuffed));
    }

    [Fact]
    public async Task ADeepScanFindsTheHomeOfShipsThatAreNoBetterThanTheScanner()
    {
        var (simple, good) = (await Deploy(Talon), await Deploy(Kestrel));
        var home = _home;
        var scout = await Deploy(Wayfarer);
        Assert.Equal((true, home), await Scan(scout, simple));
        Assert.Equal(12, (await Use(scout, DeepScan, good)).Error.Code);
        Time.Advance(301);
        Assert.Equal((false, -1), await Scan(scout, good));
        Assert.Equal((true, home), await Scan(await Deploy(Meridian), good));

        async Task<(bool, long)> Scan(long fleet, long target)
        {
            var result = Json(await Use(fleet, DeepScan, target))["activated_ability_data"]!;
            Assert.Empty(result["targeted_fleets_status_effects"]!.AsArray());
            var found = Assert.Single(result["ability_data"]!.AsArray())!;
            Assert.Equal(target, (long)found["entity_id"]!);
            return ((bool)found["successful"]!, (long)found["deep_scan_response"]!["starbase_system_id"]!);
        }
    }

    /// <summary>A new player with this ship in space, all at the same star.</summary>
    private async Task<long> Deploy(int hull, int tier = 1)
    {
        await SignIn();
        var player = (await Game("POST sync")).UserId;
        foreach (var gift in new[] { "module 18 1", $"ship {hull} {tier} 1", "resource 6 500" })
        {
            await Control($"give {gift} to {player}");
        }

        var state = Json(await Game("POST sync"));
        _home = (long)state["starbase"]!["location"]!["system"]!;
        var fleet = state["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max();
        Assert.Null((await Game("POST deployment/deploy_fleet", $"{{\"fleet_id\":{fleet}}}")).Error);
        return fleet;
    }

    private async Task Mine(long fleet)
    {
        var mine = Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{_home}}}"))["docking_points"]!.AsObject().SelectMany(static place => place.Value!.AsArray())
            .First(static point => (int)point!["point_type"]! == 0)!;
        Assert.Null((await Order(fleet, (long)mine["id"]!, [_home], (int)TargetAction.Capture)).Error);
        Time.Advance(200);
    }

    private Task<ServiceResponse> Use(long fleet, int ability, long target = 0) => Game("POST activated_ability/use_ability", new JsonObject
    {
        ["entity_ref"] = new JsonObject { ["entity_id"] = fleet, ["entity_type"] = "DeployedFleet" }, ["ability_id"] = ability, ["client_ability_cost"] = new JsonObject(),
        ["target_params"] = new JsonObject { ["target_id"] = target, ["target_type"] = "DeployedFleet" },
    }.ToJsonString());

    private Task<ServiceResponse> Order(long fleet, long target, long[] way, int action = Attack) => Game("POST courses/set_fleet_warp_course", new JsonObject
    {
        ["fleet_id"] = fleet, ["target_node"] = way[^1], ["target_x"] = 0, ["target_y"] = 0, ["target_action"] = action, ["client_warp_path"] = new JsonArray([.. way]),
        ["client_warp_cost"] = new JsonObject(), ["is_instant_warp"] = false, ["target_action_id"] = target, ["strength"] = 0,
    }.ToJsonString());
}
