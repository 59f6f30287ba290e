using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Officers;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Tournaments;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>A new player is led by the hand, and never held by it.</summary>
[Collection("one client")]
public sealed class TutorialTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void OnlyWhatIsShownCanBePressedUntilItIsLearned()
    {
        _bench.BeginWith("mission 5001");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Read("Operations first.");
        Shown("home_inside");
        Assert.False(TutorialManager.IsTutorialCompleted());

        _bench.Click("screen/map");
        _bench.Press(Key.Tab);
        Assert.Same(TutorialManager.Instance.TutorialTargetObject, EventSystem.Current!.Selected);
        _bench.Pass(2);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        Tap("home_inside");
        Tap("module_0");
        Tap("module_upgrade");
        Tap("module_ui_0");

        // What the new level brings comes first, and the next step waits.
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(4);
        Assert.Null(Hub.TutorialManager!.TutorialTargetObject);
        Assert.False(MissionManager.Instance.MissionDialogueActive);
        _bench.ClickText("COLLECT");
        Read("Better.");

        // The foundry opens although there is something to collect; else it would soon be full again, and never be seen from inside.
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetModuleData(1)!.GetActionStatus(ActionType.Harvest) == ActionStatus.Ready, 300);
        Tap("module_1");
        Tap("module_upgrade");
        Tap("module_ui_1");
        Read("Two furnaces.");
        Tap("mission_go");
        Read("There’s a raider");
        Tap("mission_go");
        Shown("map_engage");
        _bench.Pass(1);
        // How dangerous the hostile is can be read beside it.
        Assert.True(Hub.TutorialManager!.TutorialTargetObject!.GetComponent<TutorialComponentBase>()!.GetBrightArea().Contains(
            ((RectTransform)Scenes.FindAll<ThreatLevelWidget>().First(static threat => threat.SceneObject.ActiveInHierarchy).Transform).ScreenRect));
        Tap("map_engage");
        _bench.StepUntil(static () => FleetsManager.Instance.GetFleetPlayerData(0)!.IsDeployed);
        _bench.Pass(5);
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>Inside the station the name of a module stands before it.</summary>
    [Fact]
    public void AModuleThatIsShownCanBePressedOnItsName()
    {
        _bench.BeginWith("mission 5001");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Read("Operations first.");
        Tap("home_inside");
        Shown("module_0");
        _bench.Pass(1);
        var sign = Scenes.FindAll<ModuleStatusIconWidget>().First(static sign => sign.Context?.ModuleID == 0);
        var plate = sign.SceneObject.GetComponentsInChildren<Button>().Single(static button => button.SceneObject.Name == "plate");
        var (bright, name) = (TutorialManager.Instance.TutorialTargetObject!.GetComponent<TutorialComponentBase>()!.GetBrightArea(), plate.UiTransform!.ScreenRect);
        Assert.True(bright.Contains(name), $"The name, {name}, reaches out of {bright}");
        _bench.Click(plate);
        Shown("module_upgrade");
    }

    /// <summary>Between the taps the player is free, and what can't be done isn't asked for any longer.</summary>
    [Fact]
    public void ANewPlayerIsShownHowToMineAndIsLetGoWhenHeWantsSomethingElse()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.Control("give mission 5004");
        HearOfTheCrane();
        Shown("fleet_ui_1");
        _bench.Pass(1);
        for (var misses = 0; misses < 5; misses++)
        {
            Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
            _bench.Click("screen/map");
            _bench.Pass(1);
        }

        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior);
        Assert.False(TutorialManager.IsBlockingInput);
        _bench.StepUntil(() => _bench.Texts.Contains("Look around as you like. GO shows you the way."));

        // They have heard why: the next start only leads them on.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Tap("fleet_ui_1");
        Tap("mission_go");
        Tap("map_mine");
        _bench.Pass(1);
        Assert.False(TutorialManager.IsBlockingInput);

        // They have heard why and have been shown how: nobody explains it again.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        IsLeftAlone();
    }

    /// <summary>Their docks were full when the miner was built, so it stands in the hangar.</summary>
    [Fact]
    public void WhoHasNoMinerInADockIsLedToOne()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.Control("give ship 4");
        _bench.Control("give mission 5004");
        HearOfTheCrane();
        Tap("mission_go");
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.StepUntil(() => _bench.Texts.Contains("A miner digs faster. Put yours into this dock."));
        Assert.Equal(1, FleetsManager.Instance.GetSelectedFleetData()!.Index);
        _bench.Pass(2);
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>On one visit, as soon as the ship is whole: first its parts, and back from there its empty seats.</summary>
    [Fact]
    public void WhoHasLostIsShownWhatMakesAShipStrong()
    {
        LoseAndRepair();
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0] is { IsDamaged: false, CurrentState: FleetState.Docked }, 60);
        Tap("fleet_manage");
        Tap("ship_upgrade");
        _bench.Await(SectionID.ShipManagement_Upgrade);
        Tap("ship_shield");
        // The lesson has said that the ship is whole.
        _bench.PassWithout(() => _bench.Shows("banner/body/words/news/title") && _bench.Find("banner").GetComponent<CanvasGroup>()!.Alpha > 0.5f && _bench.TextOf("banner/body/words/news/title") == "Fleet 1 is repaired", 4);
        Assert.False(TutorialManager.IsBlockingInput);
        _bench.Press(Key.Escape);
        Shown("ship_parts_back");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Tap("ship_crew");
        _bench.Await(SectionID.Officer_Assignment);
    }

    /// <summary>Neither page says by itself that there is more to do behind it.</summary>
    [Fact]
    public void WhoHasImprovedTheirShipNeedNotLookForTheWayOn()
    {
        LoseAndRepair();
        _bench.Control("give resource 2 5000");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0] is { IsDamaged: false, CurrentState: FleetState.Docked }, 60);
        Tap("fleet_manage");
        Tap("ship_upgrade");
        Tap("ship_shield");
        _bench.Pass(0.4f);
        _bench.PassWithout(() => _bench.Shows("TutorialViewController/rect"), 4);
        _bench.Click("ShipComponentUpgradeViewController/box/upgrade");
        // What the ship has gained is read first.
        _bench.PassWithout(() => _bench.Shows("TutorialViewController/rect"), 1.8f);
        Tap("ship_parts_back");
        Tap("ship_crew");
        _bench.Await(SectionID.Officer_Assignment);
        var brock = MissionManager.Instance.GetActiveMissions().Select(static mission => mission.ActiveObjective?.Attributes?.AssignOfficerToDrydockAttributes?.OfficerId).First(static id => id != null);
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().First(tile => tile.Context?.Id == brock));
        _bench.Pass(1);
        _bench.Click("crew/left");
        _bench.Pass(1);
        _bench.Click("foot/confirm");
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 10);
    }

    /// <summary>The mission's button leads to the ship's page, too, and the lesson goes on there.</summary>
    [Fact]
    public void WhoDoesNotWaitForTheRepairIsShownWhatMakesAShipStrongAllTheSame()
    {
        LoseAndRepair();
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState == FleetState.Repairing);
        // Nothing more can be pressed there until the ship is whole.
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        Tap("ship_upgrade");
        _bench.Await(SectionID.ShipManagement_Upgrade);
    }

    /// <summary>Each lets them open the ship's panel first, and says there what has become of it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoComesBackToTheLessonHearsThatTheShipIsWholeOnceItIs(bool isUnderRepair)
    {
        const string Whole = "Your ship is in one piece again. This way to her crew and parts.";
        if (isUnderRepair)
        {
            LoseAndRepair();
            _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState == FleetState.Repairing);
            _bench.Restart("MasterScene");
            _bench.ArriveAtHome();
            Shown("fleet_ui_0");
            Assert.Equal(FleetState.Repairing, FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState);
        }
        else
        {
            GoOnBehindTheRepair();
        }

        _bench.StepUntil(() => _bench.Shows("tip/body"));
        Assert.DoesNotContain(Whole, _bench.Texts);
        Tap("fleet_ui_0");
        _bench.StepUntil(() => _bench.Texts.Contains(Whole), 60);
        Assert.True(FleetsManager.Instance.GetAllPlayerFleets()[0] is { IsDamaged: false, CurrentState: FleetState.Docked });
    }

    /// <summary>It has no room beside the panel.</summary>
    [Fact]
    public void InAnUprightWindowWhatIsSaidOfAButtonDoesNotCoverThePanelAroundIt()
    {
        Screen.SetSize(1080, 1500);
        try
        {
            GoOnBehindTheRepair();
            Tap("fleet_ui_0");
            Shown("fleet_manage");
            _bench.Pass(1);
            var (words, panel) = (((RectTransform)_bench.Find("tip/body").Transform).ScreenRect, ((RectTransform)_bench.Find("panel/orders").Transform.Parent!).ScreenRect);
            Assert.False(words.Overlaps(panel), $"{words} covers {panel}");
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }
    }

    private void GoOnBehindTheRepair()
    {
        _bench.ArriveAtHome();
        _bench.Control("give officer brock");
        _bench.Control("give mission 5014");
        _bench.Control("mission 5014");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() =>
        {
            if (DialogueSystem.IsDialogueActive())
                _bench.Press(Key.Enter);
            return TutorialManager.Instance.TutorialTargetObject != null;
        });
        Shown("fleet_ui_0");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewPlayerIsShownHowCratesAreOpenedButNobodyWhoHasOpenedOne(bool hasOpenedOne)
    {
        _bench.ArriveAtHome();
        if (hasOpenedOne)
        {
            _bench.Pass(2);
            _bench.LeaveFor(SectionID.InventoryList);
            _bench.StepUntil(() => _bench.Shows("picked/content/use/button"));
            _bench.Pass(1);
            _bench.Click("picked/content/use/button");
            _bench.Await(SectionID.SpecialRewardScreen);
            // Else it would be shown again.
            _bench.Pass(20);
            _bench.Control("give chest 1");
        }

        _bench.Control("give mission 5007");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Read("See? No name");
        if (hasOpenedOne)
        {
            _bench.Pass(10);
            Assert.NotEqual(0, Hub.PipManager.GetPipCount(PipType.Inventory));
            Assert.False(TutorialManager.IsBlockingInput);
            return;
        }

        Tap("place_InventoryList");
        Tap("inventory_use");
        _bench.Await(SectionID.SpecialRewardScreen);
    }

    [Fact]
    public void WhoLeavesWhileTheySeeWhatTheFirstLevelBringsIsLedOnAfterwards()
    {
        _bench.BeginWith("mission 5001");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Read("Operations first.");
        foreach (var target in new[] { "home_inside", "module_0", "module_upgrade", "module_ui_0" })
            Tap(target);
        _bench.Await(SectionID.RewardScreen);
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.RewardScreen);
        Assert.Contains("Level 2 reached", _bench.Texts);
        _bench.Pass(1);
        _bench.Click("collect");
        Read("Better.");
        Shown("module_1");

        _bench.Restart("MasterScene");
        Shown("module_1");
        _bench.PassWithout(static () => SectionID.RewardScreen.IsCurrent, 5);
    }

    [Fact]
    public void WhatIsToBePressedHasRoomInItsFrameInAMirroredScreenToo()
    {
        _bench.ArriveAtHome();
        var button = Scenes.FindAll<TutorialUIComponent>().First(static part => part.TutorialId == "home_inside");
        foreach (var language in new[] { "en", "ar" })
        {
            Fonts.Language = language;
            _bench.Pass(0.5f);
            var (frame, own) = (button.GetBrightArea(), ((RectTransform)button.Transform).ScreenRect);
            Fonts.Language = "en";
            Assert.True(frame.Min.X < own.Min.X && frame.Max.X > own.Max.X, $"{language}: {frame} around {own}");
        }
    }

    /// <summary>After the first fight, when there is something to repair.</summary>
    [Fact]
    public void ANewPlayerIsShownHowToRepairTheShipThatHasFought()
    {
        _bench.BeginWith("mission 5003");
        _bench.ArriveAtHome();
        Read("One ship is a worry.");
        Read("Your ship scraped the dock");
        Tap("fleet_ui_0");
        Tap("fleet_repair");
        _bench.StepUntil(static () => FleetsManager.Instance.GetFleetPlayerData(0) is { IsDamaged: false } or { CurrentState: FleetState.Repairing });
        _bench.Pass(1);
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>A tap on the ship would close what is to be looked at.</summary>
    [Fact]
    public void WhoLooksAtTheDamagedShipAlreadyIsLedToItsRepair()
    {
        _bench.BeginWith("mission 5003");
        _bench.ArriveAtHome();
        Read("One ship is a worry.");
        Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Expanded);
        Read("Your ship scraped the dock");
        Tap("fleet_repair");
        _bench.StepUntil(static () => FleetsManager.Instance.GetFleetPlayerData(0) is { IsDamaged: false } or { CurrentState: FleetState.Repairing });
    }

    /// <summary>The step may be done in the moment in which it is shown.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void AHintGoesWithItsStep(int frames)
    {
        _bench.BeginWith("mission 5003");
        _bench.ArriveAtHome();
        Read("One ship is a worry.");
        Read("Your ship scraped the dock");
        Shown("fleet_ui_0");
        _bench.Step(frames);
        _bench.Control("mission");
        _bench.StepUntil(static () => Hub.TutorialManager!.TutorialTargetObject == null);
        _bench.Pass(3);
        Assert.False(_bench.Shows("TutorialViewController"));
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>Whoever has had the free crate already isn't kept.</summary>
    [Fact]
    public void ANewPlayerIsShownWhereOfficersComeFrom()
    {
        _bench.BeginWith("mission 5008");
        _bench.ArriveAtHome();
        Read("Jorvale is far.");
        Tap("place_OfficerInventory");
        Tap("officers_recruit");
        Shown("offer_3001");
        _bench.StepUntil(() => _bench.Shows("keeper/stage") && _bench.Shows("tip/body"));
        Assert.False(_bench.Shows("keeper/words"));
        Tap("offer_3001");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Pass(2);
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>They have taken the free envelope before anybody led them there, and the next one is days away.</summary>
    [Fact]
    public void WhoHasAlreadyTakenWhatHeIsLedToIsNotLedThereAgain()
    {
        const int Envelope = 3001;
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var (store, isTaken) = (OrvexApp.Service<ShopService>(), false);
        store.FetchBundles(CurrencyType.Virtual.Key, ShopCategory.Gacha, new CallbackContainer<List<Bundle>>(offers =>
            store.PurchaseBundle(offers.Find(static offer => offer.BundleId == Envelope)!, new CallbackContainer<long>(_ => isTaken = true, null), 1), null));
        _bench.StepUntil(() => isTaken);

        _bench.Control("give mission 5008");
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Texts.Contains("DONE"));
        _bench.Pass(1);
        _bench.ClickText("DONE");
        Read("Jorvale is far.");
        Tap("place_OfficerInventory");
        _bench.Await(SectionID.OfficerInventory);
        IsLeftAlone();

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        IsLeftAlone();

        // Nor when what the step asks for waits to be collected: the lesson is about something else.
        _bench.Control("give upgrade 0");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        IsLeftAlone();
    }

    /// <summary>In the laboratory the player is free to choose a question.</summary>
    [Fact]
    public void ANewPlayerIsShownTheLaboratory()
    {
        GoInsideToLaboratory();
        Tap("module_ui_25");
        _bench.Await(SectionID.Research_LandingPage);
        _bench.Pass(1);
        Assert.False(TutorialManager.IsBlockingInput);

        // The way back is closed while a lesson points at the button of the project, which stays as it is.
        _bench.ClickText("Industry");
        _bench.StepUntil(() => _bench.Texts.Contains("Prefabrication"));
        _bench.Pass(1);
        _bench.ClickText("Prefabrication");
        Shown("research_begin");
        _bench.Press(Key.Escape);
        Hub.ResearchManager.ResearchContext.DirtyFlagsObservable.TriggerReactiveEvent();
        _bench.Pass(1);
        Tap("research_begin");
        _bench.StepUntil(static () => Hub.ResearchManager.GetResearchProject(1)!.GetActionJob(ActionType.Upgrade) != null);
    }

    /// <summary>The lesson points at the icon, but says that this is the laboratory.</summary>
    [Theory]
    [InlineData("house")]
    [InlineData("name")]
    [InlineData("level")]
    public void AllThatIsLitOfTheLaboratoryOpensIt(string pressed)
    {
        const int Laboratory = 25;
        GoInsideToLaboratory();
        Shown("module_ui_25");
        _bench.Pass(1);
        var lit = TutorialManager.Instance.TutorialTargetObject!.GetComponent<TutorialComponentBase>()!.GetBrightArea();
        // What is neither a sign nor a button.
        var houses = (from x in Enumerable.Range(1, 19) from y in Enumerable.Range(1, 19) select lit.Min + lit.Size * new Vector2(x, y) / 20)
            .Where(static point => EventSystem.Current!.Raycast(point) == null).ToLookup(HouseAt);
        Assert.True(houses[Laboratory].Count() > houses.Sum(static house => house.Count()) / 2, "Most of what is lit is something else.");
        _bench.Click(pressed switch
        {
            "house" => houses[Laboratory].First(),
            "name" => Middle(Scenes.FindAll<ModuleStatusIconWidget>().First(static sign => sign.Context?.ModuleID == Laboratory), "plate"),
            _ => Middle(Scenes.FindAll<StationFloatyDetailsWidget>().First(static sign => sign.Context?.ModuleID == Laboratory), "face")
        });
        _bench.Await(SectionID.Research_LandingPage);

        static int? HouseAt(Vector2 point) => Collider.CastAll(Camera.Main!.ScreenRay(point)) is [var nearest, ..] ? nearest.Collider.GetComponent<ModuleVisualData>()?.ModuleID : null;
        static Vector2 Middle(Widget sign, string button) => sign.SceneObject.GetComponentsInChildren<Button>().Single(part => part.SceneObject.Name == button).UiTransform!.ScreenRect.Center;
    }

    private void GoInsideToLaboratory()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("give mission 5007");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        for (var lines = 0; lines < 8; lines++)
        {
            _bench.Pass(2);
            if (_bench.Shows("DefaultDialogueViewController/skip") && PlayBench.TakesClicks(_bench.Find("DefaultDialogueViewController/skip")))
                _bench.Click("DefaultDialogueViewController/skip");
        }

        _bench.Click("screen/enter");
    }

    [Fact]
    public void WhoIsLedByTheHandHearsWhoHasWonTheClashOnceHeIsFree()
    {
        _bench.ArriveAtHome();
        // The very first steps have no news of events at all.
        _bench.Control("give level 2");
        _bench.Control("give mission 5003");
        _bench.Control("clash begin 900");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TournamentManager.Instance.IsServerClashEventActive(), 60);
        Read("One ship is a worry.");
        Read("Your ship scraped the dock");
        Shown("fleet_ui_0");
        Assert.True(TutorialManager.IsBlockingInput);
        _bench.Control("clash end 5");
        _bench.StepUntil(() => _bench.Asked("/rankings") > 0, 60);
        _bench.Pass(2);
        Tap("fleet_ui_0");
        Tap("fleet_repair");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith("has won the clash", StringComparison.Ordinal)));
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>The first level has enough to look at.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewPlayerHearsOfEventsOnceHeLooksForThemOrHasASecondLevel(bool looks)
    {
        _bench.BeginWith("mission 5003");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.False(HasEvents());
        if (looks)
        {
            _bench.Go(SectionID.Achievement_List_Buckets);
            _bench.StepUntil(() => _bench.Texts.Contains("Out There"), 60);
        }
        else
        {
            _bench.Control("give level 2");
        }

        _bench.StepUntil(HasEvents, 60);

        static bool HasEvents() => TournamentManager.Instance.HasTournaments([EventCategories.Standard]);
    }

    /// <summary>The answer was read to its end by then, and nobody led on.</summary>
    [Theory]
    [InlineData("a", "This way.", false)]
    [InlineData("b", "Good. I’ll be on the radio", true)]
    public void TheStoryGoesOnWhenTheServerTakesTheDecisionLate(string card, string answer, bool isFree)
    {
        HearTheFirstQuestion();
        _bench.Control("delay complete_objective 4");
        _bench.Click($"cards/{card}/foot/choose");
        Read(answer);
        if (isFree)
            Read("Operations first.");
        else
            Shown("home_menu");
    }

    /// <summary>Whoever knows it all is told nothing more.</summary>
    [Theory]
    [InlineData("a", "This way.", false)]
    [InlineData("b", "Good. I’ll be on the radio", true)]
    public void AfterTheFirstWordsThePlayerDecidesWhetherHeIsLed(string card, string answer, bool isFree)
    {
        HearTheFirstQuestion();
        _bench.Click($"cards/{card}/foot/choose");
        Read(answer);
        if (isFree)
        {
            _bench.StepUntil(TutorialManager.IsTutorialCompleted);
            // An interruption in this moment leaves the player all that can be pressed.
            _bench.Kill("MasterScene");
            _bench.ArriveAtHome();
            Assert.Equal<int>(HUDElementsMask.All, TutorialManager.OpenHud);
            Read("Operations first.");
            _bench.Pass(2);
            Assert.False(TutorialManager.IsBlockingInput);
        }
        else
        {
            // The player gets a name instead of a number, also after presses beside the button, and a look into the settings, which closes the menu.
            Shown("home_menu");
            _bench.Pass(1);
            var frame = ((RectTransform)_bench.Find("TutorialViewController/rect").Transform).ScreenRect;
            Assert.True(frame.Min is { X: > 0, Y: > 0 } && frame.Max.X < Screen.Width && frame.Max.Y < Screen.Height, $"{frame} isn't all on the screen.");
            for (var misses = 0; misses < 6; misses++)
            {
                _bench.Pass(1);
                _bench.Click("ways/missions");
            }

            Tap("home_menu");
            Shown("player_name");
            _bench.Click("settings");
            _bench.Await(SectionID.GameSettings);
            _bench.Pass(4);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Starbase_Exterior);
            Tap("home_menu");
            Tap("player_name");
            _bench.StepUntil(() => _bench.Shows("box/input"));
            _bench.Pass(1);
            _bench.Type("  ");
            _bench.Pass(0.2f);
            Assert.False(_bench.Find("box/confirm").GetComponent<SemaphoreButtonListener>()!.Interactable);

            // Whoever closes the question is asked again.
            _bench.Click("box/close");
            _bench.StepUntil(() => !_bench.Shows("box/input"));
            _bench.Pass(1);
            if (Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Collapsed)
                Tap("home_menu");
            Tap("player_name");
            _bench.StepUntil(() => _bench.Shows("box/input"));
            _bench.Pass(1);
            _bench.Type("Wren");
            _bench.Pass(0.2f);
            _bench.Press(Key.Enter);
            Read("Operations first.");
            Assert.Contains("Wren", _bench.Texts);
            Shown("home_inside");
        }
    }

    /// <summary>The menu has closed on the press that confirmed the name.</summary>
    [Fact]
    public void WhileANameIsOnItsWayTheLessonPointsAtNothing()
    {
        ConfirmAName("delay instance_accounts 3");
        _bench.Pass(0.5f);
        _bench.PassWithout(() => _bench.Shows("TutorialViewController/rect"), 2);
        Read("Operations first.");
    }

    [Fact]
    public void WhoseNameWasRefusedIsLedToItAgain()
    {
        _bench.Expect("Semaphore returned with error");
        ConfirmAName("refuse instance_accounts 1 account");
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Tap("home_menu");
        Shown("player_name");
    }

    private void ConfirmAName(string fault)
    {
        _bench.BeginWith("mission 5000");
        _bench.ArriveAtHome();
        Read("Good morning, commander.");
        Read("One question");
        _bench.StepUntil(() => _bench.Shows("cards/a/foot/choose") && PlayBench.TakesClicks(_bench.Find("cards/a/foot/choose")));
        _bench.Click("cards/a/foot/choose");
        Read("This way.");
        Tap("home_menu");
        Tap("player_name");
        _bench.StepUntil(() => _bench.Shows("box/input"));
        _bench.Pass(1);
        _bench.Type("Wren");
        _bench.Pass(0.2f);
        _bench.Control(fault);
        _bench.Click("box/confirm");
    }

    private void IsLeftAlone()
    {
        for (var second = 0; second < 10; second++)
        {
            Assert.False(_bench.Shows("talk/words") || TutorialManager.IsBlockingInput || Hub.TutorialManager!.TutorialTargetObject != null);
            _bench.Pass(1);
        }
    }

    private void LoseAndRepair()
    {
        _bench.ArriveAtHome();
        _bench.Control("give officer brock");
        _bench.Control("give mission 5014");
        _bench.Control("mission 5014");
        _bench.Control("give damage 0.5");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Read("Hello! Mail!");
        Read("But somebody has to go first!");
        Read("Everyone’s aboard the tug");
        Read("He’s limping, too.");
        Tap("fleet_ui_0");
        Tap("fleet_repair");
    }

    private void HearOfTheCrane()
    {
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Read("Branwick dock.");
        Read("It needs ore.");
        Read("He’s said more today");
    }

    private void HearTheFirstQuestion()
    {
        _bench.BeginWith("mission 5000");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Read("Good morning, commander.");
        Read("One question");
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith("Shall I show you", StringComparison.Ordinal));
        _bench.Pass(1);
    }

    private void Read(string line)
    {
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith(line, StringComparison.Ordinal), wanted: $"somebody says \"{line}\"");
        _bench.Pass(1);
        _bench.Click("DefaultDialogueViewController/skip");
    }

    private void Tap(string target)
    {
        Shown(target);
        _bench.Pass(1);
        _bench.Click(Hub.TutorialManager!.TutorialTargetObject!.GetComponent<TutorialComponentBase>()!.GetCenter());
    }

    private void Shown(string target) =>
        _bench.StepUntil(() => Hub.TutorialManager?.TutorialTargetObject is { } shown
        && shown.GetComponent<TutorialComponentBase>()!.TutorialId == target, wanted: $"{target} is shown");
}
