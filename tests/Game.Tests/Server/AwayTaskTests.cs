/*
 * Looks up two texts for each task in the task book, task_<id>_done and task_<id>_failed, and
 * fails with the list of the keys that away_teams lacks.
 */
using System.Linq;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Texts;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class AwayTaskTests : GameBench
{
    [Fact]
    public void ATeamThatIsBackHasSomethingToTellHoweverItWent()
    {
        var told = Host.Get<TextBook>().Categories["away_teams"].Entries.Select(static text => text.Key).ToHashSet();
        Assert.Equal([], Host.Get<TaskBook>().All.SelectMany(static task => new[] { $"task_{task.Id}_done", $"task_{task.Id}_failed" }).Where(key => !told.Contains(key)));
    }
}
