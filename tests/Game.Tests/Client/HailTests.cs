using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HailingFrequencies;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HailTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AGreetingIsExplainedOnceAndSeenAboveItsShipForAMoment()
    {
        GoOut();
        ChooseFleet();
        _bench.Click("orders/hail");
        HearWhatTheyAre(SectionID.Navigation_System);

        // Then it goes on where the player was.
        _bench.StepUntil(() => _bench.Texts.Contains("Hello!"));
        _bench.Pass(1);
        // One that isn't won yet tells only how to win it.
        _bench.ClickText("Back by supper!");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Orla Venn says it to every ship.", StringComparison.Ordinal)));
        _bench.ClickText("Thank you!");
        _bench.StepUntil(static () => Shown().Any(static widget => widget.GetComponentInChildren<Label>()?.Layout.Text == "Thank you!"));
        _bench.Pass(7);
        Assert.Empty(Shown());

        // Too soon: the popup says how long it takes, and sends nothing. What was sent last comes first.
        ChooseFleet();
        _bench.Click("orders/hail");
        _bench.Pass(1);
        Assert.True(_bench.Shows("head/rest"));
        var first = Scenes.FindAll<HailingFrequencyItemWidget>().First(static item => item.Context != null && item.SceneObject.ActiveInHierarchy);
        Assert.Equal(803, first.Context.HailingFrequencyCosmetic.Id);
        _bench.Click(first.UiTransform!.ScreenRect.Center);
        Assert.Equal(1, _bench.Asked("hailing_frequencies/send"));

        // Whoever has waited there taps it again.
        _bench.PointAt("box/hails");
        _bench.StepUntil(() => !_bench.Shows("head/rest"), 40);
        _bench.Click(first.UiTransform!.ScreenRect.Center);
        _bench.StepUntil(() => _bench.Asked("hailing_frequencies/send") == 2, 3);
    }

    [Fact]
    public void WhoReadsTheGreetingsHasTime()
    {
        GoOut();
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Navigation_System);
        ChooseFleet();
        _bench.Click("orders/hail");
        _bench.StepUntil(() => _bench.Texts.Contains("Hello!"));
        _bench.PointAt("box/hails");
        _bench.Pass(12);
        Assert.True(_bench.Shows("box/hails"));
        InputQueue.Push(InputEvent.MouseMove(new Vector2(Screen.Width / 2, 5)));
        _bench.StepUntil(() => !_bench.Shows("box/hails"), 8);
    }

    [Fact]
    public void WhatIsChosenOnTheMapIsStillSoAfterAGreeting()
    {
        GoOut();
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Navigation_System);
        var panel = NavigationSectionManager.Instance.NavigationManager.NavigationInteractionUIViewController!;
        var place = new Vector3(90, 0, 60);
        NavigationManager.Current.Choose(new MapChoice(0, place, 1101));
        _bench.StepUntil(() => IsChosen());
        _bench.Pass(1);
        ChooseFleet();
        _bench.Click("orders/hail");
        _bench.StepUntil(() => _bench.Texts.Contains("Hello!"));
        Assert.Null(panel.Choice);
        _bench.Pass(1);
        _bench.ClickText("Thank you!");
        _bench.StepUntil(static () => Shown().Any());
        Assert.Null(panel.Choice);
        _bench.StepUntil(() => IsChosen(), 10);

        bool IsChosen() => panel.Choice is { } choice && Vector3.Distance(choice.Place, place) < 1;
    }

    [Fact]
    public void WhoGreetsFromTheStationSeesWhoAnswers()
    {
        GoOut();
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Navigation_System);
        _bench.Go(SectionID.Starbase_Exterior);
        ChooseFleet();
        _bench.Click("orders/hail");
        _bench.Await(SectionID.Navigation_System);
        Assert.Equal(1101, NavigationSectionManager.Instance.NavigationManager.ViewData.ViewingAddress.System);
        Assert.True(_bench.Shows("box/hails"));
    }

    /// <summary>They have read that they should hold it, and aren't led away from the station.</summary>
    [Fact]
    public void AShipInTheDockSaysWhyItCallsToNobody()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        InputQueue.Push(InputEvent.MouseMove(Scenes.FindAll<FleetBarItem>().First(static item => item.Context != null).UiTransform!.ScreenRect.Center));
        _bench.Step();
        InputQueue.Push(InputEvent.MouseDown(MouseButton.Left));
        _bench.Pass(1);
        InputQueue.Push(InputEvent.MouseUp(MouseButton.Left));
        _bench.StepUntil(() => _bench.Texts.Contains("This ship is in dock. Out in space it can call to others."), 3);
        _bench.Pass(2);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void AShipCarriesItsOwnGreetingAtHomeAndInSpace()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        Assert.False(HailingFrequenciesManager.Instance.CanSendHailingFrequency(fleet, false));
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Starbase_Exterior);

        Choose("Thank you!");
        Assert.Equal(803, Carried(fleet));
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        Choose("Sorry!");
        Assert.Equal(806, Carried(fleet));

        _bench.Click("any/off");
        _bench.Click("ships/save");
        _bench.StepUntil(() => Carried(fleet) == 0);

        // One that isn't won yet says what it is.
        _bench.ClickText("Back by supper!");
        _bench.StepUntil(static () => Scenes.FindAll<TooltipWidget>().Any(static widget => widget.Context != null && widget.SceneObject.ActiveInHierarchy));
    }

    /// <summary>The first visit leads over the explanation, and back to the same ship.</summary>
    [Fact]
    public void AGreetingIsForTheShipFromWhichThePlayerHasCome()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var miner = FleetsManager.Instance.GetAllPlayerFleets()[1];
        _bench.Go(SectionID.ShipManagement_Details, miner);
        _bench.Click("calm/hail");
        HearWhatTheyAre(SectionID.HailingFrequencies_Inventory);
        _bench.Pass(1);
        _bench.ClickText("Thank you!");
        _bench.Pass(1);
        _bench.Click("ships/save");
        _bench.StepUntil(() => Carried(miner) == 803);
    }

    [Theory]
    [InlineData("Thank you!", 803)]
    [InlineData("", 0)]
    public void WhoReadsWhatGreetingsAreFindsTheirChoiceAgain(string greeting, int carried)
    {
        _bench.ArriveAtHome();
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Starbase_Exterior);
        Choose("Sorry!");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Pass(1);
        if (greeting == "")
            _bench.Click("any/off");
        else
            _bench.ClickText(greeting);
        _bench.Pass(1);
        _bench.Click("HailingFrequenciesInventoryViewController/help");
        HearWhatTheyAre(SectionID.HailingFrequencies_Inventory);
        _bench.Pass(1);
        _bench.Click("ships/save");
        _bench.StepUntil(() => Carried(fleet) == carried, 5);
    }

    [Fact]
    public void BackFromTheGreetingsOfASecondShipLeadsToTheFirst()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        HailingFrequenciesManager.Instance.TryShowHailingFrequenciesTutorial(false, true);
        HearWhatTheyAre(SectionID.Starbase_Exterior);
        var fleets = FleetsManager.Instance.GetAllPlayerFleets();
        _bench.Go(SectionID.HailingFrequencies_Inventory, fleets[0]);
        _bench.Go(SectionID.GameSettings);
        _bench.Go(SectionID.HailingFrequencies_Inventory, fleets[1]);
        foreach (var page in new[] { SectionID.GameSettings, SectionID.HailingFrequencies_Inventory })
        {
            _bench.Pass(0.5f);
            _bench.Press(Key.Escape);
            _bench.Await(page);
        }

        _bench.ClickText("Thank you!");
        _bench.Pass(1);
        _bench.Click("ships/save");
        _bench.StepUntil(() => Carried(fleets[0]) == 803, 5);
    }

    [Fact]
    public void WhoLeavesTheExplanationAtItsFirstPageIsNotLedBackToIt()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.HailingFrequencies_Inventory);
        _bench.Await(SectionID.SlideShowDialog);
        _bench.StepUntil(() => _bench.Shows("box/next"));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.HailingFrequencies_Inventory);
        _bench.Pass(3);
        Assert.Equal(SectionID.HailingFrequencies_Inventory, Hub.SectionManager.CurrentSection);
    }

    private void HearWhatTheyAre(SectionID next)
    {
        _bench.Await(SectionID.SlideShowDialog);
        _bench.StepUntil(() => _bench.Shows("box/next"));
        _bench.Click("box/next");
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Await(next);
    }

    private void Choose(string greeting)
    {
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        var before = Carried(fleet);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Click("calm/hail");
        _bench.Await(SectionID.HailingFrequencies_Inventory);
        _bench.ClickText(greeting);
        _bench.Pass(1);
        _bench.Click("ships/save");
        _bench.StepUntil(() => Carried(fleet) != before);
    }

    private static long Carried(FleetPlayerData fleet) => fleet.Ship!.TryGetCosmeticForSlot(Cosmetic.CosmeticSlot.Hailing_Frequency, out var id) ? id : 0;

    private static System.Collections.Generic.IEnumerable<HailingFrequencyShipWidget> Shown() =>
        Scenes.FindAll<HailingFrequencyShipWidget>().Where(static widget => widget.Context != null && widget.SceneObject.ActiveInHierarchy);

    private void GoOut()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1101");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        ChooseFleet();
        _bench.Click("orders/locate/main");
        _bench.Await(SectionID.Navigation_System);
        _bench.Pass(1);
    }

    private void ChooseFleet()
    {
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
        {
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null).UiTransform!.ScreenRect.Center);
            _bench.Pass(1);
        }
    }
}
