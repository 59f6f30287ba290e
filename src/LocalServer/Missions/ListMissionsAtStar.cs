using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/get_available_missions")]
internal sealed class ListMissionsAtStar(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.MissionSpecs, MissionDesk.SpecsOf(desk.OfferedAt(player, call.Value<long>("system_id"))));
}
