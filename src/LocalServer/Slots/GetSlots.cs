using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Slots;

/// <summary>Lists all slots of the player and the player's alliance, or all of one type.</summary>
[Route("POST /game/{instance}/slots/get_slots")]
internal sealed class GetSlots(World world, SlotBook slots) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        SlotType? wanted = call.JsonBody.ContainsKey("slot_type") ? (SlotType)call.Value<int>("slot_type") : null;
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, wanted));
    }
}
