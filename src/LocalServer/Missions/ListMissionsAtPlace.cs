using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/get_node_missions")]
internal sealed class ListMissionsAtPlace(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(
        EntityGroup.Types.Type.NodeMissions, new NodeMissionsResponse { MissionSpecs = { desk.OfferedAt(player, call.Value<long>("node_id")).Select(static plan => plan.Spec) } });
}
