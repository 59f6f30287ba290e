using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Neighbours;

/// <summary>content/server/neighbours.xml: the players that the server plays itself. Each is a player like any other, and obeys the same rules.</summary>
internal sealed class Neighbourhood(
    LocalServerOptions options, AccountBook accounts, Cast cast, Wardrobe wardrobe, ProfileBook profiles, Starbases starbases, Ships ships, Roster roster, TechShelf techs,
    Timetable timetable, ServerClock clock, Random dice)
{
    private const int FirstDrydock = 17;

    private static readonly TimeSpan s_firstFlights = TimeSpan.FromMinutes(3);

    /// <summary>Makes those who aren't there yet.</summary>
    public void MoveIn()
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "neighbours.xml"));
        var known = accounts.All().Where(player => player.IsPlayedByServer).Select(player => player.Master).ToHashSet();
        foreach (var element in file.Root.Elements("neighbour"))
        {
            file.Allow(element, "name", "level", "home", "hulls", "crews", "tech");
            var name = file.Text(element, "name");
            var (level, home) = (file.Read<int>(element, "level"), file.Read<long>(element, "home"));
            var hulls = file.Text(element, "hulls").Split(' ').Select(hull => long.TryParse(hull, CultureInfo.InvariantCulture, out var id) ? id : 0).ToList();
            if (file.Read<long>(element, "tech", 0) is not 0 and var tech && !techs.Specs.ContainsKey(tech))
            {
                file.Fault(element, $"{name} has an unknown tech.");
            }
            else if (!hulls.TrueForAll(ships.Knows) || !starbases.HasRoomIn(Player.FirstInstance, home))
            {
                file.Fault(element, $"{name} has an unknown hull, or no place to live at {home}.");
            }
            else if (!known.Contains(Player.ServerMaster + name))
            {
                var player = accounts.NewPlayer(Player.ServerMaster + name, Player.FirstInstance, name, "en");
                profiles.SetLevel(player, level);
                starbases.Move(player, home);
                ships.Replace(player, hulls.Select((hull, index) => (hull, FirstDrydock + index)));
            }
        }

        file.Check();
        foreach (var element in file.Root.Elements("neighbour"))
        {
            var name = file.Text(element, "name");
            if (accounts.All().FirstOrDefault(player => player.Master == Player.ServerMaster + name) is { } player)
            {
                Hire(player, file.Read<int>(element, "level"), [.. file.Text(element, "crews").Split(' ').Select(crew => crew.Split(',').Select(key => cast.Find(key).Id).ToList())]);
                Equip(player, file.Read<long>(element, "tech", 0));
            }
        }

        foreach (var player in accounts.All().Where(player => player.IsPlayedByServer))
        {
            // Their avatars are their own faces.
            if (cast.All.FirstOrDefault(person => person.Name == player.Name) is { } person && profiles.Knows(person.Id))
            {
                wardrobe.Give(player, person.Id);
                profiles.Wear(player, person.Id);
            }
        }

        foreach (var fleet in accounts.All().Where(player => player.IsPlayedByServer).SelectMany(ships.FleetsOf))
        {
            timetable.SetUnlessPlanned<NeighbourDecides>(fleet.ToString(CultureInfo.InvariantCulture), clock.Now + s_firstFlights * dice.NextDouble());
        }
    }

    /// <summary>Unless they have come already.</summary>
    private void Hire(Player player, int level, List<List<long>> crews)
    {
        foreach (var (fleet, crew) in ships.FleetsOf(player).Zip(crews).Where(pair => roster.Find(player, pair.Second[0]) == null))
        {
            foreach (var officer in crew)
            {
                roster.Recruit(player, officer);
                roster.Store(player, roster.Find(player, officer)! with { Level = Math.Min(level, roster.Specs[officer].Ranks[0].MaxLevel) });
            }

            roster.Seat(player, fleet, crew);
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
