using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

[Route("POST /game/{instance}/armadas/attack/create")]
internal sealed class CallArmada(World world, ArmadaDesk armadas, ArmadaBook book) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        if (call.Value<int>("target_type") != (int)ArmadaTargetType.Fleet)
        {
            throw ArmadaRefused.NotNow();
        }

        var armada = armadas.Call(player, call.Value<long>("target_fleet_id"), call.Value<bool>("force_create"));
        reply.Add(EntityGroup.Types.Type.ArmadaAttack, new ArmadaAttackResponse { ArmadaAttack = book.Describe(armada) });
    }
}
