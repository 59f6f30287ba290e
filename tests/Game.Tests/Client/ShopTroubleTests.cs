using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Shop;
using Orvex.LocalServer.Storage;
using Vantro.Client.AssetBundles;
using Vantro.Client.AssetLookup;
using Vantro.Client.Cinematic;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Xunit;
using static Orvex.Game.Tests.Bench.ShopPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>Whatever comes between an order and its goods: the player learns of it, and gets on.</summary>
[Collection("one client")]
public sealed class ShopTroubleTests : IDisposable
{
    private const long Lumerac = 1;

    // Offers.
    private const long Crates = 1003, Hour = 2006, CrovaniteOfIronvar = 8101;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void APriceThatChangesWhileHeLooksAtItIsShownBeforeItIsPaid()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Control($"price {Crates} 400");
        _bench.Click("prices/one");
        _bench.Pass(2);
        Assert.Contains("Its price has just changed. The card shows the new one.", _bench.Texts);
        Assert.DoesNotContain("ERROR", _bench.Texts);
        Assert.Equal(1200, Owned(Lumerac));
        _bench.ClickText("OK");
        _bench.Pass(1);
        Assert.Contains("400", _bench.PriceOf("one"));
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(2, _bench.Asked("chests/orders"));
        // The crate may have brought some.
        Assert.InRange(Owned(Lumerac), 800, 1199);
    }

    /// <summary>Also on the card of an offer that is bought on the shelf itself.</summary>
    [Fact]
    public void WhatIsNotSoldAnyMoreIsNotOfferedAnyMore()
    {
        LookAt(Hour, ShopCategory.Resources);
        var offers = _bench.Server.Get<Offers>();
        offers.Change(offers.Find(Hour)! with { Level = 99 });
        _bench.Click("prices/one");

        // What was refused isn't ordered again meanwhile.
        _bench.StepUntil(() => _bench.Texts.Contains("This isn’t for sale any more."), 3);
        _bench.Pass(1);
        _bench.ClickText("OK");
        _bench.Pass(1);
        Assert.False(_bench.Shows("prices/one"));
        Assert.Contains("All gone", _bench.Texts);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_List);
        _bench.Pass(1);
        Assert.DoesNotContain(Scenes.FindAll<BundleDataWidget>(), static card => card.Context is Bundle { BundleId: Hour } && card.IsActiveAndEnabled);
    }

    /// <summary>It waits as long as it knows of no offer. Elsewhere Escape takes the sign down.</summary>
    [Fact]
    public void NobodyLeavesWhileTheShopWaitsForAnAnswer()
    {
        _bench.ArriveAtHome();
        for (var shelf = 0; shelf < ShopCategory.Length; shelf++)
            OrvexApp.Service<ShopService>().ClearCache((ShopCategory)shelf);
        _bench.Control("delay bundles/store 5");
        Hub.SectionManager.TriggerSectionChange(SectionID.Shop_List, null);
        _bench.StepUntil(static () => ScreenManager.IsBlocked);
        _bench.Press(Key.Escape);
        _bench.PassWithout(static () => !ScreenManager.IsBlocked, 1);
        _bench.Await(SectionID.Shop_List);
        _bench.StepUntil(static () => !ScreenManager.IsBlocked);

        // The next sign can be taken down again.
        _bench.Pass(1);
        ScreenManager.Await();
        _bench.StepUntil(static () => ScreenManager.IsBlocked);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !ScreenManager.IsBlocked, 1);
    }

    [Fact]
    public void AnotherShelfShowsWhatLayThereUntilTheStoreHasAnswered()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Shop_List);
        _bench.Control("delay bundles/store 5");
        _bench.Turn(ShopCategory.Resources);
        Assert.False(ScreenManager.IsBlocked);
        Assert.True(_bench.Shows("offer/buy"));
    }

    [Fact]
    public void ACrateWhoseStageCantBeLoadedIsListedAtOnce()
    {
        LookAt(Crates, ShopCategory.Chests);
        var stage = AssetDefinition.Find<StoryboardDefinition>("chests/lootchest_1")!.Resource;
        typeof(AssetBundleResource).GetField("_editorGuid", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(stage, "models/crates/Lost");
        _bench.ExpectAnyErrors();
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Summary);
        Assert.True(_bench.Shows("orders/done"));
    }

    [Fact]
    public void TheServerSaysOfWhichTroublePlayersHearAfterAll()
    {
        const int NoGoods = 303;
        _bench.ArriveAtHome();
        Hub.ShopSceneManager.ShowPlatformErrorMessageBox(NoGoods);
        _bench.Pass(1);
        Assert.False(MessageBox.IsMessageBoxVisible);

        GameSettingsManager.Instance.PlatformConfig!.FeaturesConfig!.EnabledErrorCodes = [NoGoods];
        Hub.ShopSceneManager.ShowPlatformErrorMessageBox(NoGoods);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
    }

    /// <summary>Several of a thing have a price of their own.</summary>
    [Fact]
    public void AgainMeansAsManyAsBefore()
    {
        LookAt(Hour, ShopCategory.Resources);
        _bench.Click("prices/some");
        _bench.Await(SectionID.Shop_Summary);
        Assert.Equal(1200 - 60, Owned(Lumerac));
        _bench.Pass(1);
        _bench.Click("orders/again");
        _bench.StepUntil(static () => Owned(Lumerac) < 1200 - 60);
        Assert.Equal(1200 - 120, Owned(Lumerac));
    }

    [Fact]
    public void WhoPicksMoreThanTheyCanPayIsToldWhereThereIsMore()
    {
        const long Ore = 2004;
        _bench.BeginWith("module 0 3");
        _bench.ArriveAtHome();
        _bench.Enter(SectionID.Shop_List);
        _bench.Turn(ShopCategory.Resources);
        _bench.Look(Ore);
        _bench.Click("prices/custom");
        _bench.StepUntil(() => _bench.Shows("way/use"));
        _bench.Pass(1);
        _bench.Find("way/many").GetComponentInChildren<Slider>()!.Value = 50;
        _bench.Pass(0.5f);
        _bench.Click("way/use");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac"), 3);
        Assert.Equal(0, _bench.Asked("chests/orders"));

        // Back leads past the shelf with more to the one from which they came.
        _bench.Pass(1);
        _bench.ClickText("SHOP");
        _bench.StepUntil(() => Shelf() == ShopCategory.Lumerac && SectionID.Shop_List.IsCurrent);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_Showcase);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_List);
        Assert.Equal(ShopCategory.Resources, Shelf());

        static ShopCategory Shelf() => ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!.ShopCategory;
    }

    [Fact]
    public void BackFromMoreLumeracLeadsIntoTheBucketWithTheWantedOffer()
    {
        const long Freight = 2001;
        _bench.ArriveAtHome();
        _bench.Enter(SectionID.Shop_List);
        _bench.Turn(ShopCategory.Resources);
        _bench.ClickText("LOOK INSIDE");
        _bench.Await(SectionID.Shop_Bundle_List);
        _bench.Look(Freight);
        _bench.Go(SectionID.Shop_List, ShopCategory.Lumerac);
        foreach (var place in new[] { SectionID.Shop_Showcase, SectionID.Shop_Bundle_List })
        {
            _bench.Press(Key.Escape);
            _bench.Await(place);
        }

        _bench.Look(Freight);
    }

    /// <summary>What has no cards to show is listed on the present screen. A double click buys it once.</summary>
    [Fact]
    public void ThingsCanBeBoughtAgainAndAgain()
    {
        LookAt(Hour, ShopCategory.Resources);
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Summary);
        for (var times = 2; times < 5; times++)
        {
            _bench.ClickTwice("orders/again");
            _bench.Pass(1);
            Assert.Equal(1200 - (14 * times), Owned(Lumerac));
        }

        _bench.GoHome();
    }

    [Fact]
    public void WhatIsBoughtOnAnotherDeviceLeadsBackToTheOfferThatWasOpen()
    {
        LookAt(Crates, ShopCategory.Chests);
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<Till>().Sell(server.Get<AccountBook>().All().Single(static player => !player.IsPlayedByServer), [(Hour, 1)]));
        _bench.Await(SectionID.Shop_Summary);
        _bench.ClickText("DONE");
        _bench.Await(SectionID.Shop_Showcase);
        Assert.Contains("25", _bench.PriceOf("one"));
        _bench.GoHome();
    }

    /// <summary>Under what was bought first stood the price of the other offer, and a press bought that.</summary>
    [Fact]
    public void WhatComesWhileHeLooksAtAnotherOfferDoesNotSellThatOne()
    {
        LookAt(Hour, ShopCategory.Resources);
        _bench.Control("delay game/ 4");
        _bench.Click("prices/one");
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_List);
        _bench.Pass(1);
        _bench.Turn(ShopCategory.Chests);
        _bench.Look(Crates);
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        Assert.False(_bench.Shows("orders/again"));
        _bench.Click("orders/done");
        _bench.Await(SectionID.Shop_Showcase);
        Assert.Contains("25", _bench.PriceOf("one"));
    }

    /// <summary>The game ends between the first crate and the second.</summary>
    [Fact]
    public void CratesAreShownUntilHeHasSeenThemAndThenNoMore()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Click("prices/some");
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Pass(2);
        _bench.Restart("MasterScene");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Shop_Summary);
        _bench.Pass(1);
        Assert.Contains("Won, given or bought: it was waiting for you.", _bench.Texts);
        _bench.GoHome();
        _bench.Pass(1);

        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(5);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
    }

    /// <summary>Quick taps through the cards hit the summary's button in the moment in which it appears.</summary>
    [Fact]
    public void ATapTooEarlyHoldsNobodyUp()
    {
        LookAt(Hour, ShopCategory.Resources);
        _bench.Click("prices/one");
        _bench.StepUntil(() => _bench.Shows("orders/done"));
        var place = ((RectTransform)_bench.Find("orders/done").Transform).ScreenRect.Center;
        _bench.StepUntil(() =>
        {
            _bench.Click(place);
            return Hub.SectionManager.CurrentSection == SectionID.Shop_Showcase;
        }, 5);
        _bench.Pass(1);
        _bench.Click("prices/one");
        _bench.Await(SectionID.Shop_Summary);
    }

    [Fact]
    public void WhatHasNoStoryIsListedAtOnce()
    {
        _bench.Arrive("module 31 1");
        _bench.Enter(SectionID.Shop_Refining_List);
        _bench.Look(CrovaniteOfIronvar, SectionID.Shop_Refining_Showcase);
        _bench.LeaveFor(SectionID.Shop_Reveal);
        _bench.Await(SectionID.Shop_Summary);
    }

    /// <summary>Buttons don't wait for ever. A second press while the order is still on its way buys nothing more.</summary>
    [Fact]
    public void ASlowOrderIsNotCalledAFailure()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Control("delay chests/orders 35");
        _bench.Click("prices/one");
        _bench.Pass(32);
        _bench.Click("prices/one");
        _bench.Pass(1);
        Assert.DoesNotContain("ERROR", _bench.Texts);
        _bench.Await(SectionID.Shop_Reveal);
        Assert.Equal(1, _bench.Asked("chests/orders"));
    }

    [Fact]
    public void CratesWaitForWhoeverWritesToSomebodyMeanwhile()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Control("delay chests/orders 5");
        _bench.Click("prices/one");
        _bench.Go(SectionID.Chat_Main);
        _bench.StepUntil(static () => TextInput.IsActive);
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection != SectionID.Chat_Main, 10);
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.Await(SectionID.Shop_Reveal);
    }

    /// <summary>Escape said no to "Leave the game?", and took away the page of prizes that had come below it.</summary>
    [Fact]
    public void CratesWaitForWhoeverIsAskedSomethingMeanwhile()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Control("delay game/ 4");
        _bench.Click("prices/one");
        _bench.GoHome();
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        _bench.PassWithout(static () => Hub.SectionManager.CurrentSection != SectionID.Starbase_Exterior, 10);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Shop_Summary);
    }

    [Fact]
    public void WhoGetsNoAnswerIsNotToldThatHeHasPaidNothing()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Expect("InvalidProtocolBufferException");
        _bench.Control("garble chests/orders");
        _bench.Click("prices/one");
        _bench.Pass(2);
        Assert.Contains(_bench.Texts, static text => text.StartsWith("The shop didn’t answer.", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoWaitsLongForACrateDoesNotPayForMore()
    {
        LookAt(Crates, ShopCategory.Chests);
        _bench.Control("delay chests/orders 40");
        _bench.Click("prices/one");
        _bench.Pass(35);
        _bench.Click(((RectTransform)_bench.Find("prices/some").Transform).ScreenRect.Center);
        _bench.Await(SectionID.Shop_Reveal);
        _bench.Pass(45);
        Assert.Equal(1, _bench.Asked("chests/orders"));
    }

    private void LookAt(long offer, ShopCategory shelf)
    {
        _bench.Arrive("resource 1 1000");
        _bench.Enter(SectionID.Shop_List);
        _bench.Turn(shelf);
        _bench.Look(offer);
    }
}
