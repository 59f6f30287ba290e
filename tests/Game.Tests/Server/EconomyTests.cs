using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What players do at home, decided by the server's tables and clock.</summary>
public sealed class EconomyTests : GameBench
{
    private const long Ironvar = 2;
    private const long Operations = 0;
    private const long Foundry = 1;

    // Refusals.
    private const int QueueFull = 3;
    private const int CantPay = 4;
    private const int PriceHasRisen = 5;
    private const int NotYet = 6;
    private const int NothingThere = 7;
    private const int StoreFull = 8;
    private const int InUse = 9;
    private const int AtItsBest = 10;

    [Fact]
    public async Task AModuleIsPaidOnceRisesWhenItIsCollectedAndOutlivesARestart()
    {
        await SignIn();
        var before = await Owned(Ironvar);
        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 0, "level": 2}"""));
        var price = before - await Owned(Ironvar);
        Assert.True(price > 0);
        Assert.Equal(InUse, await Ask("starbase/upgrade", """{"module_id": 0, "level": 2}"""));
        Assert.Equal(AtItsBest, await Ask("starbase/upgrade", """{"module_id": 1, "level": 3}"""));
        Assert.Equal(before - price, await Owned(Ironvar));

        var job = Assert.Single(await Jobs());
        var body = new JsonObject { ["job_id"] = job.Uuid }.ToJsonString();
        Assert.Equal((Operations, 2), (job.StarbaseConstructionParams.ModuleId, job.StarbaseConstructionParams.Level));
        Assert.Equal(NotYet, await Ask("jobs/complete_job", body));
        Time.Advance(job.Duration / 2);
        Restart();
        Assert.Equal(job, Assert.Single(await Jobs()));

        Time.Advance(job.Duration);
        Assert.Equal(1, await Level(Operations));
        var power = await Power();
        Assert.True(power > 0);
        Assert.Equal(0, await Ask("jobs/complete_job", body));
        Assert.Equal(0, await Ask("jobs/complete_job", body));
        Assert.Equal(2, await Level(Operations));
        Assert.True(await Power() > power);
        Assert.Empty(await Jobs());
    }

    /// <summary>It makes half as much again, and what was made until its end is written down.</summary>
    [Fact]
    public async Task ABoostThatEndsWhileTheGameIsClosedWorksNoLonger()
    {
        const long RichSeam = 2;
        await SignIn();
        await Game("POST sync");
        var player = Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;
        var (places, spec) = (Host.Get<BoostPlaces>(), Host.Get<StaticTables>().Get<StaticSyncConsumableSpecsResponse>().Spec.First(static boost => boost.Id == RichSeam));
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Boosts>().Give(player, RichSeam, 1);
            Host.Get<Boosts>().Use(player, RichSeam, places.Of(player).First(place => places.Takes(place, spec)).Id);
        });
        Time.Advance(3 * 3600);
        Assert.Equal(0, await Ask("starbase/harvest", """{"module_id": 1}"""));
        Restart(() => Time.Advance(3 * 3600));
        Assert.Equal(900, (int)(await State())["resource_producers"]!["1"]!["current_amount"]!);
    }

    [Fact]
    public async Task WhatIsGivenDuringTheWorkStays()
    {
        await SignIn();
        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 0, "level": 2}"""));
        await Control("give module 0 5");
        var job = Assert.Single(await Jobs());
        Time.Advance(job.Duration);
        Assert.Equal(0, await Ask("jobs/complete_job", new JsonObject { ["job_id"] = job.Uuid }.ToJsonString()));
        Assert.Equal(5, await Level(Operations));
    }

    [Fact]
    public async Task NobodyPaysMoreThanHeWasShownOrWithoutAFreeWorker()
    {
        await SignIn();
        for (var resource = 2; resource <= 6; resource++)
        {
            await Control($"give resource {resource} 1000000");
        }

        await Control("give module 0 12");
        await Control("give module 1 10");
        await Control("give module 5 10");

        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 1, "level": 11}"""));
        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 15, "level": 2}"""));
        Assert.Equal(QueueFull, await Ask("starbase/upgrade", """{"module_id": 2, "level": 1}"""));
        Assert.Equal(CantPay, await Ask("starbase/instant_build_module", """{"module_id": 5, "level": 11}"""));

        var job = (await Jobs())[0];
        Assert.Equal(PriceHasRisen, await Ask("jobs/speedup_job", SpeedUp(job, 1)));
        Assert.Equal(10, await Level(Foundry));

        // Nothing is asked for the last minutes.
        Time.Advance(job.Duration - 100);
        var lumerac = await Owned(1);
        Assert.Equal(0, await Ask("jobs/speedup_job", SpeedUp(job, 0)));
        Assert.Equal((11, lumerac), (await Level(Foundry), await Owned(1)));
    }

    [Fact]
    public async Task WhatAModuleMakesWaitsForItsPlayer()
    {
        await SignIn();
        await State();
        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 0, "level": 2}"""));
        Assert.Equal(NothingThere, await Ask("starbase/harvest", """{"module_id": 5}"""));

        Time.Advance(3600);
        var before = await Owned(Ironvar);
        Assert.Equal(600, (int)Json(await Game("POST starbase/harvest", """{"module_id": 1}"""))["resources_delta"]!["2"]!);
        Assert.Equal(before + 600, await Owned(Ironvar));
        Assert.Equal(NothingThere, await Ask("starbase/harvest", """{"module_id": 1}"""));

        // The foundry stops when it is full.
        Time.Advance(3600 * 24 * 365);
        Assert.Equal(2400, (int)Json(await Game("POST starbase/harvest", """{"module_id": 1}"""))["resources_delta"]!["2"]!);

        // So does what it brings, when the warehouse is full.
        await Control($"give resource {Ironvar} 5000");
        Time.Advance(3600);
        Assert.Equal(StoreFull, await Ask("starbase/harvest", """{"module_id": 1}"""));
        await Control("give module 5 10");
        Assert.Equal(0, await Ask("starbase/harvest", """{"module_id": 1}"""));

        // What was made before the foundry rose counts by its old rate.
        Time.Advance(3600);
        await Control("give module 1 10");
        Assert.Equal(600, (int)Json(await Game("POST starbase/harvest", """{"module_id": 1}"""))["resources_delta"]!["2"]!);
    }

    [Fact]
    public async Task AStationMovesForItsPriceAndNotTooOften()
    {
        await SignIn();
        var system = (long)(await State())["starbase"]!["location"]!["system"]!;
        var body = new JsonObject { ["node_id"] = system + 1 }.ToJsonString();
        Assert.Equal(NotYet, await Ask("starbase/relocate", body));
        Time.Advance(3600);
        var owned = await Owned(1);
        Assert.Equal(0, await Ask("starbase/relocate", body));
        Assert.Equal((system + 1, owned - 100), ((long)(await State())["starbase"]!["location"]!["system"]!, await Owned(1)));
        // The server still knows where the player has lived.
        Assert.Equal(2, (await State())["visited_systems"]!.AsArray().Count(static isVisited => (bool)isVisited!));
        Assert.Equal(NotYet, await Ask("starbase/relocate", body));
    }

    [Fact]
    public async Task AShipIsBuiltOnceItsPlanIsComplete()
    {
        const int RequirementsNotMet = 2;
        const string Prospector = """{"hull_id": 8, "instant": false}""";
        await SignIn();
        foreach (var gift in new[] { "module 15 12", "resource 2 100000", "resource 3 100000", "resource 5 10000", "resource 6 10000", "plan 8 5" })
        {
            await Control("give " + gift);
        }

        Assert.Equal(RequirementsNotMet, await Ask("fleet/build", Prospector));
        await Control("give plan 8 1");
        Assert.Equal(0, await Ask("fleet/build", Prospector));
        Assert.Equal(RequirementsNotMet, await Ask("fleet/build", Prospector));
    }

    [Fact]
    public async Task TokensShortenAJobAndMoneyBuysTheRest()
    {
        await SignIn();
        await Control("give module 0 11");
        await Control("give module 1 10");
        await Control("give resource 1 1000");
        for (var resource = 2; resource <= 4; resource++)
        {
            await Control($"give resource {resource} 1000000");
        }

        Assert.Equal(0, await Ask("starbase/upgrade", """{"module_id": 1, "level": 11}"""));
        var job = Assert.Single(await Jobs());
        Assert.True(job.Duration > 3600);
        Assert.Equal(0, await Ask("jobs/speedup_job_allow_tokens", $$"""{"job_id": "{{job.Uuid}}", "expected_cost": [{"Key": 303, "Value": 2}], "time_reduction": 99999}"""));
        Assert.Equal((1800, 2), ((await Jobs())[0].ReductionInSeconds, await Owned(303)));
        Assert.Equal(CantPay, await Ask("jobs/speedup_job_allow_tokens", $$"""{"job_id": "{{job.Uuid}}", "expected_cost": [{"Key": 303, "Value": 3}]}"""));
        Assert.Equal(PriceHasRisen, await Ask("jobs/speedup_job_allow_tokens", $$"""{"job_id": "{{job.Uuid}}", "expected_cost": [{"Key": 303, "Value": 1}, {"Key": 1, "Value": 1}]}"""));
        Assert.Equal(2, await Owned(303));
        var lumerac = await Owned(1);
        Assert.Equal(0, await Ask("jobs/speedup_job_allow_tokens", $$"""{"job_id": "{{job.Uuid}}", "expected_cost": [{"Key": 303, "Value": 1}, {"Key": 1, "Value": 1000}]}"""));
        Assert.True(await Owned(1) < lumerac);
        Assert.Equal(0, await Ask("jobs/complete_job", $$"""{"job_id": "{{job.Uuid}}"}"""));
        Assert.Equal((11, 1), (await Level(Foundry), await Owned(303)));
    }

    private static string SpeedUp(Job job, long price) => new JsonObject
    {
        ["job_id"] = job.Uuid, ["expected_cost"] = new JsonArray(new JsonObject { ["Key"] = 1, ["Value"] = price }), ["time_reduction"] = 1,
    }.ToJsonString();

    private async Task<int> Ask(string path, string body) => (await Game("POST " + path, body)).Error?.Code ?? 0;

    private async Task<JsonObject> State() => Json(await Game("POST sync"));

    private async Task<long> Owned(long resource) => (long)(await State())["resources"]![resource.ToString()]!["current_amount"]!;

    private async Task<int> Level(long module) => (int)(await State())["starbase_modules"]![module.ToString()]!["level"]!;

    private async Task<ulong> Power() => UserProfilesResponse.Parser
        .ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(record => record.Type == EntityGroup.Types.Type.UserProfiles).Group)
        .UserProfiles.Single().MilitaryMight;

    private async Task<Google.Protobuf.Collections.RepeatedField<Job>> Jobs() =>
        JobResponse.Parser.ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(record => record.Type == EntityGroup.Types.Type.Jobs).Group).Jobs;
}
