using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Replaces the parts of ships by better ones, each once for every tier of the ship.</summary>
internal sealed class Fitting(StaticTables tables, Ships ships, ShipSpecs specs, ActiveBuffs buffs, ResourceStock stock)
{
    private readonly Dictionary<long, ComponentSpec> _parts = tables.Get<ComponentSpecResponse>().ComponentSpecs.ToDictionary();
    private readonly Dictionary<long, BlueprintSpec> _blueprints = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
        .Where(blueprint => blueprint.OutputType != BlueprintOutputType.BlueprintOutputHull)
        .ToDictionary(blueprint => blueprint.OutputReference);

    /// <summary>Whether its parts are as good as its tier allows, which the next tier takes.</summary>
    public bool IsDone(Ship ship) => specs.PartsOf(ship).All(id => !_parts.TryGetValue(id, out var part) || part.Tier > ship.Tier || part.UpgradeIds.Count == 0);

    /// <param name="wanted">Negative for whatever comes next.</param>
    public void Improve(Player player, long id, int slot, long wanted)
    {
        var ship = ships.AtHome(player, id);
        var mounted = specs.PartsOf(ship).ToArray();
        if (slot < 0 || slot >= mounted.Length || !_parts.TryGetValue(mounted[slot], out var part))
        {
            throw HomeRefused.Unknown();
        }

        if (part.UpgradeIds.Count == 0)
        {
            throw HomeRefused.AtItsBest();
        }

        wanted = wanted < 0 ? part.UpgradeIds[0] : wanted;
        if (!part.UpgradeIds.Contains(wanted) || !_blueprints.TryGetValue(wanted, out var blueprint))
        {
            throw HomeRefused.Unknown();
        }

        if (part.Tier > ship.Tier)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        stock.Pay(player, buffs.Cost(player, ClientModifierType.ModComponentCost, blueprint.CraftCosts));
        mounted[slot] = wanted;
        ships.Improve(ship, ship with { Parts = string.Join(' ', mounted.Select(static part => part.ToString(CultureInfo.InvariantCulture))) });
    }
}
