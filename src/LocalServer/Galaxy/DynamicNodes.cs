using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Galaxy;

/// <summary>What moves or changes in a system: who lives there, and soon who flies there.</summary>
[Route("POST /game/{instance}/game_world/system/dynamic_nodes")]
internal sealed class DynamicNodes(World world, StarMap map, Starbases starbases) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var system = map.Find(call.Value<long>("system_id")) ?? throw Refusal.Malformed("There is no such system.");

        // The client holds back pushes about fleets until it has seen this list, empty or not.
        reply.Json["deployed_fleets"] = new JsonObject();
        reply.Json["player_container"] = starbases.Residents(player.Instance, system);
    }
}
