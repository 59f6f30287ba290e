using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.ForbiddenTechs;

[Route("POST /game/{instance}/forbidden_tech/swap")]
internal sealed class SwapTechs(World world, SlotBook slots, GamePush push, TechSlots techs) : TechSlotHandler(world, slots, push)
{
    protected override void Change(Call call, Player player) => techs.Swap(player, call.Value<long>("slot_a_id"), call.Value<long>("slot_b_id"));
}
