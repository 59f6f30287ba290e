using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Players found, join, lead and leave alliances, and nobody gets further by mere claims.</summary>
public sealed class AllianceTests : GameBench
{
    private const int OddName = 1;
    private const int OddTag = 2;
    private const int Gone = 5;
    private const int NotAllowed = 6;
    private const int NoMember = 7;
    private const int TakenAlready = 8;
    private const int ByInvitation = 9;
    private const int NeedsLeader = 10;
    private const int CantInvite = 11;
    private const int CantPay = 13;
    private const int NotWanted = 14;
    private const int NothingToHelp = 15;
    private const int TooYoung = 26, CantPayFoundation = 27;
    private const int Leader = 1;
    private const int Newcomer = 5;
    private const long Amber = 11;

    /// <summary>The first alliance that a person founds comes behind those of alliances.xml.</summary>
    private const long FirstFounded = Amber + 6;
    private const long Watch = 12;
    private const long SharedCrate = 9601;

    [Fact]
    public async Task ANewcomerIsTakenInByTheCompanyAndByNobodyElse()
    {
        var player = await Enter();
        Assert.Equal(ByInvitation, await Ask("join_alliance", ("alliance_id", Watch)));
        Assert.Equal(0, await Ask("join_alliance", ("alliance_id", Amber)));
        Assert.Equal(TakenAlready, await Ask("join_alliance", ("alliance_id", Watch)));

        var seen = Json(await Game("POST alliance/get_alliance", Body(("alliance_id", Amber))));
        var members = seen["alliance_members"]!.AsObject();
        Assert.Equal("Amber Company", (string)seen["alliance"]!["name"]!);
        Assert.Contains(player.Id, members.Select(member => member.Key));
        Assert.Single(members, member => (long)member.Value!["rank"]! == 1);
        Assert.Equal((long)seen["alliance"]!["member_count"]!, members.Count);
        Assert.NotNull(seen["alliance_member_activity"]![player.Id]);
    }

    [Fact]
    public async Task WhoFoundsAnAllianceWritesWhatOthersCanRead()
    {
        var founder = await Enter();
        Assert.Equal(TooYoung, await Found("Wren Yard", "WREN"));
        await Control($"give level {Host.Get<AllianceRules>().Limits.CreationMinimumLevel}");
        foreach (var (name, tag, refusal) in new[]
        {
            ("Owl", "OWLS", OddName), ("<b>Owls</b>", "OWLS", OddName), ("Amber company", "OWLS", OddName), ("\u0410mber C\u043Empany", "OWLS", OddName),
            ("Owls e\u0301\u0301\u0301\u0301\u0301", "OWLS", OddName), ("Owls of Weir", "O-L", OddTag), ("Owls of Weir", "amber", OddTag), ("Owls of Weir", "\u0410MBER", OddTag),
        })
        {
            Assert.Equal((name, tag, refusal), (name, tag, await Found(name, tag)));
        }

        // Nor does it cost nothing.
        var (stock, player) = (Host.Get<ResourceStock>(), Host.Get<AccountBook>().Find(founder.Id)!);
        var price = Host.Get<AllianceRules>().Limits.CreationCost;
        var (metal, amount) = price.First(static part => part.Value > 0);
        var owned = stock.Of(player)[metal];
        Host.Get<Database>().InTransaction(() => stock.Pay(player, new Dictionary<long, long> { [metal] = owned - amount + 1 }));
        Assert.Equal(CantPayFoundation, await Found("Совы Вейра 9", "owls"));
        Host.Get<Database>().InTransaction(() => stock.Give(player, metal, 1));
        Assert.Equal(0, await Found("Совы Вейра 9", "owls"));
        Assert.Equal(0, stock.Of(player)[metal]);
        var own = Json(await Game("POST alliance/get_alliance", Body(("alliance_id", FirstFounded))));
        Assert.Equal(("OWLS", Leader), ((string)own["alliance"]!["tag"]!, (int)own["alliance_members"]![founder.Id]!["rank"]!));
        var profile = (await Game("POST sync")).PlayerEntityGroups.First(record => record.Type == EntityGroup.Types.Type.UserProfiles);
        Assert.Equal(FirstFounded, UserProfilesResponse.Parser.ParseFrom(profile.Group).UserProfiles[0].AllianceId);
    }

