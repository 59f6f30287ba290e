/*
 * Withdraws the player's fleet from a forming defence, or all of them if the call has no fleet_id,
 * which DefenceDesk.Leave takes as null.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.WaveDefense;

[Route("POST /game/{instance}/wave_defense/leave")]
internal sealed class LeaveDefence(World world, DefenceDesk desk) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => desk.Leave(player, call.JsonBody["fleet_id"] == null ? null : call.Value<long>("fleet_id"));
}
