using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Control;

internal sealed class MoveCommand(Moves moves, AccountBook accounts) : Command
{
    public override string Usage => "move [fail|SECONDS] - who lives on which server; lets the next way to another one fail, or all of them last so long";

    public override string Run(ReadOnlySpan<string> words)
    {
        if (words.IsEmpty)
        {
            return string.Join('\n', accounts.People()
                .Select(static player => string.Create(CultureInfo.InvariantCulture, $"{player.Name}: {player.Instance}{(player.IsAway ? $", at home on {player.Home}" : "")}")));
        }

        if (words[0] == "fail")
        {
            moves.NextFails = true;
        }
        else
        {
            moves.Length = TimeSpan.FromSeconds(double.Parse(words[0], CultureInfo.InvariantCulture));
        }

        return words[0];
    }
}
