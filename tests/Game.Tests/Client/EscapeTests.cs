using System;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine.Input;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>Escape closes what was opened last, and only then leaves.</summary>
[Collection("one client")]
public sealed class EscapeTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhatLiesOpenOverAPageClosesBeforeThePage()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        OpenAndClose("ShipManagementViewController/alone", () => !IsThere("facts/crew/open"));
        _bench.Click("facts/crew/open");
        _bench.Await(SectionID.Officer_Assignment);
        OpenAndClose("tools/filter", () => IsThere("box/answers/apply"));

        // News may lead away from it.
        _bench.Click("tools/filter");
        _bench.Pass(1);
        _bench.Go(SectionID.InventoryList);
        LeaveFor(SectionID.Officer_Assignment);
        _bench.Pass(1);
        Assert.False(IsThere("box/answers/apply"));
        LeaveFor(SectionID.ShipManagement_Details);

        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        OpenAndClose("orders/stars", () => IsThere("window/close"));
        LeaveFor(SectionID.Starbase_Exterior);

        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Tap(POI.Get(Home)!);
        _bench.StepUntil(() => _bench.Shows("title/about"));
        OpenAndClose("title/about", () => IsThere("story/enough"));
        Assert.True(IsThere("title/about"));
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("title/about"));

        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Control("give mission 5003");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(5003));
        _bench.Go(SectionID.Missions_AcceptedList);
        OpenAndClose("marks/said", () => IsThere("log/close"));
        LeaveFor(SectionID.Starbase_Exterior);
    }

    /// <summary>News led to it while the question stood.</summary>
    [Fact]
    public void EscapeThatAnswersAQuestionKeepsThePageBelowIt()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Go(SectionID.InventoryList);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !MessageBox.IsMessageBoxVisible);
        _bench.Pass(1);
        Assert.Equal(SectionID.InventoryList, Hub.SectionManager.CurrentSection);
    }

    /// <summary>Who has given an order there, or came by the map's own key, is asked whether to leave the game.</summary>
    [Fact]
    public void WhoIsLedToAPlaceOnTheMapComesBackToThePageThatLedThere()
    {
        const int Ring = 5309;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        var home = GameWorldManager.Instance.GetHomeGalaxyNode();
        BookmarksManager.Instance.SaveBookmark(
            new Bookmark(new Location(home.Address, home.GalaxyPosition, Vector3.One, NodeDepth.SolarSystem, 0), BookmarkLocationType.SystemSpace) { Name = "Here" });
        _bench.Control($"give mission {Ring}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Ring));

        _bench.Go(SectionID.TerritoryCapture_Embassy, 9001L);
        _bench.Pass(1);
        _bench.Click("orders/stars");
        _bench.Pass(1);
        FollowAndComeBack("window/a/1");
        _bench.Go(SectionID.Bookmarks_Main);
        FollowAndComeBack("buttons/locate");
        _bench.Go(SectionID.Missions_AcceptedList);
        FollowAndComeBack("ways/action/go");

        _bench.Click("ways/action/go");
        _bench.StepUntil(() => IsThere("orders/visit") && _bench.Find("orders/visit").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Pass(1);
        _bench.Click("orders/visit");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState == FleetState.WarpCharging);
        ExpectTheQuestion();
        _bench.Go(SectionID.InventoryList);
        _bench.Press(Key.G);
        ExpectTheQuestion();
    }

    private void OpenAndClose(string opener, Func<bool> isOpen)
    {
        var page = Hub.SectionManager.CurrentSection;
        _bench.Pass(1);
        Assert.False(isOpen(), $"{opener} is open.");
        _bench.Click(opener);
        _bench.Pass(1);
        Assert.True(isOpen(), $"{opener} doesn't open.");
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((page, false), (Hub.SectionManager.CurrentSection, isOpen()));
    }

    private void LeaveFor(SectionID next)
    {
        _bench.Press(Key.Escape);
        _bench.Await(next);
    }

    private void FollowAndComeBack(string link)
    {
        var page = SectionManager.Current;
        _bench.Pass(1);
        _bench.Click(link);
        _bench.StepUntil(static () => SectionSceneChangeController.IsOnMap && !SectionManager.IsChanging);
        _bench.Pass(3);
        for (var press = 0; press < 2 && SectionManager.Current != page; press++)
        {
            _bench.Press(Key.Escape);
            _bench.Pass(2);
            Assert.False(MessageBox.IsMessageBoxVisible, $"{link} leads nowhere back.");
        }

        Assert.Equal(page, SectionManager.Current);
    }

    private void ExpectTheQuestion()
    {
        _bench.StepUntil(static () => SectionSceneChangeController.IsOnMap && !SectionManager.IsChanging);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !MessageBox.IsMessageBoxVisible);
    }

    private bool IsThere(string path) => _bench.Shows(path) && PlayBench.TakesClicks(_bench.Find(path));
}
