using System;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Jobs;

/// <summary>Collects what a job has made. One that was collected already is no fault: its answer was lost.</summary>
[Route("POST /game/{instance}/jobs/complete_job")]
internal sealed class CompleteJob(World world, JobBook jobs) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        if (jobs.Find(player, call.Text("job_id")) is not { } job)
        {
            return;
        }

        if (jobs.TimeLeft(job) > TimeSpan.Zero)
        {
            throw HomeRefused.NotYet();
        }

        jobs.Finish(player, job);
    }
}
