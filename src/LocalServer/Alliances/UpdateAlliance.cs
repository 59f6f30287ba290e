using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

/// <summary>Changes what an alliance says about itself. It is the player's own, whatever the body names.</summary>
[Route("POST /game/{instance}/alliance/update_alliance")]
internal sealed class UpdateAlliance(World world, Membership members, AllianceViews views) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        views.AddTo(reply, members.Change(player, Charter.Read(call)), player, forMember: true);
}
