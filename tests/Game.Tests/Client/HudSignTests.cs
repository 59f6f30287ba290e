using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Slots;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What waits for the player somewhere, as the edges of the screen tell it.</summary>
[Collection("one client")]
public sealed class HudSignTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>A lost session empties most event hubs.</summary>
    [Fact]
    public void TheSignsAreThereAgainInASecondSession()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 9");
        _bench.Control("give module 13 1");
        _bench.Control("give resource 1 1000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("clock 5000");
        _bench.StepUntil(() => _bench.Shows("all/news"), 90);
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();

        _bench.Pass(5);
        // There is a message for players of this level.
        _bench.GoHome();
        _bench.StepUntil(() => _bench.Shows("all/news"));
        _bench.Click("all/news");
        _bench.Await(SectionID.GameNews);
        _bench.GoHome();
        _bench.StepUntil(() => !_bench.Shows("all/news"));

        _bench.StepUntil(() => _bench.Shows("offers/treasury"));
        Assert.False(_bench.Shows("treasury/state"));
        _bench.Control("event vault points 1000");
        _bench.StepUntil(() => _bench.Shows("treasury/state") && _bench.TextOf("treasury/state") == "Full", 60);
        _bench.StepUntil(() => _bench.TextOf("treasury/news/words") == "!");

        _bench.Click("ways/ladders");
        _bench.Await(SectionID.ChallengeSelection);
        _bench.GoHome();
        _bench.Click("ways/achievements");
        _bench.Await(SectionID.Achievement_List_Buckets);
    }

    [Fact]
    public void TheBarOfResourcesHasASecondPageOnceTheStationIsLargeEnough()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.False(_bench.Shows("bar/turn"));
        _bench.Control("give module 0 6");
        _bench.Control("give resource 5 777");
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.DoesNotContain("827", _bench.Texts);
        _bench.Click("bar/turn");
        _bench.StepUntil(() => _bench.Texts.Contains("827"));
        _bench.Click("bar/turn");
        _bench.StepUntil(() => !_bench.Texts.Contains("827"));
    }

    /// <summary>In the open shop the keys only turn to another shelf.</summary>
    [Fact]
    public void KeysLeadToShelvesOfTheShop()
    {
        _bench.ArriveAtHome();
        _bench.Press(Key.P);
        _bench.Await(SectionID.Shop_List);
        Assert.Equal(ShopCategory.Chests, Shelf);
        ShortcutsManager.Instance.OnShopOffersAction();
        _bench.Pass(1);
        Assert.Equal(ShopCategory.Lumerac, Shelf);
        ShortcutsManager.Instance.OnGiftsAction();
        _bench.Pass(1);
        Assert.Equal((SectionID.Shop_List, ShopCategory.Chests), (Hub.SectionManager.CurrentSection, Shelf));
    }

    /// <summary>The treasury's hidden place isn't one of them.</summary>
    [Fact]
    public void OnlyBoostsThatAreAtWorkCount()
    {
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("boosts/count"));
        var places = int.Parse(_bench.TextOf("boosts/count").Split('/')[1], System.Globalization.CultureInfo.InvariantCulture);
        _bench.Click("station/boosts");
        _bench.Await(SectionID.Consumables);
        Assert.Equal(places, Scenes.FindAll<ConsumableSlotWidget>().Count(static place => place.Context != null));
    }

    private static ShopCategory Shelf => ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.BundleGroup.Category;
}
