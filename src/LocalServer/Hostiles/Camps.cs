using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.Hostiles;

/// <summary>
/// The hostiles at the camps of each system. They come into being when somebody first looks there, and only patrol while somebody looks: thousands
/// of them cost nothing.
/// </summary>
internal sealed class Camps(
    Database database, HostileKinds kinds, Giants giants, GuardedCrates crates, Bounties bounties, DeployedFleets fleets, Ships ships, ShipSpecs specs, Roster roster, Bridge bridge,
    Aftermath aftermath, Timetable timetable, ServerClock clock, Random dice)
{
    private const int AtACamp = 3;

    /// <summary>No place of a system has this number: the faction's warships come from there.</summary>
    private const int Harbour = 99;
    private const int MostWarships = 10;

    /// <summary>What the owners of hostiles begin with: so clients know them.</summary>
    private const string OwnerPrefix = "mar_";

    /// <summary>Whether a hostile is the strongest at its camp.</summary>
    public static bool IsStrongest(long id) => id % 10 == AtACamp - 1;

    /// <summary>The lowest level of the hostiles at a camp of this level.</summary>
    public static int WeakestOf(int level) => Math.Max(1, level - 1);

    /// <summary>The highest one.</summary>
    public static int StrongestOf(int level) => level + 1;

    /// <summary>Somebody looks at the system: its camps fill, and whoever rests there sets off.</summary>
    public void Wake(int instance, StarSystem system)
    {
        var there = fleets.In(instance, system.Id).Where(fleet => fleet.Type == DeployedFleetType.Marauder).ToDictionary(fleet => fleet.Id);
        foreach (var (camp, kind) in kinds.In(system))
        {
            var usual = system.LevelAt(camp);
            for (var place = 0; place < AtACamp; place++)
            {
                var id = IdAt(instance, camp.Id, place);
                if (!there.ContainsKey(id) && !IsAway(id))
                {
                    var level = Math.Max(1, usual + place - 1);
                    fleets.Save(Man(instance, system, camp.Id, id, kind.Hull, kind.Id, level, new Spot(camp.X, camp.Y) + Spot.At(place * Math.Tau / AtACamp, 45),
                        new() { [kind.Cargo] = 80 + 50 * level + 4 * level * level }));
                }
            }
        }

        foreach (var (camp, place, kind, position) in giants.In(system))
        {
            var id = IdAt(instance, camp, place);
            if (!there.ContainsKey(id) && !IsAway(id))
            {
                fleets.Save(Man(instance, system, camp, id, kind.Hull, kind.Id, system.Level, position, new() { [kind.Cargo] = 600 + 260 * system.Level + 12 * system.Level * system.Level }));
            }
        }

        foreach (var fleet in fleets.In(instance, system.Id).Where(fleet => fleet.Type == DeployedFleetType.Marauder && fleet.Course == null && !Giants.Is(fleet)))
        {
            timetable.SetUnlessPlanned<HostilePatrols>(fleet.Id, clock.Now.AddSeconds(1 + dice.NextDouble() * 12));
        }
    }

    /// <summary>A warship of the faction that rules the system, not in space yet; null when all that it has there are out.</summary>
    public FleetInSpace? Enlist(int instance, StarSystem system, Warship warship)
    {
        var harbour = system.Id * 100 + Harbour;
        var id = Enumerable.Range(0, MostWarships).Select(place => IdAt(instance, harbour, place)).FirstOrDefault(id => fleets.Find(id) == null);
        return id == 0 ? null : Man(instance, system, harbour, id, warship.Hull, warship.Id, system.Level, default, []);
    }

    /// <summary>What the client shows of them without asking: the short scan of each.</summary>
    public JsonArray Scans(int instance, long system)
    {
        var crews = ships.InSystem(instance, system);
        return new([.. fleets.In(instance, system).Where(fleet => fleet.Type is DeployedFleetType.Marauder or DeployedFleetType.Challenge).Select(fleet => ScanOf(fleet, [.. crews[fleet.Id]]))]);
    }

    public JsonObject ScanOf(FleetInSpace fleet, List<Ship> crew)
    {
        var stats = crew.Select(specs.Of).ToList();
        var scan = new JsonObject
        {
            ["target_type"] = 0,
            ["fleet_type"] = (int)fleet.Type,
            ["target_fleet_id"] = fleet.Id,
            ["target_id"] = fleet.Owner,
            ["offense_rating"] = (int)stats.Sum(ship => ship.Firepower * 4),
            ["defense_rating"] = (int)stats.Sum(ship => (ship.Hull + ship.Shield) / 10),
            ["officer_rating"] = crew.Sum(ship => bridge.Of(ship).Rating),
            ["resources"] = (fleet.Type == DeployedFleetType.Player ? aftermath.LootOf(fleet) : fleet.Cargo).Concat(bounties.Of(fleet)).ToJsonMap(entry => entry.Key, entry => entry.Value),
            ["cargo_space"] = fleet.HoldOf(stats.Sum(ship => ship.Cargo)),
            ["faction_id"] = kinds.FactionOf(fleet.Name),
            ["id_refs"] = new JsonObject { ["loca_id"] = fleet.Name, ["art_id"] = crew.Count > 0 ? specs.ArtOf(crew[0].Hull) : 0 },
            ["bridge_officers"] = roster.Describe(fleet.Id),
            ["participating_in_armada_attack_id"] = 0,
        };
        if (crates.NameOf(fleet) is { } crate)
        {
            scan["chest_id_refs"] = crate;
        }

        if (GuardedCrates.NameOfShared(fleet) is { } shared)
        {
            scan["chest_mta_id_refs"] = shared;
        }

        return scan;
    }

    private static long IdAt(int instance, long camp, int place) => ((instance * 1_000_000L) + camp) * 10 + place;

    // Whether it was destroyed and isn't back yet.
    private bool IsAway(long id) => timetable.IsPlanned<HostileReturns>(id);

    private FleetInSpace Man(int instance, StarSystem system, long camp, long id, long hull, long name, int level, Spot position, Dictionary<long, long> cargo)
    {
        var owner = string.Create(CultureInfo.InvariantCulture, $"{OwnerPrefix}{camp}_{level}");
        database.Run($"delete from ship where fleet = {id}");
        ships.Add(owner, id, hull, 1, level);
        return new FleetInSpace
        {
            Id = id, Owner = owner, Instance = instance, Type = DeployedFleetType.Marauder, Name = name, System = system.Id, Position = position, State = DeployedFleetState.Idle, Cargo = cargo,
            Heading = Spot.At(dice.NextDouble() * Math.Tau, 1),
        };
    }
}
