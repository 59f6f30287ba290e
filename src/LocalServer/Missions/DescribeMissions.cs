using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Missions;

/// <summary>Describes missions that the client has heard of, such as one that locks a lane.</summary>
[Route("POST /game/{instance}/missions/get_mission_specs")]
internal sealed class DescribeMissions(World world, MissionBook book) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.MissionSpecs, MissionDesk.SpecsOf(call.Value<long[]>("mission_ids").Distinct().Select(book.Find).OfType<MissionPlan>()));
}
