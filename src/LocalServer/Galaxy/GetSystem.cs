using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Galaxy;

[Route("POST /game/{instance}/game_world/system")]
internal sealed class GetSystem(World world, StarMap map, Looks looks, VisitedSystems visited, MissionDesk missions, TerritoryMap territories) : GameHandler(world)
{
    private const int StarNode = 0;
    private const int ObjectNode = 1;

    protected override void Handle(Call call, Player player, GameReply reply)
    {
        var system = map.Find(call.Value<long>("system_id")) ?? throw Refusal.Malformed("There is no such system.");
        if (!visited.Knows(player, system))
        {
            throw VisitedSystems.OutOfSight();
        }

        var offering = missions.OfferedAt(player, system.Id).SelectMany(static mission => mission.Places).ToHashSet();
        reply.Json["system"] = new JsonObject
        {
            ["tree_node"] = new JsonObject
            {
                ["id"] = system.Id,
                ["type"] = StarNode,
                ["coords"] = new JsonObject { ["x"] = 0, ["y"] = 0 },
                ["attributes"] = Attributes(looks.Of(Looks.Star, system.Star, "u_", system.Id)
                    .Concat(looks.Of(Looks.Sky, system.Sky, "b_", system.Id))
                    .Append(("trans_id", Text(system.Id)))),
            },
            ["system_configuration"] = new JsonObject
            {
                ["level"] = system.Level,
                ["faction"] = system.Faction,
                ["faction_influence"] = system.Influence,
                ["player_positioning"] = system.Bodies.Any(body => body.Kind == Body.PlayerContainer),
                ["priority"] = system.Priority,
            },
            ["static_children"] = new JsonObject(system.Bodies
                .GroupBy(body => body.Kind)
                .Select(kind => KeyValuePair.Create(kind.Key, (JsonNode?)kind.ToJsonMap(body => body.Id, body => Node(system, body, offering.Contains(body.Id)))))),
        };
    }

    private static JsonObject Attributes(IEnumerable<(string Name, string Value)> attributes) =>
        new(attributes.Select(attribute => KeyValuePair.Create(attribute.Name, (JsonNode?)attribute.Value)));

    private JsonObject Node(StarSystem system, Body body, bool offersMissions)
    {
        var attributes = Attributes(body.Look == null ? [] : looks.Of(Looks.Body, body.Look, "u_", body.Id));
        attributes["type"] = body.Kind;
        if (body.Name != null)
        {
            attributes["trans_id"] = Text(body.Id);
        }

        foreach (var (name, value) in body.Attributes)
        {
            attributes[name] = value;
        }

        if (body.IsMine)
        {
            attributes["mineable"] = "true";
        }

        if (territories.Of(system.Id)?.Embassy == body.Id)
        {
            attributes["territory_hub"] = "true";
        }

        if (offersMissions)
        {
            attributes["missions_available"] = "true";
        }

        return new JsonObject
        {
            ["tree_node"] = new JsonObject
            {
                ["id"] = body.Id,
                ["parent"] = system.Id,
                ["type"] = ObjectNode,
                ["coords"] = new JsonObject { ["x"] = body.X, ["y"] = body.Y },
                ["attributes"] = attributes,
            },
        };
    }

    private static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
