/*
 * Shows a fixed set of made-up offers that cover free, priced, limited, timed, sold-out and
 * faction-bound cases. On start it asks the shop for its real bundles; Show runs on success and,
 * with an empty list, on failure, so the cards appear either way. Make describes each offer
 * through Offer and With, and Complete then turns it into a bundle with client data.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Resource = Vantro.OrvexPlatform.Content.Resource;

namespace Vantro.Client.Tools;

/// <summary>One offer of each kind, so that one sees whether they can be told apart.</summary>
public sealed class ShopCards : Behaviour, IDataContextProvider
{
    [Stored] BaseListContainer _cards;

    /// <summary>Fetches the offers, whose names come with what the shop really has.</summary>
    protected override void OnStarted() =>
        ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual,
        default(ShopCategoryMask) + ShopCategory.Chests + ShopCategory.Resources + ShopCategory.Factions, new CallbackContainer<List<Bundle>>(Show, _ => Show([])));

    void Show(List<Bundle> sold)
    {
        // Make's result is lazy and builds new bundles on each pass. The list pins them, so that
        // the hints set below end up on the bundles that are shown.
        var offers = Make().ToList();
        foreach (var offer in offers)
            offer.Hinting = sold.Find(other => other.BundleId == offer.BundleId)?.Hinting;
        // Marks the last offer, 1004, as new before the cards are made. A different order in Make
        // moves the mark.
        NewFlagType.AffordableStoreItem.SetNew(offers[^1].BundleId);
        _cards.ClearAndGenerateContents(this, offers);
    }

    /// <summary>Makes offers like those that the store sends.</summary>
    public static IEnumerable<Bundle> Make()
    {
        // Timestamp.FromDateTime accepts only UTC times, and AddHours keeps the kind of this one.
        var now = DateTimeUtils.UtcNow;
        // The array and its With changes are finished when Make is called; Complete runs later,
        // for each offer as it is enumerated, and so sees the changed values.
        return new[]
        {
            Offer(1001, "chests", "chests/lootchest_1", Crate, (1, 1, 0)),
            Offer(1002, "chests", "chests/lootchest_2", Crate, (1, 1, 60)),
            Offer(1003, "chests", "chests/lootchest_1", Crate, (1, 1, 20), (5, 1, 90), (10, 1, 160)),
            Offer(2002, "resources", "resource/icon_302", Static(("302", 3)), (1, 2, 1500))
                .With(offer => offer.OfferDetails = new OfferDetails { ValidCount = 3, SameRemainingCount = -1, SameRemainingCountVisible = true }),
            Offer(2004, "chests", "resource/icon_305", Static(("305", 1)), (1, 1, 60))
                .With(offer => (offer.IsSpecial, offer.OfferDetails.ValidUntilTimestamp) = (true, Timestamp.FromDateTime(now.AddHours(31)))),
            Offer(2003, "resources", "resource/icon_303", Static(("303", 1)), (1, 1, 0)).With(offer => offer.OfferDetails.ValidFromTimestamp = Timestamp.FromDateTime(now.AddHours(3.4))),
            Offer(5001, "factions", "chests/lootchest_1", Static(("401", 5)), (1, 401, 500))
                .With(offer => offer.Requirements.Add(new Resource { Type = "faction_standing", Id = "1", AmountUlong = 3 })),
            Offer(2006, "resources", "resource/icon_303", Static(("303", 1)), (1, 1, 0)).With(offer => offer.OfferDetails.ValidCount = 5),
            Offer(2001, "resources", "resource/icon_301", Static(("301", 1)), (1, 1, 30)).With(offer => offer.OfferDetails.ValidCount = 0),
            Offer(1004, "chests", "chests/lootchest_2", Crate, (1, 1, 40))
        }.Select(Complete);
    }

    /// <summary>
    /// Makes new content on each access, so no two offers share one message.
    /// </summary>
    static BundleContent Crate => new() { Static = Things(("2", 400)), Dynamic = { Things(("303", 1), ("304", 1), ("5", 40), ("311", 1)) } };

    static BundleContent Static(params (string Id, long Count)[] things) => new() { Static = Things(things) };

    static ContentItemList Things(params (string Id, long Count)[] things) => new() { Items = { things.Select(static thing => new ContentItem(thing.Id, "resource", 1, thing.Count)) } };

    /// <summary>
    /// Turns each price into a cost of its own: (5, 1, 90) means quantity 5 for 90 of resource "1".
    /// ValidCount starts at -1, and the offers above that need a count replace it.
    /// </summary>
    static Bundle Offer(long id, string category, string picture, BundleContent content, params (uint Quantity, long Resource, ulong Amount)[] prices) => new()
    {
        BundleId = id, BundleTypeString = "virtual", Category = category, ExternalId = id.ToString(CultureInfo.InvariantCulture), Content = content,
        Metadata = new Metadata("", "None", picture, 0, AnimationOnClaimType.Unspecified), OfferDetails = new OfferDetails { ValidCount = -1 },
        Cost = { prices.Select(static price => new Cost { Quantity = price.Quantity,
            Cost_ = { new Resource { Id = price.Resource.ToString(CultureInfo.InvariantCulture), AmountUlong = price.Amount } } }) }
    };

    /// <summary>
    /// Works on a merged copy and leaves the sent bundle alone. The state is evaluated last, once
    /// client data and faction requirements are filled in.
    /// </summary>
    static Bundle Complete(Bundle sent)
    {
        var services = Hub.App.Services;
        var offer = new Bundle();
        offer.MergeFrom(sent);
        offer.PopulateClientData(services.GetService<InventoryService>(), services.GetService<ResourcesService>());
        offer.ParseFactionRequirements(services.GetService<FactionsService>());
        offer.EvaluateState(DateTimeUtils.UtcNow);
        return offer;
    }
}

static class OfferChanges
{
    /// <summary>
    /// Changes the offer in place and returns the same instance, so that a change can stand inside
    /// the array expression of Make.
    /// </summary>
    public static Bundle With(this Bundle offer, Action<Bundle> change)
    {
        change(offer);
        return offer;
    }
}
