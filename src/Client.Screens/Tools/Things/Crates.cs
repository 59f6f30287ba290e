/*
 * Opens shop crates with contents made up here, without a purchase. Each public Open method puts
 * together one list of items per crate and passes it to the private Open, which prepares the
 * shared shop context through Offer, hides this screen and triggers the opening. Resource and
 * Shards make the items; Shards also attaches the progress towards the officer's first rank.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Opens crates with chosen things in them. Nothing of it is the player's afterwards.</summary>
public sealed class Crates : ViewController<object>
{
    public const string Supply = "chests/lootchest_1";
    const string Vault = "chests/lootchest_2", Letters = "chests/lootchest_3", Impounded = "chests/lootchest_6";

    [Stored] ChestImage _crate;

    /// <summary>
    /// Officers without ranks are left out, because the shard code reads Ranks[0]. The list is
    /// built anew on each access.
    /// </summary>
    static List<Officer> Officers => Hub.InventoryManager.GetInventory(InventoryId.Officers)!.Items.Select(static item => item.Officer).Where(static officer => officer.Spec.Ranks.Count > 0).ToList();

    protected override void AboutToShow() => _crate.SetImage(Vault, RarityState.None);

    public void OpenPlain() => Open(Supply, [Resource(2, 250), Resource(5, 40), Resource(303, 1)]);

    /// <summary>
    /// Takes the first officer of each rarity; OfType drops the nulls of rarities that nobody has.
    /// The epic one gets a full first rank's worth of shards on top of 2, so the bar passes its
    /// goal, while the others get 6.
    /// </summary>
    public void OpenOneOfEach() => Open(Vault, RarityState.Epic, [Resource(2, 1600), Resource(304, 1), Resource(1, 40), .. new[] { Rarity.Common, Rarity.Uncommon, Rarity.Rare, Rarity.Epic }
        .Select(static rarity => Officers.Find(officer => officer.Spec.Rarity == rarity)).OfType<Officer>()
            .Select(static officer => Shards(officer, 2, officer.Spec.Rarity == Rarity.Epic ? officer.Spec.Ranks[0].ShardsRequired : 6))]);

    /// <summary>
    /// Each list is one crate, so five lists open five crates in a row of one call.
    /// </summary>
    public void OpenFive() =>
        Open(Impounded, [Resource(2, 250), Resource(5, 40)], [Resource(2, 250), Resource(6, 40)], [Resource(2, 250)], [Resource(2, 250), Resource(303, 1)],
        [Resource(2, 250), Resource(1, 5)]);

    public void OpenNewcomer()
    {
        // Needs at least one locked officer, as Last throws without one.
        var newcomer = Officers.Last(static officer => officer.State == OfficerState.Locked);
        var needed = newcomer.Spec.Ranks[0].ShardsRequired;
        // Starts 8 short and adds 12, so the goal is passed by 4: with 20 needed, the bar runs
        // from 12 to 24.
        Open(Letters, [Resource(2, 1600), Shards(newcomer, needed - 8, 12)]);
    }

    /// <summary>Puts an offer into the shop whose crates have just been bought.</summary>
    public static ShopSectionContext Offer(string picture, RarityState rarity = default)
    {
        var offer = Bundle.CreateEmptyChest(rarity, BundleType.SoftCurrency);
        offer.MergeFrom(new Bundle { BundleId = 1, BundleTypeString = BundleType.SoftCurrency.Key, Category = ShopCategory.Chests.Key, Metadata = new Metadata { AssetId = picture } });
        // The context is shared with the shop, so these settings replace whatever group, chests
        // and target it held before.
        var context = ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List)!;
        context.BundleGroup = new BundleGroupConfig(ShopCategory.Chests, CurrencyType.Virtual, false);
        context.PlayerChests = [offer];
        context.TargetBundle = offer;
        return context;
    }

    public static InventoryItem Resource(long id, long amount) => new(new ResourceData(OrvexApp.Service<ResourcesService>().GetResourceSpec(id), amount), false);

    static InventoryItem Shards(Officer officer, int before, int count)
    {
        var shards = new InventoryItem { Type = InventoryItemType.InventoryOfficerShard, Count = count };
        shards.SetRefID(officer.Id);
        // The progress starts at the old amount and its current value is the new one: 2 before and
        // 6 more give 8 of what the first rank requires.
        Hub.InventoryManager.ResolveReference(shards, new LerpableProgressData(before, officer.Spec.Ranks[0].ShardsRequired) { CurrentValue = before + count });
        return shards;
    }

    void Open(string picture, params List<InventoryItem>[] crates) => Open(picture, default, crates);

    void Open(string picture, RarityState rarity, params List<InventoryItem>[] crates)
    {
        // Comes first, so that the shared context already holds the new offer when the section
        // change is triggered.
        Offer(picture, rarity);
        canvasController.Hide();
        ShopSceneManager.Instance.TriggerOpenSectionChange([.. crates], false);
    }
}
