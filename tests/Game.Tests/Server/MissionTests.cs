using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Texts;
using Xunit;
using GameRecord = Orvex.LocalServer.Messages.GameServer.EntityGroup.Types.Type;

namespace Orvex.Game.Tests.Server;

/// <summary>What players are asked to do, and what comes of it.</summary>
public sealed class MissionTests : GameBench
{
    private const long Foundry = 5001, OreForACrane = 5004, BiggerThanYou = 5014, LastSupper = 5212, FirstAside = 5300;

    // Refusals.
    private const int Unknown = 1, PriceHasRisen = 5, NotYet = 6;

    [Fact]
    public async Task AMissionIsDoneByWhatThePlayerHasAndPaidOnce()
    {
        await SignIn();
        Assert.Empty((await Sync()).Missions);
        await Control($"give mission {Foundry}");
        var (missions, specs) = await Sync();
        Assert.Equal(specs.Single(spec => spec.Id == Foundry).FirstObjectiveId, missions[Foundry].ActiveObjective.Id);
        Assert.Equal(1, missions[Foundry].ActiveObjective.CurrentCounterValue);
        Assert.Equal(NotYet, await Ask("complete_mission", Foundry));
        Assert.Equal(NotYet, await Ask("complete_objective", Foundry, ", \"completion_option\": 0"));

        await Control("give module 0 2");
        Assert.Equal(missions[Foundry].ActiveObjective.Id + 1, (await Sync()).Missions[Foundry].ActiveObjective.Id);
        await Control("give module 1 2");
        var done = (await Sync()).Missions[Foundry];
        Assert.Equal((MissionState.ObjectivesComplete, ObjectiveState.Complete), (done.State, done.ActiveObjective.State));
        var before = await Owned(2);
        Assert.Equal(0, await Ask("complete_mission", Foundry));
        Assert.Equal(Unknown, await Ask("complete_mission", Foundry));
        Assert.Equal(before + 200, await Owned(2));
        Assert.DoesNotContain(Foundry, (await Sync()).Missions.Keys);
        Assert.Contains(Foundry, CompletedMissionsResponse.Parser.ParseFrom(Record(await Game("POST missions/get_completed_missions", "{}"), GameRecord.CompletedMissions)).CompletedMissions);
    }

    /// <summary>Some colours of shots come from a mission or from the laboratory. Nobody pays there for one that they have, also if they got it long ago.</summary>
    [Fact]
    public async Task ALookThatWasEarnedNeedsNoResearch()
    {
        const long Aurora = 1201, Rift = 1202, AuroraProject = 551, RiftProject = 552;
        await SignIn();
        var player = Host.Get<AccountBook>().People().Single();
        Host.Get<Database>().InTransaction(() => Host.Get<Rewards>().Give(player, [new Find(InventoryItemType.InventoryCosmetics, Aurora, 1)]));
        Assert.Equal((1, 0), (Host.Get<ResearchLevels>().Of(player, AuroraProject), Host.Get<ResearchLevels>().Of(player, RiftProject)));

        Host.Get<Database>().InTransaction(() => Host.Get<Database>().Run($"insert into owned_cosmetic (player, id) values ({player.Id}, {Rift})"));
        Restart();
        Assert.Equal(1, Host.Get<ResearchLevels>().Of(player, RiftProject));
    }

    /// <summary>Whoever passes for somebody who knows it all is led nowhere.</summary>
    [Fact]
    public async Task ANewPlayerHasAllToLearnFromTheFirstAnswerOn()
    {
        TellsStory = true;
        Restart();
        await SignIn();
        Assert.False((bool)Json(await Game("POST sync"))["user_history"]!["2"]!);
    }

