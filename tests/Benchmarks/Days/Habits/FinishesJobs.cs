using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Resources;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Collects what is done, or so nearly done that the rest is free. A new level of a module may bring a gift.</summary>
sealed class FinishesJobs : IHabit
{
    public Source Source => Source.Gifts;

    public bool Do(Commander commander)
    {
        var jobs = commander.Get<JobBook>();
        if (jobs.Of(commander.Player).Find(job => commander.Get<Prices>().OfTime(job.Type, job.Tier, (long)jobs.TimeLeft(job).TotalSeconds) is { Amount: 0 }) is not { } done)
            return false;
        jobs.Finish(commander.Player, done);
        return true;
    }
}
