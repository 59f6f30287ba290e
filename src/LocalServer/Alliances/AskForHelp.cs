using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Alliances;

[Route("POST /game/{instance}/alliance/request_job_help")]
internal sealed class AskForHelp(World world, HelpDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        desk.Ask(player, call.Value<string>("job_id"));
        desk.AddTo(reply, player);
    }
}
