using System;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Tutorial;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Client;

/// <summary>Whoever is new has few things to press, and is told about each that comes.</summary>
[Collection("one client")]
[Trait(SharedTests.Long, "")]
public sealed class HudOpeningTests(ITestOutputHelper output) : IDisposable
{
    private PlayBench? _bench;

    public void Dispose() => _bench?.Dispose();

    [Fact]
    public void ANewPlayersStationHasEightThingsToPressAfterTwoMinutesAndFifteenAfterAnHour()
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        var player = new Newcomer(_bench);
        Play(player, 2);
        Assert.InRange(CountButtons(), 3, 8);
        var open = TutorialManager.OpenHud;

        // A restarted game shows what was open before, and nothing else.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        player.Listen();
        Assert.Equal<int>(open, TutorialManager.OpenHud);
        Assert.InRange(CountButtons(), 3, 8);

        Play(player, 58);
        Assert.InRange(CountButtons(), 9, 15);
        Assert.Equal<int>(0, TutorialManager.UnexplainedHud);
    }

    /// <summary>The player has said on another device that lessons aren't needed, or has been given everything.</summary>
    [Theory]
    [InlineData("give all")]
    [InlineData("mission 5000", "mission 5000 2", "mission 5000")]
    public void WhoseLessonsEndElsewhereHasTheWholeScreenAtOnce(params string[] commands)
    {
        _bench = new PlayBench("MasterScene", tellsStory: true);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        _bench.Pass(5);
        Assert.False(Hub.HudManager.IsUnlocked(HUDElements.LeftThumb));

        foreach (var command in commands)
        {
            _bench.Control(command);
            _bench.Pass(2);
        }

        _bench.StepUntil(static () => Hub.HudManager.IsUnlocked(HUDElements.LeftThumb) && Hub.HudManager.IsUnlocked(HUDElements.PlayerProfile));
        Assert.False(TutorialManager.IsActive);
        Assert.False(TutorialManager.IsBlockingInput);
    }

    /// <summary>The words go away by themselves, or with any press, which does what it would do without them.</summary>
    [Fact]
    public void AWordIsSaidAboutWhatIsNew()
    {
        HearOfWhatIsNew();
        Assert.False(Hub.HudManager.IsUnlocked(HUDElements.LeftThumb));
        _bench.StepUntil(IsSaid);
        _bench.Pass(2);
        _bench.Click("menu");
        _bench.StepUntil(static () => Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Open);
        _bench.StepUntil(() => !IsSaid());
        // What the columns will have is in the menu meanwhile.
        Assert.Contains("Shop", _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => TutorialManager.UnexplainedHud == 0, 90);
    }

    /// <summary>The words would lie over it.</summary>
    [Fact]
    public void WhoReadsTheMenuIsToldLater()
    {
        HearOfWhatIsNew();
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.PassWithout(() => _bench.Shows("tip/body/words"), 15);
        _bench.Press(Key.Escape);
        _bench.StepUntil(IsSaid);
    }

    /// <summary>Whoever is called away before they could read it hears it again, and only then.</summary>
    [Fact]
    public void AWordIsSaidUntilThePlayerHasHadTimeToReadIt()
    {
        HearOfWhatIsNew();
        foreach (var seconds in (int[])[3, 6])
        {
            _bench.StepUntil(IsSaid);
            _bench.Pass(seconds);
            _bench.Go(SectionID.Shop_List);
            _bench.Go(SectionID.Starbase_Exterior);
        }

        _bench.PassWithout(IsSaid, 15);
    }

    [MemberNotNull(nameof(_bench))]
    void HearOfWhatIsNew()
    {
        _bench = new PlayBench("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("give mission 5003");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        new Newcomer(_bench).Listen();
    }

    bool IsSaid() => _bench!.Texts.Contains("What we own. Tap anything here to see what it’s for.");

    /// <summary>Who is to read beside a button that waits?</summary>
    [Fact]
    public void APrizeIsCollectedBeforeAWordIsSaid()
    {
        const int Second = 5003, Aside = 5301;
        _bench = new PlayBench("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Aside}");
        new Newcomer(_bench).Listen();
        _bench.Control($"mission {Aside}");
        _bench.Pass(3);
        new Newcomer(_bench).Listen();
        _bench.Control($"give mission {Second}");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        new Newcomer(_bench).Listen();
        Assert.Contains(MissionManager.Instance.GetActiveMissions(), static mission => mission is { Id: Aside, IsComplete: true });
        _bench.PassWithout(() => _bench.Shows("tip/body/words"), 5);
        MissionManager.Instance.CompleteMission(Aside, new CallbackContainer<long>(static _ => { }, null));
        _bench.StepUntil(() => _bench.Shows("tip/body/words"), 5);
    }

    [Fact]
    public void TheUpperEdgeHasRoomForAllInANarrowWindow()
    {
        Screen.SetSize(600, 1500);
        try
        {
            _bench = new PlayBench("MasterScene");
            _bench.ArriveAtHome();
            _bench.Control("give level 25");
            _bench.Control("alliance join AMBER");
            _bench.Control("alliance ask");
            _bench.OpenMapAtHome();
            _bench.Control("raid station");
            _bench.StepUntil(() => _bench.Shows("all/help") && _bench.Shows("center/place") && _bench.Shows("shield/alarm"));
            _bench.Pass(2);
            var areas = new[] { HUDElements.StationStatus, HUDElements.Resources, HUDElements.AllianceHelp }.Select(static part => Hub.HudManager.FindBody(part)!)
                .Append((RectTransform)_bench.Find("center/place").Transform).ToList();
            Assert.Equal("", string.Join('\n', areas.SelectMany(one => areas.Where(other => other != one && one.ScreenRect.Overlaps(other.ScreenRect))
                .Select(other => $"{one.SceneObject.Name} {one.ScreenRect} {other.SceneObject.Name}"))));
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }
    }

    /// <summary>The player is told to press its button just then, and in an upright window everything is close together.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1080, 1920)]
    public void NeitherWordsNorNewsCoverTheNextGoalOrWhatThePlayerOwns(int width, int height)
    {
        Screen.SetSize(width, height);
        try
        {
            _bench = new PlayBench("MasterScene");
            _bench.ArriveAtHome();
            _bench.Control("give mission 5101");
            new Newcomer(_bench).Listen();
            _bench.StepUntil(() => _bench.Shows("notice/order/lead"));
            foreach (var element in new[] { HUDElements.Missions, HUDElements.Jobs, HUDElements.StationStatus, HUDElements.PlayerProfile })
            {
                _bench.StepUntil(() => Hub.HudManager.FindBody(element) != null);
                Scenes.FindAll<HudGuide>().Single().LoadAndShowWithContext(new HudWord(Hub.HudManager.FindBody(element), new("new_{0}", "hud") { OverrideBaseIdentifier = true, IdentifierParameters = [element.Key] }));
                _bench.StepUntil(() => _bench.Shows("tip/body/words"));
                _bench.Pass(1);
                AssertApart("tip/body", element.Key);
                Scenes.FindAll<HudGuide>().Single().Hide();
                _bench.Pass(1);
            }

            ToastManager.Instance.Context.ToastQueue.Enqueue(new Toast { TextLocaleTextContext = new("shared_timeout_title", "shared_common") });
            _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title"));
            _bench.Pass(1);
            AssertApart("banner/body", "news");
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        void AssertApart(string cover, string what)
        {
            var own = ((RectTransform)_bench!.Find(cover).Transform).ScreenRect;
            foreach (var seen in new[] { (RectTransform)_bench.Find("notice").Transform, Hub.HudManager.FindBody(HUDElements.Resources)! })
                Assert.False(own.Overlaps(seen.ScreenRect), $"{what}: {own} covers {seen.SceneObject.Name}, {seen.ScreenRect}");
            Assert.True(own.Max.Y <= Screen.Height, $"{what}: {own} is cut");
        }
    }

    private void Play(Newcomer player, int minutes)
    {
        var end = Clock.Time + 60 * minutes;
        try
        {
            player.Follow(() => Clock.Time > end);
        }
        finally
        {
            output.WriteLine(player.Diary);
        }

        // Somebody may have begun to talk as the time was up.
        player.Listen();
        player.GoHome();
    }

    /// <summary>Counts around the view, without news that come and go. Resources can be pressed as well, but only to read about them, and so can the modules.</summary>
    private int CountButtons()
    {
        // The panel of the chosen fleet would count, too.
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Collapsed)
            _bench!.Press(Key.Escape);
        _bench!.Pass(2);
        var buttons = Scenes.FindAll<Button>()
            .Where(static button => button.Interactable && button.GetComponentInParent<HudResourceWidget>(includeInactive: true) == null
            && button.GetComponentInParent<StationUIViewController>(includeInactive: true) == null
            && button.GetComponentInParent<ToastViewController>(includeInactive: true) == null && PlayBench.TakesClicks(button.SceneObject)).ToList();
        output.WriteLine($"{buttons.Count}: {string.Join(", ", buttons.Select(static button => $"{button.Transform.Parent?.SceneObject.Name}/{button.SceneObject.Name}"))}");
        return buttons.Count;
    }
}