    /// <summary>Each mission leads to the next, whatever is chosen, and what was chosen decides who speaks.</summary>
    [Theory]
    [InlineData(1, 5011, 5103, 5108, 5112, 5204, 5206)]
    [InlineData(2, 5012, 5104, 5109, 5113, 5203, 5207)]
    public async Task TheStoryIsPlayedToItsEndOnBothSidesOfItsDecisions(int choice, params int[] ownSide)
    {
        await SignIn();
        await Control($"give mission {Foundry}");
        var told = new List<int>();
        for (var (missions, specs) = await Sync(); missions.Count > 0; (missions, specs) = await Sync())
        {
            var mission = missions.Values.MinBy(static mission => mission.Id)!;
            var steps = specs.Single(spec => spec.Id == mission.Id).Objectives.ToDictionary(static step => step.Id);
            told.Add((int)mission.Id);
            while (mission.State != MissionState.ObjectivesComplete)
            {
                var type = steps[mission.ActiveObjective.Id].Type;
                var isSaid = type is ObjectiveType.DilemmaObjective or ObjectiveType.DummyObjective or ObjectiveType.MinigameStage;
                // Nobody has offered this answer, or asked for this gift.
                Assert.Equal(isSaid ? Unknown : NotYet, await Ask("complete_objective", mission.Id, ", \"completion_option\": 2"));
                Assert.Equal(type == ObjectiveType.DonateResources ? PriceHasRisen : NotYet, await Ask("donate_resources", mission.Id, ", \"resources\": {\"2\": 1}"));
                Assert.Equal(isSaid ? 0 : NotYet, await Ask("complete_objective", mission.Id, $", \"completion_option\": {(type == ObjectiveType.DilemmaObjective ? choice - 1 : 0)}"));
                if (!isSaid)
                {
                    await Control($"mission {mission.Id}");
                }

                mission = (await Sync()).Missions[mission.Id];
            }

            var (before, promised) = (Crates(), steps[mission.ActiveObjective.Id].Rewards.SelectMany(static reward => reward.Items).Where(static item => item.Type == InventoryItemType.InventoryChest));
            Assert.Equal(0, await Ask("complete_mission", mission.Id));
            Assert.Equal((mission.Id, before + promised.Sum(static item => item.Count)), (mission.Id, Crates()));
        }

        Assert.Equal(told.Distinct(), told);
        Assert.Equal(LastSupper, told.Last(static id => id < FirstAside));
        Assert.Equal(ownSide.Order(), told.Intersect([5011, 5012, 5103, 5104, 5108, 5109, 5112, 5113, 5203, 5204, 5206, 5207]).Order());

        long Crates() => Host.Get<Chests>().Of(Host.Get<AccountBook>().People().Single()).Count();
    }

    /// <summary>A rank is no level, a star isn't called like an offer with its number, and in Russian, French and German what a line is about has its ending or article.</summary>
    [Theory]
    [InlineData("530201", "Fly to Fenwick")]
    [InlineData("500401", "Mine 60 ore")]
    [InlineData("500804", "Fly to the Jorvale Mail Ship")]
    [InlineData("530301", "Train an officer to level 5")]
    [InlineData("531201", "Promote Halvard Brock to Ensign")]
    [InlineData("933801", "Promote an officer to Lieutenant")]
    [InlineData("531201", "Повысить Халварда Брока до мичмана", "ru")]
    [InlineData("500401", "Добыть 60 ед. руды", "ru")]
    [InlineData("530201", "Долететь до Заимки", "ru")]
    [InlineData("500804", "Долететь до почтового корабля Маяка", "ru")]
    [InlineData("500401", "Extraire 60 unités de minerai", "fr")]
    [InlineData("510401", "Den Kriegsherrn bei Ostrell besiegen", "de")]
    public void AStepSaysWhatItAsksFor(string step, string words, string language = TextEntry.English) =>
        Assert.Equal(words, Host.Get<TextBook>().Categories[IContentTexts.Category].Entries.Single(text => text.Key == $"title_{step}").In(language));

