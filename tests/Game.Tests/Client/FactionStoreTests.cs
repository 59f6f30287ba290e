using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Resources;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Factions;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Starbase;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class FactionStoreTests : IDisposable
{
    private const long Drill = 5111;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The news that a faction trusts the player more leads to its store, which now sells a lesson.</summary>
    [Fact]
    public void WhoRisesIsLedToNewWaresAndIsTaught()
    {
        // Not the one whose tab is the first.
        const long lesson = 5211;
        Meet(2, 1229, 405);
        _bench.StepUntil(() => _bench.Texts.Contains("Lantern League: Known"));
        _bench.Pass(0.5f);
        _bench.Click("banner/body");
        _bench.Await(SectionID.Shop_MainFactions);
        _bench.StepUntil(() => _bench.Texts.Contains("Level 0 of 3") && FindCard(lesson) != null);
        _bench.Pass(1);

        _bench.Click(FindCard(lesson)!.SceneObject.GetComponentsInChildren<GenericButtonWidget>().Single(static button => button.SceneObject.Name == "buy").SceneObject);
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        _bench.ClickText("DONE");
        _bench.Await(SectionID.Shop_MainFactions);
        _bench.StepUntil(() => _bench.Texts.Contains("Level 1 of 3"));
    }

    /// <summary>The player's fleets go on fighting while the page is open.</summary>
    [Fact]
    public void AStandingThatRisesMeanwhileIsShownAtOnce()
    {
        MeetKarsk();
        _bench.Go(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(1));
        _bench.Pass(1);
        var (tab, points) = (Tab(), _bench.TextOf("words/liking"));
        _bench.Control("give standing 1 4");
        _bench.StepUntil(() => Tab() != tab && _bench.TextOf("words/liking") != points);

        static string Tab() => Scenes.FindAll<FactionTabWidget>()[0].SceneObject.Find("standing")!.GetComponent<Label>()!.Layout.Text;
    }

    [Fact]
    public void AFactionThatAFleetMeetsMeanwhileOpensItsStore()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(2));
        _bench.StepUntil(() => _bench.Shows("unmet/box/map"));
        _bench.Pass(1);
        Assert.True(FactionsManager.TryFindNearestStar(2, out var star));
        Assert.True(star.Level < 10, "No newcomer's ship gets there.");
        Assert.Contains($"Their nearest star is {Vantro.Client.Localization.LocaleUtilities.Localize(SystemWords.StarOf(star), false, false)}. Fly there to meet them.", _bench.Texts);
        _bench.Control("give standing 2 3");
        _bench.StepUntil(() => !_bench.Shows("unmet/box/map") && _bench.Shows("words/liking"));
    }

    [Fact]
    public void WhoComparesFactionsReadsWhereToMeetTheOthers()
    {
        MeetKarsk();
        _bench.Go(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(1));
        _bench.Pass(1);
        _bench.Click("ways/compare");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Their nearest star is ", StringComparison.Ordinal)));
    }

    /// <summary>Whoever has looked at the wares isn't reminded of them until the next day. If the clock was ahead then, nobody waits until it gets there.</summary>
    [Theory, InlineData(25), InlineData(-25)]
    public void ABadgeThatWasSeenComesBackTheNextDay(int hours)
    {
        MeetKarsk();
        _bench.StepUntil(static () => Badge() > 0);
        _bench.Go(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(1));
        _bench.Pass(1);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.StepUntil(static () => Badge() == 0);

        _bench.RestartAll("MasterScene", hours * 3600);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => Badge() > 0);
    }

    /// <summary>The panel with the portrait is switched on a moment after the tab was pressed.</summary>
    [Fact]
    public void WhoIsKnownIsSeenAlsoAfterALookAtAStranger()
    {
        MeetKarsk();
        _bench.Go(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(2));
        _bench.StepUntil(() => _bench.Shows("host/unmet/box/name"));
        _bench.Pass(1);
        _bench.ClickText("Karsk Dominion");
        _bench.StepUntil(() => _bench.Shows("figure/picture") && _bench.Find("figure/picture").GetComponent<RawImage>() is { Enabled: true, Texture: not null });
    }

    [Fact]
    public void WhoseStoreDoesNotAnswerCanAskAgain()
    {
        MeetKarsk();
        _bench.Tolerate("bundles");
        _bench.StepUntil(static () => Badge() > 0);
        OrvexApp.Service<ShopService>().ClearCache(ShopCategory.Factions);
        _bench.Control("refuse bundles/store 60 shop");
        _bench.LeaveFor(SectionID.Shop_MainFactions, FactionMainSceneArgs.For(1));
        _bench.StepUntil(() => _bench.Texts.Contains("RETRY"), 120);
        _bench.Control("heal");
        _bench.Pass(1);
        _bench.ClickText("RETRY");
        _bench.StepUntil(static () => FindCard() != null);
    }

    /// <summary>From the station's key room to the wares of those whose doors players hold, and from there to the map, where such a door is.</summary>
    [Fact]
    public void AKeyRoomLeadsToTheHouseOfKeysAndThatToTheMap()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 77 1");
        _bench.Control("give level 12");
        _bench.Control($"give standing {FactionIDConsts.WaveDefenseFactionId} 1");
        _bench.StepUntil(static () => FactionsManager.Instance.TryGetFaction(FactionIDConsts.WaveDefenseFactionId, out var house) && house is { Discovered: true, CurrentTierIndex: 1 });
        _bench.StepUntil(static () => StarbaseManager.Instance.GetModuleData(ModuleIDConsts.WaveDefenseBuildingId) is { CurrentLevel: 1 });
        _bench.Go(SectionID.Starbase_Interior);
        _bench.Pass(1);
        StarbaseManager.Instance.ModuleClicked(StarbaseManager.Instance.GetModuleData(ModuleIDConsts.WaveDefenseBuildingId), false);
        _bench.Await(SectionID.Starbase_ModuleDetails);
        _bench.Click("panel/goTo");
        _bench.Await(SectionID.Shop_MainFactions);
        _bench.StepUntil(() => _bench.Texts.Contains("8-Hour Truce") && _bench.Shows("ways/galaxy"));
        _bench.Pass(1);
        _bench.Click("ways/galaxy");
        _bench.Await(SectionID.Navigation_Galaxy);
    }

    /// <summary>All stores share one order, which remembers a tab.</summary>
    [Fact]
    public void ATabOfThePostRoomIsFullAlsoAfterALookAtAnotherStore()
    {
        const long missions = 2603;
        _bench.ArriveAtHome();
        _bench.Control("give module 0 6");
        _bench.Control("give module 69 1");
        _bench.StepUntil(static () => StarbaseManager.Instance.GetModuleData(ModuleIDConsts.SarnithModuleID) is { CurrentLevel: 1 });
        foreach (var place in new[] { SectionID.Shop_Sarnith, SectionID.Shop_MainFactions, SectionID.Shop_Sarnith })
        {
            _bench.Go(place, place == SectionID.Shop_MainFactions ? FactionMainSceneArgs.For(2) : null);
            _bench.Pass(1);
        }

        _bench.ClickText("Outlaws");
        _bench.StepUntil(static () => FindCard(missions) != null);
    }

    /// <summary>And whoever can't pay reads that at once, not after a yes.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void ThePostRoomAsksWithTheNameAndThePrice(bool canPay)
    {
        const long ladder = 2604, notes = 411;
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 69 1", $"resource {notes} 100" })
            _bench.Control($"give {gift}");
        if (!canPay)
            _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new Dictionary<long, long> { [notes] = _bench.Server.Get<ResourceStock>().Of(player)[notes] }));
        _bench.Go(SectionID.Shop_Sarnith);
        _bench.StepUntil(static () => FindCard(ladder) != null);
        _bench.Pass(1);
        _bench.Click(FindCard(ladder)!.SceneObject.GetComponentsInChildren<GenericButtonWidget>().Single(static button => button.SceneObject.Name == "buy").SceneObject);
        _bench.StepUntil(() => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Assert.Equal(canPay, _bench.Texts.Contains("Buy “The Borrowed Ladder” for 60 Field Notes?"));
    }

    /// <summary>A visit makes the acquaintance; then come money and trust.</summary>
    private void Meet(long faction, int star, int money)
    {
        _bench.ArriveAtHome();
        _bench.Control($"send {star}");
        _bench.Control("clock 3600");
        _bench.StepUntil(() => FactionsManager.Instance.TryGetFaction(faction, out var met) && met.Discovered, 120);
        _bench.Control($"give resource {money} 500");
        _bench.Control($"give standing {faction} 3");
    }

    private void MeetKarsk() => Meet(1, 1188, 404);

    private static long Badge() => Hub.PipManager.GetPipCount(PipType.FactionsAmaryn);

    private static BundleDataWidget? FindCard(long offer = Drill) =>
        Scenes.FindAll<BundleDataWidget>().FirstOrDefault(card => card.Context is Bundle { BundleId: var id } && id == offer && card.SceneObject.Name == "offer");
}
