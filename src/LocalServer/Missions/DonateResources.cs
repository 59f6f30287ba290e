using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Missions;

[Route("POST /game/{instance}/missions/donate_resources")]
internal sealed class DonateResources(World world, MissionDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Donate(player, call.Value<long>("mission_id"), call.Value<Dictionary<long, long>>("resources"));
}
