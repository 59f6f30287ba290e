using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Galaxy;

[Route("GET /game/{instance}/game_world/galaxy_nodes_optimised")]
internal sealed class GalaxyNodes(World world, StaticTables tables) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(tables.Galaxy);
}
