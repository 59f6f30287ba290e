using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

/// <summary>Ends a challenge on a ladder, so that nobody has to fight or wait to see what comes after.</summary>
internal sealed class EndChallenge(AccountBook accounts, Ladders ladders, DeployedFleets fleets, Ships ships, Witnesses witnesses, GamePush push) : Command
{
    public override string Usage => "ladder win|lose - ends the challenge that each player is at";

    public override string Run(ReadOnlySpan<string> words)
    {
        var wins = words[0] == "win" || (words[0] == "lose" ? false : throw new FormatException());
        var ended = accounts.People().SelectMany(player => fleets.Of(Ladders.OwnerFor(player)).Select(ship => (Player: player, Ship: ship))).ToList();
        foreach (var (player, ship) in ended)
        {
            if (wins)
            {
                witnesses.Tell(player.Id, new Feat.Destroyed(ship, ships.In(ship.Id).Max(static part => part.Level)));
                fleets.Remove(ship, DamageSources.EnemyFleet);
                ships.Scrap(ship.Id);
                push.AskToSync(player.Id);
            }
            else
            {
                ladders.RunOut(accounts, Ladders.RungOf(ship));
            }
        }

        return string.Create(CultureInfo.InvariantCulture, $"{ended.Count} ended.");
    }
}
