using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.GameData;

/// <summary>content/server/records: a file for each static table, named after its record type. Its root names the message.</summary>
internal sealed class StaticTables
{
    public StaticTables(LocalServerOptions options, StarMap map)
    {
        var faults = new List<string>();
        foreach (var path in Directory.GetFiles(Path.Combine(options.ContentFolder, "server", "records"), "*.xml").Order(StringComparer.Ordinal))
        {
            try
            {
                All.Add(Read(path));
            }
            catch (InvalidDataException exception)
            {
                faults.Add(exception.Message);
            }
        }

        if (faults.Count > 0)
        {
            throw new InvalidDataException(string.Join(Environment.NewLine, faults));
        }

        // The galaxy comes last: the client announces it at once, and listeners then look into the other tables.
        All.Add((EntityGroup.Types.Type.OptimisedGalaxy, new OptimisedGalaxyResponse { OptimisedGalaxy = GalaxyPacker.Pack(map) }));
    }

    public List<(EntityGroup.Types.Type Type, IMessage Table)> All { get; } = [];

    public T Get<T>()
        where T : IMessage => All.Select(entry => entry.Table).OfType<T>().Single();

    private static (EntityGroup.Types.Type Type, IMessage Table) Read(string path)
    {
        var file = new TableFile(path);
        var name = Path.GetFileNameWithoutExtension(path);
        if (!Enum.TryParse<EntityGroup.Types.Type>(name.Replace("_", ""), ignoreCase: true, out var type))
        {
            file.Fault(file.Root, $"There is no record type \"{name}\".");
        }

        var message = typeof(ServiceResponse).Assembly.GetType($"{typeof(ServiceResponse).Namespace}.{file.Root.Name}") is { } found
            && typeof(IMessage).IsAssignableFrom(found) ? (IMessage)Activator.CreateInstance(found)! : null;
        if (message == null)
        {
            file.Fault(file.Root, $"There is no message \"{file.Root.Name}\".");
        }
        else
        {
            new MessageReader(file).Fill(message, file.Root);
        }

        file.Check();
        return (type, message!);
    }
}
