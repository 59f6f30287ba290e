using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Lets the neighbours move in. Each is a player like any other, and obeys the same rules.</summary>
internal sealed class Neighbourhood(
    NeighbourList list, AccountBook accounts, Cast cast, Wardrobe wardrobe, ProfileBook profiles, Starbases starbases, Ships ships, Roster roster, TechShelf techs,
    FirstAlliances alliances, TakeoversGoOn territories, NeighboursGrow growth, Timetable timetable, ServerClock clock, Random dice)
{
    private const int FirstDrydock = 17;

    private static readonly TimeSpan s_firstFlights = TimeSpan.FromMinutes(3);

    /// <summary>Makes those who aren't there yet, on the first server and wherever somebody has been.</summary>
    public void MoveIn()
    {
        accounts.All().Select(static player => player.Instance).Prepend(Player.FirstInstance).Distinct().ToList().ForEach(MoveIn);
        growth.Begin();
    }

    /// <summary>
    /// The first player comes to a server: now it has always had its people. A server that nobody has seen costs nothing.
    /// </summary>
    public void Wake(int world)
    {
        if (!list.From(world).Any())
        {
            MoveIn(world);
        }
    }

    private void MoveIn(int world)
    {
        var wasAsleep = !list.From(world).Any();
        var known = accounts.All().Where(player => player.IsPlayedByServer).ToDictionary(player => player.Master);
        foreach (var (element, neighbour) in list.All.Where(row => row.Neighbour.World == world))
        {
            if (neighbour.Tech != 0 && !techs.Specs.ContainsKey(neighbour.Tech))
            {
                list.File.Fault(element, $"{neighbour.Name} has an unknown tech.");
            }
            else if (neighbour.Face != 0 && !profiles.Knows(neighbour.Face))
            {
                list.File.Fault(element, $"{neighbour.Name} has an unknown face.");
            }
            else if (!neighbour.Hulls.All(ships.Knows) || (!known.ContainsKey(neighbour.Master) && !starbases.HasRoomIn(neighbour.World, neighbour.Home)))
            {
                list.File.Fault(element, $"{neighbour.Name} has an unknown hull, or no place to live at {neighbour.Home}.");
            }
            else
            {
                var player = known.GetValueOrDefault(neighbour.Master) ?? Settle(neighbour);
                if (player.Name == neighbour.Once && accounts.FindByName(world, neighbour.Name) == null)
                {
                    accounts.Rename(player, neighbour.Name);
                }

                Hire(player, neighbour);
                Equip(player, neighbour.Tech);
            }
        }

        list.File.Check();
        list.Refresh();
        foreach (var fleet in accounts.All().Where(player => player.IsPlayedByServer && player.Instance == world).SelectMany(ships.FleetsOf))
        {
            timetable.SetUnlessPlanned<NeighbourDecides>(fleet, clock.Now + s_firstFlights * dice.NextDouble());
        }

        // On the first server they begin with the game.
        if (wasAsleep && world != Player.FirstInstance)
        {
            territories.BeginOn(world);
        }
    }

    private Player Settle(Neighbour neighbour)
    {
        var player = accounts.NewPlayer(neighbour.Master, neighbour.World, neighbour.Name, neighbour.Speaks);
        starbases.Move(player, neighbour.Home);
        ships.Replace(player, neighbour.Hulls.Select((hull, index) => (hull, FirstDrydock + index)));
        growth.Begin(player, neighbour);
        if (neighbour.Alliance != "")
        {
            alliances.TakeIn(player, neighbour.Alliance, neighbour.Leads);
        }

        if (neighbour.Face != 0)
        {
            profiles.Wear(player, neighbour.Face);
        }
        else if (cast.All.FirstOrDefault(person => person.Name == player.Name) is { } person && profiles.Knows(person.Id))
        {
            wardrobe.Give(player, person.Id);
            profiles.Wear(player, person.Id);
        }

        return player;
    }

    /// <summary>Sends for them, unless they have come already.</summary>
    private void Hire(Player player, Neighbour neighbour)
    {
        foreach (var (fleet, crew) in ships.FleetsOf(player).Zip(neighbour.Crews).Where(pair => roster.Find(player, pair.Second[0]) == null))
        {
            foreach (var officer in crew)
            {
                roster.Recruit(player, officer);
                roster.Store(player, roster.Find(player, officer)! with { Level = Math.Min(neighbour.Level, roster.Specs[officer].Ranks[0].MaxLevel) });
            }

            roster.Seat(player, fleet, [.. crew]);
        }
    }

    private void Equip(Player player, long tech)
    {
        if (tech != 0 && techs.Find(player.Id, tech) == null)
        {
            techs.GiveShards(player, tech, techs.Specs[tech].ShardsToUnlock);
            ships.Store(ships.In(ships.FleetsOf(player)[0])[0] with { Tech = tech });
        }
    }
}
