using System.Globalization;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Inventory;

/// <summary>A thing, and how much of it, that lies in a chest, is a reward or is sold.</summary>
/// <param name="Type">Of officers, forbidden techs and ships' plans these are parts, which make them whole when there are enough.</param>
/// <param name="Id">For an officer or a tech of which the table knows only the rarity, that number below 0; <see cref="AnyRelic"/> for pieces of some artifact.</param>
internal sealed record Find(InventoryItemType Type, long Id, long Amount)
{
    public const long AnyRelic = 0;

    /// <summary>Whether it is known only when somebody draws it.</summary>
    public bool IsOpen => Id <= 0;

    public static Find Read(TableFile file, XElement line)
    {
        var type = line.Name.LocalName switch
        {
            "officer" => InventoryItemType.InventoryOfficerShard,
            "tech" => InventoryItemType.InventoryForbiddenTechShard,
            "plan" => InventoryItemType.InventoryBlueprint,
            "boost" => InventoryItemType.InventoryConsumable,
            "look" => InventoryItemType.InventoryCosmetics,
            "chest" => InventoryItemType.InventoryChest,
            "mission" => InventoryItemType.InventoryMissionAccess,
            "resource" or "relic" => InventoryItemType.InventoryResource,
            _ => default,
        };
        if (type == default)
        {
            file.Fault(line, $"Nobody can get a <{line.Name}>.");
        }

        var id = line.Name.LocalName == "relic" ? AnyRelic : line.Attribute("rarity") != null ? -file.Read<int>(line, "rarity") : file.Read<long>(line, "id");
        return new Find(type, id, file.Read<long>(line, "amount", 1));
    }

    public InventoryItem ToItem() => new()
    {
        Type = Type,
        Count = Amount,
        CommonParams = new CommonInventoryItemParams { RefId = Id, Id = Id },

        // The client takes a chest's name and picture from here.
        ChestParams = Type == InventoryItemType.InventoryChest ? new ChestInventoryItemParams { IdRefs = new IdRefs { LocaId = Id, ArtId = Id } } : null,
    };

    /// <summary>Describes it in the store's terms.</summary>
    public ContentItem ToContent() => new()
    {
        Id = Id.ToString(CultureInfo.InvariantCulture),
        Quantity = Amount,
        Type = Type switch
        {
            InventoryItemType.InventoryOfficerShard => "officer_shard",
            InventoryItemType.InventoryForbiddenTechShard => "forbidden_tech_shard",
            InventoryItemType.InventoryBlueprint => "blueprint",
            InventoryItemType.InventoryConsumable => "consumable",
            InventoryItemType.InventoryCosmetics => "cosmetic",
            InventoryItemType.InventoryChest => "chest",
            InventoryItemType.InventoryMissionAccess => "mission",
            _ => "resource",
        },
    };
}
