using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>Builds ships. A new one gets a drydock of its own, or waits for one in the hangar.</summary>
internal sealed class Shipyard(
    StaticTables tables, Ships ships, Berths berths, Requirements requirements, ActiveBuffs buffs, ResourceStock stock, Prices prices, JobBook jobs,
    PaintShop paintShop, Wardrobe wardrobe, Plans plans) : IJobKind
{
    private readonly Dictionary<long, BlueprintSpec> _blueprints = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
        .Where(blueprint => blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull)
        .ToDictionary(blueprint => blueprint.OutputReference);

    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    public JobType Type => JobType.ShipConstruction;

    public void Build(Player player, long hull, bool atOnce)
    {
        if (!_blueprints.TryGetValue(hull, out var blueprint))
        {
            throw HomeRefused.Unknown();
        }

        requirements.Check(player, blueprint.Requirements);
        // Ships that are being built will need a place too.
        if (buffs.Value(player, ClientModifierType.ModShipInventorySize) is > 0 and var places && ships.AllOf(player).Count + jobs.Of(player, Type).Count >= places)
        {
            throw HomeRefused.NoRoom();
        }

        if (!plans.TryUse(player, blueprint))
        {
            throw HomeRefused.RequirementsNotMet();
        }

        var cost = buffs.Cost(player, ClientModifierType.ModShipConstructionCost, blueprint.CraftCosts);
        var seconds = buffs.Time(player, ClientModifierType.ModShipConstructionSpeed, blueprint.CraftTime);
        var generation = _hulls.HullSpecs[hull].Generation;
        if (atOnce)
        {
            stock.Pay(player, new Dictionary<long, long> { [prices.HardCurrency] = prices.AtOnce(cost, Type, generation, seconds) });
            Launch(player, hull);
            return;
        }

        jobs.CheckForWorker(player, Type);
        stock.Pay(player, cost);
        jobs.Start(player, new Job { Type = Type, Tier = generation, ShipConstructionParams = new ShipConstructionParams { ReferenceId = hull } }, seconds);
    }

    public void Finish(Player player, Job job) => Launch(player, job.ShipConstructionParams.ReferenceId);

    private void Launch(Player player, long hull)
    {
        ships.Add(player.Id, Ships.Hangar, hull, 1, 1);
        paintShop.Equip(player, wardrobe.Of(player), [ships.AllOf(player)[^1]]);
        berths.Fill(player);
    }
}
