using System;
using System.Linq;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Control;

internal sealed class SignOut(AccountBook accounts, Sessions sessions) : Command
{
    public override string Usage => "signout [PLAYER] - ends the sessions of one player, or of all";

    public override string Run(ReadOnlySpan<string> words)
    {
        var wanted = words.IsEmpty ? null : words[0];
        var players = accounts.People().Where(player => wanted == null || player.Id == wanted).ToList();
        players.ForEach(player => sessions.End(player.Id));
        return $"{players.Count} players signed out";
    }
}
