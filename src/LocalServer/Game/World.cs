using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>What every game handler needs: the clock, who is asking, and all that a player owns.</summary>
internal sealed class World(Components components, Sessions sessions, ServerClock clock)
{
    private readonly List<IPlayerState> _states = components.All<IPlayerState>();

    public ServerClock Clock => clock;

    /// <summary>The player whose session came with the request, on the instance that the path names.</summary>
    public Player Player(Call call)
    {
        var player = sessions.Player(call.Session);
        return call.Path["instance"] == player.Instance.ToString("000", CultureInfo.InvariantCulture) ? player : throw Refusal.NotSignedIn();
    }

    public void AddStateOf(Player player, GameReply reply) => _states.ForEach(state => state.AddTo(reply, player));
}
