using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>
/// Where ships carry a forbidden tech. Building one in is free, taking it out costs something. Slots are told by pushes: the client looks through
/// them only once by itself.
/// </summary>
internal sealed class TechSlots(
    Ships ships, TechShelf techs, ResourceStock stock, ActiveBuffs buffs, StarbaseModules modules, BattleBook battles, GamePush push, StaticTables tables) : ISlots
{
    private const int Operations = 0;

    // Other slots have small ids.
    private const long FirstId = 100_000_000_000;

    private readonly int _levelNeeded = tables.Get<StaticSyncForbiddenTechConfResponse>().ForbiddenTechConfig.MinimumLevelRequired;
    private readonly long _spec = tables.Get<StaticSyncSlotSpecsResponse>().Spec.First(spec => spec.SlotType == SlotType.ForbiddenTech).Id;
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();
    private readonly Dictionary<int, ForbiddenTechRemovalCost> _removal =
        tables.Get<StaticSyncForbiddenTechRemovalCostsSpecsResponse>().ForbiddenTechRemovalCostsSpecs.ToDictionary(cost => cost.Rarity);

    public EntityType Owner => EntityType.Ship;

    public IEnumerable<EntitySlot> Of(Player player) => ships.WithTechSlot(player).Select(ship => new EntitySlot
    {
        Id = FirstId + ship.Id, SlotSpecId = _spec, SlotType = SlotType.ForbiddenTech, SlotItemId = ship.Tech > 0 ? ship.Tech : null,
        ForbiddenTechSlotParams = new ForbiddenTechSlotParams { OwnerId = ship.Id },
    });

    /// <summary>Makes a place in a ship that hasn't got one.</summary>
    public void Open(Player player, long id)
    {
        var ship = ships.AtHome(player, id);
        var hull = _hulls.HullSpecs[ship.Hull];
        if (hull.ForbiddenTechSlot1SpecId == -1)
        {
            throw HomeRefused.Unknown();
        }

        if (ship.Tech != Ship.NoTechSlot)
        {
            throw HomeRefused.AtItsBest();
        }

        if (ship.Tier < hull.ForbiddenTechSlot1TierReq || modules.LevelOf(player, Operations) < _levelNeeded)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        stock.Pay(player, hull.ForbiddenTechSlot1Cost.ToDictionary(cost => cost.Key, cost => (long)cost.Value));
        Fill(player, ship, 0, "slot:add");
    }

    /// <summary>Takes the place of what was there, and leaves the ship in which it was.</summary>
    public void BuildIn(Player player, long id, long tech, long slot)
    {
        var ship = Find(player, slot);
        if (ship.Id != id)
        {
            throw HomeRefused.Unknown();
        }

        techs.Complete(player, tech);
        if (ship.Tech == tech)
        {
            return;
        }

        var other = ships.WithTechSlot(player).Find(other => other.Tech == tech);
        if (other != null)
        {
            CheckFree(player, other);
        }

        PayForRemovalOf(player, ship.Tech, other?.Tech ?? 0);
        if (other != null)
        {
            Fill(player, other, 0, "slot:clear");
        }

        Fill(player, ship, tech, "slot:assign");
    }

    public void TakeOut(Player player, long slot)
    {
        var ship = Find(player, slot);
        if (ship.Tech == 0)
        {
            throw HomeRefused.NothingThere();
        }

        PayForRemovalOf(player, ship.Tech);
        Fill(player, ship, 0, "slot:clear");
    }

    public void Swap(Player player, long slot, long otherSlot)
    {
        var (ship, other) = (Find(player, slot), Find(player, otherSlot));
        if (ship.Tech == other.Tech)
        {
            throw HomeRefused.NothingThere();
        }

        PayForRemovalOf(player, ship.Tech, other.Tech);
        Fill(player, ship, other.Tech, other.Tech == 0 ? "slot:clear" : "slot:assign");
        Fill(player, other, ship.Tech, ship.Tech == 0 ? "slot:clear" : "slot:assign");
    }

    /// <summary>The ship is gone. Its owner keeps what it carried.</summary>
    public void Forget(Player player, Ship ship)
    {
        if (ship.Tech != Ship.NoTechSlot)
        {
            Tell(player, ship, "slot:remove");
        }
    }

    private Ship Find(Player player, long slot)
    {
        var ship = ships.Find(player, slot - FirstId);
        if (ship == null || ship.Tech == Ship.NoTechSlot)
        {
            throw HomeRefused.Unknown();
        }

        CheckFree(player, ship);
        return ship;
    }

    /// <summary>A hull that is held together by a tech would break without it.</summary>
    private void CheckFree(Player player, Ship ship)
    {
        if (ships.IsOut(ship.Fleet))
        {
            throw HomeRefused.InUse();
        }

        if (battles.IsBesieged(player.Id))
        {
            throw HomeRefused.UnderAttack();
        }

        if (ship.Damage > 0)
        {
            throw HomeRefused.Damaged();
        }
    }

    private void PayForRemovalOf(Player player, params IEnumerable<long> removed)
    {
        var costs = removed.Where(techs.Specs.ContainsKey).Select(tech => _removal.GetValueOrDefault((int)techs.Specs[tech].Rarity)).OfType<ForbiddenTechRemovalCost>()
            .SelectMany(cost => buffs.Cost(player, ClientModifierType.ModForbiddenTechUnslotCost, cost.Costs.Select(price => KeyValuePair.Create(price.Key, (long)price.Value))));
        stock.Pay(player, costs.GroupBy(price => price.Key).ToDictionary(price => price.Key, price => price.Sum(part => part.Value)));
    }

    private void Fill(Player player, Ship ship, long tech, string news)
    {
        ships.Store(ship with { Tech = tech });
        Tell(player, ship with { Tech = tech }, news);
    }

    private void Tell(Player player, Ship ship, string news) => push.Send(player.Id, news, new JsonObject
    {
        ["slot_id"] = FirstId + ship.Id, ["slot_spec_id"] = _spec, ["slot_item_id"] = ship.Tech > 0 ? ship.Tech : null, ["slot_type"] = (int)SlotType.ForbiddenTech,
        ["forbidden_tech_slot_params"] = new JsonObject { ["owner_id"] = ship.Id },
    });
}
