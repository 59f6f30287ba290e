using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Inventory;

[Route("POST /game/{instance}/inventory/open_chests")]
internal sealed class OpenChests(World world, Chests chests) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply) => Open(chests, player, call.Value<long[]>("chest_ref_ids"), reply);

    /// <summary>Opens chests and tells what was in each. One that is named twice is opened once.</summary>
    public static void Open(Chests chests, Player player, long[] wanted, GameReply reply)
    {
        var opened = chests.Open(player, wanted);
        reply.Json["opened_chests"] = wanted.Distinct().ToJsonMap(id => id, id => new JsonArray([.. opened.GetValueOrDefault(id, []).Select(found => new JsonObject
        {
            ["type"] = (int)found.Type,
            ["count"] = found.Amount,
            ["params"] = new JsonObject { ["ref_id"] = found.Id, ["amount"] = found.Amount },
        })]));
    }
}
