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
    public override string Usage => "mission [ID] [CHOICE] - ends the step of the mission at which each player is, or of all missions under way; a decision falls for the first choice";

    public override string Run(ReadOnlySpan<string> words)
    {
        var mission = words.Length > 0 ? long.Parse(words[0], CultureInfo.InvariantCulture) : 0;
        var choice = words.Length > 1 ? int.Parse(words[1], CultureInfo.InvariantCulture) - 1 : 0;
        var players = accounts.People();
        var wanted = players.SelectMany(player => log.Of(player)
            .Where(errand => errand.State == MissionState.InProgress && (mission == 0 || errand.Mission == mission)).Select(errand => (player, errand))).ToList();
        if (mission != 0 && wanted.Count == 0)
        {
            return $"Nobody is at a step of mission {mission}.";
        }

        foreach (var (_, errand) in wanted)
        {
            var options = book.Find(errand.Mission)?.Step(errand.Step).CompletionOptions.Count ?? throw new FormatException();
            if (choice < 0 || choice >= Math.Max(1, options))
            {
                throw new CommandRefused($"Mission {errand.Mission} has no choice {choice + 1} at step {errand.Step}.");
            }
        }

        wanted.ForEach(one => desk.Skip(one.player, one.errand, choice));
        players.ForEach(player => push.AskToSync(player.Id));
        return string.Join('\n', players.SelectMany(player => log.Of(player).Where(static errand => !errand.IsPaid)
            .Select(errand => $"{player.Name}: mission {errand.Mission} {(errand.State == MissionState.ObjectivesComplete ? "is done" : $"is at step {errand.Step}")}")));
    }
}
