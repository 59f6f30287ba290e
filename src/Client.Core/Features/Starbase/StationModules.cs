using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>All modules that a station can have, built or not, and what is being built.</summary>
public abstract class StationModules
{
    readonly bool _isOfAlliance;

    /// <param name="ids">Of all that there are.</param>
    /// <param name="modules">Those that the server knows of the station; null for none.</param>
    protected StationModules(bool isOfAlliance, IEnumerable<int> ids, Dictionary<int, ModuleState>? modules, SpecService specService, FleetService fleetService,
        ResourceData? playerOwnedInstantResourceData, int resourceCollectionCooldown)
    {
        _isOfAlliance = isOfAlliance;
        foreach (var id in ids)
        {
            if (specService.GetStarbaseSpec(id) is not { } spec)
                continue;

            specService.ResolveReferences(spec);
            var state = modules?.GetValueOrDefault(id);
            var module = new ModuleData(fleetService, state?.Level ?? 0, spec, resourceCollectionCooldown, playerOwnedInstantResourceData);
            AllModules.Add(id, module);
            if (state != null)
                BuiltModules.Add(id, module);
        }
    }

    public Dictionary<int, ModuleData> AllModules { get; } = new();

    /// <summary>The modules that the server knows of the station.</summary>
    public Dictionary<int, ModuleData> BuiltModules { get; } = new();

    /// <summary>The modules that could be built or raised now.</summary>
    public Dictionary<int, ModuleData> BuildableModules { get; } = new();
    public List<int> BuildableModuleIds { get; } = new();
    public Dictionary<int, ModuleData> CurrentlyBuildingModules { get; } = new();

    /// <summary>The jobs by their uuid.</summary>
    public Dictionary<string, Job> ModuleUpgradeJobs { get; } = new();
    public List<Job> StarbaseRelatedJobData { get; } = new();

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
        var running = userJobs.FindAll(job => job.Type == JobType.StarbaseConstruction && job.IsAllianceJob == _isOfAlliance);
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

    /// <returns>Whether the module can be built or raised now and couldn't before, or the other way round.</returns>
    public bool UpdateBuildable(ModuleData module)
    {
        var id = module.ModuleID;
        if (module.CurrentStatus == BuildStatus.ReadyToBuild || module.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met)
        {
            if (!BuildableModules.TryAdd(id, module))
                return false;
            BuildableModuleIds.Add(id);
            return true;
        }

        return BuildableModules.Remove(id) && BuildableModuleIds.Remove(id);
    }

    ModuleData? ModuleOf(Job job) => AllModules.GetValueOrDefault((int)(job.StarbaseConstructionParams?.ModuleId ?? -1));
}
