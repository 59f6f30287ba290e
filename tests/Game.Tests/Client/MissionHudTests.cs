using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.SharedFeatures.UI.Widgets;
using Vantro.Orvex.Tournaments;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Missions as the player meets them: somebody asks, a notice leads there, and pays at the end.</summary>
[Collection("one client")]
public sealed class MissionHudTests : IDisposable
{
    private const int FirstLamp = 5001, Raider = 5002, SecondShip = 5003, Crane = 5005, Letter = 5007, Yesterday = 5008, TwoClaims = 5010, Knock = 5013, Drill = 5303, Feast = 5306, Ring = 5309, Hunt = 9048;
    private const long Aldermere = 1001, AldermereIII = 100103;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AMissionLeadsFromItsFirstWordsToItsPay()
    {
        Begin(Raider);
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/goal") == "Defeat a hostile");

        // The goal stays, however long the player looks elsewhere.
        _bench.Pass(8);
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection is SectionID.Navigation_Galaxy or SectionID.Navigation_System);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));

        // Nobody talks over the panel that this has opened.
        _bench.Control($"mission {Raider}");
        _bench.Pass(5);
        Assert.False(DialogueSystem.IsDialogueActive());
        _bench.Press(Key.Escape);
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        Assert.Equal("Recall a fleet", _bench.TextOf("notice/goal"));
        Finish(Raider);
        Assert.Equal("COLLECT", _bench.TextOf("notice/order/lead"));

        // A refused pay can be asked for again.
        _bench.Control("refuse complete_mission 1 active_mission");
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("box/answers") && _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Pass(1);
        _bench.Click("notice/order/lead");
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("notice/goal") && _bench.TextOf("notice/goal") == "Recall a fleet");
            return !MissionManager.Instance.IsMissionActive(Raider);
        });
        Assert.Equal(2, _bench.Asked("complete_mission"));

        // The next speaker begins unasked, once the prize was seen.
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        Assert.False(FlyByComponent.IsAnyShown);
    }

    /// <summary>The notice came back when the next speaker had finished, and a press brought nothing but an error.</summary>
    [Fact]
    public void WhatWasCollectedOnAnotherDeviceIsNotOfferedAnyMore()
    {
        Begin(Raider);
        for (var step = 0; step < 2; step++)
            Finish(Raider);
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.ActElsewhere(player => _bench.Server.Get<MissionDesk>().Pay(player, Raider));
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 90);
        ListenToAll();
        _bench.PassWithout(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT", 8);
    }

    [Fact]
    public void AVictoryIsReadBeforeAnybodyTalksOrTellsWhatItBrought()
    {
        AttackTheRaider();

        var (news, seconds) = ("", 0f);
        _bench.StepUntil(() =>
        {
            seconds += news == "" ? 0 : Clock.Delta;
            if (news == "" && _bench.Shows("banner/body/words/news/title"))
                news = _bench.TextOf("banner/body/words/news/title");
            return DialogueSystem.IsDialogueActive();
        }, 120);
        Assert.Equal("Victory", news);
        Assert.InRange(seconds, 3, 6);
    }

    /// <summary>The fight ends while the game is closed.</summary>
    [Fact]
    public void WhoComesBackReadsOfTheirVictoryBeforeAnybodyTalks()
    {
        AttackTheRaider();
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState == FleetState.Battling, 60);
        _bench.RestartAll("MasterScene", away: 60);
        var isTold = false;
        _bench.StepUntil(() =>
        {
            isTold |= _bench.Texts.Contains("Victory");
            return DialogueSystem.IsDialogueActive();
        }, 120);
        Assert.True(isTold);
    }

    /// <summary>The story has just gone on, which keeps a stranger waiting for a while.</summary>
    [Fact]
    public void LastWordsComeRightBehindThePay()
    {
        Begin(Feast);
        _bench.Control($"give mission {Crane}");
        ListenToAll();
        _bench.Control($"mission {Feast}");
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        Assert.False(DialogueSystem.IsDialogueActive());
        MissionManager.Instance.CompleteMission(Mission(Feast));
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith("A buoy.", StringComparison.Ordinal), 10);
    }

    /// <summary>By a new mission, by the next step of one, for which the card asks already, and by last words.</summary>
    [Fact]
    public void TheStoryGoesOnWhereSomebodyElseHasJustSpoken()
    {
        Begin(Feast);
        _bench.Control($"give mission {Knock}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 10);
        ListenToAll();
        foreach (var stranger in (int[])[Drill, Ring])
        {
            _bench.Control($"give mission {stranger}");
            WaitForTurn();
            ListenToAll();
            _bench.Control($"mission {Knock}");
            _bench.StepUntil(DialogueSystem.IsDialogueActive, 10);
            ListenToAll();
        }
    }

    /// <summary>Both have waited for the end of a fight when the game was closed.</summary>
    [Fact]
    public void TheStoryGoesOnBeforeAStrangerWhoHadToWait()
    {
        Begin(Yesterday);
        _bench.Control($"mission {Yesterday}");
        ListenToAll();
        var isTelling = MissionManager.IsTellingResult;
        MissionManager.IsTellingResult = static () => true;
        _bench.Control($"give mission {Feast}");
        _bench.Pass(3);
        MissionManager.IsTellingResult = isTelling;
        _bench.Restart("MasterScene", _ => _bench.Control($"mission {Yesterday}"));
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words") != "");
        Assert.Equal("Brock", _bench.TextOf("talk/name"));
    }

    /// <summary>Minutes later there was a finished task that the player had never heard of. The story has just gone on, which keeps a stranger waiting: nor is there any pay meanwhile.</summary>
    [Fact]
    public void WhoAsksForWhatIsDoneIsHeardAllTheSame()
    {
        Begin(Crane);
        _bench.ActElsewhere(player =>
        {
            var roster = _bench.Server.Get<Roster>();
            roster.Store(player, roster.Of(player.Id)[0] with { Level = 5 });
        });
        _bench.Control($"give mission {Drill}");
        _bench.StepUntil(() =>
        {
            Assert.False(_bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT" && PlayBench.TakesClicks(_bench.Find("notice/order/lead")));
            return _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith("Pilar Osei", StringComparison.Ordinal);
        });
    }

    /// <summary>It lay across the face of whoever began to talk.</summary>
    [Fact]
    public void APassingWordIsReadBeforeAnybodyTalks()
    {
        _bench.ArriveAtHome();
        // After a start everybody lets the player look first.
        _bench.Pass(8);
        _bench.Control($"give mission {Feast}");
        UIManager.Instance.ShowTransientBox("hunt_later", MissionsLocaleSettings.MissionsStaticCategory);
        _bench.StepUntil(IsWordThere);
        _bench.StepUntil(() => DialogueSystem.IsDialogueActive() || !IsWordThere());
        Assert.False(DialogueSystem.IsDialogueActive());
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 1);

        static bool IsWordThere() => UIManager.Instance.TransientBoxPopup.IsShownOrShowing;
    }

    /// <summary>Else the press would go to whoever begins to talk.</summary>
    [Theory]
    [InlineData(1, "Recall a fleet")]
    [InlineData(2, "An Unwelcome Toll")]
    public void NothingNewIsAskedForWhereSomebodyIsAboutToTalk(int steps, string goal)
    {
        Begin(Raider);
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead"));
        for (var step = 1; step < steps; step++)
        {
            Finish(Raider);
        }

        var isTelling = MissionManager.IsTellingResult;
        MissionManager.IsTellingResult = static () => true;
        _bench.Control($"mission {Raider}");
        _bench.StepUntil(static () => MissionManager.Instance.IsTalkDue);
        _bench.Pass(1);
        Assert.Equal(0, _bench.Find("notice").GetComponent<CanvasGroup>()!.Alpha);

        MissionManager.IsTellingResult = isTelling;
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/goal") == goal);
    }

    /// <summary>Whoever has something to say waits until the panel is closed. The pay went all the same, at once or for a goal that couldn't take its place, and the press fell on nothing.</summary>
    [Fact]
    public void WhatIsToBeCollectedStaysBesideAnOpenPanel()
    {
        Begin(Knock);
        _bench.Control($"give mission {Feast}");
        WaitForTurn();
        ListenToAll();
        Finish(Feast);
        _bench.OpenMap(new NodeAddress(Aldermere));
        _bench.StepUntil(() => POI.Get(AldermereIII) != null);
        _bench.Pass(1);
        _bench.Tap(POI.Get(AldermereIII)!);
        _bench.StepUntil(static () => ParentObjectViewerLoadAndShow.IsOpen);
        _bench.Control($"give mission {Crane}");
        _bench.StepUntil(static () => MissionManager.Instance.IsTalkDue);
        _bench.Pass(10);
        _bench.Click("notice/order/lead");
        _bench.StepUntil(static () => !MissionManager.Instance.IsMissionActive(Feast));
    }

    /// <summary>A press on the goal's button may be on its way, and would lead elsewhere.</summary>
    [Fact]
    public void TheGoalKeepsItsPlaceWhileAnotherMissionGetsOn()
    {
        Begin(Crane);
        _bench.Control($"give mission {Hunt}");
        WaitForTurn();
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        var (other, goal) = (Mission(Hunt), _bench.TextOf("notice/goal"));
        MissionEvents.TriggerObjectiveProgressEvent(other, other.ActiveObjective!);
        Assert.Equal((goal, "0 / 3"), (_bench.TextOf("notice/goal"), _bench.TextOf("ways/missions/far")));

        _bench.StepUntil(() => !_bench.Shows("ways/missions/far"));

        // Nor does it take the place where both have waited for somebody to finish.
        _bench.Control($"give mission {Feast}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        MissionEvents.TriggerObjectiveProgressEvent(other, other.ActiveObjective!);
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        Assert.Equal((goal, "0 / 3"), (_bench.TextOf("notice/goal"), _bench.TextOf("ways/missions/far")));
    }

    /// <summary>Whoever is led needn't collect something else before they see what they are asked for. A red number tells that it waits.</summary>
    [Fact]
    public void WhatALessonAsksForComesBeforeThePayForOtherWork()
    {
        Begin(Raider);
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"), 90);
        Assert.False(TutorialManager.IsTutorialCompleted());
        _bench.Pass(2);
        var goal = _bench.TextOf("notice/goal");
        _bench.Control($"give mission {Feast}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Feast));
        _bench.Control($"mission {Feast}");
        _bench.StepUntil(static () => Mission(Feast).IsComplete);
        _bench.Pass(5);
        ListenUntil(() => !MissionManager.Instance.MissionDialogueActive && MissionManager.Instance.IsDialogueQueueEmpty() && _bench.Shows("notice/order/lead"));
        Assert.Equal((goal, 1), (_bench.TextOf("notice/goal"), Hub.PipManager.GetPipCount(PipType.SideworkDone)));

        // The next step needs no lesson. First they are told what the pay is for.
        _bench.Control($"mission {Raider}");
        ListenToAll();
        WaitForTurn();
        ListenToAll();
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
    }

    /// <summary>However long they take until they press: the next mission's order may call a fleet away from its work.</summary>
    [Fact]
    public void NothingTakesThePlaceOfTheGoalUnderTheMouse()
    {
        Begin(Crane);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        var goal = _bench.TextOf("notice/goal");
        _bench.Control($"give mission {Hunt}");
        WaitForTurn();
        ListenToAll();
        _bench.PointAt("notice/order/lead");
        _bench.Pass(5);
        MissionManager.Instance.HandleNewNotification(MissionNotificationPriority.MissionComplete, Mission(Hunt), null);
        _bench.Pass(10);
        Assert.Equal(goal, _bench.TextOf("notice/goal"));

        _bench.PointAt("screen/map");
        _bench.StepUntil(() => _bench.TextOf("notice/goal") != goal);
        Assert.False(PlayBench.TakesClicks(_bench.Find("notice/order/lead")));
    }

    [Fact]
    public void TheStoryKeepsItsPlaceWhenADayBringsSomething()
    {
        Begin(Crane);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        var goal = _bench.TextOf("notice/goal");
        Assert.True(TournamentManager.Instance.TryGetDailies(EventCategories.Dailymilestone, out var rounds, excludeClosed: true));
        var ladders = Scenes.FindAll<MissionsHudViewController>().First().SceneObject.Find("ways/ladders")!;
        ladders.SetActive(true);
        _bench.Pass(1);
        var place = ladders.Transform.Position;
        MissionManager.Instance.HandleNewNotification(MissionNotificationPriority.Announcement, (IMission)rounds[0], null);
        _bench.Pass(1);
        Assert.Equal((goal, "Missions", "Today’s Round"), (_bench.TextOf("notice/goal"), _bench.TextOf("ways/missions/words"), _bench.TextOf("ways/missions/other")));
        Assert.Equal(place, ladders.Transform.Position);
        _bench.Click("ways/missions");
        _bench.Await(SectionID.Missions_DailyGoals);
    }

    /// <summary>It lay under the button.</summary>
    [Fact]
    public void WhoCanHelpAllReadsWhatElseIsNewBesideTheGoal()
    {
        Begin(Crane);
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.Control("alliance ask");
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.Shows("all/help"), 90);
        Assert.True(TournamentManager.Instance.TryGetDailies(EventCategories.Dailymilestone, out var rounds, excludeClosed: true));
        MissionManager.Instance.HandleNewNotification(MissionNotificationPriority.Announcement, (IMission)rounds[0], null);
        _bench.StepUntil(() => _bench.Shows("ways/missions/other"));
        _bench.Step(2);
        Assert.False(_bench.Shows("all/help"));

        // Also for whoever has been elsewhere meanwhile.
        var place = Hub.SectionManager.CurrentSection;
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Go(place);
        _bench.PassWithout(() => _bench.Shows("ways/missions/other") && _bench.Shows("all/help"), 10);
        Assert.True(_bench.Shows("all/help"));
    }

    [Fact]
    public void ThePrizeOfADayIsCollectedWhereItIsTold()
    {
        var day = Finish(EventCategories.Dailymilestone);
        Assert.Equal("Today’s task done", _bench.TextOf("notice/mission"));
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => !day.IsRewardClaimable);
    }

    /// <summary>It waits for news of missions, but those of the day come only after the lessons.</summary>
    [Fact]
    public void WhoeverIsLedSeesAPrizeOfTheirs()
    {
        const int FirstSteps = 5001;
        _bench.ArriveAtHome();
        _bench.Control("event hunt begin 0 60");
        _bench.Control("event hunt points 150");
        _bench.Control($"give mission {FirstSteps}");
        ListenToAll();
        _bench.StepUntil(static () => TutorialManager.Instance.HasStepAhead);
        Assert.True(TournamentManager.Instance.TryGetDailies(EventCategories.Dailygoals, out var goals, excludeClosed: true));
        MissionManager.Instance.HandleNewNotification(MissionNotificationPriority.Announcement, (IMission)goals[0], null);
        _bench.Control("clock 200000");
        _bench.Await(SectionID.Shop_Summary);
    }

    /// <summary>The red number above goes on telling of it.</summary>
    [Fact]
    public void ThePrizeOfADayMakesRoomForTheStory()
    {
        Finish(EventCategories.Dailygoals);
        _bench.StepUntil(() => _bench.Shows("notice/goal") && _bench.TextOf("notice/goal") == "Recall a fleet", 15);
        Assert.InRange(Hub.PipManager.GetPipCount(PipType.Dailies), 1, 9);
    }

    /// <summary>Somebody has called, and waits for their turn to say what for.</summary>
    [Fact]
    public void PayStaysUntilSomethingElseCanTakeItsPlace()
    {
        Begin(Feast);
        _bench.Control($"mission {Feast}");
        ListenToAll();
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Control($"give mission {Hunt}");
        _bench.PassWithout(() => _bench.Find("notice").GetComponent<CanvasGroup>()!.Alpha == 0, 15);
    }

    /// <summary>Also for whoever needs no lessons.</summary>
    [Fact]
    public void ThePayOfAStrangerMakesRoomForTheStory()
    {
        const int First = 5000;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var order in new[] { $"give mission {First}", $"mission {First}", $"mission {First} 2", $"mission {First}", $"give mission {Feast}", $"mission {Feast}" })
            _bench.Control(order);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.StepUntil(() => _bench.TextOf("notice/goal") == "Upgrade Operations to level 2", 15);
        Assert.Equal((true, 1), (TutorialManager.IsTutorialCompleted(), Hub.PipManager.GetPipCount(PipType.SideworkDone)));
    }

    /// <summary>A goal of the day is collected, which takes as long as its prizes fly.</summary>
    [Fact]
    public void WhatIsFinishedWhilePrizesFlyKeepsItsNotice()
    {
        Finish(EventCategories.Dailygoals);
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Click("notice/order/lead");
        _bench.PointAt("screen/map");
        _bench.Control($"mission {Raider}");
        _bench.Pass(3);
        Assert.Equal(Raider, Scenes.FindAll<MissionsNotificationPopoutWidget>().Select(static notice => notice.Context?.MissionData?.Id).FirstOrDefault(static mission => mission != null));
    }

    /// <summary>The first of today's is done, and its notice offers the prize.</summary>
    ITournament Finish(EventCategories category)
    {
        Begin(Raider);
        _bench.Control($"mission {Raider}");
        ListenToAll();
        Assert.True(TournamentManager.Instance.TryGetDailies(category, out var todays, excludeClosed: true));
        var done = (ITournament)todays[0];
        _bench.Control($"event {done.ConfigId} points 100000");
        _bench.StepUntil(() => done.IsRewardClaimable);
        // Without a menu nobody is told yet.
        PersistentPrefsManager.Instance.SetInt("hud_open", (int)HUDElementsMask.All, true);
        MissionManager.Instance.HandleNewNotification(MissionNotificationPriority.MissionComplete, (IMission)done, null);
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        return done;
    }

    [Fact]
    public void APressOnTheWayIntoTheStationCounts()
    {
        Begin(Feast);
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.Starbase_Interior);
        Assert.True(Hub.SectionManager.IsSectionChangeInProgress);
        // By Enter: for the mouse a cover lies over the screen from the next frame on.
        _bench.Find("ways/missions").GetComponent<Button>()!.OnSubmit(null!);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is SectionID.Missions_AcceptedList or SectionID.Missions_AvailableList);
    }

    /// <summary>Whoever reads along taps on at the same place, where a button has come up meanwhile. A quick hand isn't steady.</summary>
    [Theory]
    [InlineData(0.7f, 0, SectionID.Starbase_Exterior)]
    [InlineData(0.7f, 60, SectionID.Starbase_Exterior)]
    [InlineData(0.7f, 300, SectionID.Starbase_Interior)]
    [InlineData(1.2f, 0, SectionID.Starbase_Interior)]
    public void OneMoreTapAfterTheLastWordLeadsNowhere(float seconds, float aside, SectionID place)
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var door = ((RectTransform)_bench.Find("enter").Transform).ScreenRect.Center;
        _bench.Control($"give mission {Feast}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        for (var taps = 0; taps < 20 && DialogueSystem.IsDialogueActive(); taps++)
        {
            _bench.Pass(1);
            _bench.Click(door - new Vector2(aside, 0));
        }

        _bench.Pass(seconds);
        _bench.Click(door);
        _bench.Pass(2);
        Assert.Equal(place, Hub.SectionManager.CurrentSection);
    }

    /// <summary>Both wait until the player is there, and the talk came first.</summary>
    [Fact]
    public void WhatIsWonOnTheWayIsSeenBeforeAnybodyTalks()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.InventoryList);
        _bench.Pass(1);
        _bench.Control($"give mission {FirstLamp}");
        _bench.Pass(1);
        var isShown = false;
        SectionManager.Leaving += Win;
        try
        {
            SectionManager.GoBack();
            _bench.StepUntil(() => isShown, 5);
        }
        finally
        {
            SectionManager.Leaving -= Win;
        }

        _bench.StepUntil(DialogueSystem.IsDialogueActive);

        SectionManager.CheckFeedback Win(SectionStatus status, SectionManager.SectionLeavePhases phase, SectionStorage storage)
        {
            if (phase == SectionManager.SectionLeavePhases._04_SectionWasDeactivated)
                UIManager.Instance.ShowInTurn(() => isShown = true);
            return SectionManager.CheckFeedback.Ok;
        }
    }

    /// <summary>The words about whoever has joined belong to that prize.</summary>
    [Fact]
    public void ALaterPrizeIsNotIntroducedByWhoeverJoinedBefore()
    {
        Begin(Crane);
        MissionManager.ConsoleDialoguesEnabled = false;
        for (var step = 0; step < 3; step++)
            _bench.Control($"mission {Crane}");
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Click("notice/order/lead");
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Shows("box/line") && _bench.TextOf("box/line").Contains("crane"));
        while (SectionID.RewardScreen.IsCurrent)
        {
            _bench.Pass(2);
            if (_bench.Shows("collect"))
                _bench.Click("collect");
        }

        _bench.Control("give module 0 2");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(1);
        Assert.False(_bench.Shows("box/line") && _bench.TextOf("box/line") != "");
    }

    /// <summary>A single thing hung over its notice, and all of them were gone before one could read them.</summary>
    [Fact]
    public void PayIsReadInTheMiddleUntilThePlayerGoesOn()
    {
        Begin(FirstLamp);
        _bench.Control($"mission {FirstLamp}");
        Finish(FirstLamp);
        _bench.Click("notice/order/lead");
        _bench.StepUntil(static () => FlyByComponent.IsAnyShown);
        _bench.Pass(2.8f);
        var card = Assert.Single(Scenes.FindAll<FlyByComponent>(), static card => card.IsActiveAndEnabled);
        Assert.Equal(Screen.Width / 2, card.Transform.Position.X, 1f);
        _bench.Click(new Vector2(Screen.Width / 2f, 20));
        _bench.Pass(1);
        Assert.False(FlyByComponent.IsAnyShown);
    }

    [Fact]
    public void WhatWasPaidFliesToWhereItIsKept()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.LeaveFor(SectionID.InventoryList);
        _bench.Pass(1);
        var metal = new InventoryItem(new ResourceData(OrvexApp.Service<ResourcesService>().GetResourceSpec(2), 200), false);
        var officer = new InventoryItem(Hub.InventoryManager.GetInventory(InventoryId.Officers)!.Items[0].Officer, false);
        PrizeFlight.Prepare([metal, officer]);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => FlyByComponent.IsAnyShown);
        Assert.True(PrizeFlight.IsDue);
        var cards = Scenes.FindAll<FlyByComponent>().Where(static card => card.IsActiveAndEnabled).ToList();
        _bench.StepUntil(() => cards.TrueForAll(static card => card.GetComponentInChildren<VisibilityController>()!.VisibilityState == VisibilityState.Visible));
        Assert.Equal(Screen.Width / 2, cards.Average(static card => card.Transform.Position.X), 1f);
        // Whoever comes aboard has a name and no number.
        Assert.DoesNotContain(cards.Find(card => card.GetComponent<InventoryItemInfoWidget>()!.Context == officer)!.GetComponentsInChildren<Label>(), static label => label.Layout.Text.StartsWith('+'));
        // One dark band for all of them: several would make it black.
        Assert.Single(cards, static card => card.Transform.Children.Any(static part => part.SceneObject is { Name: "band", ActiveSelf: true }));
        _bench.StepUntil(static () => !FlyByComponent.IsAnyShown);
        Assert.Equal(2, cards.Count);
        Assert.All(new[] { 2, NameHash.Of("officer") }, place =>
            Assert.Contains(cards, card => (card.Transform.Position - Hub.UIRegistry.GetTransforms(place)![0].GetCenter()).Length() < 60));

        // Each of these swells for a moment.
        List<RectTransform> places = [.. new[] { 2, NameHash.Of("officer") }.Select(static place => Hub.UIRegistry.GetTransforms(place)![0])];
        _bench.StepUntil(() => places.TrueForAll(static place => place.LocalScale.X > 1.1f), 1);
        _bench.Pass(1);
        Assert.All(places, static place => Assert.Equal(Vector3.One, place.LocalScale));
    }

    /// <summary>A crate pays many things at once.</summary>
    [Theory]
    [InlineData("en")]
    [InlineData("ar")]
    public void AllThatWasPaidFitsIntoAnUprightWindow(string language)
    {
        const int things = 8;
        _bench.ArriveAtHome();
        Screen.SetSize(1080, 1920);
        try
        {
            Fonts.Language = language;
            _bench.Pass(2);
            _bench.LeaveFor(SectionID.InventoryList);
            _bench.Pass(1);
            var metal = OrvexApp.Service<ResourcesService>().GetResourceSpec(2);
            PrizeFlight.Prepare([.. Enumerable.Range(1, things).Select(amount => new InventoryItem(new ResourceData(metal, amount), false))]);
            _bench.Press(Key.Escape);
            _bench.StepUntil(static () => FlyByComponent.IsAnyShown);
            var cards = Scenes.FindAll<FlyByComponent>().Where(static card => card.IsActiveAndEnabled).ToList();
            _bench.StepUntil(() => cards.TrueForAll(static card => card.GetComponentInChildren<VisibilityController>()!.VisibilityState == VisibilityState.Visible));
            Assert.Equal(things, cards.Count);
            Assert.All(cards, static card => Assert.InRange(card.Transform.Position.X, 80, Screen.Width - 80));
        }
        finally
        {
            Fonts.Language = "en";
            Screen.SetSize(1920, 1080);
        }
    }

    [Fact]
    public void TheNoticeTellsFromTheStartHowFarAStepIs()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 0 2");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control($"give mission {SecondShip}");
        ListenToAll();
        ComeBack();
        _bench.StepUntil(() => _bench.Shows("notice/reached"));
        _bench.Pass(1);
        Assert.Equal(2 / 3f, ((RectTransform)_bench.Find("notice/reached/fill").Transform).AnchorMax.X, 0.01f);
    }

    /// <summary>Outside and on the map nothing else tells a newcomer of it.</summary>
    [Fact]
    public void TheCardOfATaskShowsHowFarItsWorkIs()
    {
        const float Minutes = 8;
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 0 4", "module 1 4", "module 5 4", "resource 2 5000", "resource 3 5000" })
            _bench.Control($"give {gift}");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(2);
        _bench.Click("collect");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control($"give mission {Yesterday}");
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/reached"));
        var fill = (RectTransform)_bench.Find("notice/reached/fill").Transform;
        Assert.Equal(4 / 5f, fill.AnchorMax.X, 0.01f);
        OrvexApp.Service<StarbaseService>().UpgradeStarbaseModule(0, 5, instant: false, null!);
        _bench.StepUntil(() => fill.AnchorMax.X < 0.05f);
        _bench.Pass(Minutes / 4 * 60);
        Assert.Equal(0.25f, fill.AnchorMax.X, 0.05f);
    }

    /// <summary>Players build ahead, and the letter is a riddle without its first lines. Nobody talks in the shop, so there all is done, and perhaps paid, before anybody could begin.</summary>
    [Theory]
    [InlineData(SectionID.Starbase_Exterior, false)]
    [InlineData(SectionID.Shop_List, false)]
    [InlineData(SectionID.Shop_List, true)]
    public void WhoRunsAheadHearsTheStoryInItsOrder(SectionID place, bool isPaid)
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("give module 0 4");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Go(place);
        _bench.Control($"give mission {Letter}");
        if (place == SectionID.Shop_List)
        {
            _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: Letter, IsComplete: true }));
            if (isPaid)
                _bench.ActElsewhere(player => _bench.Server.Get<MissionDesk>().Pay(player, Letter));
            _bench.StepUntil(() => MissionManager.Instance.IsMissionActive(Letter) != isPaid);
            _bench.Press(Key.Escape);
            // It isn't announced as new any more.
            Assert.Equal(0, HowNew());
        }

        Assert.Equal(["See?", "It’s", "So", "The", "In"], Hear().Take(5));
    }

    /// <summary>On the page of missions nobody talks, and its button offered the pay for a riddle that they had never heard of.</summary>
    [Fact]
    public void WhoRunsAheadIsToldWhatForBeforeTheyArePaid()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 25 1");
        _bench.Control("give module 0 4");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Letter}");
        Collect();

        // Nor are they when they leave the talk for the settings, and come back to that page from there.
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
        _bench.Click("DefaultDialogueViewController/settings");
        _bench.Await(SectionID.GameSettings);
        _bench.Press(Key.Q);
        Collect();
        Assert.Equal(["See?", "It’s", "So", "The", "In"], Hear());
        Assert.Equal(0, _bench.Asked("complete_mission"));
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        _bench.Click("notice/order/lead");
        _bench.StepUntil(static () => !MissionManager.Instance.IsMissionActive(Letter));

        void Collect()
        {
            _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go") && _bench.TextOf("ways/action/go") == "COLLECT");
            _bench.Click("ways/action/go");
        }
    }

    /// <summary>The words before the second fight are for whoever has lost the first one.</summary>
    [Fact]
    public void WhoWinsAtOnceHearsNothingOfADefeat()
    {
        const int WithoutPapers = 5009;
        Begin(WithoutPapers);
        _bench.Control($"mission {WithoutPapers}");
        ListenToAll();
        _bench.ActElsewhere(player =>
        {
            var log = _bench.Server.Get<MissionLog>();
            log.Store(player, log.Find(player, WithoutPapers)! with { Counter = Goals.MetAndBeaten });
        });
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        Assert.Equal(["Paid", "He’s"], Hear());

        // Nor does the log know of one.
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Click("marks/said");
        _bench.Pass(1);
        Assert.Equal(5, Scenes.FindAll<MissionDialogueListItemWidget>().Count(static entry => entry.IsActiveAndEnabled));
    }

    /// <summary>Nobody talks on the page, where the player is ready to give before they were thanked for coming.</summary>
    [Fact]
    public void WhoIsAskedForAGiftHearsFirstWhatHasLedThere()
    {
        Begin(Crane);
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"mission {Crane}");
        _bench.StepUntilItLasts(() => _bench.Shows("ways/action/go") && _bench.TextOf("ways/action/go") == "GIVE");
        _bench.Click("ways/action/go");
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words").StartsWith("A ship. A real one.", StringComparison.Ordinal));
        ListenUntil(CanGive);
        _bench.Click("gift/cancel");
        _bench.PassWithout(CanGive, 5);
    }

    [Fact]
    public void AStepEndsBeforeTheNextOneBegins()
    {
        Begin(Crane);
        _bench.Control($"mission {Crane}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.StepUntil(() => _bench.Shows("talk/words") && _bench.TextOf("talk/words") != "");
        Assert.StartsWith("A ship. A real one.", _bench.TextOf("talk/words"));
        _bench.Pass(1);
        _bench.Click("DefaultDialogueViewController/skip");
        _bench.StepUntil(() => _bench.Shows("gift/cancel"));
        Assert.StartsWith("Forty for the gears", _bench.TextOf("talk/words"));
    }

    /// <summary>What calls a fleet home waits for a hand that means something else. After a talk nobody does any more.</summary>
    [Fact]
    public void TheOrderAfterATalkTakesTheFirstPress()
    {
        Begin(Raider);
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead"));
        _bench.Control($"send {Aldermere}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].CurrentState == FleetState.IdleInSpace, 60);
        _bench.Control($"mission {Raider}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        ListenUntil(static () => !MissionManager.Instance.MissionDialogueActive);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "RECALL");
        var seconds = 0f;
        for (; !PlayBench.TakesClicks(_bench.Find("notice/order/lead")); seconds += 0.1f)
            _bench.Pass(0.1f);
        Assert.InRange(seconds, 0, 0.8f);
    }

    [Fact]
    public void TheQuestionIsReadBeforeItsAnswersCome()
    {
        ReachTheDecision();
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        var answers = _bench.Find("DefaultDialogueViewController/choices").GetComponent<CanvasGroup>()!;
        var (words, seconds) = ("", 0f);
        for (; answers.Alpha == 0 && seconds < 10; seconds += _bench.Frame)
        {
            if (seconds > 1 && PlayBench.TakesClicks(_bench.Find("DefaultDialogueViewController/skip")))
                _bench.Click("DefaultDialogueViewController/skip");
            else
                _bench.Pass(_bench.Frame);
            if (_bench.TextOf("talk/words") != words)
                (words, seconds) = (_bench.TextOf("talk/words"), 0);
        }

        Assert.InRange(seconds, 0.4f, 0.7f);
    }

    [Fact]
    public void ADecisionIsAskedForUntilTheServerHasIt()
    {
        ReachTheDecision();
        ListenUntil(CanChoose);

        _bench.Control("refuse complete_objective 1 mission");
        _bench.Click("cards/b/foot/choose");
        _bench.StepUntil(() => _bench.Shows("box/answers"));
        _bench.Control("heal");
        _bench.Press(Key.Escape);
        ListenUntil(CanChoose);
        _bench.Click("cards/b/words");
        _bench.StepUntil(() => Mission(TwoClaims).ActiveObjective is { IsDilemmaOutcome: true });
        _bench.StepUntil(() => _bench.Shows("gift/cancel"));
        _bench.Pass(1);
        _bench.Click("gift/cancel");
        _bench.StepUntil(() => !MissionManager.Instance.MissionDialogueActive);
        Assert.False(Gestures.IsBlocked);
    }

    /// <summary>However long they were away: only the answer is missing to the pay. Nor does it matter how the game ended.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoLeavesRightAfterADecisionIsAnsweredWhenTheyComeBack(bool isKilled)
    {
        const int Bigger = 5014;
        _bench.ArriveAtHome();
        foreach (var order in new[] { "give mission", "mission", "mission", "mission" })
            _bench.Control($"{order} {Bigger}");
        ListenUntil(CanChoose);
        _bench.Click("cards/b/foot/choose");
        _bench.StepUntil(() => Mission(Bigger).ActiveObjective is { IsDilemmaOutcome: true });
        if (isKilled)
            _bench.Kill("MasterScene");
        else
            _bench.RestartAll("MasterScene", away: 7200);
        _bench.ArriveAtHome();
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 5);
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
    }

    /// <summary>The second answer would be refused, after words that aren't true.</summary>
    [Fact]
    public void WhatWasDecidedOrGivenInAnotherWindowIsNoLongerAskedFor()
    {
        ReachTheDecision();
        ListenUntil(CanChoose);

        _bench.Control($"mission {TwoClaims} 2");
        _bench.StepUntil(() => !MissionManager.Instance.MissionDialogueActive && _bench.Texts.Contains("Give 500 Ironvar"));
        _bench.Pass(1);
        _bench.ClickText("GIVE");
        _bench.StepUntil(CanGive);
        _bench.Control($"mission {TwoClaims}");
        _bench.StepUntil(() => !CanGive());
    }

    /// <summary>One goes on through a talk with presses on its words or on the arrow behind them.</summary>
    [Fact]
    public void WhoGoesOnPressingOnTheWordsNeitherDecidesNorGives()
    {
        ReachTheDecision();
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
        var words = ((RectTransform)_bench.Find("DefaultDialogueViewController/talk").Transform).ScreenRect;
        ListenUntil(CanChoose);
        PressAllOver();
        Assert.Equal(ObjectiveType.DilemmaObjective, Mission(TwoClaims).ActiveObjective!.Type);

        _bench.Click("cards/b/foot/choose");
        ListenUntil(CanGive);
        Assert.Contains(_bench.Find("gift/action/costs").GetComponentsInChildren<Label>(), static price => price.Layout.Text.Contains("500", StringComparison.Ordinal));
        PressAllOver();
        Assert.True(CanGive());

        void PressAllOver()
        {
            for (var place = 0; place < 15; place++)
            {
                _bench.Click(words.Min + new Vector2((place % 5 + 0.5f) / 5, (place / 5 + 0.5f) / 3) * (words.Max - words.Min));
                _bench.Pass(1);
            }
        }
    }

    [Fact]
    public void WhoWantsToBePaidTooEarlyReadsForWhichMission()
    {
        Begin(TwoClaims);
        MissionManager.Instance.CompleteMission(Mission(TwoClaims));
        _bench.StepUntil(() => _bench.Texts.Contains("This step isn’t done yet."));
        Assert.Contains("Two Claims on One Man", _bench.Texts);
    }

    [Fact]
    public void APlanetTellsWhoNeedsHelpThere()
    {
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(Aldermere));
        _bench.StepUntil(() => POI.Get(AldermereIII) != null);
        _bench.Pass(1);
        _bench.Tap(POI.Get(AldermereIII)!);
        _bench.StepUntil(() => _bench.Shows("MissionsObjectViewerWidget/missions") && _bench.TextOf("MissionsObjectViewerWidget/missions") == "MISSIONS: 1");

        // Whoever is helped speaks at once.
        MissionManager.Instance.GetMissionsForNode(GameWorldManager.Instance.GetTreeNode(AldermereIII)!.Address, new CallbackContainer<List<IMission>?>(static offers =>
            MissionManager.Instance.AcceptMission(offers![0], -1, null), null));
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>What they haven't heard to its end begins again, as new as before. What they have heard doesn't, neither after a start nor with a new connection.</summary>
    [Fact]
    public void WhoComesBackHearsHisMissionOnceAndOnlyIfHeWants()
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Feast}");
        Assert.Equal(1, HowNew());
        ComeBack();
        Assert.Equal(1, HowNew());
        ListenToAll();
        ComeBack();
        HearsNothing();
        Reconnect();
        HearsNothing();

        // The server's next word, and the step begins as if it were new.
        _bench.Control("push sync {\"sync_level\":1}");
        _bench.StepUntil(static () => !OrvexApp.Service<MissionsService>().IsFirstSync);
        MissionEvents.TriggerObjectiveStartedEvent(Mission(Feast), Mission(Feast).ActiveObjective!);
        HearsNothing();

        Finish(Feast);
        Reconnect();
        HearsNothing();
        ComeBack();
        HearsNothing();

        _bench.Control($"give mission {Crane}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        MissionManager.Instance.AllowMissionDialogueOnLogin = false;
        ComeBack();
        HearsNothing();
    }

    /// <summary>It has stood in the list all the while.</summary>
    [Fact]
    public void AMissionWhoseWordsHadToWaitForMinutesIsNotCalledNew()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Missions_AcceptedList);
        _bench.Control($"give mission {Feast}");
        _bench.Frame = 0.2f;
        _bench.Pass(400);
        _bench.Frame = 1 / 30f;
        _bench.Press(Key.Escape);
        Assert.Equal(0, HowNew());
    }

    /// <summary>Nobody has told of it before the game was closed for the night.</summary>
    [Fact]
    public void WhatBeganJustBeforeThePlayerLeftIsNewWhenTheyComeBack()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Shop_List);
        _bench.Control($"give mission {Feast}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Feast));
        _bench.RestartAll("MasterScene", away: 8 * 3600);
        _bench.ArriveAtHome();
        Assert.Equal(1, HowNew());
    }

    /// <summary>The new level of Operations waits to be collected: nobody explains again how it is ordered.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasDoneWhatWasAskedIsNotAskedAgain(bool hasTakenAllSteps)
    {
        const int FirstSteps = 5001, Operations = 0;
        Begin(FirstSteps);
        OrvexApp.Service<StarbaseService>().UpgradeStarbaseModule(Operations, 2, instant: false, null!);
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.StarbaseConstruction, false).Count > 0);
        if (hasTakenAllSteps)
            PersistentPrefsManager.Instance.SetInt("last_lesson", (int)Mission(FirstSteps).ActiveObjective!.Id, true);
        _bench.RestartAll("MasterScene", away: 600);
        _bench.ArriveAtHome();
        Assert.False(MissionManager.Instance.IsTalkDue);
        HearsNothing();
        Assert.NotNull(Hub.TutorialManager!.TutorialTargetObject);
    }

    /// <returns>The first word of each line, until nobody talks any more.</returns>
    private List<string> Hear()
    {
        List<string> lines = [], titles = [];
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        var title = _bench.Find("mission/title").GetComponent<Label>()!;
        var lit = title.Color;
        while (MissionManager.Instance.MissionDialogueActive || !MissionManager.Instance.IsDialogueQueueEmpty())
        {
            _bench.Pass(1);
            if (!DialogueSystem.IsDialogueActive() || !PlayBench.TakesClicks(_bench.Find("skip")))
                continue;
            // Its title lights up only with the first words of a mission.
            Assert.Equal(title.Color == lit, !titles.Contains(title.Layout.Text));
            titles.Add(title.Layout.Text);
            lines.Add(_bench.TextOf("talk/words").Split(' ')[0]);
            _bench.Click("skip");
        }

        return lines;
    }

    /// <summary>How much of "NEW MISSION" stands above the first words.</summary>
    private float HowNew()
    {
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
        return _bench.Find("mission/new").GetComponent<CanvasGroup>()!.Alpha;
    }

    private void ComeBack()
    {
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
    }

    private void Reconnect()
    {
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
    }

    /// <summary>After a start people let the player look first, which takes almost six seconds.</summary>
    private void HearsNothing()
    {
        for (var seconds = 0; seconds < 9; seconds++)
        {
            _bench.Pass(1);
            Assert.False(DialogueSystem.IsDialogueActive(), $"Somebody talks: {string.Join(" / ", _bench.Texts.TakeLast(12))}");
        }
    }

    private static ActiveMission Mission(long id) => OrvexApp.Service<MissionsService>().GetActiveMissionData(id)!;

    private bool CanGive() => _bench.Shows("gift/cancel") && PlayBench.TakesClicks(_bench.Find("gift/cancel"));

    private bool CanChoose() => _bench.Shows("cards/b/foot/choose") && PlayBench.TakesClicks(_bench.Find("cards/b/foot/choose"));

    private void Begin(int mission)
    {
        _bench.ArriveAtHome();
        _bench.Control($"give mission {mission}");
        ListenToAll();
    }

    private void AttackTheRaider()
    {
        Begin(Raider);
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
        _bench.Click("notice/order/lead");
        _bench.StepUntil(() => _bench.Shows("orders/engage"), 60);
        _bench.Pass(1);
        _bench.Click("orders/engage");
    }

    private void Finish(int mission)
    {
        _bench.Control($"mission {mission}");
        ListenToAll();
        _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
    }

    /// <summary>Nobody has spoken of it yet.</summary>
    private void ReachTheDecision()
    {
        Begin(TwoClaims);
        _bench.Control($"mission {TwoClaims}");
        ListenToAll();
        _bench.Control($"mission {TwoClaims}");
    }

    /// <summary>For a while after a mission has spoken no stranger begins.</summary>
    private void WaitForTurn()
    {
        _bench.Pass(15);
        Assert.False(DialogueSystem.IsDialogueActive());
        _bench.Pass(5);
    }

    private void ListenToAll()
    {
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        ListenUntil(() => !MissionManager.Instance.MissionDialogueActive && MissionManager.Instance.IsDialogueQueueEmpty());
        _bench.Pass(1);
    }

    private void ListenUntil(Func<bool> condition)
    {
        for (var lines = 0; lines < 20 && !condition(); lines++)
        {
            _bench.Pass(1);
            if (!condition() && DialogueSystem.IsDialogueActive() && PlayBench.TakesClicks(_bench.Find("skip")))
                _bench.Click("skip");
        }

        Assert.True(condition(), string.Join(" / ", _bench.Texts));
    }
}
