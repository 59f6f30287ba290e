/*
 * Holds the research projects and keeps them in step with the server, jobs, buffs, ships and the
 * alliance. A project is made from the specs on first request and stays in _researchProjects,
 * which the tree layout and the event handlers share. Levels arrive through ParseBinaryObject and
 * jobs through the job events; both write into the project objects, and job and cost updates then
 * trigger DirtyFlagsObservable. The handlers work costs out again just for projects with resolved
 * references, as ResolveReferences does it for the others. StartResearch sends the order and
 * leaves the project untouched.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Research trees, their projects, and how far the player has got with them. There is one object for each project, made when it is first asked for.</summary>
public partial class ResearchService(ServerContext ctx) : GSService(ctx), IBinaryDataContainer<EntityGroup, Type>
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    /// <summary>The modules of common stations come behind it.</summary>
    const long LastModuleOfPlayers = 999;

    /// <summary>
    /// Callers hold on to these objects, so a change of level or job is written into them and they
    /// aren't replaced.
    /// </summary>
    readonly Dictionary<long, ResearchProject> _researchProjects = new();
    /// <summary>
    /// By project id. A job is kept here even when its project has no object yet, so that
    /// ResolveReferences can hand it over later.
    /// </summary>
    readonly Dictionary<long, IJob> _activeResearchJobs = new();

    SpecService SpecService => field ??= Services.GetRequiredService<SpecService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();
    BuffService BuffService => field ??= Services.GetRequiredService<BuffService>();

    /// <summary>Null for an id that the tables don't know.</summary>
    public ResearchProject? GetOrCreateResearchTreeProject(long projectId)
    {
        if (_researchProjects.TryGetValue(projectId, out var project))
            return project;

        // A project without a tree is logged but still made, with a null tree. A missing spec ends
        // in null, which isn't remembered, so the next request searches and logs again.
        var tree = SpecService.GetResearchTreeSpecs()?.FirstOrDefault(tree => tree.Projects.Contains(projectId));
        if (tree == null)
            Debug.LogErrorFormat(LogGroup, "[ResearchService] Unable to find a tree for project with id '{0}'.", projectId);
        if (!SpecService.TryGetResearchProjectSpec(projectId, out var spec))
        {
            Debug.LogErrorFormat(LogGroup, "[ResearchService] Trying to resolve references for a research project with an unknown spec {0}", projectId);
            return null;
        }

        return _researchProjects[projectId] = Create(projectId, tree, spec);
    }

    public ResearchProject? GetResearchProject(long projectId) => GetOrCreateResearchTreeProject(projectId);

    public ResearchTreeSpec? GetDefaultResearchTree() => SpecService.GetResearchTreeSpecFromIndex(0);

    public ResearchTreeSpec? GetDefaultResearchTreeForType(ResearchTreeType type)
    {
        var tree = SpecService.GetResearchTreeSpecsOfType(type).FirstOrDefault();
        if (tree == null)
            Debug.LogErrorFormat(LogGroup, "{0}:: Failed to get Default Research Tree for type {1}, returning null.", GetType().Name, type);
        return tree;
    }

    /// <summary>The first that the player can work on; when there is none, the first that isn't finished.</summary>
    public ResearchProject? GetLowestValidResearchNode(IList<long> projectIds)
    {
        // Unknown ids drop out, and the order of the given ids decides what counts as first.
        var projects = projectIds.Select(GetResearchProject).OfType<ResearchProject>().ToList();
        // Just a missing requirement or the maximum level rules a project out. One that is held up
        // for another reason, such as its price, still counts as workable. With everything
        // finished the first project is returned, and null only when no id is known.
        return projects.Find(static project => project.GetActionStatus(ActionType.Upgrade) is var status &&
                status != ActionStatus.Disabled_Requirement && status != ActionStatus.Disabled_Maximum) ??
            projects.Find(static project => !project.IsMaxLevel) ?? projects.FirstOrDefault();
    }

    /// <summary>How many places for away teams a tree holds.</summary>
    public int GetResearchProjectItemTypeRewardsAmount(int index, InventoryItemType inventoryItemType) =>
        ProjectsOf(index).SelectMany(static project => project.Levels).SelectMany(static level => level.Rewards).Count(reward => IsPlaceForAwayTeam(reward, inventoryItemType));

    /// <summary>The project that opens the next of them; null when all are open.</summary>
    public ResearchProject? GetNextProjectWithReward(int index, InventoryItemType inventoryItemType) =>
        ProjectsOf(index).FirstOrDefault(project => project.Levels.Skip(project.CurrentLevel).SelectMany(static level => level.Rewards).Any(reward => IsPlaceForAwayTeam(reward, inventoryItemType)));

    /// <summary>
    /// Works out the price of the next level, in resources and in hard currency. At the maximum
    /// level both prices stay null.
    /// </summary>
    public void UpdateResearchProjectCosts(ResearchProject project)
    {
        List<MutableResourceData>? costs = null;
        MutableResourceData? atOnce = null;
        if (!project.IsMaxLevel)
        {
            ResourcesService.ConvertToMutableResourceData(project.NextLevelStartResearchResourceCosts ?? [], ref costs, true);
            costs = BuffService.GetBuffedCost(costs, ClientModifierType.ModResearchCost, project, false);
            // Comes before the price for the time below, so that the buffs are in the project's
            // research time when that is read.
            project.UpdateResearchTimeWithBuffs(BuffService);
            // Converts the buffed costs, not the listed ones. The price of the time is added on
            // top: 40 for the resources and 15 for the time make 55.
            atOnce = ResourcesService.ResourceToHardCurrency(costs);
            if (Services.GetRequiredService<JobService>().TimeToResources(JobType.Research, project.Generation, project.NextLevelResearchTimeInSeconds, 1, respectFreeSkip: true,
                    EntityType.Player) is [var time, ..])
                atOnce?.UpdateAmount(atOnce.Amount + time.Amount);
        }

        project.UpdateUpgradeData(costs, ResourcesService, atOnce);
        project.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>
    /// Overwrites both values, with zeros for an unknown project.
    /// </summary>
    public void GetResearchLevel(long projectId, ref int researched, ref int maximum) =>
        (researched, maximum) = GetResearchProject(projectId) is { } project ? (project.CurrentLevel, project.MaxLevel) : (0, 0);

    /// <summary>
    /// Sums over the projects: 2 of 5 and 1 of 3 give 3 of 8. Unknown ids add nothing, an id given
    /// twice counts twice, and an empty list gives zeros.
    /// </summary>
    public void GetResearchLevel(IList<long> projectIds, ref int researched, ref int maximum)
    {
        var projects = projectIds.Select(GetResearchProject).OfType<ResearchProject>().ToList();
        (researched, maximum) = (projects.Sum(static project => project.CurrentLevel), projects.Sum(static project => project.MaxLevel));
    }

    /// <summary>
    /// The server is sent the level to be reached, so a project at level 2 asks for 3. The callback
    /// gets the project's id.
    /// </summary>
    public void StartResearch(ResearchProject project, bool instant, CallbackContainer<long> callbackContainer) => Dispatch(
        Dispatcher.PostToGame(instant ? GameServerEndpoints.INSTANT_RESEARCH_PROJECT : GameServerEndpoints.RESEARCH_PROJECT, SyncLevel.Regular,
            new Dictionary<string, long> { ["research_id"] = project.Id, ["level"] = project.CurrentLevel + 1 }),
        callbackContainer, () => project.Id);

    public void RequestUpdateSkillInSlot(long slotId, long researchId, CallbackContainer<bool> callbacks) => Services.GetRequiredService<SlotService>().Order(
        Dispatcher.PostToGame("research/slot_selectable_skill", SyncLevel.None, new Dictionary<string, long> { ["research_id"] = researchId, ["slot_id"] = slotId }),
        SlotType.SelectableSkill, true, callbacks);

    /// <summary>An empty state takes everything back.</summary>
    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // Holds levels counted from one, while the project takes an index from zero: level 1
        // becomes index 0, and level 0 becomes -1, as for a project that is taken back.
        var levels = ResearchTreesState.Parser.ParseFrom(entityGroup.Group).ResearchProjectLevels;
        foreach (var (id, level) in levels)
        {
            if (GetOrCreateResearchTreeProject(id) is not { } project)
                continue;
            project.SetResearchLevelIndex(level - 1);
            // Without references the costs can wait, since ResolveReferences works them out.
            if (project.HasReferences)
                UpdateResearchProjectCosts(project);
        }

        // Projects that a filled state doesn't name keep their level; only an empty one resets
        // them.
        if (levels.Count > 0)
            return;
        foreach (var project in _researchProjects.Values)
            project.SetResearchLevelIndex(-1);
    }

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.ResearchTreesState);
        Hear(ref JobEvents.JobCreatedEvent, OnJobCreated);
        Hear(ref JobEvents.JobDiscardedEvent, OnJobDiscarded);
        Hear(ref JobEvents.UserJobsStateChangedEvent, OnJobsChanged);
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, OnBuffsChanged);
        Hear(ref FleetEvents.ShipsAddedEvent, OnShipsChanged);
        Hear(ref FleetEvents.ShipsUpgradedEvent, OnShipsChanged);
        Hear(ref FleetEvents.ShipsRemovedEvent, OnShipsChanged);
        Hear(ref AllianceEvents.AllianceStarbaseRemovedEvent, OnAllianceStationGone);
    }

    /// <summary>
    /// Doesn't store the project, so it serves both the shared objects and the teaser of a visible
    /// tree. A null tree fails the comparison and leaves the skill null.
    /// </summary>
    ResearchProject Create(long projectId, ResearchTreeSpec? tree, ResearchProjectSpec spec) => new(projectId, tree, spec, ResourcesService.GetMainHardCurrency(),
        tree?.Type == (int)ResearchTreeType.Drevaners ? Services.GetService<DrevanerService>()?.GetCommanderSkillSpecFromResearchId(projectId) : null);

    void OnJobCreated(IJob job)
    {
        if (job is not Job { Type: JobType.Research, ResearchParams.ProjectId: var project })
            return;
        // Stored before Tell, which does nothing for a project without an object.
        _activeResearchJobs[project] = job;
        Tell(project, job);
    }

    void OnJobDiscarded(IJob job)
    {
        // Remove is false for a job that isn't on record, so a second report of the same end
        // changes nothing.
        if (job is Job { Type: JobType.Research, ResearchParams.ProjectId: var project } && _activeResearchJobs.Remove(project))
            Tell(project, null);
    }

    void OnJobsChanged(List<IJob> jobs) => jobs.ForEach(job =>
    {
        if (job is Job { Type: JobType.Research, ResearchParams.ProjectId: var project })
            Tell(project, job);
    });

    void Tell(long projectId, IJob? job)
    {
        // Looks up without creating, so a job event doesn't make objects for projects that nobody
        // has asked for.
        if (!_researchProjects.TryGetValue(projectId, out var project))
            return;
        project.UpdateJob(job);
        project.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void OnBuffsChanged()
    {
        // Runs over a copy, because a listener to the update may ask for a new project, and adding
        // to the dictionary during the loop would make it throw.
        foreach (var project in _researchProjects.Values.Where(static project => project.HasReferences).ToList())
            UpdateResearchProjectCosts(project);
    }

    /// <summary>What requires a ship looks for the player's best one again.</summary>
    void OnShipsChanged(List<Ship> ships)
    {
        // For a ship requirement TargetId is a hull, so only requirements for the hulls concerned
        // are resolved again.
        var hulls = ships.Select(static ship => ship.HullId).ToHashSet();
        ResolveAgain(requirement => requirement.Type == RequirementType.ShipTier && hulls.Contains(requirement.TargetId));
    }

    /// <summary>Whoever leaves an alliance loses what its level and its station have opened.</summary>
    void OnAllianceStationGone() => ResolveAgain(static requirement =>
        requirement.Type == RequirementType.AllianceLevel || requirement is { Type: RequirementType.ModuleLevel, TargetId: > LastModuleOfPlayers });

    /// <summary>
    /// Levels already reached are skipped, as their requirements no longer matter. Projects without
    /// references are left to ResolveReferences, which resolves all their requirements anyway.
    /// </summary>
    void ResolveAgain(Func<Requirement, bool> isConcerned)
    {
        foreach (var project in _researchProjects.Values.Where(static project => project.HasReferences).ToList())
            foreach (var requirement in project.Levels.Skip(project.CurrentLevel).SelectMany(static level => level.Requirements).Where(isConcerned))
                Resolve(requirement);
    }

    /// <summary>
    /// Negative ids are empty cells and are dropped before the lookup, which would log an error for
    /// each. An unknown tree gives no projects.
    /// </summary>
    IEnumerable<ResearchProject> ProjectsOf(int treeIndex) =>
        (SpecService.GetResearchTreeSpecFromIndex(treeIndex)?.Projects ?? []).Where(static id => id >= 0).Select(GetResearchProject).OfType<ResearchProject>();

    bool IsPlaceForAwayTeam(InventoryItem reward, InventoryItemType type) =>
        reward.ItemType == type && WorkerOf(reward)?.JobType == JobType.AwayAssignment;

    WorkerSpec? WorkerOf(InventoryItem reward)
    {
        // The reward keeps the worker once found; a null result is looked up again next time.
        if (reward.WorkerSpec == null)
            reward.WorkerSpec = SpecService.GetWorker(reward.RefId);
        return reward.WorkerSpec;
    }
}
