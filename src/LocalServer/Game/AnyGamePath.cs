/*
 * Takes any method and path below a game instance and refuses it by throwing Refusal.Unanswered().
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

[Route("* /game/{instance}/{path...}")]
internal sealed class AnyGamePath(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => throw Refusal.Unanswered();
}
