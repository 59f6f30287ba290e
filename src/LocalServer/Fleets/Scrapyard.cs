using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Fleets;

/// <summary>Takes ships of the hangar apart. The ship is gone at once, what is left of it comes when the work is done.</summary>
internal sealed class Scrapyard(
    StaticTables tables, Ships ships, ShipSpecs specs, StarbaseModules modules, ActiveBuffs buffs, ResourceStock stock, JobBook jobs, TierUps tierUps,
    TechSlots slots) : IJobKind
{
    private const long Module = 41;

    private readonly StaticSyncScrapyardSpecsResponse _specs = tables.Get<StaticSyncScrapyardSpecsResponse>();
    private readonly StaticSyncHullSpecsResponse _hulls = tables.Get<StaticSyncHullSpecsResponse>();

    /// <summary>Blueprints by the hull or part that they build.</summary>
    private readonly Dictionary<long, BlueprintSpec> _blueprints =
        tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values.ToDictionary(blueprint => blueprint.OutputReference);

    public JobType Type => JobType.ShipScrap;

    public void Start(Player player, long id)
    {
        var ship = ships.AtHome(player, id);
        if (ship.Fleet != Ships.Hangar || tierUps.IsUnderWay(player, id))
        {
            throw HomeRefused.InUse();
        }

        if (SpecOf(ship.Hull, ship.Level) is not { } spec || !_blueprints.TryGetValue(ship.Hull, out var blueprint))
        {
            throw HomeRefused.Unknown();
        }

        if (blueprint.ScrapLevel == 0 || modules.LevelOf(player, Module) < blueprint.ScrapLevel)
        {
            throw HomeRefused.RequirementsNotMet();
        }

        jobs.CheckForWorker(player, Type);
        slots.Forget(player, ship);
        ships.Remove(player, ship);
        var scrap = new ScrapyardParams { HullId = ship.Hull, ShipId = id, Level = ship.Level, ComponentIds = { specs.PartsOf(ship) } };
        jobs.Start(
            player,
            new Job { Type = Type, Tier = _hulls.HullSpecs[ship.Hull].Generation, ScrapyardParams = scrap },
            buffs.Time(player, ClientModifierType.ModShipScrapSpeed, spec.ScrapTimeSeconds));
    }

    /// <summary>Pays for the ship's level, its hull, and each part that is better than what the hull came with.</summary>
    public void Finish(Player player, Job job)
    {
        var scrap = job.ScrapyardParams;
        var usual = _hulls.HullSpecs[scrap.HullId].ComponentDefaults;
        var earned = scrap.ComponentIds.Where(part => !usual.Contains(part)).Prepend(scrap.HullId).Where(_blueprints.ContainsKey).SelectMany(id => _blueprints[id].ScrapEarnings);
        foreach (var resource in earned.Concat(SpecOf(scrap.HullId, scrap.Level)!.Resources).ToLookup(part => part.Key, part => part.Value))
        {
            stock.Give(player, resource.Key, resource.Sum());
        }
    }

    private ScrapyardSpec? SpecOf(long hull, int level) => _specs.ScrapyardSpecs.FirstOrDefault(spec => spec.HullId == hull && spec.Level == level);
}
