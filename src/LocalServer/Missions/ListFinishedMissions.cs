using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/get_completed_missions")]
internal sealed class ListFinishedMissions(World world, MissionLog log) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.AddOwn(
        EntityGroup.Types.Type.CompletedMissions,
        new CompletedMissionsResponse { CompletedMissions = { log.Of(player).Where(static errand => errand.IsPaid).Select(static errand => errand.Mission) } });
}
