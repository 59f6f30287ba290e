using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Officers;

[Route("POST /game/{instance}/officer/level_up_officer")]
internal sealed class LevelUpOfficer(World world, Training training) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => training.LevelUp(player, call.Value<long>("officer_id"));
}
