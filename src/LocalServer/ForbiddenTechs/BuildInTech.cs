using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.ForbiddenTechs;

[Route("POST /game/{instance}/forbidden_tech/slot")]
internal sealed class BuildInTech(World world, SlotBook slots, GamePush push, TechSlots techs) : TechSlotHandler(world, slots, push)
{
    protected override void Change(Call call, Player player) => techs.BuildIn(player, call.Value<long>("ship_id"), call.Value<long>("forbidden_tech_id"), call.Value<long>("slot_id"));
}
