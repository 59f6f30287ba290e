using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Fleets of several commanders attack one that is too strong for each of them.</summary>
public sealed class ArmadaTests : GameBench
{
    private const long Amber = 11;
    private const int Rival = 2;

    [Fact]
    public async Task ThreeBeatTogetherWhatNoneCouldBeatAlone()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        Assert.Equal(8, (await Order(commanders[0].Fleet, system, TargetAction.Attack, giant)).Error.Code);

        var armada = await Call(system, giant);
        Assert.Equal(4, (await Game("POST armadas/attack/create", $$"""{"target_type":2,"target_fleet_id":{{giant}},"system_id":{{system}},"force_create":true}""")).Error.Code);
        await Join(commanders, armada);

        // In the last moment nobody attacks who waits there. By the next start that may be long ago.
        Time.Advance(60);
        var (clock, desk) = (Host.Get<ServerClock>(), Host.Get<ArmadaDesk>());
        var (attacks, first) = (armada.AttacksAt.ToDateTime(), Host.Get<DeployedFleets>().Find(commanders[0].Fleet)!);
        Assert.Equal([false, true], new[] { -100, -1 }.Select(second => clock.At(attacks.AddSeconds(second), () => desk.Protects(first))));

        Assert.Equal(commanders.Select(static commander => commander.Fleet), (await Armadas()).Single().MemberFleetIds);
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Assert.Empty(await Armadas());
        Time.Advance(20);

