using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/complete_mission")]
internal sealed class CompleteMission(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Pay(player, call.Value<long>("mission_id"));
}
