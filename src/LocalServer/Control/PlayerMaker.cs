using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

/// <summary>Brings a new player to where a template says. What the game doesn't have is left out, and no level is higher than the last.</summary>
internal sealed class PlayerMaker(
    ProfileBook profiles, StarbaseModules modules, ResearchLevels research, Roster roster, Ships ships, Berths berths, Requirements requirements, ResourceStock stock, PeaceShields shields,
    MissionBook missions, MissionLog log, ActiveBuffs buffs, StarterKit kit, StaticTables tables, ServerClock clock)
{
    private const long Plenty = 1_000_000;

    private static readonly TimeSpan s_peace = TimeSpan.FromDays(365);

    public void Shape(Player player, PlayerTemplate template)
    {
        profiles.SetLevel(player, Math.Clamp(template.PlayerLevel, 1, modules.Specs[Construction.Operations].Levels.Count));
        Build(player, Construction.Operations, template.PlayerLevel, template.CompleteDependencies);
        template.Modules.Data.ForEach(module => Build(player, module.ModuleId, module.Level, template.CompleteDependencies));
        template.Researches.Data.ForEach(project => Learn(player, project.ResearchId, project.Level, template.CompleteDependencies || project.CompleteDependencies));
        template.Officers.Data.ForEach(officer => Recruit(player, officer));
        if (template.PlayerLevel > 1)
        {
            SkipLessons(player);
            // Officers take command of them, so those come first.
            ships.Replace(player, BestHullsFor(player).Zip(berths.BuiltBy(player)));
        }

        if (template.FreeResources)
        {
            kit.Resources.Select(static resource => resource.Id).ToList().ForEach(id => stock.GiveBeyondCapacity(player, id, Plenty));
        }

        if (template.UseSafeMode)
        {
            var token = tables.Get<StaticSyncResourceSpecsResponse>().ResourceSpecs.Values.First(static spec => spec.PeaceShieldParams is { ShieldType: PeaceShieldType.Station });
            shields.Raise(player, new PeaceShield(token.Id, clock.Now, clock.Now + s_peace));
        }
    }

    public PlayerTemplate TemplateOf(Player player) => new()
    {
        PlayerLevel = modules.LevelOf(player, Construction.Operations),
        Modules = new() { Data = [.. modules.Of(player).Select(static module => new PlayerTemplate.Module(module.Id, module.Level))] },
        Researches = new() { Data = [.. research.Projects.Keys.Select(project => new PlayerTemplate.Research(project, research.Of(player, project))).Where(static project => project.Level > 0)] },
        Officers = new() { Data = [.. roster.Of(player.Id).Where(static officer => officer.Level > 0).Select(static officer => new PlayerTemplate.Officer(officer.Id, officer.Level, officer.Rank))] },
    };

    private void Build(Player player, long module, int level, bool withNeeds)
    {
        if (module > Construction.LastModuleOfPlayers || !modules.Specs.TryGetValue(module, out var spec) || Math.Min(level, spec.Levels.Count) is not (> 0 and var wanted))
        {
            return;
        }

        // Set before what it needs, as two modules may ask for each other.
        modules.SetLevel(player, module, Math.Max(wanted, modules.LevelOf(player, module)));
        if (withNeeds)
        {
            Meet(player, spec.Levels.Take(wanted).SelectMany(static step => step.Requirements));
        }
    }

    private void Learn(Player player, long project, int level, bool withNeeds)
    {
        if (!research.Projects.TryGetValue(project, out var spec) || Math.Min(level, spec.Levels.Count) is not (> 0 and var wanted))
        {
            return;
        }

        research.Set(player, project, Math.Max(wanted, research.Of(player, project)));
        if (withNeeds)
        {
            Meet(player, spec.Levels.Take(wanted).SelectMany(static step => step.Requirements));
        }
    }

    private void Meet(Player player, IEnumerable<Requirement> requirements)
    {
        foreach (var need in requirements)
        {
            if (need.Type == RequirementType.ModuleLevel && modules.LevelOf(player, need.TargetId) < need.Level)
            {
                Build(player, need.TargetId, (int)need.Level, withNeeds: true);
            }
            else if (need.Type == RequirementType.ResearchLevel && research.Of(player, need.TargetId) < need.Level)
            {
                Learn(player, need.TargetId, (int)need.Level, withNeeds: true);
            }
        }
    }

    private void Recruit(Player player, PlayerTemplate.Officer wanted)
    {
        if (!roster.Specs.TryGetValue(wanted.OfficerId, out var spec))
        {
            return;
        }

        roster.Recruit(player, spec.Id);
        var rank = Math.Clamp(wanted.Rank, 1, spec.Ranks.Count);
        var recruit = roster.Find(player, spec.Id)!;
        buffs.Change(player, () => roster.Store(player, recruit with
        {
            Rank = rank,
            Level = Math.Clamp(wanted.Level, 1, spec.Ranks[rank - 1].MaxLevel),
            Shards = Math.Max(recruit.Shards, spec.Ranks[rank - 1].ShardsRequired),
        }));
    }

    /// <summary>Skips the lessons: nobody of this level needs to be shown where to press.</summary>
    private void SkipLessons(Player player)
    {
        foreach (var lesson in missions.All.Where(static plan => plan.IsLesson))
        {
            log.Store(player, new Errand(lesson.Id, lesson.Spec.Objectives[^1].Id, 0, [], MissionState.ObjectivesComplete, clock.Now, IsPaid: true));
        }
    }

    /// <summary>Lists the best hulls that the player could build.</summary>
    private IEnumerable<long> BestHullsFor(Player player) => tables.Get<StaticSyncBlueprintSpecsResponse>().BlueprintSpecs.Values
        .Where(blueprint => blueprint.OutputType == BlueprintOutputType.BlueprintOutputHull && requirements.AreMet(player, blueprint.Requirements))
        .OrderByDescending(static blueprint => blueprint.CraftTime).Select(static blueprint => blueprint.OutputReference);
}
