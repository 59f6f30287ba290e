using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Turns the screen of the dock from the fleet to the choice of its ship, and leads on from it.</summary>
public class ShipManagementScreenStateViewController : ViewController<ShipManagementViewContext>
{
    /// <summary>The level of the hangar whose next one brings the first looks.</summary>
    const int LevelWithoutLooks = 1;

    static readonly int ShowShipAssign = NameHash.Of("ShowShipAssign");
    static readonly LocaleTextContext Crew = new("crew_button", "crews");
    static readonly LocaleTextContext ChooseCaptain = new("choose_captain", "crews");
    static readonly LocaleTextContext RepairFirst = new("repair_first", "crews");

    [Stored] Animator _shipManagementAnimator;
    [Stored] TextLocalizer _shipTitle;
    [Stored] GenericButtonWidget _swapShip;
    [Stored] GenericButtonWidget _upgradeShip;
    [Stored] GenericButtonWidget _shipCosmetics;
    [Stored] GenericButtonWidget _recallShip;
    [Stored] GenericButtonWidget _locateShip;
    [Stored] FleetActionHandlerWidget _fleetActionHandler;
    [Stored] GenericButtonWidget _assignOfficers;

    /// <summary>The officers' faces, which lead to the crew as well, and tell why not when it can't be changed.</summary>
    [Stored] Button _officerIconButton;
    [Stored] TooltipTrigger _officerIconsTooltip;
    [Stored] FleetOfficersWidget _officers;

    /// <summary>How many could still come aboard.</summary>
    [Stored] NotificationPipWidget _officerPip;

    /// <summary>Leads to the greetings, and tells why not while there are none.</summary>
    [Stored] Button _hailingFrequenciesInventoryButton;
    [Stored] TooltipTrigger _hailingFrequenciesInfoTooltip;
    [Stored] HailingFrequenciesLocaleSettings _hailingFrequenciesLocaleSettings;
    [Stored] AutomatedFrequencyWidget _currentAutomatedFrequency;

    /// <summary>How many upgrades the player can pay for now.</summary>
    [Stored] TextLocalizer _upgradeCount;
    [Stored] Button[] _paginations = [];

    FleetPlayerData? _followed;

    FleetPlayerData Fleet => CanvasContext.CurrentFleet!;

    /// <summary>Nothing else keeps its crew from changing.</summary>
    bool NeedsRepair => Fleet is { HasShip: true, IsHome: true, Job: null } && (Fleet.IsDamaged || Fleet.IsDestroyed);

