using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>News that slide in over the game.</summary>
[Collection("one client")]
public sealed class ToastTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetAllPlayerFleets()[0];

    public ToastTests() => _bench.ArriveAtHome();

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TenAtOnceComeOneAfterTheOtherAndEachLeadsToItsReport()
    {
        _bench.Control("skirmish 10 now");
        var told = new List<string>();
        _bench.StepUntil(() =>
        {
            if (_bench.Shows("banner/body/words/news/title") && Toasts().FirstOrDefault()?.Context is { } toast && told.LastOrDefault() != toast.Data!.GetHashCode().ToString())
                told.Add(toast.Data.GetHashCode().ToString());
            return told.Count == 10;
        }, 60);
        Assert.Equal(10, told.Distinct().Count());

        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Combat_Report);
    }

    [Fact]
    public void TheEndOfABattleIsToldBeforeWhatWaitedAlready()
    {
        var queue = ToastManager.Instance.Context.ToastQueue;
        for (var i = 0; i < 3; i++)
            queue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.Control("skirmish 1 now");
        _bench.StepUntil(() => queue.Any(static news => news.State is ToastState.Victory or ToastState.Defeat));
        Assert.True(queue.Peek().State is ToastState.Victory or ToastState.Defeat);
    }

    [Fact]
    public void FinishedWorkIsToldElsewhereAndLeadsToWhereItIsCollected()
    {
        _bench.Go(SectionID.Inbox_Main);
        _bench.Control("give upgrade 0");
        _bench.StepUntil(static () => Vantro.Engine.Scenes.FindAll<StandardToastWidget>().Any(static news => news.Context != null), 60);
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Interior && _bench.Shows("short/job/order"));
    }

    [Fact]
    public void AFactionThatThinksBetterOfThePlayerSaysSo()
    {
        _bench.Control("give resource 401 10000");
        _bench.StepUntil(() => _bench.Texts.Contains("Karsk Dominion: Friendly") && _bench.Texts.Contains("Your standing there has risen"));
    }

    [Fact]
    public void WhatSomebodyWritesStaysAsHeWroteIt()
    {
        _bench.Control("say Maren_Holt me 2500");
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title") && _bench.TextOf("banner/body/words/news/title").Contains("Maren Holt", StringComparison.Ordinal));
        Assert.Contains("2500", _bench.TextOf("banner/body/words/news/title"));
    }

    [Fact]
    public void ANewLevelIsReadBeforeAnybodyTalks()
    {
        _bench.Control("give mission 5002");
        _bench.Control("give level 4");
        var seconds = 0f;
        _bench.StepUntil(() =>
        {
            seconds += _bench.Shows("banner/body/words/news/title") && _bench.TextOf("banner/body/words/news/title") == "You have reached level 4" ? Clock.Delta : 0;
            return DialogueSystem.IsDialogueActive();
        });
        Assert.InRange(seconds, 3, 6);
    }

    /// <summary>Behind a dialog its medal would turn in the dark.</summary>
    [Fact]
    public void ANewLevelIsToldOnceTheDialogHasGone()
    {
        MessageBox.Show(MessageBoxContext.Message(new("shared_timeout_title", "shared_common"), new()));
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Control("give level 4");
        _bench.Pass(5);
        Assert.DoesNotContain("You have reached level 4", _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => _bench.Texts.Contains("You have reached level 4"));
    }

    /// <summary>An attack won't wait until the dialog has gone, and all other news do.</summary>
    [Fact]
    public void ADangerIsToldBehindADialogThoughOtherNewsCameFirst()
    {
        MessageBox.Show(MessageBoxContext.Message(new("shared_timeout_title", "shared_common"), new()));
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        var news = ToastManager.Instance.Context;
        news.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        news.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Lasts = static () => true });
        _bench.StepUntil(() => news.Shown?.Lasts != null, 3);
        Assert.Single(news.ToastQueue);

        var second = new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Lasts = static () => true };
        news.ToastQueue.Enqueue(second);
        _bench.StepUntil(() => news.Shown == second, 10);
    }

    /// <summary>A dozen would follow each other when the player comes back.</summary>
    [Fact]
    public void WhatWasNewBehindAForgottenDialogIsNotToldAnyMore()
    {
        MessageBox.Show(MessageBoxContext.Message(new("shared_timeout_title", "shared_common"), new()));
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        var news = ToastManager.Instance.Context;
        news.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.Frame = 0.2f;
        _bench.Pass(310);
        var newer = new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") };
        news.ToastQueue.Enqueue(newer);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => news.Shown != null, 5);
        Assert.Same(newer, news.Shown);
    }

    [Fact]
    public void NewsAreReadBesideATooltip()
    {
        _bench.Click("soft/chip");
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Control("give level 4");
        _bench.StepUntil(() => _bench.Texts.Contains("You have reached level 4"));
    }

    /// <summary>Somebody begins to talk while they are shown.</summary>
    [Theory]
    [InlineData(0.3f, true)]
    [InlineData(3, false)]
    public void NewsComeAgainOnlyForWhoHasNotReadThem(float seen, bool comeAgain)
    {
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.StepUntil(() => _bench.Shows("banner") && Banner.GetComponent<CanvasGroup>()!.Alpha > 0.99f);
        _bench.Pass(seen);
        DialogueSystem.BeginDialogue(new SpokenWords().Report, DialogueType.DEFAULT);
        _bench.StepUntil(DialogueSystem.IsDialogueActive);
        _bench.Pass(1);
        Assert.Equal(comeAgain ? 1 : 0, ToastManager.Instance.Context.ToastQueue.Count);
    }

    /// <summary>The player opens the crate while its news wait behind others.</summary>
    [Fact]
    public void NewsThatAreOverAreNotTold()
    {
        var queue = ToastManager.Instance.Context.ToastQueue;
        _bench.StepUntil(static () => Hub.ShopSceneManager.IsPromotionChestAvailable);
        OpenCrate();
        SemaphoreManager.RaiseSemaphore(ToastViewController.BlockToasts);
        _bench.Control("clock 14380");
        _bench.StepUntil(() => queue.Any(static news => news.Data is Bundle), 120);
        OpenCrate();
        SemaphoreManager.ClearSemaphore(ToastViewController.BlockToasts);
        _bench.StepUntil(() => !queue.Any(static news => news.Data is Bundle));
        Assert.False(_bench.Shows("banner/body/words/news/title") && _bench.Texts.Contains("Another free crate is here"));

        void OpenCrate()
        {
            Assert.True(Hub.ShopSceneManager.TryPurchaseChest(Hub.ShopSceneManager.PromotionChest!, 1));
            _bench.Await(SectionID.Shop_Reveal);
            _bench.Click("skip");
            _bench.Await(SectionID.Shop_Summary);
            _bench.GoHome();
            _bench.StepUntil(static () => Hub.ShopSceneManager.PromotionChest!.CooldownTimerData != null);
        }
    }

    [Fact]
    public void PointsInThreeEventsCanBeReadInLongLanguagesToo()
    {
        const string Points = "Ваша первая неделя +1,250 · Работа для всей компании +1,250 · Большая охота на бродяг +1,250";
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast
        {
            State = ToastState.Tournament, TextLocaleTextContext = new("shared_timeout_title", "shared_common"),
            SecondaryTextLocaleTextContext = new("shared_single_value", "shared_common") { TextParameters = [Points] }
        });
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/detail") && _bench.TextOf("banner/body/words/news/detail") == Points);
        _bench.Pass(0.5f);
        var words = _bench.Find("banner/body/words/news/detail").GetComponent<Label>()!.Layout;
        Assert.True(words is { Truncated: false, FontSize: >= 15 }, $"{words.FontSize}");
    }

    [Fact]
    public void NewsOfManyLinesKeepADistanceFromTheirFrame()
    {
        const string Words = "Votre flotte a été attaquée près de Brookstow par un pillard de niveau 24 et rentre à la station";
        LocaleTextContext Say() => new("shared_single_value", "shared_common") { TextParameters = [Words] };
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = Say(), SecondaryTextLocaleTextContext = Say() });
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/detail") && _bench.TextOf("banner/body/words/news/detail") == Words);
        _bench.Pass(0.5f);
        var words = new[] { "title", "detail" }.Select(part => _bench.Find($"banner/body/words/news/{part}").GetComponent<Label>()!.Layout).ToArray();
        var free = ((RectTransform)_bench.Find("banner/body").Transform).Size.Y - words.Sum(static part => part.Area.Height);
        Assert.True(free >= 20 && !words.Any(static part => part.Truncated), $"{free} with {words.Sum(static part => part.Lines.Length)} lines");
    }

    [Fact]
    public void TheAllianceThatCallsAnArmadaIsNamedWithinTheNews()
    {
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title"));
        var leader = _bench.Find("banner/body").Find("words/leader")!;
        leader.SetActive(true);
        leader.Find("tag")!.GetComponent<TextLocalizer>()!.SetTextParameters("AMBER");
        _bench.Pass(0.5f);
        Assert.True(Area(_bench.Find("banner/body")).Contains(Area(leader)) && !Area(leader).Overlaps(Area(_bench.Find("news/title"))));

        static Rect Area(SceneObject element) => ((RectTransform)element.Transform).ScreenRect;
    }

    [Fact]
    public void WhoComesBackHasTimeForWhatWasBrokenOff()
    {
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("toast_duel_broken_off", "toasts"), Timeout = ToastTimeout.None });
        _bench.StepUntil(IsTold);
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("toast_bookmark_saved", "toasts") });
        _bench.StepUntil(() => !IsTold());
        _bench.StepUntil(IsTold);
        _bench.Pass(30);
        Assert.True(IsTold());
        _bench.Go(SectionID.Inbox_Main);
        _bench.Pass(3);
        Assert.False(IsTold());

        bool IsTold() => _bench.Shows("banner/body/words/news/title") && Banner.GetComponent<CanvasGroup>()!.Alpha > 0.5f
            && _bench.TextOf("banner/body/words/news/title") == "Your duel was broken off";
    }

    /// <summary>Once: the next start doesn't tell it again.</summary>
    [Fact]
    public void WhoLeavesBeforeTheEndOfABattleIsToldWhenHeComesBack()
    {
        _bench.Restart("MasterScene", _ => _bench.Control("skirmish 2 now"));
        _bench.ArriveAtHome();
        _bench.StepUntil(IsTold);
        Assert.Equal(1, Toasts().Count(static news => news.Context is { State: ToastState.Victory or ToastState.Defeat }));

        // It stays until somebody talks, and has been read by then.
        _bench.Pass(30);
        Assert.True(IsTold());
        DialogueSystem.BeginDialogue(new SpokenWords().Report, DialogueType.DEFAULT);
        _bench.StepUntil(static () => !IsTold());
        DialogueSystem.Stop();
        _bench.Pass(5);
        Assert.False(IsTold());

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.False(IsTold());

        static bool IsTold() => Toasts().Any(static news => news.Context is { State: ToastState.Victory or ToastState.Defeat });
    }

    [Fact]
    public void ALevelThatAVictoryBringsIsToldAfterIt()
    {
        _bench.Server.Get<Database>().Run($"update profile set xp = 99");
        BeginFight();
        var told = new List<ToastState>();
        _bench.StepUntil(() =>
        {
            if (ToastManager.Instance.Context.Shown is { } news && told.LastOrDefault() != news.State)
                told.Add(news.State);
            return told.Contains(ToastState.LevelReached);
        }, 60);
        Assert.Equal([ToastState.Victory, ToastState.LevelReached], told);
    }

    /// <summary>To each player of this device, and once: what another device of theirs has told is no news here.</summary>
    [Fact]
    public void ALevelWhoseNewsNobodySawIsToldAtTheNextStart()
    {
        HearOfLevel();
        // Nobody has read it yet.
        HearOfLevel();
        var key = UserPrefs.GetKey("level_told_2", addUserKey: true);
        // Until the other devices know of it.
        _bench.Pass(35);
        _bench.Restart("MasterScene", _ => Preferences.Delete(key));
        _bench.ArriveAtHome();
        _bench.PassWithout(IsTold, 5);

        _bench.ChangePlayer();
        _bench.PassWithout(IsTold, 5);
        HearOfLevel();

        // The next one waits behind it.
        _bench.Control("give level 3");
        _bench.Pass(3.5f);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(IsTold);

        void HearOfLevel()
        {
            _bench.Restart("MasterScene", _ => _bench.Control("give level 2"));
            _bench.ArriveAtHome();
            _bench.StepUntil(IsTold);
            Assert.Equal(1, ToastManager.Instance.Context.Shown!.UserDataLong);
        }

        static bool IsTold() => ToastManager.Instance.Context.Shown?.State == ToastState.LevelReached;
    }

    [Theory]
    [InlineData(1, 2, "Next at level 3: your own alliance")]
    [InlineData(2, 3, "New: your own alliance")]
    [InlineData(3, 8, "New: the defence of Latchford, the ladders")]
    [InlineData(15, 16, "Next at level 24: the defence of Lastlock")]
    [InlineData(24, 25, "107,500 experience to level 26")]
    public void ANewLevelSaysWhatItOpensOrWhatComesNext(int before, int level, string words)
    {
        _bench.StepUntil(static () => OrvexApp.Service<WaveDefenseService>().Stars.Any(static star => star.ChallengeSpec != null));
        Assert.Equal(words, LocaleUtilities.Localize(LevelOpenings.Tell(before, level)!, false, false));
    }

    /// <summary>In that session, and not again in the next one.</summary>
    [Fact]
    public void WhoComesBackDuringABattleIsToldHowItEnds()
    {
        BeginFight();
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        Assert.Equal(FleetState.Battling, Fleet.CurrentState);
        _bench.StepUntil(IsTold);
        _bench.Pass(30);

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.False(IsTold());

        static bool IsTold() => Toasts().Any(static news => news.Context is { State: ToastState.Victory or ToastState.Defeat });
    }

    [Fact]
    public void NewsStayWhileThePlayerAimsAtThemAndKeepHisLateClickFromWhatLiesBehind()
    {
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Timeout = ToastTimeout.Default });
        _bench.StepUntil(IsTold);
        _bench.Pass(0.5f);
        var place = ((RectTransform)_bench.Find("banner/body").Transform).ScreenRect.Center;
        for (var moves = 0; moves < 20; moves++)
        {
            InputQueue.Push(InputEvent.MouseMove(place + new Vector2(moves % 2, 0)));
            _bench.Pass(0.3f);
        }

        Assert.True(IsTold());
        _bench.StepUntil(() => !IsTold());
        Assert.True(IsCovered());
        _bench.Pass(1);
        Assert.False(IsCovered());

        bool IsTold() => _bench.Shows("banner") && _bench.Find("banner").GetComponent<CanvasGroup>()!.Alpha > 0.5f;
        bool IsCovered() => EventSystem.Current!.Raycast(place)?.Object.GetComponent<SteadyNews>() != null;
    }

    [Fact]
    public void WhoPressesAsNewsComeMeantWhatLiesBelowThem()
    {
        var led = false;
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast(ToastState.Standard, new("shared_timeout_title", "shared_common"), "", _ => led = true, GameEvents.TOASTS_SHOW_POSITIVE));
        _bench.StepUntil(() => _bench.Shows("banner/body"));
        _bench.Pass(0.3f);
        var place = ((RectTransform)_bench.Find("banner/body").Transform).ScreenRect.Center;
        _bench.Click(place);
        Assert.False(led);
        _bench.Click("banner/body");
        Assert.True(led);
    }

    /// <summary>They would lie over its title.</summary>
    [Fact]
    public void NewsWaitUntilAPrizeWasSeen()
    {
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var command in (string[])["give mission", "mission", "mission", "mission"])
            _bench.Control($"{command} 5005");
        _bench.StepUntilItLasts(() => _bench.Shows("notice/order/lead") && _bench.TextOf("notice/order/lead") == "COLLECT");
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("toast_bookmark_saved", "toasts"), Timeout = ToastTimeout.None });
        _bench.StepUntil(() => _bench.Shows("banner"));
        _bench.Click("notice/order/lead");
        _bench.Await(SectionID.RewardScreen);
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
        _bench.Pass(5);
        Assert.Equal(2, ToastManager.Instance.Context.ToastQueue.Count);
        _bench.ClickText("COLLECT");
        _bench.StepUntil(() => _bench.Shows("banner") && Banner.GetComponent<CanvasGroup>()!.Alpha > 0.99f);
    }

    [Fact]
    public void NewsLeaveTheWayTheyAreSwiped()
    {
        foreach (var (swipe, side) in new[] { (new Vector2(-160, 0), -1), (new Vector2(160, 0), 1), (new Vector2(0, 60), 0) })
        {
            ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Timeout = ToastTimeout.None });
            _bench.StepUntil(() => _bench.Shows("banner") && Banner.GetComponent<CanvasGroup>()!.Alpha > 0.99f);
            _bench.Pass(0.5f);
            var (place, home) = (((RectTransform)Banner.Transform).ScreenRect.Center, Offset.X);
            InputQueue.Push(InputEvent.MouseMove(place));
            InputQueue.Push(InputEvent.MouseDown());
            _bench.Step();
            InputQueue.Push(InputEvent.MouseMove(place + swipe));
            var farthest = 0f;
            _bench.StepUntil(() =>
            {
                farthest = Offset.X - home is var way && Math.Abs(way) > Math.Abs(farthest) ? way : farthest;
                return Banner.GetComponent<CanvasGroup>()!.Alpha < 0.01f;
            }, 3);
            InputQueue.Push(InputEvent.MouseUp());
            Assert.Equal(side, Math.Sign(farthest));
        }
    }

    /// <summary>The next news had none until the medal would have been gone.</summary>
    [Fact]
    public void ANewLevelThatIsSwipedAwayTakesNoWordsAlong()
    {
        _bench.Control("give level 2");
        _bench.StepUntil(static () => ToastManager.Instance.Context.Shown?.State == ToastState.LevelReached);
        _bench.Pass(0.7f);
        var words = _bench.Find("banner/body/words").GetComponent<CanvasGroup>()!;
        Assert.Equal(0, words.Alpha);
        var place = ((RectTransform)Banner.Transform).ScreenRect.Center;
        _bench.Drag(place, place + new Vector2(0, 80), frames: 8);
        _bench.StepUntil(static () => ToastManager.Instance.Context.Shown == null, 0.5f);
        _bench.Step();
        Assert.Equal(1, words.Alpha);
    }

    [Fact]
    public void WhoDragsNewsAwayLeavesTheMapWhereItIs()
    {
        _bench.OpenMapAtHome();
        ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common"), Timeout = ToastTimeout.None });
        _bench.StepUntil(() => _bench.Shows("banner") && Banner.GetComponent<CanvasGroup>()!.Alpha > 0.99f);
        _bench.Pass(1);
        var (place, focus) = (((RectTransform)Banner.Transform).ScreenRect.Center, MapPlay.Map.ViewData.Pan.Position);
        _bench.Drag(place, place - new Vector2(0, 300), frames: 20, rest: 5);
        Assert.Equal(focus, MapPlay.Map.ViewData.Pan.Position);
        _bench.Drag(place - new Vector2(0, 200), place - new Vector2(0, 300), frames: 20, rest: 5);
        Assert.NotEqual(focus, MapPlay.Map.ViewData.Pan.Position);
    }

    private void BeginFight()
    {
        _bench.OpenMapAtHome();
        _bench.Control($"send {MapPlay.Home}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var (fleets, now) = (_bench.Server.Get<Orvex.LocalServer.Fleets.DeployedFleets>(), _bench.Server.Get<ServerClock>().Now);
            var own = fleets.Find(Fleet.ID)!;
            _bench.Server.Get<Encounters>().Begin([own], fleets.In(own.Instance, own.System).First(static other => other.Type == Orvex.LocalServer.Messages.GameServer.DeployedFleetType.Marauder), now, static battle => battle);
        });
    }

    private SceneObject Banner => _bench.Find("banner");

    private Vector2 Offset => ((RectTransform)Banner.Transform).AnchoredPosition;

    private static IEnumerable<BattleResultToastWidget> Toasts() => Vantro.Engine.Scenes.FindAll<BattleResultToastWidget>().Where(widget => widget.Context != null);
}
