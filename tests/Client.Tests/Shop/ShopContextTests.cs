/*
 * Checks the state behind the shop screen: which cards it shows, which group is open, which
 * contents are still to be shown and which tabs each section has. Each test sets properties of one
 * fresh context and reads back the results. Changed reads the dirty flags that these setters raise
 * and clears them, so each read covers only what happened since the one before.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.Notifications;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexServer.Models;
using Xunit;
using static Vantro.Orvex.Shop.ShopSectionContext.Elements;

namespace Vantro.Client.Tests.Shop;

public class ShopContextTests
{
    readonly ShopSectionContext _context = ShopSectionContext.GenerateContext(null!);

    /// <summary>
    /// Flags raised while the context was being built would otherwise turn up in a test's first
    /// read of Changed.
    /// </summary>
    public ShopContextTests() => _context.DirtyFlagsObservable.ClearFlags();

    /// <summary>
    /// Reading has a side effect: the flags are gone afterwards, so a second read in a row gives 0.
    /// </summary>
    int Changed
    {
        get
        {
            var flags = _context.DirtyFlagsObservable.DirtyFlags;
            _context.DirtyFlagsObservable.ClearFlags();
            return flags;
        }
    }

    /// <summary>Offers and groups by their order; a group without one comes last, and each once.</summary>
    [Fact]
    public void CardsStandInTheOrderOfTheShelf()
    {
        // Offers 2 and 6 share one card, placed by the group's order 2 and not by their own 9; it
        // ties with offer 1 and follows it. Group 8 has order 0, which for a group means none and
        // puts it last, while for offer 3 it means first.
        _context.PlayerChests = [Offer(1, 2), Offer(2, 9, bucket: 7, bucketOrder: 2), Offer(3, 0), Offer(4, 9, bucket: 8), Offer(6, 9, bucket: 7, bucketOrder: 2)];
        Assert.Equal([3, 1, 107, 108], Cards());

        _context.SelectedBundleBucket = _context.GetBundleBucketWithIdOf(7);
        // Both offers have order 9, so the test sorts the ids and leaves their order among
        // themselves open.
        Assert.Equal([2, 6], Cards().Order());

        // A group's card has no Bundle; adding 100 to its id tells it from an offer in the same
        // list.
        List<long> Cards() => ShopSceneManager.GetSortedBundleContexts(_context).ConvertAll(static card => card.Bundle?.BundleId ?? 100 + card.BundleBucket!.Bucket.Id);
    }

    [Fact]
    public void AnOpenGroupStaysOpenAsLongAsItIsThere()
    {
        _context.PlayerChests = [Offer(1, 1), Offer(2, 1, bucket: 7)];
        _context.SelectedBundleBucket = _context.GetBundleBucketWithIdOf(7);
        Assert.Equal(Any | List | SelectedBundleBucket, Changed);

        _context.PlayerChests = [Offer(1, 1), Offer(3, 1, bucket: 7)];
        // With group 7 open, PlayerChests gives only that group's offers, so 3 is there and 1 is
        // not. The selection has outlived the replacement of offer 2.
        Assert.Equal(3, Assert.Single(_context.PlayerChests).BundleId);

        _context.PlayerChests = [Offer(1, 1)];
        // No offer belongs to group 7 any more, so the selection is dropped and the plain offer
        // shows again.
        Assert.Null(_context.SelectedBundleBucket);
        Assert.Null(_context.BundleBuckets);
        Assert.Equal(1, Assert.Single(_context.PlayerChests).BundleId);
    }

    [Fact]
    public void OnlyWhatIsNewIsTold()
    {
        _context.BundleGroup = new BundleGroupConfig(ShopCategory.Chests, CurrencyType.Virtual, false);
        Assert.Equal(Any | CurrentGroup, Changed);
        // A new instance with equal contents is no change, so the setter must compare by value.
        _context.BundleGroup = new BundleGroupConfig(ShopCategory.Chests, CurrencyType.Virtual, false);
        Assert.Equal(0, Changed);
        _context.BundleGroup = new BundleGroupConfig(ShopCategory.Chests, CurrencyType.Virtual, true);
        Assert.Equal(Any | CurrentGroup, Changed);

        _context.AllItemsList = [[Thing(1)], [Thing(2), Thing(3)]];
        Assert.Equal(Any | ContentList, Changed);
        // The count is that of the lists, one per chest, and the current list is the last one,
        // with items 2 and 3.
        Assert.Equal((2, 2), (_context.PurchasedChestsNumber, _context.CurrentItemsList!.Count));
        // Popping drops the last list and returns the one now on top; once that is dropped too,
        // the result is null. The flattened list still holds all 3 items after the first pop.
        Assert.Equal(1, Assert.Single(_context.PopList()!).Id);
        Assert.Equal(3, _context.FlattenedItemsList.Count);
        Assert.Null(_context.PopList());
    }

    [Fact]
    public void EachSectionKeepsItsTabs()
    {
        Inject(SectionID.Shop_List, ["a", "b"], ["x", "y", "z"], false);
        // Two labels and three icons give three tabs: the longer array decides.
        Assert.Equal([ButtonLayoutType.IconOnly, ButtonLayoutType.IconOnly, ButtonLayoutType.IconOnly], _context.DataTabs!.Cast<GenericButtonContext>().Select(static tab => tab.LayoutType));
        _context.SelectedTabIndex = 2;
        // Changed wasn't read after the injection, so this also shows that injecting tabs raises
        // no flag beyond this one.
        Assert.Equal(SELECTED_TAB, Changed);

        Inject(SectionID.Loyalty, [], [], false);
        Assert.Null(_context.DataTabs);
        // A section without tabs has nothing to select, so setting the index tells nobody.
        _context.SelectedTabIndex = 1;
        Assert.Equal(0, Changed);

        Inject(SectionID.Shop_List, ["a"], [], false);
        // Coming back without replacing ignores the new single label: the section still has its 3
        // tabs and its selected index 2.
        Assert.Equal((3, 2), (_context.DataTabs!.Count, _context.SelectedTabIndex));
        Inject(SectionID.Shop_List, ["a"], [], true);
        // Replacing swaps the tabs but not the index, which stays at 2 with only one tab left.
        Assert.Equal((1, 2), (_context.DataTabs!.Count, _context.SelectedTabIndex));

        void Inject(SectionID section, string[] labels, string[] icons, bool replaces) =>
            _context.InjectTabData(section, [.. labels.Select(static label => new LocaleTextContext(label, "shop"))], null, icons, [PipType.Chests], true, replaces);
    }

    static InventoryItem Thing(int id) => new(new ResourceData(new ResourceSpec { Id = id }, 1), isOwned: false);

    /// <summary>
    /// A bucket of 0 leaves Bucket null, which makes the offer stand on its own; Metadata itself is
    /// set either way.
    /// </summary>
    static Bundle Offer(long id, uint order, long bucket = 0, long bucketOrder = 0) => new()
    {
        BundleId = id, SortOrder = order, Metadata = new Metadata { Bucket = bucket == 0 ? null : new Bucket { Id = bucket, SortOrder = bucketOrder } }
    };
}
