using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Starbase;

[Route("POST /game/{instance}/starbase/harvest")]
internal sealed class HarvestModule(World world, Producers producers, AllianceProducers common) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var module = call.Value<long>("module_id");
        var harvest = AllianceStations.IsMeant(call, "harvest_entity_ref") ? common.Harvest(player, module) : producers.Harvest(player, module);
        reply.Json["resources_delta"] = new[] { harvest }.ToJsonMap(static part => part.Resource, static part => JsonValue.Create(part.Amount));
    }
}