    protected override void AboutToShow()
    {
        if (CanvasContext?.CurrentFleet == null)
            return;

        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref FleetsManager.DidFleetUpgradeCountChanged, HandleUpgradeCountChanged);
        CanvasContext.CurrentFleetChanged.Callback = OnCurrentShipChanged;
        OnClick(_swapShip, DoChangeShip);
        OnClick(_upgradeShip, DoUpgradeShip);
        OnClick(_shipCosmetics, ShipCosmeticsButtonOnClick);
        OnClick(_recallShip, DoRecallShip);
        OnClick(_locateShip, DoLocateShip);
        OnClick(_assignOfficers, DoWhatTheCrewNeeds);
        OnClick(_officerIconButton, DoChangeOfficers);
        OnClick(_hailingFrequenciesInventoryButton, ShipHailingFrequencyButtonClick);
        Match(Sections.CurrentSection);
        OnCurrentShipChanged(Fleet, null);
    }

    protected override void AboutToHide()
    {
        _officers.Drop();
        _currentAutomatedFrequency.Drop();
        Follow(null);
        CanvasContext?.CurrentFleetChanged.RemoveCallback(OnCurrentShipChanged);
    }

    void Follow(FleetPlayerData? fleet)
    {
        if (_followed != null)
            _followed.OnStateChangedEvent -= ShowOrders;
        _followed = fleet;
        if (_followed != null)
            _followed.OnStateChangedEvent += ShowOrders;
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated)
            Match(status.CurrentSection);
        return CheckFeedback.Ok;
    }

    void Match(SectionID section) => _shipManagementAnimator.SetBoolSafe(ShowShipAssign, section == SectionID.ShipManagement_Selection);

    void OnCurrentShipChanged(FleetPlayerData? newFleet, FleetPlayerData? oldFleet)
    {
        Follow(newFleet);
        _shipTitle.SetIdentifierParams(Fleet.Index);
        System.Array.ForEach(_paginations, button => button.SceneObject.SetActive(CanvasContext.FleetList?.Count > 1));
        ShowOrders();
    }

    void ShowOrders()
    {
        var (fleet, hasShip) = (Fleet, Fleet.HasShip);
        _upgradeShip.OverrideInteractable(hasShip);
        _upgradeShip.OverrideAppearance(fleet.CanPerformFleetAction ? ButtonAppearanceType.Gold : ButtonAppearanceType.Secondary);
        _swapShip.OverrideInteractable(!hasShip || fleet.CanPerformFleetAction);
        _shipCosmetics.SetShown(hasShip && StarbaseManager.Instance.GetModuleData(ModuleIDConsts.HangarModuleId) is { CurrentLevel: > LevelWithoutLooks });
        _recallShip.SetShown(fleet.IsDeployed);
        _recallShip.OverrideInteractable(fleet.GetActionStatus(ActionType.Recall) == ActionStatus.Ready);
        WaveDefenseManager.Instance.ExplainRecall(_recallShip, fleet);
        _recallShip.SemaphoreButtonListener.SetSemaphoreIdentifiers(((IActionData)fleet).GetCategoryHash(ActionType.Recall), fleet.ID);
        _locateShip.SetShown(fleet.IsDeployed);
        ShowOfficers();
        ShowHailingFrequency();
        HandleUpgradeCountChanged(fleet, hasShip ? FleetsManager.Instance.ShipAvailableUpgradeCount(fleet) : 0);
    }

    /// <summary>A ship without a captain goes nowhere, so that comes first.</summary>
    void ShowOfficers()
    {
        _officers.SetShown(Fleet.HasShip);
        _officers.Present(null, Fleet.HasShip ? Fleet : null);
        _assignOfficers.OverrideTextContext(NeedsRepair ? RepairFirst : Fleet.Captain == null ? ChooseCaptain : Crew);
        _assignOfficers.OverrideAppearance(Fleet.Captain == null ? ButtonAppearanceType.Gold : ButtonAppearanceType.Secondary);
        _assignOfficers.OverrideInteractable(Fleet.CanPerformFleetAction || NeedsRepair);
        (_officerPip.ControlledByPipManager, _officerPip.Count) = (false, FleetsManager.CountSeatsToFill(Fleet));
        _officerIconButton.Interactable = Fleet.CanPerformFleetAction;
        _officerIconsTooltip.Enabled = !Fleet.CanPerformFleetAction;
    }

    void ShowHailingFrequency()
    {
        var hails = HailingFrequenciesManager.Instance;
        _currentAutomatedFrequency.SetShown(Fleet.HasShip);
        _currentAutomatedFrequency.Present(null, Fleet.HasShip ? Fleet : null);
        _hailingFrequenciesInventoryButton.Interactable = hails.IsFeatureUnlocked;
        _hailingFrequenciesInfoTooltip.Enabled = !hails.IsFeatureUnlocked;
        _hailingFrequenciesInfoTooltip.Description = new LocaleTextContext(_hailingFrequenciesLocaleSettings.InventoryInfoTooltipDescription) { TextParameters = [hails.MinimumLevelRequired] };
    }

    void HandleUpgradeCountChanged(FleetPlayerData fleet, int count)
    {
        if (fleet != Fleet)
            return;
        _upgradeCount.SceneObject.Transform.Parent!.SceneObject.SetActive(count > 0 && fleet.Job == null);
        _upgradeCount.SetTextParameters(count);
    }

    /// <summary>The section manager refuses a second change while one runs.</summary>
    void DoChangeShip() => SectionID.ShipManagement_Selection.Enter(CanvasContext);

    void DoUpgradeShip() => SectionID.ShipManagement_Upgrade.Enter(Fleet);

    void DoChangeOfficers() => SectionID.Officer_Assignment.Enter(Fleet);

    void DoWhatTheCrewNeeds()
    {
        if (NeedsRepair)
            _fleetActionHandler.RequestAction(Fleet, ActionType.Repair, -1, ActionBehaviour.Default, null);
        else
            DoChangeOfficers();
    }

    void ShipCosmeticsButtonOnClick() => SectionID.ShipCosmetics_Management.Enter(Fleet);

    void ShipHailingFrequencyButtonClick() => SectionID.HailingFrequencies_Inventory.Enter(Fleet);

    /// <summary>Calls the ship home, by a leap if it can, unless others count on it in a defence.</summary>
    void DoRecallShip()
    {
        var leaps = DeploymentManager.Instance.HasInstantWarpAbility(Fleet) && !Fleet.IsInWaveDefense;
        _fleetActionHandler.RequestAction(Fleet, ActionType.Recall, -1, leaps ? ActionBehaviour.Instant : ActionBehaviour.Default, null);
    }

    void DoLocateShip() => FleetsManager.Instance.RequestViewFleet(Fleet, false);
}
