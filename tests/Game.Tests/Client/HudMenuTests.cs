using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Challenges;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.SectionChange;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HudMenuTests(ITestOutputHelper output) : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>A lost connection and the way to another server end all gestures.</summary>
    [Fact]
    public void ATapElsewhereClosesTheMenuAlsoAfterANewStart()
    {
        _bench.ArriveAtHome();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.Pass(1);
        Assert.Equal(PanelState.Open, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));
        _bench.Click(Screen.Size / 2);
        _bench.Pass(1);
        Assert.Equal(PanelState.Collapsed, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));
    }

    [Fact]
    public void ADoubleClickOpensTheMenuAndLeavesItOpen()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => PlayBench.TakesClicks(_bench.Find("menu")));
        _bench.ClickTwice("menu");
        _bench.Pass(1);
        Assert.Equal(PanelState.Open, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));
        _bench.Click("menu");
        _bench.Pass(1);
        Assert.Equal(PanelState.Collapsed, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));
    }

    /// <summary>Their first line went with the press that was meant for the menu.</summary>
    [Fact]
    public void NobodyBeginsToTalkOverTheOpenMenu()
    {
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.Control("give mission 5306");
        _bench.PassWithout(DialogueSystem.IsDialogueActive, 10);
        _bench.Click("menu");
        _bench.StepUntil(DialogueSystem.IsDialogueActive, 5);
    }

    /// <summary>Lists those that wait for somebody to build them.</summary>
    [Fact]
    public void EachButtonLeadsToItsPlaceOrSaysThatItIsNotOpen()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal(PanelState.Collapsed, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));
        _bench.Click("menu");
        _bench.Pass(1);
        var buttons = Scenes.FindAll<ThumbActionWidget>().Where(static button => button.Context != null).ToList();
        var closed = buttons.Where(static button => !SectionSceneChangeController.IsOpen(PlaceOf(button))).ToList();
        output.WriteLine($"Not open yet: {string.Join(", ", closed.Select(PlaceOf).Distinct())}");
        Assert.Contains(SectionID.Navigation_Galaxy, buttons.Except(closed).Select(PlaceOf));
        // This button comes from a file beside its feature.
        Assert.Equal(SectionID.InventoryList, buttons.Select(PlaceOf).SkipWhile(static place => place != SectionID.OfficerInventory).ElementAt(1));
        Assert.Contains("Inventory", _bench.Texts);
        _bench.StepUntil(() => buttons.Except(closed).All(static button => IsReady(PlaceOf(button))), wanted: $"all of {string.Join(", ", buttons.Except(closed).Select(PlaceOf))} are loaded");
        Assert.All(closed, static button => Assert.False(button.GetComponent<Button>()!.Interactable));
        foreach (var button in closed.Take(1))
        {
            _bench.Click(button);
            _bench.Pass(1);
            Assert.Contains("This part of the game isn’t open yet.", _bench.Texts);
            _bench.Click(Screen.Size / 2);
            _bench.Pass(1);
        }

        Assert.False(Hub.SectionManager.TriggerSectionChange(SectionID.DebugEmpty, null));
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        if (Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Collapsed)
        {
            _bench.Click("menu");
            _bench.Pass(1);
        }

        _bench.Click(buttons.First(static button => PlaceOf(button) == SectionID.Navigation_Galaxy));
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_Galaxy);
        _bench.Pass(1);
        Assert.Equal(PanelState.Collapsed, Hub.HudManager.GetPanelState(HUDElements.PlayerProfile));

        static bool IsReady(SectionID place)
        {
            var (state, memory) = (SectionDirectorBase.State.NotLoaded, SectionDirectorBase.MemorySetting.Default);
            return SectionDirectorMemoryManager.Instance.GetSectionState(place, ref state, ref memory) && state != SectionDirectorBase.State.NotLoaded;
        }
    }

    [Fact]
    public void TheMenuLeadsToWhereTheStationIsNowAndNotWhereThePlayerIs()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 3600");
        var (old, hasMoved, sign) = (MapPlay.Home, false, NameOnSign());
        StarbaseManager.Instance.RelocateStarbase(old + 1, new CallbackContainer<bool>(_ => hasMoved = true, static _ => { }));
        _bench.StepUntil(() => hasMoved && MapPlay.Home != old);
        _bench.StepUntil(() => NameOnSign() != sign, 3);
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Click(Button(SectionID.Navigation_System));
        _bench.Await(SectionID.Navigation_System);
        Assert.Equal(MapPlay.Home, MapPlay.Map.ViewData.ViewingAddress.System);

        // Whoever has the station before them is there already, and whoever looks elsewhere in its system is led to it.
        _bench.Pass(2);
        _bench.Click("menu");
        _bench.Pass(1);
        Assert.False(CanGo(SectionID.Navigation_System));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        var station = StarbaseManager.Instance.GetStarbaseCoordinates();
        MapPlay.Map.NavigationCamera.SetFocusPosition(-station);
        _bench.Pass(1);
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Click(Button(SectionID.Navigation_System));
        _bench.StepUntil(() => Vector3.Distance(NavigationSectionManager.Instance.NavigationTransitionAnimator.CurrentPosition, station) < 1 && !CanGo(SectionID.Navigation_System), 3);

        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Click("menu");
        _bench.Pass(1);
        Assert.False(CanGo(SectionID.Navigation_Galaxy));

        static bool CanGo(SectionID place) => Button(place).GetComponent<Button>()!.Interactable;
        string NameOnSign() => _bench.TextOf("place/system");
    }

    [Fact]
    public void WhatOpensLaterMovesNoButton()
    {
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.Pass(1);
        var before = Places();
        Assert.DoesNotContain(SectionID.ChallengeSelection, before);
        _bench.Control($"give level {ChallengeManager.Instance.MinimumLevelRequired}");
        _bench.StepUntil(() => Places().Contains(SectionID.ChallengeSelection));
        Assert.Equal([.. before, SectionID.ChallengeSelection], Places());

        static SectionID[] Places() =>
            [.. Scenes.FindAll<HUDDrawerViewController>().Single().SceneObject.GetComponentsInChildren<ThumbActionWidget>()
            .Where(static button => button.Context != null).Select(PlaceOf)];
    }

    [Fact]
    public void TheBarFollowsWhatThePlayerHas()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.Contains("600", _bench.Texts);
        _bench.Control("give resource 2 234");
        _bench.StepUntil(() => _bench.Texts.Contains("834"));
        _bench.Control("give level 7");
        _bench.StepUntil(() => _bench.TextOf("sign/level") == "7");

        _bench.Click(Scenes.FindAll<HudResourceWidget>().First(static chip => chip.Context is { Resource.ID: 2 }));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("834 of 5,000 in store", StringComparison.Ordinal)));
    }

    [Fact]
    public void ThePlayerSeesHisPowerRiseWhenHeOpensTheDrawer()
    {
        _bench.ArriveAtHome();
        _bench.Click("menu");
        _bench.StepUntil(() => Power() > 0);
        _bench.StepUntil(() => Power() == Real());
        var before = Power();
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(() => Real() > before);

        _bench.Click("menu");
        _bench.StepUntil(() => _bench.Shows("who/might"));
        Assert.InRange(Power(), before, Real() - 1);
        _bench.StepUntil(() => Power() == Real());

        static ulong Real() => UserProfileManager.Instance.GetLocalUserProfile()!.MilitaryMight;
        ulong Power() => ulong.Parse(_bench.TextOf("who/might").Split(' ')[^1], NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
    }

    [Fact]
    public void ThePlayerNamesHimself()
    {
        Name("Lark");
        _bench.StepUntil(() => _bench.Control("status").Contains(" Lark", StringComparison.Ordinal));
        _bench.StepUntil(() => _bench.TextOf("who/name") == "Lark");
    }

    [Fact]
    public void APlayerIsToldWhatHeCannotBeCalled()
    {
        Name("...");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Others couldn’t read this name", StringComparison.Ordinal)));
        Assert.NotEqual("...", OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.Name);
    }

    [Fact]
    public void AButtonCountsWhatIsNewWhereItLeads()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => News(SectionID.Shop_List) is not ("" or "0"));      // gifts
        PipType.Inventory.SetCount(2);
        Assert.Equal(("!", "2"), (_bench.TextOf("menu/news/words"), News(SectionID.InventoryList)));
        // The player has watched how he beat hostiles, and not how he was attacked.
        _bench.Control("give level 20");
        _bench.Control("skirmish 2");
        _bench.Control("raid station");
        _bench.StepUntil(static () => Reports.Count == 3, 600);
        _bench.StepUntil(static () => News(SectionID.Inbox_Main) == "1");
        Reports.ForEach(static report => report.IsNew = false);
        _bench.StepUntil(static () => News(SectionID.Inbox_Main) == "0");
    }

    private static List<IBattleResultHeader> Reports => OrvexApp.Service<BattleResultService>().GetBattleReportHeaders();

    private static ThumbActionWidget Button(SectionID place) => Scenes.FindAll<ThumbActionWidget>().First(button => button.Context != null && PlaceOf(button) == place);

    private static string News(SectionID place) => Button(place).SceneObject.Find("news/words")!.GetComponent<Label>()!.Layout.Text;

    private void Name(string name)
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click("menu");
        _bench.Pass(1);
        _bench.Click("who/edit");
        _bench.StepUntil(() => _bench.Shows("box/input"));
        _bench.Pass(0.5f);
        _bench.Type(name);
        _bench.Pass(0.2f);
        _bench.Click("box/confirm");
        _bench.StepUntil(() => !_bench.Shows("box/input"));
    }

    private static SectionID PlaceOf(ThumbActionWidget button) => (SectionID)((IContextProperty<IdRefs?>)button.Context).Property!.LocaId;
}
