using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Starbase;

/// <summary>A tap on a module does the most useful thing: it finishes what is under way, collects what is there, or opens what the building is for.</summary>
public partial class StarbaseManager
{
    const int NoAction = -1;

    /// <summary>Where the icon over a building leads. A tap on the building itself opens its own screen.</summary>
    static readonly Dictionary<int, (SectionID Section, object? Argument)> Places = new()
    {
        [ModuleIDConsts.RefineryModuleId] = (SectionID.Shop_Refining_List, null),
        [ModuleIDConsts.HangarModuleId] = (SectionID.ShipCosmetics_Research, null),
        [ModuleIDConsts.ConsumableBuffsBuildingId] = (SectionID.Shop_List, new BundleGroupConfig(ShopCategory.Consumables, CurrencyType.Virtual, false)),
        [ModuleIDConsts.TreasuryModuleId] = (SectionID.Treasury, null),
        [ModuleIDConsts.SarnithModuleID] = (SectionID.Shop_Sarnith, null),
        // The tab of the refits.
        [ModuleIDConsts.ArmoryModuleId] = (SectionID.ShipCosmetics_Research, 3),
        [ModuleIDConsts.DrevanersBuildingId] = (SectionID.Drevaner_Management, null),
        [ModuleIDConsts.ArtifactHallModuleId] = (SectionID.ArtifactHall_Inventory, null),
        [ModuleIDConsts.MinigamesBuildingId] = (SectionID.MinigameStages, null),
    };

    /// <summary>Buildings whose work is a job: what it is, and where it is begun.</summary>
    static readonly Dictionary<int, (SectionID Section, JobType Job)> Workshops = new()
    {
        [ModuleIDConsts.ShipyardModuleId] = (SectionID.ShipConstruction_HullSelection, JobType.ShipConstruction),
        [ModuleIDConsts.ResearchModuleId] = (SectionID.Research_LandingPage, JobType.Research),
        [ModuleIDConsts.ScrapyardBuildingId] = (SectionID.ShipScrapping_List, JobType.ShipScrap),
    };

    /// <summary>The last tap that counted. The number alone, as the module would keep its whole session in memory.</summary>
    (long Module, double Time) _lastTap;

    /// <summary>A tap on a module of whichever station, on its name or on its icon. The second half of a double click does nothing: it would open the page of what the first has just collected.</summary>
    /// <inheritdoc cref="ModuleClicked"/>
    public int Tap(ModuleData module, bool fromMainFloaty)
    {
        var now = Clock.UnscaledTime;
        if (_lastTap.Module == module.Id && now - _lastTap.Time < Button.DoubleClickTime)
            return NoAction;

        _lastTap = (module.Id, now);
        fromMainFloaty |= TutorialManager.IsPressOnIconOf(module);
        return module.IsAllianceModule ? AllianceStarbaseManager.Instance.ModuleClicked(module, fromMainFloaty) : ModuleClicked(module, fromMainFloaty);
    }

    /// <param name="fromMainFloaty">The tap was on the icon over the module.</param>
    /// <returns>The category of the lock that is up until the answer comes, or -1 when the tap led to no action.</returns>
    public int ModuleClicked(ModuleData? moduleData, bool fromMainFloaty)
    {
        if (_latest is { IsUp: true } || Gestures.IsPanning)
            return NoAction;
        if (moduleData == null)
        {
            Debug.LogError("ModuleClicked was called with null moduleData");
            return NoAction;
        }

        if (moduleData.IsAllianceModule || SectionManager.Current is not (SectionID.Starbase_Exterior or SectionID.Starbase_Interior))
            return NoAction;

        var work = moduleData.GetActionStatus(ActionType.Upgrade);
        if (work == ActionStatus.InProgress)
            return Show(ActionType.Upgrade, work);
        if (BehaviourFor(work) is { } behaviour)
        {
            RequestAction(moduleData, ActionType.Upgrade, -1, behaviour, null);
            return moduleData.GetCategoryHash(ActionType.Upgrade);
        }

        switch (moduleData.GetActionStatus(ActionType.Harvest))
        {
            case ActionStatus.Disabled_Maximum:
                OnWarehouseFullEvent.Raise(moduleData);
                RequestSectionChangeToModule(moduleData, true);
                return NoAction;
            // Whoever is being shown the module shall see it. What it has made can wait, and would soon be there again.
            case ActionStatus.Ready or ActionStatus.Ready_Maximum when !TutorialManager.IsBlockingInput:
                return RequestAction(moduleData, ActionType.Harvest, -1, ActionBehaviour.Default, null) ? Show(ActionType.Harvest, ActionStatus.Ready) : NoAction;
            case ActionStatus.Ready_Locked:
                return Show(ActionType.Harvest, ActionStatus.Ready_Locked);
        }

        Open(moduleData, fromMainFloaty);
        return NoAction;

        int Show(ActionType type, ActionStatus status)
        {
            moduleData.VisualUpdateRequest.Raise(type, status);
            return moduleData.GetCategoryHash(type);
        }
    }

