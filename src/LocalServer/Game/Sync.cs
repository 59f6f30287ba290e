using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Brings the player's state, and does nothing else.</summary>
[Route("POST /game/{instance}/sync")]
internal sealed class Sync(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
    }
}