    [Fact]
    public async Task WhoBuysACrateOfTheAllianceGivesOneToEachOtherMember()
    {
        var (buyer, friend) = (await Enter(), await Enter());
        foreach (var member in new[] { buyer, friend })
        {
            Session = member.Session;
            Assert.Equal(0, await Ask("join_alliance", ("alliance_id", Amber)));
        }

        foreach (var gift in new[] { "level 6", "module 0 3", "resource 1 1000" })
        {
            await Control("give " + gift);
        }

        var (accounts, chests) = (Host.Get<AccountBook>(), Host.Get<Chests>());
        Host.Get<Database>().InTransaction(() => Host.Get<Till>().Sell(accounts.Find(buyer.Id)!, [(SharedCrate, 1)]));
        Assert.Equal(buyer.Id, Assert.Single(chests.Of(accounts.Find(friend.Id)!, arePresents: true)).ChestParams.BuyerId);
        Assert.Empty(chests.Of(accounts.Find(buyer.Id)!, arePresents: true));

        // The page of presents is for members only.
        var owned = chests.Of(accounts.Find(friend.Id)!).Count();
        Assert.Equal(0, await Ask("leave_alliance"));
        Assert.Equal((owned + 1, 0), (chests.Of(accounts.Find(friend.Id)!).Count(), chests.Of(accounts.Find(friend.Id)!, arePresents: true).Count()));
    }

