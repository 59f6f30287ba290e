using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/fleet/instant_repair_fleet")]
internal sealed class RepairFleetAtOnce(World world, Repairs repairs, Ships ships) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        repairs.Mend(player, call.Value<long>("fleet_id"), atOnce: true);
        ships.AddTo(reply, player);
    }
}
