/*
 * Passes the project and level of the request to Laboratory, which charges hard currency for both
 * resources and time and starts no job.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Research;

[Route("POST /game/{instance}/research/instant_research_project")]
internal sealed class ResearchAtOnce(World world, Laboratory laboratory) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        laboratory.Start(player, call.Value<long>("research_id"), call.Value<int>("level"), atOnce: true);
}