    public void RequestSectionChangeToModule(ModuleData moduleData, bool postEvent) => StarbaseSectionChanger.RequestSectionChangeToModule(moduleData.ModuleID, postEvent);

    /// <summary>What the tap on something under way asks for; null when it has to wait.</summary>
    static ActionBehaviour? BehaviourFor(ActionStatus status) => status switch
    {
        ActionStatus.InProgress_Free => ActionBehaviour.Speedup,
        ActionStatus.InProgress_AskForHelp => ActionBehaviour.AskHelp,
        ActionStatus.Complete => ActionBehaviour.Collect,
        _ => null,
    };

    void Open(ModuleData module, bool fromMainFloaty)
    {
        var id = module.ModuleID;
        // The building is no place to go to before it is built.
        if (id == ModuleIDConsts.MinigamesBuildingId && module.CurrentLevel == 0)
            RequestSectionChangeToModule(module, true);
        else if (!fromMainFloaty && id != ModuleIDConsts.MinigamesBuildingId)
            RequestSectionChangeToModule(module, id == ModuleIDConsts.RefineryModuleId || !Places.ContainsKey(id));
        else if (Workshops.TryGetValue(id, out var workshop))
            OnSpecialJobBuildingClicked(module, workshop.Section, workshop.Job);
        else if (id == ModuleIDConsts.AwayTeamsBuildingId)
            OnAwayTeamsBuildingClicked();
        else if (id == ModuleIDConsts.ChallengesBuildingId)
            ChallengeManager.Instance.GoToRelevantChallengeSection();
        else if (!Places.TryGetValue(id, out var place) || !SectionSceneChangeController.IsOpen(place.Section))
            RequestSectionChangeToModule(module, true);
        else
        {
            if (id == ModuleIDConsts.RefineryModuleId)
                GameEvents.STARBASE_MODULE_SELECTED.Post();
            place.Section.Enter(place.Argument);
        }
    }

    void OnSpecialJobBuildingClicked(ModuleData module, SectionID section, JobType jobType)
    {
        var job = Jobs.GetNextJobToComplete(jobType, false);
        var type = jobType switch { JobType.ShipScrap => ActionType.Remove, JobType.Research => ActionType.Upgrade, _ => ActionType.Purchase };
        var status = job?.GetActionStatus(type) ?? ActionStatus.Ready;
        if (BehaviourFor(status) is { } behaviour)
            Jobs.RequestAction(job, type, -1, behaviour, null);
        else if (status == ActionStatus.InProgress && jobType != JobType.ShipScrap && IsQueueFull(jobType))
            module.VisualUpdateRequest.Raise(ActionType.Upgrade, ActionStatus.InProgress);
        else if (SectionSceneChangeController.IsOpen(section))
            section.Enter();
        else
            RequestSectionChangeToModule(module, true);
    }

    static bool IsQueueFull(JobType jobType) =>
        new QueueHelperUtility(null!, jobType, false).IsQueueFull(SlotManager.Instance.GetWorkerSlotOfJobTypeCount(jobType, EntityType.Player), false);

    void OnAwayTeamsBuildingClicked()
    {
        var teams = AwayTeamsManager.Instance;
        if (teams.GetNextAssignmentRequiringAction() is not { } assignment)
        {
            SectionID.Missions_AwayTeamsList.Enter();
            return;
        }

        var job = Jobs.GetJob(assignment.JobUuid);
        if (job == null)
        {
            if (assignment.State == AwayAssignmentState.ReadyForCollection)
                teams.RequestAction(null, ActionType.Claim, -1, ActionBehaviour.Collect, null);
            return;
        }

        switch (job.GetActionStatus(ActionType.Claim))
        {
            case ActionStatus.InProgress:
                teams.RequestAction(job, ActionType.Claim, -1, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, null);
                break;
            case ActionStatus.Complete:
                teams.RequestAction(job, ActionType.Claim, -1, ActionBehaviour.Collect, null);
                break;
            case var status when BehaviourFor(status) is { } behaviour:
                Jobs.RequestAction(job, ActionType.Claim, -1, behaviour, null);
                break;
        }
    }
}
