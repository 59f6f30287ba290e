/*
 * Answers with what DefenceBook.StarsFor gives for the calling player, so unlike the static data
 * of TellPlans it is asked for anew with each call.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.WaveDefense;

[Route("POST /game/{instance}/wave_defense/sync")]
internal sealed class ListStars(World world, DefenceBook book) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.WaveDefenseSyncData, book.StarsFor(player));
}
