/*
 * Answers with the server's time on the first line, then one line per player with id and name,
 * followed by "game" or "platform" for each push channel that hears him.
 */
using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class Status(ServerClock clock, AccountBook accounts, GamePush game, PlatformPush platform) : Command
{
    public override string Usage => "status - the time and the players";

    public override string Run(ReadOnlySpan<string> words) => string.Join('\n', accounts.People()
        .Select(player => $"{player.Id} {player.Name}{(game.Hears(player.Id) ? " game" : "")}{(platform.Hears(player.Id) ? " platform" : "")}")
        .Prepend(WireTime.Write(clock.Now)));
}
