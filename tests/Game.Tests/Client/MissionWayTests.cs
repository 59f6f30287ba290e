using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Officers;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using DeployedFleetType = Vantro.OrvexServer.Models.DeployedFleetType;

namespace Orvex.Game.Tests.Client;

/// <summary>The button of a mission leads to where its step is done.</summary>
[Collection("one client")]
public sealed class MissionWayTests : IDisposable
{
    private const int Brock = 5005, Raider = 5002, SecondShip = 5003, Ore = 5004, Prey = 5006, Ring = 5309, Feast = 5306, BiggerThanYou = 5014;
    private const long Dingley = 1117;
    private const string Go = "notice/order/lead";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Stars that nobody has seen yet are shown from outside.</summary>
    [Fact]
    public void GoLeadsToWhereAStepIsDone()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        (string Step, int Mission, int StepsBefore, string Place)[] table =
        [
            ("reach", 5302, 0, "Navigation_Galaxy 1101 level 1 of -1"),
            ("visit", 5309, 0, "Navigation_Galaxy 1102 level 1 of -1"),
            ("raise", 5101, 0, "Starbase_ModuleDetails"),
            ("hunt", 5305, 0, "Navigation_Galaxy 1005 level 3 of -1"),
            ("beat, elsewhere", 9048, 0, "Navigation_Galaxy 1199 level 6 of 1"),
            ("fight", 9201, 0, "Navigation_Galaxy 1190 level 4 of 1"),
            ("dock", 5301, 0, "Navigation_System 1001"),
            ("mine", 5004, 0, "Navigation_System 1001"),
            ("seat", 5014, 1, "Officer_Assignment"),
            ("build", 5003, 2, "ShipConstruction_HullSelection"),
            ("seat, with all ships damaged", 5014, 1, "ShipManagement_Details"),
            ("duel", 5005, 2, "MinigameStages"),
            ("improve", 9174, 0, "ShipManagement_Details"),
            ("own", 5101, 1, "ShipConstruction_HullSelection"),
            ("recruit", 5308, 0, "OfficerShowcase"),
            ("train", 5303, 0, "OfficerInventory"),
            ("store", 9204, 0, "Missions_AcceptedList, which tells where it comes from"),
            ("settle", 5307, 0, "Navigation_Galaxy 1001 level 1 of -1"),
            ("beat, at home", 5002, 0, "Navigation_System 1001"),
            ("return, with nobody out", 5002, 1, "Navigation_System 1001"),
        ];
        var found = new List<string>();
        foreach (var (step, mission, before, _) in table)
        {
            _bench.Control($"give mission {mission}");
            for (var i = 0; i < before; i++)
            {
                _bench.Control($"mission {mission}");
            }

            Open(mission);
            _bench.Click("ways/action/go");
            _bench.Pass(3);
            found.Add($"{step}: {Place()}");
            if (_bench.Shows("NonConvertibleResourceViewController/dim"))
            {
                _bench.Press(Key.Escape);
                _bench.Pass(1);
            }
        }

