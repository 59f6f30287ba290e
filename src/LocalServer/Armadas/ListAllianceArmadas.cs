using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

[Route("GET /game/{instance}/armadas/attack/for_alliance")]
internal sealed class ListAllianceArmadas(World world, ArmadaDesk armadas) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.ArmadaAttackAllianceAttackingList, armadas.OfAlliance(player));
}
