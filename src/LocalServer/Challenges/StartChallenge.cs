using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Challenges;

[Route("POST /game/{instance}/challenge/start_challenge")]
internal sealed class StartChallenge(World world, Ladders ladders) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => ladders.Start(player, call.Value<long>("slot_id"));
}
