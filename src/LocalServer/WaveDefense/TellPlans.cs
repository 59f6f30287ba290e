/*
 * Sends the message that WavePlans built once in its constructor; whoever asks gets the same
 * object, so it must not be changed on the way.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.WaveDefense;

[Route("POST /game/{instance}/wave_defense/static_data")]
internal sealed class TellPlans(World world, WavePlans plans) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => reply.Add(EntityGroup.Types.Type.WaveDefenseStaticData, plans.Described);
}
