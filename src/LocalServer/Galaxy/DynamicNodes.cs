using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Galaxy;

/// <summary>What moves or changes in a system: who lives there, flies there and mines there.</summary>
[Route("POST /game/{instance}/game_world/system/dynamic_nodes")]
internal sealed class DynamicNodes(World world, StarMap map, Starbases starbases, DeployedFleets fleets, DockingPoints dockingPoints, Camps camps, VisitedSystems visited, ArmadaDesk armadas,
    AllianceStations stations, GamePush push)
    : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var system = map.Find(call.Value<long>("system_id")) ?? throw Refusal.Malformed("There is no such system.");
        if (!visited.CanLookInto(player, system))
        {
            throw VisitedSystems.OutOfSight();
        }

        // From now on this device hears what happens here.
        push.Watch(player, call.Session, system.Id);
        camps.Wake(player.Instance, system);

        // The client holds back pushes about fleets until it has seen this list, empty or not.
        reply.Json["deployed_fleets"] = fleets.Others(player, system.Id);
        reply.Json["marauder_quick_scan_data"] = camps.Scans(player.Instance, system.Id);
        reply.Json["docking_points"] = dockingPoints.In(player.Instance, system);
        reply.Add(EntityGroup.Types.Type.ArmadaAttackSystemList, armadas.In(player.Instance, system.Id));
        reply.Json["alliance_container"] = stations.In(player.Instance, system);
        reply.Json["player_container"] = starbases.Residents(player.Instance, system);
    }
}
