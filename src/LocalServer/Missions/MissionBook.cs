using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.People;

namespace Orvex.LocalServer.Missions;

/// <summary>content/server/missions: all that players can be asked to do, a file for each chapter.</summary>
internal sealed class MissionBook
{
    private readonly Dictionary<long, MissionPlan> _plans = [];

    public MissionBook(LocalServerOptions options, StarMap map, HostileKinds hostiles, Cast cast, StaticTables tables)
    {
        var officers = tables.Get<StaticSyncOfficerSpecsResponse>().OfficerSpecs.Keys.ToHashSet();
        var folder = Path.Combine(options.ContentFolder, "server", "missions");
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.xml").Order(StringComparer.Ordinal) : Enumerable.Empty<string>())
        {
            var file = new TableFile(path);
            var reader = new MissionReader(file, map, hostiles, cast, officers);
            foreach (var element in file.Root.Elements("mission"))
            {
                var plan = reader.Read(element);
                if (!_plans.TryAdd(plan.Id, plan))
                {
                    file.Fault(element, $"There are two missions {plan.Id}.");
                }

                // Chapters are in the order of their files, and missions in that of their time: so none waits for itself.
                if (plan.After.FirstOrDefault(done => !Knows(done)) is > 0 and var unknown)
                {
                    file.Fault(element, $"Nothing before this mission has the number {unknown}.");
                }
            }

            file.Check();
        }
    }

    public IEnumerable<MissionPlan> All => _plans.Values;

    public MissionPlan? Find(long id) => _plans.GetValueOrDefault(id);

    private bool Knows(long done) => _plans.ContainsKey(done) || (_plans.TryGetValue(done / MissionReader.StepsOfAMission, out var plan) && plan.Spec.Objectives.Any(step => step.Id == done));
}
