using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/complete_objective")]
internal sealed class CompleteObjective(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Finish(player, call.Value<long>("mission_id"), call.Value<int>("completion_option"));
}
