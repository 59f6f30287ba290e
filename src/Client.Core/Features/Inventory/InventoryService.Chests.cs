using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Opens chests, as many at once as the server allows.</summary>
public partial class InventoryService
{
    const int DefaultMaxChestPerOpenRequest = 100;

    [DataContract]
    struct ChestRequest
    {
        [DataMember(Name = "chest_ref_ids")] public List<long> ChestRefIDs;
    }

    [DataContract]
    struct AllianceChestRequest
    {
        [DataMember(Name = "inventory_id")] public int InventoryId;
        [DataMember(Name = "chest_ids")] public List<long> ChestIDs;
    }

    public int GetMaxChestPerOpenRequestLimit() =>
        Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig?.MaxChestPerOpenRequest ?? DefaultMaxChestPerOpenRequest;

    public InventoryItem? GetChestItemByID(long id) => GetInventory(InventoryId.Chests)?.Items.FirstOrDefault(chest => chest.ID == id);

    public void OpenChestAndGetContent(IList<long> chestRefIDs, CallbackContainer<OpenedChestsContent> callbacks)
    {
        TakeSnapshot();
        var opened = chestRefIDs.Take(GetMaxChestPerOpenRequestLimit()).ToList();
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.OPEN_CHESTS, SyncLevel.Regular, new ChestRequest { ChestRefIDs = opened }), callbacks, () =>
        {
            var found = Models.TakeVolatileModel<OpenedChests>();
            var items = opened.SelectMany(chest => found?.Items.GetValueOrDefault(chest) ?? []).Select(Reveal).OfType<InventoryItem>();
            return new OpenedChestsContent(opened.Count, items.ToList());
        });
    }

    /// <summary>Opens those that have lain longest.</summary>
    /// <returns>How many are being opened.</returns>
    public int OpenChestsAndGetContent(long amount, CallbackContainer<OpenedChestsContent> callbacks)
    {
        var chests = (GetInventory(InventoryId.Chests)?.Items ?? [])
            .Take((int)Math.Min(amount, GetMaxChestPerOpenRequestLimit()))
            .Select(static chest => chest.RefId)
            .ToList();
        OpenChestAndGetContent(chests, callbacks);
        return chests.Count;
    }

    /// <summary>Chests that lie in an inventory of their own: the one that is offered, or all of them for an offer with a negative id.</summary>
    /// <returns>How many are being opened.</returns>
    public int OpenInventoryAndGetContent(InventoryId inventoryId, Bundle chest, CallbackContainer<OpenedChestsContent> callbacks) =>
        chest.BundleId < 0 ? OpenAllInventoryChests(inventoryId, callbacks) : OpenSingleInventoryChest(inventoryId, chest, callbacks);

    public int OpenSingleInventoryChest(InventoryId inventoryId, Bundle chest, CallbackContainer<OpenedChestsContent> callbacks)
    {
        OpenInventoryChestsAndGetContent(inventoryId, [chest.BundleId], new Dictionary<long, long> { [chest.BundleId] = 1 }, callbacks);
        return 1;
    }

    public int OpenAllInventoryChests(InventoryId inventoryId, CallbackContainer<OpenedChestsContent> callbacks)
    {
        var chests = (GetInventory(inventoryId)?.Items ?? [])
            .SelectMany(static item => Enumerable.Repeat(item.CommonParams.Id, (int)Math.Min(item.Count, int.MaxValue)))
            .Take(GetMaxChestPerOpenRequestLimit())
            .ToList();
        OpenInventoryChestsAndGetContent(inventoryId, chests, chests.CountBy(static chest => chest).ToDictionary(static chest => chest.Key, static chest => (long)chest.Value), callbacks);
        return chests.Count;
    }

    /// <param name="chestCounts">How often each chest is there: the reply tells its content once.</param>
    public void OpenInventoryChestsAndGetContent(
        InventoryId inventoryId, List<long> chestIds, Dictionary<long, long> chestCounts, CallbackContainer<OpenedChestsContent> callbacks)
    {
        TakeSnapshot();
        var body = new AllianceChestRequest { InventoryId = (int)inventoryId, ChestIDs = chestIds };
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.OPEN_INVENTORY_CHESTS_BY_ID, SyncLevel.Regular, body), callbacks, () =>
        {
            var items = new List<InventoryItem>();
            foreach (var (chest, content) in Models.TakeVolatileModel<OpenedChests>()?.Items ?? [])
            {
                foreach (var item in content)
                {
                    ResolveReference(item, null);
                    for (var count = chestCounts.GetValueOrDefault(chest, 1); count > 0; count--)
                        items.Add(CountFormerParts(new InventoryItem(item)));
                }
            }

            return new OpenedChestsContent(chestIds.Count, items);
        });
    }

    /// <summary>Hears of chests that were opened elsewhere. Parts of one thing may be in several: counting back from the last one tells how many the player had before each.</summary>
    void PostProcessGachaNotification(List<Notification> notifications)
    {
        var counts = new Dictionary<(InventoryItemType, long), long>();
        foreach (var item in notifications.SelectMany(static notification => notification?.PlatformChestParams?.ChestsContents ?? []).SelectMany(static chest => chest.InventoryItems)
            .Where(static item => item.ItemType is InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryBlueprint or
                InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech).Reverse())
        {
            var isCounted = item.MetadataParams != null;
            ResolveReference(item, null);
            if (!isCounted && item.MetadataParams != null && OwnedParts(item) is { } owned)
                item.MetadataParams.PreviousCount = counts[(item.ItemType, item.RefId)] = Math.Max(0, counts.GetValueOrDefault((item.ItemType, item.RefId), owned) - item.Count);
        }
    }

    /// <summary>What a crate has brought is among the player's things already.</summary>
    InventoryItem CountFormerParts(InventoryItem item)
    {
        if (item.MetadataParams != null && OwnedParts(item) is { } owned)
            item.MetadataParams.PreviousCount = Math.Max(0, owned - item.Count);
        return item;
    }

    /// <summary>Null for what doesn't come in parts.</summary>
    long? OwnedParts(InventoryItem item) => item.ItemType switch
    {
        InventoryItemType.InventoryOfficerShard => item.Officer?.ShardCount,
        InventoryItemType.InventoryBlueprint => FindInventoryItemByRefId(InventoryId.Blueprints, item.RefId)?.Count,
        _ => item.ForbiddenTech?.ShardCount
    };

    InventoryItem? Reveal(InventoryItem item)
    {
        if (item.ItemType is not (InventoryItemType.InventoryBlueprint or InventoryItemType.InventoryResource or InventoryItemType.InventoryConsumable or
            InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard or
            InventoryItemType.InventoryForbiddenTech or InventoryItemType.InventoryComponent))
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Inventory,
                "Item type not supported: {0}. The item will be granted but probably won't be displayed in the reward screen.", item.ItemType);
            return null;
        }

        ResolveReference(item, null);
        return item.ItemType == InventoryItemType.InventoryComponent ? new InventoryItem(item, isBaked: false, isOwned: true) : CountFormerParts(new InventoryItem(item));
    }
}
