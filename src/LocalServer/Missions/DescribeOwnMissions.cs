using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/get_user_mission_specs")]
internal sealed class DescribeOwnMissions(World world, MissionBook book, MissionLog log) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(
        EntityGroup.Types.Type.MissionSpecs, MissionDesk.SpecsOf(log.Of(player).Where(static errand => !errand.IsPaid).Select(errand => book.Find(errand.Mission)).OfType<MissionPlan>()));
}
