using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Jobs;

/// <summary>Collects what a job has made. One that was collected already is no fault: its answer was lost. Of the alliance's jobs somebody else may have been quicker, and tells the others.</summary>
[Route("POST /game/{instance}/jobs/complete_job")]
internal sealed class CompleteJob(World world, JobBook jobs, AllianceWorks works) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var isCommon = AllianceStations.IsMeant(call, "target_entity_ref");
        if ((isCommon ? works.Find(player, call.Text("job_id")) : jobs.Find(player, call.Text("job_id"))) is not { } job)
        {
            if (isCommon)
            {
                throw HomeRefused.Unknown();
            }

            return;
        }

        if (jobs.TimeLeft(job) > TimeSpan.Zero)
        {
            throw HomeRefused.NotYet();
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
