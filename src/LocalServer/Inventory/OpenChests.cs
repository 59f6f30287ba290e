using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Notifications;

namespace Orvex.LocalServer.Inventory;

[Route("POST /game/{instance}/inventory/open_chests")]
internal sealed class OpenChests(World world, Chests chests, Notices notices) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => Open(chests, notices, player, call.Value<long[]>("chest_ref_ids"), reply);

    /// <summary>Opens chests and tells what was in each. One that is named twice is opened once.</summary>
    public static void Open(Chests chests, Notices notices, Player player, long[] wanted, GameReply reply)
    {
        var opened = chests.Open(player, wanted);
        if (opened.Count > 0)
        {
            notices.TellUnlessSeen(player.Id, Notices.Gift(opened.Values.Select(static things => things.Select(static thing => thing.ToItem()))));
        }

        reply.Json["opened_chests"] = wanted.Distinct().ToJsonMap(id => id, id => new JsonArray([.. opened.GetValueOrDefault(id, []).Select(found => new JsonObject
        {
            ["type"] = (int)found.Type,
            ["count"] = found.Amount,
            ["params"] = new JsonObject { ["ref_id"] = found.Id, ["amount"] = found.Amount },
        })]));
    }
}
