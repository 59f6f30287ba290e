using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/get_job_help_info")]
internal sealed class GetOpenJobs(World world, HelpDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.AddTo(reply, player);
}
