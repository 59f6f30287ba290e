using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Control;

internal sealed class Foretell(AccountBook accounts, TaskBoard board) : Command
{
    public override string Usage => "foretell fail|success|triumph - how the away teams that are out now will have fared";

    public override string Run(ReadOnlySpan<string> words)
    {
        var outcome = words[0] switch
        {
            "fail" => AwayAssignmentOutcome.Fail,
            "success" => AwayAssignmentOutcome.Success,
            "triumph" => AwayAssignmentOutcome.CriticalSuccess,
            _ => throw new FormatException(),
        };
        var players = accounts.People();
        players.ForEach(player => board.Foretell(player, outcome));
        return string.Join(", ", players.Select(static player => player.Name));
    }
}
