using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Profiles;

namespace Orvex.LocalServer.Fleets;

[Route("POST /game/{instance}/user_profile/equip_cosmetic")]
internal sealed class EquipCosmetic(World world, ProfileBook profiles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        profiles.Wear(player, call.Value<long>("item_ref_id"));
        profiles.AddTo(reply, player);
    }
}
