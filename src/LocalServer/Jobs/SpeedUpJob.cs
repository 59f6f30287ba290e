using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Resources;

namespace Orvex.LocalServer.Jobs;

/// <summary>Buys the rest of the time, and collects. The price is that of this moment, and never more than what the player was shown.</summary>
[Route("POST /game/{instance}/jobs/speedup_job")]
internal sealed class SpeedUpJob(World world, JobBook jobs, Prices prices, ResourceStock stock, AllianceWorks works) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var isCommon = AllianceStations.IsMeant(call, "target_entity_ref");
        if ((isCommon ? works.Find(player, call.Text("job_id")) : jobs.Find(player, call.Text("job_id"))) is not { } job)
        {
            return;
        }

        var (resource, price) = prices.OfTime(job.Type, job.Tier, (long)jobs.TimeLeft(job).TotalSeconds) ?? throw HomeRefused.Unknown();

        // What costs nothing any more any member may finish.
        if (isCommon && price > 0 && works.FindToHurry(player, job.Uuid) == null)
        {
            return;
        }

        if (price > ExpectedCost.Of(call).GetValueOrDefault(resource))
        {
            throw HomeRefused.PriceHasRisen();
        }

        if (!stock.TryPay(player, new Dictionary<long, long> { [resource] = price }))
        {
            throw HomeRefused.CantPay();
        }

        if (isCommon)
        {
            works.Finish(job);
        }
        else
        {
            jobs.Finish(player, job);
        }
    }
}
