using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Inventory;

/// <summary>What players own, always the whole of it: the client drops an item that is missing. Resources it puts in itself, as it knows them.</summary>
internal sealed class Inventories(StaticTables tables, JobBook jobs, Plans plans, Boosts boosts, Chests chests, Wardrobe wardrobe) : IPlayerState
{
    public void AddTo(GameReply reply, Player player)
    {
        var blueprints = plans.Of(player).Select(plan => Item(InventoryItemType.InventoryBlueprint, plan.Id, plan.Parts));
        var workers = tables.Get<StaticSyncWorkerResponse>().Spec.Select(worker => Item(InventoryItemType.InventoryWorker, worker.Id, jobs.WorkersFor(player, worker.JobType)));
        var consumables = boosts.Of(player).Select(owned => Item(InventoryItemType.InventoryConsumable, owned.Id, owned.Count));
        var looks = wardrobe.Of(player).Select(id => Item(InventoryItemType.InventoryCosmetics, id, 1));
        reply.AddOwn(EntityGroup.Types.Type.PlayerInventories, new InventoryResponse
        {
            Inventories =
            {
                [(int)InventoryId.Blueprints] = new() { Id = InventoryId.Blueprints, AllowedTypes = { InventoryItemType.InventoryBlueprint }, Items = { blueprints } },
                [(int)InventoryId.Consumables] = new() { Id = InventoryId.Consumables, AllowedTypes = { InventoryItemType.InventoryConsumable }, Items = { consumables } },
                [(int)InventoryId.Cosmetics] = new() { Id = InventoryId.Cosmetics, AllowedTypes = { InventoryItemType.InventoryCosmetics }, Items = { looks } },
                [(int)InventoryId.Resources] = new() { Id = InventoryId.Resources, AllowedTypes = { InventoryItemType.InventoryResource } },
                [(int)InventoryId.Workers] = new() { Id = InventoryId.Workers, AllowedTypes = { InventoryItemType.InventoryWorker }, Items = { workers } },
                [(int)InventoryId.Chests] = new() { Id = InventoryId.Chests, AllowedTypes = { InventoryItemType.InventoryChest }, Items = { chests.Of(player) } },
                [(int)InventoryId.Alliance] = new() { Id = InventoryId.Alliance, AllowedTypes = { InventoryItemType.InventoryChest }, Items = { chests.Of(player, arePresents: true) } },
            },
        });
    }

    private static InventoryItem Item(InventoryItemType type, long id, long count) => new() { Type = type, Count = count, CommonParams = new CommonInventoryItemParams { RefId = id, Id = id } };
}
