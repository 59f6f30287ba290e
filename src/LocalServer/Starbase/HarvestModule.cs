using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

[Route("POST /game/{instance}/starbase/harvest")]
internal sealed class HarvestModule(World world, Producers producers) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var harvest = producers.Harvest(player, call.Value<long>("module_id"));
        reply.Json["resources_delta"] = new[] { harvest }.ToJsonMap(static part => part.Resource, static part => JsonValue.Create(part.Amount));
    }
}