        foreach (var commander in commanders)
        {
            Session = commander.Session;
            var state = Json(await Game("POST sync"));
            var header = state["battle_result_headers"]!.AsArray().Single()!;
            Assert.True((bool)header["initiator_wins"]!);
            Assert.Contains(commander.Id, header["chest_drop"]!["user_id_refs"]!.AsArray().Select(static id => (string)id!));
            var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
            Assert.Equal((3, commanders[0].Id), (report["initiator_fleet_data"]!["deployed_fleets"]!.AsObject().Count, (string)report["initiator_fleet_data"]!["armada_owner_id"]!));
            Assert.NotEmpty(state["my_deployed_fleets"]![commander.Fleet.ToString()]!["fleet_data"]!["cargo"]!["resources"]!.AsObject());
        }
    }

    /// <summary>The map shows of each ship what becomes of it. The enemy fires at the weakest.</summary>
    [Fact]
    public async Task OfThoseWhoWinTogetherEachHearsOfItsOwnEnd()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        await Control($"give damage 0.98 to {commanders[1].Id}");
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        await Join(commanders, armada);
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);

        var fleets = Host.Get<DeployedFleets>();
        Assert.False(fleets.Find(giant)!.BattleWon);
        Assert.Equal([true, false, true], commanders.Select(commander => fleets.Find(commander.Fleet)!.BattleWon));
        Time.Advance(20);
        Assert.Equal([true, false, true], commanders.Select(commander => fleets.Find(commander.Fleet) != null));
    }

    /// <summary>All were told of what the leader had aboard.</summary>
    [Fact]
    public async Task OfThoseWhoLoseTogetherEachReadsOfTheirOwnFreight()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        await Join(commanders, armada);
        var (fleets, ships) = (Host.Get<DeployedFleets>(), Host.Get<Ships>());
        var losses = Host.Get<Database>().InTransaction(() =>
        {
            ships.In(giant).ForEach(ship => ships.Store(ship with { Tier = 5, Level = 40 }));
            return commanders.Zip([500, 0, 300], (commander, freight) =>
            {
                var fleet = fleets.Find(commander.Fleet)!;
                fleet.Cargo[2] = freight;
                fleets.Save(fleet);
                return Host.Get<Aftermath>().LootOf(fleet).Values.Sum();
            }).ToList();
        });
        Assert.Equal(3, losses.Distinct().Count());
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Time.Advance(20);
        foreach (var (commander, lost) in commanders.Zip(losses))
        {
            Session = commander.Session;
            var header = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!;
            var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
            Assert.Equal((false, lost, lost), ((bool)header["initiator_wins"]!, (long)header["fleet_summary"]![0]!["cargo_lost"]!,
                report["resources_transferred"]!.AsObject().Sum(static entry => (long)entry.Value!)));
        }
    }

    [Fact]
    public async Task WhoIsAloneIsCalledByNeighboursAndWinsWithThem()
    {
        var player = await Enter();
        Assert.DoesNotContain("Nobody", await Control("armada call 900"));
        var armada = (await Armadas()).Single();
        Assert.NotEqual(player.Id, armada.OwnerId);
        await Control($"send {armada.NodeAddress.System}");
        for (var look = 0; look < 40; look++)
        {
            Time.Advance(15);
            await Game("POST sync");
        }

        Assert.Null((await Order(player.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        Assert.True((await Armadas()).Single().MemberFleetIds.Count > 2);

        Time.Advance(301);
        Time.Advance(30);
        Assert.True((bool)Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!["initiator_wins"]!);
    }

    /// <summary>Where nobody is free for an armada, somebody may be a minute later: players who have a quarter of an hour can't wait for the next turn.</summary>
    [Fact]
    public async Task NeighboursWhoWereBusyCallSoon()
    {
        await Enter();
        var ships = Host.Get<Ships>();
        await Pass(TimeSpan.FromMinutes(12), isAnybodyFree: false);
        Assert.Empty(await Armadas());
        Wreck(0);
        await Pass(TimeSpan.FromSeconds(90));
        Assert.NotEmpty(await Armadas());

        // The server begins anew, and so did the wait.
        await Pass(TimeSpan.FromMinutes(60));
        Restart(() => Time.Advance(3600));
        await Pass(TimeSpan.FromMinutes(4));
        Assert.NotEmpty(await Armadas());

        void Wreck(double share) => Host.Get<Database>().InTransaction(() => Host.Get<Comrades>().Of(Amber).SelectMany(ships.FleetsOf).SelectMany(ships.In).ToList()
            .ForEach(ship => ships.Store(ship with { Damage = share * ships.HullOf(ship) })));

        // They mend their ships whenever they can.
        async Task Pass(TimeSpan time, bool isAnybodyFree = true)
        {
            for (var end = Now + time; Now < end;)
            {
                if (!isAnybodyFree)
                {
                    Wreck(1);
                }

                Time.Advance(13);
                await Game("POST sync");
            }
        }
    }

    [Fact]
    public async Task ThreeArmadasFreeAGateAtTheSameMoment()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        var (gate, guards) = Gate();
        Assert.All(guards, guard => Assert.NotNull(Host.Get<Camps>().ScanOf(Host.Get<DeployedFleets>().Find(guard)!, Host.Get<Ships>().In(guard))["chest_mta_id_refs"]));
        await Control($"send {gate}");
        Time.Advance(7200);
        foreach (var (commander, guard) in commanders.Zip(guards))
        {
            Session = commander.Session;
            var armada = await Call(gate, guard);
            Assert.Null((await Order(commander.Fleet, gate, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }

        var all = (await Armadas()).FindAll(static armada => armada.MultiTargetArmadaAttackId != 0);
        Assert.Single(all.Select(static armada => armada.AttacksAt).Distinct());
        Time.Advance((all[0].AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Time.Advance(400);
        foreach (var commander in commanders)
        {
            Session = commander.Session;
            var header = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!;
            var others = header["multi_target_armadas_info"]!;
            Assert.Equal(3, others["wins"]!.AsArray().Count + others["losses"]!.AsArray().Count);
        }
    }

    [Fact]
    public async Task OthersMayGatherAgainstTheSameTargetAndWhoIsLateHasHisPriceBack()
    {
        var player = Host.Get<AccountBook>().Find((await Enter()).Id)!;
        await Control("give module 23 2");
        var wealth = Host.Get<ResourceStock>().Of(player);
        var rival = Regex.Match(await Control("armada rival 900"), @"at (?<star>\d+) against (?<giant>\d+)").Groups;
        var order = $$"""{"target_type":2,"target_fleet_id":{{rival["giant"]}},"system_id":{{rival["star"]}},"force_create":false}""";
        Assert.Equal(1, (await Game("POST armadas/attack/create", order)).Error.Code);
        Assert.Empty(await Armadas());
        Assert.Null((await Game("POST armadas/attack/create", order.Replace("false", "true", StringComparison.Ordinal))).Error);
        var places = Host.Get<ArmadaBook>().All(1).FindAll(armada => armada.Target == rival["giant"].Value).ConvertAll(static armada => armada.Place);
        Assert.True((places[0] - places[1]).Length > 2 * Host.Get<ArmadaDesk>().Radius, "One circle hides the other.");
        var armada = Assert.Single(await Armadas());
        Assert.NotEqual(wealth, Host.Get<ResourceStock>().Of(player));

        // Also for whoever has paid once more to begin at once.
        Host.Get<Database>().InTransaction(() => Host.Get<ArmadaDesk>().Hasten(player, armada.Id));
        var giant = Host.Get<DeployedFleets>().Find(long.Parse(rival["giant"].Value, CultureInfo.InvariantCulture))!;
        Host.Get<Database>().InTransaction(() => Host.Get<ArmadaDesk>().LoseTarget(giant));
        Assert.Empty(await Armadas());
        Assert.Equal(wealth, Host.Get<ResourceStock>().Of(player));
    }

    [Fact]
    public async Task NobodyWaitsForTheEndOfAFightFromWhichSomebodyHasVanished()
    {
        var commanders = new[] { await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        await Join(commanders, armada);

        var fleets = Host.Get<DeployedFleets>();
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Assert.True(fleets.Find(giant)!.IsFighting);
        Host.Get<Database>().InTransaction(() => fleets.Remove(fleets.Find(commanders[0].Fleet)!));
        Time.Advance(60);
        Assert.False(fleets.Find(giant)!.IsFighting);
        Assert.False(fleets.Find(commanders[1].Fleet)!.IsFighting);
    }

    [Fact]
    public async Task SeveralFleetsOfOneCommanderCanGatherToo()
    {
        var commanders = new[] { await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant(7021);
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        var fleets = Json(await Game("POST sync"))["my_deployed_fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).ToList();
        Assert.Equal(2, fleets.Count);
        foreach (var fleet in fleets)
        {
            Assert.Null((await Order(fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }

        Session = commanders[1].Session;
        Assert.NotNull((await Order(commanders[1].Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);

        Session = commanders[0].Session;
        Time.Advance(181);
        Time.Advance(30);
        var header = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.Equal(2, report["initiator_fleet_data"]!["deployed_fleets"]!.AsObject().Count);
    }

    /// <summary>Each armada there is one of several.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public async Task NeighboursAttackTheOtherGuardsOfAGate(bool isVisiting)
    {
        var commander = await Enter();
        await Game("POST alliance/leave_alliance", "{}");
        await Control("alliance join NINE");
        if (isVisiting)
        {
            await VisitRival(commander.Id);
        }

        var (gate, guards) = Gate();
        var armada = await Call(gate, guards[1]);
        Put(commander.Id, commander.Fleet, gate, 15);
        await Join([commander], armada);
        for (var look = 0; look < 30 && (await Armadas()).Count(static other => other.MemberFleetIds.Count > 1) < guards.Count; look++)
        {
            Time.Advance(13);
            await Game("POST sync");
        }

        Assert.Equal(guards.Order(), (await Armadas()).Select(static other => other.Target.FleetId).Order());
        Assert.All(await Armadas(), other => Assert.Equal((armada.AttacksAt, true), (other.AttacksAt, other.MemberFleetIds.Count > 1)));
    }

    /// <summary>In a weak alliance they led the others, and whoever had called them lost, too. In a strong one people free the whole gate with ships of their own.</summary>
    [Theory, InlineData("AMBER", 1, 1), InlineData("NINE", 15, 3)]
    public async Task NeighboursFirstHelpWhoeverHasCalledThemToAGate(string alliance, int level, int freed)
    {
        var commander = await Enter();
        await Game("POST alliance/leave_alliance", "{}");
        await Control($"alliance join {alliance}");
        var (gate, guards) = Gate();
        var others = new Queue<long>();
        for (var bay = 19; others.Count + 1 < freed; bay++)
        {
            await Control($"give module {bay} 1");
            await Control("give ship 7 3 15");
            others.Enqueue(Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max());
        }

        foreach (var fleet in others.Append(commander.Fleet))
        {
            Put(commander.Id, fleet, gate, level);
        }

        var armada = await Call(gate, guards[1]);
        await Join([commander], armada);
        while (Now < armada.AttacksAt.ToDateTime())
        {
            Time.Advance(13);
            await Game("POST sync");
            foreach (var other in (await Armadas()).Where(other => other.OwnerId != commander.Id && !other.MemberFleetIds.Any(fleet => Host.Get<DeployedFleets>().Find(fleet)!.Owner == commander.Id)))
            {
                if (others.TryDequeue(out var fleet))
                {
                    Assert.Null((await Order(fleet, gate, TargetAction.ArmadaAttackJoin, other.Id, other.Location)).Error);
                }
            }
        }

        Time.Advance(30);
        var told = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray()[0]!["multi_target_armadas_info"]!;
        Assert.Contains(commander.Id, told["wins"]!.AsArray().Select(static winner => (string)winner!));
        Assert.Equal(freed == guards.Count, told["chest_drop"] != null);
    }

    /// <summary>While servers clash the player is over there and the alliance at home, or the other way round.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public async Task NeighboursComeAlsoFromAnotherServer(bool isVisiting)
    {
        var commander = await Enter();
        if (isVisiting)
        {
            await VisitRival(commander.Id);
        }
        else
        {
            await Control("clash begin 7200");
            Host.Get<Database>().InTransaction(() => Host.Get<Comrades>().Of(Amber).FindAll(other => Host.Get<Ships>().FleetsOf(other).Count > 0)
                .ForEach(other => Assert.True(Host.Get<Moves>().TrySend(other, Rival, 0))));
        }

        var (system, giant) = Giant();
        await Call(system, giant);
        for (var look = 0; look < 15; look++)
        {
            Time.Advance(13);
            await Game("POST sync");
        }

        Assert.InRange((await Armadas()).Single().MemberFleetIds.Count, 2, 5);
    }

    /// <summary>They stayed on the other server until the clash was over, and nobody called.</summary>
    [Fact]
    public async Task NeighboursWhoWereAbroadForAnArmadaCallAtHomeAgain()
    {
        await Enter();
        await Control("clash begin 20000");
        Host.Get<Database>().InTransaction(() => Host.Get<Comrades>().Of(Amber).FindAll(other => Host.Get<Ships>().FleetsOf(other).Count > 0)
            .ForEach(other => Assert.True(Host.Get<Moves>().TrySend(other, Rival, 0))));
        for (var end = Now.AddMinutes(20); Now < end && (await Armadas()).Count == 0;)
        {
            Time.Advance(13);
            await Game("POST sync");
        }

        Assert.NotEmpty(await Armadas());
    }

    /// <summary>They lead the other armadas only while somebody plays.</summary>
    [Theory, InlineData(false, false), InlineData(true, false), InlineData(false, true)]
    public async Task NeighboursAttackTheOtherGuardsAlsoWhenTheGameIsClosed(bool isVisiting, bool isBackForTheFight)
    {
        var commander = await Enter();
        await Game("POST alliance/leave_alliance", "{}");
        await Control("alliance join NINE");
        if (isVisiting)
        {
            await VisitRival(commander.Id);
        }

        var (gate, guards) = Gate();
        await Control($"send {gate}");
        Time.Advance(7200);
        var armada = await Call(gate, guards[1]);
        await Join([commander], armada);
        Restart(() => Time.Advance(isBackForTheFight ? (armada.AttacksAt.ToDateTime() - Now).TotalSeconds - 60 : 600));
        for (var look = 0; isBackForTheFight && look < 10; look++)
        {
            await Game("POST sync");
            Time.Advance(13);
        }

        var others = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!["multi_target_armadas_info"]!;
        Assert.Equal(3, others["wins"]!.AsArray().Count + others["losses"]!.AsArray().Count);
        Assert.Contains(commander.Id, others["wins"]!.AsArray().Select(static winner => (string)winner!));
    }

    [Fact]
    public async Task NothingComesOfAnArmadaWithoutItsLeader()
    {
        var commanders = new[] { await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        Session = commanders[1].Session;
        Assert.Null((await Order(commanders[1].Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);

        // The player never flew there.
        Time.Advance(400);
        Assert.DoesNotContain(await Armadas(), IsHis);
        Assert.Empty(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());

        Session = commanders[0].Session;
        await Call(system, giant);
        await Game("POST alliance/leave_alliance", "{}");
        Session = commanders[1].Session;
        Assert.DoesNotContain(await Armadas(), IsHis);

        bool IsHis(ArmadaAttack other) => other.OwnerId == commanders[0].Id;
    }

    [Fact]
    public async Task OnlyWhoIsOnTheWayToItsStarIsWaitedFor()
    {
        const int gone = 6;
        var commander = await Enter();
        var (system, giant) = Giant();
        var armada = await Call(system, giant);
        var home = (long)Json(await Game("POST sync"))["starbase"]!["location"]!["system"]!;
        Assert.Equal(gone, (await Order(commander.Fleet, home, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error?.Code);
        var guest = Host.Get<AccountBook>().Find(commander.Id)! with { Instance = 2 };
        Assert.Equal(gone, Assert.Throws<Refusal>(() => Host.Get<ArmadaDesk>().CheckJoin(guest, system, armada.Id)).Code);
        var way = Host.Get<Navigator>().FindWay(home, system, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(commander.Fleet)[0]).WarpRange)!;
        Assert.Null((await Order(commander.Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location, string.Join(',', way))).Error);
        Assert.Single((await Armadas()).Single().MemberFleetIds);
        Assert.Null((await Game("POST courses/cancel_warp_charge", $"{{\"fleet_id\":{commander.Fleet}}}")).Error);
        Assert.Empty((await Armadas()).Single().MemberFleetIds);
    }

    /// <summary>While an armada gathers, one may fight somebody else at that star, mine, or make room.</summary>
    [Fact]
    public async Task WhoStepsAsideIsStillExpectedInTheCircle()
    {
        var commander = await Enter();
        var (system, giant) = await FlyToGiant();
        var armada = await Call(system, giant);
        await Join([commander], armada);

        // Whoever turns round on the way there has been asked whether to leave.
        var aside = new Point { X = armada.Location.X + 300, Y = armada.Location.Y };
        await Fly(aside);
        Assert.Empty((await Armadas()).Single().MemberFleetIds);

        await Join([commander], armada);
        Time.Advance(60);
        await Fly(aside);
        Time.Advance(60);
        Assert.Equal([commander.Fleet], (await Armadas()).Single().MemberFleetIds);
        await Fly(armada.Location);
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 1);
        Time.Advance(30);
        Assert.Single(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());

        async Task Fly(Point place) => Assert.Null((await Order(commander.Fleet, system, TargetAction.Null, 0, place)).Error);
    }

    [Fact]
    public async Task WhoFliesHomeOrToAnotherStarIsNoLongerExpected()
    {
        var commanders = new[] { await Enter(), await Enter() };
        var home = (long)Json(await Game("POST sync"))["starbase"]!["location"]!["system"]!;
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        await Join(commanders, await Call(system, giant));
        Time.Advance(60);
        Assert.Equal(2, (await Armadas()).Single().MemberFleetIds.Count);

        var way = Host.Get<Navigator>().FindWay(system, home, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(commanders[0].Fleet)[0]).WarpRange)!;
        Session = commanders[0].Session;
        Assert.Null((await Order(commanders[0].Fleet, way[1], TargetAction.Null, 0, way: $"{way[0]},{way[1]}")).Error);
        Assert.Equal([commanders[1].Fleet], (await Armadas()).Single().MemberFleetIds);
        Session = commanders[1].Session;
        Host.Get<Database>().InTransaction(() => Host.Get<FleetOrders>().Recall(Host.Get<AccountBook>().Find(commanders[1].Id)!, commanders[1].Fleet, way));
        Assert.Empty((await Armadas()).Single().MemberFleetIds);
    }

    [Fact]
    public async Task WhoIsPutOutOfTheAllianceAttacksWithNobody()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        await Join(commanders, armada);

        Host.Get<Database>().InTransaction(() => Host.Get<AllianceBook>().SetRank(commanders[0].Id, Host.Get<AllianceRules>().Leader));
        Session = commanders[0].Session;
        Assert.Null((await Game("POST alliance/kick_alliance_member", $"{{\"user_id\":\"{commanders[1].Id}\"}}")).Error);
        Assert.Equal(new[] { commanders[0].Fleet, commanders[2].Fleet }, (await Armadas()).Single().MemberFleetIds);

        Session = commanders[1].Session;
        Assert.NotNull((await Order(commanders[1].Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        var fleets = Host.Get<DeployedFleets>();
        Host.Get<Database>().InTransaction(() =>
        {
            var prey = fleets.Find(giant)!;
            prey.Cargo.Clear();
            prey.Cargo[5] = 100;
            fleets.Save(prey);
        });
        Time.Advance((armada.AttacksAt.ToDateTime() - Now).TotalSeconds + 30);
        Assert.Empty(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());
        Session = commanders[2].Session;
        Assert.Single(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());
        Assert.Equal(new long[] { 50, 0, 50 }, commanders.Select(commander => fleets.Find(commander.Fleet)!.Cargo.GetValueOrDefault(5)));
    }

    [Fact]
    public async Task ARestartChangesNothing()
    {
        var commander = await Enter();
        var (system, giant) = await FlyToGiant();
        var armada = await Call(system, giant);
        Assert.Null((await Order(commander.Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);

        Restart();
        Time.Advance(400);
        Assert.Single(Json(await Game("POST sync"))["battle_result_headers"]!.AsArray());
    }

    /// <summary>They set off one after the other, and only while somebody plays. Who has called them may set off after all.</summary>
    [Theory, InlineData(false, 400), InlineData(true, 400), InlineData(false, 270), InlineData(false, 310), InlineData(false, 270, false)]
    public async Task WhoClosesTheGameIsNotLeftAloneWithTheGiant(bool isVisiting, int absence, bool hasJoined = true)
    {
        var commander = await Enter();
        if (isVisiting)
        {
            await VisitRival(commander.Id);
        }

        var (system, giant) = await FlyToGiant();
        var armada = await Call(system, giant);
        if (hasJoined)
        {
            await Join([commander], armada);
        }

        Restart(() => Time.Advance(absence));
        if (!hasJoined)
        {
            // Neighbours have looked round before.
            await Game("POST sync");
            Time.Advance(13);
            await Join([commander], armada);
        }

        // Whoever is back for the fight sees it begin.
        for (; absence < 400; absence += 13)
        {
            await Game("POST sync");
            Time.Advance(13);
        }

        var header = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!;
        var report = Json(await Game("POST journals/get", $"{{\"journal_id\":{header["id"]}}}"))["journal"]!;
        Assert.True(report["initiator_fleet_data"]!["deployed_fleets"]!.AsObject().Count > 1);
        Assert.True((bool)header["initiator_wins"]!);
    }

    [Fact]
    public async Task WhoClosesTheGameBeforeSettingOffHasThePriceBackAndReadsWhy()
    {
        var player = Host.Get<AccountBook>().Find((await Enter()).Id)!;
        var (system, giant) = await FlyToGiant();
        var wealth = Host.Get<ResourceStock>().Of(player);
        await Call(system, giant);
        Assert.NotEqual(wealth, Host.Get<ResourceStock>().Of(player));

        Restart(() => Time.Advance(900));
        Time.Advance(2);
        await SignInElsewhere();
        Assert.Equal(ArmadaAttackState.DisbandedNoLeaderFleet, NewsIn(await Game("POST sync")).Single(static news => news.ArmadaParams != null).ArmadaParams.ArmadaAttack.State);
        Assert.Equal(wealth, Host.Get<ResourceStock>().Of(player));
    }

    /// <summary>They think for minutes about how to get there.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public async Task WhoIsTooLateForTheirOwnArmadaHasThePriceBack(bool setsOff)
    {
        var commander = await Enter();
        var home = (long)Json(await Game("POST sync"))["starbase"]!["location"]!["system"]!;
        var (player, stock) = (Host.Get<AccountBook>().Find(commander.Id)!, Host.Get<ResourceStock>());
        var ((system, giant), wealth) = (Giant(), stock.Of(player));
        var armada = await Call(system, giant);
        Assert.NotEqual(wealth, stock.Of(player));
        while (Host.Get<ArmadaBook>().Find(armada.Id) != null)
        {
            if (setsOff && (armada.AttacksAt.ToDateTime() - Now).TotalSeconds is > 13 and <= 26)
            {
                var way = Host.Get<Navigator>().FindWay(home, system, Host.Get<ShipSpecs>().Of(Host.Get<Ships>().In(commander.Fleet)[0]).WarpRange)!;
                Assert.Null((await Order(commander.Fleet, system, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location, string.Join(',', way))).Error);
            }

            Time.Advance(13);
            await Game("POST sync");
        }

        Assert.Equal(setsOff, Host.Get<DeployedFleets>().Find(commander.Fleet) != null);
        Assert.Equal(wealth, stock.Of(player));
    }

    [Fact]
    public async Task WhoWasAwayReadsWhenTheFightWasWon()
    {
        var commanders = new[] { await Enter(), await Enter(), await Enter() };
        var (system, giant) = await FlyToGiant();
        Session = commanders[0].Session;
        var armada = await Call(system, giant);
        await Join(commanders, armada);

        Restart(() => Time.Advance(3 * 86400));
        var line = Host.Get<ChatRooms>().Since(default).Single(static line => line.Saying?.Line.Key.StartsWith("armada_won", StringComparison.Ordinal) == true);
        Assert.InRange(DateTime.UnixEpoch.AddSeconds(line.Time), armada.AttacksAt.ToDateTime(), armada.AttacksAt.ToDateTime().AddMinutes(1));
    }

    private async Task VisitRival(string commander)
    {
        await Control("give resource 2 1000");
        await Control("clash begin 20000");
        Assert.Equal(200, (int)(await Post($"/contents/v1/server_transfer/{commander}/event/clash/instance/{Rival}", session: (string)Account["session_id"]!))["code"]!);
        Time.Advance(10);
        World = Rival;
        await SignInElsewhere();
    }

    private void Put(string commander, long fleet, long system, int level) => Host.Get<Database>().InTransaction(() =>
    {
        var ships = Host.Get<Ships>();
        ships.In(fleet).ForEach(ship => ships.Store(ship with { Level = level }));
        Host.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = commander, Instance = World, System = system, Position = new Spot(200, 200) });
    });

    private async Task Join((string Id, string Session, long Fleet)[] commanders, ArmadaAttack armada)
    {
        foreach (var commander in commanders)
        {
            Session = commander.Session;
            Assert.Null((await Order(commander.Fleet, armada.NodeAddress.System, TargetAction.ArmadaAttackJoin, armada.Id, armada.Location)).Error);
        }
    }

    private async Task<ArmadaAttack> Call(long system, long target) =>
        ArmadaAttackResponse.Parser.ParseFrom((await Game("POST armadas/attack/create", $$"""{"target_type":2,"target_fleet_id":{{target}},"system_id":{{system}},"force_create":false}"""))
            .EntityGroups.Single(static record => record.Type == EntityGroup.Types.Type.ArmadaAttack).Group).ArmadaAttack;

    private async Task<System.Collections.Generic.List<ArmadaAttack>> Armadas() =>
        [.. ArmadaAttackListResponse.Parser.ParseFrom((await Game("GET armadas/attack/for_alliance")).EntityGroups.Single().Group).ArmadaAttackList];

    private async Task<(long System, long Fleet)> FlyToGiant(long kind = 7022)
    {
        var giant = Giant(kind);
        await Control($"send {giant.System}");
        Time.Advance(7200);
        return giant;
    }

    /// <summary>One that is for several, and too strong for each of them.</summary>
    private (long System, long Fleet) Giant(long kind = 7022)
    {
        var (map, giants) = (Host.Get<StarMap>(), Host.Get<Giants>());
        var star = map.Systems.Where(star => giants.In(star).Any(giant => giant.Kind.Id == kind)).MinBy(static star => Math.Abs(star.Level - 9))!;
        Host.Get<Database>().InTransaction(() => Host.Get<Camps>().Wake(World, star));
        return (star.Id, Host.Get<DeployedFleets>().In(World, star.Id).Single(static fleet => Giants.Is(fleet)).Id);
    }

    /// <summary>The one at the lowest star, and who holds it.</summary>
    private (long System, System.Collections.Generic.List<long> Guards) Gate()
    {
        var star = Host.Get<StarMap>().Systems.Where(static star => star.Bodies.Exists(static body => body.Kind == Body.DeadGate)).MinBy(static star => star.Level)!;
        Host.Get<Database>().InTransaction(() => Host.Get<Camps>().Wake(World, star));
        var guards = Host.Get<DeployedFleets>().In(World, star.Id).FindAll(static fleet => Giants.GateOf(fleet) != 0).ConvertAll(static fleet => fleet.Id);
        Assert.Equal(3, guards.Count);
        return (star.Id, guards);
    }

    private async Task<(string Id, string Session, long Fleet)> Enter()
    {
        await SignIn();
        var id = (string)Account["instance_account"]!["account_id"]!;
        await Control($"give module 23 1 to {id}");
        await Control($"give resource 3 9000 to {id}");
        await Control($"give resource 4 9000 to {id}");
        await Control($"give module 18 1 to {id}");
        await Control($"give ship 7 3 15 to {id}");
        await Game("POST alliance/join_alliance", $"{{\"alliance_id\":{Amber}}}");
        var fleet = Json(await Game("POST sync"))["fleets"]!.AsObject().Select(static fleet => long.Parse(fleet.Key)).Max();
        return (id, Session, fleet);
    }

    private Task<ServiceResponse> Order(long fleet, long system, TargetAction action, long subject, Point? place = null, string? way = null) =>
        Game("POST courses/set_fleet_warp_course", $$"""
            {"fleet_id":{{fleet}},"target_node":{{system}},"target_x":{{place?.X ?? 0}},"target_y":{{place?.Y ?? 0}},"target_action":{{(int)action}},"target_action_id":"{{subject}}","client_warp_path":[{{way ?? system.ToString()}}],"is_instant_warp":false}
            """);
}
