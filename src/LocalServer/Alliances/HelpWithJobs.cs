using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/help_with_user_jobs")]
internal sealed class HelpWithJobs(World world, HelpDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        desk.Help(player, call.Value<string[]>("job_ids"));
        desk.AddTo(reply, player);
    }
}
