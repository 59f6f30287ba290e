using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Asks for nothing but the state that any request can ask for.</summary>
[Route("POST /game/{instance}/sync")]
internal sealed class Sync(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
    }
}
