using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>The station as a player uses it: by taps on its modules and on their screens.</summary>
[Collection("one client")]
public sealed class ModuleTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static StarbaseService Station => OrvexApp.Service<StarbaseService>();

    /// <summary>
    /// From the shipyard to Operations and to the shipyard again: one step back leads out. What was looked at in an earlier run of the game lies
    /// on no way.
    /// </summary>
    [Fact]
    public void TheWayBackBetweenModulesHasNoLoops()
    {
        _bench.ArriveAtHome();
        foreach (var module in new[] { 3, ModuleIDConsts.OperationsModuleId })
        {
            _bench.Pass(1);
            ModuleDetailSectionDirector.RequestSectionChangeToModuleWithHistory(module);
            _bench.Await(SectionID.Starbase_ModuleDetails);
        }

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(ModuleIDConsts.ShipyardModuleId), false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        foreach (var (module, name) in new[] { (ModuleIDConsts.OperationsModuleId, "Operations"), (ModuleIDConsts.ShipyardModuleId, "Shipyard") })
        {
            _bench.Pass(1);
            ModuleDetailSectionDirector.RequestSectionChangeToModuleWithHistory(module);
            _bench.StepUntil(() => _bench.Shows("words/name") && _bench.TextOf("words/name") == name);
        }

        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>The page itself knows nothing of the hold.</summary>
    [Fact]
    public void WhatAModuleCostsLeadsToMoreOfIt()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        ModuleDetailSectionDirector.RequestSectionChangeToModuleWithHistory(ModuleIDConsts.OperationsModuleId);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Click("soft/chip");
        _bench.Pass(1);
        _bench.ClickText("GET MORE");
        _bench.Await(SectionID.InventoryList);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_ModuleDetails);
    }

    [Fact]
    public void EscapeLeadsOutOfTheStationBeforeItAsksWhetherToLeaveTheGame()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.False(MessageBox.IsMessageBoxVisible);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
    }

    /// <summary>Some rooms are there at once, others come a moment later.</summary>
    [Fact]
    public void WhoComesFromElsewhereFindsTheRoom()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Pass(4);
        _bench.Go(SectionID.Starbase_ModuleDetails, Laboratory);
        Assert.Contains(Laboratory, StarbaseManager.Instance.ModuleVisualDataLookup.Keys);
    }

    [Fact]
    public void RoomsForDifferentThingsHaveDifferentSigns()
    {
        _bench.ArriveAtHome();
        _bench.Control("give all");
        _bench.Pass(4);
        var signs = new[] { Laboratory, 1, 33, 69, 72, 73 }.Select(module =>
        {
            _bench.GoHome();
            _bench.Go(SectionID.Starbase_ModuleDetails, module);
            _bench.Pass(1);
            return _bench.Find("kind/building").GetComponent<Image>() is { } image ? image.OverrideSprite ?? image.Sprite : null;
        }).ToList();
        Assert.Equal(signs.Count, signs.Distinct().Count());
    }

    [Fact]
    public void WhatAModuleDoesIsNotSaidOfTheOneToWhichItLeads()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(1), false);
        _bench.StepUntil(() => _bench.Texts.Any(MakesIronvar));
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        _bench.Click("needs/rows/need");
        _bench.StepUntil(() => _bench.Shows("words/name") && _bench.TextOf("words/name") == "Operations");
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Texts, MakesIronvar);

        static bool MakesIronvar(string text) => text.EndsWith("Ironvar an hour", StringComparison.Ordinal);
    }

    [Fact]
    public void AMissingRequirementLeadsToItsModuleWhichRisesByOneRequest()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(ModuleIDConsts.ShipyardModuleId), false);
        _bench.StepUntil(() => _bench.Shows("needs/rows/need") && _bench.TextOf("words/name") == "Shipyard");
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        _bench.Click("needs/rows/need");
        _bench.StepUntil(() => _bench.Shows("words/name") && _bench.TextOf("words/name") == "Operations");
        _bench.Pass(2);
        _bench.ClickText("All levels");
        _bench.StepUntil(() => _bench.Shows("content/levels"));

        var upgrade = ((RectTransform)_bench.Find("orders/action").Transform).ScreenRect.Center;
        _bench.Click(upgrade);
        _bench.Click(upgrade);
        _bench.StepUntil(() => _bench.Shows("panel/upgrade/job"));
        Assert.Single(_bench.Requests, static request => request.Contains("/starbase/upgrade", StringComparison.Ordinal));

        // What ends the work at once lies under the hand that has begun it.
        _bench.Pass(1);
        _bench.Click(upgrade);
        _bench.StepUntil(static () => Station.GetCurrentLevel(ModuleIDConsts.OperationsModuleId) == 2);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.RewardScreen);

        // What it brought is taken, by Escape too, and the panel is still there to say what the next level lacks, on the same page.
        _bench.StepUntil(() => _bench.Shows("box/collect"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.StepUntil(() => _bench.Shows("missing/first/need") && _bench.Shows("content/levels"));
        Assert.False(_bench.Shows("box/answers"));

        // Whoever has something to say about another matter doesn't take the panel from under the hand, nor that of the next module.
        MissionManager.Instance.TriggerOrDelayDialogue(new SpokenWords().Report);
        _bench.Pass(3);
        Assert.Equal(SectionID.Starbase_ModuleDetails, Hub.SectionManager.CurrentSection);
        StarbaseSectionChanger.RequestSectionChangeToModule(ModuleIDConsts.ShipyardModuleId, false);
        _bench.StepUntil(() => _bench.Shows("words/name") && _bench.TextOf("words/name") == "Shipyard");
        _bench.Pass(4);
        Assert.Equal(SectionID.Starbase_ModuleDetails, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void TheFirstSignalTowerSaysWhatItOpensBeforeItIsBuilt()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 7", "resource 2 5000", "resource 3 5000" })
            _bench.Control($"give {gift}");
        _bench.Pass(3);
        StarbaseSectionChanger.RequestSectionChangeToModule(ModuleIDConsts.ArmadaBuilding, false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        _bench.Click("orders/action");
        _bench.StepUntil(() => _bench.Texts.Contains("Armadas of your own"));
        Assert.Null(Station.GetModuleData(ModuleIDConsts.ArmadaBuilding)!.Job);
        _bench.Pass(1);
        _bench.ClickText("YES");
        _bench.StepUntil(static () => Station.GetModuleData(ModuleIDConsts.ArmadaBuilding)!.Job != null);
    }

    [Fact]
    public void AModuleStandsInTheMiddleOfWhatItsPanelLeavesFree()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(ModuleIDConsts.ShipyardModuleId), false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        var model = Scenes.FindAll<ModuleVisualData>().First(static model => model.ModuleID == ModuleIDConsts.ShipyardModuleId);
        _bench.StepUntil(() => _bench.Shows("panel/upgrade") && Math.Abs(Camera.Main!.WorldToScreen(model.FocusBuildingAnchor).X - Free() / 2) < Free() / 8, 10);

        float Free() => ((RectTransform)_bench.Find("ModuleConstructionViewController/panel").Transform).ScreenRect.Min.X;
    }

    /// <summary>Otherwise one hull would lie within the other.</summary>
    [Fact]
    public void TheFramesInTheShipyardGiveWayToAShipThatIsOrdered()
    {
        const int Talon = 2;
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        var ship = Scenes.FindAll<ShipConstructionRenderer>().Single().Transform;
        var frames = ship.Parent!.Children.First(static part => part.SceneObject.Name == "frames").SceneObject;
        Assert.True(frames.ActiveInHierarchy);
        var plan = OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(Talon, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true)!;
        OrvexApp.Service<FleetService>().BuildShip(plan, new CallbackContainer<int>(static _ => { }, static _ => { }), instant: false);
        _bench.StepUntil(() => ship.Children.Count > 0);
        Assert.False(frames.ActiveInHierarchy);
    }

    [Fact]
    public void InAnUprightWindowAModuleStandsInTheMiddleAboveItsPanel()
    {
        Screen.SetSize(1080, 1920);
        try
        {
            _bench.ArriveAtHome();
            _bench.Pass(1);
            _bench.Go(SectionID.Starbase_ModuleDetails, Laboratory);
            _bench.StepUntil(() => _bench.Shows("panel/upgrade"));
            _bench.Pass(2);
            var place = Camera.Main!.WorldToScreen(StarbaseManager.Instance.ModuleVisualDataLookup[Laboratory].FocusBuildingAnchor);
            Assert.InRange(place.X, 0.4f * Screen.Width, 0.6f * Screen.Width);
            Assert.False(((RectTransform)_bench.Find("ModuleConstructionViewController/panel").Transform).ScreenRect.Contains(new Vector2(place.X, place.Y)));
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }
    }

    [Fact]
    public void TheCameraStaysWithAModuleThatRises()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Foundry), false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        var before = StarbaseManager.Instance.ModuleVisualDataLookup[Foundry];
        _bench.Control($"give module {Foundry} 2");
        _bench.StepUntil(() => StarbaseManager.Instance.ModuleVisualDataLookup[Foundry] is var now && now != before && now.ZoomCameraFrame!.FrameProviderInUse, 10);
    }

    [Fact]
    public void WhoLooksFromAfarSeesTheWholeCityAlsoWhenHeComesFromAModuleAtItsEdge()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(3);
        var before = Camera.Main!.WorldToScreen(Vector3.Zero).Y;
        StarbaseManager.Instance.FocusPanCameraOnModule(Station.GetModuleData(33)!);
        _bench.Pass(1);
        Assert.Equal(before, Camera.Main!.WorldToScreen(Vector3.Zero).Y, Screen.Height * 0.02f);
    }

    [Fact]
    public void AMissionThatLeadsThePlayerHearsWhenAModuleIsOpenAndClosed()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var heard = new List<string>();
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.STARBASE_MODULE_DETAILS_VIEW_DID_SHOW, (_, _) => heard.Add("open"));
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.STARBASE_MODULE_DETAILS_VIEW_DID_HIDE, (_, _) => heard.Add("closed"));
        TutorialManager.IsActive = true;
        try
        {
            StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(ModuleIDConsts.ShipyardModuleId), false);
            _bench.StepUntil(() => heard.SequenceEqual(["open"]));
            _bench.Await(SectionID.Starbase_ModuleDetails);
            _bench.LeaveFor(SectionID.Starbase_Exterior);
            _bench.StepUntil(() => heard.SequenceEqual(["open", "closed"]));
        }
        finally
        {
            TutorialManager.IsActive = false;
        }
    }

    /// <summary>Also for a player who builds for less, and faster from now on.</summary>
    [Fact]
    public void TheListOfAllLevelsSaysWhatEachTakesAndOpens()
    {
        const long FasterBuilding = 1, Place = 1101;
        const int LeanFraming = 4;
        _bench.ArriveAtHome();
        _bench.Control($"give research {LeanFraming} 5");
        _bench.Control($"give boost {FasterBuilding} 1");
        _bench.Pass(2);
        StarbaseManager.Instance.ModuleClicked(Operations, false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        _bench.ClickText("All levels");
        _bench.StepUntil(() => _bench.Shows("content/levels"));
        Assert.True(Operations.GetActionCost(ActionType.Upgrade)![0].Cost.Amount < Operations.NextLevelData!.Resources[0].Value);
        Assert.Contains(Order(), _bench.TextOf("content/levels").Split("\n\n")[Operations.CurrentLevel]);
        Assert.Contains("Opens ", _bench.TextOf("content/levels"));
        Assert.DoesNotMatch(" 0 (h|min|s) ", _bench.TextOf("content/levels"));
        // It stands from the start.
        Assert.DoesNotContain("Hangar", _bench.TextOf("content/levels"));

        var before = Operations.UpgradeDuration;
        OrvexApp.Service<ConsumableService>().RequestActivateConsumableInSlot(FasterBuilding, Place, new(static _ => { }, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => Operations.UpgradeDuration < before);
        _bench.Pass(1);
        Assert.Contains(Order(), _bench.TextOf("content/levels").Split("\n\n")[Operations.CurrentLevel]);
        // What the levels bring is still there, below its name and beside its level.
        Assert.Equal("Power", _bench.TextOf("heads/b"));
        var (levels, powers) = (_bench.Find("content/levels").GetComponent<Label>()!, _bench.Find("numbers/b").GetComponent<Label>()!);
        Assert.Equal(HeightOf(levels, "15\n"), HeightOf(powers, "300\n"), 0.5f);
        // They end where the list does.
        Assert.Equal(levels.UiTransform!.ScreenRect.Max.X, powers.UiTransform!.ScreenRect.Max.X, 0.5f);
        // What marks the player's level lies on that alone.
        Assert.InRange(((RectTransform)_bench.Find("levels/here").Transform).Size.Y, 30, levels.UiTransform.Size.Y / 10);

        // As the button has them.
        static float HeightOf(Label label, string line) => label.Layout.Lines.ToArray().Single(one => label.Layout.Text[one.Start..one.End] == line).Baseline;
        string Order() => $"{LocaleUtilities.LocalizeTimeBriefly(Operations.UpgradeDuration * 1000L)}  ·  {Operations.GetActionCost(ActionType.Upgrade)![0].Cost.Amount:N0} Ironvar";
    }

    [Fact]
    public void TheSignOfTheSimulatorLeadsToTheDuels()
    {
        _bench.BeginWith($"module {ModuleIDConsts.MinigamesBuildingId} 1");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(1);
        _bench.ClickText("Simulator");
        _bench.Await(SectionID.MinigameStages);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(20)]
    public void TheListOfAllLevelsBeginsAtThePlayers(int level)
    {
        _bench.BeginWith($"module {ModuleIDConsts.OperationsModuleId} {level}");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        StarbaseManager.Instance.ModuleClicked(Operations, false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        _bench.ClickText("All levels");
        _bench.StepUntil(() => _bench.Shows("content/levels"));
        _bench.Pass(1);

        var levels = _bench.Find("content/levels").GetComponent<Label>()!;
        var view = ((RectTransform)_bench.Find("list/view").Transform).ScreenRect;
        var top = HeightOf(levels.Layout.Bars[0].Area.Top);
        // The frame around that level has room above it. The highest level ends the list.
        Assert.InRange(level < Operations.MaxLevel ? view.Max.Y - top : top - view.Min.Y, -1, level < Operations.MaxLevel ? 9 : 40);
        Assert.DoesNotContain(levels.Layout.Lines.ToArray(), line => IsCut(line, view.Max.Y) || IsCut(line, view.Min.Y));

        float HeightOf(float line) => Vector2.Transform(new Vector2(0, line), levels.LayoutToScreen).Y;
        bool IsCut(TextLine line, float edge) => line.Area.Width > 0 && HeightOf(line.Area.Bottom) < edge - 1 && edge + 1 < HeightOf(line.Area.Top);
    }

    [Fact]
    public void AnUpgradeGoesOnWhileTheGameIsClosed()
    {
        _bench.ArriveAtHome();
        foreach (var module in new[] { 0, 1, 5, 15, 17 })
            _bench.Control($"give module {module} 3");
        _bench.Control($"give upgrade {ModuleIDConsts.OperationsModuleId}");
        _bench.StepUntil(static () => Operations.Job != null);
        var due = Operations.Job!.DueTime;

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Operations.Job != null);
        Assert.Equal(due, Operations.Job!.DueTime);
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.RoomsReady));

        // From outside one sees that something waits inside, until it has been collected: the upgrade, and full stores.
        _bench.Control("clock 86400");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.RoomsReady) == 2);
        Assert.Equal("2", _bench.TextOf("enter/ready/words"));
    }

    /// <summary>Full stores make nothing more.</summary>
    [Fact]
    public void AfterANightOneSeesFromOutsideThatTheStoresAreFull()
    {
        _bench.ArriveAtHome();
        Assert.Equal(0, Hub.PipManager.GetPipCount(PipType.RoomsReady));
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Hub.PipManager.GetPipCount(PipType.RoomsReady) == 1, 5);
    }

    [Fact]
    public void ADefeatedStationBurnsForAWhileAndOnlyOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Pass(1);
        // Raiders may lose, too: then others come.
        for (var seconds = 0; Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false).Count == 0; seconds++)
        {
            Assert.True(seconds < 3000, "No raid was won.");
            if (seconds % 300 == 0)
                _bench.Control("raid station");
            _bench.Pass(1);
        }
        _bench.StepUntil(IsBurning, 5);
        // Other work doesn't kindle it anew.
        _bench.Pass(8);
        _bench.Control("give upgrade 0");
        _bench.StepUntil(static () => !IsBurning(), 10);

        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(3);
        Assert.False(IsBurning());
    }

    /// <summary>Neither another module's signs nor the fleets, also in an upright window.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1080, 1920)]
    public void NothingCoversTheNameOfAModule(int width, int height)
    {
        Screen.SetSize(width, height);
        try
        {
            _bench.BeginWith("all");
            _bench.ArriveAtHome();
            _bench.Control("clock 7200");
            _bench.Go(SectionID.Starbase_Interior);
            _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.CanHarvest);
            _bench.Pass(3);
            var plates = Scenes.FindAll<ModuleStatusIconWidget>(includeInactive: false)
                .Select(static sign => (sign.Context!.ConfigData.Name, Plate: sign.SceneObject.GetComponentsInChildren<Button>().Single(static button => button.SceneObject.Name == "plate"))).ToList();
            Assert.True(plates.Count > 15);
            Assert.Empty(plates.Where(static sign => !IsFree(sign.Plate)).Select(static sign => sign.Name));
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        static bool IsFree(Button plate)
        {
            var area = plate.UiTransform!.ScreenRect;
            return new[] { 0.1f, 0.5f, 0.9f }.All(share => EventSystem.Current!.Raycast(new Vector2(area.Min.X + area.Size.X * share, area.Center.Y))?.Target == plate.SceneObject);
        }
    }

    /// <summary>Behind no other house, no sign of another module, and nothing of the HUD.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 720)]
    [InlineData(1080, 1920)]
    public void WhoeverGoesInsideSeesEachHouse(int width, int height)
    {
        Screen.SetSize(width, height);
        try
        {
            _bench.BeginWith("all");
            _bench.ArriveAtHome();
            _bench.Go(SectionID.Starbase_Interior);
            _bench.Pass(3);
            var houses = StarbaseManager.Instance.InteriorModules;
            Assert.True(houses.Count > 15);
            Assert.Empty(houses.Where(static house => !new[] { -0.25f, 0, 0.25f }.All(side => IsSeen(house, side))).Select(static house => house.ConfigData!.Name));
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        // At half its height, so far from its middle in shares of its width.
        static bool IsSeen(ModuleVisualData house, float side)
        {
            var (body, camera) = (house.GetComponent<BoxCollider>()!, Camera.Main!);
            var place = camera.WorldToScreen(house.Transform.Point(body.Center + new Vector3(body.Size.X * side, 0, 0)));
            var point = new Vector2(place.X, place.Y);
            var cover = EventSystem.Current!.Raycast(point)?.Target;
            return (cover is null || ModuleOf(cover) == house.ModuleID) && Collider.CastAll(camera.ScreenRay(point))[0].Collider == body;
        }

        static int? ModuleOf(SceneObject sign) => sign.GetComponentInParent<Widget>() switch
        {
            ModuleStatusIconWidget name => name.Context?.ModuleID,
            StationFloatyDetailsWidget level => level.Context?.ModuleID,
            ModuleIconWidget icon => icon.Context?.ModuleData.ModuleID,
            _ => null
        };
    }

    /// <summary>However far: the name goes along, so it is still under the pointer when that lets go.</summary>
    [Theory]
    [InlineData(160, 60)]
    [InlineData(40, 10)]
    public void ADragThatBeginsOnANameMovesTheView(int right, int down)
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(2);
        var sign = Scenes.FindAll<ModuleStatusIconWidget>().First(static sign => sign.Context?.ModuleID == 5);
        var plate = (RectTransform)sign.SceneObject.GetComponentsInChildren<Button>().Single(static button => button.SceneObject.Name == "plate").Transform;
        var (from, camera) = (plate.ScreenRect.Center, Camera.Main!.Transform.Position);
        _bench.Drag(from, from + new Vector2(right, down), frames: 20);
        _bench.Pass(1);
        Assert.True(Vector3.Distance(camera, Camera.Main!.Transform.Position) > 1, "The view stands still.");
        Assert.Equal(SectionID.Starbase_Interior, Hub.SectionManager.CurrentSection);
    }

    [Theory]
    [InlineData("sign/plate")]
    [InlineData("ModuleIcon/body/face")]
    public void TheWheelZoomsTheStationAlsoOverWhatFloatsThere(string sign)
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(2);
        var floating = Scenes.FindAll<Button>().First(button => Elements.PathOf(button.SceneObject).EndsWith(sign, StringComparison.Ordinal) && PlayBench.TakesClicks(button.SceneObject));
        InputQueue.Push(InputEvent.MouseMove(((RectTransform)floating.Transform).ScreenRect.Center));
        _bench.Step();
        var camera = Camera.Main!.Transform.Position;
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, 2)));
        _bench.Pass(1);
        Assert.True(Vector3.Distance(camera, Camera.Main!.Transform.Position) > 50, "The view stands still.");
    }

    /// <summary>From the ground alone one sees where building can begin, and the scaffolding stands on that.</summary>
    [Fact]
    public void WhereBuildingCanBeginTheGroundIsPrepared()
    {
        const int Kiln = 2;
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(2);
        var before = GroundOf(Kiln);
        _bench.Control($"give module {ModuleIDConsts.OperationsModuleId} 3");
        _bench.StepUntil(() => GroundOf(Kiln) != before);
        _bench.Pass(1);
        var grounds = StarbaseManager.Instance.InteriorModules.Where(static place => place.ModuleData.CurrentLevel == 0)
            .ToLookup(static place => place.ModuleData.CurrentStatus == BuildStatus.ReadyToBuild, static place => GroundOf(place.ModuleID));
        Assert.True(grounds[true].Count() > 1 && grounds[false].Count() > 1);
        Assert.Empty(grounds[true].Intersect(grounds[false]));

        var prepared = GroundOf(Kiln);
        _bench.Control($"give upgrade {Kiln}");
        _bench.StepUntil(static () => Station.GetModuleData(Kiln)!.Job != null);
        _bench.Pass(1);
        Assert.Equal(prepared, GroundOf(Kiln));

        static string GroundOf(int module) => StarbaseManager.Instance.ModuleVisualDataLookup[module].SceneObject.Name;
    }

    /// <summary>Also where nothing can be built yet: there one reads what is missing.</summary>
    [Theory]
    [InlineData(5, "Warehouse")]
    [InlineData(2, "Crovanite Kiln")]
    public void ANameInsideTheStationLeadsToItsOwnModule(int module, string name)
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(2);
        var sign = Scenes.FindAll<ModuleStatusIconWidget>().First(sign => sign.Context?.ModuleID == module);
        _bench.Click(sign.SceneObject.GetComponentsInChildren<Button>().Single(static button => button.SceneObject.Name == "plate").SceneObject);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.StepUntil(() => _bench.TextOf("words/name") == name, 5);
    }

    [Fact]
    public void WhatAModuleMadeIsCollectedByOneTapAndShown()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 7200");
        _bench.Click("enter");
        _bench.StepUntil(() => _bench.Shows("follower/news") && Station.GetModuleData(Foundry)!.CanHarvest);

        // It counts anew with each buff, and goes on waiting to be collected.
        _bench.Control("give research 1 1");
        for (var seconds = 0; seconds < 5; seconds++)
        {
            _bench.Pass(1);
            Assert.True(Station.GetModuleData(Foundry)!.CanHarvest);
        }

        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Foundry), false);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith('+')));
        Assert.Single(_bench.Requests, static request => request.Contains("/starbase/harvest", StringComparison.Ordinal));
        _bench.Pass(10);
        Assert.False(Station.GetModuleData(Foundry)!.CanHarvest);
    }

    /// <summary>The icon, the name and the building lead to the module's page where there is nothing to do.</summary>
    [Theory]
    [InlineData(typeof(ModuleIconWidget))]
    [InlineData(typeof(StationFloatyDetailsWidget))]
    [InlineData(typeof(ModuleVisualData))]
    public void ADoubleClickCollectsAndOpensNothing(Type target)
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 7200");
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.CanHarvest);
        StarbaseManager.Instance.FocusPanCameraOnModule(Station.GetModuleData(Foundry)!);
        _bench.Pass(2);
        _bench.ClickTwice(PlaceOf(target));
        _bench.Pass(2);
        Assert.Equal((1, SectionID.Starbase_Interior, false), (_bench.Asked("starbase/harvest"), Hub.SectionManager.CurrentSection, MessageBox.IsMessageBoxVisible));
    }

    private static Vector2 PlaceOf(Type part)
    {
        if (part == typeof(ModuleVisualData))
        {
            var middle = Camera.Main!.WorldToScreen(Scenes.FindAll<ModuleVisualData>().First(static model => model.ModuleID == Foundry).FocusBuildingAnchor);
            return new Vector2(middle.X, middle.Y);
        }

        Widget sign = part == typeof(ModuleIconWidget)
            ? Scenes.FindAll<ModuleIconWidget>().First(static icon => icon.Context?.ModuleData.ModuleID == Foundry)
            : Scenes.FindAll<StationFloatyDetailsWidget>().First(static name => name.Context?.ModuleID == Foundry);
        return ((RectTransform)sign.GetComponentInChildren<SemaphoreButtonListener>()!.Transform).ScreenRect.Center;
    }

    [Fact]
    public void AnUpgradeWhoseAnswerIsLostIsPaidOnceAndTheNextTapWorks()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        StarbaseManager.Instance.ModuleClicked(Operations, false);
        _bench.StepUntil(() => _bench.Shows("orders/action") && _bench.TextOf("words/name") == "Operations");
        _bench.Pass(2);
        var price = Operations.GetActionCost(ActionType.Upgrade)!.Single();
        var (cost, owned) = (price.Cost.Amount, price.Owned!.Amount);

        _bench.Control("lose starbase/upgrade");
        _bench.Click("orders/action");
        _bench.Pass(1);
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.Shows("panel/upgrade/job"));
        Assert.Equal((owned - cost, SectionID.Starbase_ModuleDetails), (price.Owned.Amount, Hub.SectionManager.CurrentSection));

        _bench.Pass(1);
        _bench.Click("orders/instant");
        _bench.StepUntil(static () => Operations.CurrentLevel == 2);
        _bench.AssertAgreed();
    }

    [Fact]
    public void ANewLevelThatIsBoughtAtOnceIsAskedForFirst()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 5", $"module {Foundry} 4", "resource 1 200", "resource 2 1000000", "resource 3 1000000" })
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var purse = ShopPlay.Owned(1);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Foundry), false);
        _bench.StepUntil(() => _bench.Shows("orders/instant"));
        _bench.Pass(2);
        _bench.Click("orders/instant");
        _bench.AgreeToSpend();
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.CurrentLevel == 5);
        Assert.InRange(purse - ShopPlay.Owned(1), 1, 199);
    }

    /// <summary>The button that has asked the alliance offers to hurry the work from then on.</summary>
    [Fact]
    public void ADoubleClickThatAsksForHelpOpensNothing()
    {
        _bench.ArriveAtHome();
        foreach (var command in new[] { "give module 0 12", $"give module {Foundry} 7", "give resource 2 1000000", "give resource 3 1000000", "give resource 4 1000000", "alliance join AMBER" })
            _bench.Control(command);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control($"give upgrade {Foundry}");
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.GetActionStatus(ActionType.Upgrade) == ActionStatus.InProgress_AskForHelp);
        _bench.Go(SectionID.Starbase_ModuleDetails, Foundry);
        _bench.StepUntil(() => _bench.Shows("orders/instant") && _bench.Texts.Contains("GET HELP"));
        _bench.Pass(1);
        _bench.ClickTwice("orders/instant");
        _bench.Pass(1);
        Assert.Equal((1, false), (_bench.Asked("alliance/request_job_help"), _bench.Texts.Contains("Speed it up")));

        // A word that goes by itself keeps nobody on the page.
        Assert.Contains("All members see your request now. Each can help once.", _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !SectionID.Starbase_ModuleDetails.IsCurrent, 1);
    }

    /// <summary>The first of two clicks opens the price, and nobody has read it by the second.</summary>
    [Fact]
    public void ADoubleClickOnASignPaysNothing()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 5", $"module {Foundry} 4", "resource 1 1000", "resource 2 1000000", "resource 3 1000000" })
            _bench.Control("give " + gift);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        StarbaseManager.Instance.RequestAction(Station.GetModuleData(Foundry)!, ActionType.Upgrade, 0, ActionBehaviour.Default, null);
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.Job != null);
        _bench.Go(SectionID.Starbase_Interior);
        var (purse, sign) = (ShopPlay.Owned(1), Scenes.FindAll<ModuleStatusIconWidget>().Find(static sign => sign.Context?.ModuleID == Foundry)!.SceneObject.Find("hurry")!);
        InputQueue.Push(InputEvent.MouseMove(((RectTransform)sign.Transform).ScreenRect.Center));
        _bench.Scroll(4);
        _bench.StepUntil(() => PlayBench.TakesClicks(sign));
        _bench.Pass(1);
        var place = ((RectTransform)sign.Transform).ScreenRect.Center;
        _bench.Click(place);
        _bench.Click(place);
        _bench.Pass(1);
        Assert.Equal((purse, SectionID.Starbase_Interior), (ShopPlay.Owned(1), Hub.SectionManager.CurrentSection));
        _bench.Click(sign);
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.CurrentLevel == 5);
        Assert.True(ShopPlay.Owned(1) < purse);
    }

    [Fact]
    public void NobodyPaysForANewBuildingThatIsSoonFinishedForNothing()
    {
        const int SecondDock = 18;
        _bench.ArriveAtHome();
        _bench.Control("give module 0 3");
        _bench.StepUntil(() => _bench.Shows("collect"));
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(2);
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(SecondDock), false);
        _bench.StepUntil(() => _bench.Shows("orders/action") && _bench.TextOf("words/name") == "Drydock B");
        _bench.Pass(2);
        Assert.False(_bench.Shows("orders/instant"));
    }

    [Fact]
    public void AnOpenPanelTurnsToTheNextLevelAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        StarbaseManager.Instance.ModuleClicked(Operations, false);
        _bench.StepUntil(() => _bench.Shows("orders/action") && _bench.TextOf("words/name") == "Operations");
        _bench.Pass(2);
        // Nobody pays for what can be finished for nothing.
        Assert.False(_bench.Shows("orders/instant"));
        _bench.Click("orders/action");
        _bench.StepUntil(() => _bench.Shows("panel/upgrade/job"));
        _bench.Pass(1);
        _bench.Click("orders/instant");
        _bench.StepUntil(static () => Operations.CurrentLevel == 2);

        var needs = Operations.GetRequirements(ActionType.Upgrade)!;
        Assert.Contains($"{needs.Count(static need => need.IsMet)} / {needs.Count}", _bench.Texts);
        Assert.Contains($"{Operations.NextLevelData!.MilitaryMight}", _bench.Texts);
    }

    /// <summary>What it brings comes a moment later, or at the next press, and shows it once more.</summary>
    [Fact]
    public void WhoeverWatchesAModuleSeesItRise()
    {
        _bench.ArriveAtHome();
        StarbaseSectionChanger.RequestSectionChangeToModule(ModuleIDConsts.OperationsModuleId, false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(1);
        foreach (var (level, seconds) in new[] { (2, 1.5f), (3, 0.3f) })
        {
            _bench.Control($"give module 0 {level}");
            _bench.StepUntil(() => Operations.CurrentLevel == level);
            _bench.PassWithout(static () => Hub.SectionManager.CurrentSection == SectionID.RewardScreen, seconds);
            if (level == 3)
                _bench.Click(new Vector2(Screen.Width / 2f, 4));
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.RewardScreen, 1);
            _bench.Pass(1);
            Assert.True(_bench.Shows("prizes/source/picture"));
            _bench.Click("collect");
            _bench.Await(SectionID.Starbase_ModuleDetails);
        }
    }

    /// <summary>The player reads for long, so that the cloud has a copy from meanwhile, or something else comes up right after it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatALevelHasBroughtIsNotShownAgainAtTheNextStart(bool isMoreToSee)
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 0 2");
        _bench.Await(SectionID.RewardScreen);
        if (isMoreToSee)
            _bench.Control("give module 23 1");
        _bench.Pass(isMoreToSee ? 3 : 40);
        _bench.Click("collect");
        if (isMoreToSee)
        {
            _bench.Await(SectionID.SlideShowDialog);
            _bench.Pass(1);

            // One page needs no number.
            Assert.False(_bench.Shows("box/number"));
            _bench.Click("box/close");
        }

        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.Starbase_Exterior, IsSectionChangeInProgress: false }, 60);
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection == SectionID.RewardScreen, 5);
    }

    /// <summary>The station sleeps meanwhile, and the game is ended there.</summary>
    [Fact]
    public void WhatALevelHasBroughtThatWasCollectedOnTheMapIsShownAtTheNextStart()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Control("give module 0 2");
        _bench.StepUntil(static () => Operations.CurrentLevel == 2);
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Texts.Contains("Level 2 reached"));
    }

    /// <summary>The second comes while the first is being shown.</summary>
    [Fact]
    public void EachOfTwoLevelsShowsWhatItBrings()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Control("give module 0 2");
        _bench.StepUntil(static () => Operations.CurrentLevel == 2);
        _bench.Control("give module 0 3");
        _bench.StepUntil(static () => Operations.CurrentLevel == 3);
        foreach (var level in new[] { 2, 3 })
        {
            _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.RewardScreen && _bench.Texts.Contains($"Level {level} reached"));
            _bench.Pass(1);
            _bench.Click("collect");
        }

        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void WhatCouldNotBeCollectedStillWaits()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 7200");
        _bench.Click("enter");
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.CanHarvest && HasIcon());
        _bench.Pass(2);
        _bench.ExpectAnyErrors();
        _bench.Control("refuse starbase/harvest 7 starbase");
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Foundry), false);
        _bench.StepUntil(static () => !HasIcon());
        _bench.StepUntil(HasIcon);
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith('+'));

        // Until the server has answered, the module itself still says that it is full.
        _bench.Control("heal");
        _bench.Control("delay starbase/harvest 5");
        StarbaseManager.Instance.ModuleClicked(Station.GetModuleData(Foundry), false);
        _bench.StepUntil(static () => !HasIcon());
        Station.GetModuleData(Foundry)!.DirtyFlagsObservable.SetFlag(ModuleData.DirtyFlagsConsts.HarvestStatus);
        _bench.Pass(1);
        Assert.False(HasIcon());
    }

    /// <summary>No sign was made for a store that was full at the first look.</summary>
    [Fact]
    public void AStoreThatHasRoomAgainCallsToCollect()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 7200");
        _bench.Control("give resource 2 10000");
        _bench.Control("give damage 0.5");
        _bench.StepUntil(static () => Station.GetModuleData(Foundry)!.WarehouseFull && Fleet.IsDamaged);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(2);
        Assert.False(HasIcon());
        FleetsManager.Instance.RequestAction(Fleet, ActionType.Repair, 0, ActionBehaviour.Default, null);
        _bench.StepUntil(HasIcon, 5);
    }

    [Fact]
    public void ADrydocksPageFollowsItsShip()
    {
        const int Drydock = 17;
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_ModuleDetails, Drydock);
        Offers("FIT OUT THE FLEET");
        _bench.Control("send 1002");
        Offers("SHOW THE FLEET");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);

        // She comes home while the player is elsewhere, and is damaged there.
        _bench.Go(SectionID.Starbase_Exterior);
        DeploymentManager.Instance.RecallFleet(Fleet.ID, false, new CallbackContainer<int>(static _ => { }, static error => Assert.Fail($"{error}")));
        _bench.StepUntil(static () => !Fleet.IsDeployed, 200);
        _bench.Go(SectionID.Starbase_ModuleDetails, Drydock);
        Offers("FIT OUT THE FLEET");
        _bench.Control("give damage 0.5");
        Offers("REPAIR");

        void Offers(string order) => _bench.StepUntil(() => _bench.Shows("order/go") && _bench.TextOf("order/go") == order);
    }

    /// <summary>What it makes is known a moment after its level.</summary>
    [Fact]
    public void AMineThatIsBuiltOnItsPageSaysWhatItMakes()
    {
        const int Kiln = 2;
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Starbase_ModuleDetails, Foundry);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith(" Ironvar an hour", StringComparison.Ordinal)));
        StarbaseSectionChanger.RequestSectionChangeToModule(Kiln, false);
        _bench.StepUntil(() => _bench.TextOf("words/name") == "Crovanite Kiln");
        _bench.Pass(1);
        _bench.Control($"give module {Kiln} 1");
        _bench.StepUntil(() => _bench.Texts.Contains("Makes 450 Crovanite an hour"));

        // The row of its level goes on saying 450.
        _bench.Control("give research 2 1");
        _bench.StepUntil(() => _bench.Texts.Contains("With bonuses: 468 an hour"));
    }

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    private static bool HasIcon() => Scenes.FindAll<ModuleIconWidget>().FirstOrDefault(static icon => icon.Context?.ModuleData.ModuleID == Foundry)
        ?.GetComponentInChildren<VisibilityController>() is { IsShownOrShowing: true };

    private const int Foundry = 1;
    private const int Laboratory = 25;

    private static bool IsBurning() => Scenes.FindAll<FailingLights>(includeInactive: false).Any();

    private static ModuleData Operations => Station.GetModuleData(ModuleIDConsts.OperationsModuleId)!;
}
