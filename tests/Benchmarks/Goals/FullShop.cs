/*
 * Takes the longest frame after each change in the shop as its figure, since a hitch would vanish
 * in a median. After the first opening it turns all tabs twice, then fills a shelf with numbered
 * offers, empties it and fills it again. All of that goes through the shop's shared context, which
 * is fetched once the shop has opened.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;

namespace Orvex.Benchmarks.Goals;

/// <summary>The shop with two hundred offers on a shelf: it opens, and its tabs turn, without a hitch.</summary>
public sealed class FullShop : IGoals
{
    const int Offers = 200;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int count = extent.Of(Offers);
        using var game = extent.Play();
        game.Control("give all");
        game.Run(90);
        yield return new("Longest frame when the shop opens for the first time", game.GoHome(SectionID.Shop_List).Processor, "ms", 100);

        var shop = Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!;
        var shelves = shop.SupportedBundleGroups!.Cast<BundleGroupConfig>().ToList();
        yield return new($"... while its {shelves.Count} tabs are turned, each asked for at the server", Turn(), "ms", 100);
        yield return new("... and turned again", Turn(), "ms", 100);

        // Ids are dealt out by nines, one call of Make for each group: 200 ids are 22 full groups
        // and one of two, where Zip drops the cards left over. The list is made once, so both
        // fillings show the same offers.
        var offers = Enumerable.Range(0, count).Chunk(9).SelectMany(static ids => ShopCards.Make().Zip(ids, Number)).ToList();
        yield return new($"Longest frame when {count} offers come onto a shelf", Fill(offers), "ms", 100);
        // Not a figure: it empties the shelf, so that the next filling starts from nothing again.
        Fill([]);
        yield return new("... and again", Fill(offers), "ms", 100);

        double Turn() => shelves.Max(shelf =>
        {
            shop.BundleGroup = shelf;
            return Run();
        });

        double Fill(List<Bundle> shown)
        {
            shop.PlayerChests = shown;
            return Run();
        }

        double Run() => game.Run(45).Max(static frame => frame.Processor);
    }

    /// <summary>
    /// Changes the card itself and hands it on. Ids run from 100,000 upwards, so no two offers
    /// share one.
    /// </summary>
    static Bundle Number(Bundle offer, int id)
    {
        offer.BundleId = 100_000 + id;
        return offer;
    }
}
