using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/fleet/repair")]
internal sealed class RepairFleet(World world, Repairs repairs, Ships ships) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        repairs.Mend(player, call.Value<long>("fleet_id"), atOnce: false);
        ships.AddTo(reply, player);
    }
}
