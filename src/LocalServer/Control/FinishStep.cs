using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class FinishStep(AccountBook accounts, MissionLog log, MissionBook book, MissionDesk desk, GamePush push) : Command
{
    public override string Usage => "mission [ID] [CHOICE] - ends the step of the mission at which each player is, or of all that he has; where he has to choose, by the first choice";

    public override string Run(ReadOnlySpan<string> words)
    {
        var mission = words.Length > 0 ? long.Parse(words[0], CultureInfo.InvariantCulture) : 0;
        var choice = words.Length > 1 ? int.Parse(words[1], CultureInfo.InvariantCulture) - 1 : 0;
        var players = accounts.People();
        foreach (var player in players)
        {
            foreach (var errand in log.Of(player).Where(errand => errand.State == MissionState.InProgress && (mission == 0 || errand.Mission == mission)))
            {
                var options = book.Find(errand.Mission)?.Step(errand.Step).CompletionOptions.Count ?? throw new FormatException();
                desk.Skip(player, errand, choice >= 0 && choice < Math.Max(1, options) ? choice : throw new FormatException());
            }

            push.AskToSync(player.Id);
        }

        return string.Join('\n', players.SelectMany(player => log.Of(player).Where(static errand => !errand.IsPaid)
            .Select(errand => $"{player.Name}: mission {errand.Mission} {(errand.State == MissionState.ObjectivesComplete ? "is done" : $"is at step {errand.Step}")}")));
    }
}
