using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Xunit;
using static Orvex.Game.Tests.Bench.ShopPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>The player pays the price on the button, and gets the thing once, whatever happens on the way.</summary>
[Collection("one client")]
public sealed class ShopVisitTests : IDisposable
{
    private const long Lumerac = 1, Ironvar = 2, Crovanite = 3, Bench = 431, Dust = 3166971098;

    // Offers.
    private const long FreeCrate = 1001, Crates = 1003, Applications = 3002, MuseumCase = 3101, CrovaniteOfIronvar = 8101, DustOfBenches = 8221;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static long? Target => Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Reveal)!.TargetBundle?.BundleId;

    [Fact]
    public void APriceThatChangedIsShownAndPaid()
    {
        _bench.Arrive("resource 1 1000");
        OpenShop();
        Assert.Equal((FreeCrate, true, "resources_drp"), (Hub.ShopSceneManager.PromotionChest!.BundleId, Hub.ShopSceneManager.IsPromotionChestAvailable, Hub.ShopSceneManager.SaleChest!.Category));
        _bench.Look(Crates);
        Assert.Contains("25", _bench.PriceOf("one"));
        Back(SectionID.Shop_List);
        Back(SectionID.Starbase_Exterior);

        _bench.Control($"price {Crates} 40");
        OpenShop();
        _bench.Look(Crates);
        Assert.Contains("40", _bench.PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        ExpectPaid(40);
    }

    [Fact]
    public void WhatCostsNothingIsAnnouncedAtHomeAndLeadsToItsShelf()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("crate/pill") && _bench.Shows("sale/pill"));
        Assert.False(_bench.Shows("crate/pill/time"));
        _bench.Pass(1);
        _bench.Click("sale/pill");
        _bench.Await(SectionID.Shop_List);
        Assert.True(Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.BundleGroup.Equals(ShopCategory.Resources_DRP));
        _bench.GoHome();
        _bench.Pass(1);

        Assert.True(Hub.ShopSceneManager.TryPurchaseChest(Hub.ShopSceneManager.PromotionChest!, 1));
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        _bench.GoHome();
        _bench.StepUntil(() => _bench.Shows("crate/pill/time"), 10);
    }

    /// <summary>The sign leads to the shop, where no such shelf is.</summary>
    [Fact]
    public void WhatIsCheaperInTheRefineryIsNotAnnouncedAsASaleOfTheShop()
    {
        const long Weekend = 8131;
        BuildRefinery();

        // Neither an offer for newcomers nor today's gift is left.
        _bench.Control("clock 691200");
        OpenShop();
        Assert.True(Hub.ShopSceneManager.TryPurchaseChest(Hub.ShopSceneManager.SaleChest!, 1));
        _bench.StepUntil(static () => Hub.ShopSceneManager.SaleChest == null);
        _bench.GoHome();
        _bench.Control($"sale {Weekend} 0 90000");
        _bench.Enter(SectionID.Shop_Refining_List);
        _bench.Pass(1);
        _bench.GoHome();
        Assert.NotEqual(Weekend, Hub.ShopSceneManager.SaleChest?.BundleId);
    }

    /// <summary>The link is forgotten with the first choice by hand.</summary>
    [Fact]
    public void AfterALinkTheNextCardIsTheOneThatIsSold()
    {
        _bench.Arrive("resource 1 1000");
        Assert.True(Hub.App.OpenUrl($"drevan://link/shop/offer?id={Applications}"));
        _bench.Await(SectionID.Shop_Showcase);
        _bench.Pass(1);
        Assert.Contains("45", _bench.PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(Applications, Target);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        _bench.ClickText("DONE");
        _bench.GoHome();

        OpenShop();
        // Whoever is there already turns to the shelf.
        foreach (var (link, shelf) in new[] { ("shop/daily", ShopCategory.Resources_DRP), ("shop", ShopCategory.Chests) })
        {
            Assert.True(Hub.App.OpenUrl($"drevan://link/{link}"));
            _bench.StepUntil(() => Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.ShopCategory.Equals(shelf));
            _bench.Pass(1);
        }

        _bench.Look(Crates);
        Assert.Contains("25", _bench.PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(2, _bench.Asked("chests/orders"));
        Assert.Equal(Crates, Target);
    }

    [Fact]
    public void WhoMayNotTakeAllGiftsAtOnceReadsWhy()
    {
        _bench.Arrive("level 8");
        OpenShop();
        _bench.ClickText("Resources");
        _bench.StepUntil(() => _bench.Shows("foot/all"));
        _bench.Click("foot/all");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("From loyalty tier 21", StringComparison.Ordinal)));
    }

    [Fact]
    public void TwoPressesOnAllGiftsAreOneOrder()
    {
        _bench.Arrive("level 8", "loyalty 21");
        OpenShop();
        _bench.ClickText("Resources");
        _bench.StepUntil(() => _bench.Shows("foot/all"));
        _bench.Pass(1);
        _bench.Click("foot/all");
        _bench.Click("foot/all");
        _bench.StepUntil(() => _bench.Asked("bundles/multiorders") > 0 && !_bench.Shows("foot/all"));
        _bench.Pass(2);
        Assert.Equal(1, _bench.Asked("bundles/multiorders"));
    }

    [Fact]
    public void AnOrderWhoseAnswerIsLostIsPaidAndReceivedOnce()
    {
        _bench.Arrive("resource 1 1000");
        OpenShop();
        _bench.Look(Crates);
        _bench.Control("lose chests/orders");
        _bench.Click("prices/one");
        _bench.StepUntil(() => _bench.Asked("chests/orders") > 0);
        _bench.Control("heal");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        Assert.Contains("Opened: 1", _bench.Texts);
        ExpectPaid(25);
        _bench.AssertAgreed();
    }

    /// <summary>The game ends after the order has left, and before its answer. The next start tells what was bought.</summary>
    [Fact]
    public void AnOrderOutlivesTheGame()
    {
        _bench.Arrive("resource 1 1000");
        OpenShop();
        _bench.Look(Crates);
        _bench.Control("lose chests/orders");
        _bench.Click("prices/one");
        _bench.StepUntil(() => _bench.Asked("chests/orders") > 0);
        _bench.Restart("MasterScene", _ => _bench.Control("heal"));
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is SectionID.Shop_Reveal or SectionID.Shop_Summary);
        _bench.Pass(1);
        ExpectPaid(25);
    }

    /// <summary>A tab that is turned before the last one has come shows its own offers, too.</summary>
    [Fact]
    public void EachShelfIsAskedForOnceAVisit()
    {
        _bench.Arrive();
        OpenShop();
        var before = _bench.Asked("bundles/store");
        ShopCategory[] shelves = [ShopCategory.Gacha, ShopCategory.Resources, ShopCategory.Events];
        foreach (var shelf in shelves.Concat(shelves))
            _bench.Turn(shelf);
        Assert.Equal(before + shelves.Length, _bench.Asked("bundles/store"));

        var context = Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!;
        foreach (var shelf in new ShopCategory[] { ShopCategory.Consumables, ShopCategory.Lumerac })
        {
            context.BundleGroup = context.SupportedBundleGroups!.GetBundleGroupForCategory(shelf);
            _bench.Step();
        }

        _bench.Pass(2);
        Assert.All(context.PlayerChests, static offer => Assert.Equal("lumerac", offer.Category));
        Assert.NotEmpty(context.PlayerChests);
    }

    /// <summary>Also after a new login in the same game.</summary>
    [Fact]
    public void AShopThatDoesNotAnswerCanBeAskedAgain()
    {
        _bench.Arrive();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior);
        _bench.Arrive();
        _bench.Pass(3);
        for (var shelf = 0; shelf < ShopCategory.Length; shelf++)
            OrvexApp.Service<ShopService>().ClearCache((ShopCategory)shelf);
        _bench.Control("refuse bundles/store 77 shop");
        OpenShop();
        _bench.Control("heal");
        _bench.ClickText("RETRY");
        _bench.Pass(2);
        _bench.Look(Crates);
    }

    [Fact]
    public void WhatTheShopHasIsSeenBeforeItAnswers()
    {
        _bench.Arrive();
        _bench.Pass(3);
        _bench.Control("delay bundles/store 9");
        SectionID.Shop_List.Enter();
        _bench.StepUntil(static () => SectionID.Shop_List.IsCurrent, 5);
        _bench.Pass(1);
        _bench.Look(Crates);
    }

    /// <summary>It would come back with the next thing that is found or refined elsewhere.</summary>
    [Fact]
    public void ATabOfTheRefineryThatWasLeftHasNoBadgeAnyMore()
    {
        BuildRefinery("resource 2 9000");
        _bench.StepUntil(static () => News() > 0);
        _bench.Enter(SectionID.Shop_Refining_List);
        _bench.Turn(ShopCategory.Refining_Materials);
        _bench.Turn(ShopCategory.Refining_Ship_Parts);
        Assert.Equal(0, News());
        var owned = Owned(Ironvar);
        _bench.Control("give resource 2 100");
        _bench.StepUntil(() => Owned(Ironvar) > owned);
        _bench.Pass(2);
        Assert.Equal(0, News());

        static long News() => Hub.PipManager.GetPipCount(PipType.CanAffordRefineryResources);
    }

    [Fact]
    public void ACardOfTheRefineryHasOnePriceAndNoMarkThatTheOthersHaveToo()
    {
        BuildRefinery("resource 2 90000");
        _bench.Enter(SectionID.Shop_Refining_List);
        var card = Scenes.FindAll<BundleDataWidget>().Single(static card => card is { Context.BundleId: CrovaniteOfIronvar, SceneObject.Name: "offer" });
        Assert.Equal((1, false, 0), (Prices(card), card.SceneObject.Find("corner/new")!.ActiveInHierarchy, card.SceneObject.Find("news/badge")!.GetComponent<NotificationPipWidget>()!.Count));

        // From close by it shows what goes in, too.
        _bench.Look(CrovaniteOfIronvar, SectionID.Shop_Refining_Showcase);
        _bench.StepUntil(() => _bench.Shows("given/count/number"));
        Assert.Equal("1,000×", _bench.TextOf("given/count/number"));

        // Ten crates at once are cheaper.
        _bench.GoHome();
        OpenShop();
        Assert.Equal(3, Prices(Scenes.FindAll<BundleDataWidget>().Single(static card => card is { Context.BundleId: Crates, SceneObject.Name: "offer" })));

        static int Prices(BundleDataWidget card) => card.SceneObject.GetComponentsInChildren<BundlePriceWidget>().Count(static price => price.SceneObject.ActiveInHierarchy);
    }

    /// <summary>Of two plans only one did.</summary>
    [Fact]
    public void AllThatMayLieInACrateTellsHowSureItIs()
    {
        _bench.ArriveAtHome();
        OpenShop();
        var crate = Assert.IsType<Bundle>(Scenes.FindAll<BundleDataWidget>().Single(static card => card is { Context.BundleId: Crates, SceneObject.Name: "offer" }).Context);
        Assert.All(crate.AllContents, static thing => Assert.True(thing.Type is BundleElementType.Static or BundleElementType.Dynamic, thing.Element.ItemType.ToString()));
    }

    /// <summary>A gift isn't lost among what is for sale, and what has been seen is no news any more.</summary>
    [Fact]
    public void BoostsAreNewsOnceAndTheirGiftUntilItIsTaken()
    {
        BuildRefinery("level 10", "resource 1 1000");
        OpenShop();
        Assert.Equal("1", OnTab());
        Assert.True(Hub.PipManager.GetPipCount(PipType.Consumables) > 1);
        _bench.Turn(ShopCategory.Consumables);
        _bench.GoHome();
        Assert.Equal(1, Hub.PipManager.GetPipCount(PipType.Consumables));

        static string OnTab() => Scenes.FindAll<BundleGroupConfigWidget>().Single(static tab => tab.Context.Category == ShopCategory.Consumables)
            .SceneObject.Find("news/words")!.GetComponent<Label>()!.Layout.Text;
    }

    /// <summary>Things in the inventory lead there, too.</summary>
    [Fact]
    public void NobodyRefinesBeforeThereIsARefinery()
    {
        _bench.ArriveAtHome();
        SectionID.Shop_Refining_List.Enter();
        _bench.StepUntil(() => _bench.Texts.Contains("Build a refinery on your station first."));
        Assert.Equal((SectionID.Starbase_Exterior, false), (Hub.SectionManager.CurrentSection, Hub.SectionManager.IsSectionChangeInProgress));
    }

    /// <summary>The refinery offers dozens of other things.</summary>
    [Fact]
    public void WhoRefinesAMaterialSeesWhatItBecomes()
    {
        BuildRefinery("resource 6 200");
        Refine();
        _bench.Await(SectionID.Shop_Refining_Showcase);
        Assert.Contains("Hydrocarbon → Ore", _bench.Texts);
        _bench.Pass(1);
        Back(SectionID.Shop_Refining_List);
        Back(SectionID.InventoryList);
    }

    /// <summary>What was to be refined then is no longer on the player's mind.</summary>
    [Fact]
    public void WhoWasToldThatThereIsNoRefineryFindsItsShelvesLater()
    {
        _bench.Arrive("module 0 7", "resource 6 200");
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        Refine();
        Assert.Equal(SectionID.InventoryList, Hub.SectionManager.CurrentSection);

        _bench.Control("give module 31 1");
        _bench.StepUntil(static () => Vantro.Orvex.Starbase.StarbaseManager.Instance.HasRefinery);
        _bench.GoHome();
        _bench.Enter(SectionID.Shop_Refining_List);
        _bench.Pass(1);
        Assert.Equal(SectionID.Shop_Refining_List, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void TheRefineryMakesWhatIsMissing()
    {
        BuildRefinery("resource 2 1000", $"resource {Bench} 5");
        var (ironvar, crovanite) = (Owned(Ironvar), Owned(Crovanite));
        _bench.Enter(SectionID.Shop_Refining_List);
        _bench.Look(CrovaniteOfIronvar, SectionID.Shop_Refining_Showcase);
        _bench.Click("prices/one");
        _bench.StepUntil(() => Owned(Crovanite) == crovanite + 300);
        Assert.Equal(ironvar - 1000, Owned(Ironvar));
        _bench.Await(SectionID.Shop_Summary);
        _bench.StepUntil(() => _bench.Shows("orders/done"));
        Assert.False(_bench.Shows("opened"));      // it lay in no crate
        _bench.GoHome();

        // A card that can't be paid says where the missing dust is made.
        _bench.Enter(SectionID.Shop_List);
        _bench.Turn(ShopCategory.Artifacts);
        _bench.Look(MuseumCase);
        _bench.Click("prices/one");
        _bench.Pass(1);
        _bench.ClickText("REFINERY");
        _bench.Await(SectionID.Shop_Refining_List);
        _bench.Pass(1);
        Assert.Equal(ShopCategory.Refining_Forbidden_Tech, Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Refining_List)!.ShopCategory);   // relics lie there, too
        Assert.Equal(0, Owned(Dust));
        _bench.Look(DustOfBenches, SectionID.Shop_Refining_Showcase);
        _bench.Click("prices/one");
        _bench.StepUntil(() => Owned(Dust) > 0);
        Assert.Equal(0, Owned(Bench));
        _bench.GoBackTo(SectionID.Shop_Showcase);
        _bench.Pass(1);
        Assert.NotEmpty(_bench.PriceOf("one"));
    }

    /// <summary>The prices come anew a moment later.</summary>
    [Fact]
    public void WhoHasLookedAtAnOfferIsStillAtItInTheList()
    {
        BuildRefinery($"resource {Bench} 5");
        _bench.Enter(SectionID.Shop_Refining_List);
        var list = Scenes.FindAll<SmartScrollerGrid>().Single(static list => list.SceneObject.Name == "cards").GetComponent<ScrollView>()!;
        list.VerticalPosition = 0.3f;
        _bench.Pass(1);
        var place = list.VerticalPosition;
        _bench.Click(Scenes.FindAll<BundleDataWidget>().Where(static card => card.SceneObject.Name == "offer").SelectMany(static card => card.SceneObject.GetComponentsInChildren<GenericButtonWidget>())
            .First(static button => button.SceneObject.Name == "buy" && PlayBench.TakesClicks(button.SceneObject)).SceneObject);
        _bench.Await(SectionID.Shop_Refining_Showcase);
        _bench.Pass(1);
        Back(SectionID.Shop_Refining_List);
        _bench.Pass(2);
        list = Scenes.FindAll<SmartScrollerGrid>().Single(static list => list.SceneObject.Name == "cards").GetComponent<ScrollView>()!;
        Assert.Equal(place, list.VerticalPosition, 0.02);
    }

    /// <summary>In an upright window what costs nothing would have been above its upper end.</summary>
    [Fact]
    public void WhoComesAnewBeginsWithTheFirstOffer()
    {
        _bench.BeginWith("all");
        Screen.SetSize(540, 900);
        try
        {
            _bench.ArriveAtHome();
            OpenShop();
            _bench.ClickText("Resources");
            _bench.Pass(1);
            List().VerticalPosition = 0;
            _bench.Pass(1);
            var place = List().VerticalPosition;
            _bench.Click(Scenes.FindAll<GenericButtonWidget>().Last(static button => button.SceneObject.Name == "buy" && PlayBench.TakesClicks(button.SceneObject)).SceneObject);
            _bench.Await(SectionID.Shop_Showcase);
            Back(SectionID.Shop_List);
            _bench.Pass(1);
            Assert.Equal(place, List().VerticalPosition, 0.02);
            Back(SectionID.Starbase_Exterior);
            OpenShop();
            Assert.Equal(1, List().VerticalPosition, 0.01);
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        static ScrollView List() => Scenes.FindAll<SmartScrollerGrid>().Single(static list => list.SceneObject.Name == "cards").GetComponent<ScrollView>()!;
    }

    /// <summary>What comes each day can't be had by itself, but is what one pays for.</summary>
    [Fact]
    public void WhoLooksAtAMonthOfMailSeesWhatThirtyDaysBring()
    {
        const long Month = 1105, Day = 1106;
        BuildRefinery();
        OpenShop();
        _bench.Turn(ShopCategory.Resources_DRP);
        Assert.DoesNotContain(Scenes.FindAll<BundleDataWidget>(), static card => card.Context is Bundle { BundleId: Day } && card.IsActiveAndEnabled);
        _bench.Turn(ShopCategory.Lumerac);
        _bench.Look(Month);
        Assert.Contains(_bench.Find("both/companion").GetComponentsInChildren<Label>(), static label => label.Layout.Text.Contains("600", StringComparison.Ordinal));

        // Whoever pays finds the first day's mail on its shelf.
        _bench.Control("give resource 1 1000");
        _bench.Pass(1);
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Summary);
        _bench.GoBackTo(SectionID.Shop_List);
        _bench.Await(SectionID.Shop_List);
        _bench.Turn(ShopCategory.Resources_DRP);
        _bench.StepUntil(static () => Scenes.FindAll<BundleDataWidget>().Any(static card => card.Context is Bundle { BundleId: Day } offer && card.IsActiveAndEnabled && offer.CanBePurchased()), 5);
    }

    private void Refine()
    {
        _bench.Go(SectionID.InventoryList);
        _bench.ClickText("Materials");
        _bench.Pass(1);
        _bench.ClickText("Hydrocarbon");
        _bench.ClickText("REFINE");
    }

    private void BuildRefinery(params string[] gifts)
    {
        _bench.Arrive("module 0 7");
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Arrive(["module 31 1", .. gifts]);
    }

    /// <summary>Whatever the crate has brought lies in the news beside the price.</summary>
    private void ExpectPaid(long price)
    {
        var found = Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!;
        var won = found.FlattenedItemsList.Where(static item => item.ItemType == InventoryItemType.InventoryResource && item.RefId == Lumerac).Sum(static item => item.Count);
        _bench.StepUntil(() => Owned(Lumerac) == 1200 - price + won);
    }

    private void OpenShop() => _bench.Enter(SectionID.Shop_List);

    private void Back(SectionID to)
    {
        _bench.Press(Vantro.Engine.Input.Key.Escape);
        _bench.Await(to);
        _bench.Pass(0.5f);
    }
}