    [Fact]
    public async Task RanksDecideAndNotWhatAClientClaims()
    {
        var (leader, friend, stranger) = (await Enter(), await Enter(), await Enter());
        await Control("give level 5");
        Session = leader.Session;
        await Found("Owls of Weir", "OWLS", isPublic: false);
        const long own = FirstFounded;
        Assert.Equal(0, await Ask("invite_to_alliance", ("users_to_invite", new JsonArray(friend.Id))));
        Assert.Equal(CantInvite, await Ask("invite_to_alliance", ("users_to_invite", new JsonArray("nobody"))));

        Session = stranger.Session;
        Assert.Equal(ByInvitation, await Ask("join_alliance", ("alliance_id", own)));
        Session = friend.Session;
        Assert.Equal(new[] { own }, await Invitations());
        Assert.Null(await Invitations());

        // Whoever has refused by mistake is asked once more.
        Assert.Equal(0, await Ask("reject_alliance_invite", ("alliance_id", own)));
        Session = leader.Session;
        Assert.Equal(0, await Ask("invite_to_alliance", ("users_to_invite", new JsonArray(friend.Id))));
        Session = friend.Session;
        Assert.Equal(new[] { own }, await Invitations());
        Assert.Equal(0, await Ask("join_alliance", ("alliance_id", own)));

        // A newcomer may give and nothing else, whatever rank the request claims.
        foreach (var (what, body) in new (string, (string, JsonNode)[])[]
        {
            ("kick_alliance_member", [("user_id", leader.Id)]),
            ("promote_alliance_member", [("user_id", friend.Id), ("user_current_rank", Newcomer)]),
            ("transfer_alliance_leadership", [("user_id", friend.Id)]),
            ("invite_to_alliance", [("users_to_invite", new JsonArray(stranger.Id))]),
            ("set_alliance_diplomacy_status", [("user_id", leader.Id), ("target_alliance_id", Amber), ("status", 1)]),
            ("update_alliance", [("alliance_id", own), ("alliance_params", new JsonObject { ["name"] = "Mine now", ["tag"] = "MINE" })]),
        })
        {
            Assert.Equal((what, NotAllowed), (what, await Ask(what, body)));
        }

        // Nobody rises by more than one rank for each order, and nobody but the leader makes a leader.
        Session = leader.Session;
        Assert.Equal(NeedsLeader, await Ask("leave_alliance"));
        Assert.Equal(new[] { 4, 4, 3 }, new[] { await Promote(friend, 5), await Promote(friend, 5), await Promote(friend, 4) });

        // Two of the same rank can't raise each other.
        Assert.Equal(0, await Ask("invite_to_alliance", ("users_to_invite", new JsonArray(stranger.Id))));
        Session = stranger.Session;
        Assert.Equal(0, await Ask("join_alliance", ("alliance_id", own)));
        Session = leader.Session;
        Assert.Equal(new[] { 4, 3 }, new[] { await Promote(stranger, 5), await Promote(stranger, 4) });
        Session = friend.Session;
        Assert.Equal(NotAllowed, await Ask("promote_alliance_member", ("user_id", stranger.Id), ("user_current_rank", 3)));
        Session = stranger.Session;
        Assert.Equal(0, await Ask("leave_alliance"));
        Assert.Equal(0, await Ask("join_alliance", ("alliance_id", Amber)));
        Session = leader.Session;
        Assert.Equal(2, await Promote(friend, 3));
        Assert.Equal(NotAllowed, await Ask("promote_alliance_member", ("user_id", friend.Id), ("user_current_rank", 2)));
        Session = friend.Session;
        Assert.Equal(NotAllowed, await Ask("transfer_alliance_leadership", ("user_id", friend.Id)));
        Assert.Equal(NotAllowed, await Ask("kick_alliance_member", ("user_id", leader.Id)));
        Session = leader.Session;
        Assert.Equal(NoMember, await Ask("kick_alliance_member", ("user_id", stranger.Id)));
        Assert.Equal(0, await Ask("transfer_alliance_leadership", ("user_id", friend.Id)));
        Session = friend.Session;
        Assert.Contains(NewsIn(await Game("POST sync")), news => news.AllianceParams?.AllianceNotificationType == NotificationAllianceType.NewLeader);
        Assert.Equal(0, await Ask("kick_alliance_member", ("user_id", leader.Id)));
        Assert.Equal(0, await Ask("leave_alliance"));
        Assert.Equal(Gone, await Ask("get_alliance", ("alliance_id", own)));
        Session = leader.Session;
        Assert.Contains(NewsIn(await Game("POST sync")), news => news.AllianceParams?.AllianceNotificationType == NotificationAllianceType.Kicked);
    }

    /// <summary>Neighbours promote whoever has stayed for some days, but nobody who has only waited.</summary>
    [Fact]
    public async Task AGuestWhoStaysAndGivesMaySpendWhatTheAllianceHas()
    {
        const long reputation = 2441672062;
        var player = await Enter();
        await Ask("join_alliance", ("alliance_id", Amber));
        Assert.Equal(Newcomer, await RankIn(days: 4));
        await Control($"give standing {reputation} 1");
        var rank = await RankIn(days: 0);
        Assert.Equal((Newcomer - 1, true), (rank, Host.Get<AllianceRules>().Allows(rank, Right.ActivateServices)));
        Assert.Equal(rank, await RankIn(days: 4));

        async Task<long> RankIn(int days)
        {
            Time.Advance(TimeSpan.FromDays(days).TotalSeconds);
            await Game("POST sync");
            Time.Advance(15);
            return (long)Json(await Game("POST alliance/get_alliance", Body(("alliance_id", Amber))))["alliance_members"]![player.Id]!["rank"]!;
        }
    }

