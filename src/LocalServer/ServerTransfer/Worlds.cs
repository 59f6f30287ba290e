using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>content/server/worlds.xml: the servers that players can choose from.</summary>
internal sealed class Worlds
{
    public Worlds(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "worlds.xml"));
        All = file.Root.Elements("world").Select(world =>
        {
            file.Allow(world, "id", "region", "name");
            return new WorldEntry(file.Read<int>(world, "id"), file.Read<int>(world, "region"), file.Text(world, "name"));
        }).ToList();
        file.Check();
    }

    public IReadOnlyList<WorldEntry> All { get; }

    internal sealed record WorldEntry(int Id, int Region, string Name);
}
