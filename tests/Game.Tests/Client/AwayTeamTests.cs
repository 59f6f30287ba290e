using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Slots;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.AwayTeams;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Officers without a ship, sent out and heard by clicks.</summary>
[Collection("one client")]
public sealed class AwayTeamTests : IDisposable
{
    private const long Ferrow = 695567321, Sand = 852135958, Oakes = 637310915, Brock = 1043273364;
    private const int LongestTask = 9 * 3600;

    private readonly PlayBench _bench = new("MasterScene");

    private static AwayTeamsManager Teams => AwayTeamsManager.Instance;

    private static long Badge => Hub.PipManager.GetPipCount(PipType.AwayTeams);

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ATeamGoesAsItWasForetoldComesBackAndBringsWhatItFound()
    {
        GetReady();
        OpenTasks();
        Assert.Equal(3, Teams.GetAllAssignments().Count);
        var first = Choose();

        // Nobody alone is as good as somebody with company, and the last team asked for is the one that counts.
        Assert.Contains("Somebody has to lead. Fill the first place.", _bench.Texts);
        _bench.Click("places/leader");
        _bench.StepUntil(() => _bench.Texts.Contains("Tap somebody, then a seat."));
        Seat();
        var (chance, time) = (first.Parameters.SuccessChance, first.Parameters.Duration);
        Assert.Equal($"{chance}%", _bench.TextOf("odds/success/value"));
        if (first.MaxAssignableOfficersCount > 1)
        {
            Seat();
            Assert.True(first.Parameters.SuccessChance >= chance && first.Parameters.Duration < time);
        }

        var promised = first.Parameters.Duration;
        var team = _bench.Asked("away_assignment_service/start");
        _bench.ClickTwice("odds/start");
        _bench.StepUntil(() => first.State == AwayAssignmentState.InProgress && _bench.Shows("under/hurry"));
        Assert.Equal((team + 1, promised), (_bench.Asked("away_assignment_service/start"), first.Job!.Duration));
        Assert.All(first.AssignedOfficers.Values, static officer => Assert.True(officer.IsAssignedToAwayTeam));

        _bench.Control("foretell triumph");
        _bench.Control($"clock {LongestTask}");

        // The client learns the time with the next answer.
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => _bench.Shows("back/report"));
        Assert.Contains("Back home", _bench.Texts);
        var wares = first.Parameters.AllRewardsList.GroupBy(static item => item.RefId).ToDictionary(static item => item.Key, static item => Owned(item.Key) + item.Sum(static part => part.Count));
        _bench.Click("back/report");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        Assert.Contains("Better than hoped", _bench.Texts);
        Assert.All(wares, static ware => Assert.Equal(ware.Value, Owned(ware.Key)));
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection is SectionID.Missions_AwayTeamsList or SectionID.AwayTeamAssignments);
        Assert.DoesNotContain(Teams.GetAllAssignments(), assignment => assignment.Id == first.Id);
    }

    [Fact]
    public void WhoHasGoneElsewhereStaysThereWhenATeamHasUnloaded()
    {
        GetReady();
        OpenTasks();
        var chosen = Choose();

        // Who was picked before a look for more people needs one more tap only.
        _bench.Click(Free());
        _bench.ClickText("Find more officers");
        _bench.StepUntil(static () => !SectionID.AwayTeamAssignments.IsCurrent && !SectionManager.IsChanging);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.AwayTeamAssignments);
        _bench.Pass(1);
        var people = _bench.Find("people/list").GetComponent<SelectableList>()!;
        Assert.Contains(Enumerable.Range(0, people.Data!.Count), people.IsIndexSelected);
        Seat(taps: 1);
        _bench.Click("odds/start");
        _bench.StepUntil(() => chosen.State == AwayAssignmentState.InProgress && _bench.Shows("under/hurry"));
        _bench.Control("foretell success");
        _bench.Control($"clock {LongestTask}");
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => _bench.Shows("back/report"));
        _bench.Control("delay away_assignment_service/collect 4");
        _bench.Click("back/report");
        _bench.Go(SectionID.Inbox_Main);
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Inbox_Main);
        _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }

    [Theory]
    [InlineData("success", "It worked", "COLLECT")]
    [InlineData("fail", "It didn’t work out", "CLOSE")]
    public void ATeamThatIsAwayWhileTheGameIsClosedIsHeardLater(string outcome, string words, string answer)
    {
        GetReady();
        OpenTasks();
        var chosen = Choose();
        var (task, story) = (chosen.Id, LocaleUtilities.Localize(AwayTeamsLocaleSettings.StoryOf(chosen, outcome == "success"), false, false));
        Seat();
        _bench.Click("odds/start");
        _bench.StepUntil(() => Teams.GetAssignment(task)!.State == AwayAssignmentState.InProgress);
        _bench.Control("foretell " + outcome);
        _bench.RestartAll("MasterScene", away: LongestTask);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Teams back: ", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.ClickText("THANK YOU, VENN");
        _bench.Pass(1);
        OpenTasks();
        _bench.StepUntil(() => _bench.Texts.Contains("HEAR THEM OUT"));
        _bench.Pass(1);
        _bench.ClickText("HEAR THEM OUT");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        Assert.Contains(words, _bench.Texts);
        Assert.Contains(story, _bench.Texts);
        // Where rewards would be stands what remains.
        Assert.Equal(outcome == "fail", _bench.Texts.Contains("Everybody is home and free for another task."));
        var title = _bench.Find("box/title").GetComponent<Label>()!.Color;
        Assert.Equal(outcome == "fail", title.R > 1.5f * title.B);
        _bench.ClickText(answer);
        _bench.Await(SectionID.Missions_AwayTeamsList);
        Assert.Null(Teams.GetAssignment(task));
        Assert.DoesNotContain(OrvexApp.Service<InventoryService>().GetAvailableOfficers(), static officer => officer.IsAssignedToAwayTeam);
    }

    /// <summary>Some tasks are for somebody certain, and some cost something.</summary>
    [Fact]
    public void WhoHasToLeadStandsFirstAndTheStakeIsPaidOnce()
    {
        GetReady();
        _bench.Control($"give officer {Brock}");
        _bench.Control("give level 8");
        _bench.Pass(2);
        var task = Find(static task => task.RequiredOfficerSpecId == Brock);
        Assert.Contains("Only Halvard Brock can lead this team. Choose Halvard Brock for the first place.", _bench.Texts);
        Assert.True(_bench.Shows("leader/wanted"));
        Seat(Brock);
        Assert.True(task.AssignedOfficers.Count == 0 && _bench.Shows("odds/start") && !_bench.Shows("leader/wanted"));

        // The officer keeps the seat while the player looks at something else.
        _bench.Go(SectionID.Research_LandingPage);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.AwayTeamAssignments);
        _bench.StepUntil(() => !_bench.Shows("team/hint"));
        _bench.Click("odds/start");
        _bench.StepUntil(() => task.State == AwayAssignmentState.InProgress);
        Assert.Equal(Brock, task.OfficerIds[0]);

        var bet = Find(static task => task.CostData is not null);
        Seat();
        var owned = Owned(bet.Cost.ResourceId);
        Assert.True(_bench.Shows("start/content/resourceWidget"));
        _bench.ClickTwice("odds/start");
        _bench.StepUntil(() => bet.State == AwayAssignmentState.InProgress);
        Assert.Equal(owned - bet.Cost.Value, Owned(bet.Cost.ResourceId));

        // The next one is free, and says so.
        Find(static task => task.CostData is null);
        _bench.Pass(1);
        Assert.False(_bench.Shows("start/content/resourceWidget"));
    }

    /// <summary>The last place of the list leads to the research that opens it, and saved time brings a team home.</summary>
    [Fact]
    public void ResearchLetsAnotherTeamGoAndSavedTimeBringsOneHome()
    {
        GetReady();
        _bench.Control("give module 25 1");
        _bench.Control("give resource 1 500");
        _bench.Control("give resource 305 1");
        _bench.Pass(1);
        OpenTasks();
        _bench.ClickText("TO THE LABORATORY");
        _bench.Await(SectionID.Research_TreeView);
        _bench.Pass(1);
        _bench.ClickText("BUY");
        _bench.AgreeToSpend();
        _bench.StepUntil(static () => Teams.GetAssignmentSlotCount() == 4);
        OpenTasks();
        _bench.StepUntil(static () => Teams.GetAllAssignments().Count == 4);

        var task = Choose();
        Seat();
        _bench.Click("odds/start");
        _bench.StepUntil(() => task.State == AwayAssignmentState.InProgress && _bench.Shows("under/hurry"));
        var lumerac = Owned(1);
        OpenTasks();
        _bench.Click("away/hurry");
        _bench.StepUntil(() => _bench.Texts.Contains("Speed it up"));
        _bench.Pass(1);
        _bench.ClickText("USE");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        Assert.Equal(lumerac, Owned(1));
    }

    [Fact]
    public void WhoHasResearchedTheLastShuttleIsNotSentToTheLaboratoryAgain()
    {
        GetReady();
        _bench.Control("give module 25 1");
        Research(1);
        _bench.StepUntil(static () => Teams.GetAssignmentSlotCount() == 4);
        OpenTasks();
        Choose();
        _bench.Go(SectionID.Research_LandingPage);
        Research(2);
        _bench.StepUntil(static () => Teams.GetAssignmentSlotCount() == 5);
        OpenTasks();
        _bench.StepUntil(static () => Teams.GetAllAssignments().Count == 5);
        _bench.Pass(1);
        Assert.DoesNotContain("TO THE LABORATORY", _bench.Texts);

        void Research(int level)
        {
            const long SpareShuttles = 41;
            var player = _bench.Server.Get<AccountBook>().People().Single();
            _bench.Server.Get<WorkerSlots>().Change(player, () => _bench.Server.Get<ResearchLevels>().Set(player, SpareShuttles, level));
        }
    }

    [Fact]
    public void WhoIsBusyCanBeToldFromThoseWhoAreFree()
    {
        GetReady();
        OfficerManager.Instance.AssignFleetOfficers(Fleet.ID, [Fleet.Captain!.Id, Ferrow], new CallbackContainer<long>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => Fleet.FirstOfficer?.Id == Ferrow);
        Send(Sand);
        OpenTasks();
        Choose();
        Assert.Equal(((true, false), (false, true), (false, false)), (SignsOf(Ferrow), SignsOf(Sand), SignsOf(Oakes)));
        SeatInShip(Ferrow, "places/leader");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith(" serves on Fleet 1. Move to this team?", StringComparison.Ordinal)), 3);

        static (bool IsOnShip, bool IsOnTask) SignsOf(long officer)
        {
            var tile = Scenes.FindAll<OfficerAssignmentTileWidget>().First(tile => tile.Context?.Id == officer && tile.Name == "officer").SceneObject;
            return (tile.Find("elsewhere")!.ActiveInHierarchy, tile.Find("task")!.ActiveInHierarchy);
        }
    }

    /// <summary>Their mark in the list goes, too.</summary>
    [Fact]
    public void ANewOrderOfThePeopleLetsGoOfWhoWasPicked()
    {
        GetReady();
        OpenTasks();
        Choose();
        Seat(Ferrow);
        _bench.Click(Free(Sand));
        _bench.Pass(0.5f);
        _bench.Click("tools/sort/way");
        _bench.Pass(0.5f);
        _bench.Click("places/leader");
        _bench.Pass(0.5f);
        Assert.Equal(Ferrow, Seated("places/leader"));
    }

    /// <summary>They were chosen for a task, which hasn't begun, and are a captain since.</summary>
    [Fact]
    public void WhoGotOtherWorkMeanwhileIsNotSentOnTheTask()
    {
        GetReady();
        OpenTasks();
        var task = Choose();
        Seat(Ferrow);
        Assert.DoesNotContain("Somebody has to lead. Fill the first place.", _bench.Texts);
        _bench.Go(SectionID.Starbase_Exterior);
        OfficerManager.Instance.AssignFleetOfficers(Fleet.ID, [Ferrow], new CallbackContainer<long>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => Fleet.Captain?.Id == Ferrow);
        _bench.Go(SectionID.AwayTeamAssignments, task);
        _bench.StepUntil(() => _bench.Texts.Contains("Somebody has to lead. Fill the first place."), 3);
        Assert.Null(Seated("places/leader"));
    }

    [Fact]
    public void WhoHasGoneOnATaskMeanwhileHasNoSeatInAShip()
    {
        GetReady();
        OpenTasks();
        var task = Teams.GetAllAssignments()[0];
        OpenCrew();
        foreach (var (officer, seat) in new[] { (Ferrow, "crew/left"), (Sand, "crew/right") })
            SeatInShip(officer, seat);
        Assert.Equal((Ferrow, Sand), (Seated("crew/left"), Seated("crew/right")));
        _bench.Go(SectionID.InventoryList);
        Teams.RequestStart(task, [Ferrow], new CallbackContainer<AwayAssignmentInstance>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => task.State == AwayAssignmentState.InProgress);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Officer_Assignment);
        Assert.Equal((null, Sand), (Seated("crew/left"), Seated("crew/right")));
        _bench.Click("foot/confirm");
        _bench.StepUntil(static () => Fleet.SecondOfficer?.Id == Sand);
    }

    /// <summary>The list of officers went on showing what the captain had added.</summary>
    [Fact]
    public void WhoLeavesAShipForATaskIsWorthWhatTheyAreAlone()
    {
        const long Tamm = 1574839201;
        GetReady();
        _bench.Control($"give officer {Tamm}");
        OpenTasks();
        var officer = OrvexApp.Service<InventoryService>().GetOfficerById(Ferrow)!;
        OfficerManager.Instance.AssignFleetOfficers(Fleet.ID, [Tamm, Ferrow], new CallbackContainer<long>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => officer.GetPercentageModifier(StatType.Health) > 0);
        Teams.RequestStart(Teams.GetAllAssignments()[0], [Ferrow], new CallbackContainer<AwayAssignmentInstance>(null, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => Fleet.FirstOfficer == null);
        Assert.Equal(0, officer.GetPercentageModifier(StatType.Health));
    }

    /// <summary>Nothing is left to speed up then.</summary>
    [Fact]
    public void WhoIsBackFromATaskIsHeardBeforeTheyTakeASeat()
    {
        GetReady();
        var task = Send(Ferrow);
        BringBack(task);
        foreach (var isForShip in new[] { false, true })
        {
            if (isForShip)
            {
                OpenCrew();
                SeatInShip(Ferrow, "crew/left");
            }
            else
            {
                OpenTasks();
                Choose();
                SeatInShip(Ferrow, "places/leader");
            }

            _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith(" is back from a task. Hear the report first?", StringComparison.Ordinal)), 3);
            _bench.Pass(1);
            _bench.ClickText(isForShip ? "YES" : "NO");
            _bench.Pass(1);
        }

        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Officer_Assignment);
        Assert.Equal(Ferrow, Seated("crew/left"));
        _bench.Click("foot/confirm");
        _bench.StepUntil(static () => Fleet.FirstOfficer?.Id == Ferrow);
    }

    /// <summary>The player was on the page of their task before.</summary>
    [Fact]
    public void NoWayBackLeadsToATaskThatIsOver()
    {
        GetReady();
        var task = Send(Ferrow);
        OpenCrew();
        BringBack(task);
        SeatInShip(Ferrow, "crew/left");
        _bench.StepUntil(() => _bench.Texts.Contains("YES"));
        _bench.Pass(1);
        _bench.ClickText("YES");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Click("foot/confirm");
        _bench.Await(SectionID.ShipManagement_Details);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Missions_AwayTeamsList);
    }

    /// <summary>The player reads about an officer between the two.</summary>
    [Fact]
    public void BackFromASecondTaskLeadsToTheFirst()
    {
        GetReady();
        OpenTasks();
        var tasks = Teams.GetAllAssignments().ToList();
        _bench.Go(SectionID.AwayTeamAssignments, tasks[0]);
        var first = _bench.TextOf("team/title");
        _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Ferrow));
        _bench.Go(SectionID.AwayTeamAssignments, tasks[1]);
        Assert.NotEqual(first, _bench.TextOf("team/title"));
        foreach (var page in new[] { SectionID.OfficerShowcase, SectionID.AwayTeamAssignments })
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(page);
        }

        _bench.StepUntil(() => _bench.TextOf("team/title") == first, 3);
    }

    /// <summary>The player has read about somebody before it began, and does so again.</summary>
    [Fact]
    public void BackLeadsToATaskThatHasBegunMeanwhile()
    {
        GetReady();
        OpenTasks();
        var task = Choose();
        ReadAndComeBack();
        Seat();
        _bench.Click("odds/start");
        _bench.StepUntil(() => task.State == AwayAssignmentState.InProgress && _bench.Shows("under/hurry"));
        ReadAndComeBack();
        _bench.StepUntil(() => _bench.Shows("under/hurry"), 3);

        void ReadAndComeBack()
        {
            _bench.Go(SectionID.OfficerShowcase, OrvexApp.Service<InventoryService>().GetOfficerById(Ferrow));
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.AwayTeamAssignments);
            _bench.Pass(1);
        }
    }

    /// <summary>It said that all were out, beside the card of those who are back.</summary>
    [Fact]
    public void WhatKeepsOtherTasksAwayIsATeamThatWaitsToBeHeard()
    {
        GetReady();
        var first = Send(Ferrow);
        Send(Sand);
        Send(Oakes);
        BringBack(first);
        OpenTasks();
        _bench.PointAt("foot/refresh");
        _bench.StepUntil(() => _bench.Texts.Contains("First hear out the team that is back."), 5);
    }

    /// <summary>The question was whether to hurry them.</summary>
    [Fact]
    public void WhoComesBackWhileThePlayerThinksAboutItIsHeard()
    {
        GetReady();
        var task = Send(Ferrow);
        OpenCrew();
        SeatInShip(Ferrow, "crew/left");
        _bench.StepUntil(() => _bench.Texts.Contains("YES"));
        BringBack(task);
        _bench.Pass(1);
        _bench.ClickText("YES");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
    }

    [Fact]
    public void ATeamThatWasWelcomedOnAnotherDeviceDoesNotWaitHere()
    {
        GetReady();
        var task = Send();
        _bench.Control($"clock {LongestTask}");
        _bench.Control("give resource 2 1");
        _bench.StepUntil(static () => Back() == 1);
        _bench.ActElsewhere(player => _bench.Server.Get<TaskBoard>().Collect(player, task.Id));
        _bench.StepUntil(static () => Back() == 0, 5);

        static long Back() => Hub.PipManager.GetPipCount(PipType.AwayTeamsBack);
    }

    /// <summary>It is heard elsewhere, and left the panel an empty frame.</summary>
    [Fact]
    public void FreeBuildersAreNamedAlsoWhileATeamIsBack()
    {
        GetReady();
        BringBack(Send());
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows("long/job/begin"), 3);
    }

    /// <summary>What it brought is theirs by then, and nobody would say so.</summary>
    [Fact]
    public void WhoEndsTheGameWhileATeamTellsHowItWentHearsItOnceAtTheNextStart()
    {
        GetReady();
        var task = Send();
        BringBack(task);
        OpenTasks();
        _bench.Control("delay away_assignment_service/collect 4");
        _bench.ClickText("HEAR THEM OUT");
        _bench.StepUntil(() => _bench.Server.Get<TaskBoard>().TaskOf(_bench.Server.Get<AccountBook>().People().Single(), task.Id) == null);
        var found = task.Parameters.RewardsList.Select(static item => (item.RefId, Owned(item.RefId))).ToList();
        _bench.Kill("MasterScene");
        _bench.Control("heal");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        _bench.Pass(2);
        Assert.Contains("It worked", _bench.Texts);
        Assert.All(found, static item => Assert.True(Owned(item.RefId) > item.Item2));
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.Null(Teams.GetAssignment(task.Id));
        found = [.. found.Select(static item => (item.RefId, Owned(item.RefId)))];
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(static () => SectionID.AwayTeamsRewardScreen.IsCurrent, 5);
        Assert.All(found, static item => Assert.Equal(item.Item2, Owned(item.RefId)));
    }

    /// <summary>The server tells only the last one again.</summary>
    [Fact]
    public void AReportThatAnotherDeviceHasHeardMeanwhileIsMissedByNobody()
    {
        GetReady();
        var (first, second) = (Send(), Send());
        BringBack(first);
        _bench.StepUntil(() => second.State == AwayAssignmentState.ReadyForCollection, second.Job?.Duration ?? 1);
        _bench.Control("delay away_assignment_service/collect 4");
        Teams.Collect(first, null);
        _bench.StepUntil(() => _bench.Server.Get<TaskBoard>().TaskOf(_bench.Server.Get<AccountBook>().People().Single(), first.Id) == null);
        _bench.ActElsewhere(player => _bench.Server.Get<TaskBoard>().Collect(player, second.Id));
        _bench.Kill("MasterScene");
        _bench.Control("heal");
        _bench.ArriveAtHome();
        _bench.PassWithout(static () => MessageBox.IsMessageBoxVisible || SectionID.AwayTeamsRewardScreen.IsCurrent, 3);
        var asked = _bench.Asked("away_assignment_service/collect");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        Assert.Equal(asked, _bench.Asked("away_assignment_service/collect"));
    }

    [Fact]
    public void AReportIsHeardAlsoWhenTheLineBreaksAsItIsAskedForAgain()
    {
        GetReady();
        var task = Send();
        BringBack(task);
        _bench.Control("lose away_assignment_service/collect");
        Teams.Collect(task, null);
        _bench.StepUntil(() => _bench.Server.Get<TaskBoard>().TaskOf(_bench.Server.Get<AccountBook>().People().Single(), task.Id) == null);
        _bench.Kill("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible, 180);
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Press(Key.Enter);
        _bench.Await(SectionID.AwayTeamsRewardScreen);
    }

    /// <summary>Nobody is led away from what they have yet to take.</summary>
    [Fact]
    public void ALinkWaitsUntilTheReportIsRead()
    {
        GetReady();
        BringBack(Send());
        OpenTasks();
        _bench.ClickText("HEAR THEM OUT");
        _bench.Await(SectionID.AwayTeamsRewardScreen);
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.Pass(2);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.GameSettings);
    }

    [Fact]
    public void TheBadgeForgetsTasksThatWereReplacedMeanwhile()
    {
        GetReady();
        _bench.StepUntil(static () => Badge > 0);

        // Two who ask at the same time share one answer.
        var (asked, answers) = (_bench.Asked("away_assignment_service/list"), 0);
        for (var i = 0; i < 2; i++)
            Teams.RequestAssignmentsList(new(_ => answers++, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => answers == 2);
        Assert.Equal(asked + 1, _bench.Asked("away_assignment_service/list"));

        var old = Teams.GetAllAssignments().Select(static task => task.Id).ToList();
        _bench.Control("clock 86400");
        Teams.AutoRefreshAssignments();
        _bench.StepUntil(() => Teams.GetAllAssignments().Count > 0 && !Teams.GetAllAssignments().Any(task => old.Contains(task.Id)));
        _bench.Pass(1);
        Assert.Equal(Teams.GetAllAssignments().Count, Badge);
    }

    /// <summary>It stayed until they had opened and left the list here, too.</summary>
    [Fact]
    public void TheBadgeGoesWhenThePlayerHasLookedAtTheTasksOnAnotherDevice()
    {
        GetReady();
        _bench.StepUntil(static () => Badge > 0);
        _bench.Pass(35);
        _bench.SaveElsewhere(CloudSectionType.NewFlags, static flags =>
        {
            var seen = NewFlagDataCache.Parser.ParseFrom(flags);
            var tasks = seen.Categories[(int)NewFlagType.AwayTeamsAssignment].ItemFlags;
            foreach (var task in tasks.Keys.ToList())
                tasks[task] = 0;
            return seen;
        });
        _bench.StepUntil(static () => Badge == 0, 5);
    }

    /// <summary>Whoever lost the connection on the map is led back there, and may come to the tasks without a look at the station.</summary>
    [Fact]
    public void AfterABrokenConnectionOtherTasksAreStillToBeHad()
    {
        GetReady();
        _bench.OpenMapAtHome();
        _bench.Tolerate("No such session");
        _bench.Control("signout");
        Hub.App.FullSync();
        _bench.StepUntil(() => _bench.Shows("box/answers/blue"));
        _bench.Pass(1);
        _bench.Press(Key.Enter);
        _bench.StepUntil(static () => SectionID.Login.IsCurrent);
        _bench.StepUntil(static () => SectionSceneChangeController.IsOnMap && !Hub.SectionManager.IsSectionChangeInProgress, 60);
        OpenTasks();
        _bench.ClickText("NEW TASKS");
        _bench.Pass(1);
        Assert.Contains("Too long to wait?", _bench.Texts);
    }

    [Fact]
    public void WhereTheFilterHidesEverybodyTheListSaysSo()
    {
        GetReady();
        OpenTasks();
        Choose();
        _bench.Click("tools/filter");
        _bench.Pass(1);
        _bench.ClickText("Only with traits that help");
        _bench.Click("filters/box/answers/apply");
        _bench.StepUntil(() => _bench.Texts.Contains("Your filter hides everybody who is free."));
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith("Nobody else is free", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoIsStillChoosingATeamIsToldThatTheTaskIsGone()
    {
        GetReady();
        OpenTasks();
        Choose();
        _bench.Control("clock 14400");
        Teams.AutoRefreshAssignments();
        _bench.Await(SectionID.Missions_AwayTeamsList);
        _bench.StepUntil(() => _bench.Texts.Contains("Others have taken this one on. There’s something new."), 2);
    }

    [Fact]
    public void NobodyPaysForOtherTasksThatHaveComeByThemselvesMeanwhile()
    {
        GetReady();
        OpenTasks();
        _bench.ClickText("NEW TASKS");
        _bench.StepUntil(() => _bench.Texts.Contains("Too long to wait?"));
        _bench.Control("clock 14400");
        _bench.StepUntil(() => !_bench.Texts.Contains("Too long to wait?"), 60);
        Assert.Equal(0, _bench.Asked("away_assignment_service/refresh"));
    }

    /// <summary>Waits for it: there are others every few hours.</summary>
    private AwayAssignmentInstance Find(Func<AwayAssignmentInstance, bool> isWanted)
    {
        OpenTasks();
        for (var rounds = 0; !Teams.GetAllAssignments().Any(task => task.State == AwayAssignmentState.ReadyToStart && isWanted(task)); rounds++)
        {
            Assert.True(rounds < 60, "It is never offered.");
            _bench.Go(SectionID.Starbase_Exterior);
            _bench.Control("clock 14400");
            OpenTasks();
        }

        var found = Teams.GetAllAssignments().First(task => task.State == AwayAssignmentState.ReadyToStart && isWanted(task));
        _bench.Go(SectionID.AwayTeamAssignments, found);
        return found;
    }

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    private long? Seated(string place) => _bench.Find(place).GetComponent<CrewTileHandler>()!.OfficerAssigned?.Id;

    private void OpenCrew()
    {
        _bench.Go(SectionID.ShipManagement_Details, Fleet);
        _bench.Click("facts/crew/open");
        _bench.Await(SectionID.Officer_Assignment);
    }

    private void SeatInShip(long officer, string seat)
    {
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().First(tile => tile.Context?.Id == officer && tile.Name == "officer"));
        _bench.Pass(0.5f);
        _bench.Click(seat);
        _bench.Pass(0.5f);
    }

    private static long Owned(long resource) => OrvexApp.Service<ResourcesService>().TryGetResourceByID(resource, out var owned) ? owned.Amount : 0;

    private void GetReady()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 33 1", $"officer {Ferrow}", $"officer {Sand}", $"officer {Oakes}" })
        {
            _bench.Control("give " + gift);
        }

        // The new module says what it is for.
        _bench.Await(SectionID.SlideShowDialog);
        _bench.Click("box/next");
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.StepUntil(static () => Teams.IsAwayTeamsUnlocked() && OrvexApp.Service<InventoryService>().GetAvailableOfficers().Exists(static officer => officer.Id == Oakes));
    }

    private void OpenTasks()
    {
        _bench.LeaveFor(SectionID.Missions_AwayTeamsList);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Missions_AwayTeamsList && Teams.GetAllAssignments().Count > 0);
        _bench.Pass(1);
    }

    /// <summary>The first one on offer.</summary>
    private AwayAssignmentInstance Choose()
    {
        _bench.ClickText("CHOOSE A TEAM");
        _bench.Await(SectionID.AwayTeamAssignments);
        _bench.Pass(1);
        var words = _bench.TextOf("team/title");
        return Teams.GetAllAssignments().First(assignment => LocaleUtilities.Localize(
            new Vantro.Client.UI.LocaleTextContext($"task_{assignment.IdRefs.LocaId}", "away_teams") { OverrideBaseIdentifier = true }, false, false) == words);
    }

    /// <summary>An officer, or the strongest of those who are free, on the first task.</summary>
    private AwayAssignmentInstance Send(long wanted = 0)
    {
        OpenTasks();
        var task = Choose();
        Seat(wanted);
        _bench.Click("odds/start");
        _bench.StepUntil(() => task.State == AwayAssignmentState.InProgress);
        return task;
    }

    private void BringBack(AwayAssignmentInstance task)
    {
        _bench.Control("foretell success");
        _bench.Control($"clock {task.Job!.Duration}");
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => task.State == AwayAssignmentState.ReadyForCollection);
    }

    private static OfficerAssignmentTileWidget Free(long wanted = 0) => Scenes.FindAll<OfficerAssignmentTileWidget>()
        .First(tile => tile.Context is { AssignedFleet: null, IsAssignedToAwayTeam: false } officer && (wanted == 0 || officer.Id == wanted) && tile.Name == "officer");

    /// <summary>Seats an officer, or the strongest of those who are free, by two taps.</summary>
    private void Seat(long wanted = 0, int taps = 2)
    {
        var asked = _bench.Asked("away_assignment_service/prepare");
        for (var tap = 0; tap < taps; tap++)
        {
            _bench.Click(Free(wanted));
            _bench.Pass(0.5f);
        }

        _bench.StepUntil(() => _bench.Asked("away_assignment_service/prepare") > asked);
        _bench.Pass(1);
    }
}
