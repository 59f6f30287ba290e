using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.HUD;

/// <summary>What each shortcut does. ShortcutsManager.master.xml binds them.</summary>
public partial class ShortcutsManager
{
    public void OnInteriorAction() => SectionID.Starbase_Interior.Enter();
    public void OnExteriorAction() => SectionID.Starbase_Exterior.Enter();
    public void OnSystemAction() => NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, NodeAddress.InvalidNodeIdValue);

    /// <summary>Out of a system to its own star, from elsewhere to the player's.</summary>
    public void OnGalaxyAction()
    {
        if (SectionID.Navigation_System.IsCurrent)
            NavigationManager.Current.LeaveSystem();
        else
            NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_Galaxy, NodeAddress.InvalidNodeIdValue);
    }

    public void OnShopAction() => SectionID.Shop_List.Enter();
    public void OnShopOffersAction() => OpenShop(ShopCategory.Lumerac);
    public void OnGiftsAction() => OpenShop(ShopCategory.Chests);
    public void OnPeaceShieldAction() => InventoryManager.Instance.ShowPeaceShieldPopup(Hub.App.Services.GetService<StarbaseService>()?.GetShield());
    public void OnShipsAction() => SectionID.ShipConstruction_HullSelection.Enter();
    public void OnOfficersAction() => SectionID.OfficerInventory.Enter();
    public void OnFactionsAction() => SectionID.Shop_MainFactions.Enter();
    public void OnItemsAction() => SectionID.InventoryList.Enter();
    public void OnRefineryAction() => SectionID.Shop_Refining_List.Enter();
    public void OnInboxAction() => SectionID.Inbox_Main.Enter();
    public void OnMissionsAction() => SectionID.Missions_AcceptedList.Enter();
    public void OnAwayTeamsAction() => SectionID.Missions_AwayTeamsList.Enter();
    public void OnDailyGoalsAction() => SectionID.Missions_DailyGoals.Enter();
    public void OnFieldTrainingsAction() => SectionID.Achievement_List_Buckets.Enter();
    public void OnResearchLandingAction() => SectionID.Research_LandingPage.Enter();
    public void OnConsumablesAction() => SectionID.Consumables.Enter();
    public void OnChatAction() => ChatManager.Instance.OpenChannel(ChatManager.Instance.GetChannelFocusedForPreview().category, "");

    /// <summary>Takes the prize that waits.</summary>
    public void OnEventsAction()
    {
        var (tournament, source, hasReward) = ((ITournament?)null, TournamentSource.Solo, false);
        TournamentManager.Instance.GetHUDTournamentContextData(ref tournament, ref source, ref hasReward);
        if (hasReward && tournament != null)
            TournamentManager.Instance.ClaimRewardsWithPopup(tournament);
        else
            SectionID.Tournament_Group_Selection.Enter();
    }

    public void OnChallengesAction()
    {
        if (LocalPlayer.Profile?.Level >= ChallengeManager.Instance.MinimumLevelRequired)
            ChallengeManager.Instance.GoToRelevantChallengeSection();
        else
            TellClosed();
    }

    public void OnAllianceAction()
    {
        if (LocalPlayer.Alliance is { } alliance)
            SectionID.Alliance_Main.Enter(alliance);
        else
            SectionID.Alliance_Join.Enter();
    }

    public void OnHelpAllianceAction()
    {
        if (LocalPlayer.Alliance is { } alliance)
            SectionID.Alliance_Help.Enter(alliance);
        else
            TellClosed();
    }

    public void OnCommandAction()
    {
        // A station that has no such module needs none.
        if (Hub.App.Services.GetService<StarbaseService>()?.GetCurrentLevel(ModuleIDConsts.DrevanersBuildingId) is not (null or 0))
            SectionID.Drevaner_Management.Enter();
        else
            TellClosed();
    }

    public void OnShipManageAction()
    {
        if (Fleets.GetSelectedFleetData() is { } fleet)
            SectionID.ShipManagement_Details.Enter(fleet);
    }

    public void OnShipLocateAction()
    {
        if (Fleets.GetSelectedFleetData() is not { } fleet || fleet.CurrentState == FleetState.Destroyed)
        {
            TellNotNow();
            return;
        }

        HideInteraction();
        Fleets.RequestViewFleet(fleet, false);
    }

    /// <summary>Home with the chosen fleet, unless it is on its way there. Only where the player sees which one that is.</summary>
    public void OnShipRecallAction()
    {
        if (!Hud.IsPanelVisible(HUDElements.FleetBar) || Fleets.GetSelectedFleetData() is not { } fleet || !WayPlanner.CanRecall(fleet) || fleet.IsRecalled
            || DeploymentManager.Instance.TryGetPlannedCourse(fleet.ID, out var course) && course.IsRecallCourse)
        {
            TellNotNow();
            return;
        }

        HideInteraction();
        DeploymentManager.Instance.RecallFleet(fleet.ID, fleet.IsInWaveDefense, new CallbackContainer<int>(static _ => { }, static error => error.Show(), CallbackErrorHandling.HandleError));
    }

    public void SelectShip(int index)
    {
        if (Fleets.GetAllPlayerFleets()?.FirstOrDefault(fleet => fleet.Index == index) is not { HasShip: true } fleet)
            return;

        if (fleet.UiOrderIndex != Fleets.GetSelectedFleetIndex())
            Fleets.SelectPlayerFleetAtIndex(fleet.UiOrderIndex);
        else if (Hud.IsPanelVisible(HUDElements.FleetBar))
            Hud.SetPanelState(HUDElements.FleetBar, Hud.GetPanelState(HUDElements.FleetBar) == PanelState.Collapsed ? PanelState.Expanded : PanelState.Collapsed);
    }

    /// <summary>Not every page has the list.</summary>
    public void OnJobsAction()
    {
        if (!Hud.IsUnlocked(HUDElements.Jobs))
            TellClosed();
        else if (Hud.BaseConfiguration.Contains(HUDElements.Jobs))
            Hud.SetPanelState(HUDElements.Jobs, Hud.GetPanelState(HUDElements.Jobs) == PanelState.Collapsed ? PanelState.Open : PanelState.Collapsed);
    }

    public void ToggleNavigationFilter() => GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLE_PRESSED.Post();
    public void OnShowKeybindingsAction() => ShowKeybindings = !ShowKeybindings;

    /// <summary>The open shop only turns to the shelf.</summary>
    static void OpenShop(ShopCategory shelf)
    {
        if (SectionID.Shop_List.IsCurrent && ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_List) is { SupportedBundleGroups: { } shelves } shop)
            shop.BundleGroup = shelves.GetBundleGroupForCategory(shelf);
        else
            SectionID.Shop_List.Enter(new BundleGroupConfig(shelf, CurrencyType.Virtual, shelf == ShopCategory.Chests));
    }

    static void TellClosed() => UIManager.Instance.ShowTransientBox("section_not_open", "hud");
    static void TellNotNow() => UIManager.Instance.ShowTransientBox("order_not_now", "hud");

    static void HideInteraction()
    {
        var map = NavigationSectionManager.Instance;
        if (map != null && map.NavigationManager != null)
            map.NavigationManager.HideInteraction();
    }
}
