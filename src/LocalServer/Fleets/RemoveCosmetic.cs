using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/cosmetics/remove_cosmetic")]
internal sealed class RemoveCosmetic(World world, PaintShop paintShop) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => paintShop.Remove(player, call.Value<int>("cosmetic_slot"), call.Value<long>("target_id"));
}
