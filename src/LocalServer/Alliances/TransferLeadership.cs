using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/transfer_alliance_leadership")]
internal sealed class TransferLeadership(World world, Membership members) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        members.HandOver(player, call.Value<string>("user_id"));
}
