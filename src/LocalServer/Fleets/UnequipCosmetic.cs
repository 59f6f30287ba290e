using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/user_profile/unequip_cosmetic")]
internal sealed class UnequipCosmetic(World world, ProfileBook profiles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        profiles.TakeOff(player, call.Value<int>("cosmetic_type"));
        profiles.AddTo(reply, player);
    }
}
