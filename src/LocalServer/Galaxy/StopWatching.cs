/*
 * Passes the player, the session of the call and its system_id to the push service, which ends the
 * watching; the reply is left untouched.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Galaxy;

[Route("POST /game/{instance}/game_world/system/unsubscribe")]
internal sealed class StopWatching(World world, GamePush push) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => push.StopWatching(player, call.Session, call.Value<long>("system_id"));
}
