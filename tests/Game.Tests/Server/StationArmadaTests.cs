using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Fleets of several commanders attack a station.</summary>
public sealed class StationArmadaTests : GameBench
{
    private const long Amber = 11;
    private const long QuietHarvest = 13;
    private const long SaltRoad = 14;

    [Fact]
    public async Task SeveralRaidAPlayersStationShareTheLootAndLeaveHimInPeace()
    {
        var owner = await Enter(joins: false);
        await Control($"give resource 2 3000 to {owner.Id}");
        var commanders = new[] { await Enter(), await Enter() };
        Assert.Equal(13, (await Call(1, owner.Id)).Error.Code);
        await Control("give level 20");
        var armada = Read(await Call(1, owner.Id));

        // The owner is warned, and so is nobody else.
        Session = owner.Session;
        Assert.Equal(armada.Id, (await Threats()).Single().Id);
        Assert.Contains(NewsIn(await Game("POST sync")), notice => notice.ArmadaParams?.ArmadaAttack.Id == armada.Id);
        Session = commanders[1].Session;
        Assert.Empty(await Threats());

        var home = armada.NodeAddress.System;
        foreach (var commander in commanders)
        {
            Session = commander.Session;
            Assert.Null((await Order(commander.Fleet, home, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }

        // Nobody attacks from behind a truce, not even from one that was bought while waiting.
        Time.Advance(200);
        await Control($"give resource 311 1 to {commanders[0].Id}");
        Assert.Throws<Refusal>(() => BuyTruce(commanders[0].Id));

        // Others gather too, and go when there is nothing left to attack.
        var rival = await Enter(alliance: SaltRoad);
        await Control("give level 20");
        var wealth = Money(rival.Id);
        var late = Read(await Call(1, owner.Id, isSure: true));
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Assert.NotNull(Host.Get<ArmadaBook>().Find(late.Id));
        Session = owner.Session;
        Assert.Equal(1, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
        Time.Advance(30);
        Assert.Null(Host.Get<ArmadaBook>().Find(late.Id));
        Assert.Equal(wealth, Money(rival.Id));

        var report = await Report(owner.Session);
        Assert.Equal((7, true, 2), ((int)report["battle_type"]!, (bool)report["initiator_wins"]!, report["initiator_fleet_data"]!["deployed_fleets"]!.AsObject().Count));
        var lost = (long)report["resources_transferred"]!["2"]!;
        var holds = new long[2];
        for (var i = 0; i < holds.Length; i++)
        {
            Session = commanders[i].Session;
            holds[i] = (long)Json(await Game("POST sync"))["my_deployed_fleets"]![commanders[i].Fleet.ToString()]!["fleet_data"]!["cargo"]!["resources"]!["2"]!;
        }

        Assert.Equal(lost, holds.Sum());
        Assert.True(Math.Abs(holds[0] - holds[1]) <= 1);
        Assert.Equal(12, (await Call(1, owner.Id)).Error.Code);
        Session = owner.Session;
        Assert.NotNull(Json(await Game("POST sync"))["starbase"]!["peace_shield"]);
    }

    [Fact]
    public async Task AnAlliancesStationFallsOnlyToSeveralAndIsMendedAfterwards()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        await Control("give level 40");
        Assert.Equal(14, (await Assault(QuietHarvest)).Error.Code);
        await Control("yard grow 1");
        Assert.Equal(11, (await Assault(Amber)).Error.Code);

        // A beginner's one, so that three can take it.
        var (alliances, stations, works) = (Host.Get<AllianceBook>(), Host.Get<AllianceStations>(), Host.Get<AllianceWorks>());
        var other = alliances.Find(QuietHarvest)!;
        Host.Get<Database>().InTransaction(() => stations.Modules(other.Id).ForEach(module => stations.SetLevel(other, module.Id, 1)));
        var armada = Read(await Assault(other.Id));
        var own = alliances.Find(Amber)!;
        Host.Get<Database>().InTransaction(() => Host.Get<CommonDefences>().Protect(own, Now.AddYears(1)));
        await Control($"send {armada.NodeAddress.System}");
        Time.Advance(500);
        foreach (var commander in commanders)
        {
            Session = commander.Session;
            Assert.Null((await Order(commander.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }

        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Time.Advance(30);
        foreach (var commander in commanders)
        {
            var report = await Report(commander.Session);
            Assert.Equal((10, other.Id.ToString(), true), ((int)report["battle_type"]!, (string)report["target_id"]!, (bool)report["initiator_wins"]!));
            Assert.Contains(commander.Id, report["chest_drop"]!["user_id_refs"]!.AsArray().Select(static id => (string)id!));
        }

        // What they carry off is gone.
        var loot = (await Report(commanders[0].Session))["resources_transferred"]!.AsObject().Sum(static entry => (long)entry.Value!);
        Assert.InRange(Host.Get<AllianceProducers>().Waiting(other).Values.Sum(), 0, loot - 1);

        // Attackers have no peace of their own.
        Assert.False(Host.Get<CommonDefences>().IsProtected(own.Id));
        Assert.Equal(JobType.StarbaseRepair, works.Jobs(other.Id).Single().Job.Type);
        Assert.Equal(12, (await Assault(other.Id)).Error.Code);
        Time.Advance(36_000);
        Assert.Empty(works.Jobs(other.Id));
    }

    [Theory]
    [InlineData("truce", ArmadaAttackState.DisbandedTargetShielded)]
    [InlineData("move", ArmadaAttackState.DisbandedTargetRelocated)]
    [InlineData("join", ArmadaAttackState.DisbandedTargetNotSupported)]
    [InlineData("make room", ArmadaAttackState.DisbandedTargetRelocated)]
    public async Task WhoseStationIsThreatenedCanBuyATruceMoveAwayOrMakeFriends(string way, ArmadaAttackState reason)
    {
        var owner = await Enter(joins: false);
        var leader = await Enter();
        await Control("give level 20");
        var player = Host.Get<AccountBook>().Find(leader.Id)!;
        var wealth = Host.Get<ResourceStock>().Of(player);
        var armada = Read(await Call(1, owner.Id));
        Assert.NotEqual(wealth, Host.Get<ResourceStock>().Of(player));
        Assert.Null((await Order(leader.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);

        Session = owner.Session;
        await Control("give resource 311 1");
        if (way == "truce")
        {
            BuyTruce(owner.Id);
        }
        else if (way == "move")
        {
            Host.Get<Database>().InTransaction(() => Host.Get<ArmadaDesk>().LoseTarget(1, owner.Id, reason));
        }
        else if (way == "make room")
        {
            // On a full server somebody else has the player's place meanwhile.
            Host.Get<Database>().InTransaction(() => Host.Get<Database>().Run($"delete from starbase where player = {owner.Id}"));
            Time.Advance(301);
            Assert.Empty(await Threats());
            Host.Get<Database>().InTransaction(() => Host.Get<Starbases>().Settle(Host.Get<AccountBook>().Find(owner.Id)!));
        }
        else
        {
            await Game("POST alliance/join_alliance", $"{{\"alliance_id\":{Amber}}}");
            Time.Advance(301);
        }

        Assert.Empty(await Threats());
        Assert.Contains(NewsIn(await Game("POST sync")), notice => notice.ArmadaParams?.ArmadaAttack.State == reason);
        Assert.Equal(wealth[1], Host.Get<ResourceStock>().Of(player)[1]);
        Assert.Equal(0, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
    }

    [Fact]
    public async Task NobodyGathersAgainstAnAllianceThatIsNoMore()
    {
        var leader = await Enter();
        await Control("give level 40");
        await Control("yard grow 1");
        Read(await Assault(QuietHarvest));
        Host.Get<Database>().InTransaction(() => Host.Get<AllianceBook>().Members(QuietHarvest).ForEach(member => Host.Get<Membership>().Vanish(Host.Get<AccountBook>().Find(member.Player)!)));
        Assert.False(Host.Get<ArmadaBook>().Leads(leader.Id));
    }

    [Fact]
    public async Task ASiegeGoesOnWhenTheServerStartsAnewInTheMiddle()
    {
        var owner = await Enter(joins: false);
        var commander = await Enter();
        await Control("give level 20");
        var armada = Read(await Call(1, owner.Id));
        Assert.Null((await Order(commander.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        Restart();
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Session = owner.Session;
        Assert.Equal(1, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);

        // The owner gets on with the station meanwhile.
        await Control($"give module 1 5 to {owner.Id}");
        Restart(() => Time.Advance(3600));
        Assert.Equal(7, (int)(await Report(owner.Session))["battle_type"]!);
        Assert.Equal(0, (int)Json(await Game("POST sync"))["starbase"]!["state"]!);
        Assert.DoesNotContain(Host.Get<DeployedFleets>().Of(commander.Id), static fleet => fleet.IsFighting);
    }

    [Fact]
    public async Task TheTruceCountsFromTheFallOfTheStationAlsoWhenTheServerWasDown()
    {
        var owner = await Enter(joins: false);
        var commanders = new[] { await Enter(), await Enter() };
        await Control("give level 20");
        var armada = Read(await Call(1, owner.Id));
        foreach (var commander in commanders)
        {
            Session = commander.Session;
            Assert.Null((await Order(commander.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }

        Time.Advance(200);
        Restart(() => Time.Advance(36_000));
        Assert.True((bool)(await Report(owner.Session))["initiator_wins"]!);
        Assert.Null(Host.Get<PeaceShields>().Of(owner.Id));
    }

    [Fact]
    public async Task WhoLosesHisShipAtAStationKeepsWhatItsHoldProtects()
    {
        var owner = await Enter(joins: false);
        var commander = await Enter();
        await Control("give level 20");
        var armada = Read(await Call(1, owner.Id));
        Assert.Null((await Order(commander.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        Time.Advance(200);
        var (fleets, ships, specs) = (Host.Get<DeployedFleets>(), Host.Get<Ships>(), Host.Get<ShipSpecs>());
        var ship = ships.In(commander.Fleet).Single();
        var safe = specs.Of(ship).SafeCargo;
        Assert.NotEqual(0, safe);
        var before = Stock();
        Host.Get<Database>().InTransaction(() =>
        {
            ships.Store(ship with { Damage = specs.Of(ship).Hull - 1, ShieldDamage = specs.Of(ship).Shield });
            var fleet = fleets.Find(commander.Fleet)!;
            fleet.Cargo[2] = safe + 50;
            fleets.Save(fleet);
        });
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Time.Advance(30);
        Assert.Null(fleets.Find(commander.Fleet));
        Assert.Equal(before + safe, Stock());

        long Stock() => Host.Get<ResourceStock>().Of(Host.Get<AccountBook>().Find(commander.Id)!).GetValueOrDefault(2);
    }

    [Fact]
    public async Task WhoeverGoesToAnotherServerIsNoLongerATargetAndLeadsNobody()
    {
        var (owner, other, leader) = (await Enter(joins: false), await Enter(joins: false), await Enter());
        await Control("give level 20");
        var wealth = Money(leader.Id);
        Read(await Call(1, owner.Id));
        Leave(owner.Id);
        Assert.DoesNotContain(Host.Get<ArmadaBook>().All(1), armada => armada.Owner == leader.Id);
        Assert.Equal(wealth, Money(leader.Id));

        Read(await Call(1, other.Id));
        Leave(leader.Id);
        Assert.DoesNotContain(Host.Get<ArmadaBook>().All(1), armada => armada.Owner == leader.Id);

        void Leave(string player) => Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Moves>().Visit(Host.Get<AccountBook>().Find(player)!, 2);
            Host.Get<Moves>().End(player);
        });
    }

    [Fact]
    public async Task NeighboursGatherAgainstAStationButSpareWhoIsAway()
    {
        var owner = await Enter();
        await Control("give level 20");
        Assert.Contains("gathers", await Control("armada siege 60"));
        var armada = (await Threats()).Single();
        Assert.NotEmpty(armada.MemberFleetIds);
        Time.Advance(90);
        Time.Advance(30);
        Assert.Empty(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());

        // The machine sleeps with the game open.
        using var line = await OpenLine();
        foreach (var wait in new[] { 60, 3590 })
        {
            Assert.Contains("gathers", await Control($"armada siege {wait}"));
            Time.Advance(3600);
            Time.Advance(30);
            Assert.Empty(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());
        }

        Assert.Contains("gathers", await Control("armada siege 20"));
        Time.Advance(19);
        await Game("POST sync");
        Time.Advance(2);
        Time.Advance(30);
        Assert.Equal(owner.Id, (string)(await Report(Session))["target_id"]!);
    }

    private static ArmadaAttack Read(ServiceResponse reply)
    {
        Assert.Null(reply.Error);
        return ArmadaAttackResponse.Parser.ParseFrom(reply.EntityGroups.Single(static record => record.Type == EntityGroup.Types.Type.ArmadaAttack).Group).ArmadaAttack;
    }

    private static string Body(int kind, string user, long alliance) => $$"""
        {"target_user_id":"{{user}}","target_fleet_id":0,"target_type":{{kind}},"system_id":0,"force_create":false,"target_entity_ref":{{(alliance == 0 ? "null" : $$"""{"entity_id":{{alliance}},"entity_type":"Alliance"}""")}}}
        """;

    private Task<ServiceResponse> Call(int kind, string user, bool isSure = false) =>
        Game("POST armadas/attack/create", Body(kind, user, 0).Replace("\"force_create\":false", $"\"force_create\":{(isSure ? "true" : "false")}", StringComparison.Ordinal));

    private long Money(string player) => Host.Get<ResourceStock>().Of(Host.Get<AccountBook>().Find(player)!)[1];

    private void BuyTruce(string player) => Host.Get<Database>().InTransaction(() => Host.Get<Truces>().Begin(Host.Get<AccountBook>().Find(player)!, 311));

    private Task<ServiceResponse> Assault(long alliance) => Game("POST armadas/attack/create", Body(3, "", alliance));

    private async Task<List<ArmadaAttack>> Threats() =>
        [.. ArmadaAttackListResponse.Parser.ParseFrom((await Game("GET armadas/attack/incoming_threats")).EntityGroups.Single().Group).ArmadaAttackList];

    private async Task<JsonNode> Report(string session)
    {
        Session = session;
        var header = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!;
        return Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
    }

    private async Task<(string Id, string Session, long Fleet)> Enter(bool joins = true, long alliance = Amber)
    {
        await SignIn();
        var id = (string)Account["instance_account"]!["account_id"]!;
        if (joins)
        {
            await Control($"give module 23 1 to {id}");
            await Control($"give resource 3 9000 to {id}");
            await Control($"give resource 1 500 to {id}");
            await Control($"give module 18 1 to {id}");
            await Control($"give ship 7 3 15 to {id}");
            await Game("POST alliance/join_alliance", $"{{\"alliance_id\":{alliance}}}");
        }

        var fleet = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max();
        return (id, Session, fleet);
    }

    private Task<ServiceResponse> Order(long fleet, long system, TargetAction action, long subject, Point place) =>
        Game("POST courses/set_fleet_warp_course", $$"""
            {"fleet_id":{{fleet}},"target_node":{{system}},"target_x":{{place.X}},"target_y":{{place.Y}},"target_action":{{(int)action}},"target_action_id":"{{subject}}","client_warp_path":[{{system}}],"is_instant_warp":false}
            """);
}
