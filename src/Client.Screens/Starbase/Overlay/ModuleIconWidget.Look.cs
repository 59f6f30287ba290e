using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>What the icon shows.</summary>
public partial class ModuleIconWidget
{
    // "State" of the animator.
    const int Collectable = 1;
    const int Idle = 2;
    const int Running = 3;
    const int FreeToFinish = 5;
    const int Done = 6;
    const int Help = 7;

    TreasuryData? _treasuryData;

    /// <summary>The upgrade comes first, then what can be collected, then what the module itself is doing.</summary>
    protected override void SetWidgetData()
    {
        _moduleConstructionPipSettings.Apply(_pipWidget, Module.ModuleID, ModulePipPlacement.Floaty);
        if (ShowWork(Module.GetActionStatus(ActionType.Upgrade), ModuleIconType.Construction, Module.Job) || ShowHarvest())
            return;

        if (Module.CurrentLevel == 0)
            Hide();
        else
            ShowFunction();
    }

    protected override void ClearWidgetData() => Hide();

    void Show(int state, ModuleIconType type, ModuleIconGlow glow, IJob? job = null)
    {
        _visibilityController.Show();
        _animator.SetIntegerSafe(StateHash, state);
        SetupWidgetIcon(type, glow, job);
    }

    void Hide()
    {
        _visibilityController.Hide();
    }

    void SetupWidgetIcon(ModuleIconType type, ModuleIconGlow glow, IJob? job)
    {
        var tier = job?.Tier ?? Module.CurrentLevelGeneration;
        _selectors.SetProgressIdentifierParams(type, tier > 0 && type == ModuleIconType.Construction ? tier.ToString() : glow.Key);
    }

    /// <returns>False when nothing is under way.</returns>
    bool ShowWork(ActionStatus status, ModuleIconType type, IJob? job = null)
    {
        switch (status)
        {
            case ActionStatus.InProgress:
                Show(Running, type, ModuleIconGlow.Blue, job);
                return true;
            case ActionStatus.InProgress_Free:
                Show(FreeToFinish, type, ModuleIconGlow.Green, job);
                return true;
            case ActionStatus.InProgress_AskForHelp:
                Show(Help, ModuleIconType.Help, ModuleIconGlow.None);
                return true;
            case ActionStatus.Complete:
                Show(Done, ModuleIconType.Tick, ModuleIconGlow.Green, job);
                return true;
            default:
                return false;
        }
    }

    bool ShowHarvest()
    {
        if (!Module.CanHarvest || Module.IsAllianceModule && !AllianceStation.HasPermissionToHarvest())
            return false;

        // It is on its way home, though the server hasn't answered yet.
        if (SemaphoreManager.IsActive(Module.GetCategoryHash(ActionType.Harvest), Module.Id))
        {
            Hide();
            return true;
        }

        switch (Module.GetActionStatus(ActionType.Harvest))
        {
            case ActionStatus.Ready:
                ShowResource(Collectable);
                return true;
            case ActionStatus.Ready_Maximum:
                ShowResource(Done);
                return true;
            case ActionStatus.Disabled_Maximum or ActionStatus.Ready_InvalidState:
                Hide();
                return true;
            default:
                return false;
        }
    }

    void ShowResource(int state)
    {
        _visibilityController.Show();
        _animator.SetIntegerSafe(StateHash, state);
        _selectors.SetResourceIdentifierParams(Module.ResourceSpec?.IdRefs?.ArtId ?? 0);
    }

    void ShowFunction()
    {
        var (status, type) = Module.ModuleID switch
        {
            ModuleIDConsts.ShipyardModuleId => (StatusOf(_shipConstructionJob), ModuleIconType.Ship),
            ModuleIDConsts.ResearchModuleId => (StatusOf(_researchJob), ModuleIconType.Research),
            ModuleIDConsts.RefineryModuleId => (ActionStatus.Unknown, ModuleIconType.Refining),
            ModuleIDConsts.ScrapyardBuildingId => (StatusOf(_scrapJob), ModuleIconType.Scrapping),
            ModuleIDConsts.AwayTeamsBuildingId => (StatusOfAssignment, ModuleIconType.AwayTeams),
            ModuleIDConsts.HangarModuleId => (ActionStatus.Unknown, ModuleIconType.ShipCosmetics),
            ModuleIDConsts.ConsumableBuffsBuildingId => (ActionStatus.Unknown, ModuleIconType.ConsumableBuffs),
            ModuleIDConsts.TreasuryModuleId when _treasuryData != null => (ActionStatus.Unknown, ModuleIconType.Treasury),
            ModuleIDConsts.SarnithModuleID => (ActionStatus.Unknown, ModuleIconType.Sarnith),
            ModuleIDConsts.ArmoryModuleId => (ActionStatus.Unknown, ModuleIconType.Armory),
            ModuleIDConsts.DrevanersBuildingId => (ActionStatus.Unknown, ModuleIconType.Drevaners),
            ModuleIDConsts.ArtifactHallModuleId => (ActionStatus.Unknown, ModuleIconType.ArtifactHall),
            ModuleIDConsts.ChallengesBuildingId => (ActionStatus.Unknown, ModuleIconType.Challenges),
            ModuleIDConsts.MinigamesBuildingId => (ActionStatus.Unknown, ModuleIconType.Minigames),
            _ => (ActionStatus.Unknown, ModuleIconType.None)
        };
        if (type == ModuleIconType.None)
            Hide();
        else if (type == ModuleIconType.Treasury)
            SetTreasuryIconState(_treasuryData!.TreasuryEventState);
        else if (!ShowWork(status, type))
            Show(Idle, type, ModuleIconGlow.None);
    }

    void FollowTreasury()
    {
        _treasuryData = Module.ModuleID == ModuleIDConsts.TreasuryModuleId ? TreasuryManager.Instance.GetTreasuryData() : null;
        if (_treasuryData != null)
            Hear(ref TreasuryManager.TreasuryStateChangedEvent, OnTreasuryDataReactiveEventHandler);
    }

    void OnTreasuryDataReactiveEventHandler()
    {
        _treasuryData!.UpdateTreasuryData();
        SetTreasuryIconState(_treasuryData.TreasuryEventState);
    }

    void SetTreasuryIconState(TreasuryEventState state)
    {
        if (Module.CurrentLevel == 0)
            Hide();
        else
            Show(state is TreasuryEventState.PlayerRequiresKey or TreasuryEventState.ReadyToClaim ? Done : Idle, ModuleIconType.Treasury, ModuleIconGlow.None);
    }

    static ActionStatus StatusOf(Job? job) => job?.GetActionStatus() ?? ActionStatus.Unknown;
}
