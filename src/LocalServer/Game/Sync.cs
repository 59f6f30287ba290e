using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>All that the player owns.</summary>
[Route("POST /game/{instance}/sync")]
internal sealed class Sync(Components components, Sessions sessions, ServerClock clock) : GameHandler(sessions, clock)
{
    private readonly List<IPlayerState> _states = components.All<IPlayerState>();

    protected override void Handle(Call call, Player player, GameReply reply) => _states.ForEach(state => state.AddTo(reply, player));
}
