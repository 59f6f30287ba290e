/*
 * Lets Profiles wear the item named by "item_ref_id" first, then adds the profile, so the reply is
 * built after the change.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

[Route("POST /game/{instance}/user_profile/equip_cosmetic")]
internal sealed class EquipCosmetic(World world, Profiles profiles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        profiles.Wear(player, call.Value<long>("item_ref_id"));
        profiles.AddTo(reply, player);
    }
}
