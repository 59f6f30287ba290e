using System.Linq;
using System.Net;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>The road from a sign-in to the player's own system.</summary>
public sealed class GameTests : GameBench
{
    /// <summary>Or a feature that is half built would take its wish for done.</summary>
    [Fact]
    public async Task WhatNobodyAnswersYetIsNoSuccess()
    {
        await SignIn();
        Assert.Equal(501, (await Game("POST wishes/grant")).Error.Code);
        Assert.Equal(501, (int)(await Post("/payments/v1/wishes", [], Session))["code"]!);
        Assert.Matches("/wishes/grant .*nobody answers this yet", Log);
    }

    /// <summary>For each piece of news all that anybody listens to is looked through.</summary>
    [Fact]
    public async Task NobodyListensToChannelsWithoutEnd()
    {
        await SignIn();
        Assert.Null((await Subscribe(0, 60)).Error);
        Assert.Null((await Subscribe(0, 60)).Error);
        Assert.Equal(400, (await Subscribe(60, 60)).Error.Code);

        Task<ServiceResponse> Subscribe(int first, int count) =>
            Game("POST rtc/channel_subscribe", $"{{\"channels\":[{string.Join(',', Enumerable.Range(first, count).Select(static number => $"\"channel {number}\""))}]}}");
    }

    [Fact]
    public async Task ANewPlayerFindsItsHome()
    {
        await SignIn();
        Assert.Equal(0, (int)Json(await Game("POST check_account"))["consistency_state"]!["state"]!);

        var sync = await Game("POST sync");
        var state = Json(sync);
        var home = (long)state["starbase"]!["location"]!["system"]!;
        var galaxy = OptimisedGalaxyResponse.Parser.ParseFrom(
            (await Game("GET game_world/galaxy_nodes_optimised")).EntityGroups.Single(record => record.Type == EntityGroup.Types.Type.OptimisedGalaxy).Group).OptimisedGalaxy;
        Assert.True((bool)state["visited_systems"]![galaxy.NodeIds.IndexOf(home)]!);
        Assert.NotEmpty(state["resources"]!.AsObject());
        Assert.Equal(14, Assert.Single(state["ships"]!.AsObject()).Value!["components"]!.AsArray().Count);
        var profile = UserProfilesResponse.Parser.ParseFrom(Assert.Single(sync.PlayerEntityGroups, record => record.Type == EntityGroup.Types.Type.UserProfiles).Group);
        Assert.Equal(sync.UserId, Assert.Single(profile.UserProfiles).UserId);

        var system = Json(await Game("POST game_world/system", $"{{\"system_id\":{home}}}"))["system"]!;
        var planet = (string)state["starbase"]!["location"]!["planet"]!.ToString();
        Assert.NotNull(system["static_children"]!["PlayerContainer"]![planet]);
        var residents = Json(await Game("POST game_world/system/dynamic_nodes", $"{{\"system_id\":{home}}}"))["player_container"]![planet]!.AsArray();
        Assert.Contains(sync.UserId, residents.Select(resident => (string)resident!));
    }

    /// <summary>One damaged notice would keep its player out. Without the first steps a player would begin anew, so that is an error.</summary>
    [Fact]
    public async Task ASyncDoesWithoutAPieceThatFailsUnlessNobodyCanPlayWithoutIt()
    {
        await SignIn();
        var player = (await Game("POST sync")).UserId;
        var database = Host.Get<Database>();
        database.InTransaction(() => database.Run($"insert into notice (player, told, content, stays) values ({player}, '', {new byte[] { 255 }}, 1)"));
        Assert.NotEmpty(Json(await Game("POST sync"))["resources"]!.AsObject());
        Assert.Contains("Notices failed to hear of a sync", Log);

        database.InTransaction(() => database.Run($"insert into mission (player, id, step, counter, history, state, began, paid) values ({player}, 1, 1, 0, 'damaged', 0, '', 0)"));
        using var reply = await Send("POST sync");
        Assert.Equal(HttpStatusCode.InternalServerError, reply.StatusCode);
    }

    [Fact]
    public async Task WhatIsGivenIsInTheNextSync()
    {
        await SignIn();
        var before = Json(await Game("POST sync"));
        await Control("give ship 2");
        await Control("give module 15 3");
        await Control("give resource 4 2000000");

        var after = Json(await Game("POST sync"));
        Assert.Equal(before["ships"]!.AsObject().Count + 1, after["ships"]!.AsObject().Count);
        Assert.Equal(3, (int)after["starbase_modules"]!["15"]!["level"]!);
        Assert.Equal((long)before["resources"]!["4"]!["current_amount"]! + 2000000, (long)after["resources"]!["4"]!["current_amount"]!);
    }

    [Fact]
    public async Task AnOldPlayerGetsWhatNewOnesBeginWith()
    {
        await SignIn();
        var begin = Json(await Game("POST sync"));
        Restart(() =>
        {
            using var store = new Database(new LocalServerOptions { DataFolder = DataFolder });
            store.Run($"delete from starbase_module where id > 1");
            store.Run($"delete from resource where id = 6");
        });
        var now = Json(await Game("POST sync"));
        foreach (var part in new[] { "starbase_modules", "resources" })
        {
            Assert.Equal(begin[part]!.ToJsonString(), now[part]!.ToJsonString());
        }
    }

    [Fact]
    public async Task EveryLaneLeadsBothWays()
    {
        await SignIn();
        var galaxy = OptimisedGalaxyResponse.Parser.ParseFrom((await Game("GET game_world/galaxy_nodes_optimised")).EntityGroups.Single().Group).OptimisedGalaxy;
        var lanes = galaxy.SourceIds.Zip(galaxy.DestIds).ToHashSet();

        Assert.All(lanes, lane => Assert.Contains((lane.Second, lane.First), lanes));
        for (var node = 0; node < galaxy.NodeIds.Count; node++)
        {
            Assert.All(
                galaxy.SourceIds.Skip(galaxy.ConnectionsOffset[node]).Take(galaxy.ConnectionsCount[node]),
                source => Assert.Equal(galaxy.NodeIds[node], source));
        }
    }

    [Fact]
    public async Task StaticTablesAreSentOnceUntilTheyChange()
    {
        await SignIn();
        using var first = await Send("GET static_sync");
        Restart();
        using var second = await Send("GET static_sync", etag: first.Headers.ETag!.ToString());

        Assert.Equal("application/x-protobuf", first.Content.Headers.ContentType!.ToString());
        Assert.Equal(HttpStatusCode.NotModified, second.StatusCode);
    }

    [Fact]
    public async Task APlayerWearsWhatItHas()
    {
        await SignIn();
        UserProfile Profile(ServiceResponse reply) => Assert.Single(UserProfilesResponse.Parser.ParseFrom(Assert.Single(reply.PlayerEntityGroups).Group).UserProfiles);

        var profile = Profile(await Game("POST user_profile/equip_cosmetic", "{\"item_ref_id\":2}"));
        Assert.Equal([1, 2], profile.Cosmetics.Keys.Order());
        Assert.NotNull((await Game("POST user_profile/equip_cosmetic", "{\"item_ref_id\":99}")).Error);
        Assert.Equal(1, Profile(await Game("POST user_profile/move_to_next_ftue_stage", "{}")).FtueStage);
    }

    [Fact]
    public async Task AnUnknownSessionIsToldSoInTheGamesOwnWay()
    {
        Session = "made up";
        var error = (await Game("POST sync")).Error;
        Assert.Equal((102, "user_authentication"), (error.Code, error.Type));

        await SignIn();
        await Control("signout");
        Assert.Equal(102, (await Game("POST sync")).Error.Code);
    }
}
