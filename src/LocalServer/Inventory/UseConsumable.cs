using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.Inventory;

/// <summary>Starts a boost or uses another consumable. The reply shows its place filled: by that the client tells its player that the boost is at work.</summary>
[Route("POST /game/{instance}/consumables/activate_consumable")]
internal sealed class UseConsumable(World world, Boosts boosts, SlotBook slots) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        boosts.Use(player, call.Value<long>("consumable_id"), call.JsonBody.ContainsKey("slot_id") ? call.Value<long>("slot_id") : 0);
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.Consumable));
    }
}