        Assert.Equal(table.Select(static line => $"{line.Step}: {line.Place}"), found);
    }

    /// <summary>A faction leaves those in peace who live with it.</summary>
    [Fact]
    public void WhoLivesWithAFactionIsLedElsewhereToFightIt()
    {
        const long Orangery = 1192;
        _bench.ArriveAtHome();
        _bench.ActElsewhere(player => _bench.Server.Get<Starbases>().Move(player, Orangery));
        _bench.StepUntil(static () => GameWorldManager.Instance.GetHomeGalaxyNode().ID == Orangery);
        MissionManager.ConsoleDialoguesEnabled = false;
        Open(9201, isNew: true);
        _bench.Click("ways/action/go");
        _bench.Pass(3);
        Assert.Equal("Navigation_Galaxy 1194 level 5 of 1", Place());
    }

    /// <summary>Others have something to say meanwhile, and were the first in the list.</summary>
    [Fact]
    public void WhatThePlayerHasAskedTheWayToStaysHisGoal()
    {
        Follow(Brock);
        Open(Ring, isNew: true);
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Click("ways/action/go");
        _bench.Control($"give mission {Prey}");
        for (var second = 0; second < 20; second++)
        {
            _bench.Pass(1);
            Assert.False(DialogueSystem.IsDialogueActive());
        }

        Assert.Equal(1102, Chosen?.ID);
        _bench.Press(Key.Escape);
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 10);
        Listen();
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Noticed == Ring);

        // Also after a new start.
        _bench.Restart("MasterScene");
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.ArriveAtHome();
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Noticed == Ring);
        MissionManager.ConsoleDialoguesEnabled = true;

        // Also its next steps, each of which is answered at once, and its pay.
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.IdleInSpace, 60);
        _bench.Control($"mission {Ring}");
        Listen();
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Noticed == Ring && _bench.TextOf(Go) == "RECALL");
        _bench.Control($"mission {Ring}");
        Listen();
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Noticed == Ring && _bench.TextOf(Go) == "COLLECT");
        _bench.Click(Go);
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Noticed == Brock);
    }

    /// <summary>Else they would learn only from the report that the loot was left behind.</summary>
    [Fact]
    public void WhoIsLedToAFightReadsThatHisHoldIsFull()
    {
        Follow(Raider);
        _bench.Frame = 0.2f;
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.IdleInSpace, 600);
        var room = (long)Fleets.First().GetStat(StatType.CurrentCargo).MaxValue;
        var fleets = _bench.Server.Get<DeployedFleets>();
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var fleet = fleets.Find(Fleets.First().ID)!;
            fleet.Cargo[2] = room - 2;
            fleets.Save(fleet);
        });
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.Navigation_System);
        Follow(Raider);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        _bench.StepUntil(() => _bench.Texts.Contains("The hold is full. Call the fleet home to empty it."));
    }

    [Fact]
    public void WhatAMissionWantedBuiltIsAcceptedByItsButton()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control("give mission 5101");
        _bench.StepUntil(() => _bench.Shows(Go) && _bench.TextOf(Go) == "GO");
        _bench.Control("give upgrade 0");
        _bench.StepUntil(() => _bench.TextOf(Go) == "DONE");
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.StepUntil(() => OrvexApp.Service<StarbaseService>().GetCurrentLevel(0) == 2 && _bench.TextOf(Go) == "GO");
    }

    /// <summary>Whoever built again would order another one.</summary>
    [Fact]
    public void WhileItsShipIsBuiltAMissionAsksForNoOther()
    {
        const int AnotherPair = 5003, Gleaner = 4;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {AnotherPair}");
        _bench.Control($"mission {AnotherPair}");
        _bench.Control($"mission {AnotherPair}");
        _bench.StepUntil(() => _bench.Shows(Go) && _bench.TextOf(Go) == "GO");
        _bench.Go(SectionID.ShipConstruction_HullSelection);
        _bench.StepUntil(() => _bench.Texts.Contains("FOR A MISSION"));
        var plan = OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(Gleaner, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true)!;
        OrvexApp.Service<FleetService>().BuildShip(plan, new CallbackContainer<int>(static _ => { }, static _ => { }), instant: false);
        _bench.StepUntil(() => !_bench.Texts.Contains("FOR A MISSION"));
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => _bench.Shows(Go) && _bench.TextOf(Go) == "GO");
        _bench.Pass(40);
        Assert.Equal("DONE", _bench.TextOf(Go));
        _bench.Click(Go);
        _bench.Await(SectionID.ShipConstruction_Reveal);
    }

    [Fact]
    public void GoCallsHomeWhoIsOutAndLetsPeopleAskForGifts()
    {
        const long Willowmead = 1102;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"send {Willowmead}");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Fleets.First() is { CurrentState: FleetState.IdleInSpace, Address.System: Willowmead }, 600);
        _bench.Frame = 1 / 30f;
        _bench.Control("give mission 5002");
        _bench.Control("mission 5002");
        Open(5002);
        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Asked("recall") == 1);
        _bench.StepUntil(() => !PlayBench.TakesClicks(_bench.Find("ways/action/go")));
        Assert.Equal("Heading home", _bench.TextOf("ways/action/why"));
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => !FleetsManager.Instance.GetAllPlayerFleets()[0].IsDeployed, 600);
        _bench.Frame = 1 / 30f;

        _bench.Control($"give mission {Brock}");
        _bench.Control($"mission {Brock}");
        _bench.Pass(1);
        MissionManager.ConsoleDialoguesEnabled = true;
        Open(Brock);
        _bench.Click("ways/action/go");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>The hand was on its way to what the button meant before. What would turn a fleet back waits longest; one that rests after a fight comes at the first press.</summary>
    [Theory]
    [InlineData(FleetState.IdleInSpace, 1)]
    [InlineData(FleetState.Impulsing, 3)]
    public void AButtonThatHasComeToMeanSomethingElseTakesNoPressAtFirst(FleetState state, float seconds)
    {
        Follow(Raider);
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(() => Fleets.First().CurrentState == state, 60);
        var button = _bench.Find(Go);
        Assert.True(PlayBench.TakesClicks(button));
        _bench.Control($"mission {Raider}");
        _bench.StepUntil(() => _bench.TextOf(Go) == "RECALL");
        Assert.InRange(Strength(), 0, 0.5f);
        _bench.Pass(seconds - 0.2f);
        Assert.False(PlayBench.TakesClicks(button));
        _bench.Pass(0.4f);
        Assert.True(PlayBench.TakesClicks(button));
        Assert.Equal(1, Strength());

        float Strength() => _bench.Find("notice/order").GetComponent<CanvasGroup>()!.Alpha;
    }

    /// <summary>Four pictures a second: who presses two seconds after the button has changed has read it.</summary>
    [Fact]
    public void ASlowMachineTakesTheFirstPressAsSoonAsAnyOther()
    {
        Follow(Raider);
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.IdleInSpace, 60);
        var place = ((RectTransform)_bench.Find(Go).Transform).ScreenRect.Center;
        _bench.Frame = 0.25f;
        _bench.Control($"mission {Raider}");
        _bench.StepUntil(() => _bench.TextOf(Go) == "RECALL");
        _bench.Pass(2);
        _bench.Click(place);
        _bench.StepUntil(() => _bench.Asked("recall_fleet_warp") == 1, 5);
    }

    /// <summary>With nobody out, and while the ship is in warp, a press only shows where to look.</summary>
    [Fact]
    public void TheButtonSaysRecallOnlyWhereItCallsSomebodyHome()
    {
        const long Brookstow = 1113;
        Follow(Raider);
        _bench.Control($"mission {Raider}");
        _bench.StepUntil(static () => Step(Raider).Type == ObjectiveType.ReturnFleetToStation);
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && _bench.TextOf(Go) == "GO");
        _bench.Control($"send {Brookstow}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.Warping, 60);
        _bench.StepUntilItLasts(() => _bench.TextOf(Go) == "GO");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.IdleInSpace, 600);
        _bench.StepUntil(() => _bench.TextOf(Go) == "RECALL", 5);

        // Whoever is flying home needn't be called, nor looked for.
        _bench.Frame = 1 / 30f;
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.StepUntil(static () => Fleets.First().IsRecalled);
        _bench.Pass(2);
        Assert.True(_bench.Find(Go).GetComponent<OffReason>()!.Explains);
    }

    /// <summary>Nobody asks it over a list, nor in the shop, from which a key leads there.</summary>
    [Fact]
    public void GoLeadsToTheQuestionThatIsTheNextStep()
    {
        const int decision = 5010;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        Open(decision, isNew: true);
        _bench.Control($"mission {decision}");
        _bench.Pass(1);
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Control($"mission {decision}");
        _bench.StepUntil(static () => Step(decision).DilemmaObj != null);
        _bench.Go(SectionID.Shop_List);
        _bench.Press(Key.Q);
        _bench.Await(SectionID.Missions_AcceptedList);
        _bench.Pass(2);
        Assert.False(DialogueSystem.IsDialogueActive());
        _bench.Click("ways/action/go");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>Another way was taken already. The star that was to be chosen isn't looked for there.</summary>
    [Fact]
    public void ARefusedWayLeavesNothingToChoose()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Go(SectionID.Starbase_Exterior);
        NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, -1);
        NavigationSectionManager.ChangeNavigationSection(new GotoNodeSceneData { NodeAddress = NodeAddress.GalaxyAddress, WorldSpacePosition = Vector3.Zero, PoiToSelect = MapPlay.Home });
        _bench.Await(SectionID.Navigation_System);
        _bench.Pass(1);
        Assert.Null(Chosen);
    }

    /// <summary>Whoever arrives somewhere presses GO as soon as the next step is there.</summary>
    [Fact]
    public void TheNextWayCanBeAskedForAtOnce()
    {
        Follow(SecondShip);
        _bench.Pass(1);
        var goal = _bench.TextOf("notice/goal");
        _bench.Control($"mission {SecondShip}");
        _bench.StepUntil(() => _bench.TextOf("notice/goal") != goal);
        Assert.Equal("GO", _bench.TextOf(Go));
        Assert.True(PlayBench.TakesClicks(_bench.Find(Go)));
    }

    /// <summary>The miner is in the hangar: one press puts it where the way leads.</summary>
    [Fact]
    public void GoForOreBringsTheMinerIntoADockFirst()
    {
        _bench.ArriveAtHome();
        _bench.Control("give ship 4");
        Follow(Ore);
        _bench.Click(Go);
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.Pass(3);
        Assert.Equal("A miner digs faster. Put yours into this dock.", _bench.TextOf("choice/why"));
        _bench.Click("choice/assign");
        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet is { HasShip: true, HullType: HullType.Survey }));

        _bench.StepUntil(() => _bench.Shows(Go));
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("mine"));
    }

    /// <summary>The miner is only proposed.</summary>
    [Fact]
    public void WhoTakesAnotherShipThanTheMinerKeepsItWhileTheListIsSorted()
    {
        _bench.ArriveAtHome();
        _bench.Control("give ship 4");
        _bench.Control("give ship 3");
        Follow(Ore);
        _bench.Click(Go);
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.Pass(2);
        var other = FleetsManager.Instance.GetIdleShips().First(static ship => ship.Hull!.Type != HullType.Survey);
        _bench.Click(Scenes.FindAll<ShipRowWidget>().First(row => row.Context?.Ship?.ID == other.ID));
        _bench.Pass(1);
        _bench.Click("sort/way");
        _bench.Pass(1);
        _bench.Click("choice/assign");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.ShipManagement_Selection);
        Assert.Contains(Fleets, fleet => fleet.HasShip && fleet.Ship.ID == other.ID);
    }

    /// <summary>The miner is the chosen one, and all the same is called only when nobody else is out, and not without a question.</summary>
    [Fact]
    public void NobodyIsCalledFromWorkWhileAnotherFleetRests()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        Follow(Ore);
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleets.Count(static fleet => fleet.CurrentState == FleetState.IdleInSpace) == 2, 60);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("mine") && _bench.Find("mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Pass(1);
        _bench.Click("mine");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet.CurrentState == FleetState.Mining), 300);
        _bench.Frame = 1 / 30f;
        Assert.Equal(FleetState.Mining, FleetsManager.Instance.GetSelectedFleetData()!.CurrentState);

        _bench.Control($"give mission {Raider}");
        _bench.Control($"mission {Raider}");
        Recall();
        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet.IsRecalled || fleet.CurrentState == FleetState.Docked));
        Assert.Contains(Fleets, static fleet => fleet.CurrentState == FleetState.Mining);

        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet.CurrentState == FleetState.Docked), 60);
        _bench.Control($"give mission {Raider}");
        _bench.Control($"mission {Raider}");
        Recall();
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        Assert.Contains("Fleet 2 is busy out there. It would drop what it is doing and fly home.", _bench.Texts);
        Assert.Equal(1, _bench.Asked("recall"));
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.StepUntil(static () => Fleets.All(static fleet => fleet.IsRecalled || fleet.CurrentState == FleetState.Docked));

        void Recall()
        {
            Open(Raider);
            _bench.Click("ways/action/go");
        }
    }

    /// <summary>A leap home has its price.</summary>
    [Fact]
    public void WhoCallsNobodyHomeAfterAllStaysAtTheMission()
    {
        const long Willowmead = 1102;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 5");
        _bench.Control("give resource 6 9000");
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"send {Willowmead}");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Fleets.Count(static fleet => fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Willowmead }) == 2, 600);
        _bench.Frame = 1 / 30f;
        FleetsManager.Instance.SelectPlayerFleet(Fleets.First(DeploymentManager.Instance.HasInstantWarpAbility));
        _bench.Control($"give mission {Raider}");
        _bench.Control($"mission {Raider}");
        Open(Raider);
        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("answers/right"));
        _bench.PassWithout(static () => !SectionID.Missions_AcceptedList.IsCurrent, 3);

        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Shows("answers/right"));
        _bench.Pass(1);
        _bench.Click("answers/right");
        _bench.StepUntil(static () => !SectionID.Missions_AcceptedList.IsCurrent);
        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet.CurrentState == FleetState.Docked), 60);
    }

    /// <summary>One order takes a ship to where it has to be, also at a star that nobody has seen yet.</summary>
    [Fact]
    public void GoPressedAgainKeepsWhatItHasChosen()
    {
        const long Willowmead = 1102;
        Follow(Ring);
        for (var press = 0; press < 3; press++)
        {
            _bench.Click(Go);
            _bench.Pass(3);
            Assert.True(IsOffered(Willowmead) && _bench.Shows("orders/visit"), $"Press {press + 1} has chosen something else.");
        }

        _bench.StepUntil(() => _bench.Find("orders/visit").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("orders/visit");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Step(Ring).Progress!.CurrentValue == 1, 600);

        // The rest is up to the player, who is answered at once, though somebody else has just spoken.
        _bench.Frame = 1 / 30f;
        _bench.Click(Go);
        _bench.StepUntil(static () => Bell != null);
        _bench.StepUntil(() => _bench.Texts.Contains("Your ship is there. Press the bell on the map."));
        _bench.PassWithout(static () => Step(Ring).Type == ObjectiveType.ReturnFleetToStation, 3);
        _bench.Pass(60);
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Control($"give mission {Feast}");
        Listen();
        _bench.Pass(5);
        // Its sign lies over the ship.
        var place = MapPlay.OnScreen(Bell!) + new Vector2(0, 14);
        _bench.Click(place);
        _bench.Pass(0.15f);
        _bench.Click(place);
        _bench.StepUntil(static () => Step(Ring).Type == ObjectiveType.ReturnFleetToStation);
        _bench.StepUntil(static () => Chosen == null);
        _bench.StepUntil(() => _bench.Shows("talk/name") && _bench.TextOf("talk/name") == "Larkin", 5);

        // The ship is there: nobody is asked to send it.
        Listen();
        _bench.PassWithout(() => PlayBench.TakesClicks(_bench.Find("there/go")), 5);
    }

    /// <summary>Somebody else has called meanwhile, and their bell hangs where the player has come for a fight.</summary>
    [Fact]
    public void WhoRingsOnTheWayKeepsTheGoalThatTheyHaveComeFor()
    {
        const long Willowmead = 1102;
        Follow(Ring);
        _bench.Click(Go);
        _bench.Pass(3);
        _bench.StepUntil(() => _bench.Find("orders/visit").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("orders/visit");
        _bench.Frame = 0.2f;
        _bench.StepUntil(static () => Step(Ring).Progress!.CurrentValue == 1, 600);
        _bench.Frame = 1 / 30f;
        Open(Prey, isNew: true);
        _bench.Click("ways/action/go");
        _bench.Pass(3);
        _bench.OpenMap(new NodeAddress(Willowmead));
        _bench.StepUntil(static () => Bell != null);
        _bench.Click(MapPlay.OnScreen(Bell!));
        _bench.StepUntil(static () => Step(Ring).Type == ObjectiveType.ReturnFleetToStation);
        _bench.StepUntilItLasts(() => _bench.Shows(Go));
        Assert.Equal(Prey, Noticed);
    }

    /// <summary>Whoever called was heard over the flight to the fight, or never while a panel was open on the map.</summary>
    [Theory]
    [InlineData(Prey, SectionID.Navigation_System)]
    [InlineData(BiggerThanYou, SectionID.Navigation_Galaxy)]
    [InlineData(5101, SectionID.Starbase_ModuleDetails)]
    public void WhoAsksForTheWayBeforeAnybodyHasSpokenHearsThemFirst(int mission, SectionID place)
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {mission}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go"));
        _bench.Control($"give mission {Brock}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Brock));
        _bench.Click("ways/action/go");
        Listen();
        _bench.Await(place);

        // Whoever calls for something else waits until the player has been there.
        Assert.False(MissionManager.Instance.IsDialogueQueueEmpty());
    }

    /// <summary>Perhaps by a fleet that was under way, or on another device.</summary>
    [Fact]
    public void WhatIsDoneWhileSomebodySpeaksOfItLeadsNowhere()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Prey}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go"));
        _bench.Click("ways/action/go");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Control($"mission {Prey}");
        Listen();
        _bench.PassWithout(static () => !SectionID.Starbase_Exterior.IsCurrent, 5);
    }

    /// <summary>The last words of what was paid come first, and the way began right after them.</summary>
    [Fact]
    public void WhoWasPaidOnThePageHearsWhatTheNextWayIsAboutBeforeItBegins()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Feast}");
        Listen();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"mission {Feast}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go") && _bench.TextOf("ways/action/go") == "COLLECT");
        _bench.Click("ways/action/go");
        _bench.StepUntil(static () => !MissionManager.Instance.IsMissionActive(Feast));
        _bench.Pass(4);
        _bench.Control($"give mission {Prey}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go") && _bench.TextOf("ways/action/go") == "GO");
        _bench.Click("ways/action/go");
        Listen();
        Assert.True(MissionManager.Instance.IsDialogueQueueEmpty());
        _bench.Await(SectionID.Navigation_System);
    }

    /// <summary>Nobody could speak before the result of a fight was read, and the player went elsewhere meanwhile.</summary>
    [Fact]
    public void AWayThatWasGivenUpLeadsNowhereLater()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Prey}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go"));
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { ComesFirst = true, TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.Pass(0.5f);
        _bench.Click("ways/action/go");
        _bench.Pass(1);
        _bench.Go(SectionID.Shop_List);
        _bench.Pass(10);
        _bench.Press(Key.Escape);
        Listen();
        _bench.PassWithout(static () => !SectionID.Starbase_Exterior.IsCurrent, 5);
    }

    /// <summary>They began on the way back to it.</summary>
    [Fact]
    public void NobodyTalksOverAFightToWhichThePlayerComesBack()
    {
        AttackWhoIsBigger();
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.Battling, 60);
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Go(SectionID.Shop_List);
        _bench.Control($"give mission {Brock}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Brock));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.PassWithout(static () => MissionManager.Instance.MissionDialogueActive && Fleets.First().CurrentState == FleetState.Battling, 10);
    }

    /// <summary>Nothing happened until it was over and its result was read.</summary>
    [Fact]
    public void WhoAsksForTheWayDuringAFightIsLedThereAtOnce()
    {
        AttackWhoIsBigger();
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.Battling, 60);
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Control($"give mission {Prey}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Prey));
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.ClickText("Special Delivery");
        _bench.Pass(1);
        _bench.Click("ways/action/go");
        _bench.StepUntil(static () => Chosen?.InteractableType == InteractableType.Star, 3);
        Assert.Equal(FleetState.Battling, Fleets.First().CurrentState);
    }

    /// <summary>The star is chosen already, and can't be looked into before a ship has arrived.</summary>
    [Fact]
    public void WhoseShipIsOnItsWayIsToldSo()
    {
        const long Brookstow = 1113;
        Follow(BiggerThanYou);
        _bench.Click(Go);
        _bench.Pass(3);
        Assert.DoesNotContain("Your ship is still on its way there.", _bench.Texts);
        _bench.Control($"send {Brookstow}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.Warping, 60);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Texts.Contains("Your ship is still on its way there."), 5);
    }

    /// <summary>Any hostile will do, so the way leads to the ship, wherever it is by then.</summary>
    [Fact]
    public void WhoAsksAtHomeForTheWayIsToldThatTheirShipIsStillFlying()
    {
        const long Fenwick = 1101;
        Follow(Raider);
        _bench.Control($"send {Fenwick}");
        _bench.Pass(2);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Texts.Contains("Your ship is still on its way there."), 5);
        _bench.StepUntil(static () => Chosen?.ID == Fenwick, 5);
    }

    /// <summary>A second ship is on its way to the same star, and was the chosen one.</summary>
    [Fact]
    public void WhoHasArrivedIsChosenBeforeWhoIsStillInWarp()
    {
        const long Willowmead = 1102;
        Follow(Ring);
        var early = Fleets.Single();
        _bench.Frame = 0.2f;
        _bench.Control($"send {Willowmead}");
        _bench.StepUntil(() => early is { CurrentState: FleetState.IdleInSpace, Address.System: Willowmead }, 600);
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.StepUntil(static () => Fleets.Count() == 2);
        var late = Fleets.Single(fleet => fleet != early);
        _bench.Control($"send {Willowmead}");
        _bench.StepUntil(() => late.CurrentState == FleetState.Warping && early.CurrentState == FleetState.IdleInSpace, 60);
        _bench.Frame = 1 / 30f;
        FleetsManager.Instance.SelectPlayerFleet(late);
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.Pass(1);
        Assert.Equal((FleetState.Warping, early.ID), (late.CurrentState, FleetsManager.Instance.GetSelectedFleetData()!.ID));
    }

    /// <summary>Nobody attacks from one star to another, not even to a known one.</summary>
    [Fact]
    public void WhoHuntsElsewhereFliesThereFirst()
    {
        const long Brookstow = 1113;
        Follow(BiggerThanYou);
        _bench.Frame = 0.2f;
        foreach (var star in new[] { Brookstow, MapPlay.Home })
        {
            _bench.Control($"send {star}");
            _bench.StepUntil(() => FleetsManager.Instance.GetAllPlayerFleets()[0] is { CurrentState: FleetState.IdleInSpace } ship && ship.Address.System == star, 600);
        }

        _bench.Frame = 1 / 30f;
        _bench.Click(Go);
        _bench.Pass(3);
        Assert.True(IsOffered(Brookstow) && _bench.Shows("orders/visit"), "He is shown whom he can't attack.");
    }

    /// <summary>The first one who is too strong is so for a good ship, too, or comes close.</summary>
    [Fact]
    public void WhoIsToBeMetIsAMatchForTheShip()
    {
        const long Brookstow = 1113;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7 3 15");
        Follow(BiggerThanYou);
        _bench.Frame = 0.2f;
        _bench.Control($"send {Brookstow}");
        _bench.StepUntil(static () => Fleets.Count(static fleet => fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Brookstow }) == 2, 600);
        _bench.Frame = 1 / 30f;
        var (weak, strong) = (Fleets.MinBy(StrengthOf)!, Fleets.MaxBy(StrengthOf)!);
        FleetsManager.Instance.SelectPlayerFleet(weak);
        _bench.Click(Go);
        _bench.StepUntil(static () => Rival != null);
        Assert.True(StrengthOf(Rival!) > StrengthOf(weak));

        FleetsManager.Instance.SelectPlayerFleet(strong);
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.StepUntil(static () => Rival is { } rival && DeploymentManager.Instance.GetMarauder(rival.Level + 1, -1) == null);

        // Whoever wins at once isn't comforted.
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        _bench.Click("orders/engage");
        _bench.Frame = 0.2f;
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 300);
        _bench.StepUntil(() => _bench.TextOf("talk/name") == "Brock");
    }

    /// <summary>Whoever has won once keeps their holes, and so is the one to beat: a repaired ship does it, also one that has learnt from some fights before.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void WhoHasLostIsLedToTheWinnerAgainAndBeatsHim(int level)
    {
        const long Brookstow = 1113;
        _bench.ArriveAtHome();
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var ships = _bench.Server.Get<Ships>();
            ships.Store(ships.In(Fleets.First().ID)[0] with { Level = level });
        });
        Follow(BiggerThanYou);
        SendTo(Brookstow);
        var hold = _bench.Server.Get<DeployedFleets>();
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var fleet = hold.Find(Fleets.First().ID)!;
            fleet.Cargo[2] = 500;
            hold.Save(fleet);
        });
        _bench.Pass(1);
        _bench.Click(Go);
        _bench.StepUntil(() => Rival != null && _bench.Shows("orders/engage"));
        var (winner, meeting) = (Rival!.ID, Step(BiggerThanYou).Id);
        _bench.StepUntil(() => _bench.Texts.Contains("Cargo at risk: 420. Recall the fleet to unload it first."));
        _bench.Click("orders/engage");
        _bench.Frame = 0.2f;
        _bench.StepUntil(() => Step(BiggerThanYou).Id != meeting && Fleets.First().CurrentState == FleetState.Destroyed, 300);
        // 80 of them were safe.
        _bench.StepUntil(() => _bench.Texts.Contains("Defeat. Cargo lost: 420"));
        Assert.Contains(_bench.Texts, static news => news.Contains("Your ship is home again. Repair it there."));

        _bench.Control("give damage 0");
        _bench.Control($"mission {BiggerThanYou}");
        SendTo(Brookstow);
        _bench.Click(Go);
        _bench.StepUntil(() => Rival != null && _bench.Shows("orders/engage"));
        Assert.Equal(winner, Rival!.ID);
        var rematch = Step(BiggerThanYou).Id;
        _bench.Click("orders/engage");
        _bench.Frame = 0.2f;
        _bench.StepUntil(() => Fleets.First().CurrentState == FleetState.Destroyed || Step(BiggerThanYou).Id != rematch, 300);
        Assert.NotEqual(FleetState.Destroyed, Fleets.First().CurrentState);

        void SendTo(long star)
        {
            _bench.Frame = 0.2f;
            _bench.Control($"send {star}");
            _bench.StepUntil(() => Fleets.First() is { CurrentState: FleetState.IdleInSpace } ship && ship.Address.System == star, 600);
            _bench.Frame = 1 / 30f;
        }
    }

    /// <summary>It offered another hostile then, too strong for the ship that was left.</summary>
    [Theory]
    [InlineData(SectionID.Navigation_System, Go)]
    [InlineData(SectionID.Starbase_Exterior, Go)]
    [InlineData(SectionID.Missions_AcceptedList, "ways/action/go")]
    public void WhileItsFightIsOnTheButtonShowsThatOne(SectionID place, string button)
    {
        const long Brookstow = 1113;
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 3");
        Follow(BiggerThanYou);
        _bench.Frame = 0.2f;
        _bench.Control($"send {Brookstow}");
        _bench.StepUntil(static () => Fleets.All(static fleet => fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Brookstow }), 600);
        _bench.Frame = 1 / 30f;
        _bench.Click(Go);
        _bench.StepUntil(() => Rival != null && _bench.Shows("orders/engage"));
        _bench.Pass(1);
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => Fleets.Any(static fleet => fleet.CurrentState == FleetState.Battling), 60);
        _bench.Go(place);
        _bench.StepUntilItLasts(() => _bench.Shows(button));
        _bench.Click(button);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationPan>().Any(static pan => pan.GetTrackingPOI() is { } shown && Fleets.Any(fleet => fleet.ID == shown.ID && fleet.CurrentState == FleetState.Battling)));
        Assert.False(_bench.Shows("orders/engage"));
    }

    /// <summary>Before anybody comforts them.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(60)]
    public void WhoLeavesAFightThatIsLostIsToldSoWhenHeComesBack(int secondsAway)
    {
        AttackWhoIsBigger();
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.Battling, 60);
        _bench.Pass(4);

        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.RestartAll("MasterScene", secondsAway);
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title") && _bench.TextOf("banner/body/words/news/title") == "Defeat" || DialogueSystem.IsDialogueActive(), 60);
        Assert.False(DialogueSystem.IsDialogueActive());
        // From a page that has just come up one doesn't read so quickly.
        _bench.PassWithout(DialogueSystem.IsDialogueActive, 4);
        Assert.Equal(1, Hub.PipManager.GetPipCount(PipType.InboxBattleReports));
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>Somebody has waited to comfort them, and began as soon as the news were gone, while the report was still on its way.</summary>
    [Fact]
    public void WhoOpensTheReportOfADefeatReadsItBeforeAnybodyTalks()
    {
        AttackWhoIsBigger();
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title") && _bench.TextOf("banner/body/words/news/title") == "Defeat", 120);
        _bench.Pass(1);
        _bench.Control("delay journals/get 1");
        _bench.Click("banner/body/words/news/title");
        _bench.StepUntil(static () => MissionManager.Instance.MissionDialogueActive || SectionID.Combat_Report.IsCurrent);
        _bench.PassWithout(static () => MissionManager.Instance.MissionDialogueActive, 3);
        _bench.Press(Key.Escape);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>The weakest that counts is chosen, and when others have beaten them all, there are more elsewhere.</summary>
    [Fact]
    public void GoLeadsToTheNextPreyWhenOneIsGone()
    {
        Follow(Prey);
        _bench.StepUntil(static () => Step(Prey) is { Type: ObjectiveType.DefeatNpcGlobal, MarauderLevel: 2 });
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Click(Go);
        _bench.StepUntil(static () => Chosen is { } poi && DeploymentManager.Instance.GetDeployedFleet(poi.ID) is { Level: 2 });
        _bench.Pass(2);
        var prey = Chosen;
        _bench.Click(Go);
        _bench.Pass(2);
        Assert.True(IsOffered(prey!.ID));

        EndHostilesAtHome();
        _bench.StepUntil(static () => DeploymentManager.Instance.GetMarauder(-1, -1) == null);
        _bench.StepUntil(static () => Chosen == null);
        for (var press = 0; press < 2; press++)
        {
            _bench.Click(Go);
            _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_Galaxy && !Hub.SectionManager.IsSectionChangeInProgress);
            if (press == 0)
                _bench.StepUntil(() => _bench.Texts.Contains("Nobody of the right level is left near your fleet. This star has more."));
            _bench.Pass(3);
            Assert.True(Chosen is { InteractableType: InteractableType.Star } star && star.ID != MapPlay.Home && IsOffered(star.ID), $"Press {press + 1} leads nowhere.");
            Assert.Equal(_bench.TextOf("notice/goal"), _bench.TextOf("goalText"));
        }

        // Once the ship is there, so is its prey.
        var next = Chosen!.ID;
        _bench.StepUntil(() => _bench.Find("orders/visit").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("orders/visit");
        _bench.StepUntil(() => FleetsManager.Instance.GetSelectedFleetData() is { CurrentState: FleetState.IdleInSpace } ship && ship.Address.System == next, 300);
        _bench.Click(Go);
        _bench.StepUntil(() => Chosen is { } poi && DeploymentManager.Instance.GetDeployedFleet(poi.ID) is { Level: 2 } fleet && fleet.Address.System == next);
    }

    /// <summary>Also where the star's own level isn't the one that is asked for.</summary>
    [Fact]
    public void WhoIsAmongHostilesAlreadyIsSentToNoOtherStar()
    {
        WaitAtDingley(Raider);
        _bench.Click(Go);
        _bench.StepUntil(static () => Rival?.Address.System == Dingley);
    }

    /// <summary>Most stars are mere dots from there.</summary>
    [Fact]
    public void GoChoosesAStarAlsoFromFarAway()
    {
        const int CountingShips = 9048;
        WaitAtDingley(CountingShips);
        MapPlay.Map.NavigationCamera.SnapToDistance(MapView.Zoom!.Maximum);
        _bench.Pass(2);
        _bench.Click(Go);
        _bench.StepUntil(static () => Chosen is { InteractableType: InteractableType.Star } star && IsOffered(star.ID));
    }

    [Fact]
    public void GoChoosesTheShipThatIsMadeForIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        Follow(Ore);
        Assert.NotEqual(HullType.Survey, FleetsManager.Instance.GetSelectedFleetData()!.HullType);

        // The map is there before what its mines hold.
        _bench.Control("delay dynamic_nodes 1");
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("mine"));
        _bench.Control("heal");
        Assert.Equal(HullType.Survey, FleetsManager.Instance.GetSelectedFleetData()!.HullType);

        _bench.Control($"mission {Ore}");
        Follow(Raider);
        Open(Raider);
        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        Assert.NotEqual(HullType.Survey, FleetsManager.Instance.GetSelectedFleetData()!.HullType);

        // Whoever has lost a fight wants a crew for that ship, though the other one could take it now.
        Destroy(FleetsManager.Instance.GetSelectedFleetData()!);
        _bench.Control("give officer brock");
        _bench.Control($"give mission {BiggerThanYou}");
        _bench.Control($"mission {BiggerThanYou}");
        Open(BiggerThanYou);
        _bench.Click("ways/action/go");
        _bench.Await(SectionID.ShipManagement_Details);
        _bench.StepUntil(() => _bench.Texts.Contains("Wayfarer"));
    }

    [Fact]
    public void WhoseShipIsDestroyedIsLedToAFightWithTheOtherOne()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        Follow(Raider);
        var wreck = FleetsManager.Instance.GetSelectedFleetData()!;
        Destroy(wreck);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        Assert.NotEqual(wreck, FleetsManager.Instance.GetSelectedFleetData());
    }

    /// <summary>The best one of all is out with her ship, where nobody learns.</summary>
    [Fact]
    public void TheTrainingBeginsWithWhoCanBeTrained()
    {
        const int Schooling = 5303;
        const long Osei = 918273645;
        _bench.ArriveAtHome();
        _bench.Control("give officer brock");
        _bench.Control("give resource 411 2000");
        var best = OrvexApp.Service<InventoryService>().GetOfficerById(Osei)!;
        OfficerManager.Instance.RequestAction(best, ActionType.Upgrade, -1, ActionBehaviour.Default, null);
        _bench.StepUntil(() => best.Level == 2);
        Assert.True(best.HasResourcesToUpgrade());
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleets.First().CurrentState == FleetState.IdleInSpace, 60);
        Assert.False(best.HasResourcesToUpgrade());

        Follow(Schooling);
        _bench.Click(Go);
        _bench.Await(SectionID.OfficerInventory);
        var first = OfficerManager.Instance.GetOfficerSectionContext(resetAsDefault: false).InventoryItemList[0].Officer;
        Assert.Equal(ActionStatus.Ready, first.GetActionStatus(ActionType.Upgrade));
    }

    [Fact]
    public void GoLeadsToAnotherMineWhenOneIsTaken()
    {
        Follow(Ore);
        _bench.Click(Go);
        _bench.StepUntil(() => _bench.Shows("mine"));
        var taken = Chosen!.ID;
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var instance = server.Get<AccountBook>().People().Single().Instance;
            var mines = server.Get<DockingPoints>();
            mines.Occupy(mines.Find(instance, taken * 10), server.Get<DeployedFleets>().In(instance, MapPlay.Home)[0], 500, 1, server.Get<ServerClock>().Now);
        });
        _bench.StepUntil(() => MiningManager.Instance.GetCachedNodeData(taken) is { IsFree: false });

        _bench.Click(Go);
        _bench.StepUntil(() => Chosen is { } other && other.ID != taken && IsOffered(other.ID));
    }

    private static NavigationInteractionUIViewController? Panel => NavigationSectionManager.Initialized ? MapPlay.Map.NavigationInteractionUIViewController : null;

    private static POI? Chosen => Panel?.CanvasContext?.Poi;

    private static FleetDeployedData? Rival => Chosen is { } poi ? DeploymentManager.Instance.GetDeployedFleet(poi.ID) : null;

    private static IEnumerable<FleetPlayerData> Fleets => FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HasShip);

    private static POI? Bell => POI.GetOfType(Step(Ring).Id, InteractableType.MissionDelivery);

    private static double StrengthOf(BaseFleet fleet) => fleet.GetStat(StatType.TotalStrength).CurrentValue;

    private static long? Noticed => Scenes.FindAll<MissionsNotificationPopoutWidget>().Select(static notice => notice.Context?.MissionData?.Id).FirstOrDefault(static mission => mission != null);

    private static bool IsOffered(long id) => Panel?.IsOffering(id) == true;

    private static IMissionObjective Step(int mission) => MissionManager.Instance.GetActiveMissions().First(active => active.Id == mission).ActiveObjective!;

    private void Follow(int mission)
    {
        if (Hub.SectionManager.CurrentSection is not (SectionID.Navigation_System or SectionID.Navigation_Galaxy))
            _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {mission}");

        // The goals of a new day take its place for a while.
        _bench.StepUntilItLasts(() => _bench.Shows(Go) && Scenes.FindAll<MissionsNotificationPopoutWidget>().Any(notice => notice.Context?.MissionData?.Id == mission));
    }

    private void AttackWhoIsBigger()
    {
        const long Brookstow = 1113;
        _bench.ArriveAtHome();
        Follow(BiggerThanYou);
        _bench.Frame = 0.2f;
        _bench.Control($"send {Brookstow}");
        _bench.StepUntil(static () => Fleets.First() is { CurrentState: FleetState.IdleInSpace, Address.System: Brookstow }, 600);
        _bench.Frame = 1 / 30f;
        _bench.Click(Go);
        _bench.StepUntil(() => Rival != null && _bench.Shows("orders/engage"));
        _bench.Pass(1);
        _bench.Click("orders/engage");
    }

    /// <summary>The galaxy is on view.</summary>
    private void WaitAtDingley(int mission)
    {
        Follow(mission);
        _bench.Frame = 0.2f;
        _bench.Control($"send {Dingley}");
        _bench.StepUntil(static () => Fleets.First() is { CurrentState: FleetState.IdleInSpace, Address.System: Dingley }, 600);
        _bench.Frame = 1 / 30f;
        _bench.OpenMap(NodeAddress.GalaxyAddress);
    }

    private void Listen()
    {
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        while (MissionManager.Instance.MissionDialogueActive)
        {
            _bench.Pass(1);
            if (DialogueSystem.IsDialogueActive() && PlayBench.TakesClicks(_bench.Find("DefaultDialogueViewController/skip")))
                _bench.Click("DefaultDialogueViewController/skip");
        }
    }

    private void Destroy(FleetPlayerData fleet)
    {
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var ships = _bench.Server.Get<Ships>();
            ships.HurtHull(ships.In(fleet.ID)[0], 1e6);
            _bench.Server.Get<GamePush>().AskToSync(_bench.Server.Get<AccountBook>().People().Single().Id);
        });
        _bench.StepUntil(() => fleet.CurrentState == FleetState.Destroyed);
    }

    private void EndHostilesAtHome()
    {
        var (server, fleets) = (_bench.Server, _bench.Server.Get<DeployedFleets>());
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var hostile in fleets.In(server.Get<AccountBook>().People().Single().Instance, MapPlay.Home).Where(static fleet => (int)fleet.Type == (int)DeployedFleetType.Marauder))
            {
                fleets.Remove(hostile);
                server.Get<Ships>().Scrap(hostile.Id);
                server.Get<Timetable>().Set<HostileReturns>($"{hostile.Id}", server.Get<ServerClock>().Now.AddSeconds(90));
            }
        });
    }

    private void Open(int mission, bool isNew = false)
    {
        if (isNew)
            _bench.Control($"give mission {mission}");
        _bench.StepUntil(() => MissionManager.Instance.IsMissionActive(mission));
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        MissionManager.Instance.TryGetSectionMeta(MissionListView.Accepted, NodeAddress.InvalidAddress, out var meta);
        meta!.SelectedId = mission;
        _bench.Go(SectionID.Missions_AcceptedList, meta);
    }

    /// <summary>The section, and on the map the star in the middle of it: its level, and the faction that it belongs to.</summary>
    private string Place()
    {
        var section = Hub.SectionManager.CurrentSection;
        if (section == SectionID.Navigation_System)
        {
            return $"{section} {NavigationSectionManager.Instance.NavigationManager.ViewData.ViewingAddress.System}";
        }

        if (section != SectionID.Navigation_Galaxy)
        {
            return section + (_bench.Shows("NonConvertibleResourceViewController/dim") ? ", which tells where it comes from" : "");
        }

        var (map, middle) = (MapPlay.Map.ViewData.Camera, ScreenManager.GetUiFrameViewport(UIFrame.Main).Center * new Vector2(Screen.Width, Screen.Height));
        var star = Enumerable.Range(0, GalaxyNode.Galaxy.NodesCount).Select(GalaxyNode.Galaxy.GetGalaxyNodeWithIndex).MinBy(node =>
        {
            var place = map.MainCamera.WorldToScreen(map.GameSpaceToWorldSpace(node.GalaxyPosition));
            return Vector2.Distance(new Vector2(place.X, place.Y), middle);
        });
        return $"{section} {star.ID} level {star.Level} of {star.FactionAlignmentID}";
    }
}
