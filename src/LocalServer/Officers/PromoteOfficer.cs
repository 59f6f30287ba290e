using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Officers;

[Route("POST /game/{instance}/officer/evolve_officer")]
internal sealed class PromoteOfficer(World world, Training training) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => training.Promote(player, call.Value<long>("officer_id"));
}
