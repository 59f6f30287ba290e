/*
 * Brings a player's projects to their next level in one of three ways: at once for hard currency,
 * directly when no time is needed, or through a job that calls Finish later. Start makes its
 * checks before it takes payment, and all three ways end in Reach, which sets the level and hands
 * out what it brings.
 */
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Slots;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Research;

/// <summary>Works on projects, level by level. One that takes no time needs no worker.</summary>
internal sealed class Laboratory(
    ResearchLevels levels, Requirements requirements, ActiveBuffs buffs, ResourceStock stock, Prices prices, JobBook jobs, Rewards rewards,
    Ships ships, PaintShop paintShop, UnlockedResearch unlocked, WorkerSlots places, Witnesses witnesses) : IJobKind
{
    public JobType Type => JobType.Research;

    public void Start(Player player, long project, int level, bool atOnce)
    {
        // A project that some consumable unlocks is refused here just like one that doesn't exist.
        if (!levels.Projects.TryGetValue(project, out var spec) || unlocked.IsUnlocked(project))
        {
            throw HomeRefused.Unknown();
        }

        // One job for each project at a time. The stored level rises only in Reach, so the level
        // check below would let the same level start twice.
        if (jobs.Of(player, Type).Exists(job => job.ResearchParams.ProjectId == project))
        {
            throw HomeRefused.InUse();
        }

        // Whoever asks for another level than the next hasn't heard of the last one yet.
        if (level != levels.Of(player, project) + 1 || level > spec.Levels.Count)
        {
            throw HomeRefused.AtItsBest();
        }

        // Levels count from 1 and the list from 0: level 3 is at index 2.
        var next = spec.Levels[level - 1];
        requirements.Check(player, next.Requirements);
        var cost = buffs.Cost(player, ClientModifierType.ModResearchCost, next.Costs.Select(cost => KeyValuePair.Create(cost.ResourceId, cost.Value)));
        var seconds = buffs.Time(player, ClientModifierType.ModResearchSpeed, next.ResearchTimeInSeconds);
        if (atOnce)
        {
            // AtOnce counts a resource without a price as 0, so without this check it would come
            // for free.
            if (cost.Any(price => prices.Of(price.Key, price.Value) == null))
            {
                throw HomeRefused.CantPay();
            }

            stock.Pay(player, new Dictionary<long, long> { [prices.HardCurrency] = prices.AtOnce(cost, Type, spec.Generation, seconds) });
            Reach(player, project, level);
            return;
        }

        if (seconds == 0)
        {
            stock.Pay(player, cost);
            Reach(player, project, level);
            return;
        }

        // Asked before the payment, so that a refusal here leaves the stock untouched.
        jobs.CheckForWorker(player, Type);
        stock.Pay(player, cost);
        jobs.Start(player, new Job { Type = Type, Tier = spec.Generation, ResearchParams = new ResearchParams { ProjectId = project, Level = level } }, seconds);
    }

    public void Finish(Player player, Job job) => Reach(player, job.ResearchParams.ProjectId, job.ResearchParams.Level);

    private void Reach(Player player, long project, int level)
    {
        // Set inside Change because the worker places depend on it: ResearchedWorkers keeps some
        // shut until this level is stored.
        places.Change(player, () => levels.Set(player, project, level));
        var given = levels.Projects[project].Levels[level - 1].Rewards;
        rewards.Give(player, given);
        paintShop.Equip(player, given.Where(item => item.Type == InventoryItemType.InventoryCosmetics).Select(item => item.CommonParams.RefId), ships.AllOf(player));
        witnesses.Tell(player.Id, new Feat.Researched(project, level));
    }
}
