using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

/// <summary>Makes a player to order, to look at what a new one doesn't have yet.</summary>
internal sealed class Give(OneByOne oneByOne, AccountBook accounts, GamePush push) : Command
{
    private readonly List<Gift> _gifts = oneByOne.Make<Gift>();

    public override string Usage => $"give all|{string.Join('|', _gifts.Select(gift => gift.Usage).Order())} [to NAME] - to every player, or to one";

    public override string Run(ReadOnlySpan<string> words)
    {
        var players = accounts.People();
        if (words.LastIndexOf("to") is > 0 and var to)
        {
            var name = string.Join(' ', words[(to + 1)..]!);
            players = players.FindAll(player => player.Name == name || player.Id == name);
            if (players.Count == 0)
            {
                throw new CommandRefused($"Nobody is called {name}.");
            }

            words = words[..to];
        }

        var wanted = words[0];
        var gifts = _gifts.FindAll(gift => wanted == "all" || gift.Usage.Split(' ')[0] == wanted);
        if (gifts.Count == 0)
        {
            throw new FormatException();
        }

        if (players.Count == 0)
        {
            throw new CommandRefused("Nobody plays here yet.");
        }

        foreach (var player in players)
        {
            foreach (var gift in gifts)
            {
                if (wanted == "all")
                {
                    gift.HandAll(player);
                }
                else
                {
                    gift.Hand(player, words[1..]);
                }
            }

            push.AskToSync(player.Id);
        }

        return $"{wanted} given to {string.Join(", ", players.Select(player => player.Name))}";
    }
}
