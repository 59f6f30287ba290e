using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/create_alliance")]
internal sealed class CreateAlliance(World world, Membership members, AllianceViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        views.AddTo(reply, members.Found(player, Charter.Read(call)), player, forMember: true);
}
