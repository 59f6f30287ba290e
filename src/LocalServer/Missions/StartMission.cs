/*
 * Hands the mission and the fleet named in the call to MissionDesk.Accept for this player, and
 * adds nothing to the reply itself.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/start_mission")]
internal sealed class StartMission(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Accept(player, call.Value<long>("mission_id"), call.Value<long>("fleet_id"));
}
