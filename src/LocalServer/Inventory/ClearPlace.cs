using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Inventory;

/// <summary>Ends a boost before its time. What is left of it is lost.</summary>
[Route("POST /game/{instance}/slots/clear_slot")]
internal sealed class ClearPlace(World world, Boosts boosts, BoostPlaces places, GamePush push) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var id = call.Value<long>("slot_id");
        boosts.End(player, places.Of(player).FirstOrDefault(place => place.Id == id) ?? throw HomeRefused.Unknown());
        push.AskToSync(player.Id);
    }
}
