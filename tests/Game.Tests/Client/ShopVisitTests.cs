using System;
using System.Globalization;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.HUD;
using Vantro.Orvex.SectionChange;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player pays is what he saw, and he gets it once, whatever happens on the way.</summary>
[Collection("one client")]
public sealed class ShopVisitTests : IDisposable
{
    private const long Lumerac = 1, Ironvar = 2, Crovanite = 3, Bench = 431, Dust = 3166971098;

    // Offers.
    private const long FreeCrate = 1001, Crates = 1003, Applications = 3002, MuseumCase = 3101, CrovaniteOfIronvar = 8001, DustOfBenches = 8221;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static long Owned(long resource) => Hub.App.Services.GetService<ResourcesService>().TryGetResourceByID(resource, out var owned) ? owned.Amount : 0;

    private static long? Target => Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Reveal)!.TargetBundle?.BundleId;

    [Fact]
    public void APriceThatChangedIsShownAndPaid()
    {
        Arrive("resource 1 1000");
        OpenShop();
        Assert.Equal((FreeCrate, true, "resources_drp"), (Hub.ShopSceneManager.PromotionChest!.BundleId, Hub.ShopSceneManager.IsPromotionChestAvailable, Hub.ShopSceneManager.SaleChest!.Category));
        Look(Crates);
        Assert.Contains("25", PriceOf("one"));
        Back(SectionID.Shop_List);
        Back(SectionID.Starbase_Exterior);

        _bench.Control($"price {Crates} 40");
        OpenShop();
        Look(Crates);
        Assert.Contains("40", PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        ExpectPaid(40);
    }

    /// <summary>The link is forgotten as soon as he chooses for himself.</summary>
    [Fact]
    public void AfterALinkTheNextCardIsTheOneThatIsSold()
    {
        Arrive("resource 1 1000");
        Assert.True(Hub.App.OpenUrl($"drevan://link/shop/offer?id={Applications}"));
        _bench.Await(SectionID.Shop_Showcase);
        _bench.Pass(1);
        Assert.Contains("45", PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(Applications, Target);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        _bench.ClickText("DONE");
        GoHome();

        OpenShop();
        Look(Crates);
        Assert.Contains("25", PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(2, _bench.Asked("chests/orders"));
        Assert.Equal(Crates, Target);
    }

    [Fact]
    public void AnOrderWhoseAnswerIsLostIsPaidAndReceivedOnce()
    {
        Arrive("resource 1 1000");
        OpenShop();
        Look(Crates);
        _bench.Control("lose chests/orders");
        _bench.Click("prices/one");
        _bench.StepUntil(() => _bench.Asked("chests/orders") > 0);
        _bench.Control("heal");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Click("skip");
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        Assert.Contains("1 crate opened", _bench.Texts);
        ExpectPaid(25);
    }

    /// <summary>The game ends after the order has left, and before its answer. At the next start the player learns what he has bought.</summary>
    [Fact]
    public void AnOrderOutlivesTheGame()
    {
        Arrive("resource 1 1000");
        OpenShop();
        Look(Crates);
        _bench.Control("lose chests/orders");
        _bench.Click("prices/one");
        _bench.StepUntil(() => _bench.Asked("chests/orders") > 0);
        _bench.Restart("MasterScene", _ => _bench.Control("heal"));
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection is SectionID.Shop_Reveal or SectionID.Shop_Summary);
        _bench.Pass(1);
        ExpectPaid(25);
    }

    /// <summary>A tab that he turns before the last one has come shows its own offers, too.</summary>
    [Fact]
    public void EachShelfIsAskedForOnceAVisit()
    {
        Arrive();
        OpenShop();
        var before = _bench.Asked("bundles/store");
        ShopCategory[] shelves = [ShopCategory.Gacha, ShopCategory.Resources, ShopCategory.Artifacts];
        foreach (var shelf in shelves.Concat(shelves))
            Open(shelf);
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
        Arrive();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior);
        Arrive();
        _bench.Control("refuse bundles/store 77 shop");
        OpenShop();
        _bench.Control("heal");
        _bench.ClickText("RETRY");
        _bench.Pass(2);
        Look(Crates);
    }

    [Fact]
    public void TheRefineryMakesWhatIsMissing()
    {
        Arrive("resource 2 1000", $"resource {Bench} 5");
        var (ironvar, crovanite) = (Owned(Ironvar), Owned(Crovanite));
        Go(SectionID.Shop_Refining_List);
        Look(CrovaniteOfIronvar, SectionID.Shop_Refining_Showcase);
        _bench.Click("prices/one");
        _bench.StepUntil(() => Owned(Crovanite) == crovanite + 300);
        Assert.Equal(ironvar - 1000, Owned(Ironvar));
        _bench.Await(SectionID.Shop_Summary);
        _bench.StepUntil(() => _bench.Shows("orders/done"));
        Assert.False(_bench.Shows("opened"));      // it lay in no crate
        GoHome();

        // A card that can't be paid says where the missing dust is made.
        Go(SectionID.Shop_List);
        Open(ShopCategory.Artifacts);
        Look(MuseumCase);
        _bench.Click("prices/one");
        _bench.Pass(1);
        _bench.ClickText("Refinery");
        _bench.Await(SectionID.Shop_Refining_List);
        _bench.Pass(1);
        Assert.Equal(0, Owned(Dust));
        Look(DustOfBenches, SectionID.Shop_Refining_Showcase);
        _bench.Click("prices/one");
        _bench.StepUntil(() => Owned(Dust) > 0);
        Assert.Equal(0, Owned(Bench));
    }

    /// <summary>Whatever the crate has brought lies in the news beside the price.</summary>
    private void ExpectPaid(long price)
    {
        var found = Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!;
        var won = found.FlattenedItemsList.Where(static item => item.ItemType == InventoryItemType.InventoryResource && item.RefId == Lumerac).Sum(static item => item.Count);
        _bench.StepUntil(() => Owned(Lumerac) == 1200 - price + won);
    }

    private void Arrive(params string[] gifts)
    {
        _bench.ArriveAtHome();
        foreach (var gift in gifts)
            _bench.Control("give " + gift);
        _bench.Pass(1);
    }

    private void OpenShop() => Go(SectionID.Shop_List);

    /// <summary>By its button at home.</summary>
    private void Go(SectionID place)
    {
        _bench.Pass(0.5f);
        _bench.Click(Scenes.FindAll<ThumbActionWidget>().First(button => button.Context is IContextProperty<IdRefs?> { Property.LocaId: var section } && section == (long)place && PlayBench.TakesClicks(button.SceneObject)));
        _bench.Await(place);
        _bench.Pass(1);
    }

    private void GoHome()
    {
        var way = "";
        for (var steps = 0; Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior; steps++)
        {
            way += " " + Hub.SectionManager.CurrentSection;
            Assert.True(steps < 12, way);
            _bench.Pass(1);
            _bench.Press(Vantro.Engine.Input.Key.Escape);
        }
    }

    private void Open(ShopCategory shelf)
    {
        _bench.Click(Scenes.FindAll<BundleGroupConfigWidget>().Single(tab => tab.Context.Equals(shelf) && PlayBench.TakesClicks(tab.SceneObject)).SceneObject);
        _bench.Pass(1);
    }

    private void Look(long offer, SectionID place = SectionID.Shop_Showcase)
    {
        var card = Scenes.FindAll<BundleDataWidget>().Single(card => card.Context is Bundle { BundleId: var id } && id == offer && card.SceneObject.Name == "offer");
        _bench.Click(card.SceneObject.GetComponentsInChildren<GenericButtonWidget>().Single(static button => button.SceneObject.Name == "buy").SceneObject);
        _bench.Await(place);
        _bench.Pass(1);
    }

    private void Back(SectionID to)
    {
        _bench.Press(Vantro.Engine.Input.Key.Escape);
        _bench.Await(to);
        _bench.Pass(0.5f);
    }

    private string PriceOf(string button) => string.Join(' ', _bench.Find($"prices/{button}").GetComponentsInChildren<Label>().Select(static label => label.Layout.Text));
}
