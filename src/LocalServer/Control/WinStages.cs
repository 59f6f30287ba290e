using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Minigames;

namespace Orvex.LocalServer.Control;

/// <summary>Wins stages of the duel, so that nobody has to win seven to see the eighth. The client learns of it at its next start.</summary>
internal sealed class WinStages(AccountBook accounts, StageBook stages) : Command
{
    public override string Usage => "duel won COUNT - each player has won that many stages of the duel and no others";

    public override string Run(ReadOnlySpan<string> words)
    {
        if (words[0] != "won")
        {
            throw new FormatException();
        }

        var won = stages.AllStages().Take(int.Parse(words[1], CultureInfo.InvariantCulture)).ToList();
        foreach (var player in accounts.People())
        {
            stages.Forget(player);
            won.ForEach(stage => stages.Count(player, stage, 2));
        }

        return string.Create(CultureInfo.InvariantCulture, $"{won.Count} stages won.");
    }
}
