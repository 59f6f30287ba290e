using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Armadas;

[Route("POST /game/{instance}/armadas/attack/unset_guaranteed_slot")]
internal sealed class GivePlaceUp(World world, ArmadaDesk armadas) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => armadas.KeepPlace(player, call.Value<long>("armada_attack_id"), call.Value<long>("fleet_id"), isCertain: false);
}
