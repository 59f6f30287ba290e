/*
 * Reads the starter kit once, when it is constructed, into read-only collections that classes such
 * as Resources and Ships go through when they welcome a player. It checks the form of the file
 * only; whether a hull exists is for Ships to find out.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.Game;

/// <summary>content/server/starter_kit.xml: what a new player begins with.</summary>
internal sealed class StarterKit
{
    public StarterKit(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "starter_kit.xml"));
        // ToList makes the reads happen here. A lazy query would put them off until after the
        // check at the end, and repeat them at each use.
        Resources = file.Root.Elements("resource")
            .Select(element => (file.Read<long>(element, "id"), file.Read<long>(element, "amount"), file.Read<long>(element, "capacity")))
            .ToList();
        Modules = file.Root.Elements("module").Select(element => (file.Read<int>(element, "id"), file.Read<int>(element, "level", 1))).ToList();
        Ships = file.Root.Elements("ship").Select(element => (file.Read<long>(element, "hull"), file.Read<int>(element, "drydock"))).ToList();
        Consumables = file.Root.Elements("consumable").Select(element => (file.Read<long>(element, "id"), file.Read<long>(element, "count", 1))).ToList();
        Chests = file.Root.Elements("chest").Select(element => file.Read<long>(element, "id")).ToList();
        // A set, as only membership matters: a plan listed twice counts once, while the lists keep
        // repeats and the order of the file.
        Plans = file.Root.Elements("plan").Select(element => file.Read<long>(element, "id")).ToHashSet();
        Officers = file.Root.Elements("officer").Select(element => file.Read<long>(element, "id")).ToList();
        // Comes after the last read, so that it covers what each of them found.
        file.Check();
    }

    public IReadOnlyList<(long Id, long Amount, long Capacity)> Resources { get; }

    public IReadOnlyList<(int Id, int Level)> Modules { get; }

    /// <summary>
    /// Two equal entries are two ships, each with its own fleet.
    /// </summary>
    public IReadOnlyList<(long Hull, int Drydock)> Ships { get; }

    public IReadOnlyList<(long Id, long Count)> Consumables { get; }

    public IReadOnlyList<long> Chests { get; }

    public IReadOnlyList<long> Officers { get; }

    /// <summary>The plans of the ships that everybody can build.</summary>
    public IReadOnlySet<long> Plans { get; }
}
