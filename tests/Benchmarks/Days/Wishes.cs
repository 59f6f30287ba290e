/*
 * Puts into a few words what holds a player back at the station, with a ship or on the way to
 * another ship. Each text comes from finding the goal first and then checking the obstacles in a
 * fixed order, where the first one found is named. The resources come last: Missing compares their
 * costs with what the player owns. The search for the module that has to rise follows requirements
 * from one module to the next until none of them is short.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.Benchmarks.Days;

/// <summary>What somebody would have next, and what is missing for it.</summary>
static class Wishes
{
    /// <summary>
    /// The id at which ForTheStation begins; the module it ends up with may be another one that
    /// this needs.
    /// </summary>
    public const long Operations = 0;

    /// <summary>The module that has to rise for the next level of another one, which may be that one itself.</summary>
    public static long NeededFor(Commander commander, long module) =>
        Next(commander, module)?.Requirements.FirstOrDefault(need => need.Type == RequirementType.ModuleLevel && LevelOf(commander, need.TargetId) < need.Level) is { } missing
            ? NeededFor(commander, missing.TargetId) : module;

    /// <summary>Null at its last level.</summary>
    public static StarbaseSpec.Types.Level? Next(Commander commander, long module) =>
        commander.Get<StarbaseModules>().Specs[module].Levels.ElementAtOrDefault(LevelOf(commander, module));

    /// <summary>
    /// Names the module to raise with its next level and what that lacks, or "nothing" when there
    /// is no further level.
    /// </summary>
    public static string ForTheStation(Commander commander)
    {
        long module = NeededFor(commander, Operations);
        string name = $"{commander.Get<StarbaseModules>().Specs[module].Name} {LevelOf(commander, module) + 1}";
        if (Next(commander, module) is not { } next)
            return "nothing";
        // While the module is under construction its costs no longer matter, and only time is
        // missing.
        bool isBuilt = commander.Get<JobBook>().Of(commander.Player, JobType.StarbaseConstruction).Exists(job => job.StarbaseConstructionParams.ModuleId == module);
        return $"{name}: {(isBuilt ? "time" : Missing(commander, next.Resources.Select(static cost => KeyValuePair.Create(cost.ResourceId, cost.Value))))}";
    }

    /// <summary>The next better part or tier of a ship.</summary>
    public static string ForTheShip(Commander commander, Ship ship)
    {
        var tables = commander.Get<StaticTables>();
        var (tiers, plans, parts) = (tables.Get<StaticSyncBaseShipTierSpecsResponse>().BaseShipTierSpecs,
            tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs, tables.Get<ComponentSpecResponse>().ComponentSpecs);
        // Open parts come before experience and tier.
        if (!commander.Get<Fitting>().IsDone(ship))
        {
            // The cheapest upgrade is the one with the smallest sum of amounts, whatever the
            // resources are. The ! relies on a ship that isn't done having at least one upgrade
            // among the parts up to its tier.
            return "parts: " + Missing(commander, commander.Get<ShipSpecs>().PartsOf(ship).Where(parts.ContainsKey).Select(id => parts[id]).Where(part => part.Tier <= ship.Tier)
                .SelectMany(static part => part.UpgradeIds).Select(id => plans[id].CraftCosts).MinBy(static cost => cost.Values.Sum())!);
        }

        // The ship has to reach the highest level of its tier before the next tier counts.
        if (ship.Level < tiers[ship.Tier].MaxShipLevel)
            return "experience";
        if (Refit.NextTier(commander, ship) is not { } next)
            return "nothing";
        return $"tier {next.Tier}: {(commander.Get<TierUps>().IsUnderWay(commander.Player, ship.Id) ? "time" : Missing(commander, next.BaseCosts))}";
    }

    /// <summary>The next ship that could be better than all others.</summary>
    public static string ForAnotherShip(Commander commander)
    {
        var (ships, tables) = (commander.Get<Ships>(), commander.Get<StaticTables>());
        // Hulls are compared, not ships, so a second ship of the same hull is no goal.
        var owned = ships.AllOf(commander.Player).Select(id => ships.Find(commander.Player, id)!.Hull).ToHashSet();
        var plans = commander.Get<Plans>().Of(commander.Player).ToDictionary(static plan => plan.Id, static plan => plan.Parts);
        // The lowest id counts as the next ship. MinBy gives null when no hull is left, which ends
        // in "nothing".
        if (tables.Get<StaticSyncHullSpecsResponse>().HullSpecs.Values.Where(hull => hull.TierMax > 1 && hull.Type != HullType.Survey && !owned.Contains(hull.Id))
            .MinBy(static hull => hull.Id) is not { } wanted)
            return "nothing";
        // The blueprint is looked up by the id of the hull, so the two have to share it.
        var plan = tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs[wanted.Id];
        // The order decides what is told: any ship under construction, then parts, then a module
        // that is too low, then resources. With 30 of 50 parts the text says "20 parts", even if
        // resources are short as well.
        string missing = commander.Get<JobBook>().Of(commander.Player, JobType.ShipConstruction).Count > 0 ? "time"
            : plans[plan.Id] < plan.PartsNeeded ? $"{plan.PartsNeeded - plans[plan.Id]} parts"
            : plan.Requirements.FirstOrDefault(need => LevelOf(commander, need.TargetId) < need.Level) is { } module ? $"{commander.Get<StarbaseModules>().Specs[module.TargetId].Name} {module.Level}"
            : Missing(commander, plan.CraftCosts);
        return $"{wanted.Name}: {missing}";
    }

    /// <summary>
    /// The level reached is also the index of the next one, as the list in Next starts at 0: level
    /// 4 leads to index 4, the fifth entry.
    /// </summary>
    static int LevelOf(Commander commander, long module) => commander.Get<StarbaseModules>().LevelOf(commander.Player, module);

    /// <summary>
    /// Lists only what is short: with a cost of 2,000 and 500 owned it says "1,500" and the name of
    /// the resource. When all is there, or nothing is asked, the answer is "a click".
    /// </summary>
    static string Missing(Commander commander, IEnumerable<KeyValuePair<long, long>> costs)
    {
        var names = commander.Get<StaticTables>().Get<StaticSyncResourceSpecsResponse>().ResourceSpecs;
        // The invariant culture keeps the comma between thousands the same on every machine.
        var missing = costs.Where(cost => commander.Owned(cost.Key) < cost.Value)
            .Select(cost => string.Create(CultureInfo.InvariantCulture, $"{cost.Value - commander.Owned(cost.Key):#,0} {names[cost.Key].Name}")).ToList();
        return missing.Count > 0 ? string.Join(" and ", missing) : "a click";
    }
}