    [Fact]
    public async Task GiftsRaiseTheLevelAndStayInTheBank()
    {
        const int ironvar = 2;
        var player = await Enter();
        await Control("give resource 2 400");
        Assert.Equal(NoMember, await Give(ironvar, 460));
        await Ask("join_alliance", ("alliance_id", Amber));
        Assert.Equal(new[] { NotWanted, NotWanted, NotWanted, CantPay }, new[] { await Give(ironvar, 461), await Give(ironvar, -460), await Give(1, 100), await Give(ironvar, 4600) });

        // Barnaby has given 600 of the 610 points that the level takes.
        var first = await Gift(ironvar, 460);
        Assert.Equal((4, 8), ((int)first["alliance"]!["level"]!, (int)first["alliance_contributions"]![player.Id]!));
        var second = await Gift(ironvar, 460);
        Assert.Equal((5, 6), ((int)second["alliance"]!["level"]!, (int)second["alliance_contributions"]![player.Id]!));
        Assert.Single(second["alliance_contributions"]!.AsObject());

        var bank = await Game("POST alliance/get_alliance_bank_resources", Body(("userid", "somebody else")));
        var item = AllianceGetBankResourcesResponse.Parser.ParseFrom(bank.EntityGroups.Single(record => record.Type == EntityGroup.Types.Type.AllianceGetBankResources).Group).Items.Single();
        Assert.Equal((ironvar, 920), (item.CommonParams.RefId, item.Count));
        Assert.Equal(80, (long)Json(await Game("POST sync"))["resources"]!["2"]!["current_amount"]!);

        // Somebody else may have ended the level between look and press.
        await Control("give resource 2 1000");
        Assert.Equal(0, await Give(ironvar, 460));
        Time.Advance(61);
        Assert.Equal(NotWanted, await Give(ironvar, 460));
    }

    [Fact]
    public async Task WhatSomebodyHasGivenStaysWhenHeGoes()
    {
        var (giver, other) = (await Enter(), await Enter());
        Session = giver.Session;
        await Ask("join_alliance", ("alliance_id", Amber));
        await Gift(2, 460);
        Session = other.Session;
        await Ask("join_alliance", ("alliance_id", Amber));
        foreach (var order in new[] { "leave_alliance", "join_alliance" })
        {
            Session = giver.Session;
            Assert.Equal(0, await Ask(order, ("alliance_id", Amber)));
            Session = other.Session;
            var points = Json(await Game("POST alliance/get_alliance", Body(("alliance_id", Amber))))["alliance_contributions"]!.AsObject();
            Assert.Equal((order, 8, 608), (order, (int)points[giver.Id]!, points.Sum(entry => (int)entry.Value!)));
        }
    }

    /// <summary>At the new mooring there may be nothing for the rig to dig, and nobody could take anything from it.</summary>
    [Fact]
    public async Task WhatARigHasDugComesToTheBankBeforeTheStationIsTowed()
    {
        await Enter();
        await Ask("join_alliance", ("alliance_id", Amber));
        await Control("yard grow 2");
        Time.Advance(7200);
        var (alliance, producers) = (Host.Get<AllianceBook>().Find(Amber)!, Host.Get<AllianceProducers>());
        var (resource, dug) = Assert.Single(producers.Waiting(alliance));
        var before = Held();
        var other = Host.Get<StarMap>().Systems.First(star => star.Bodies.Exists(place =>
            place.Kind == LocalServer.Galaxy.Body.AllianceContainer && place.Resource != resource && Host.Get<AllianceStations>().At(1, place.Id) == 0));
        Assert.EndsWith("it lies elsewhere", await Control($"yard move {other.Id}"));
        Assert.Equal(before + dug, Held());

        long Held() => Host.Get<Bank>().Of(Amber).Find(item => item.CommonParams.Id == resource)?.Count ?? 0;
    }

