using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Settings.Runtime;
using Vantro.Client.Sorting;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.GeneratedEvents;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.ShipConstruction;
using Vantro.Orvex.Ships;
using Vantro.Orvex.ShipScrapping;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Ships = Orvex.LocalServer.Fleets.Ships;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ShipyardScreenTests : IDisposable
{
    private const int Shipyard = 15;
    private const string Packages = "You have 3";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>As everywhere else, time that the player owns is offered before Lumerac is spent, and the ship is shown in the end.</summary>
    [Fact]
    public void ThePanelOfTheYardNamesThePriceOfHurryAndAsksHowToPay()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        BuildAndLookAtTheYard("Rampart");
        var price = Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Single().GetInstantCost()!;
        Assert.Contains(_bench.Find("work/hurry").GetComponentsInChildren<Label>(), label => label.Layout.Text == $"{price.Cost.Amount:N0}");
        var owned = price.Owned!.Amount;
        _bench.Click("work/hurry");
        _bench.StepUntil(() => _bench.Texts.Contains("Speed-up 8 h"));
        _bench.Pass(1);

        // It takes no more off than is left.
        Assert.Contains(_bench.Texts, static text => text.StartsWith("Saves 4 h ", StringComparison.Ordinal));
        Assert.DoesNotContain("Saves 8 h", _bench.Texts);
        Assert.Equal(owned, price.Owned.Amount);
        _bench.ClickText("USE");
        _bench.StepUntil(() => _bench.Texts.Contains("DONE"));
        _bench.Pass(1);
        Assert.Equal((true, false), (_bench.Shows("work/done"), _bench.Shows("work/time")));
        _bench.Click("finish");
        _bench.Await(SectionID.ShipConstruction_Reveal);
        Assert.Equal(owned, price.Owned.Amount);
    }

    [Fact]
    public void ThePanelOfTheYardSaysThatTheLastMinutesAreFree()
    {
        _bench.ArriveAtHome();
        BuildAndLookAtTheYard("Gleaner");
        Assert.Equal("FINISH FREE", _bench.TextOf("hurry/content/mainText"));
        _bench.Click("work/hurry");
        _bench.Await(SectionID.ShipConstruction_Reveal);

        // The back key cuts the show of the new ship short.
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => _bench.Texts.Contains("CONTINUE"), 2);
    }

    /// <summary>One takes the film for all there is, and ends the game. Whoever has asked for the ship speaks of her afterwards.</summary>
    [Fact]
    public void ANewShipThatNobodyHasSeenYetIsShownAtTheNextStart()
    {
        const int SecondShip = 5003;
        _bench.ArriveAtHome();
        var (server, ships) = (_bench.Server, _bench.Server.Get<Ships>());
        Build();
        _bench.Restart("MasterScene", _ => server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People().Single();
            ships.Remove(player, ships.Find(player, ships.AllOf(player)[^1])!);
        }));
        ArriveWithoutAFilm();

        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var order in (string[])["give mission", "mission", "mission"])
            _bench.Control($"{order} {SecondShip}");
        _bench.Pass(1);
        MissionManager.ConsoleDialoguesEnabled = true;
        Build();
        _bench.Restart("MasterScene");
        Open(SectionID.ShipConstruction_Reveal, "CONTINUE");
        _bench.ClickText("CONTINUE");
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene");
        ArriveWithoutAFilm();

        void Build()
        {
            BuildAndLookAtTheYard("Gleaner");
            _bench.Click("work/hurry");
            _bench.Await(SectionID.ShipConstruction_Reveal);
            _bench.Pass(2);
        }

        void ArriveWithoutAFilm()
        {
            _bench.ArriveAtHome();
            _bench.PassWithout(static () => SectionID.ShipConstruction_Reveal.IsCurrent, 10);
        }
    }

    [Fact]
    public void AShipIsBuiltOnceHoweverFastOneClicksAndThenShown()
    {
        _bench.ArriveAtHome();
        // Whoever has all that a small ship asks for needn't pay for the time.
        _bench.Server.Get<Database>().InTransaction(() =>
            _bench.Server.Get<ResourceStock>().Pay(_bench.Server.Get<AccountBook>().People().Single(), new Dictionary<long, long> { [2] = 500 }));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        var fleets = OrvexApp.Service<FleetService>();
        Assert.Equal(1, fleets.GetNumOwnedShips());
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.Contains(_bench.Texts, IsWithoutDock);
        _bench.ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "BUY");
        Assert.Contains(_bench.Texts, IsWithoutDock);
        _bench.StepUntil(static () => IsAtHand("SectionSpecific", "Order") && IsAtHand("Common", "Gain"));

        var starts = 0;
        Hub.Events.EventMessenger.AddSpecificEventListener(GeneratedGameEvents.GameEvents.VFX_SHIP_REVEAL_ENGINES, (_, _) => starts++);
        _bench.Control("delay fleet/build 4");
        _bench.ClickText("BUY");
        _bench.ClickText("BUY");
        _bench.AgreeToSpend();
        // The answer takes its time, and the button is seen again meanwhile.
        _bench.Pass(1);
        _bench.ClickText("BUY");
        _bench.Pass(1);
        Assert.DoesNotContain("Spend Lumerac?", _bench.Texts);
        Open(SectionID.ShipConstruction_Reveal, "CONTINUE");
        Assert.Equal(1, starts);
        Assert.Single(_bench.Requests, static request => request.Contains("fleet/build"));
        Assert.Equal(2, fleets.GetNumOwnedShips());
        Assert.Equal("Yard", Assert.IsType<AudioSwitch>(AudioManager.Instance!.Find("Places")).Current);
        _bench.ClickText("CONTINUE");
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.False(IsAtHand("SectionSpecific", "Order"));

        static bool IsAtHand(string group, string sound) => AudioManager.Instance!.Find($"FabricEventManager_{group}AudioGroupComponent")!.SceneObject.Find(sound) != null;
    }

    [Fact]
    public void WhoLacksPartsOfAPlanLearnsWhereTheyAreAndThatAShipUsesThemUp()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 15 9");
        _bench.Pass(2);
        var kestrel = OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(6, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false);
        _bench.LeaveFor(SectionID.ShipConstruction_Details, kestrel);
        Open(SectionID.ShipConstruction_Details, "Parts for one ship");
        Assert.Contains("More parts turn up in crates.", _bench.Texts);
        _bench.Click("plan/kept/used");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Building a ship uses up", StringComparison.Ordinal)));
    }

    [Fact]
    public void AHullsCardCountsThePartsOfItsPlan()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 15 9");
        _bench.Control("give plan 6 3");
        _bench.Pass(2);
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "3 / 10");
        Assert.DoesNotContain(_bench.Texts, static text => text.EndsWith("/ 1", StringComparison.Ordinal));
        _bench.Control("give plan 6 7");
        _bench.StepUntil(() => _bench.Texts.Contains("10 / 10"));
    }

    [Fact]
    public void AShipOfRenownTellsHowFarItsResearchIsAndLeadsThere()
    {
        const int Rampart = 7;
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("give research 21 1");
        _bench.Pass(2);
        _bench.LeaveFor(
            SectionID.ShipConstruction_Details, OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(Rampart, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false));
        Open(SectionID.ShipConstruction_Details, "Renown");
        _bench.StepUntil(() => _bench.TextOf("prestige/bar/number").StartsWith("1", StringComparison.Ordinal));
        _bench.Pass(1);
        var attack = Attack();
        _bench.Click("prestige/go");
        _bench.Await(SectionID.Research_TreeView);

        // Who comes back from there sees what it has brought.
        _bench.Control("give research 21 5");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ShipConstruction_Details);
        _bench.Pass(1);
        Assert.True(Attack() > attack);

        int Attack() => int.Parse(_bench.TextOf("ratings/attack/value"), NumberStyles.Number, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void AShipInTheYardCastsAShadowUnlessThePlayerWantsNone()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(
            SectionID.ShipConstruction_Details, OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(6, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false));
        // Without a picture nobody builds the hull.
        _bench.StepUntil(static () => ShipStage.Newest?.Parts.Holder.Transform.Parent!.Children.Count > 1);
        var ship = ShipStage.Newest!.Parts.Holder.Transform.Parent!.Children[^1].SceneObject;
        ship.AddComponent<DetailRenderer>().Meshes = [Sphere.OfDetail(2)];
        _bench.StepUntil(() => Shadow() is { Enabled: true, Mesh: not null });

        GameSettingsManager.Instance.GetSetting<ShadowsUserSetting>().Set(ShadowQuality.Disable);
        _bench.Step();
        Assert.False(Shadow()!.Enabled);

        MeshRenderer? Shadow() => ship.Find("Shadow")?.GetComponent<MeshRenderer>();
    }

    [Theory]
    [InlineData(5, 2, "Meridian")]
    [InlineData(6, 2, "Kestrel")]
    [InlineData(7, 1, "Rampart")]
    public void WhatANewShipCanDoIsExplainedOnceOneThingAtATime(long hull, int abilities, string name)
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        var ship = OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(hull, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false);
        for (var built = 0; built <= abilities; built++)
        {
            _bench.LeaveFor(SectionID.ShipConstruction_Reveal, new ShipConstructionDetailsInventoryItem(ship!));
            Open(SectionID.ShipConstruction_Reveal, "CONTINUE");
            _bench.ClickText("CONTINUE");
            if (built < abilities)
            {
                Open(SectionID.SlideShowDialog, "1 / 2");
                Assert.Contains(name, _bench.TextOf("box/text"), StringComparison.Ordinal);
                _bench.Click("box/next");
                _bench.Pass(1);
                _bench.Click("box/close");
            }
            Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        }
    }

    [Fact]
    public void AShipWhoseTimeWasWaitedForIsShownTooWithTheDrydockThatItHasTaken()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.StepUntil(static () => StarbaseManager.Instance.GetEmptyDrydockModuleData() != null);
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.DoesNotContain(_bench.Texts, IsWithoutDock);
        _bench.ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "BUILD");
        _bench.Click("build/orders/action");
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Click("slipway/busy/job/orders/now");
        Open(SectionID.ShipConstruction_Reveal, "CONTINUE");
        Assert.Contains("It’s ready in Drydock B.", _bench.Texts);
        _bench.ClickText("CONTINUE");
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
    }

    /// <summary>The answer comes between the two clicks.</summary>
    [Fact]
    public void ADoubleClickInTheListOrdersNoSecondShip()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 2 1000");
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "BUILD");
        var place = ((RectTransform)Scenes.FindAll<Label>().Find(static label => label.Layout.Text == "BUILD" && label.SceneObject.ActiveInHierarchy)!.Transform).ScreenRect.Center;
        _bench.Click(place);
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count == 1);
        _bench.Step(3);
        _bench.Click(place);
        _bench.Pass(1);
        Assert.DoesNotContain("The shipyard is busy", _bench.Texts);
        _bench.Click(place);
        _bench.StepUntil(() => _bench.Texts.Contains("The shipyard is busy"));
    }

    /// <summary>The ship that was asked for is finished, and the player presses BUILD once more.</summary>
    [Fact]
    public void WhoOrdersAnotherShipIsToldThatItIsAnother()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 2 1000");
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Build("Gleaner");
        Build("Wayfarer", "The shipyard is busy");
        Assert.Contains("Gleaner has to leave the yard first. Then you can begin the next ship: Wayfarer.", _bench.Texts);
        _bench.ClickText("CANCEL");

        _bench.Pass(60);
        Build("Wayfarer", "Build another ship?");
        Assert.Contains("Gleaner is finished and leaves the yard. Then work begins on the next ship: Wayfarer.", _bench.Texts);
        _bench.ClickText("CANCEL");
        _bench.Pass(1);
        Assert.Equal(1, _bench.Asked("fleet/build"));

        void Build(string ship, string? answer = null)
        {
            if (Hub.SectionManager.CurrentSection == SectionID.ShipConstruction_Details)
                _bench.Press(Key.Escape);
            Open(SectionID.ShipConstruction_HullSelection, ship);
            _bench.ClickText(ship);
            Open(SectionID.ShipConstruction_Details, "BUILD");
            _bench.Click("build/orders/action");
            if (answer != null)
                _bench.StepUntil(() => _bench.Texts.Contains(answer));
        }
    }

    [Fact]
    public void AShipThatJoinsTheHangarIsCountedAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("1 / ", StringComparison.Ordinal)));
        _bench.Control("give ship 2");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("2 / ", StringComparison.Ordinal)), 5);

        // So is one that is only being built: its place is taken.
        _bench.ClickText("BUILD");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("3 / ", StringComparison.Ordinal)), 5);
        Assert.Single(Hub.JobsManager.GetJobs(JobType.ShipConstruction, false));
    }

    /// <summary>The question offered to speed it up, as if that had a price. And whoever ordered the next one only once the first was finished never saw that.</summary>
    /// <param name="missing">What is asked of whoever has too little for the next one. It was asked over the ship on show.</param>
    [Theory]
    [InlineData(0, "The shipyard is busy", "FINISH FREE", null)]
    [InlineData(60, "Build another ship?", "BUILD", null)]
    [InlineData(0, "The shipyard is busy", "FINISH FREE", "Buy what is missing?")]
    [InlineData(60, "Build another ship?", "BUILD", "Buy what is missing?")]
    [InlineData(0, "The shipyard is busy", "FINISH FREE", Packages)]
    [InlineData(60, "Build another ship?", "BUILD", Packages)]
    public void WhoeverOrdersTheNextShipGetsTheFirstForNothingAndSeesIt(int later, string question, string answer, string? missing)
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 2 1000");
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        foreach (var ship in new[] { "Gleaner", "Wayfarer" })
        {
            _bench.Pass(later);
            Open(SectionID.ShipConstruction_HullSelection, ship);
            _bench.ClickText(ship);
            Open(SectionID.ShipConstruction_Details, "BUILD");
            _bench.Click("build/orders/action");
            _bench.Pass(1);
        }

        Assert.Contains(question, _bench.Texts);
        if (missing != null)
        {
            const int Ironvar = 2;
            _bench.Control(missing == Packages ? "give resource 301 3" : "give resource 1 1000");
            _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [Ironvar] = ShopPlay.Owned(Ironvar) }));
            _bench.StepUntil(static () => ShopPlay.Owned(Ironvar) == 0);
        }

        // While a request is under way, frames follow each other so quickly: the answer is there before the question has faded.
        _bench.Frame = 0.004f;
        _bench.Click(Scenes.FindAll<Label>().Last(label => label.Layout.Text == answer && label.SceneObject.ActiveInHierarchy));
        if (missing != null)
        {
            _bench.StepUntil(() => _bench.Texts.Contains(missing));
            _bench.Pass(3);
            Assert.Equal(SectionID.ShipConstruction_Details, Hub.SectionManager.CurrentSection);
            if (missing == Packages)
                _bench.ClickText("USE");
            else
                _bench.Click("answers/green");
        }

        _bench.Await(SectionID.ShipConstruction_Reveal);
        _bench.StepUntil(() => _bench.Asked("fleet/build") == 2);
    }

    /// <summary>The button was lit, and a press told of the full hangar.</summary>
    [Fact]
    public void WhoHasNoRoomForAnotherShipReadsSoAtOnce()
    {
        const string NoRoom = "There is no room for another ship. Upgrade the hangar, or scrap a ship.";
        _bench.ArriveAtHome();
        _bench.Control("give module 16 1");
        for (var ship = 0; ship < 5; ship++)
            _bench.Control("give ship 1");
        _bench.StepUntil(StarbaseManager.IsShipHangarFull);
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.Contains(NoRoom, _bench.Texts);
        Assert.DoesNotContain("The slipway is free. Choose a ship to build.", _bench.Texts);
        _bench.ClickText("BUILD");
        _bench.StepUntil(() => _bench.Texts.Count(static text => text == NoRoom) == 2, 2);
        _bench.ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "BUILD");
        Assert.Equal(NoRoom, _bench.TextOf("build/message"));
        Assert.False(_bench.Find("build/orders/action").GetComponent<Button>()!.Interactable);

        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Texts.Contains("Builders are free"));
        Assert.DoesNotContain("Shipyard is free", _bench.Texts);
    }

    /// <summary>A press said nothing, or told of the hangar.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(6)]
    public void WhoLacksPartsOfAPlanReadsWhereTheyAreFirst(int shipsInTheHangar)
    {
        const int Meridian = 5;
        _bench.ArriveAtHome();
        _bench.Control("give module 15 9");
        for (var ship = 0; ship < shipsInTheHangar; ship++)
            _bench.Control("give ship 1");
        _bench.Pass(2);
        Assert.Equal(shipsInTheHangar > 0, StarbaseManager.IsShipHangarFull());
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Find("hulls").GetComponent<ScrollView>()!.VerticalPosition = 0;
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<ShipConstructionBlueprintWidget>().Single(static card => card.Context is { HullSpec.Id: Meridian }).SceneObject.Find("hull/build/order")!);
        _bench.StepUntil(() => _bench.Texts.Contains("More parts turn up in crates."), 2);
    }

    [Fact]
    public void AShipIsNewOnlyUntilThePlayerHasSeenTheList()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "BUILD");
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.DoesNotContain(Scenes.FindAll<ShipConstructionBlueprintWidget>(), static card => card.SceneObject.Find("hull/new") is { ActiveInHierarchy: true });
    }

    /// <summary>Also for whoever has looked elsewhere meanwhile.</summary>
    [Fact]
    public void AfterTheOrderTheWayBackLeadsHome()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.ShipConstruction_HullSelection);
        _bench.ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "BUILD");
        _bench.Go(SectionID.GameSettings);
        _bench.Press(Key.Escape);
        Open(SectionID.ShipConstruction_Details, "BUILD");
        _bench.Click("build/orders/action");
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>Also for whoever closes the game right after the order, without leaving the list.</summary>
    [Fact]
    public void AShipThatWasOrderedIsNewNoMore()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "BUILD");
        _bench.ClickText("BUILD");
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count == 1);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        var ordered = Hub.JobsManager.GetJobs(JobType.ShipConstruction, false)[0].TargetId;
        Assert.False(Hub.ShipConstructionManager.GetAllHullBlueprints(true, true, false).Single(item => item.HullSpec!.Id == ordered).IsNew);
    }

    [Fact]
    public void WhoComesBackFromAShipFindsTheListWhereHeLeftIt()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        List().VerticalPosition = 0;
        _bench.Pass(0.5f);
        var card = List().GetComponentsInChildren<ShipConstructionBlueprintWidget>()[^1];
        _bench.Click(card);
        Open(SectionID.ShipConstruction_Details, "BUY");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ShipConstruction_HullSelection);
        Assert.InRange(List().VerticalPosition, 0, 0.4f);

        ScrollView List() => _bench.Find("hulls").GetComponent<ScrollView>()!;
    }

    [Fact]
    public void OnlyAShipThatCanBePaidIsMarked()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.StepUntil(static () => Marked() > 0);
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var (player, stock) = (_bench.Server.Get<AccountBook>().People().Single(), _bench.Server.Get<ResourceStock>());
            stock.Pay(player, new Dictionary<long, long> { [2] = stock.Of(player)[2] });
        });
        _bench.Control("give resource 2 1");
        _bench.StepUntil(static () => Marked() == 0);
        _bench.Control("give resource 2 500");
        _bench.StepUntil(static () => Marked() > 0);

        // Nor is one more ship of a kind news, once the player has seen the yard.
        _bench.GoHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Pass(1);
        Assert.DoesNotContain(Cards(), IsNew);
        _bench.Click(Cards().First(IsMarked).SceneObject.Find("hull/build/order")!);
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count == 1 && Marked() == 0);
        _bench.Pass(1);
        Assert.DoesNotContain(Cards(), IsNew);

        static IEnumerable<ShipConstructionBlueprintWidget> Cards() => Scenes.FindAll<ShipConstructionBlueprintWidget>();
        static bool IsNew(ShipConstructionBlueprintWidget card) => card.SceneObject.Find("hull/new") is { ActiveInHierarchy: true };
        static bool IsMarked(ShipConstructionBlueprintWidget card) => card.SceneObject.GetComponentInChildren<NotificationPipWidget>() is { Count: > 0 };
        static int Marked() => Cards().Count(IsMarked);
    }

    /// <summary>Until a mission waits for another one, that is the first.</summary>
    [Theory]
    [InlineData(0, "Wayfarer")]
    [InlineData(2, "Gleaner")]
    public void OnlyTheShipToBuildNextStandsOut(int stepsOfTheMission, string ship)
    {
        const int SecondShip = 5003;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        if (stepsOfTheMission > 0)
            _bench.Control($"give mission {SecondShip}");
        for (var step = 0; step < stepsOfTheMission; step++)
            _bench.Control($"mission {SecondShip}");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        Assert.Equal([ship], Scenes.FindAll<ShipConstructionBlueprintWidget>()
            .Where(static card => card.SceneObject.Find("hull/build/order") is { ActiveInHierarchy: true } order && order.GetComponent<GenericButtonWidget>()!.AppearanceType == ButtonAppearanceType.Primary)
            .Select(static card => card.SceneObject.Find("hull/words/name")!.GetComponent<Label>()!.Layout.Text));
    }

    [Fact]
    public void WhoChoosesTheFormerOrderAgainSeesIt()
    {
        const int ByGrade = 1, ByShipyardLevel = 6;
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Pass(1);
        var orders = Scenes.FindAll<SortWidgetReborn>().Single(static orders => orders.SceneObject.ActiveInHierarchy).Dropdown;
        orders.SelectedIndex = ByGrade;
        _bench.Pass(1);
        var before = Names();
        orders.SelectedIndex = ByShipyardLevel;
        _bench.Pass(1);
        Assert.NotEqual(before, Names());
        orders.SelectedIndex = ByGrade;
        _bench.Pass(1);
        Assert.Equal(before, Names());

        static string[] Names() => [.. Scenes.FindAll<ShipConstructionBlueprintWidget>().Where(static card => card.SceneObject.ActiveInHierarchy)
            .OrderByDescending(static card => card.UiTransform!.ScreenRect.Center.Y).ThenBy(static card => card.UiTransform!.ScreenRect.Center.X)
            .Select(static card => card.SceneObject.Find("hull/words/name")!.GetComponent<Label>()!.Layout.Text)];
    }

    [Fact]
    public void EscapeClosesTheListOfOrdersAndThenTheYard()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        _bench.Click("order/list/main");
        _bench.Pass(1);
        // The list takes its button's place.
        Assert.False(_bench.Shows("order/list/main"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((true, SectionID.ShipConstruction_HullSelection), (_bench.Shows("order/list/main"), Hub.SectionManager.CurrentSection));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void AShipIsTakenApartForWhatIsShown()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 41 5");
        _bench.Control("give ship 1");
        var fleets = OrvexApp.Service<FleetService>();
        _bench.StepUntil(() => fleets.GetIdleShips().Any());
        var (ship, docked) = (fleets.GetIdleShips().First(), fleets.GetAllPlayerFleets()[0].Ship);
        var shown = ShipScrappingManager.Instance.GetScrappingRewards(ship)!.ToDictionary(static reward => reward.ResourceSpec.Id, static reward => reward.Count);
        var (owned, time) = (shown.Keys.ToDictionary(static id => id, Owned), ShipScrappingManager.Instance.GetScrappingTime(ship));
        _bench.LeaveFor(SectionID.ShipScrapping_List);
        Open(SectionID.ShipScrapping_List, "Scrapyard");

        // However many pictures fail, the screen tells of the first alone, and leads back.
        Assert.Equal(1, ShipScrappingEvents.OnShipScrappingItemFailedLoad.Count);
        ShipScrappingEvents.OnShipScrappingItemFailedLoad.Raise(new AssetBundleResource(), "gone");
        Assert.Equal(0, ShipScrappingEvents.OnShipScrappingItemFailedLoad.Count);
        _bench.StepUntil(() => _bench.Texts.Contains("Something is missing"));
        _bench.Pass(1);
        _bench.ClickText("OK");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.LeaveFor(SectionID.ShipScrapping_List);
        Open(SectionID.ShipScrapping_List, "Scrapyard");

        _bench.Click("ship/scrap");
        _bench.StepUntil(() => _bench.Texts.Contains("Take it apart?"));
        _bench.Pass(1);
        _bench.Click("answers/scrap");
        _bench.StepUntil(() => _bench.Texts.Contains("CONFIRM"));
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.StepUntil(() => fleets.GetShip(ship.ID) == null);
        Assert.Single(_bench.Requests, static request => request.Contains("scrap_ship"));
        Assert.NotNull(fleets.GetShip(docked!.ID));

        // A second one has to wait, and the button says so.
        _bench.Control("give ship 1");
        _bench.StepUntil(() => _bench.Shows("ship/scrap"));
        _bench.Pass(1);
        Assert.False(_bench.Find("ship/scrap").GetComponent<Button>()!.Interactable);
        _bench.Click("ship/scrap");
        _bench.StepUntil(() => _bench.Texts.Contains("One ship at a time"));
        Assert.DoesNotContain("Take it apart?", _bench.Texts);
        _bench.Pass(1);
        _bench.Click(Screen.Size / 3);
        _bench.Pass(1);

        _bench.Control($"clock {time}");
        _bench.StepUntil(() => _bench.Shows("orders/collect"));
        _bench.Pass(1);
        Assert.Equal("COLLECT", _bench.TextOf("orders/collect"));
        _bench.Click("orders/collect");
        _bench.StepUntil(() => shown.Keys.All(id => Owned(id) > owned[id]));
        Assert.All(shown, reward => Assert.Equal(owned[reward.Key] + reward.Value, Owned(reward.Key)));

        // They were collected, and aren't to be collected once more.
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Shows("box/collect"));
        Assert.Equal("CONTINUE", _bench.TextOf("box/collect"));
    }

    /// <summary>Nobody waits for the picture of a ship that has been scrolled away.</summary>
    [Fact]
    public void TheScrapyardIsLoadedAlsoForWhoScrollsAtOnce()
    {
        const int Ships = 14;
        _bench.ArriveAtHome();
        _bench.Control("give module 41 5");
        for (var ship = 0; ship < Ships; ship++)
            _bench.Control($"give ship {2 + ship / 2}");
        _bench.StepUntil(static () => OrvexApp.Service<FleetService>().GetIdleShips().Count == Ships);
        _bench.LeaveFor(SectionID.ShipScrapping_List);
        _bench.StepUntil(IsLoading);
        _bench.Find("ShipScrappingListViewController/ships").GetComponent<SmartScrollerBase>()!.TryScrollToIndex(Ships - 1, 1, 1, 0, null);
        _bench.StepUntil(() => !IsLoading(), 5);

        bool IsLoading() => _bench.Shows("ShipScrappingListViewController/wait");
    }

    [Fact]
    public void AShipThatNobodyCanTakeApartAsksForNoScrapyard()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 41 5");
        _bench.Control("give ship 10");
        _bench.StepUntil(static () => OrvexApp.Service<FleetService>().GetIdleShips().Any());
        _bench.LeaveFor(SectionID.ShipScrapping_List);
        Open(SectionID.ShipScrapping_List, "Scrapyard");
        _bench.Click("order/list");
        _bench.Pass(1);
        _bench.ClickText("Explorers");
        _bench.StepUntil(() => _bench.Texts.Contains("Maw"));
        Assert.Contains("This ship can’t be scrapped.", _bench.Texts);
        Assert.DoesNotContain("Needs a scrapyard", _bench.Texts);
    }

    private static long Owned(long resource) => PlayerResourcesManager.Instance.GetOwnedResourceAmount(resource);

    private static bool IsWithoutDock(string text) => text.Contains(" in the hangar", StringComparison.Ordinal);

    private void BuildAndLookAtTheYard(string ship)
    {
        _bench.LeaveFor(SectionID.ShipConstruction_HullSelection);
        Open(SectionID.ShipConstruction_HullSelection, ship);
        _bench.ClickText(ship);
        Open(SectionID.ShipConstruction_Details, "BUILD");
        _bench.Pass(1);
        _bench.ClickText("BUILD");
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipConstruction, false).Count == 1);

        _bench.Go(SectionID.Starbase_ModuleDetails, Shipyard);
        _bench.StepUntil(() => _bench.Shows("work/hurry"));
        _bench.Pass(1);
    }

    private void Open(SectionID section, string words)
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == section && _bench.Texts.Contains(words));
        _bench.Pass(1);
    }
}
