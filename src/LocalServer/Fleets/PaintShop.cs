using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>Changes how ships look, at home and in space. What fits which hull stands in cosmetic_specs.xml.</summary>
internal sealed class PaintShop(StaticTables tables, Ships ships, Wardrobe wardrobe, DeployedFleets fleets)
{
    private const int FirstSlotToUse = 5;

    private readonly Dictionary<long, Cosmetic> _cosmetics = tables.Get<StaticSyncCosmeticsResponse>().Cosmetics
        .Where(cosmetic => cosmetic.Type == CosmeticType.ShipSkin)
        .ToDictionary(cosmetic => cosmetic.Id);

    public void Apply(Player player, long id, long ship) => Paint(player, ship, painted =>
    {
        if (!_cosmetics.TryGetValue(id, out var cosmetic) || !wardrobe.Of(player).Contains(id) || cosmetic.Data.GetValueOrDefault("hull_id", painted.Hull) != painted.Hull)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        painted.Looks[(int)cosmetic.Data["cosmetic_slot"]] = id;
    });

    /// <summary>Cloaks and refits are there to be used: ships that have nothing in their place wear them at once.</summary>
    public void Equip(Player player, IEnumerable<long> looks, IEnumerable<long> equipped)
    {
        var useful = looks.Where(_cosmetics.ContainsKey).Select(id => _cosmetics[id]).Where(look => look.Data["cosmetic_slot"] >= FirstSlotToUse).ToList();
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

    public void Remove(Player player, int slot, long ship) => Paint(player, ship, painted => painted.Looks.Remove(slot));

    private void Paint(Player player, long id, Action<Ship> change)
    {
        var ship = ships.Find(player, id) ?? throw HomeRefused.Unknown();
        change(ship);
        ships.Store(ship);
        if (fleets.Find(ship.Fleet) is { } away)
        {
            fleets.Save(away);
        }
    }
}
