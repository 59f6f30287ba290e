using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>Puts ships into a drydock. Those that have to leave take the places of those that come.</summary>
[Route("POST /game/{instance}/fleet/modify_fleet")]
internal sealed class ModifyFleet(World world, Ships ships, Repairs repairs, BattleBook battles, ActiveBuffs buffs, StaticTables tables) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var (fleet, layout) = (call.Value<long>("fleet_id"), call.Value<long[]>("ship_layout"));
        if (!ships.HasFleet(player, fleet) || layout.Length == 0 || layout.Length > tables.Get<StaticSyncFleetConfResponse>().FleetConfig.MaxFleetShips)
        {
            throw HomeRefused.Unknown();
        }

        if (ships.IsOut(fleet))
        {
            throw HomeRefused.InUse();
        }

        // Who defends the station is settled when the siege begins.
        if (battles.IsBesieged(player.Id))
        {
            throw HomeRefused.UnderAttack();
        }

        var (wanted, there) = (layout.Select(id => ships.AtHome(player, id)).ToList(), ships.In(fleet));
        var (coming, leaving) = (wanted.ExceptBy(there.Select(ship => ship.Id), ship => ship.Id).ToList(), there.ExceptBy(layout, ship => ship.Id).ToList());
        // What is paid for one ship may not mend another.
        if (coming.Select(ship => ship.Fleet).Append(fleet).Any(dock => repairs.AreUnderWay(player, dock)))
        {
            throw HomeRefused.InUse();
        }

        // Another crew makes other hulls of them.
        buffs.Change(player, () => Exchange(coming, leaving, fleet));
        ships.DropEmptyFleets(player);
        ships.Arrange(layout);
    }

    private void Exchange(List<Ship> coming, List<Ship> leaving, long fleet)
    {
        for (var place = 0; place < int.Max(coming.Count, leaving.Count); place++)
        {
            if (place < coming.Count)
            {
                ships.Move(coming[place], fleet);
            }

            if (place < leaving.Count)
            {
                ships.Move(leaving[place], place < coming.Count ? coming[place].Fleet : Ships.Hangar);
            }
        }
    }
}
