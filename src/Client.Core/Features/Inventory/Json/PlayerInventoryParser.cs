using System.Collections.Generic;

namespace Vantro.OrvexServer.Parsers;

/// <summary>
/// Reads lists of inventory items, whose type says which record each is. The inventory itself comes as a message, so the
/// root key of that name is left alone.
/// </summary>
public sealed partial class PlayerInventoryParser : BaseModelParser
{
    const string ParamsKey = "params";
    const string ItemsKey = "items";

    public PlayerInventoryParser(IDateTimeFactory dateTimeFactory) : base(dateTimeFactory)
    {
    }

    public override string Key => "player_inventory";

    public override GSModel? Parse(IParsable input)
    {
        (input as FullJsonIncrementalParsable)?.SkipEntry();
        return null;
    }

    public static List<InventoryItemJson> GetInventoryItems(IParsable input)
    {
        if (input is FullJsonIncrementalParsable stream)
            return GetInventoryItems(stream);
        var items = new List<InventoryItemJson>();
        foreach (IParsable element in input)
        {
            InventoryItemJson? item = ReadItem(element.ToObject<BaseInventoryItemJson>()?.InventoryItemType, element);
            if (item is ChestInventoryItemJson { _params: { } chest } && element[ParamsKey].Keys.Contains(ItemsKey))
                chest.ChestItems = GetInventoryItems(element[ParamsKey][ItemsKey]);
            if (item != null)
                items.Add(item);
        }
        return items;
    }

    /// <summary>Reads each element twice, first for its type; a chest a third time, for what lies in it.</summary>
    public static List<InventoryItemJson> GetInventoryItems(FullJsonIncrementalParsable incrementalInput)
    {
        var items = new List<InventoryItemJson>();
        using IEnumerator<bool> elements = incrementalInput.GetIncrementalListEnumerator();
        while (elements.MoveNext())
        {
            incrementalInput.BookMarkStream();
            InventoryItemType? type = incrementalInput.ToObject<BaseInventoryItemJson>()?.InventoryItemType;
            incrementalInput.ApplyBookMark();
            InventoryItemJson? item = ReadItem(type, incrementalInput);
            if (item == null)
            {
                incrementalInput.SkipEntry();
                continue;
            }
            if (item is ChestInventoryItemJson { _params: { } chest })
            {
                incrementalInput.ApplyBookMark();
                ReadChestItems(incrementalInput, chest);
            }
            items.Add(item);
        }
        return items;
    }

    static void ReadChestItems(FullJsonIncrementalParsable element, ChestItemParamsJson chest)
    {
        using IEnumerator<string> keys = element.GetIncrementalKeyEnumerator(false);
        while (keys.MoveNext())
        {
            if (keys.Current != ParamsKey)
            {
                element.SkipEntry();
                continue;
            }
            using IEnumerator<string> paramKeys = element.GetIncrementalKeyEnumerator(false);
            while (paramKeys.MoveNext())
            {
                if (paramKeys.Current == ItemsKey)
                    chest.ChestItems = GetInventoryItems(element);
                else
                    element.SkipEntry();
            }
        }
    }

    static InventoryItemJson? ReadItem(InventoryItemType? type, IParsable element)
    {
        switch (type)
        {
            case InventoryItemType.InventoryComponent: return element.ToObject<ComponentInventoryItemJson>();
            case InventoryItemType.InventoryBlueprint: return element.ToObject<BlueprintInventoryItemJson>();
            case InventoryItemType.InventoryChest: return element.ToObject<ChestInventoryItemJson>();
            case InventoryItemType.InventoryResource: return element.ToObject<ResourceInventoryItemJson>();
            case InventoryItemType.InventoryConsumableBattle: return element.ToObject<ConsumableBattleInventoryItemJson>();
            case InventoryItemType.InventoryMissionAccess: return element.ToObject<MissionInventoryItemJson>();
            case InventoryItemType.InventoryConnectionUnlock: return element.ToObject<ConnectionUnlockInventoryItemJson>();
            case InventoryItemType.InventoryGalaxyTransition: return element.ToObject<GalaxyTransitionItemJson>();
            case InventoryItemType.InventoryOfficer: return element.ToObject<OfficerInventoryItemJson>();
            case InventoryItemType.InventoryOfficerShard: return element.ToObject<OfficerShardInventoryItemJson>();
            case InventoryItemType.InventoryForbiddenTechShard: return element.ToObject<ForbiddenTechShardInventoryItemJson>();
            case InventoryItemType.InventoryForbiddenTech: return element.ToObject<ForbiddenTechInventoryItemJson>();
            default:
                Debug.LogErrorFormat("Unable to handle item of type {0}", type);
                return null;
        }
    }
}
