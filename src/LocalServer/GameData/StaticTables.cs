using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Storage;

namespace Orvex.LocalServer.GameData;

/// <summary>content/server/records: a file for each static table, named after its record type. Its root names the message.</summary>
internal sealed class StaticTables
{
    public StaticTables(LocalServerOptions options, TableCompiler compiler, Database database, StarMap map, Looks looks, HostileKinds hostiles, Giants giants)
    {
        var faults = new List<string>();
        var files = Directory.GetFiles(Path.Combine(options.ContentFolder, "server", "records"), "*.xml").Order(StringComparer.Ordinal);
        All = database.InTransaction(() => files.Select(path => Compile(compiler, path, faults)).OfType<StaticTable>().ToList());
        if (faults.Count > 0)
        {
            throw new InvalidDataException(string.Join(Environment.NewLine, faults));
        }

        All.Add(hostiles.Table);

        // The galaxy comes last: the client announces it at once, and listeners then look into the other tables.
        var galaxy = new OptimisedGalaxyResponse { OptimisedGalaxy = GalaxyPacker.Pack(map, looks, hostiles, giants) };
        Galaxy = new StaticTable(EntityGroup.Types.Type.OptimisedGalaxy, nameof(OptimisedGalaxyResponse), galaxy.ToByteString());
        All.Add(Galaxy);
    }

    public List<StaticTable> All { get; }

    public StaticTable Galaxy { get; }

    /// <summary>The table whose root is this message.</summary>
    public T Get<T>()
        where T : IMessage, new()
    {
        var message = new T();
        message.MergeFrom(All.Single(table => table.Message == typeof(T).Name).Content);
        return message;
    }

    private static StaticTable? Compile(TableCompiler compiler, string path, List<string> faults)
    {
        try
        {
            return compiler.Compile(path);
        }
        catch (InvalidDataException exception)
        {
            faults.Add(exception.Message);
            return null;
        }
    }
}
