using System;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Chests that the player holds or could hold, so that the shop shows them like offers.</summary>
public partial class Bundle
{
    /// <summary>A chest of the player's.</summary>
    public Bundle(InventoryItem serverChestModel) : this(serverChestModel, BundleType.Loot)
    {
    }

    Bundle(InventoryItem chest, BundleType type) : this(type, chest.Rarity, chest.CommonParams?.Id ?? NoId, chest.Count)
    {
        OfferDetails.ValidUntilTimestamp = chest.ExpiryTime;
        if (chest.ChestParams is { } contents)
        {
            StaticItems = [.. contents.ChestItems];
            BuyerId = contents.BuyerId;
            Chest = chest;
        }

        Complete();
        if (StaticItems is [var only])
            SingleItemQuantity = only.Amount;
    }

    Bundle(BundleType type, RarityState rarity, long id, long count) : this()
    {
        (BundleId, BundleTypeString, Rarity) = (id, type, rarity);
        OfferDetails = new OfferDetails { ValidCount = (int)Math.Min(count, int.MaxValue) };
        Metadata = new Metadata("", "", "loot", 0, AnimationOnClaimType.Unspecified);
        Complete();
    }

    /// <summary>Who gave the chest to the player; empty for the player's own.</summary>
    public string BuyerId { get; } = "";

    public UserProfile? BuyerProfile { get; set; }

    /// <summary>The chest itself, which has a name and a picture; null for offers.</summary>
    public InventoryItem? Chest { get; }

    /// <summary>Stands for chests that the player has none of.</summary>
    public static Bundle CreateEmptyChest(RarityState rarity, BundleType bundleType) => new(bundleType, rarity, NoId, 0);

    public static Bundle CreateEmptyLootChest(RarityState rarity) => CreateEmptyChest(rarity, BundleType.Loot);

    public static Bundle? GenerateLootBundleData(InventoryItem? chestInventoryModel) => chestInventoryModel == null ? null : new Bundle(chestInventoryModel, BundleType.Loot);

    public static Bundle? GenerateAllianceBundleData(InventoryItem? chestInventoryModel) =>
        chestInventoryModel == null ? null : new Bundle(chestInventoryModel, BundleType.Alliance);
}
