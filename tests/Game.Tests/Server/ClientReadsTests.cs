using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Vantro.Client.JsonDeserialization;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>The server's JSON through the client's own readers: neither side knows the other's code.</summary>
public sealed class ClientReadsTests : GameBench
{
    static ClientReadsTests() => GeneratedJSONDeserializer.Init();

    [Fact]
    public async Task TheSettingsAreRead()
    {
        var addresses = await Read<UrlConfig>("/settings/DEV");
        var configuration = await Read<PlatformConfig>("/settings/CLIENTCONFIG-DEV");

        Assert.All(
            new[] { addresses.AuthServerUrl, addresses.PlatformGatewayServerUrl, addresses.GameServerUrl, addresses.AssetBundleUrl },
            address => Assert.StartsWith(Host.Address.Url, address));
        Assert.DoesNotContain("ws", addresses.GatewayServerUrl["ws".Length..]);
        Assert.True(configuration.UpdateConfig.IsCurrentVersionSupported("1.0.0"));

        // Without it one thing that fails on the map takes all others along.
        Assert.Contains("runtime_safe_mode", configuration.FeaturesConfig!.EnabledFeatures!);
        await Control("unsupported on");
        Assert.False((await Read<PlatformConfig>("/settings/CLIENTCONFIG-DEV")).UpdateConfig.IsCurrentVersionSupported("1.0.0"));
    }

    [Fact]
    public async Task TheAccountIsRead()
    {
        using var view = new FullJsonIncrementalParsable((await NewAccount()).ToJsonString());
        var account = view.ToObject<CombinedAccountModel>();

        Assert.Equal(200, account!.Code);
        Assert.All(
            new[] { account.MasterSessionId, account.InstanceSessionId, account.AdHocPassword, account.AccountModel.MasterAccountId, account.AccountModel.InstanceAccountId },
            Assert.NotEmpty);
    }

    [Fact]
    public async Task EveryMemberOfASyncHasAReader()
    {
        await SignIn();
        var models = Parse(Json(await Game("POST sync")));
        var starbase = models.OfType<Starbase>().Single();
        models.AddRange(Parse(Json(await Game("POST game_world/system", $"{{\"system_id\":{starbase.Address!.System}}}"))));

        var system = models.OfType<NodeSystem>().Single();
        Assert.Contains(starbase.Address.Planet, system.PlayerContainers.Keys);
        Assert.Single(models.OfType<PlayerShips>().Single().Ships);
        Assert.Contains(true, models.OfType<VisitedSystems>().Single().Flags);
    }

    [Fact]
    public async Task WhatFliesAndMinesInASystemIsRead()
    {
        await SignIn();
        var state = Json(await Game("POST sync"));
        var (home, fleet) = ((long)state["starbase"]!["location"]!["system"]!, long.Parse(state["fleets"]!.AsObject().First().Key));
        var order = $"{{\"fleet_id\":{fleet},\"target_node\":{home},\"target_x\":300.5,\"target_y\":0,\"target_action\":-1,\"client_warp_path\":[{home}],\"is_instant_warp\":false}}";
        var own = Parse(Json(await Game("POST courses/set_fleet_warp_course", order))).OfType<MyDeployedFleets>().Single().Fleets[fleet];
        Assert.Equal((DeployedFleetState.Moving, home, 300.5f), (own.State, own.CurrentCourse.TargetNode, own.CurrentCourse.TargetPosition.X));
        Assert.NotEmpty(own.ShipComponents[own.ShipIds.Single()]);

        var models = Parse(Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{home}}}")));
        var hostile = models.OfType<DeployedFleets>().Single().Fleets.Values.First(other => other.FleetType == DeployedFleetType.Marauder);
        Assert.StartsWith("mar", hostile.Uid);
        Assert.Contains(hostile.FleetId.ToString(), models.OfType<QuickScanResults>().Single().Results.Keys);
        Assert.All(models.OfType<SystemMineNodes>().Single().Mines.Values.SelectMany(slots => slots), slot => Assert.True(slot.PointData.Rate > 0));

        var scan = $"{{\"fleet_id\":{fleet},\"target_type\":0,\"target_ids\":[{hostile.FleetId},5]}}";
        var result = Parse(Json(await Game("POST scanning/quick_multi_scan", scan))).OfType<QuickScanResults>().Single().Results;
        Assert.Equal(hostile.FleetId, ((QuickScanFleetResult)Assert.Single(result).Value).TargetFleetId);
    }

    private static List<GSModel> Parse(JsonObject members)
    {
        var parsers = typeof(BaseModelParser).Assembly.GetTypes()
            .Where(type => !type.IsAbstract && typeof(BaseModelParser).IsAssignableFrom(type) && type.Namespace == "Vantro.OrvexServer.Parsers")
            .Select(type => (BaseModelParser)Activator.CreateInstance(type, [null])!)
            .Where(parser => parser.Key != null)
            .ToDictionary(parser => parser.Key!);
        return members.Select(member => parsers[member.Key].Parse(new FullJsonNetParsable(member.Value!.ToJsonString()))!).ToList();
    }

    private async Task<T> Read<T>(string path)
    {
        using var reply = await Platform(HttpMethod.Get, path);
        using var view = new FullJsonIncrementalParsable(await reply.Content.ReadAsStringAsync());
        return view.ToObject<T>()!;
    }
}
