/*
 * Enters the fleet at the star that the call names through DefenceDesk.Join, and answers with the
 * defence that it returns, in which the newcomer is already entered.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.WaveDefense;

[Route("POST /game/{instance}/wave_defense/join")]
internal sealed class JoinDefence(World world, DefenceBook book, DefenceDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) =>
        reply.Add(EntityGroup.Types.Type.WaveDefenseChallengeData, book.Describe(desk.Join(player, call.Value<long>("system_id"), call.Value<long>("fleet_id"))));
}
