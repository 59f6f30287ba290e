using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Shop;

/// <summary>The offers as a player sees them.</summary>
internal sealed class Storefront(Offers offers, Till till, Chests chests, TextBook texts)
{
    // What a player can read of an offer beside its title.
    private static readonly string[] s_texts = ["description", "odds_info", "popularity", "bonus_label"];

    /// <summary>Added to the place of what opens only later: it lies behind all that can be had.</summary>
    private const uint NotOpenYet = 1000;

    private const int OnACard = 5;

    private readonly HashSet<string> _written = [.. texts.Categories.GetValueOrDefault(OfferTexts.Category)?.Entries.Select(entry => entry.Key) ?? []];

    public IEnumerable<Bundle> Show(Player player, IReadOnlySet<string> categories)
    {
        foreach (var offer in offers.All.Where(offer => categories.Contains(offer.Category)))
        {
            // A gift for loyalty is still shown when the player has taken it.
            if ((till.SupplyOf(player, offer) ?? (offer.Loyalty > 0 ? new Supply(0, null, null) : null)) is { } supply)
            {
                till.Show(player, offer);
                yield return Describe(player, offer, supply);
            }
            else if (offer.PartOf > 0)
            {
                // Whoever looks at the offer that it belongs to sees what it brings. Alone it stands on no shelf: the service that it asks for is nobody's.
                var part = Describe(player, offer, new Supply(0, null, null));
                part.Requirements.Add(new Resource { Type = "tc_service_active", Id = "0", UnavailableDisplayMode = 1 });
                yield return part;
            }
        }
    }

    private static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static Timestamp? Stamp(DateTime? time) => time is { } known ? Timestamp.FromDateTime(known) : null;

    private static ContentItemList? List(IEnumerable<ContentItem> items) => items.ToList() is { Count: > 0 } found ? new ContentItemList { Items = { found } } : null;

    private Bundle Describe(Player player, Offer offer, Supply supply)
    {
        var id = Number(offer.Id);
        var bundle = new Bundle
        {
            BundleId = offer.Id,
            BundleTypeString = "virtual",
            Category = offer.Category,
            SortOrder = (uint)offer.Order + (offer.Lasts > TimeSpan.Zero && supply.From != null ? NotOpenYet : 0),
            Priority = (uint)offer.Order,
            IsSpecial = offer.IsSpecial,
            IsPlayerlifecycle = offer.Newcomers > TimeSpan.Zero,
            AllowCustomQuantity = offer.AnyQuantity,
            ExternalId = id,
            Metadata = new Metadata
            {
                AssetId = offer.Picture,
                AssetFilename = "None",
                SecondaryBundleId = offers.All.FirstOrDefault(other => other.PartOf == offer.Id)?.Id ?? 0,
                AnimationOnClaimType = offer.FliesOut ? AnimationOnClaimType.Flyout : AnimationOnClaimType.Unspecified,
            },
            Content = Contents(player, offer),
            Hinting = new Hinting
            {
                TranslationKeys = { s_texts.Select(text => new Hinting.Types.TranslationKey { Field = text, IsTranslated = _written.Contains($"{text}_{id}") }) },
            },
            OfferDetails = new OfferDetails
            {
                ValidCount = supply.Left,
                ValidFromTimestamp = Stamp(supply.From),
                ValidUntilTimestamp = Stamp(supply.Until),
                SameRemainingCount = -1,
                SameRemainingCountVisible = offer.Limit > 1,
            },
            Cost =
            {
                offer.Prices.Select(static price => new Cost
                {
                    Quantity = price.Quantity,
                    Cost_ = { new Resource { Id = Number(price.Resource), Type = "resource", AmountUlong = (ulong)price.Amount } },
                }),
            },
        };
        if (offer.Bucket > 0)
        {
            var (name, order) = offers.Buckets[offer.Bucket];
            bundle.Metadata.Bucket = new Bucket { Id = offer.Bucket, TransId = name, ArtId = name, SortOrder = order };
        }

        if (offer.Standing is { } standing)
        {
            bundle.Requirements.Add(new Resource { Type = "faction_standing", Id = Number(standing.Faction), AmountUlong = (ulong)standing.Tier });
        }

        if (offer.Loyalty > 0)
        {
            bundle.Requirements.Add(new Resource { Type = "loyalty_tiers", Id = Number(offer.Loyalty) });
        }

        return bundle;
    }

    /// <summary>What is certain by itself, and each thing that may lie in a crate.</summary>
    private BundleContent Contents(Player player, Offer offer)
    {
        var drawn = offer.Crate > 0 ? chests.ContentOf(offer.Crate) : [];
        var possible = drawn.Where(static line => line.Chance < 1 || line.Find.IsOpen).SelectMany(line => chests.Kinds(line.Find, player)).DistinctBy(static find => (find.Type, find.Id));
        var certain = drawn.Where(static line => line.Chance >= 1 && !line.Find.IsOpen).Select(static line => line.Find);
        var content = new BundleContent { Static = List(offer.Goods.Concat(certain).Select(static find => find.ToContent())) };
        if (offer.Crate > 0)
        {
            // What one opens a crate for: the rarest lines, and one thing of each, or the machines of one rarity would fill the card.
            var rare = drawn.OrderBy(static line => line.Chance).Take(OnACard).Select(line => chests.Kinds(line.Find, player)[0]);
            content.Showcase = List(offer.Goods.Concat(rare).Take(OnACard).Select(static find => find.ToContent()));
        }

        if (List(possible.Select(static find => find.ToContent())) is { } list)
        {
            content.Dynamic.Add(list);
        }

        return content;
    }
}
