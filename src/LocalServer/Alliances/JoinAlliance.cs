using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/join_alliance")]
internal sealed class JoinAlliance(World world, Membership members, AllianceViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        views.AddTo(reply, members.Join(player, call.Value<long>("alliance_id")), player, forMember: true);
}
