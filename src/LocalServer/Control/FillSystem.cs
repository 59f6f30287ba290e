using System;
using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Control;

internal sealed class FillSystem(StarMap map, DeployedFleets fleets, Ships ships, Timetable timetable, ServerClock clock, Database database, GamePush push) : Command
{
    // Above the ids of players' fleets and of hostiles.
    private const long FirstId = 1_000_000_000;
    private const int MostInASystem = 100_000;
    private const int Hulls = 8;

    public override string Usage => "fleets SYSTEM NUMBER [SECONDS] [RADIUS] - that many strangers fly about around a star, each with a new course every SECONDS; 0 sends them away";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        var number = int.Parse(words[1], CultureInfo.InvariantCulture);
        var pause = words.Length > 2 ? int.Parse(words[2], CultureInfo.InvariantCulture) : 10;
        var radius = words.Length > 3 ? int.Parse(words[3], CultureInfo.InvariantCulture) : 900;
        var first = FirstId + system.Id * MostInASystem;
        database.Run($"delete from deployed_fleet where id between {first} and {first + MostInASystem - 1}");
        database.Run($"delete from ship where fleet between {first} and {first + MostInASystem - 1}");
        for (var i = 0; i < number; i++)
        {
            var fleet = new FleetInSpace
            {
                Id = first + i, Owner = CrowdMoves.OwnerOf(pause, radius, system.Level), Instance = Player.FirstInstance,
                Type = DeployedFleetType.Marauder, Name = 7001 + i % Hulls, System = system.Id, Position = Spot.At(i * 2.4, radius * Math.Sqrt((i + 0.5) / number)),
            };
            ships.Add(fleet.Owner, fleet.Id, 1 + i % Hulls, 1, system.Level);
            fleets.Store(fleet);
            timetable.Set<CrowdMoves>(fleet.Id, clock.Now.AddSeconds((double)pause * i / number));
        }

        // Whoever looks there asks for all of them at once.
        push.PublishSystem(Player.FirstInstance, system.Id, "fetch_dynamic_nodes", () => new JsonObject { ["system_id"] = system.Id });
        return $"{number} fleets at {system.Name}";
    }
}
