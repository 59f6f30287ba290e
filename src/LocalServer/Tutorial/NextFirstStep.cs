using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Tutorial;

[Route("POST /game/{instance}/user_profile/move_to_next_ftue_stage")]
internal sealed class NextFirstStep(World world, ProfileBook profiles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        profiles.TakeFirstStep(player);
        profiles.AddTo(reply, player);
    }
}
