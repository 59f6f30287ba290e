using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Research;

namespace Orvex.LocalServer.Resources;

/// <summary>Hands out what a player has earned, found or bought, even into a full warehouse.</summary>
internal sealed class Rewards(Components components, ResourceStock stock, Boosts boosts, Wardrobe wardrobe, Plans plans, Roster roster, TechShelf techs, UnlockedResearch research, Witnesses witnesses)
{
    public void Give(Player player, IEnumerable<InventoryItem> items) => Give(player, items.Select(item => new Find(item.Type, item.CommonParams.RefId, item.Count)));

    public void Give(Player player, IEnumerable<Find> things)
    {
        // Most things in a hundred crates come many times.
        foreach (var alike in things.GroupBy(static thing => (thing.Type, thing.Id)))
        {
            var ((type, id), amount) = (alike.Key, alike.Sum(static thing => thing.Amount));
            switch (type)
            {
                case InventoryItemType.InventoryResource:
                    stock.Give(player, id, amount);
                    witnesses.Tell(player.Id, new Feat.Earned(id, amount));
                    break;
                case InventoryItemType.InventoryConsumable when research.TryUnlock(player, id):
                    break;
                case InventoryItemType.InventoryConsumable:
                    boosts.Give(player, id, amount);
                    break;
                case InventoryItemType.InventoryChest:
                    for (var given = 0L; given < amount; given++)
                    {
                        components.Get<Chests>().Give(player, id);
                    }

                    break;
                case InventoryItemType.InventoryMissionAccess:
                    components.Get<MissionDesk>().Begin(player, id);
                    break;
                case InventoryItemType.InventoryBlueprint:
                    plans.Give(player, id, amount);
                    break;
                case InventoryItemType.InventoryCosmetics:
                    wardrobe.Give(player, id);
                    research.Know(player, id);
                    break;
                case InventoryItemType.InventoryOfficer:
                    roster.Recruit(player, id);
                    break;
                case InventoryItemType.InventoryOfficerShard:
                    roster.GiveShards(player, id, amount);
                    break;
                case InventoryItemType.InventoryForbiddenTechShard:
                    techs.GiveShards(player, id, amount);
                    break;
            }
        }
    }
}
