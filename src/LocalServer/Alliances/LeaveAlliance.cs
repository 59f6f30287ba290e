using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/leave_alliance")]
internal sealed class LeaveAlliance(World world, Membership members) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        members.Leave(player);
}
