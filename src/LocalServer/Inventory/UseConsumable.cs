using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Inventory;

[Route("POST /game/{instance}/consumables/activate_consumable")]
internal sealed class UseConsumable(World world, Boosts boosts) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => boosts.Use(player, call.Value<long>("consumableid"));
}
