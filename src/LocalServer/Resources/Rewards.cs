using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Resources;

/// <summary>Hands out what a player has earned, even when his warehouse is full.</summary>
internal sealed class Rewards(ResourceStock stock)
{
    public void Give(Player player, IEnumerable<InventoryItem> items)
    {
        foreach (var item in items)
        {
            if (item.Type == InventoryItemType.InventoryResource)
            {
                stock.GiveAll(player, item.CommonParams.RefId, item.Count);
            }
        }
    }
}
