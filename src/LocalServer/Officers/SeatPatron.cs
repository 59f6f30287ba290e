using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.Officers;

/// <summary>Seats a patron. The seat, its time and what the patron does come with the answer: the screen that asked is gone before any push arrives.</summary>
[Route("POST /game/{instance}/officer/slot_commander")]
internal sealed class SeatPatron(World world, PatronSeats seats, SlotBook slots, ActiveBuffs buffs) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        seats.Seat(player, call.Value<long>("slot_id"), call.Value<long>("officer_id"));
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.Drevaner));
        buffs.AddTo(reply, player);
    }
}
