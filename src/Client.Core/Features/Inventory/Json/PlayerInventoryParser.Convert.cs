/*
 * Converts item records read from JSON into protobuf items. The overload for lists calls the one
 * for single records, which chooses by class and type and leaves most of the building to Create.
 * ConvertChest calls the list overload again for a chest's contents, so chests within chests are
 * converted to any depth.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Parsers;

public sealed partial class PlayerInventoryParser
{
    const int ServicesLogGroup = 16384;

    /// <returns>The items that could be converted, in their order.</returns>
    public static List<InventoryItem> ConvertJSONItemsToProtobuf(List<InventoryItemJson> listJson)
    {
        var items = new List<InventoryItem>(listJson.Count);
        foreach (InventoryItemJson json in listJson)
        {
            // A record that can't be converted is logged and left out, so the result may be
            // shorter than the input. A null entry ends up here, too, hence the null checks in the
            // log call.
            if (ConvertJSONItemsToProtobuf(json) is { } item)
                items.Add(item);
            else
                Debug.LogErrorFormat(ServicesLogGroup,
                    "PlayerInventoryParser::ConvertJSONItemsToProtobuf – Failed to parse type {0} with ID {1} into destination type.",
                    json?.InventoryItemType, json?.RefId);
        }
        return items;
    }

    /// <returns>Null for an item whose record does not fit its type.</returns>
    public static InventoryItem? ConvertJSONItemsToProtobuf(InventoryItemJson itemJson)
    {
        // Class and InventoryItemType must both match. Chests and resources also need their
        // parameters; without them they fall through to null.
        switch (itemJson)
        {
            case ComponentInventoryItemJson { InventoryItemType: InventoryItemType.InventoryComponent }:
                return new InventoryItem { Count = itemJson.Count };
            case ChestInventoryItemJson { InventoryItemType: InventoryItemType.InventoryChest, _params: { } chest }:
                return ConvertChest(itemJson, chest);
            case ResourceInventoryItemJson { InventoryItemType: InventoryItemType.InventoryResource, _params: { } resource }:
                // An amount of 0 gives way to the count: amount 0 with count 50 makes 50, amount
                // 200 with count 1 makes 200. Count and ResourceParams both get the result.
                long amount = resource.Amount != 0 ? resource.Amount : itemJson.Count;
                InventoryItem item = Create(itemJson, InventoryItemType.InventoryResource, amount);
                item.ResourceParams = new ResourceInventoryItemParams { Amount = amount };
                return item;
            // Battle consumables may also come typed as resources; they keep that type and take
            // their amount from Count.
            case ConsumableBattleInventoryItemJson { InventoryItemType: InventoryItemType.InventoryConsumableBattle or InventoryItemType.InventoryResource }:
            case BlueprintInventoryItemJson { InventoryItemType: InventoryItemType.InventoryBlueprint }:
            case MissionInventoryItemJson { InventoryItemType: InventoryItemType.InventoryMissionAccess }:
            case ConnectionUnlockInventoryItemJson { InventoryItemType: InventoryItemType.InventoryConnectionUnlock }:
            case GalaxyTransitionItemJson { InventoryItemType: InventoryItemType.InventoryGalaxyTransition }:
            case OfficerInventoryItemJson { InventoryItemType: InventoryItemType.InventoryOfficer }:
            case ForbiddenTechInventoryItemJson { InventoryItemType: InventoryItemType.InventoryForbiddenTech }:
                return Create(itemJson, itemJson.InventoryItemType, itemJson.Count);
            // Shards are shown as what they are shards of.
            case OfficerShardInventoryItemJson { InventoryItemType: InventoryItemType.InventoryOfficerShard }:
                return Create(itemJson, InventoryItemType.InventoryOfficer, itemJson.Count);
            case ForbiddenTechShardInventoryItemJson { InventoryItemType: InventoryItemType.InventoryForbiddenTechShard }:
                return Create(itemJson, InventoryItemType.InventoryForbiddenTech, itemJson.Count);
            default:
                return null;
        }
    }

    static InventoryItem ConvertChest(InventoryItemJson json, ChestItemParamsJson chest)
    {
        InventoryItem item = Create(json, InventoryItemType.InventoryChest, json.Count);
        item.ExpiryTime = ProtobufTime.From(json.ExpiryTime);
        // Create has already made CommonParams with the RefId, so just the chest's own id is
        // added.
        item.CommonParams.Id = chest.Id;
        item.ChestParams = new ChestInventoryItemParams { Rarity = (Rarity)chest._rawRarity };
        // Without contents the list stays empty, which also ends the recursion.
        if (chest.ChestItems != null)
            item.ChestParams.ChestItems.Add(ConvertJSONItemsToProtobuf(chest.ChestItems));
        return item;
    }

    /// <summary>
    /// RefId is virtual, so each class of record supplies its own; a record without parameters
    /// gives -1.
    /// </summary>
    static InventoryItem Create(InventoryItemJson json, InventoryItemType type, long count) => new InventoryItem
    {
        Type = type, Count = count, CommonParams = new CommonInventoryItemParams { RefId = json.RefId },
    };
}
