#nullable disable
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>All modules of the player's station, built or not, and what is being built.</summary>
public class StarbaseDetailedData
{
    /// <param name="modules">Those that the player has.</param>
    public StarbaseDetailedData(StarbaseConfig starbaseConfig, Dictionary<int, ModuleState> modules, SpecService specService, FleetService fleetService,
        ResourceData playerOwnedInstantResourceData, int resourceCollectionCooldown)
    {
        foreach (var id in specService.GetModuleIds())
        {
            if (specService.GetStarbaseSpec(id) is not { } spec)
                continue;

            specService.ResolveReferences(spec);
            var isBuilt = modules.TryGetValue(id, out var state);
            var module = new ModuleData(fleetService, state?.Level ?? 0, spec, resourceCollectionCooldown, playerOwnedInstantResourceData);
            AllModules.Add(id, module);
            if (isBuilt)
                BuiltModules.Add(id, module);
            if (module.Section == StarbaseModuleSection.INTERIOR)
                InteriorModulesList.Add(module);
            else if (module.Section == StarbaseModuleSection.EXTERIOR)
                ExteriorModulesList.Add(module);
        }
    }

    public Dictionary<int, ModuleData> AllModules { get; } = new();

    /// <summary>Those that the server knows of the player.</summary>
    public Dictionary<int, ModuleData> BuiltModules { get; } = new();

    /// <summary>Those that could be built or raised now.</summary>
    public Dictionary<int, ModuleData> BuildableModules { get; } = new();
    public List<int> BuildableModuleIds { get; } = new();
    public Dictionary<int, ModuleData> CurrentlyBuildingModules { get; } = new();
    public List<ModuleData> InteriorModulesList { get; } = new();
    public List<ModuleData> ExteriorModulesList { get; } = new();

    /// <summary>By their uuid.</summary>
    public Dictionary<string, Job> ModuleUpgradeJobs { get; } = new();
    public List<Job> StarbaseRelatedJobData { get; } = new();

    public JobType[] StarbaseRelatedJobTypes { get; } =
    [
        JobType.ShipConstruction, JobType.ComponentConstruction, JobType.ShipRefit, JobType.Research, JobType.StarbaseConstruction, JobType.RepairFleet, JobType.Refinement
    ];

    public void Update(Dictionary<int, ModuleState> starbaseModuleStates, List<Job> jobs, StarbaseEventContainer eventContainer)
    {
        if (starbaseModuleStates != null)
            StarbaseModulesUpdated(starbaseModuleStates, eventContainer);
        if (jobs != null)
            JobsUpdated(jobs);
    }

    public void StarbaseModulesUpdated(Dictionary<int, ModuleState> states, StarbaseEventContainer eventContainer)
    {
        foreach (var (id, state) in states)
        {
            if (!AllModules.TryGetValue(id, out var module))
                continue;

            BuiltModules.TryAdd(id, module);
            if (!module.ConfigureLevel(state.Level))
                continue;
            eventContainer?.AddModuleDataChanged(module);
            eventContainer?.AddModuleDataUpgraded(module);
        }
    }

    /// <summary>A construction that is no longer listed is over.</summary>
    public void JobsUpdated(List<Job> userJobs)
    {
        var running = userJobs.FindAll(static job => job is { Type: JobType.StarbaseConstruction, IsAllianceJob: false });
        foreach (var job in running)
        {
            if (ModuleOf(job) is not { } module)
                continue;

            if (ModuleUpgradeJobs.TryAdd(job.Uuid, job))
                CurrentlyBuildingModules[module.ModuleID] = module;
            module.UpdateJob(job);
        }

        foreach (var (uuid, job) in ModuleUpgradeJobs.Where(known => !running.Exists(job => job.Uuid == known.Key)).ToList())
        {
            ModuleUpgradeJobs.Remove(uuid);
            if (ModuleOf(job) is not { } module)
                continue;
            module.ClearJob();
            module.UpdateActionData();
            CurrentlyBuildingModules.Remove(module.ModuleID);
            module.UpdateCurrentStatus();
        }
    }

    ModuleData ModuleOf(Job job) => AllModules.GetValueOrDefault((int)(job.StarbaseConstructionParams?.ModuleId ?? -1));
}
