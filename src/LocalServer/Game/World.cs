using System;
using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.ServerTransfer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Game;

/// <summary>What every game handler needs: the clock, who is asking, and all that a player owns.</summary>
internal sealed class World(Components components, Sessions sessions, ServerClock clock, Database database, GamePush push, OneByOne oneByOne)
{
    private readonly List<IPlayerState> _states = components.All<IPlayerState>();

    public ServerClock Clock => clock;

    /// <summary>The player whose session came with the request, on the instance that the path names.</summary>
    public Player Player(Call call)
    {
        var player = sessions.Player(call.Session);
        return call.Path["instance"] == player.Instance.ToString("000", CultureInfo.InvariantCulture) ? player : throw MoveRefused.HasMoved();
    }

    /// <summary>Does what a player asks for. The player's other devices hear when it has changed something.</summary>
    public void Obey(Player player, string session, Action order)
    {
        long? before = push.HearsElsewhere(player.Id, session) ? database.Changes : null;
        order();
        if (before != null && database.Changes != before)
        {
            push.AskOthersToSync(player.Id, session);
        }
    }

    public void AddStateOf(Player player, GameReply reply)
    {
        // In one row, as some rest on what others have just brought up to date.
        foreach (var state in _states)
        {
            if (state.IsVital)
            {
                state.AddTo(reply, player);
            }
            else
            {
                oneByOne.Tell([state], "a sync", state => state.AddTo(reply, player));
            }
        }
    }
}
