using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/kick_alliance_member")]
internal sealed class KickMember(World world, Membership members) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        members.Kick(player, call.Value<string>("user_id"));
}
