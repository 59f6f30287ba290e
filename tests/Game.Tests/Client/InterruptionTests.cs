using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.BulkDownloader;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Login;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.SharedFeatures.UI.Widgets;
using Vantro.Orvex.SlideShow;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Somebody closes the game in the middle of the missions.</summary>
[Collection("one client")]
public sealed class InterruptionTests : IDisposable
{
    private const int Ironvar = 2, Raider = 5002, Crane = 5004, FortyYearsOfOil = 5005, Letter = 5007, Drill = 5303, Feast = 5306, RingAndWait = 5309, Pay = 200;
    private const string Skip = "DefaultDialogueViewController/skip";

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Without the words before it, which were heard to their end, and before another mission begins that has waited for its turn.</summary>
    [Fact]
    public void ALessonBeginsAgainWithItsFirstTap()
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5001");
        StartAnew();
        Read("Operations first.");
        Tap("home_inside");
        Shown("module_0");

        _bench.Control($"give mission {Feast}");
        _bench.Pass(1);
        StartAnew();
        Shown("home_inside");
    }

    /// <summary>The player looks for a while at a prize that they had left, too.</summary>
    [Fact]
    public void ALessonGoesOnBeforeAStrangerCalls()
    {
        _bench.ArriveAtHome();
        foreach (var command in (string[])["give damage 0.5", "give mission 5003"])
            _bench.Control(command);
        Shown("fleet_ui_0");
        foreach (var command in (string[])[$"give mission {RingAndWait}", "give module 0 2"])
            _bench.Control(command);
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(2);
        _bench.Restart("MasterScene");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(25);
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() =>
        {
            Assert.False(Says("Larkin is on the line"));
            return Hub.TutorialManager?.TutorialTargetObject != null;
        });
    }

    /// <summary>They have followed the lesson to its last tap, and haven't done yet what it was for.</summary>
    [Fact]
    public void WhoHasTakenAllStepsOfALessonIsNotCalledAwayFromIt()
    {
        const int Bigger = 5014;
        _bench.ArriveAtHome();
        foreach (var command in (string[])["give officer brock", $"give mission {Bigger}", $"mission {Bigger}"])
            _bench.Control(command);
        StartAnew();
        foreach (var tap in (string[])["fleet_ui_0", "fleet_manage", "ship_upgrade", "ship_shield"])
            Tap(tap);
        for (var back = 0; back < 2; back++)
        {
            _bench.Pass(1);
            _bench.Press(Key.Escape);
        }

        Tap("ship_crew");
        _bench.Await(SectionID.Officer_Assignment);
        _bench.Control($"give mission {RingAndWait}");
        _bench.Pass(2);
        StartAnew();
        _bench.PassWithout(() => Says("Larkin is on the line"), 12);
        // Nobody else has anything to say.
        _bench.StepUntil(() => Says("Larkin is on the line"), 12);
    }

    /// <summary>A lesson shows who may be too strong, and makes nobody fight.</summary>
    [Fact]
    public void WhoIsShownAnEnemyCanLetHimGo()
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5002");
        Read("There’s a raider at our star.");
        Tap("mission_go");
        foreach (var leave in new Action[] { () => _bench.Press(Key.Escape), () => _bench.Click("PreScanTargetWidget/close") })
        {
            Shown("map_engage");
            _bench.Pass(1);
            leave();
            _bench.StepUntil(() => !_bench.Shows("orders/engage") && !TutorialManager.IsBlockingInput, 5);
            _bench.Pass(1);
            Assert.False(MessageBox.IsMessageBoxVisible);
            _bench.Click("notice/order/lead");
        }
    }

    /// <summary>There is nowhere else to go.</summary>
    [Fact]
    public void WhoWaitsForAnAnswerInALessonIsLedOnWhateverHePresses()
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5002");
        Read("There’s a raider at our star.");
        Shown("mission_go");
        var isLed = false;
        var answer = ScreenManager.Await().Then<int>(_ => isLed = true);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.True(ScreenManager.IsBlocked);
        answer.OnSuccess!(0);
        Assert.True(isLed);
    }

    [Fact]
    public void WhatWasBuiltMeanwhileOnlyHasToBeCollected()
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5001");
        StartAnew();
        Read("Operations first.");
        foreach (var target in new[] { "home_inside", "module_0", "module_upgrade" })
            Tap(target);
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetModuleData(0)!.Job != null);

        // Whether it is still being built or not, they are led right to it.
        StartAnew();
        Shown("module_ui_0");
        _bench.RestartAll("MasterScene", away: 60);
        Tap("module_ui_0");
        _bench.StepUntil(static () => OrvexApp.Service<StarbaseService>().GetCurrentLevel(0) == 2);
    }

    /// <summary>Closed at each tap of a lesson that leads through several places, the game leads there again.</summary>
    [Theory]
    [InlineData("fleet_ui_0 fleet_repair", "give mission 5003", "give damage 0.5")]
    [InlineData("fleet_ui_1 mission_go map_mine", "give module 18 1", "give ship 4", "give mission 5004")]
    [InlineData("fleet_ui_0 fleet_manage ship_upgrade ship_shield", "give officer brock", "give mission 5014", "mission 5014")]
    [InlineData("place_InventoryList inventory_use", "give mission 5007")]
    [InlineData("place_OfficerInventory officers_recruit offer_3001", "give mission 5008")]
    public void WhoLeavesInTheMiddleOfALessonIsLedThereAgain(string taps, params string[] before)
    {
        _bench.ArriveAtHome();
        foreach (var command in before)
            _bench.Control(command);
        var targets = taps.Split(' ');
        for (var done = 0; done < targets.Length; done++)
        {
            StartAnew();
            foreach (var target in targets.Take(done))
                Tap(target);
            Shown(targets[done]);
        }
    }

    /// <summary>Looking around in the laboratory isn't asking it something.</summary>
    [Fact]
    public void WhoHasChosenNoQuestionIsLedToTheLaboratoryAgain()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("give mission 5007");
        for (var visit = 0; visit < 2; visit++)
        {
            StartAnew();
            _bench.Go(SectionID.Starbase_Interior);
            Tap("module_ui_25");
            _bench.Await(SectionID.Research_LandingPage);
            _bench.Pass(5);
        }
    }

    /// <summary>Whoever has asked for the ship has something to say as soon as she is there.</summary>
    [Fact]
    public void AShipThatWasBegunBeforeIsSeenBeforeAnybodyTalksOfHer()
    {
        const int AnotherPair = 5003, Gleaner = 4;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {AnotherPair}");
        _bench.Control($"mission {AnotherPair}");
        _bench.Control($"mission {AnotherPair}");
        _bench.Pass(1);
        var plan = OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(Gleaner, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true)!;
        OrvexApp.Service<FleetService>().BuildShip(plan, new CallbackContainer<int>(static _ => { }, static _ => { }), instant: false);
        _bench.Pass(1);
        MissionManager.ConsoleDialoguesEnabled = true;
        StartAnew();
        _bench.Pass(6);
        _bench.Click(Scenes.FindAll<ModuleIconWidget>().Find(static icon => icon.Context?.ModuleData.ModuleID == ModuleIDConsts.ShipyardModuleId)!.SceneObject);
        _bench.Await(SectionID.ShipConstruction_Reveal);
        _bench.Pass(5);
        Assert.False(_bench.Shows("talk/words"));
        _bench.StepUntil(() => _bench.Texts.Contains("CONTINUE"));
        _bench.ClickText("CONTINUE");
        _bench.StepUntil(() => Says("She"));
    }

    /// <summary>While the pay is on its way there is nothing else to say about the mission.</summary>
    [Fact]
    public void WhoCollectsAfterANewStartIsNotAskedAgainForWhatIsDone()
    {
        const int AnotherPair = 5003;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {AnotherPair}");
        for (var steps = 0; steps < 3; steps++)
            _bench.Control($"mission {AnotherPair}");
        StartAnew();
        ListenUntil(() => CanClick("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT", "Nobody pays.");
        _bench.Click("notice/order/lead");
        _bench.PassWithout(() => _bench.Shows("notice/goal") && _bench.TextOf("notice/goal").Contains("Gleaner", StringComparison.Ordinal), 8);
        Assert.False(MissionManager.Instance.IsMissionActive(AnotherPair));
    }

    /// <summary>Before the first fight a session begins on the map, without the way over the station.</summary>
    [Fact]
    public void WhoLeftBeforeHisFirstFightFindsTheMap()
    {
        _bench.ArriveAtHome();
        _bench.Control("give mission 5002");
        _bench.Restart("MasterScene");
        Read("There’s a raider at our star.");
        _bench.Await(SectionID.Navigation_System);
        Assert.Null(LoginSequence.Instance);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && Scenes.FindAll<FleetBarItem>().Count > 0);
        Assert.Null(Scenes.FindAll<StarbaseManager>().Find(static station => station.IsActiveAndEnabled));

        // Nothing says that the map is still busy.
        _bench.Pass(3);
        Assert.Equal(0, Scenes.FindAny<LoadingDotsController>()!.GetComponent<CanvasGroup>()!.Alpha);

        _bench.Go(SectionID.Starbase_Exterior);
        Assert.True(StarbaseManager.Instance.IsActiveAndEnabled);
    }

    /// <summary>The server has told of the first mission by then, and nobody has said a word.</summary>
    [Fact]
    public void WhoLeavesInTheOpeningStoryIsGreetedWhenTheyAreBack()
    {
        _bench.ArriveAtHome();
        _bench.TellsTheBeginning = true;
        _bench.Restart("MasterScene", _ =>
        {
            Preferences.Delete(SlideShowDirector.SlideShowSeenKey);
            Preferences.Delete(BulkDownloadHelper.BulkDownloadAllowedKey);
            _bench.Control("give mission 5000");
        });
        _bench.StepUntil(static () => Hub.SectionManager is { CurrentSection: SectionID.SlideShow, IsSectionChangeInProgress: false }, 60);
        _bench.Pass(1);
        _bench.TellsTheBeginning = false;
        _bench.Restart("MasterScene");
        Read("Good morning, commander.");
        Read("One question");
    }

    /// <summary>Also when they leave again before anybody has gone on. What they know already isn't announced as new.</summary>
    [Fact]
    public void ATalkGoesOnWithTheLineThatWasLeft()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Crane}");
        Read("Branwick dock. Brock.");
        _bench.StepUntil(() => Says("It needs ore."));
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => MissionManager.Instance.IsTalkDue, 60);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        // The place is no longer new to them.
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 1);
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words") != "");
        Assert.True(Says("It needs ore."), _bench.TextOf("talk/words"));
        _bench.Pass(1);
        Assert.Equal(0, _bench.Find("mission/new").GetComponent<CanvasGroup>()!.Alpha);
    }

    /// <summary>Somebody else has just called, which keeps a stranger waiting for a while.</summary>
    [Fact]
    public void AMissionIsNotShownBeforeAnybodyHasSpokenOfIt()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Feast}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        ListenUntil(static () => !MissionManager.Instance.MissionDialogueActive, "The talk doesn't end.");
        _bench.Pass(10);
        _bench.Control($"give mission {Drill}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Drill));
        _bench.PassWithout(static () => IsNoticed(Drill), 30);
        Read("Pilar Osei, from the drills.");
        ListenUntil(static () => IsNoticed(Drill), "Its notice doesn't come.");

        static bool IsNoticed(long mission) => Scenes.FindAll<MissionsNotificationPopoutWidget>().Any(notice => notice.Context?.MissionData?.Id == mission);
    }

    /// <summary>Somebody doesn't understand the first words, or the thanks for what they have done.</summary>
    [Theory]
    [InlineData(Raider, 0, "Un pillard", "There’s a raider at our star.")]
    [InlineData(Raider, 1, "Voilà qui est réglé.", "There’s a raider at our star.", "That’s settled.")]
    [InlineData(Crane, 0, "Quais de Branwick.", "Branwick dock. Brock.", "It needs ore.")]
    public void WhoChoosesHisLanguageInATalkHearsItFromTheFirstLine(int mission, int steps, string inFrench, params string[] lines)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {mission}");
        foreach (var line in lines[..^1])
            Read(line);
        for (; steps > 0; steps--)
            _bench.Control($"mission {mission}");
        _bench.StepUntil(() => Says(lines[^1]));
        _bench.Pass(1);
        _bench.Click("DefaultDialogueViewController/settings");
        _bench.Await(SectionID.GameSettings);
        foreach (var words in new[] { "Language", "Français", "YES" })
        {
            _bench.StepUntil(() => _bench.Texts.Contains(words));
            _bench.Pass(1);
            _bench.ClickText(words);
        }

        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        Read(inFrench);
        _bench.Pass(3);
        Assert.False(Says(inFrench));
    }

    [Fact]
    public void WhoLooksIntoTheSettingsHearsNoLineTwice()
    {
        const string First = "Branwick dock.", Second = "It needs ore.";
        _bench.ArriveAtHome();
        _bench.Control("give mission 5004");
        Read(First);
        _bench.StepUntil(() => Says(Second));
        _bench.Pass(1);
        _bench.Click("DefaultDialogueViewController/settings");
        _bench.Await(SectionID.GameSettings);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() =>
        {
            Assert.False(Says(First));
            return Says(Second);
        });
        Read(Second);
        Read("He’s said more today");
    }

    /// <summary>A fleet arrives while nobody looks, and the player leaves again before anybody could say so.</summary>
    [Fact]
    public void WhatIsDoneWhileTheGameIsClosedIsThankedForAfterwards()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {FortyYearsOfOil}");
        Read("Take the ore to Branwick yourself.");
        _bench.Restart("MasterScene", _ => _bench.Control($"mission {FortyYearsOfOil}"));
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Read("A ship. A real one.");
        Read("Forty for the gears.");
        _bench.Pass(1);

        // Only the question is still open.
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("talk/words"));
        Assert.True(Says("Forty for the gears."));
    }

    [Fact]
    public void WhoHasLeftInATalkDoesNotSeeTheStationBeforeIt()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.StepUntil(() => Says("Take the ore to Branwick yourself."));
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => SectionID.Starbase_Exterior.IsCurrent && !Screen.IsKept);
        Assert.True(Says("Take the ore to Branwick yourself."));
    }

    /// <summary>They do first what they have come for, and nobody talks meanwhile. What the story wants stands on its card all the same. By then they have forgotten how the talk began.</summary>
    [Fact]
    public void WhoLeavesInATalkForHoursReadsTheGoalUntilTheyRest()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Crane}");
        Read("Branwick dock. Brock.");
        _bench.StepUntil(() => Says("It needs ore."));
        _bench.RestartAll("MasterScene", away: 7200);
        _bench.ArriveAtHome();
        for (var way = 0; way < 100 && !_bench.Shows("notice/order/lead"); way++)
        {
            InputQueue.Push(InputEvent.MouseMove(new Vector2(300 + way, 500)));
            _bench.Pass(0.1f);
        }

        Assert.Equal((false, "Mine 60 ore"), (DialogueSystem.IsDialogueActive(), _bench.TextOf("notice/goal")));
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words") != "");
        Assert.True(Says("Branwick dock. Brock."), _bench.TextOf("talk/words"));
    }

    /// <summary>Somebody calls beside the story, and the player leaves before it is their turn.</summary>
    [Fact]
    public void WhoWaitsForHisTurnIsHeardAfterANewStart()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.Control($"give mission {RingAndWait}");
        Read("Take the ore to Branwick yourself.");
        _bench.Pass(5);
        StartAnew();
        Read("Larkin is on the line");
    }

    /// <summary>Somebody has waited for their turn longer, but the last words of the mission that is done belong to its pay.</summary>
    [Fact]
    public void LastWordsAreHeardBeforeANewMissionBegins()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Raider}");
        Read("There’s a raider at our star.");
        _bench.Control($"give mission {RingAndWait}");
        // They read how the fight has ended, and leave.
        MissionManager.IsTellingResult = static () => true;
        for (var step = 0; step < 2; step++)
            _bench.Control($"mission {Raider}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Any(static mission => mission is { Id: Raider, IsComplete: true }));
        _bench.Pass(1);
        MissionManager.IsTellingResult = null;
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("talk/words"));
        Assert.True(Says("That’s settled."), _bench.TextOf("talk/words"));
    }

    [Fact]
    public void AnExplanationThatWasNotReadToItsEndComesAgain()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 33 1");
        _bench.Await(SectionID.SlideShowDialog);
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.SlideShowDialog, IsSectionChangeInProgress: false }, 60);
        _bench.Click("box/next");
        _bench.Pass(1);
        _bench.Click("box/close");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void WhoWaitsForADecisionComesBeforeANewMission()
    {
        const int Bigger = 5014;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Bigger}");
        for (var status = ""; !status.Contains($"step {Bigger}03", StringComparison.Ordinal);)
            status = _bench.Control($"mission {Bigger}");
        ListenUntilAsked();

        _bench.Control($"give mission {RingAndWait}");
        _bench.Pass(3);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        // They know what was said before the question.
        ListenUntilAsked("Big things move.");

        void ListenUntilAsked(string known = "Larkin is on the line")
        {
            ListenUntil(
                () =>
                {
                    Assert.False(Says("Larkin is on the line") || Says(known));
                    return CanClick("cards/a/foot/choose");
                },
                "Nobody asks.");
        }
    }

    /// <summary>What somebody answers to a decision is a step of its own, which once ended with the lessons only.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoNeedsNoLessonsHearsTheAnswerAndIsPaid(bool leaves)
    {
        const int First = 5000, Bigger = 5014;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {First}");
        foreach (var choice in (string[])["", " 2", ""])
            _bench.Control($"mission {First}{choice}");
        _bench.Control($"give mission {Bigger}");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.True(TutorialManager.IsTutorialCompleted());
        for (var status = ""; !status.Contains($"step {Bigger}03", StringComparison.Ordinal);)
            status = _bench.Control($"mission {Bigger}");
        ListenUntil(() => CanClick("cards/b/foot/choose"), "Nobody asks.");
        _bench.Click("cards/b/foot/choose");
        if (leaves)
        {
            _bench.StepUntil(() => Says("Four bags!"));
            _bench.Restart("MasterScene");
            _bench.ArriveAtHome();
        }

        var isAnswered = false;
        ListenUntil(
            () =>
            {
                isAnswered |= Says("Four bags!");
                return MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: Bigger, State: MissionState.ObjectivesComplete });
            },
            "The mission doesn't end.");
        Assert.True(isAnswered, "Nobody answers.");
    }

    /// <summary>A fight was under way, and the station has its level already.</summary>
    [Fact]
    public void AllOfTheStoryThatHappenedWhileTheGameWasClosedIsHeardAfterwards()
    {
        const int WithoutPapers = 5009;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {WithoutPapers}");
        Read("Our letter was posted in the Quiet.");
        _bench.Control($"mission {WithoutPapers}");
        Read("Nico Tully, at your service.");
        Read("I’d tell you the way now.");
        _bench.Control($"mission {WithoutPapers}");
        Read("He added interest.");
        Read("He’s an explorer.");
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control($"mission {WithoutPapers}");
            _bench.Control($"mission {WithoutPapers}");
        });
        _bench.ArriveAtHome();
        Read("Paid in full!");
    }

    /// <summary>There nobody talks, so the words still wait when the game is closed, also when the pay was taken there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LastWordsOfWhatWasDoneOnAPageAreHeardAtTheNextStart(bool isPaid)
    {
        FinishTheDrillOnAPage(isPaid);
        _bench.Restart("MasterScene", _ => _bench.Control($"give mission {FortyYearsOfOil}"));
        _bench.ArriveAtHome();
        Read("It said thank you.");
    }

    /// <summary>Nobody talks on the page where it was shelved, nor of what is shelved.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMissionThatWasShelvedBeforeAnybodySpokeOfItIsHeardWhenItIsResumed(bool leaves)
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Drill}");
        Shelve();
        if (leaves)
            _bench.Restart("MasterScene");
        else
            _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.ArriveAtHome();
        _bench.PassWithout(DialogueSystem.IsDialogueActive, 10);

        _bench.Control($"mission {Drill}");
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Pass(1);
        _bench.Click("list/away");
        _bench.StepUntil(() => _bench.Texts.Contains("RESUME"));
        _bench.ClickText("RESUME");
        _bench.StepUntil(() => _bench.Texts.Contains("COLLECT"));
        _bench.Pass(1);
        _bench.ClickText("COLLECT");
        Read("Pilar Osei, from the drills.");
        Read("Send me somebody who listens.");
        Read("It said thank you.");
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Click("notice/order/lead");
        _bench.StepUntil(static () => !MissionManager.Instance.IsMissionActive(Drill));
    }

    /// <summary>After a new start it was to be heard first. Whoever was away for long can shelve it before that.</summary>
    [Fact]
    public void TheStoryDoesNotWaitForWhatIsShelved()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Drill}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Drill));
        _bench.RestartAll("MasterScene", away: 2 * 3600);
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        Shelve();
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => Says("Take the ore to Branwick yourself."), 15);
    }

    /// <summary>They are in its description, which the server sends when others could have begun. One answer that never comes doesn't keep everybody silent.</summary>
    [Theory]
    [InlineData("delay get_mission_specs 4", "It said thank you.", "Take the ore to Branwick yourself.")]
    [InlineData("stall get_mission_specs", "Take the ore to Branwick yourself.")]
    public void LastWordsOfWhatWasPaidComeFirstAlsoFromASlowServer(string fault, params string[] lines)
    {
        FinishTheDrillOnAPage(isPaid: true);
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(FortyYearsOfOil));
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.Login, IsSectionChangeInProgress: true }, 60);
        _bench.Control(fault);
        _bench.ArriveAtHome();
        foreach (var line in lines)
            Read(line);
        _bench.PassWithout(DialogueSystem.IsDialogueActive, 10);
    }

    /// <summary>The button of the step would let somebody speak out of turn, and once more afterwards.</summary>
    [Fact]
    public void NothingIsAskedForWhileEverybodyWaitsForLastWords()
    {
        FinishTheDrillOnAPage(isPaid: true);
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.Control($"mission {FortyYearsOfOil}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: FortyYearsOfOil, ActiveObjective.Type: ObjectiveType.DonateResources }));
        _bench.Pass(1);
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => Hub.Initialized && Hub.SectionManager is { CurrentSection: SectionID.Login, IsSectionChangeInProgress: true }, 60);
        _bench.Control("delay get_mission_specs 4");
        _bench.ArriveAtHome();
        _bench.StepUntil(() =>
        {
            Assert.False(CanClick("notice/order/lead"));
            return Says("It said thank you.");
        });
    }

    /// <summary>The last fight was under way. Its mission has also opened a part of the screen, as lessons do.</summary>
    [Fact]
    public void LastWordsAreHeardAfterAFightThatEndedWhileTheGameWasClosed()
    {
        const int TwoClaims = 5010;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {TwoClaims}");
        for (var step = 0; step < 3; step++)
            _bench.Control($"mission {TwoClaims}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: TwoClaims, ActiveObjective.Type: ObjectiveType.DefeatNpcGlobal }));
        _bench.Pass(1);
        _bench.Restart("MasterScene", _ => _bench.Control($"mission {TwoClaims}"));
        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.ArriveAtHome();
        Read("Received: one ferryman, undamaged.");
    }

    /// <summary>Also when the new one belongs to the story, which else comes first, and when the player looks for a while at a prize before.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasDoneMeanwhileIsThankedForBeforeANewMissionBegins(bool hasLeftAPrize)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {RingAndWait}");
        Read("Larkin is on the line");
        Read("My knee has the day off.");
        _bench.Pass(1);
        if (hasLeftAPrize)
        {
            _bench.Control("give module 0 2");
            _bench.Await(SectionID.RewardScreen);
            _bench.Pass(2);
        }

        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control($"give mission {FortyYearsOfOil}");
            _bench.Control($"mission {RingAndWait}");
        });
        if (hasLeftAPrize)
        {
            _bench.Await(SectionID.RewardScreen);
            _bench.Pass(25);
            _bench.ClickText("COLLECT");
        }
        else
            _bench.ArriveAtHome();

        Read("Wait a moment.");
    }

    /// <summary>The server has paid a mission and begun what follows it, and its answer comes to nobody any more.</summary>
    [Theory]
    [InlineData(RingAndWait, "Larkin is on the line", "My knee has the day off.")]
    [InlineData(Letter, "See? No name", "It’s the hour", "So somebody wrote", "The postmark would know")]
    public void AMissionThatBeganWhileTheGameWasClosedIsHeardFromItsFirstLine(int mission, params string[] lines)
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control($"give mission {FortyYearsOfOil}");
        Read("Take the ore to Branwick yourself.");
        _bench.Pass(1);
        _bench.Restart("MasterScene", _ => _bench.Control($"give mission {mission}"));
        _bench.ArriveAtHome();
        foreach (var line in lines)
            Read(line);
    }

    /// <summary>Whoever builds ahead has all that it asks for.</summary>
    [Fact]
    public void AMissionThatWasDoneBeforeItBeganIsHeardWholeAfterwards()
    {
        const int SecondShip = 5003;
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control($"give mission {SecondShip}");
            for (var step = 0; step < 3; step++)
                _bench.Control($"mission {SecondShip}");
        });
        _bench.ArriveAtHome();
        foreach (var line in (string[])["One ship is a worry.", "Your ship scraped", "Drydock B", "Every fleet", "She floats."])
            Read(line);
    }

    /// <summary>The screen of the rewards stays until the server has answered, and says when it refuses.</summary>
    [Fact]
    public void NobodyIsPaidTwice()
    {
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {FortyYearsOfOil}");
        for (var step = 0; step < 3; step++)
            _bench.Control($"mission {FortyYearsOfOil}");
        OpenRewards();
        var owned = Owned;
        _bench.Control("refuse complete_mission 1 active_mission");
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal(SectionID.RewardScreen, Hub.SectionManager.CurrentSection);
        _bench.ClickText("CLOSE");
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.True(MissionManager.Instance.IsMissionActive(FortyYearsOfOil));

        OpenRewards();
        _bench.Control("lose complete_mission");
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => _bench.Asked("complete_mission") > 1);
        Assert.Equal(SectionID.RewardScreen, Hub.SectionManager.CurrentSection);
        _bench.Control("heal");
        StartAnew();
        Assert.False(MissionManager.Instance.IsMissionActive(FortyYearsOfOil));
        Assert.Equal(owned + Pay, Owned);
    }

    /// <summary>In a talk, before a decision, while the pay flies, with a crate half open: ten times within ten minutes.</summary>
    [Fact]
    public void WhoLeavesInTheMiddleOfEverythingFindsAllOfItOnce()
    {
        const int Quill = 5302, Bigger = 5014;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Quill}");
        for (var talks = 0; talks < 3; talks++)
        {
            _bench.StepUntil(DialogueSystem.IsDialogueActive);
            _bench.Pass(1);
            Leave();
        }

        ListenUntil(() => CanClick("notice/order/lead"), "Nobody has finished.");
        _bench.Control($"mission {Quill}");
        _bench.Control($"mission {Quill}");
        ListenUntil(() => CanClick("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT", "Nobody pays.");
        var owned = Owned;
        for (var flights = 0; flights < 2; flights++)
        {
            _bench.Click("notice/order/lead");
            _bench.StepUntil(static () => FlyByComponent.IsAnyShown);
            _bench.Pass(0.3f);
            Leave();
            Assert.Equal(owned, Owned);
            ListenUntil(() => CanClick("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT", "Nobody pays any more.");
        }

        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => !MissionManager.Instance.IsMissionActive(Quill));
        Leave();
        Assert.Equal(owned + 250, Owned);

        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Go(SectionID.Shop_List);
        _bench.StepUntil(() => _bench.Texts.Contains("TAKE IT"));
        _bench.Pass(1);
        _bench.ClickText("TAKE IT");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Pass(1);
        Leave();
        _bench.StepUntil(() => _bench.Texts.Contains("ALL YOURS"));
        _bench.Pass(1);
        _bench.ClickText("DONE");
        _bench.Pass(1);
        owned = Owned;
        Leave();
        _bench.PassWithout(() => _bench.Texts.Contains("ALL YOURS"), 5);
        Assert.Equal(owned, Owned);

        MissionManager.ConsoleDialoguesEnabled = true;
        _bench.Control($"give mission {Bigger}");
        for (var status = ""; !status.Contains($"step {Bigger}03", StringComparison.Ordinal);)
            status = _bench.Control($"mission {Bigger}");
        for (var questions = 0; questions < 2; questions++)
        {
            ListenUntil(() => CanClick("cards/a/foot/choose"), "Nobody asks.");
            Leave();
        }

        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.AssertAgreed();

        void Leave()
        {
            _bench.RestartAll("MasterScene", away: 30);
            _bench.ArriveAtHome();
            Assert.NotEqual(SectionID.Interstitial, Hub.SectionManager.CurrentSection);
        }
    }

    private static long Owned => OrvexApp.Service<ResourcesService>().TryGetResourceByID(Ironvar, out var owned) ? owned.Amount : 0;

    private void FinishTheDrillOnAPage(bool isPaid)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Drill}");
        Read("Pilar Osei, from the drills.");
        Read("Send me somebody who listens.");
        _bench.Pass(1);
        Assert.True(Hub.App.OpenUrl("drevan://link/shop"));
        _bench.Await(SectionID.Shop_List);
        _bench.Control($"mission {Drill}");
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Any(static mission => mission is { Id: Drill, IsComplete: true }));
        if (isPaid)
        {
            MissionManager.Instance.CompleteMission(MissionManager.Instance.GetActiveMissions().Find(static mission => mission.Id == Drill)!);
            _bench.StepUntil(static () => !MissionManager.Instance.IsMissionActive(Drill));
        }
    }

    private void Shelve()
    {
        _bench.StepUntil(() => _bench.Shows("marks/archive"));
        _bench.Pass(1);
        _bench.ClickText("SHELVE");
        _bench.StepUntil(() => _bench.Shows("list/away"));
        _bench.Pass(1);
    }

    private void StartAnew()
    {
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
    }

    private void OpenRewards()
    {
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Click("notice/order/lead");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(2);
    }

    private bool Says(string line) => _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith(line, StringComparison.Ordinal);

    private bool CanClick(string button) => _bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button));

    private void ListenUntil(Func<bool> isThere, string otherwise)
    {
        for (var end = Clock.Time + 150; !isThere(); _bench.Pass(1))
        {
            Assert.True(Clock.Time < end, otherwise);
            if (CanClick(Skip))
                _bench.Click(Skip);
        }
    }

    private void Read(string line)
    {
        _bench.StepUntil(() => Says(line), wanted: $"somebody says \"{line}\"");
        _bench.Pass(1);
        _bench.Click(Skip);
    }

    private void Tap(string target)
    {
        Shown(target);
        _bench.Pass(1);
        _bench.Click(Hub.TutorialManager!.TutorialTargetObject!.GetComponent<TutorialComponentBase>()!.GetCenter());
    }

    /// <summary>After whatever there is to say before it.</summary>
    private void Shown(string target)
    {
        for (var end = Clock.Time + 60; Shown() != target; _bench.Pass(0.5f))
        {
            Assert.True(Clock.Time < end, $"{target} isn't shown, but {Shown() ?? "nothing"}.");
            if (CanClick(Skip))
                _bench.Click(Skip);
        }

        static string? Shown() => Hub.TutorialManager?.TutorialTargetObject is { } shown ? shown.GetComponent<TutorialComponentBase>()!.TutorialId : null;
    }
}
