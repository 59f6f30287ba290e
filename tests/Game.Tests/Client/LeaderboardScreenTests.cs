using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The lists of who is best, by clicks.</summary>
[Collection("one client")]
public sealed class LeaderboardScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoComesBackBeforeTheListsHaveArrivedGetsThemAllTheSame()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay event/leaderboard 10");
        var (arrived, failed) = (0, 0);
        LeaderboardEvents.OnLeaderboardDataUpdate += () => arrived++;
        LeaderboardEvents.OnLeaderboardDataFailed += () => failed++;
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => arrived > 0);
        Assert.Equal((1, 0), (arrived, failed));
    }

    [Fact]
    public void WhoeverIsFarBehindFindsHimselfAndAPageBehindEachRow()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.PlayerProfile);
        var self = _bench.TextOf("who/name");
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        Assert.Equal([1, 2, 3], Scenes.FindAll<LeaderboardSelectionItemWidget>().First(static card => card.Context != null)
            .GetComponentsInChildren<LeaderboardRankItemWidget>().Select(static row => row.Context!.Position));
        _bench.ClickText("The Strongest");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => Row(1) != null);
        var context = LeaderboardManager.Instance.GetSharedContext();
        Assert.Equal(100, context.Participants!.Count);
        Assert.InRange(context.LocalPlayer!.Position, 101, 200);

        // The player's own row stays below the list, and leads to the neighbours in it.
        _bench.Click(Row(context.LocalPlayer.Position)!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("TO THE TOP"));
        _bench.StepUntil(() => context.Participants!.Any(static row => row.IsLocal));

        // Whoever looks at a neighbour comes back to the neighbours.
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<LeaderboardRankItemWidget>().First(static row => row.Context is { IsLocal: false } && PlayBench.TakesClicks(row.SceneObject)).SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        _bench.ClickText("PROFILE");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_Details);
        Assert.Equal(ParticipantList.PeerRanks, context.ActiveRankList);
        _bench.StepUntil(() => context.Participants!.Any(static row => row.IsLocal));
        _bench.ClickText("TO THE TOP");
        _bench.StepUntil(static () => Row(1) != null);

        // Whoever looks at somebody's page comes back to the same place in the list.
        Row(1)!.SceneObject.GetComponentInParent<SmartScroller>()!.TryScrollToIndex(60, 0.5f, 0.5f, 0, null);
        _bench.StepUntil(static () => Row(61) != null);
        _bench.Click(Row(61)!.SceneObject);
        _bench.StepUntil(() => _bench.Texts.Contains("PROFILE"));
        _bench.ClickText("PROFILE");
        _bench.Await(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => Row(61) != null);

        // The best are as strong as they have grown, each apart from the others.
        Assert.InRange(context.Participants!.Take(20).Select(static row => row.ScoreDouble).Distinct().Count(), 15, 20);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_General);

        // Behind them is the player's own page, whoever else's was open meanwhile.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.PlayerProfile);
        _bench.Pass(0.5f);
        Assert.Equal(self, _bench.TextOf("who/name"));
    }

    [Fact]
    public void WhoLooksAtASecondListFromAPlayersPageComesBackToTheSamePlaceInTheFirst()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        _bench.ClickText("The Strongest");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => Row(1) != null);
        Row(1)!.SceneObject.GetComponentInParent<SmartScroller>()!.TryScrollToIndex(60, 0.5f, 0.5f, 0, null);
        _bench.StepUntil(static () => Row(61) != null);

        var context = LeaderboardManager.Instance.GetSharedContext();
        _bench.Go(SectionID.PlayerProfile);
        _bench.Go(SectionID.Leaderboard_Details, context.LeaderboardList!.First(list => list != context.SelectedLeaderboard));
        foreach (var page in new[] { SectionID.PlayerProfile, SectionID.Leaderboard_Details })
        {
            _bench.Pass(1);
            _bench.Press(Key.Escape);
            _bench.Await(page);
        }

        _bench.StepUntil(static () => Row(61) != null);
    }

    [Fact]
    public void WhoComesFromTheGalaxyGoesBackThere()
    {
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Go(SectionID.Leaderboard_General);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Navigation_Galaxy);
    }

    /// <summary>Nobody looks after the rankings: the rest of the game goes on, and they are there at the next visit home.</summary>
    [Fact]
    public void RankingsThatCannotBeHadDoNotEndTheGame()
    {
        _bench.Tolerate("leaderboard");
        _bench.Control("answer event/leaderboard 503");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Asked("event/leaderboard") > 1, 60);
        _bench.Pass(30);
        Assert.DoesNotContain("CONNECT AGAIN", _bench.Texts);
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Any(IsOutOfReach), 60);
        _bench.Control("heal");
        _bench.Go(SectionID.GameNews);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
    }

    /// <summary>The list itself says so, and is asked for again at the next look.</summary>
    [Fact]
    public void AListThatCannotBeHadEndsNothing()
    {
        _bench.Tolerate("rankings");
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        _bench.Control("answer event/rankings 503");
        _bench.ClickText("The Strongest");
        _bench.StepUntil(() => _bench.Texts.Any(IsOutOfReach), 60);
        Assert.DoesNotContain("CONNECT AGAIN", _bench.Texts);
        _bench.Control("heal");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_General);
        _bench.Pass(1);
        _bench.ClickText("The Strongest");
        _bench.StepUntil(static () => Row(1) != null);
    }

    [Fact]
    public void TheAnswerAboutAnotherListSaysNothingOfThisOne()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        _bench.Control("delay event/rankings 4");
        _bench.ClickText("Hunters");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => ScreenManager.IsBlocked);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !ScreenManager.IsBlocked);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Leaderboard_General);
        _bench.Pass(1);
        _bench.ClickText("The Strongest");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("body/none") || _bench.Shows("body/away"));
            return Row(1) != null;
        });
    }

    [Fact]
    public void NobodyHasLevelZeroWhileHisPageIsOnItsWay()
    {
        _bench.Control("delay user_profile/profiles 4");
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        _bench.ClickText("The Strongest");
        _bench.StepUntil(static () => Row(2) != null);
        _bench.StepUntil(static () =>
        {
            var words = Row(2)!.SceneObject.GetComponentsInChildren<Label>().ConvertAll(static label => label.Layout.Text);
            Assert.DoesNotContain("0", words);
            return words.Exists(static word => word.Contains(' '));
        });
    }

    [Fact]
    public void ThePowerOfAnAllianceLeadsToItsList()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => UserProfileManager.Instance.GetLocalUserProfile() is { HasAlliance: true });
        _bench.Enter(SectionID.Alliance_Main);
        _bench.Click("figures/might");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(() => _bench.Texts.Contains("Quiet Harvest") && Row(1) != null);
        _bench.Click(Row(1)!.SceneObject);
        _bench.Await(SectionID.Alliance_Main);
    }

    /// <summary>Behind that list everybody is known already.</summary>
    [Fact]
    public void TheOwnRowNamesThePlayerAlsoBehindTheListOfAlliances()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Main);
        _bench.Click("figures/might");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.Pass(1);
        _bench.ClickText("Commanders");
        _bench.Pass(1);
        _bench.ClickText("The Strongest");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.Pass(1);
        Assert.Contains("Commander", _bench.TextOf("own/player/name"), StringComparison.Ordinal);
    }

    [Fact]
    public void NoAllianceStandsAmongItsMembers()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null);
        _bench.Control("alliance give 2 460");
        _bench.Go(SectionID.TerritoryCapture_ContributionLeaderboard);
        _bench.StepUntil(static () => Row(1) != null);
        _bench.Pass(1);
        Assert.DoesNotContain(Scenes.FindAll<LeaderboardRankItemWidget>(), static row => row.Context?.AllianceProfile != null && PlayBench.TakesClicks(row.SceneObject));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void WhoIsFarBehindTheOtherMembersStandsBelowThem(int points)
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Control($"event hunt points {points}");
        OpenTheRankingOfAnEvent();
        _bench.Click("which");
        _bench.Pass(1);
        _bench.ClickText("My alliance");
        _bench.Pass(2);
        Assert.Equal(points, Scenes.FindAll<LeaderboardRankItemWidget>().Single(static row => row.Context?.IsLocal == true && PlayBench.TakesClicks(row.SceneObject)).Context!.Score);
    }

    [Fact]
    public void WhatIsToldAboutAListIsItsOwnWhateverRankingWasReadBefore()
    {
        OpenTheRankingOfAnEvent();
        _bench.StepUntil(static () => AllianceManager.Instance.ShowAlliancePowerLeaderboard());
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.Pass(1);
        _bench.Click("about");
        _bench.StepUntil(() => _bench.Shows("words/narrative"));
        Assert.Equal("Rankings", _bench.TextOf("words/title"));
        Assert.StartsWith("Strongest Together\n", _bench.TextOf("words/narrative"), StringComparison.Ordinal);
    }

    [Fact]
    public void WhoLooksAtSomebodyComesBackToThePartOfAnEventsRankingThatWasChosen()
    {
        var shown = OpenTheRankingOfAnEvent();
        _bench.Click("which");
        _bench.Pass(1);
        _bench.ClickText("My alliance");
        _bench.Pass(1);
        Assert.Contains("Your alliance would be here, if you had one.", _bench.Texts);
        Assert.DoesNotContain("Nobody has any points yet.", _bench.Texts);
        _bench.Go(SectionID.PlayerProfile);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Tournament_Leaderboard);
        Assert.Equal((ParticipantList.AllianceMember, "My alliance"), (LeaderboardManager.Instance.GetSharedContext().ActiveRankList, _bench.TextOf("which")));

        // Another visit begins with the best.
        _bench.GoHome();
        _bench.Go(SectionID.Tournament_Leaderboard, shown);
        Assert.Equal(ParticipantList.TopRanks, LeaderboardManager.Instance.GetSharedContext().ActiveRankList);
    }

    private ITournament OpenTheRankingOfAnEvent()
    {
        _bench.BeginWith("module 25 1");
        List<ITournament>? events = null;
        _bench.StepUntil(() => TournamentManager.Instance.TryGetTournaments(EventCategories.Standard, out events) && events.Count > 0, 60);
        _bench.Go(SectionID.Tournament_Leaderboard, events![0]);
        return events[0];
    }

    private static bool IsOutOfReach(string text) => text.StartsWith("This list isn’t available", StringComparison.Ordinal);

    private static LeaderboardRankItemWidget? Row(int place) =>
        Scenes.FindAll<LeaderboardRankItemWidget>().FirstOrDefault(row => row.Context?.Position == place && PlayBench.TakesClicks(row.SceneObject));
}
