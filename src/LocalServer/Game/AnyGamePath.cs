using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>
/// Paths that nobody wrote a handler for yet. The client takes a plain 404 for a broken network and offers nothing but a new start.
/// </summary>
[Route("* /game/{instance}/{path...}")]
internal sealed class AnyGamePath(World world, ServerLog log) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => log.Note($"nobody answers {call.Path["path"]} yet");
}
