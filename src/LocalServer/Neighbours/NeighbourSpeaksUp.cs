using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Somebody of the alliance asks for help with a building, or just says something. Where nobody listens, nobody does.</summary>
internal sealed class NeighbourSpeaksUp(
    AllianceBook book, Comrades comrades, Presence presence, SmallTalk talk, HelpDesk desk, JobBook jobs, StarbaseModules modules, Timetable timetable, ServerClock clock, Random dice) : IDue
{
    private const int Evening = 21;

    private static readonly TimeSpan s_shortest = TimeSpan.FromMinutes(40);
    private static readonly TimeSpan s_longest = TimeSpan.FromHours(6);

    public void FallDue(Subject subject, DateTime due)
    {
        var neighbours = comrades.Of(subject.Id);
        if (neighbours.Count == 0 || book.Of(neighbours[0].Id) is not { } alliance || !book.Members(alliance.Id).Exists(member => presence.IsHere(member.Player)))
        {
            return;
        }

        var speaker = neighbours[dice.Next(neighbours.Count)];
        // While the server makes up for hours, what begins may be done by now.
        if (!desk.Open(alliance.Id).Exists(job => neighbours.Exists(neighbour => neighbour.Id == job.UserId)) && Build(speaker) is { } job && JobBook.EndOf(job) > clock.Now)
        {
            desk.Ask(speaker, job.Uuid);
            talk.TrySay(speaker, alliance, "needs_help");
        }
        else
        {
            talk.TrySay(speaker, alliance, clock.Now.Hour >= Evening ? "late" : "idle");
        }

        timetable.Set<NeighbourSpeaksUp>(subject, clock.Now.AddMinutes(20 + dice.Next(25)));
    }

    /// <summary>The next level of what is lowest in the neighbour's station; null when all is at its best.</summary>
    private Job? Build(Player neighbour)
    {
        // What is ready is collected first.
        jobs.Of(neighbour, JobType.StarbaseConstruction).FindAll(job => jobs.TimeLeft(job) == TimeSpan.Zero).ForEach(job => jobs.Finish(neighbour, job));
        var (module, level) = modules.Of(neighbour).Where(module => module.Level > 0 && module.Level < modules.Specs[module.Id].Levels.Count).OrderBy(module => module.Level).FirstOrDefault();
        if (level == 0 || jobs.Of(neighbour, JobType.StarbaseConstruction).Count > 0)
        {
            return null;
        }

        var next = modules.Specs[module].Levels[level];
        var job = new Job { Type = JobType.StarbaseConstruction, Tier = next.Generation, StarbaseConstructionParams = new StarbaseConstructionParams { ModuleId = module, Level = level + 1 } };
        jobs.Start(neighbour, job, (long)Math.Clamp(next.BuildTimeInSeconds, s_shortest.TotalSeconds, s_longest.TotalSeconds));
        return job;
    }
}
