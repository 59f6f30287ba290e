using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Notifications;

namespace Orvex.LocalServer.Inventory;

/// <summary>Chests that others have given, which lie in an inventory of their own.</summary>
[Route("POST /game/{instance}/inventory/open_inventory_chests_by_id")]
internal sealed class OpenPresents(World world, Chests chests, Notices notices) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => OpenChests.Open(chests, notices, player, call.Value<long[]>("chest_ids"), reply);
}
