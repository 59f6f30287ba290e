using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Fleets;

/// <summary>Replaces the parts of ships by better ones, no better than the ship's tier.</summary>
internal sealed class Fitting(StaticTables tables, Ships ships, ShipSpecs specs, ActiveBuffs buffs, ResourceStock stock)
{
    private readonly Dictionary<long, ComponentSpec> _parts = tables.Get<ComponentSpecResponse>().ComponentSpecs.ToDictionary();
    private readonly Dictionary<long, BlueprintSpec> _blueprints = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
        .Where(blueprint => blueprint.OutputType != BlueprintOutputType.BlueprintOutputHull)
        .ToDictionary(blueprint => blueprint.OutputReference);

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

        if (_parts[wanted].Tier > ship.Tier)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        stock.Pay(player, buffs.Cost(player, ClientModifierType.ModComponentCost, blueprint.CraftCosts));
        mounted[slot] = wanted;
        ships.Store(ship with { Parts = string.Join(' ', mounted) });
    }
}
