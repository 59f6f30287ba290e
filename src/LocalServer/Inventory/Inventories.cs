using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Inventory;

/// <summary>What players own, always the whole of it: the client drops an item that is missing. Resources it puts in itself, as it knows them.</summary>
internal sealed class Inventories(StaticTables tables, Boosts boosts, Chests chests, Wardrobe wardrobe) : IPlayerState
{
    // Everybody has the plans of all ships. What he may build is up to his shipyard.
    private readonly Messages.GameServer.Inventory _blueprints = new()
    {
        Id = InventoryId.Blueprints,
        AllowedTypes = { InventoryItemType.InventoryBlueprint },
        Items =
        {
            tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
                .Where(blueprint => blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull)
                .Select(blueprint => Item(InventoryItemType.InventoryBlueprint, blueprint.Id, blueprint.PartsNeeded)),
        },
    };

    public void AddTo(GameReply reply, Player player)
    {
        var consumables = boosts.Of(player).Select(owned => Item(InventoryItemType.InventoryConsumable, owned.Id, owned.Count));
        var looks = wardrobe.Of(player).Select(id => Item(InventoryItemType.InventoryCosmetics, id, 1));
        reply.AddOwn(EntityGroup.Types.Type.PlayerInventories, new InventoryResponse
        {
            Inventories =
            {
                [(int)InventoryId.Blueprints] = _blueprints,
                [(int)InventoryId.Consumables] = new() { Id = InventoryId.Consumables, AllowedTypes = { InventoryItemType.InventoryConsumable }, Items = { consumables } },
                [(int)InventoryId.Cosmetics] = new() { Id = InventoryId.Cosmetics, AllowedTypes = { InventoryItemType.InventoryCosmetics }, Items = { looks } },
                [(int)InventoryId.Resources] = new() { Id = InventoryId.Resources, AllowedTypes = { InventoryItemType.InventoryResource } },
                [(int)InventoryId.Chests] = new() { Id = InventoryId.Chests, AllowedTypes = { InventoryItemType.InventoryChest }, Items = { chests.Of(player) } },
            },
        });
    }

    private static InventoryItem Item(InventoryItemType type, long id, long count) => new() { Type = type, Count = count, CommonParams = new CommonInventoryItemParams { RefId = id, Id = id } };
}
