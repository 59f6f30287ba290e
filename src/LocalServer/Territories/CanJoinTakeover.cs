using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Territories;

[Route("POST /game/{instance}/territory/can_join_takeover")]
internal sealed class CanJoinTakeover(World world, TerritoryMap map, Takeovers takeovers) : TerritoryHandler(world, map)
{
    protected override void Handle(Call call, Player player, Territory territory, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.TerritoryTakeoverCanJoin, new CanJoinTakeoverResponse { CanJoinTakeover = Describe(territory, takeovers.Check(player, territory)) });

    private static CanJoinTakeoverResponseData Describe(Territory territory, JoinCheck check) => new()
    {
        TerritoryId = territory.Id, AllianceId = check.Alliance, Rank = check.IsAllowed, Adjacent = check.IsNextTo, Emmissary = check.HasRoom, ActiveTakeover = check.IsOn,
        Resources = { check.CanPay.ToDictionary() }, InHomeServer = check.IsHome,
    };
}
