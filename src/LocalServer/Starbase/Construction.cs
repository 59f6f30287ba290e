using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Starbase;

/// <summary>Builds modules, and raises them level by level.</summary>
internal sealed class Construction(
    StarbaseModules modules, Requirements requirements, ActiveBuffs buffs, ResourceStock stock, Prices prices, JobBook jobs, Rewards rewards, ProfileBook profiles,
    Berths berths, Witnesses witnesses) : IJobKind
{
    /// <summary>The module whose level is that of the station.</summary>
    public const long Operations = 0;

    public const long LastModuleOfPlayers = 999;

    public JobType Type => JobType.StarbaseConstruction;

    public void Start(Player player, long module, int level)
    {
        var (next, cost, seconds) = Plan(player, module, level);
        jobs.CheckForWorker(player, Type);
        stock.Pay(player, cost);
        var job = new Job { Type = Type, Tier = next.Generation, StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = module, Level = level } };
        jobs.Start(player, job, seconds);
    }

    public void BuildAtOnce(Player player, long module, int level)
    {
        var (next, cost, seconds) = Plan(player, module, level);
        stock.Pay(player, new Dictionary<long, long> { [prices.HardCurrency] = prices.AtOnce(cost, Type, next.Generation, seconds) });
        Raise(player, module, level);
    }

    public void Finish(Player player, Job job) => Raise(player, job.StarbaseConstructionParams.ModuleId, job.StarbaseConstructionParams.Level);

    private (StarbaseSpec.Types.Level Next, Dictionary<long, long> Cost, long Seconds) Plan(Player player, long module, int level)
    {
        if (module > LastModuleOfPlayers || !modules.Specs.TryGetValue(module, out var spec))
        {
            throw HomeRefused.Unknown();
        }

        if (jobs.Of(player, Type).Exists(job => job.StarbaseConstructionParams.ModuleId == module))
        {
            throw HomeRefused.InUse();
        }

        // Whoever asks for another level than the next hasn't heard of the last one yet.
        var current = modules.LevelOf(player, module);
        if (level != current + 1 || level > spec.Levels.Count)
        {
            throw HomeRefused.AtItsBest();
        }

        var next = spec.Levels[current];
        requirements.Check(player, next.Requirements);
        return (
            next,
            buffs.Cost(player, ClientModifierType.ModStarbaseModuleConstructionCost, next.Resources.Select(cost => KeyValuePair.Create(cost.ResourceId, cost.Value))),
            buffs.Time(player, ClientModifierType.ModStarbaseModuleConstructionSpeed, next.BuildTimeInSeconds));
    }

    private void Raise(Player player, long module, int level)
    {
        // While the station isn't complete yet, as whoever has every level is no longer asked to raise any.
        witnesses.Tell(player.Id, new Feat.Built(module, level));
        // The module may have been given more levels since the work began.
        modules.SetLevel(player, module, Math.Max(level, modules.LevelOf(player, module)));
        var reached = modules.Specs[module].Levels[level - 1];
        profiles.Earn(player, reached.PlayerXp);
        rewards.Give(player, reached.Rewards);
        berths.Fill(player);
    }
}
