using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

/// <summary>Armadas against players and their alliances. Today all go against giants.</summary>
[Route("GET /game/{instance}/armadas/attack/incoming_threats")]
internal sealed class ListThreats(World world) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.ArmadaAttackIncomingThreatList, new ArmadaAttackListResponse());
}
