using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Resources;

/// <summary>How much of a resource a player can own.</summary>
internal sealed class Warehouse(ActiveBuffs buffs, ResourceStock stock) : IBuffFollower
{
    public void BeforeChange(Player player)
    {
    }

    public void AfterChange(Player player)
    {
        foreach (var resource in stock.Of(player).Keys.ToList())
        {
            if (buffs.Value(player, ClientModifierType.ModWarehouseResourceStorage, resource) is > 0 and var room)
            {
                stock.Enlarge(player, resource, (long)room);
            }
        }
    }
}
