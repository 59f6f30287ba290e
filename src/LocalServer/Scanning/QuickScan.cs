using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Scanning;

/// <summary>A short look at several things of one kind. What isn't there, or out of the player's sight, is left out.</summary>
[Route("POST /game/{instance}/scanning/quick_multi_scan")]
internal sealed class QuickScan(
    World world, StarMap map, DeployedFleets fleets, Ships ships, Camps camps, Starbases starbases, DockingPoints dockingPoints, AccountBook accounts, StationGlance glance,
    VisitedSystems visited, MissionDesk missions, ArmadaDesk armadas)
    : GameHandler(world)
{
    private const int MostTargets = 200;
    private const int Fleet = 0;
    private const int Planet = 2;
    private const int System = 3;

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var type = call.Value<int>("target_type");
        var scans = new JsonObject();
        foreach (var target in call.Read(_ => call.Value<JsonArray>("target_ids").Take(MostTargets).Select(target => target?.ToString() ?? "").Distinct().ToList()))
        {
            if (Scan(player, type, target) is { } scan)
            {
                scans[target] = new JsonObject { ["target_type"] = type, ["attributes"] = scan };
            }
        }

        reply.Json["quick_scan_results"] = scans;
    }

    private JsonObject? Scan(Player player, int type, string target)
    {
        var id = long.TryParse(target, CultureInfo.InvariantCulture, out var number) ? number : 0;
        return type switch
        {
            Fleet => fleets.Find(id) is { } fleet && fleet.Instance == player.Instance && !fleets.IsHiddenFrom(player, fleet)
                && (visited.CanLookInto(player, map.Find(fleet.System)!) || armadas.Shows(player, id)) ? camps.ScanOf(fleet, ships.In(id)) : null,
            StationGlance.TargetType => accounts.Find(target) is { } owner && owner.Instance == player.Instance ? glance.Of(owner) : null,
            Planet => map.FindBody(id) is { Body: { } body, System: { } system } && visited.CanLookInto(player, system) ? PlanetOf(player, system, body) : null,
            System => map.Find(id) is { } system ? new JsonObject
            {
                ["num_planets"] = system.Bodies.Count(body => body.Kind is "Planet" or Body.PlayerContainer),
                ["num_fleets"] = FleetsIn(player, id).Count(),
                ["targeted_by_armada_attack_ids"] = new JsonArray(),
                ["target_type"] = type,
            }
            : null,
            _ => throw Refusal.Malformed("Nothing of this kind can be scanned."),
        };
    }

    private IEnumerable<FleetInSpace> FleetsIn(Player player, long system) => fleets.In(player.Instance, system).Where(fleet => !fleets.IsHiddenFrom(player, fleet));

    private JsonObject PlanetOf(Player player, StarSystem system, Body body)
    {
        var places = starbases.Residents(player.Instance, body);
        var slots = dockingPoints.At(player.Instance, system, body).Select(point => JsonValue.Create(point.Id));
        var offers = missions.OfferedAt(player, body.Id).Select(static mission => JsonValue.Create(mission.Id)).ToList();
        return new JsonObject
        {
            ["num_starbases"] = places.Count(resident => resident != Starbases.EmptyPlace),
            ["num_free_starbase_slots"] = places.Count(resident => resident == Starbases.EmptyPlace),
            ["mineable"] = body.IsMine,
            ["mining_slot_ids"] = new JsonArray([.. slots]),
            ["missions_available"] = offers.Count > 0,
            ["mission_ids"] = new JsonArray([.. offers]),
            ["player_level_min"] = 1,
            ["player_level_max"] = 0,
            ["num_fleets"] = FleetsIn(player, system.Id).Count(fleet => (fleet.Position - new Spot(body.X, body.Y)).Length < 200),
            ["targeted_by_armada_attack_ids"] = new JsonArray(),
            ["target_type"] = Planet,
        };
    }
}
