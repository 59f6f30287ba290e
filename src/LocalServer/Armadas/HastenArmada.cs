using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Armadas;

[Route("POST /game/{instance}/armadas/attack/speed_up")]
internal sealed class HastenArmada(World world, ArmadaDesk armadas) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => armadas.Hasten(player, call.Value<long>("armada_attack_id"));
}
