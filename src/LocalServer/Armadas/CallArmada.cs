using System.Globalization;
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
        var kind = (ArmadaTargetType)call.Value<int>("target_type");
        var armada = armadas.Call(player, kind, kind switch
        {
            ArmadaTargetType.Fleet => call.Value<long>("target_fleet_id").ToString(CultureInfo.InvariantCulture),
            ArmadaTargetType.Station => call.Text("target_user_id"),
            ArmadaTargetType.AllianceStation => call.Read(_ => (long)call.JsonBody["target_entity_ref"]!["entity_id"]!).ToString(CultureInfo.InvariantCulture),
            _ => throw ArmadaRefused.NotNow(),
        }, call.Value<bool>("force_create"));
        reply.Add(EntityGroup.Types.Type.ArmadaAttack, new ArmadaAttackResponse { ArmadaAttack = book.Describe(armada) });
    }
}
