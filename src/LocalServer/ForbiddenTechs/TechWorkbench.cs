using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>Where players try to improve forbidden techs. A try may fail and costs the same; each failure helps the next one.</summary>
internal sealed class TechWorkbench(TechShelf techs, Ships ships, ResourceStock stock, ActiveBuffs buffs, Random dice, StaticTables tables)
{
    // What is known of such machines, by their rarity from base to epic.
    private static readonly double[] s_forLevel = [0.95, 0.9, 0.8, 0.7, 0.6];
    private static readonly double[] s_forTier = [0.8, 0.7, 0.6, 0.5, 0.4];
    private const double ForEachFailure = 0.15;

    private readonly Dictionary<int, ForbiddenTechUpgradeCostSpec> _prices =
        tables.Get<StaticSyncForbiddenTechUpgradeCostsSpecsResponse>().ForbiddenTechUpgradeCostsSpecs.ToDictionary(prices => prices.Rarity);

    /// <summary>The chances of the next step; empty for a tech that can't get any better.</summary>
    public ForbiddenTechChances ChancesOf(Player player, long id)
    {
        var tech = techs.Complete(player, id);
        var spec = techs.Specs[id];
        var isTier = tech.Level >= spec.MaxLevelTier.GetValueOrDefault((uint)tech.Tier);
        if (isTier && tech.Tier >= spec.TierMax)
        {
            return new ForbiddenTechChances();
        }

        var known = (isTier ? s_forTier : s_forLevel)[(int)spec.Rarity];
        var prices = _prices[(int)spec.Rarity];
        return new ForbiddenTechChances
        {
            Type = isTier ? ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier : ForbiddenTechUpgradeType.ForbiddenTechUpgradeLevel,
            MeetMinimumChance = true,
            Chances =
            {
                new ForbiddenTechChance { ChanceType = ForbiddenTechUpgradeChanceType.ForbiddenTechChanceKethtrial, ChancePercentage = (float)known },
                new ForbiddenTechChance { ChanceType = ForbiddenTechUpgradeChanceType.ForbiddenTechChanceStreak, ChancePercentage = (float)Math.Min(1 - known, ForEachFailure * tech.Failures) },
            },
            UpgradeCost = { isTier ? prices.TierCosts[tech.Tier + 1].Costs : prices.LevelCosts[tech.Level + 1].Costs },
        };
    }

    public ForbiddenTechInstance Try(Player player, long id, ForbiddenTechUpgradeType step)
    {
        var chances = ChancesOf(player, id);
        if (chances.Type != step)
        {
            throw chances.Type == ForbiddenTechUpgradeType.ForbiddenTechUpgradeNone ? HomeRefused.AtItsBest() : HomeRefused.RequirementsNotMet();
        }

        if (ships.WithTechSlot(player).Exists(ship => ship.Tech == id && ships.IsOut(ship.Fleet)))
        {
            throw HomeRefused.InUse();
        }

        stock.Pay(player, chances.UpgradeCost);
        var tech = techs.Complete(player, id);
        var hasSucceeded = dice.NextDouble() < chances.Chances.Sum(chance => (double)chance.ChancePercentage);
        tech = !hasSucceeded ? tech with { Failures = tech.Failures + 1 }
            : step == ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier ? tech with { Tier = tech.Tier + 1, Failures = 0 }
            : tech with { Level = tech.Level + 1, Failures = 0 };
        buffs.Change(player, () => techs.Store(player, tech));
        return new ForbiddenTechInstance { ForbiddenTech = TechShelf.ToRecord(tech), Outcome = hasSucceeded ? ForbiddenTechOutcome.Success : ForbiddenTechOutcome.Fail };
    }
}