    /// <summary>The client says nothing of it: a fleet mines, and a fleet comes home.</summary>
    [Fact]
    public async Task WhatFleetsDoCountsAsTheyDoIt()
    {
        await SignIn();
        await Control($"give mission {OreForACrane}");
        await Control("give ship 4");
        var step = (await Sync()).Missions[OreForACrane].ActiveObjective;
        var (player, mine) = (Host.Get<AccountBook>().People().Single(), step.OverrideAttributes.MineResourcesAttribues);
        var (ships, fleets, orders, map) = (Host.Get<Ships>(), Host.Get<DeployedFleets>(), Host.Get<FleetOrders>(), Host.Get<StarMap>());
        Assert.Equal((mine.ResourceId, true), (map.FindBody(mine.TargetNode).Body!.Resource, map.FindBody(mine.TargetNode).System!.Id == mine.TargetSystem));

        var fleet = ships.FleetsOf(player)[0];
        var home = Host.Get<Starbases>().HomeSystem(player);
        var way = Host.Get<Navigator>().FindWay(home, mine.TargetSystem, 30)!;
        Host.Get<Database>().InTransaction(() => orders.Send(player, fleet, way, mine.TargetSystem, default, TargetAction.Capture, $"{mine.TargetNode * 10}"));
        StepUntil(() => fleets.Find(fleet)!.DockingPoint != 0);
        Time.Advance(30);
        var half = (await Sync()).Missions[OreForACrane].ActiveObjective;
        Assert.Equal(step.Id, half.Id);
        Assert.InRange(half.CurrentCounterValue, 1, mine.ResourceAmount - 1);

        Time.Advance(90);
        Assert.Equal(step.Id + 1, (await Sync()).Missions[OreForACrane].ActiveObjective.Id);

        // A ship without ore doesn't bring it home.
        await Control("give module 18 1");
        await Control("give ship 7");
        var other = ships.FleetsOf(player).First(id => id != fleet);
        Host.Get<Database>().InTransaction(() => orders.Send(player, other, [], home, new Spot(300, 300), TargetAction.Null, ""));
        StepUntil(() => fleets.Find(other)!.Course == null);
        Host.Get<Database>().InTransaction(() => orders.Recall(player, other, []));
        StepUntil(() => fleets.Find(other) == null);
        Assert.Equal(step.Id + 1, (await Sync()).Missions[OreForACrane].ActiveObjective.Id);

        Host.Get<Database>().InTransaction(() => orders.Recall(player, fleet, [.. way.Reverse()]));
        StepUntil(() => fleets.Find(fleet) == null);
        Assert.Equal(MissionState.ObjectivesComplete, (await Sync()).Missions[OreForACrane].State);
    }

    /// <summary>He needn't dock anew, nor fly from his mine to the star.</summary>
    [Theory]
    [InlineData("to dock at a well", FirstAside + 1, 100108)]
    [InlineData("to fly to Fenwick", FirstAside + 2, 110104)]
    public async Task WhoMinesThereAlreadyHasDoneWhatHeIsAskedTo(string wish, long mission, long mine)
    {
        await SignIn();
        var (player, fleets, star) = (Host.Get<AccountBook>().People().Single(), Host.Get<DeployedFleets>(), Host.Get<StarMap>().FindBody(mine).System!.Id);
        var (fleet, way) = (Host.Get<Ships>().FleetsOf(player)[0], Host.Get<Navigator>().FindWay(Host.Get<Starbases>().HomeSystem(player), star, 30)!);
        Host.Get<Database>().InTransaction(() => Host.Get<FleetOrders>().Send(player, fleet, way, star, default, TargetAction.Capture, $"{mine * 10}"));
        StepUntil(() => fleets.Find(fleet)!.DockingPoint != 0);
        await Control($"give mission {mission}");
        await Sync();
        Assert.True((await Sync()).Missions[mission].State == MissionState.ObjectivesComplete, wish);
    }

