using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>content/server/worlds.xml: the servers that players can choose from.</summary>
internal sealed class Worlds
{
    public Worlds(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "worlds.xml"));
        All = file.Root.Elements("world").Select(world =>
        {
            file.Allow(world, "id", "region", "name", "from_level");
            return new WorldEntry(file.Read<int>(world, "id"), file.Read<int>(world, "region"), file.Text(world, "name"), file.Read<int>(world, "from_level", 0));
        }).ToList();
        file.Check();
    }

    public IReadOnlyList<WorldEntry> All { get; }

    /// <summary>The first one for whoever names none.</summary>
    /// <param name="id">What was asked for.</param>
    /// <param name="level">Of the player who is to go there. Developers' players may go anywhere.</param>
    public int Chosen(string id, int level = int.MaxValue)
    {
        var world = Find(int.TryParse(id, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : Player.FirstInstance) ?? throw Refusal.Malformed("There is no such server.");
        return level >= world.FromLevel ? world.Id : throw MoveRefused.TooYoung();
    }

    /// <summary>Against which this one plays when servers clash: the first against the second, the third against the fourth. Whoever is left over plays against the first; null for the only one.</summary>
    public int? RivalOf(int world)
    {
        var place = All.ToList().FindIndex(other => other.Id == world);
        return (All.ElementAtOrDefault(place ^ 1) ?? All.FirstOrDefault(other => other.Id != world))?.Id;
    }

    public WorldEntry? Find(int id) => All.FirstOrDefault(world => world.Id == id);

    /// <param name="FromLevel">Players of lower levels can't move there.</param>
    internal sealed record WorldEntry(int Id, int Region, string Name, int FromLevel);
}
