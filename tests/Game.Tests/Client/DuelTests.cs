using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.Minigames;
using Vantro.Orvex.Minigames.Game;
using Vantro.Orvex.Missions;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Xunit;
using static Orvex.Game.Tests.Bench.DuelPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>Duels fought by clicks.</summary>
[Collection("one client")]
public sealed class DuelTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoeverWatchesTheNeedleWins()
    {
        const int FortyYearsOfOil = 5005;
        OpenStages();
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var command in (string[])["give mission", "mission", "mission"])
            _bench.Control($"{command} {FortyYearsOfOil}");
        Assert.Equal(1, Stages(static stage => !stage.Locked));
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        Assert.Contains("Tap a part of the enemy to aim at it", _bench.Texts);

        // The next shot wants a target, too.
        _bench.Shoot();
        _bench.StepUntil(() => !_bench.Texts.Contains("Tap a part of the enemy to aim at it"));
        _bench.StepUntil(() => _bench.Texts.Contains("Tap a part of the enemy to aim at it"), 10);
        while (Duel.State == GameManager.GameState.Playing)
        {
            _bench.Shoot();
        }

        _bench.StepUntil(() => _bench.Shows("buttons/goOn"));
        Assert.Equal(1, _bench.Asked("duel_bucket/track_lifecycle"));
        Assert.Contains("Mission complete: Forty Years of Oil", _bench.Texts);
        _bench.Pass(2);
        _bench.Click("buttons/goOn");
        _bench.Await(SectionID.MinigameStages);
        _bench.StepUntil(static () => Stages(static stage => !stage.Locked) == 2);
        Assert.Equal(1, Stages(static stage => stage.Score > 0));

        // Whoever has picked a stage isn't turned to another one.
        foreach (var picked in (int[])[1, 0])
        {
            StageList().SelectElement(picked);
            Vantro.OrvexPlatform.Content.MinigameEvents.MinigamesDataUpdatedEvent.Raise();
            _bench.Pass(1);
            Assert.Equal(picked, StageList().SelectedIndex);
        }

        // Nor is whoever fights for another star.
        _bench.ClickText("FIGHT AGAIN");
        _bench.BeginDuel();
        _bench.Click("exit");
        _bench.Pass(1);
        _bench.Click("red");
        _bench.StepUntil(() => _bench.Shows("buttons/exit"));
        _bench.Pass(1);
        _bench.Click("buttons/exit");
        _bench.Await(SectionID.MinigameStages);
        _bench.Pass(1);
        Assert.Equal(0, StageList().SelectedIndex);

        // The way back skips the duel.
        _bench.Press(Vantro.Engine.Input.Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void WhoeverLeavesHasLostAndCanTryAgain()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();

        // Elsewhere the key opens the galaxy.
        _bench.Press(Vantro.Engine.Input.Key.G);
        _bench.Pass(1);
        Assert.Equal((SectionID.Minigame, false), (Hub.SectionManager.CurrentSection, Hub.SectionManager.IsSectionChangeInProgress));

        // Whoever puts the window away is waited for.
        var before = Duel.GameTime;
        Loop.Pause(true);
        _bench.Pass(20);
        Loop.Pause(false);
        Assert.Equal(before, Duel.GameTime, 0.1f);
        _bench.ClickText("NO");
        _bench.StepUntil(static () => Duel.IsPlaying());
        _bench.Pass(1);

        _bench.Click("exit");
        _bench.Pass(1);
        Assert.True(Duel.IsPaused());
        var left = Duel.GameTime;
        _bench.Pass(3);
        Assert.Equal(left, Duel.GameTime);
        Assert.Equal(("GIVE UP", ButtonAppearanceType.Red), (_bench.TextOf("red"), _bench.Find("red").GetComponent<GenericButtonWidget>()!.AppearanceType));
        _bench.Click("red");
        _bench.StepUntil(() => _bench.Shows("buttons/retry"));
        _bench.Pass(1);

        _bench.Click("buttons/retry");
        _bench.Pass(1);
        _bench.BeginDuel();

        // Nobody fires back.
        _bench.Frame = 1 / 10f;
        _bench.StepUntil(() => _bench.Shows("buttons/exit"), 400);
        Assert.Contains(_bench.Texts, static text => text.Contains("The enemy had 100% of its shield and hull left", StringComparison.Ordinal));
        foreach (var behind in (string[])["header", "guns"])
            Assert.Equal(0, _bench.Find(behind).GetComponent<CanvasGroup>()!.Alpha);
        _bench.Frame = 1 / 30f;
        _bench.Pass(1);
        _bench.Click("buttons/exit");
        _bench.Await(SectionID.MinigameStages);
        Assert.Equal(0, _bench.Asked("track_lifecycle"));
    }

    [Fact]
    public void ShotsThatMissedAreCountedApart()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        MinigamesManager.Instance.MinigamesAnalyticsHelper.LightWeaponContext.AddMissedHit();
        _bench.Click("exit");
        _bench.Pass(1);
        _bench.Click("red");
        _bench.StepUntil(() => _bench.Texts.Contains("Shots: 0 perfect, 0 good, 0 weak, 1 missed"), 12);
    }

    [Fact]
    public void WhoIsSentToADuelHasDoneHisPartEvenIfHeLoses()
    {
        const int FortyYearsOfOil = 5005;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {FortyYearsOfOil}");
        _bench.Control($"mission {FortyYearsOfOil}");
        _bench.Control($"mission {FortyYearsOfOil}");
        _bench.StepUntil(static () => Mission()?.ActiveObjective?.Type == ObjectiveType.MinigameStage);
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        _bench.Click("exit");
        _bench.Pass(1);
        _bench.Click("red");
        Assert.False(Mission()!.IsComplete);
        _bench.StepUntil(() => _bench.Shows("buttons/exit"));
        _bench.StepUntil(static () => Mission()!.IsComplete);

        static IMission? Mission() => MissionManager.Instance.GetActiveMissions().FirstOrDefault(static mission => mission.Id == FortyYearsOfOil);
    }

    /// <summary>The list of duels would offer the next one, and the story would wait behind it. Whoever has lost may want to choose another one: their button says that it leads there.</summary>
    [Theory]
    [InlineData(true, "buttons/goOn", SectionID.Starbase_Exterior)]
    [InlineData(false, "buttons/exit", SectionID.MinigameStages)]
    public void WhoHasWonForTheStoryIsLedBackToIt(bool wins, string button, SectionID place)
    {
        const int FortyYearsOfOil = 5005;
        _bench.ArriveAtHome();
        foreach (var command in (string[])["give mission", "mission", "mission"])
            _bench.Control($"{command} {FortyYearsOfOil}");
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        new Newcomer(_bench).Listen();
        _bench.Click("notice/order/lead");
        _bench.Await(SectionID.MinigameStages);
        _bench.StepUntil(() => _bench.Texts.Contains("FIGHT"));
        _bench.Pass(1);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        if (wins)
        {
            MinigameEvents.TriggerGameOver(true, 2, false);
        }
        else
        {
            _bench.Click("exit");
            _bench.Pass(1);
            _bench.Click("red");
        }

        _bench.StepUntil(() => _bench.Shows(button));
        _bench.Pass(2);
        _bench.Click(button);
        _bench.Await(place);
        if (!wins)
            _bench.Press(Vantro.Engine.Input.Key.Escape);
        _bench.StepUntil(() => _bench.Texts.Contains("Packed. One bag. Mostly gloves."), 10);
    }

    /// <summary>They hear what became of it, once, and one press leads back.</summary>
    [Fact]
    public void WhoClosesTheGameInADuelIsLedBackToIt()
    {
        const string News = "Your duel was broken off";
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        _bench.Shoot();
        _bench.Kill("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains(News));
        _bench.Pass(1);
        _bench.ClickText(News);
        _bench.BeginDuel();
        Assert.Equal("duel_bucket", MinigamesManager.Instance.SelectedStageConfigId);

        // The victory is certain, and not yet shown.
        MinigameEvents.TriggerGameOver(true, 2, false);
        _bench.Pass(1);
        Assert.Equal(0, _bench.Asked("track_lifecycle"));
        _bench.Kill("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Stages(static stage => stage.Score == 2) == 1);
        _bench.Pass(5);
        Assert.DoesNotContain(News, _bench.Texts);
    }

    /// <summary>Another device has signed in, or the host's game begins anew.</summary>
    [Fact]
    public void WhoseSessionEndsInADuelIsLedBackToIt()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("Your duel was broken off"));
    }

    /// <summary>A link opens the inbox while the question whether to leave is open.</summary>
    [Fact]
    public void WhoIsLedAwayFromADuelCanFightAnother()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        _bench.Click("exit");
        _bench.LeaveFor(SectionID.Inbox_Main);
        _bench.Await(SectionID.Inbox_Main);
        _bench.Click("red");
        _bench.Pass(1);
        _bench.Go(SectionID.MinigameStages);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
    }

    /// <summary>Nobody looks after the duels: the rest of the game goes on, and what is won there meanwhile counts later.</summary>
    [Fact]
    public void AVictoryOfWhichTheServerDoesntHearIsToldAgain()
    {
        _bench.Tolerate("minigames");
        _bench.Control("answer /mg/ 503");
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Asked("/mg/") > 5, 60);
        _bench.Pass(2);
        Assert.DoesNotContain("CONNECT AGAIN", _bench.Texts);
        _bench.Control("heal");
        OpenStages();

        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        _bench.Expect("Unable to complete stage");
        _bench.Expect("Unable to open end game");
        _bench.Control("answer track_lifecycle 503");
        MinigameEvents.TriggerGameOver(true, 2, false);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Your victory counts", StringComparison.Ordinal)), 12);
        _bench.Control("heal");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Stages(static stage => stage.Score == 2) == 1);
        Assert.Equal(2, Stages(static stage => !stage.Locked));
    }

    /// <summary>An old duel and a new one: nobody can win both at once.</summary>
    [Fact]
    public void TwoVictoriesOfWhichTheServerDoesntHearAreToldOneAfterTheOther()
    {
        OpenStages();
        _bench.Control("duel won 2");
        _bench.Tolerate("Unable to complete stage");
        _bench.Control("answer track_lifecycle 503");
        Win("duel_mail", 3);
        Win("duel_lamp", 2);
        _bench.Control("heal");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        // The new one first, as it opens the next stage.
        _bench.StepUntil(static () => Stages(static stage => stage.Score == 2) == 3);
        Assert.Equal(4, Stages(static stage => !stage.Locked));
        _bench.StepUntil(static () => Stages(static stage => stage.Score == 3) == 1);

        void Win(string stage, int stars)
        {
            var isAnswered = false;
            MinigamesManager.Instance.CompleteMinigameStage(stage, stars, new CallbackContainer<EventModel?>(null, _ => isAnswered = true));
            _bench.StepUntil(() => isAnswered);
        }
    }

    /// <summary>Whoever goes on fighting before the mission has been paid.</summary>
    [Fact]
    public void AMissionIsToldOfItsDuelOnce()
    {
        const int LastDuel = 5005;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {LastDuel}");
        while (MissionManager.Instance.GetActiveMissionsWithMinigameObjectiveActive().Count == 0)
        {
            _bench.Control($"mission {LastDuel}");
            _bench.Pass(1);
        }

        EndGameController.CompleteAnyPendingMinigameObjective();
        _bench.StepUntil(static () => MissionManager.Instance.GetActiveMissions().Exists(static mission => mission is { Id: LastDuel, State: MissionState.ObjectivesComplete }));
        EndGameController.CompleteAnyPendingMinigameObjective();
        _bench.Pass(1);
        Assert.Equal(1, _bench.Asked("complete_objective"));
    }

    /// <summary>The player fires, takes the other gun while the shots fly, aims as soon as that is possible, and then closes the dial.</summary>
    [Fact]
    public void ADialStaysOpenUntilThePlayerClosesIt()
    {
        OpenStages();
        MinigamesManager.Instance.LaunchStage("duel", "duel_mail", TwoLaneHash.Of("duel_mail"), false);
        _bench.BeginDuel();
        var dial = Scenes.FindAny<AttackArea>()!;
        _bench.Click(Mark()!.GetComponentInChildren<Button>()!.SceneObject);
        _bench.StepUntil(() => !dial.IsQteDisabled());
        _bench.Click(dial.GetComponentInChildren<Button>()!.SceneObject);
        _bench.Click("guns/heavy");
        _bench.StepUntil(static () => Mark() != null);
        _bench.Click(Mark()!.GetComponentInChildren<Button>()!.SceneObject);
        _bench.Pass(1.5f);
        Assert.False(dial.IsQteDisabled());
        Assert.Equal(1, Veil());

        _bench.Click("guns/light");
        _bench.Pass(1);
        Assert.True(dial.IsQteDisabled());
        Assert.Equal(0, Veil());

        float Veil() => _bench.Find("aim/dial/dim").GetComponent<CanvasGroup>()!.Alpha;
    }

    /// <summary>Its hull looked new until it burst.</summary>
    [Fact]
    public void AnEnemyBurnsAsItsHullGivesWay()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        var life = Duel.HeaderController.EnemyLife;
        var hull = life.HealthPoints;
        life.DamageShip(life.ShieldPoints + 1);
        Assert.Equal(hull - 1, life.HealthPoints, 0.01f);
        _bench.Pass(1);
        Assert.Equal(0, Spots());
        life.DamageShip(life.HealthPoints / 2);
        _bench.StepUntil(static () => Spots() > 0, 5);
        var few = Spots();
        life.DamageShip(life.HealthPoints * 0.8f);
        _bench.StepUntil(() => Spots() > few, 5);

        static int Spots() => Duel.EnemyController!.FxHandle.GetComponentsInChildren<DamageSphere>().Count;
    }

    /// <summary>The enemy's last shots land after its end, and the report came up between red edges.</summary>
    [Fact]
    public void NobodySeesRedAfterAVictory()
    {
        OpenStages();
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        var life = Duel.HeaderController.PlayerLife;
        life.DamageShip(life.ShieldPoints / 2);
        _bench.StepUntil(() => Red() > 0.5f, 5);
        _bench.StepUntil(() => Red() == 0, 5);
        CombatSystem.GameOver(true);
        life.DamageShip(life.ShieldPoints / 2);
        _bench.PassWithout(() => Red() > 0, 3);

        float Red() => _bench.Find("feedback/hurt").GetComponent<CanvasGroup>()!.Alpha;
    }

    private static int Stages(Func<IMinigameStage, bool> which) => (MinigamesManager.Instance.GetFirstMinigame()?.Stages ?? []).Count(which);

    private static SelectableList StageList() => Scenes.FindAny<MinigameStagesViewController>()!.GetComponentInChildren<SelectableList>()!;

    private void OpenStages()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.MinigameStages);
        _bench.StepUntil(static () => Stages(static _ => true) > 0);
        _bench.Pass(1);
    }
}
