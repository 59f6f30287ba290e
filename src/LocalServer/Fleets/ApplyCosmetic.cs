using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/cosmetics/apply_cosmetic")]
internal sealed class ApplyCosmetic(World world, PaintShop paintShop) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => paintShop.Apply(player, call.Value<long>("cosmetic_id"), call.Value<long>("target_id"));
}
