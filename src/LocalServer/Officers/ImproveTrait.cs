using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Officers;

[Route("POST /game/{instance}/traits_service/upgrade_officer_trait")]
internal sealed class ImproveTrait(World world, Traits traits) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => traits.Improve(player, call.Value<long>("officer_id"));
}
