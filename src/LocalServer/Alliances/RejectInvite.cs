using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/reject_alliance_invite")]
internal sealed class RejectInvite(World world, Invitations invitations) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => invitations.Forget(player.Id, call.Value<long>("alliance_id"));
}
