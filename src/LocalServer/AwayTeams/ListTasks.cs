/*
 * Answers with the player's tasks from TaskBoard.Look, which does more than read: it may first
 * deal a new round of offers or fill places that were added.
 */
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.AwayTeams;

[Route("GET /game/{instance}/away_assignment_service/list")]
internal sealed class ListTasks(World world, TaskBoard board) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.AddOwn(EntityGroup.Types.Type.AwayAssignmentsList, new AwayAssignmentUserListResponse { Instances = { board.Look(player).Select(static outing => outing.Record) } });
}