    /// <summary>The game looks by itself only once a minute.</summary>
    [Fact]
    public async Task WhoDigsAlreadyWhatAMissionAsksForHearsWhenItIsEnough()
    {
        const long Ore = 5;
        await SignIn();
        var (player, miners, places) = (Host.Get<AccountBook>().People().Single(), Host.Get<Miners>(), Host.Get<DockingPoints>());
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = Host.Get<FleetOrders>().Launch(player, Host.Get<Ships>().FleetsOf(player)[0]);
            miners.Dock(fleet, places.FreeMinesIn(fleet.Instance, Host.Get<StarMap>().Find(fleet.System)!).First(static mine => mine.Resource == Ore), Now);
        });
        await Control($"give mission {OreForACrane}");
        await Sync();
        Assert.True(Host.Get<Timetable>().IsPlanned<HoldIsFull>(player.Id));
    }

    /// <summary>Nobody knows that a fleet has to fly out first when all are at home, be it as wrecks.</summary>
    [Theory]
    [InlineData("lost while she is called home", true, false)]
    [InlineData("lost before anybody could call her home", false, false)]
    [InlineData("home before anybody could call her", false, true)]
    public async Task WhoeverHasLostTheFleetNeedsNotBringItHome(string how, bool isAsked, bool isWhole)
    {
        const long Raider = 5002;
        await SignIn();
        await Control($"give mission {Raider}");
        var fight = (await Sync()).Missions[Raider].ActiveObjective.Id;
        var (player, fleets, orders) = (Host.Get<AccountBook>().People().Single(), Host.Get<DeployedFleets>(), Host.Get<FleetOrders>());
        var (home, ship) = (Host.Get<Starbases>().HomeSystem(player), Host.Get<Ships>().FleetsOf(player)[0]);
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Camps>().Wake(player.Instance, Host.Get<StarMap>().Find(home)!);
            var prey = fleets.In(player.Instance, home).Where(static found => found.Type == DeployedFleetType.Marauder).MinBy(found => Host.Get<Ships>().In(found.Id)[0].Level)!;
            orders.Send(player, ship, [], home, prey.Position, TargetAction.Attack, $"{prey.Id}");
        });
        StepUntil(() => fleets.Find(ship)!.IsFighting);
        StepUntil(() => !fleets.Find(ship)!.IsFighting);
        if (isAsked)
        {
            Assert.Equal(fight + 1, (await Sync()).Missions[Raider].ActiveObjective.Id);
        }

        Host.Get<Database>().InTransaction(() =>
        {
            if (isWhole)
            {
                orders.Recall(player, ship, []);
            }
            else
            {
                fleets.Remove(fleets.Find(ship)!, DamageSources.EnemyFleet);
            }
        });
        StepUntil(() => fleets.Find(ship) == null);
        await Sync();
        Assert.True((await Sync()).Missions[Raider].State == MissionState.ObjectivesComplete, how);
    }

    /// <summary>A new ship loses to the raider, and is told how to turn that round. Whoever wins at once isn't sent there again.</summary>
    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 2)]
    public async Task AfterAnEncounterTheMissionGoesOnByWhoHasWon(bool hasBetterShip, int further)
    {
        await SignIn();
        if (hasBetterShip)
        {
            await Control("give module 18 1");
            await Control("give ship 7");
        }

        await Control($"give mission {BiggerThanYou}");
        var step = (await Sync()).Missions[BiggerThanYou].ActiveObjective;
        var wish = (await Sync()).Specs.Single(static spec => spec.Id == BiggerThanYou).Objectives[0].Attributes.DefeatNpcInstantiatedAttribues;
        var (player, ships, fleets) = (Host.Get<AccountBook>().People().Single(), Host.Get<Ships>(), Host.Get<DeployedFleets>());
        var (home, fleet) = (Host.Get<Starbases>().HomeSystem(player), ships.FleetsOf(player).Max());
        FleetInSpace? prey = null;
        Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<Camps>().Wake(player.Instance, Host.Get<StarMap>().Find(wish.TargetSystem)!);
            prey = fleets.In(player.Instance, wish.TargetSystem).Where(found => found.Name == wish.NpcId).MinBy(found => ships.In(found.Id)[0].Level)!;
            Host.Get<FleetOrders>().Send(player, fleet, Host.Get<Navigator>().FindWay(home, wish.TargetSystem, 30)!, wish.TargetSystem, default, TargetAction.Attack, $"{prey.Id}");
        });
        StepUntil(() => fleets.Find(fleet) is null or { IsFighting: true });
        StepUntil(() => fleets.Find(fleet) is null or { IsFighting: false });

        Assert.Equal(hasBetterShip, fleets.Find(fleet) != null);
        if (!hasBetterShip)
        {
            // Another fleet of the player was on its way there already. Two defeats are no victory.
            Host.Get<Database>().InTransaction(() => Host.Get<MissionDesk>().See(player, new Feat.Lost(prey!)));
        }

        Assert.Equal(step.Id + further, (await Sync()).Missions[BiggerThanYou].ActiveObjective.Id);
    }

    /// <summary>Whoever ends a mission hears how the story goes on, and of one more wish at most.</summary>
    [Fact]
    public void StrangersCallOneAfterTheOther() => Assert.Empty(Host.Get<MissionBook>().All
        .Where(static plan => plan.Spec.Type == MissionType.ContractStation && plan.Places.Count == 0 && !plan.IsSold).GroupBy(static plan => plan.After.Max()).Where(static calls => calls.Count() > 1)
        .Select(static calls => $"After {calls.Key}: {string.Join(", ", calls.Select(static plan => plan.Id))}"));

    /// <summary>A mine that somebody is sent to by name is the only one that will do.</summary>
    [Fact]
    public void NeighboursLeaveTheMinesOfMissionsAlone()
    {
        var (mines, database) = (Host.Get<MissionBook>().Mines, Host.Get<Database>());
        Assert.NotEmpty(mines);
        for (var minute = 0; minute < 240; minute++)
        {
            Time.Advance(60);
            Host.Get<Timetable>().CatchUp();
        }

        var used = database.InTransaction(() => database.All($"select distinct id / 10 from docking_point", static row => row.GetInt64(0)));
        Assert.NotEmpty(used);
        Assert.Empty(used.Intersect(mines));
    }

    [Fact]
    public void FaultsInAChapterAreNamedWithTheirLines()
    {
        var content = Directory.CreateTempSubdirectory("orvex-missions-").FullName;
        var folder = Directory.CreateDirectory(Path.Combine(content, "server", "missions")).FullName;
        File.WriteAllText(Path.Combine(folder, "a.xml"), """
            <missions>
              <mission id="1" level="1" from="nobody" after="7">
                <visit place="5" />
                <choose next="3" />
                <dance />
                <raise module="1" to="200" />
                <beat strength="99" />
                <mine resource="404" amount="1" />
                <meet hostile="7001" system="1001" />
              </mission>
            </missions>
            """);
        File.WriteAllText(Path.Combine(folder, "a.csv"), "Tag,English\ntitle_1,One\n");
        var faults = Assert.Throws<InvalidDataException>(() => new MissionBook(
            new LocalServerOptions { DataFolder = DataFolder, ContentFolder = content }, Host.Get<StarMap>(), Host.Get<HostileKinds>(), Host.Get<Cast>(),
                Host.Get<StaticTables>())).Message.Split(Environment.NewLine).Select(static fault => fault[(fault.IndexOf('(') + 1)..fault.IndexOf(')')]);
        Assert.Equal(["2", "3", "4", "5", "6", "7", "8", "9"], faults.Distinct().Order());
        Directory.Delete(content, recursive: true);
    }

    private void StepUntil(Func<bool> condition)
    {
        for (var seconds = 0; !condition(); seconds++)
        {
            Assert.True(seconds < 600, "It didn't happen.");
            Time.Advance(1);
            Host.Get<Timetable>().CatchUp();
        }
    }

    private static Google.Protobuf.ByteString Record(ServiceResponse reply, GameRecord type) =>
        reply.EntityGroups.Concat(reply.PlayerEntityGroups).Single(record => record.Type == type).Group;

    private async Task<int> Ask(string what, long mission, string more = "") => (await Game($"POST missions/{what}", $$"""{"mission_id": {{mission}}{{more}}}""")).Error?.Code ?? 0;

    private async Task<long> Owned(long resource) => (long)Json(await Game("POST sync"))["resources"]![$"{resource}"]!["current_amount"]!;

    private async Task<(Dictionary<long, ActiveMission> Missions, IList<Mission> Specs)> Sync()
    {
        var reply = await Game("POST sync");
        return (
            ActiveMissionsResponse.Parser.ParseFrom(Record(reply, GameRecord.ActiveMissions)).ActiveMissions.ToDictionary(static mission => mission.Id),
            MissionSpecsResponse.Parser.ParseFrom(Record(reply, GameRecord.MissionSpecs)).MissionSpecs);
    }
}
