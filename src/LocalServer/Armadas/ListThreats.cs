using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

/// <summary>Lists armadas against the player's station, and against the one that the player's alliance shares.</summary>
[Route("GET /game/{instance}/armadas/attack/incoming_threats")]
internal sealed class ListThreats(World world, ArmadaDesk armadas) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.ArmadaAttackIncomingThreatList, armadas.Threats(player));
}
