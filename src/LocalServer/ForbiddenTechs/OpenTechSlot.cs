using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.ForbiddenTechs;

[Route("POST /game/{instance}/fleet/add_forbidden_tech_slot")]
internal sealed class OpenTechSlot(World world, SlotBook slots, GamePush push, TechSlots techs) : TechSlotHandler(world, slots, push)
{
    protected override void Change(Call call, Player player) => techs.Open(player, call.Value<long>("ship_id"));
}
