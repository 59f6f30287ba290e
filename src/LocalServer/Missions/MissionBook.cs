using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Missions;

/// <summary>content/server/missions: all that players can be asked to do, a file for each chapter.</summary>
internal sealed class MissionBook
{
    private readonly Dictionary<long, MissionPlan> _plans = [];
    private readonly Dictionary<long, MissionPlan> _ladders;
    private readonly List<TextEntry> _texts = [];

    public MissionBook(LocalServerOptions options, StarMap map, HostileKinds hostiles, Cast cast, StaticTables tables)
    {
        var officers = tables.Get<StaticSyncOfficerSpecsResponse>().OfficerSpecs.Keys.ToHashSet();
        var modules = tables.Get<StaticSyncStarbaseSpecsResponse>().StarbaseSpecs;
        var folder = Path.Combine(options.ContentFolder, "server", "missions");
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.xml").Order(StringComparer.Ordinal) : Enumerable.Empty<string>())
        {
            ReadChapter(path, file => new MissionReader(file, map, hostiles, cast, officers, modules));
        }

        _ladders = LadderMissions.All(tables).ToDictionary(static plan => plan.Id);
        Mines = All.SelectMany(static plan => plan.Spec.Objectives)
            .Select(static step => step.Attributes.MineResourcesAttribues?.TargetNode ?? step.Attributes.StartMiningAttribues?.TargetNode ?? 0).Where(static place => place != 0).ToHashSet();
    }

    /// <summary>All missions but those of ladders, which never begin by themselves.</summary>
    public IEnumerable<MissionPlan> All => _plans.Values;

    /// <summary>The mines to which missions send players by name: neighbours keep away from them.</summary>
    public IReadOnlySet<long> Mines { get; }

    /// <summary>What people say, and what the missions are called.</summary>
    public IReadOnlyList<TextEntry> Texts => _texts;

    /// <summary>Whether the step is done once the hostile was fought, whoever has won.</summary>
    public bool IsEncounter(MissionObjective step) => Find(step.Id / MissionReader.StepsOfAMission)?.Encounters.Contains(step.Id) == true;

    /// <summary>The resource that the player had to mine just before this step, if so it was.</summary>
    public long? MinedBefore(MissionObjective step) => Find(step.Id / MissionReader.StepsOfAMission)?.Spec.Objectives.TakeWhile(other => other.Id != step.Id).LastOrDefault()
        ?.Attributes?.MineResourcesAttribues?.ResourceId;

    public MissionPlan? Find(long id) => _plans.GetValueOrDefault(id) ?? _ladders.GetValueOrDefault(id);

    private void ReadChapter(string path, Func<TableFile, MissionReader> open)
    {
        var file = new TableFile(path);
        var reader = open(file);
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
        _texts.AddRange(new TaggedTexts(Path.ChangeExtension(path, "csv")).All.Select(static text => text with { Id = text.Key[(text.Key.LastIndexOf('_') + 1)..] }));
    }

    private bool Knows(long done) => _plans.ContainsKey(done) || (_plans.TryGetValue(done / MissionReader.StepsOfAMission, out var plan) && plan.Spec.Objectives.Any(step => step.Id == done));
}
