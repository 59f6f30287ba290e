using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Resources;

/// <summary>Hands out what a player has earned, even when his warehouse is full.</summary>
internal sealed class Rewards(ResourceStock stock, Boosts boosts, Chests chests, Wardrobe wardrobe, Plans plans)
{
    public void Give(Player player, IEnumerable<InventoryItem> items)
    {
        foreach (var item in items)
        {
            switch (item.Type)
            {
                case InventoryItemType.InventoryResource:
                    stock.Give(player, item.CommonParams.RefId, item.Count);
                    break;
                case InventoryItemType.InventoryConsumable:
                    boosts.Give(player, item.CommonParams.RefId, item.Count);
                    break;
                case InventoryItemType.InventoryChest:
                    chests.Give(player, item.CommonParams.RefId);
                    break;
                case InventoryItemType.InventoryBlueprint:
                    plans.Give(player, item.CommonParams.RefId, item.Count);
                    break;
                case InventoryItemType.InventoryCosmetics:
                    wardrobe.Give(player, item.CommonParams.RefId);
                    break;
            }
        }
    }
}