    [Fact]
    public async Task HelpMakesAJobShorterOnceForEachHelper()
    {
        var (worker, helper, stranger) = (await Enter(), await Enter(), await Enter());
        await Control("give level 5");
        foreach (var member in new[] { worker, helper })
        {
            Session = member.Session;
            await Ask("join_alliance", ("alliance_id", Amber));
        }

        Session = worker.Session;
        await Control("give module 0 8");
        await Control("give module 1 7");
        await Control("give resource 2 100000");
        await Control("give resource 3 100000");
        var refusal = (await Game("POST starbase/upgrade", Body(("module_id", 1), ("level", 8)))).Error;
        Assert.True(refusal == null, refusal?.Error_);
        var job = await Job();
        Assert.Equal(NothingToHelp, await Ask("request_job_help", ("job_id", "no such job")));
        Assert.Equal(0, await Ask("request_job_help", ("job_id", job.Uuid)));
        Assert.Equal(NothingToHelp, await Ask("help_with_user_jobs", ("job_ids", new JsonArray(job.Uuid))));

        Session = stranger.Session;
        Assert.Equal(NoMember, await Ask("help_with_user_jobs", ("job_ids", new JsonArray(job.Uuid))));
        Session = helper.Session;
        var open = Json(await Game("POST alliance/get_job_help_info", "{}"))["alliance_job_help_info"]!;
        Assert.Equal(worker.Id, (string)open[job.Uuid]!["user_id"]!);
        Assert.Equal(0, await Ask("help_with_user_jobs", ("job_ids", new JsonArray(job.Uuid))));
        Assert.Equal(NothingToHelp, await Ask("help_with_user_jobs", ("job_ids", new JsonArray(job.Uuid))));

        Session = worker.Session;
        Assert.Contains(NewsIn(await Game("POST sync")), news => news.AllianceParams?.HelperId == helper.Id);
        Assert.Equal(Math.Max(60, job.Duration / 50), (await Job()).ReductionInSeconds);
    }

