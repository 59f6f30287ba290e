/*
 * Sends officers out through TaskBoard.Start and answers with the task under way. The officer_ids
 * go by place, the leader first, and a refusal comes as an exception.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.AwayTeams;

[Route("POST /game/{instance}/away_assignment_service/start")]
internal sealed class StartTask(World world, TaskBoard board) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.AddOwn(EntityGroup.Types.Type.AwayAssignmentsInstance, board.Start(player, call.Value<long>("id"), call.Value<long[]>("officer_ids")));
}
