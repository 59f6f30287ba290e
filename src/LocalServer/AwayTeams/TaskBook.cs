/*
 * Reads the away tasks from XML once, when it is constructed, and keeps them as plans by id for
 * TaskBoard to deal out and look up. Each task is checked against the known traits and people. A
 * fault is noted and reading goes on, so the closing Check comes after all tasks have been seen.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.People;

namespace Orvex.LocalServer.AwayTeams;

/// <summary>Deals out the tasks of content/server/away_tasks.xml.</summary>
internal sealed class TaskBook
{
    private const int MostSeats = 3;

    /// <summary>
    /// Any other child element is read as a reward, so a new kind of child that isn't one must be
    /// named here.
    /// </summary>
    private static readonly string[] s_notRewards = ["trait", "extra", "price"];

    private readonly Dictionary<long, TaskPlan> _plans = [];

    public TaskBook(LocalServerOptions options, StaticTables tables, Cast cast)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "away_tasks.xml"));
        var traits = tables.Get<StaticSyncTraitsResponse>().Traits.Select(static trait => trait.Id).ToHashSet();
        foreach (var element in file.Root.Elements("task"))
        {
            var plan = Read(file, element, cast);
            // The first plan with an id stays; a second one is noted as a fault.
            if (!_plans.TryAdd(plan.Id, plan))
            {
                file.Fault(element, $"There are two tasks {plan.Id}.");
            }

            // Odds divides by Need, so it must not be zero. A stat that Read doesn't know arrives
            // as Unassigned and is caught here.
            if (plan.Seats is < 1 or > MostSeats || plan.Need < 1 || plan.Stat == OfficerCoreStatType.Unassigned)
            {
                file.Fault(element, $"A task needs one to {MostSeats} people, and some attack, defence or health.");
            }

            if (plan.Traits.FirstOrDefault(trait => !traits.Contains(trait.TraitId)) is { } unknown)
            {
                file.Fault(element, $"There is no trait {unknown.TraitId}.");
            }
        }

        file.Check();
    }

    public IEnumerable<TaskPlan> All => _plans.Values;

    /// <summary>
    /// Null for an id that isn't in the file, which can happen for offers stored earlier.
    /// </summary>
    public TaskPlan? Find(long id) => _plans.GetValueOrDefault(id);

    /// <summary>
    /// The level may be left out and is then 1, which opens the task to players from level 1 on.
    /// </summary>
    private static TaskPlan Read(TableFile file, XElement element, Cast cast) => new(
        file.Read<long>(element, "id"),
        file.Read<int>(element, "picture"),
        (Rarity)file.Read<int>(element, "rarity"),
        file.Text(element, "stat") switch
        {
            "attack" => OfficerCoreStatType.Attack,
            "defence" => OfficerCoreStatType.Defense,
            "health" => OfficerCoreStatType.Health,
            _ => OfficerCoreStatType.Unassigned,
        },
        file.Read<int>(element, "seats"),
        TimeSpan.FromMinutes(file.Read<int>(element, "minutes")),
        file.Read<int>(element, "need"),
        file.Read<int>(element, "level", 1),
        [.. element.Elements("trait").Select(trait => new TraitWithMaxLevelSpec { TraitId = file.Read<long>(trait, "id"), MaxLevel = file.Read<int>(trait, "level") })],
        [.. element.Elements().Where(static thing => !s_notRewards.Contains(thing.Name.LocalName)).Select(thing => Inventory.Find.Read(file, thing))],
        [.. element.Elements("extra").Elements().Select(thing => Inventory.Find.Read(file, thing))])
    {
        // 0 means that anybody may lead; TaskBoard tests for it before it compares officers.
        Leader = element.Attribute("leader") == null ? 0 : Leader(file, element, cast),
        Price = element.Element("price") is { } price ? new Resource { ResourceId = file.Read<long>(price, "resource"), Value = file.Read<long>(price, "amount") } : null,
    };

    /// <summary>
    /// Turns the key of a person into the id that officers are compared with. The 0 after a fault
    /// only lets reading go on.
    /// </summary>
    private static long Leader(TableFile file, XElement element, Cast cast)
    {
        var key = file.Text(element, "leader");
        if (cast.All.FirstOrDefault(person => person.Key == key) is { } leader)
        {
            return leader.Id;
        }

        file.Fault(element, $"{Person.File} has nobody called \"{key}\".");
        return 0;
    }
}
