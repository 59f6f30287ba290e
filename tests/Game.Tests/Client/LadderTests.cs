using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.CarouselPosition;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Challenges;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.ServerTransfer;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Vantro.Client.UI;
using Vantro.Client.Core;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;

namespace Orvex.Game.Tests.Client;

/// <summary>From the first ladder to the last prize, by clicks.</summary>
[Collection("one client")]
public sealed class LadderTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static ChallengeManager Manager => ChallengeManager.Instance;
    private static ChallengeLadderSlotParams Ladder => Manager.GetLadders().Single().ChallengeLadderSlotParams;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AShipIsPaidForFoundBeatenAndTheNextOneGetsAway()
    {
        OpenLadder();
        var (rating, metal) = (Ladder.PowerDifficulty, ShopPlay.Owned(2));
        _bench.ClickText("CHALLENGE IT");
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.HasActiveChallengeTimer && Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        Assert.True(ShopPlay.Owned(2) < metal);
        Assert.Equal(1, _bench.Asked("challenge/start_challenge"));

        _bench.Control("ladder win");
        _bench.StepUntil(() => !Manager.HasActiveChallengeLadderSlot && Ladder.PowerDifficulty > rating);
        Assert.Equal(Ladder.PowerDifficulty, _bench.Server.Get<Deeds>().Of(UserProfileManager.Instance.GetLocalUserProfile()!.UserId, Deeds.ChallengeRank));

        // An uncollected prize waits, and is in nobody's way.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        Manager.GoToRelevantChallengeSection();
        _bench.Await(SectionID.ChallengeLadder);
        _bench.Pass(1);
        _bench.StepUntil(static () => Scenes.FindAll<ShipFxHandle>().Any(static ship => ship.Activity.HasFlag(ShipActivity.Defeated)));
        _bench.Click("prey/about");
        _bench.StepUntil(() => _bench.Shows("prey/facts"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((SectionID.ChallengeLadder, false), (SectionManager.Current, _bench.Shows("prey/facts")));
        _bench.Click("prey/about");
        _bench.StepUntil(() => _bench.Shows("prey/facts"));
        _bench.ClickText("COLLECT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.GetLadders().Single()) == null);
        _bench.StepUntil(static () => !Scenes.FindAll<ShipFxHandle>().Any(static ship => ship.Activity.HasFlag(ShipActivity.Defeated)));
        _bench.Pass(1);

        // What the beaten one could do says nothing about the next.
        Assert.False(_bench.Shows("prey/facts"));
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.HasActiveChallengeTimer);
        _bench.Control("ladder lose");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.GetLadders().Single()) is { State: MissionState.Failed });
        _bench.Pass(1);
        Assert.Contains("It got away", _bench.Texts);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.LadderNews));
        Assert.False(Manager.HasActiveChallengeTimer);

        // From home, too, the way back leads over all ladders.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ChallengeSelection);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        _bench.Go(SectionID.ChallengeLadder, Manager.GetLadders().Single());
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ChallengeSelection);
        _bench.Pass(1);

        // Victories count among all who climb.
        _bench.Click("host/rank");
        _bench.Await(SectionID.Leaderboard_Details);
    }

    [Fact]
    public void WhoLeavesWhileAPackageIsStillBeingOpenedChallengesNobody()
    {
        OpenLadder();
        _bench.Control("give resource 301 1");
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [2] = ShopPlay.Owned(2) }));
        _bench.StepUntil(static () => ShopPlay.Owned(2) == 0);
        _bench.Control("delay unpack_resource_batch 3");
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(() => _bench.Texts.Contains("USE"));
        _bench.Pass(1);
        _bench.ClickText("USE");
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => ShopPlay.Owned(2) >= 1000);
        _bench.Pass(1);
        Assert.Equal(0, _bench.Asked("challenge/start_challenge"));
    }

    /// <summary>Half an hour is long: the player looks at something else meanwhile.</summary>
    [Theory]
    [InlineData("win", "The ladder’s ship is beaten. Your prize is waiting")]
    [InlineData("lose", "The ladder’s ship got away")]
    public void HowItHasEndedIsTold(string end, string news)
    {
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.ArriveAtHome();
        _bench.Control("ladder " + end);
        _bench.StepUntil(() => _bench.Texts.Contains(news), 60);
        _bench.Pass(1);
        _bench.ClickText(news);
        _bench.Await(SectionID.ChallengeLadder);

        // The end is told once, and not again after a restart.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        for (var seconds = 0; seconds < 10; seconds++)
        {
            _bench.Pass(1);
            Assert.DoesNotContain(news, _bench.Texts);
        }
    }

    /// <summary>The card around it is a button of its own.</summary>
    [Fact]
    public void WhatALadderCostsIsExplained()
    {
        ShowLadders();
        _bench.Touch("price/about");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("The metal that every station is built from", StringComparison.Ordinal)));
    }

    [Fact]
    public void TheCountdownOfALadderLeadsToItAndLiesOnNoModulesSign()
    {
        const int PostRoom = 69;
        OpenLadder();
        _bench.Control($"give module {PostRoom} 1");
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.HasActiveChallengeTimer);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Scenes.FindAll<ModuleIconWidget>().Exists(static icon => icon.Context?.ModuleData.ModuleID == PostRoom));
        _bench.Pass(1);
        var place = ((RectTransform)_bench.Find("frame/sign").Transform).ScreenRect;
        Assert.DoesNotContain(Scenes.FindAll<ModuleIconWidget>(), icon => icon.UiTransform!.ScreenRect.Overlaps(place));
        _bench.Click("frame/sign");
        _bench.Await(SectionID.ChallengeLadder);
    }

    /// <summary>There only the points count that are missing to the end.</summary>
    [Fact]
    public void NearTheTopALadderPromisesWhatItGivesAndTheBeatenShipStaysThere()
    {
        const int left = 50;
        OpenLadder();
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<Database>().Run($"update ladder set rating = {1200 - left}"));
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        var ship = Describe();
        Assert.Equal((left, left), (Ladder.MinPowerIncrease, Ladder.MaxPowerIncrease));
        _bench.Control("ladder win");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.GetLadders().Single()) is { State: MissionState.ObjectivesComplete } && Ladder.PowerDifficulty == 1200);
        Assert.Equal((left, left, ship), (Ladder.LastPowerDelta, Ladder.MinPowerIncrease, Describe()));

        static (long, long, long) Describe() => (Ladder.GeneratedShip.HullId, Ladder.GeneratedShip.OfficerIdRefs.LocaId, Ladder.GeneratedShip.Power);
    }

    [Fact]
    public void WhoHasWonWhileHeLooksAtAllLaddersFindsTheNewRating()
    {
        OpenLadder();
        var rating = Ladder.PowerDifficulty;
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ChallengeSelection);
        _bench.Pass(1);
        _bench.Control("ladder win");
        _bench.StepUntil(() => Ladder.PowerDifficulty > rating);
        _bench.Pass(1);
        _bench.Click("content/card");
        _bench.Await(SectionID.ChallengeLadder);
        _bench.Pass(1);
        Assert.Contains(_bench.Texts, static text => text.StartsWith($"{Ladder.PowerDifficulty}", StringComparison.Ordinal));
    }

    [Fact]
    public void TheStarOfAShipHasItsMedalThoughThatOfAnotherLadderGotAway()
    {
        const int Second = 752;
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.HasActiveChallengeTimer);
        _bench.Control("ladder lose");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.GetLadders().Single()) is { State: MissionState.Failed });
        _bench.Control($"give research {Second} 1");
        _bench.Control("give resource 3 5000");
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        server.Get<Database>().InTransaction(() =>
            server.Get<Ladders>().Start(player, server.Get<Ladders>().Of(player).Single(static slot => slot.ChallengeLadderSlotParams.LadderId == Second).Id));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var star = GalaxyNode.Galaxy.GetGalaxyNodeWithId(server.Get<DeployedFleets>().Of(Ladders.OwnerFor(player)).Single().System);
        Assert.True(OrvexApp.Service<GameWorldService>().HasSystemActiveInProgressChallengeMission(star.Index));
    }

    /// <summary>Who is quick gains more, and the game may be closed before the fight is over.</summary>
    [Fact]
    public void AShipCountsByWhenItWasBeaten()
    {
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        var (server, (least, most)) = (_bench.Server, (Ladder.MinPowerIncrease, Ladder.MaxPowerIncrease));
        server.Get<Database>().InTransaction(() =>
        {
            var (player, fleets) = (server.Get<AccountBook>().People().Single(), server.Get<DeployedFleets>());
            var fleet = server.Get<FleetOrders>().Launch(player, server.Get<Ships>().FleetsOf(player)[0]);
            server.Get<Encounters>().Begin([fleet], fleets.Of(Ladders.OwnerFor(player)).Single(), server.Get<ServerClock>().Now, static battle => battle);
        });
        _bench.RestartAll("MasterScene", away: 1500);
        _bench.ArriveAtHome();
        Assert.InRange(Ladder.LastPowerDelta, most - (most - least) / 10, most);
    }

    /// <summary>Others saw it, too, and were refused when they attacked it.</summary>
    [Fact]
    public void AShipIsSeenByItsChallengerAlone()
    {
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        var (accounts, fleets) = (_bench.Server.Get<AccountBook>(), _bench.Server.Get<DeployedFleets>());
        var me = accounts.People().Single();
        var ship = fleets.Of(Ladders.OwnerFor(me)).Single();
        Assert.Equal((true, false), (Sees(me), Sees(accounts.All().First(other => other.Id != me.Id && other.Instance == me.Instance))));

        // Its challenger hears what becomes of it.
        _bench.Click("prey/locate");
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(ship.Id) != null);
        _bench.Pass(1);
        ship.Position = new Spot(77, 77);
        _bench.Server.Get<Database>().InTransaction(() => fleets.Save(ship));
        _bench.StepUntil(() => DeploymentManager.Instance.GetDeployedFleet(ship.Id)!.SystemPosition.X == 77, 3);

        bool Sees(Player player) => fleets.Others(player, ship.System).ContainsKey($"{ship.Id}");
    }

    /// <summary>It has come along, and its half hour goes on.</summary>
    [Fact]
    public void WhoVisitsAnotherServerFindsTheShipThere()
    {
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        _bench.Control("clash begin 900");
        _bench.StepUntil(static () => TournamentManager.Instance.IsServerClashEventActive(), 60);
        Assert.True(TournamentManager.Instance.TryGetServerClashEventClosestToCompletion(out var clash));
        ServerTransferManager.Instance.SendStartTemporaryServerTransferRequest(2, clash.ConfigId, null);
        _bench.StepUntil(static () => SectionManager.Current == SectionID.Login, 60);
        _bench.ArriveAtHome();
        Assert.False(UserProfileManager.Instance.IsLocalUserAtHome());

        _bench.Go(SectionID.ChallengeLadder, Manager.GetLadders().Single());
        Assert.False(_bench.Shows("prey/guest"));
        _bench.Click("prey/locate");
        _bench.Await(SectionID.Navigation_System);
        var server = _bench.Server;
        Assert.Equal(server.Get<DeployedFleets>().Of(Ladders.OwnerFor(server.Get<AccountBook>().People().Single())).Single().System, OrvexApp.Service<SystemService>().ActiveSystemId);

        // Among all that flies there it is chosen, so that the order to attack is at hand.
        _bench.StepUntil(() => _bench.Texts.Contains("ENGAGE"));
    }

    /// <summary>Ships of ladders are counted on for all players. The numbers of giants are made of their places, and some end alike.</summary>
    [Fact]
    public void NoShipOfALadderIsTakenForAGiant()
    {
        var store = _bench.Server.Get<Database>();
        store.InTransaction(() => store.Run($"insert into sqlite_sequence (name, seq) values ('ladder', 949)"));
        OpenLadder();
        _bench.ClickText("CHALLENGE IT");
        _bench.StepUntil(static () => Manager.MissionOf(Manager.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        _bench.Click("prey/locate");
        _bench.StepUntil(() => _bench.Texts.Contains("ENGAGE"));
        _bench.Pass(1);
        _bench.ClickText("ENGAGE");
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData() is { ActiveCourse.HasHadSuccessfulNetworkResponse: true });
    }

    [Fact]
    public void TheLadderThatWasOpenedLastIsInSightAlsoInAnUprightWindow()
    {
        _bench.BeginWith("all");
        Screen.SetSize(540, 900);
        try
        {
            _bench.ArriveAtHome();
            _bench.Go(SectionID.ChallengeSelection);
            _bench.Pass(1);
            var last = Cards()[^1].Transform.SiblingIndex;
            CarouselIndexPositionManager.Instance.AddCarouselIndexPosition(CarouselId.Challenges, last, true);
            _bench.Go(SectionID.Starbase_Exterior);
            _bench.Go(SectionID.ChallengeSelection);
            _bench.Pass(2);
            var card = ((RectTransform)Cards()[last].Transform).ScreenRect;
            Assert.InRange(card.Center.Y, 0, Screen.Size.Y);
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        static List<ChallengeSelectionItemWidget> Cards() => Scenes.FindAll<ChallengeSelectionItemWidget>().Where(static card => card.Context != null).OrderBy(static card => card.Transform.SiblingIndex).ToList();
    }

    [Fact]
    public void WhoWaitsForOneSeesThatHeDoes()
    {
        OpenLadder("delay get_mission_specs 4");
        Assert.False(ScreenManager.IsBlocked);
    }

    /// <summary>Opens a ladder, which is shown at once.</summary>
    private void ShowLadders()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 75 1");
        _bench.Control("give resource 2 5000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Go(SectionID.ChallengeSelection);
        _bench.Pass(1);
    }

    private void OpenLadder(string fault = "heal")
    {
        ShowLadders();
        _bench.Control(fault);
        _bench.ClickText("OPEN");
        var blank = 0;
        _bench.StepUntil(() =>
        {
            blank = Hub.SectionManager.IsSectionChangeInProgress && !ScreenManager.IsBlocked ? blank + 1 : 0;
            Assert.True(blank * _bench.Frame < 1.5f);
            return SectionID.ChallengeLadder.IsCurrent;
        });
        _bench.Pass(1);
    }
}
