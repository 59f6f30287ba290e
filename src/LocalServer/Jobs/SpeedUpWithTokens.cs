using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Jobs;

/// <summary>Shortens a job by what tokens are worth. What is then left of it can be paid in hard currency, if the player offers any.</summary>
[Route("POST /game/{instance}/jobs/speedup_job_allow_tokens")]
internal sealed class SpeedUpWithTokens(World world, JobBook jobs, Prices prices, ResourceStock stock, AllianceWorks works, StaticTables tables) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var isCommon = AllianceStations.IsMeant(call, "target_entity_ref");
        if ((isCommon ? works.FindToHurry(player, call.Text("job_id")) : jobs.Find(player, call.Text("job_id"))) is not { } job || jobs.TimeLeft(job) <= TimeSpan.Zero)
        {
            return;
        }

        Action<Job, long> shorten = isCommon ? works.Shorten : jobs.Shorten;
        var specs = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs;
        var offer = ExpectedCost.Of(call);
        var tokens = offer.Where(cost => cost.Key != prices.HardCurrency).ToDictionary();
        if (tokens.Any(token => token.Value <= 0 || !specs.TryGetValue(token.Key, out var spec) || spec.SpeedupParams?.SupportedJobs.Contains(job.Type) != true))
        {
            throw HomeRefused.Unknown();
        }

        stock.Pay(player, tokens);
        shorten(job, tokens.Sum(token => specs[token.Key].SpeedupParams.ReductionInSeconds * token.Value));
        if (!offer.TryGetValue(prices.HardCurrency, out var offered))
        {
            return;
        }

        var left = (long)jobs.TimeLeft(job).TotalSeconds;
        var price = prices.OfTime(job.Type, job.Tier, left)?.Amount ?? throw HomeRefused.Unknown();
        if (price > offered)
        {
            throw HomeRefused.PriceHasRisen();
        }

        stock.Pay(player, new Dictionary<long, long> { [prices.HardCurrency] = price });
        shorten(job, left + 1);
    }
}
