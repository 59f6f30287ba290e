using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Halvane;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Tutorial;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Client;

/// <summary>The story, played by clicks. Its course goes to the file that ORVEX_DIARY names.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class StoryTests(ITestOutputHelper output) : IDisposable
{
    private const int Hour = 3600;
    private const int TwoClaims = 5010, SignedAndStamped = 5011, Interest = 5012, AKnock = 5013;

    private PlayBench? _bench;

    public void Dispose() => _bench?.Dispose();

    /// <summary>A new player has nothing else, and more than one reason to come back after a night.</summary>
    [Fact]
    public void TheMissionsAloneLeadThroughTheFirstHour()
    {
        // Much is up to chance: it may cost time in one hour, by a ship that is elsewhere when it is wanted, but not in two.
        var player = PlayAnHour();
        if (player.LongestWithoutMission > TimeSpan.FromMinutes(6))
        {
            _bench!.Dispose();
            player = PlayAnHour();
        }

        Assert.InRange(player.LongestWait, TimeSpan.Zero, TimeSpan.FromMinutes(2));
        Assert.InRange(player.LongestWithoutMission, TimeSpan.Zero, TimeSpan.FromMinutes(6));

        Assert.True(player is { Defeats: > 0, Victories: > 2 }, "Somebody was to be too strong for him, and then no more.");

        _bench!.RestartAll("MasterScene", away: 8 * Hour);
        _bench.ArriveAtHome();
        player.Listen();
        // News of the night may lie over it.
        _bench.Pass(5);
        if (Halvane.Canvas.CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true)
        {
            _bench.Press(Key.Escape);
            _bench.Pass(1);
        }

        player.GoHome();
        _bench.Click("missions");
        _bench.Await(SectionID.Missions_AcceptedList);
        Assert.True(MissionManager.Instance.GetUnarchivedMissions().Count >= 3, "There is hardly anything to come back for.");
    }

    /// <summary>The player hears what the first mission is about, and then gets to the link's place.</summary>
    [Fact]
    public void ALinkThatBroughtANewPlayerIsFollowedAfterTheFirstTalk()
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/duels");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Await(SectionID.Starbase_Exterior);
        new Newcomer(_bench).Listen();
        _bench.Await(SectionID.MinigameStages);
        _bench.Pass(5);
        Assert.Equal(SectionID.MinigameStages, Hub.SectionManager.CurrentSection);
    }

    /// <summary>They have no menu yet, and nothing else to do than to listen.</summary>
    [Fact]
    public void WhoLeavesInTheFirstTalkForHoursIsSpokenToAtOnceWhenTheyAreBack()
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.RestartAll("MasterScene", away: 2 * Hour);
        _bench.Await(SectionID.Starbase_Exterior);
        for (var way = 0; way < 80 && !DialogueSystem.IsDialogueActive(); way++)
        {
            InputQueue.Push(InputEvent.MouseMove(new Vector2(300 + way, 300)));
            _bench.Pass(0.1f);
        }

        Assert.True(DialogueSystem.IsDialogueActive());
    }

    /// <summary>Nobody has to look for a way back from what was built, nor for whom it was built.</summary>
    [Fact]
    public void WhoBuildsForAMissionHearsAtOnceWhatIsNext()
    {
        CollectWhatTheStoryAskedFor();
        _bench!.StepUntil(DialogueSystem.IsDialogueActive);
    }

    /// <summary>The page went, and the window closed under their hand.</summary>
    [Fact]
    public void WhoOpensAWindowWhereTheyHaveBuiltMayCloseItThemselves()
    {
        CollectWhatTheStoryAskedFor();
        _bench!.StepUntil(static () => SectionID.Starbase_ModuleDetails.IsCurrent);
        UIManager.Instance.ShowInfoBox(new GenericInfoPopupContext { Title = new LocaleTextContext("Price", ""), Narrative = new LocaleTextContext("200", "") });
        _bench.Pass(4);
        Assert.Equal((SectionID.Starbase_ModuleDetails, "200"), (Hub.SectionManager.CurrentSection, _bench.TextOf("InfoBox/box/words/narrative")));
        _bench.Press(Key.Escape);
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 5);
    }

    /// <summary>Such pay leaves its place only where a number goes on telling of it, and a newcomer has no menu yet that could.</summary>
    [Fact]
    public void WhatADayPaysWaitsUntilANewcomerHasAMenu()
    {
        const int Toll = 5002;
        _bench = new PlayBench("MasterScene", tellsStory: true);
        var player = new Newcomer(_bench);
        Follow(player, static () => MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: Toll, ActiveObjective.Type: ObjectiveType.ReturnFleetToStation }));
        _bench.StepUntilItLasts(() => !player.Listen() && _bench.Shows("notice/order/lead"));
        Assert.Equal("Recall a fleet", _bench.TextOf("notice/goal"));

        Follow(player, static () => TutorialManager.HasMenu);
        _bench.StepUntilItLasts(() => !player.Listen() && _bench.Shows("notice/order/lead") && _bench.TextOf("notice/mission") == "Today’s task done");
    }

    /// <summary>By somebody whose station and ship are as good as they are then.</summary>
    [Theory]
    [InlineData("a", SignedAndStamped)]
    [InlineData("b", Interest)]
    public void TheFirstChapterEndsOnBothSidesOfItsDecision(string choice, int follows)
    {
        _bench = new PlayBench("MasterScene");
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "level 8", "module 0 7", "module 1 7", "module 5 7", "module 15 7", "module 18 1", "module 19 1", "module 25 4",
            "officer 695567321", "ship 3 2 10", "ship 4", "resource 2 60000", "resource 3 20000", "resource 5 3000", "resource 6 3000", $"mission {TwoClaims}" })
            _bench.Control($"give {gift}");
        var player = new Newcomer(_bench) { Choice = choice };
        var end = Clock.Time + 2 * Hour;
        Follow(player, () => Clock.Time > end || Missions.HasCompletedMission(AKnock) && Missions.HasCompletedMission(follows));
        Assert.Equal([TwoClaims, follows, AKnock], new[] { TwoClaims, SignedAndStamped, Interest, AKnock }.Where(id => Missions.HasCompletedMission(id)));
    }

    /// <summary>On both sides of all decisions. What only the client can end has to end without a lesson, too.</summary>
    [Theory]
    [InlineData("a")]
    [InlineData("b")]
    public void WhoNeedsNoLessonsGetsToTheEndOfTheStory(string choice)
    {
        const int Supper = 5212;
        _bench = new PlayBench("MasterScene", tellsStory: true);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        var player = new Newcomer(_bench) { Choice = "b", OnlyAnswers = true };
        player.Listen();
        Assert.True(TutorialManager.IsTutorialCompleted());

        player.Choice = choice;
        foreach (var gift in new[] { "2 50000", "3 50000", "4 50000", "5 50000" })
            _bench.Control($"give resource {gift}");
        Follow(player, () => Missions.HasCompletedMission(Supper) || player.LongestWithoutMission > TimeSpan.FromMinutes(2));
        Assert.True(Missions.HasCompletedMission(Supper), player.View);
    }

    /// <summary>A level of Operations, by somebody who needs no lessons.</summary>
    private void CollectWhatTheStoryAskedFor()
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        new Newcomer(_bench) { Choice = "b" }.Listen();
        _bench.Pass(1);
        _bench.Click("notice/order/lead");
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Pass(2);
        _bench.Click("orders/action");
        _bench.StepUntil(() => _bench.Shows("panel/upgrade/job"));
        _bench.Pass(1);
        _bench.Click("orders/instant");
        _bench.Await(SectionID.RewardScreen);
        _bench.Pass(1);
        _bench.ClickText("COLLECT");
    }

    private Newcomer PlayAnHour()
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        var player = new Newcomer(_bench);
        var end = Clock.Time + Hour;
        Follow(player, () => Clock.Time > end);
        return player;
    }

    private static MissionsService Missions => OrvexApp.Service<MissionsService>();

    private void Follow(Newcomer player, Func<bool> isOver)
    {
        try
        {
            player.Follow(isOver);
        }
        catch
        {
            output.WriteLine(player.View);
            throw;
        }
        finally
        {
            output.WriteLine(player.Diary);
            if (Environment.GetEnvironmentVariable("ORVEX_DIARY") is { } file)
                File.WriteAllText(file, player.Diary);
        }
    }
}
