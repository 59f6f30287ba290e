using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/promote_alliance_member")]
internal sealed class PromoteMember(World world, Membership members, AllianceBook book) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var other = call.Value<string>("user_id");
        var rank = members.Promote(player, other, call.Value<long>("user_current_rank"));
        reply.Json["rank_change"] = new JsonObject { ["alliance_id"] = book.MemberAt(player.Id)!.Alliance, ["new_rank_id"] = rank, ["member_user_id"] = other };
    }
}
