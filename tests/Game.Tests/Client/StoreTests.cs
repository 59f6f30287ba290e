using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The store as the client keeps it, with the server's offers.</summary>
[Collection("one client")]
public sealed class StoreTests : IDisposable
{
    private const long Lumerac = 1, FreeCrate = 1001, Crates = 1003, FreeIntel = 2501, FreeOre = 2502, MonthOfMail = 1105, DailyGift = 1107, Parcel = 1112;

    private readonly PlayBench _bench = new("MasterScene");

    private static ShopService Store => OrvexApp.Service<ShopService>();

    private static long Purse => OrvexApp.Service<ResourcesService>().TryGetResourceByID(Lumerac, out var owned) ? owned.Amount : 0;

    public void Dispose() => _bench.Dispose();

    /// <summary>An error that the client logs fails it too.</summary>
    [Fact]
    public void EveryOfferOfTheServerHasContentsAPriceAndAState()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var offers = new List<Bundle>();
        Store.FetchBundles(CurrencyType.Virtual.Key, (1L << ShopCategory.Length) - 1, new CallbackContainer<List<Bundle>>(offers.AddRange, null));
        _bench.StepUntil(() => offers.Count > 0);
        Assert.DoesNotContain(offers, static offer => offer.AllContents.Count == 0 || offer.RollCosts.Count == 0 || offer.RollCosts.Count < offer.Cost.Count);
        Assert.DoesNotContain(offers, static offer => offer.CurrentState == BundleState.Invalid || offer.IsFactionUnknown);
        Assert.All(offers, static offer => Assert.Equal(offer.LoyaltyRequirement != null, offer.Requirements.Any(static entry => entry.Type == LoyaltyRequirement.RequirementType)));
    }

    [Fact]
    public void AShelfIsFetchedOnceForAllWhoWantItAndAFreeCrateComesBack()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var before = Asked();
        var answers = new List<List<Bundle>>();
        for (var i = 0; i < 2; i++)
            Store.FetchBundles(CurrencyType.Virtual.Key, ShopCategory.Chests, new CallbackContainer<List<Bundle>>(answers.Add, error => Assert.Fail($"{error}")));
        _bench.StepUntil(() => answers.Count == 2);
        Assert.Equal(before + 1, Asked());
        Assert.Equal(answers[0], answers[1]);

        var crate = Offer(FreeCrate);
        Assert.Equal((BundleState.Ready, 1L, 0L), (crate.CurrentState, crate.Amount, crate.Tokens!.Cost.Amount));
        Assert.True(crate.CanBePurchased());
        Assert.NotEmpty(crate.AllContents);
        Buy(crate, 1);
        _bench.StepUntil(() => crate.CooldownTimerData != null);
        Assert.Equal((BundleState.Unavailable, false), (crate.CurrentState, crate.CanBePurchased()));
        Assert.Equal(4, crate.CooldownTimerData!.RemainingTime.TotalHours, 0.1);

        // Nobody has to ask.
        _bench.Control("clock 14400");
        _bench.Frame = 0.5f;
        _bench.StepUntil(crate.CanBePurchased, 100);
        Assert.Same(crate, Offer(FreeCrate));
    }

    [Fact]
    public void AnOrderWithoutAnAnswerIsPaidOnceAndOneThatIsRefusedIsTold()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Pass(2);
        Fetch(ShopCategory.Chests);
        var crates = Offer(Crates);
        var (purse, price) = (Purse, crates.GetCostForQuantity(5)!.Cost.Amount);
        _bench.Control("lose chests/orders");
        var outcome = Purchase(crates, 5);
        _bench.StepUntil(() => _bench.Asked("chests/orders") > 0);
        _bench.Control("heal");
        _bench.StepUntil(() => outcome.Count > 0);
        Assert.Equal(["bought"], outcome);
        Assert.InRange(Purse, purse - price, purse);
        Assert.Equal(2, _bench.Asked("chests/orders"));

        var failed = new List<Bundle>();
        ShopEvents.PurchaseFailedEvent += OnFailed;
        var refused = Purchase(crates, 3);
        _bench.StepUntil(() => failed.Count > 0);
        ShopEvents.PurchaseFailedEvent -= OnFailed;
        Assert.Equal(["24"], refused);
        Assert.Equal([crates], failed);
        Assert.Equal(3, _bench.Asked("chests/orders"));

        void OnFailed(Bundle bundle, PurchaseFailureReason reason, GSError? error) => failed.Add(bundle);
    }

    [Fact]
    public void SeveralAtOnceAreAllHisOrNone()
    {
        _bench.Arrive("level 8");
        _bench.Pass(2);
        Fetch(ShopCategory.Resources);
        Bundle[] free = [Offer(FreeIntel), Offer(FreeOre)];
        Assert.Equal(["bought", "405"], new[] { Purchase(), Purchase() });
        _bench.StepUntil(() => Array.TrueForAll(free, static gift => gift.CooldownTimerData != null));

        string Purchase()
        {
            string? outcome = null;
            Store.PurchaseMultipleBundles(free, [1, 1], new CallbackContainer<IList<long>>(_ => outcome = "bought", error => outcome = $"{error?.Code}"));
            _bench.StepUntil(() => outcome != null);
            return outcome!;
        }
    }

    /// <summary>In the shop's words, and once.</summary>
    [Fact]
    public void WhoIsRefusedReadsItOnce()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Fetch(ShopCategory.Chests);
        _bench.Control("refuse chests/orders 60 shop");
        Assert.True(Hub.ShopSceneManager.TryPurchaseChest(Offer(FreeCrate), 1));
        _bench.StepUntil(() => _bench.Texts.Contains("OK"));
        Assert.Contains("There aren’t that many left.", _bench.Texts);
        _bench.Pass(1);
        _bench.ClickText("OK");
        _bench.Pass(2);
        Assert.DoesNotContain("OK", _bench.Texts);
        Assert.True(Offer(FreeCrate).CanBePurchased());
    }

    /// <summary>The letter about a parcel comes at level 7, and so does the parcel.</summary>
    [Fact]
    public void EachTabCountsTheGiftsOnItsOwnShelfAndTheShopAllOfThemOnce()
    {
        _bench.Arrive("level 8");
        _bench.StepUntil(static () => Badge(PipType.DailyOffers) == 2);
        Assert.Equal((3, 1), (Badge(PipType.Resources), Badge(PipType.Lumerac)));
        var all = Badge(PipType.ShopGifts);
        Assert.True(all >= 2 + 3 + 1, $"The shop counts only {all}.");

        Buy(Offer(DailyGift), 1);
        Buy(Offer(Parcel), 1);
        _bench.StepUntil(static () => Badge(PipType.DailyOffers) == 0);
        Assert.Equal((3, 1, all - 2), (Badge(PipType.Resources), Badge(PipType.Lumerac), Badge(PipType.ShopGifts)));
        // The sign at home is for gifts only.
        _bench.GoHome();
        _bench.StepUntil(() => !_bench.Shows("offers/sale/pill/new"));

        // What is sold for a month brings its first parcel at once.
        _bench.Control("give module 0 3");
        _bench.Control("give resource 1 1000");
        Fetch(ShopCategory.Lumerac);
        Buy(Offer(MonthOfMail), 1);
        _bench.StepUntil(static () => Badge(PipType.DailyOffers) == 1);

        // The gift of the day comes back, the parcel doesn't.
        _bench.Control("clock 90000");
        _bench.Frame = 0.5f;
        _bench.StepUntil(static () => Badge(PipType.DailyOffers) == 2, 100);
    }

    private static long Badge(PipType type) => Hub.PipManager.GetPipCount(type);

    private static Bundle Offer(long id)
    {
        Bundle? bundle = null;
        Assert.True(Store.TryGetBundle(id, ref bundle));
        return bundle!;
    }

    private static List<string> Purchase(Bundle offer, uint quantity)
    {
        var outcome = new List<string>();
        Store.PurchaseBundle(offer, new CallbackContainer<long>(_ => outcome.Add("bought"), error => outcome.Add($"{error?.Code}")), quantity);
        return outcome;
    }

    private int Asked() => _bench.Asked("bundles/store");

    private void Fetch(ShopCategory category)
    {
        var isThere = false;
        Store.FetchBundles(CurrencyType.Virtual.Key, category, new CallbackContainer<List<Bundle>>(_ => isThere = true, null));
        _bench.StepUntil(() => isThere);
    }

    private void Buy(Bundle offer, uint quantity)
    {
        var outcome = Purchase(offer, quantity);
        _bench.StepUntil(() => outcome.Count > 0);
        Assert.Equal(["bought"], outcome);
    }
}
