using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Sorting;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Officers;
using Vantro.Orvex.SectionChange;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Officer = Vantro.OrvexServer.Models.Officer;

namespace Orvex.Game.Tests.Client;

/// <summary>All officers, and one of them on the stage, as a player clicks through them.</summary>
[Collection("one client")]
public sealed class RosterTests : IDisposable
{
    private const int ByRarity = 8;

    private readonly PlayBench _bench = new("MasterScene");

    private static OfficerInventorySectionContext Officers => OfficerManager.Instance.GetOfficerSectionContext(false);

    private static Officer Shown => Officers.CurrentInventoryItem!.Officer;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheFacesBelowAnOfficerBeginAtHis()
    {
        const int Late = 25;
        OpenRoster();
        _bench.Go(SectionID.OfficerShowcase, Officers.InventoryItemList[Late]);
        Assert.Equal(Late, Officers.CurrentIndex);
        Assert.Equal(Late, Scenes.FindAll<SmartScroller>().Single(static list => list.SceneObject.Name == "faces").GetMiddleIndex());
    }

    [Fact]
    public void WhoComesBackFromAnOfficerFindsHisOrderAndHisPlace()
    {
        OpenRoster();
        _bench.Click("order/list/main");
        _bench.Pass(1);
        _bench.ClickText("By rarity");
        _bench.Pass(1);
        var order = Officers.InventoryItemList.Select(static item => item.RefId).ToList();
        Assert.Equal(42, order.Count);
        Assert.Equal([RarityState.Common, RarityState.Epic], new[] { 2, 41 }.Select(static place => (RarityState)Officers.InventoryItemList[place].Officer.Spec.Rarity));

        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(card => card.Context?.Id == order[2]));
        _bench.Await(SectionID.OfficerShowcase);
        Assert.Equal((order[2], order[2]), (Shown.Id, OnStage()));
        _bench.PointAt("what/head");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains(": levels 1 to 5", StringComparison.Ordinal)));
        // Nobody has a rank before they are aboard.
        Assert.Equal(0, Shown.Level);
        Assert.DoesNotContain("<mark", _bench.Find("what/head").GetComponent<TooltipTrigger>()!.DescriptionOverrideText);
        _bench.Click("next");
        // The next one was there already.
        _bench.Step(2);
        Assert.Equal((order[3], order[3]), (Shown.Id, OnStage()));
        Assert.IsAssignableFrom<Texture>(Scenes.FindAny<ResourceLoadListener>()!.Instance);

        _bench.Press(Key.Escape);
        _bench.Await(SectionID.OfficerInventory);
        Assert.Equal((ByRarity, 3), (Officers.SortOptions!.SelectedSortingOptionIndex, Officers.CurrentIndex));
        Assert.Equal(order, Officers.InventoryItemList.Select(static item => item.RefId));

        // Whom they have just seen they can see again.
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(card => card.Context?.Id == order[3]));
        _bench.Await(SectionID.OfficerShowcase);
        Assert.Equal(order[3], Shown.Id);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.OfficerInventory);

        // Whoever steps on the stage a second time is seen there, too.
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().Single(card => card.Context?.Id == order[12]));
        _bench.Await(SectionID.OfficerShowcase);
        Assert.Equal((order[12], order[12]), (Shown.Id, OnStage()));
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.OfficerInventory);

        // Another order is no wish to see somebody.
        _bench.Click("order/way");
        _bench.Await(SectionID.OfficerInventory);
        Assert.Equal(order[^1], Officers.InventoryItemList[0].RefId);

        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        OpenRoster();
        Assert.Equal((0, 0, SortDirection.Ascending), (Officers.SortOptions!.SelectedSortingOptionIndex, Officers.CurrentIndex, Officers.SortOptions.SelectedSortDirection));
    }

    [Fact]
    public void WhoTurnsTheOrderRoundTwiceSeesTheFirstOneAgain()
    {
        OpenRoster();
        _bench.Pass(1);
        var before = Cards();
        for (var turn = 0; turn < 2; turn++)
        {
            _bench.Click("order/way");
            _bench.Pass(1);
        }

        Assert.Equal(before, Cards());
        Assert.Equal(Officers.InventoryItemList.Take(4).Select(static item => item.RefId), before);

        static long[] Cards() => [.. Scenes.FindAll<OfficerAssignmentTileWidget>().Where(static card => card.Context != null && card.SceneObject.ActiveInHierarchy)
            .OrderByDescending(static card => card.UiTransform!.ScreenRect.Center.Y).ThenBy(static card => card.UiTransform!.ScreenRect.Center.X).Take(4).Select(static card => card.Context!.Id)];
    }

    [Fact]
    public void TheStageOfTheOfficersIsThereWithTheStation()
    {
        _bench.ArriveAtHome();
        var needed = Scenes.FindAny<OfficerRequiredAssetLoader>()!.GetRequiredAssetBundleResources();
        Assert.Equal(["OfficerShowcaseViewController", "Showcase"], needed.Select(static asset => asset.LoadedResource?.Name));
    }

    [Fact]
    public void AnOfficerTakesEachStepByOneTapAndOneRequest()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 411 1000");
        _bench.Control("give resource 412 100");
        _bench.Control("give officer wen 60");
        OpenRoster();
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().First(static card => card.Context?.Level > 0));
        _bench.Await(SectionID.OfficerShowcase);
        var officer = Shown;
        _bench.ClickTwice("steps/level/order");
        _bench.Pass(1);
        Assert.Equal((2, 1), (officer.Level, _bench.Asked("officer/level_up_officer")));
        Assert.Contains("Level 2", _bench.Texts);

        // Recommendations for this officer still lie in crates.
        _bench.ClickText("Rank");
        _bench.Pass(0.5f);
        _bench.Click("steps/rank/order");
        _bench.Await(SectionID.Shop_List);
        Assert.Contains("Letters of Recommendation", _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.OfficerShowcase);
        Assert.Equal((officer, 0), (Shown, _bench.Asked("officer/evolve_officer")));

        _bench.Control($"give officer {officer.Id} 30");
        _bench.StepUntil(officer.CanBePromoted);
        _bench.StepUntil(() => _bench.TextOf("rank/above/words/number").StartsWith("30", StringComparison.Ordinal), 3);
        _bench.ClickTwice("steps/rank/order");
        _bench.Pass(1);
        Assert.Equal((2, 1), (officer.RankIndex, _bench.Asked("officer/evolve_officer")));
        Assert.Contains("<mark=#8EDBFD88> Ensign", _bench.Find("what/head").GetComponent<TooltipTrigger>()!.DescriptionOverrideText);

        _bench.ClickText("Traits");
        _bench.Pass(0.5f);
        _bench.ClickTwice("steps/trait/order");
        _bench.Pass(1);
        Assert.Equal([1], officer.ActiveOfficerTraits.Values.Select(static trait => trait.Level));
        Assert.Equal(1, _bench.Asked("upgrade_officer_trait"));

        // The page of another officer opens on what can be done there.
        var next = Officers.InventoryItemList[Officers.CurrentIndex + 1].Officer;
        _bench.Control($"give officer {next.Id} 30");
        _bench.StepUntil(next.CanBePromoted);
        _bench.Click("next");
        _bench.StepUntil(() => _bench.Shows("steps/rank/order"), 3);

        // Whoever comes after them hasn't been promoted.
        _bench.Click("steps/rank/order");
        _bench.StepUntil(() => NewRank() == 1, 3);
        _bench.Click("next");
        Assert.Equal(0, NewRank());

        float NewRank() => _bench.Find("promoted").GetComponent<CanvasGroup>()!.Alpha;
    }

    /// <summary>Priya Wen's second trait takes a higher rank, and only that one.</summary>
    [Fact]
    public void ATraitIsTaughtFurtherWhileTheNextOneWaitsForARank()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "resource 411 10000", "resource 412 100", "officer wen 60" })
            _bench.Control($"give {gift}");
        var officers = OrvexApp.Service<InventoryService>();
        _bench.StepUntil(() => officers.GetAvailableOfficers().Exists(static officer => officer.CanBePromoted() && officer.TraitRequirements?.Count == 2));
        var wen = officers.GetAvailableOfficers().Find(static officer => officer.CanBePromoted() && officer.TraitRequirements?.Count == 2)!;
        _bench.Go(SectionID.OfficerShowcase, wen);
        _bench.Click("steps/rank/order");
        _bench.StepUntil(() => wen.RankIndex == 2);
        _bench.ClickText("Traits");
        for (var level = 1; level <= 3; level++)
        {
            _bench.Pass(1);
            _bench.Click("steps/trait/order");
            _bench.StepUntil(() => wen.ActiveOfficerTraits?.Values.FirstOrDefault()?.Level == level, 5);
        }

        Assert.Equal(3, _bench.Asked("upgrade_officer_trait"));
        _bench.Pass(1);
        Assert.Contains("The next trait comes with a higher rank.", _bench.Texts);
    }

    /// <summary>Servers know officers before the game has their pictures: nobody else may stand there meanwhile.</summary>
    [Fact]
    public void WhoseLookIsNotKnownYetStandsThereInASuit()
    {
        OpenRoster();
        var card = Scenes.FindAll<OfficerAssignmentTileWidget>().First(static card => card.Context != null);
        card.Context!.Spec.IdRefs.ArtId = 77;
        _bench.Click(card);
        _bench.Await(SectionID.OfficerShowcase);
        _bench.StepUntil(static () => Scenes.FindAny<ActorCharacter>() != null);
        _bench.Click("next");
        _bench.Pass(1);
        Assert.Null(Scenes.FindAny<ActorCharacter>());
        Assert.Equal(Shown.Id, OnStage());
    }

    [Fact]
    public void WhoIsNotAboardYetSaysWhatIsMissing()
    {
        OpenRoster();
        _bench.Click(Scenes.FindAll<OfficerAssignmentTileWidget>().First(static card => card.Context?.Level == 0));
        _bench.Await(SectionID.OfficerShowcase);
        Assert.Contains("0 / 10", _bench.Texts);
        Assert.False(_bench.Shows("steps/level/order"));
        _bench.ClickText("LOOK IN CRATES");
        _bench.Await(SectionID.Shop_List);
    }

    private void OpenRoster()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<ThumbActionWidget>().First(static button =>
            ((button.Context as IContextProperty<IdRefs?>)?.Property?.LocaId ?? 0) == (long)SectionID.OfficerInventory && PlayBench.TakesClicks(button.SceneObject)));
        _bench.Await(SectionID.OfficerInventory);
    }

    private static long OnStage() =>
        Scenes.FindAll<StagePicture>().Select(static picture => picture.Picture!.Guid.Split('_'))
        .Where(static words => words[0].EndsWith("figure", StringComparison.Ordinal)).Select(static words => long.Parse(words[1])).Single();

    /// <summary>What a crew learns can be seen in its ship.</summary>
    [Fact]
    public void AShipIsAsStrongAsItsOfficers()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 411 5000");
        _bench.Pass(2);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        var (captain, before) = (fleet.Captain!, Strength());
        for (var level = captain.Level; level < captain.RankModel.MaxLevel; level++)
        {
            _bench.StepUntil(() => OfficerManager.Instance.RequestAction(captain, ActionType.Upgrade, 0, ActionBehaviour.Default, null));
            _bench.StepUntil(() => captain.Level > level);
        }

        _bench.StepUntil(() => Strength() > before);

        double Strength() => fleet.GetStat(StatType.TotalStrength).CurrentValue;
    }
}