    [Fact]
    public async Task WhoMovesToAnotherServerLeavesHisAllianceInGoodHands()
    {
        var (leader, second) = (await Enter(), await Enter());
        await Control("give level 10");
        await Control("give resource 1 100000");
        Session = leader.Session;
        await Found("Owls of Weir", "OWLS");
        Session = second.Session;
        await Ask("join_alliance", ("alliance_id", FirstFounded));
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Moves>().Begin(Host.Get<AccountBook>().Find(leader.Id)!, 2);
            Host.Get<Moves>().End(leader.Id);
        });
        var members = Json(await Game("POST alliance/get_alliance", Body(("alliance_id", FirstFounded))))["alliance_members"]!.AsObject();
        Assert.Equal((second.Id, Leader), (members.Single().Key, (int)members.Single().Value!["rank"]!));
    }

    [Fact]
    public async Task WhatMembersSayStaysAmongMembers()
    {
        const string channel = "aie_1_11";
        var (member, stranger) = (await Enter(), await Enter());
        Session = member.Session;
        await Ask("join_alliance", ("alliance_id", Amber));
        // Whoever joins greets the others before the client has named its new channel.
        Assert.Equal((200, 200), (await Listen(member, "gnr_1"), await Say(member, channel)));
        Assert.Equal((200, 200), (await Listen(member, channel), await Say(member, channel)));
        Assert.NotEqual(200, await Say(stranger, channel));
        await Listen(stranger, channel);
        Assert.NotEqual(200, await Say(stranger, channel));

        await Control("alliance kick");
        Assert.NotEqual(200, await Say(member, channel));
        await Listen(member, channel);
        Assert.NotEqual(200, await Say(member, channel));
    }

    [Fact]
    public async Task NobodyFiresAtFriends()
    {
        const int friends = 18;
        var (attacker, owner) = (await Enter(), await Enter());
        await Control("give level 20");
        Assert.Equal(0, await Besiege(attacker, owner));
        Session = owner.Session;
        await Ask("join_alliance", ("alliance_id", Amber));
        Session = attacker.Session;
        await Found("Owls of Weir", "OWLS");
        foreach (var (status, refusal) in new[] { (AllianceDiplomacyStatus.Ally, friends), (AllianceDiplomacyStatus.Enemy, 0),
            (AllianceDiplomacyStatus.Friendly, friends), (AllianceDiplomacyStatus.Neutral, 0) })
        {
            Assert.Equal(0, await Ask("set_alliance_diplomacy_status", ("target_alliance_id", Amber), ("status", (int)status)));
            Assert.Equal((status, refusal), (status, await Besiege(attacker, owner)));
        }

        await Control("alliance join AMBER");
        Assert.Equal(friends, await Besiege(attacker, owner));
    }

    [Fact]
    public async Task AlliancesAreFoundByNameAndTagOnThePlayersOwnServer()
    {
        await Enter();
        foreach (var (form, found) in new (string, string[])[]
        {
            ("""{"tag":"nine","name":"nine"}""", ["12"]), ("""{"tag":"amb","name":"amb"}""", ["11"]), ("""{"tag":"%","name":"%"}""", []), ("", ["11", "12", "14", "15", "16"]),
        })
        {
            var reply = await Post("/accounts/v1/alliances/orvex/1", new() { ["session_id"] = (string)Account["session_id"]!, ["query"] = form, ["exclude_private"] = "0" });
            Assert.Equal(found, reply["alliances"]!.AsArray().Select(id => (string)id!).Order());
        }

        Assert.Null((await Post("/accounts/v1/alliances/orvex/2", new() { ["session_id"] = (string)Account["session_id"]! }))["alliances"]);
    }

    /// <summary>Both saw an empty place, so neither was asked whether to replace anything.</summary>
    [Fact]
    public async Task OfTwoBoostsThatMembersStartAtOnceTheFirstRuns()
    {
        const int JustTaken = 19;
        const long Hands = 8, Kettle = 9;
        var (first, second) = (await Enter(), await Enter());
        var (accounts, boosts) = (Host.Get<AccountBook>(), Host.Get<AllianceBoosts>());
        foreach (var member in new[] { first, second })
        {
            Session = member.Session;
            Assert.Equal(0, await Ask("join_alliance", ("alliance_id", Amber)));
            await Control($"give boost {(member == first ? Hands : Kettle)} 1 to {member.Id}");
        }

        Assert.Equal(0, await Use(first, Hands));
        Assert.Equal(JustTaken, await Use(second, Kettle));
        Assert.Equal(Hands, Place().SlotItemId);
        Time.Advance(10);
        Host.Get<Database>().InTransaction(() => Host.Get<AllianceBook>().SetRank(second.Id, Leader + 1));
        Assert.Equal(0, await Use(second, Kettle));
        Assert.Equal(Kettle, Place().SlotItemId);

        EntitySlot Place() => boosts.Of(accounts.Find(first.Id)!).Single();

        async Task<int> Use(Someone member, long boost)
        {
            Session = member.Session;
            return (await Game("POST consumables/activate_consumable", Body(("consumable_id", boost), ("slot_id", Place().Id)))).Error?.Code ?? 0;
        }
    }

    [Theory]
    [InlineData("Commander 12345")]
    [InlineData("Zo\u00EB O'Brien-7")]
    [InlineData("5%20off")]
    [InlineData("Ann/Bo")]
    [InlineData("Nadia", "nadia")]
    [InlineData("\u041D\u0430\u0434\u044F", "\u043D\u0430\u0434\u044F")]
    [InlineData("Zo\u00EB", "Zoe\u0308")]
    public async Task WhoIsInvitedIsFoundByAnyName(string name, string? typed = null)
    {
        var friend = await Enter();
        var accounts = Host.Get<AccountBook>();
        Host.Get<Database>().InTransaction(() => accounts.Rename(accounts.Find(friend.Id)!, name));
        using var reply = await Platform(HttpMethod.Get, "/accounts/v1/actions/lookup_name/1/" + Uri.EscapeDataString(typed ?? name), session: friend.Master);
        Assert.Equal(friend.Id, (string?)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["account"]?["account_id"]);
    }

    private sealed record Someone(string Id, string Session, string Master, long Home, long Fleet);

    private static string Body(params (string Name, JsonNode Value)[] members) =>
        new JsonObject(members.Select(member => System.Collections.Generic.KeyValuePair.Create(member.Name, (JsonNode?)member.Value))).ToJsonString();

    private async Task<Someone> Enter()
    {
        await SignIn();
        var state = Json(await Game("POST sync"));
        return new Someone(
            (string)Account["instance_account"]!["account_id"]!, Session, (string)Account["session_id"]!, (long)state["starbase"]!["location"]!["system"]!,
            long.Parse(state["fleets"]!.AsObject().First().Key));
    }

    /// <returns>The code of the refusal, or 0.</returns>
    private async Task<int> Ask(string what, params (string Name, JsonNode Value)[] body) => (await Game("POST alliance/" + what, Body(body))).Error?.Code ?? 0;

    private Task<int> Found(string name, string tag, bool isPublic = true) =>
        Ask("create_alliance", ("alliance_params", new JsonObject { ["name"] = name, ["tag"] = tag, ["slogan"] = "Hoot", ["public"] = isPublic, ["emblem"] = 3 }));

    private async Task<int> Promote(Someone member, int from) =>
        (int)Json(await Game("POST alliance/promote_alliance_member", Body(("user_id", member.Id), ("user_current_rank", from))))["rank_change"]!["new_rank_id"]!;

    private Task<int> Give(int resource, long amount) => Ask("contribute_alliance", ("resources_to_contribute", new JsonObject { [$"{resource}"] = amount }));

    private async Task<JsonObject> Gift(int resource, long amount) =>
        Json(await Game("POST alliance/contribute_alliance", Body(("resources_to_contribute", new JsonObject { [$"{resource}"] = amount }))));

    private async Task<Job> Job() =>
        JobResponse.Parser.ParseFrom((await Game("POST sync")).PlayerEntityGroups.Single(record => record.Type == EntityGroup.Types.Type.Jobs).Group).Jobs.Single();

    /// <returns>Null when the reply doesn't speak of them.</returns>
    private async Task<long[]?> Invitations() => (await Game("POST sync")).PlayerEntityGroups.FirstOrDefault(record => record.Type == EntityGroup.Types.Type.AllianceInvites) is { } group
        ? [.. AllianceInvites.Parser.ParseFrom(group.Group).AllianceInvites_.Select(invitation => invitation.Id)] : null;

    private Task<int> Listen(Someone player, string channel) => Chat($"/chat/v1/channels/{player.Id}/set", player, new JsonObject { ["channels"] = new JsonArray(channel) });

    private Task<int> Say(Someone player, string channel) => Chat($"/chat/v1/messages/{player.Id}/send", player, new JsonObject { ["chn"] = channel, ["txt"] = "hello", ["cno"] = 1 });

    private async Task<int> Chat(string path, Someone player, JsonObject body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Host.Address.Url + path) { Content = new StringContent(body.ToJsonString()) };
        request.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        request.Headers.Add("X-AUTH-SESSION-ID", player.Master);
        using var reply = await Http.SendAsync(request);
        return (int)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["code"]!;
    }

    private async Task<int> Besiege(Someone attacker, Someone owner)
    {
        Session = attacker.Session;
        return (await Game("POST courses/set_fleet_warp_course", Body(
            ("fleet_id", attacker.Fleet), ("target_node", owner.Home), ("target_action", (int)TargetAction.AttackStation), ("client_warp_path", new JsonArray(owner.Home)),
            ("target_action_id", owner.Id), ("is_instant_warp", false)))).Error?.Code ?? 0;
    }
}
