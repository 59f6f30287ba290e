/*
 * Begins the player's defence before its countdown is over, which DefenceDesk.Start refuses to
 * anybody but the leader of a forming one.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.WaveDefense;

[Route("POST /game/{instance}/wave_defense/start")]
internal sealed class StartDefence(World world, DefenceDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Start(player);
}
