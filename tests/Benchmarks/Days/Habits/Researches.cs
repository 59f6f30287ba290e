/*
 * Ranks the next level of each unfinished project by cost and tries to start them in that order,
 * until the laboratory takes one. A refusal simply leads on to the next project.
 */
using System.Linq;
using Orvex.LocalServer.Research;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>The cheapest level first.</summary>
sealed class Researches : IHabit
{
    public Source Source => Source.Station;

    public bool Do(Commander commander)
    {
        var levels = commander.Get<ResearchLevels>();
        // Levels count from 1 and the list from 0: after level 3 comes level 4, found at index 3.
        // The filter drops finished projects before that index is used.
        return levels.Projects.Select(project => (project.Key, Level: levels.Of(commander.Player, project.Key) + 1, project.Value.Levels))
            .Where(static project => project.Level <= project.Levels.Count)
            .OrderBy(static project => project.Levels[project.Level - 1].Costs.Sum(static cost => cost.Value))
            .Any(project => Start(project.Key, project.Level));

        bool Start(long project, int level)
        {
            if (!commander.Try(() => commander.Get<Laboratory>().Start(commander.Player, project, level, atOnce: false)))
                return false;
            // Just the first level of a project is worth telling.
            if (level == 1)
                commander.Tell($"research {project}");
            return true;
        }
    }
}
