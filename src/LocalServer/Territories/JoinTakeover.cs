using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/join_takeover")]
internal sealed class JoinTakeover(World world, TerritoryMap map, Takeovers takeovers) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        takeovers.Join(player, territory);
}
