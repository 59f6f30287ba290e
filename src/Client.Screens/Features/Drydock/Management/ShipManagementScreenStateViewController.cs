using Standard_Assets.Vantro.Shared;
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HailingFrequencies;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Turns the screen of the dock from the fleet to the choice of its ship, and leads on from it.</summary>
public class ShipManagementScreenStateViewController : ViewController<ShipManagementViewContext>
{
    /// <summary>Of the hangar, whose next one brings the first looks.</summary>
    const int LevelWithoutLooks = 1;

    static readonly int ShowShipAssign = NameHash.Of("ShowShipAssign");
    static readonly LocaleTextContext Crew = new("crew_button", "crews");
    static readonly LocaleTextContext ChooseCaptain = new("choose_captain", "crews");

    [Stored] Animator _shipManagementAnimator = null!;
    [Stored] TextLocalizer _shipTitle = null!;
    [Stored] GenericButtonWidget _swapShip = null!;
    [Stored] GenericButtonWidget _upgradeShip = null!;
    [Stored] GenericButtonWidget _shipCosmetics = null!;
    [Stored] GenericButtonWidget _recallShip = null!;
    [Stored] GenericButtonWidget _locateShip = null!;
    [Stored] FleetActionHandlerWidget _fleetActionHandler = null!;
    [Stored] GenericButtonWidget _assignOfficers = null!;

    /// <summary>Their faces lead to the crew as well, and tell why not when it can't be changed.</summary>
    [Stored] Button _officerIconButton = null!;
    [Stored] TooltipTrigger _officerIconsTooltip = null!;
    [Stored] FleetOfficersWidget _officers = null!;

    /// <summary>Leads to the greetings, and tells why not while there are none.</summary>
    [Stored] Button _hailingFrequenciesInventoryButton = null!;
    [Stored] TooltipTrigger _hailingFrequenciesInfoTooltip = null!;
    [Stored] HailingFrequenciesLocaleSettings _hailingFrequenciesLocaleSettings = null!;
    [Stored] AutomatedFrequencyWidget _currentAutomatedFrequency = null!;

    /// <summary>How many upgrades the player can pay for now.</summary>
    [Stored] TextLocalizer _upgradeCount = null!;
    [Stored] Button[] _paginations = [];

    FleetPlayerData? _followed;

    FleetPlayerData Fleet => CanvasContext.CurrentFleet!;

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (CanvasContext?.CurrentFleet == null)
            return;

        Hub.SectionManager.OnEnterSection += OnEnterSection;
        FleetsManager.DidFleetUpgradeCountChanged += HandleUpgradeCountChanged;
        CanvasContext.CurrentFleetChanged.Callback = OnCurrentShipChanged;
        _swapShip.SubscribeToOnClick(DoChangeShip);
        _upgradeShip.SubscribeToOnClick(DoUpgradeShip);
        _shipCosmetics.SubscribeToOnClick(ShipCosmeticsButtonOnClick);
        _recallShip.SubscribeToOnClick(DoRecallShip);
        _locateShip.SubscribeToOnClick(DoLocateShip);
        _assignOfficers.SubscribeToOnClick(DoChangeOfficers);
        _officerIconButton.Clicked.Add(DoChangeOfficers);
        _hailingFrequenciesInventoryButton.Clicked.Add(ShipHailingFrequencyButtonClick);
        Match(Hub.SectionManager.CurrentSection);
        OnCurrentShipChanged(Fleet, null);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        Hub.SectionManager.OnEnterSection -= OnEnterSection;
        FleetsManager.DidFleetUpgradeCountChanged -= HandleUpgradeCountChanged;
        _swapShip.UnsubscribeFromOnClick(DoChangeShip);
        _upgradeShip.UnsubscribeFromOnClick(DoUpgradeShip);
        _shipCosmetics.UnsubscribeFromOnClick(ShipCosmeticsButtonOnClick);
        _recallShip.UnsubscribeFromOnClick(DoRecallShip);
        _locateShip.UnsubscribeFromOnClick(DoLocateShip);
        _assignOfficers.UnsubscribeFromOnClick(DoChangeOfficers);
        _officerIconButton.Clicked.Remove(DoChangeOfficers);
        _hailingFrequenciesInventoryButton.Clicked.Remove(ShipHailingFrequencyButtonClick);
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
        _swapShip.OverrideInteractable(!hasShip || fleet.CanPerformFleetAction);
        _shipCosmetics.SetShown(hasShip && StarbaseManager.Instance.GetModuleData(ModuleIDConsts.HangarModuleId) is { CurrentLevel: > LevelWithoutLooks });
        _recallShip.SetShown(fleet.IsDeployed);
        _recallShip.OverrideInteractable(fleet.GetActionStatus(ActionType.Recall) == ActionStatus.Ready);
        _recallShip.SemaphoreButtonListener.SetSemaphoreIdentifiers(((IActionData)fleet).GetCategoryHash(ActionType.Recall), fleet.ID);
        _locateShip.SetShown(fleet.IsDeployed);
        ShowOfficers();
        ShowHailingFrequency();
        HandleUpgradeCountChanged(fleet, hasShip ? FleetsManager.Instance.ShipAvailableUpgradeCount(fleet) : 0);
    }

    /// <summary>Without a captain the ship goes nowhere, so that comes first.</summary>
    void ShowOfficers()
    {
        _officers.SetShown(Fleet.HasShip);
        _officers.Present(null, Fleet.HasShip ? Fleet : null);
        _assignOfficers.OverrideTextContext(Fleet.Captain == null ? ChooseCaptain : Crew);
        _assignOfficers.OverrideAppearance(Fleet.Captain == null ? ButtonAppearanceType.Gold : ButtonAppearanceType.Secondary);
        _assignOfficers.OverrideInteractable(Fleet.CanPerformFleetAction);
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
    void DoChangeShip() => Hub.SectionManager.TriggerSectionChange(SectionID.ShipManagement_Selection, CanvasContext);

    void DoUpgradeShip() => Hub.SectionManager.TriggerSectionChange(SectionID.ShipManagement_Upgrade, Fleet);

    void DoChangeOfficers() => Hub.SectionManager.TriggerSectionChange(SectionID.Officer_Assignment, Fleet);

    void ShipCosmeticsButtonOnClick() => Hub.SectionManager.TriggerSectionChange(SectionID.ShipCosmetics_Management, Fleet);

    void ShipHailingFrequencyButtonClick() => Hub.SectionManager.TriggerSectionChange(SectionID.HailingFrequencies_Inventory, Fleet);

    void DoRecallShip() => _fleetActionHandler.RequestAction(Fleet, ActionType.Recall, -1, ActionBehaviour.Default, null);

    void DoLocateShip() => FleetsManager.Instance.RequestViewFleet(Fleet, false);
}
