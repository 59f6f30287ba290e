using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>Changes how ships look, at home and in space, and which greeting they carry. What fits which hull stands in cosmetic_specs.xml.</summary>
internal sealed class PaintShop(StaticTables tables, Ships ships, Wardrobe wardrobe, DeployedFleets fleets)
{
    private const int FirstSlotToUse = 5;
    private const int GreetingSlot = 7;

    private readonly Dictionary<long, Cosmetic> _cosmetics = tables.Get<StaticSyncCosmeticsResponse>().Cosmetics
        .Where(cosmetic => cosmetic.Type is CosmeticType.ShipSkin or CosmeticType.HailingFrequency)
        .ToDictionary(cosmetic => cosmetic.Id);

    /// <param name="target">The ship, or its fleet when that is out.</param>
    public void Apply(Player player, long id, long target) => Paint(player, target, painted =>
    {
        if (!_cosmetics.TryGetValue(id, out var cosmetic) || (cosmetic.InventoryRequired && !wardrobe.Of(player).Contains(id))
            || cosmetic.Data.GetValueOrDefault("hull_id", painted.Hull) != painted.Hull)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        painted.Looks[SlotOf(cosmetic)] = id;
    });

    /// <summary>Cloaks and refits are there to be used: ships that have nothing in their place wear them at once.</summary>
    public void Equip(Player player, IEnumerable<long> looks, IEnumerable<long> equipped)
    {
        var useful = looks.Where(_cosmetics.ContainsKey).Select(id => _cosmetics[id]).Where(look => SlotOf(look) is >= FirstSlotToUse and < GreetingSlot).ToList();
        foreach (var ship in useful.Count > 0 ? equipped : [])
        {
            Paint(player, ship, painted =>
            {
                foreach (var look in useful.Where(look => look.Data["hull_id"] == painted.Hull))
                {
                    painted.Looks.TryAdd((int)look.Data["cosmetic_slot"], look.Id);
                }
            });
        }
    }

    /// <inheritdoc cref="Apply"/>
    public void Remove(Player player, int slot, long target) => Paint(player, target, painted => painted.Looks.Remove(slot));

    private static int SlotOf(Cosmetic cosmetic) => cosmetic.Type == CosmeticType.HailingFrequency ? GreetingSlot : (int)cosmetic.Data["cosmetic_slot"];

    private void Paint(Player player, long id, Action<Ship> change)
    {
        var ship = ships.Find(player, id) ?? (ships.HasFleet(player, id) ? ships.In(id).FirstOrDefault() : null) ?? throw HomeRefused.Unknown();
        change(ship);
        ships.Store(ship);
        if (fleets.Find(ship.Fleet) is { } away)
        {
            fleets.Save(away);
        }
    }
}
