using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/abandon_territory")]
internal sealed class AbandonTerritory(World world, TerritoryMap map, Takeovers takeovers, TerritoryServices services) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        takeovers.Abandon(player, territory, () => services.End(player.Instance, territory));
}
