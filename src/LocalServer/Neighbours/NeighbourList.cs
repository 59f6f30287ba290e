using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.People;
using Orvex.LocalServer.ServerTransfer;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Everybody whom the server plays, by player.</summary>
internal sealed class NeighbourList : IMoveFollower
{
    private readonly Cast _cast;
    private readonly AccountBook _accounts;
    private readonly Dictionary<string, Neighbour> _byMaster;

    private Dictionary<string, Player>? _players;

    public NeighbourList(LocalServerOptions options, Cast cast, AccountBook accounts)
    {
        (_cast, _accounts) = (cast, accounts);
        File = new TableFile(Path.Combine(options.ContentFolder, "server", "neighbours.xml"));
        All = [.. File.Root.Elements("neighbour").Select(element => (element, Read(element)))];
        if (All.GroupBy(row => row.Neighbour.Name).FirstOrDefault(same => same.Count() > 1) is { } twins)
        {
            File.Fault(twins.Last().Element, $"{twins.Key} stands here twice.");
        }

        File.Check();
        _byMaster = All.ToDictionary(row => row.Neighbour.Master, row => row.Neighbour);
    }

    public TableFile File { get; }

    /// <summary>All rows, with their place in the file for whoever finds a fault.</summary>
    public IReadOnlyList<(XElement Element, Neighbour Neighbour)> All { get; }

    private Dictionary<string, Player> Players => _players ??= _accounts.All().Where(player => _byMaster.ContainsKey(player.Master)).ToDictionary(player => player.Id);

    /// <summary>Null for people.</summary>
    public Player? Find(string id) => Players.GetValueOrDefault(id);

    /// <summary>Somebody has moved in.</summary>
    public void Refresh() => _players = null;

    public void HasMoved(Player before, Player after) => Refresh();

    public Neighbour Of(Player player) => _byMaster[player.Master];

    public IEnumerable<Player> Everybody => Players.Values;

    /// <summary>The players who are there, also for a visit.</summary>
    public IEnumerable<Player> On(int instance) => Players.Values.Where(player => player.Instance == instance);

    /// <summary>Lists who belongs there, wherever they are.</summary>
    public IEnumerable<Player> From(int world) => Players.Values.Where(player => player.Home == world);

    private Neighbour Read(XElement element)
    {
        File.Allow(element, "name", "once", "world", "level", "home", "manner", "speaks", "face", "alliance", "leads", "hulls", "crews", "tech");
        return new Neighbour(
            File.Text(element, "name"), (string?)element.Attribute("once") ?? "", File.Read<int>(element, "world", Player.FirstInstance), File.Read<int>(element, "level"), File.Read<long>(element, "home"),
            File.Text(element, "manner"), Words("speaks").FirstOrDefault(""), File.Read<long>(element, "face", 0),
            Words("alliance").FirstOrDefault(""), File.Read<bool>(element, "leads", false), [.. Words("hulls").Select(hull => long.TryParse(hull, CultureInfo.InvariantCulture, out var id) ? id : 0)],
            [.. Words("crews").Select(crew => (IReadOnlyList<long>)[.. crew.Split(',').Select(key => _cast.Find(key).Id)])], File.Read<long>(element, "tech", 0));

        string[] Words(string name) => ((string?)element.Attribute(name) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }
}
