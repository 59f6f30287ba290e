using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Inventory;

/// <summary>Ends a boost before its time: what is left of it is lost. Or lets a patron go.</summary>
[Route("POST /game/{instance}/slots/clear_slot")]
internal sealed class ClearPlace(World world, Boosts boosts, BoostPlaces places, AllianceBoosts forAlliances, PatronSeats seats, GamePush push) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var id = call.Value<long>("slot_id");
        if (!seats.TryClear(player, id) && !forAlliances.TryClear(player, id))
        {
            boosts.End(player, places.Of(player).FirstOrDefault(place => place.Id == id) ?? throw HomeRefused.Unknown());
        }

        push.AskToSync(player.Id);
    }
}
