using System.Linq;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Challenges;
using Vantro.Orvex.Chat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.HUD;

/// <summary>What each shortcut does. ShortcutsManager.master.xml binds them.</summary>
public partial class ShortcutsManager
{
    public void OnInteriorAction() => Go(SectionID.Starbase_Interior);
    public void OnExteriorAction() => Go(SectionID.Starbase_Exterior);
    public void OnSystemAction() => NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, NodeAddress.InvalidNodeIdValue);
    public void OnGalaxyAction() => NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_Galaxy, NodeAddress.InvalidNodeIdValue);
    public void OnShopOffersAction() => Go(SectionID.Shop_List);
    public void OnShipsAction() => Go(SectionID.ShipConstruction_HullSelection);
    public void OnOfficersAction() => Go(SectionID.OfficerInventory);
    public void OnFactionsAction() => Go(SectionID.Shop_MainFactions);
    public void OnItemsAction() => Go(SectionID.InventoryList);
    public void OnRefineryAction() => Go(SectionID.Shop_Refining_List);
    public void OnInboxAction() => Go(SectionID.Inbox_Main);
    public void OnMissionsAction() => Go(SectionID.Missions_AcceptedList);
    public void OnAwayTeamsAction() => Go(SectionID.Missions_AwayTeamsList);
    public void OnDailyGoalsAction() => Go(SectionID.Missions_DailyGoals);
    public void OnFieldTrainingsAction() => Go(SectionID.Achievement_List_Buckets);
    public void OnResearchLandingAction() => Go(SectionID.Research_LandingPage);
    public void OnConsumablesAction() => Go(SectionID.Consumables);
    public void OnChatAction() => ChatManager.Instance.OpenChannel(ChatManager.Instance.GetChannelFocusedForPreview().category, "");

    /// <summary>Takes the prize that waits.</summary>
    public void OnEventsAction()
    {
        var (tournament, source, hasReward) = ((ITournament?)null, TournamentSource.Solo, false);
        TournamentManager.Instance.GetHUDTournamentContextData(ref tournament, ref source, ref hasReward);
        if (hasReward && tournament != null)
            TournamentManager.Instance.ClaimRewardsWithPopup(tournament);
        else
            Go(SectionID.Tournament_Group_Selection);
    }

    public void OnChallengesAction()
    {
        if (UserProfileManager.Instance.GetLocalUserProfile()?.Level >= ChallengeManager.Instance.MinimumLevelRequired)
            ChallengeManager.Instance.GoToRelevantChallengeSection();
    }

    public void OnAllianceAction()
    {
        if (AllianceManager.Instance.GetLocalAllianceProfile() is { } alliance)
            Go(SectionID.Alliance_Main, alliance);
        else
            Go(SectionID.Alliance_Join);
    }

    public void OnHelpAllianceAction()
    {
        if (AllianceManager.Instance.GetLocalAllianceProfile() is { } alliance)
            Go(SectionID.Alliance_Help, alliance);
    }

    public void OnCommandAction()
    {
        if (Hub.App.Services.GetService<StarbaseService>()?.GetCurrentLevel(ModuleIDConsts.DrevanersBuildingId) > 0)
            Go(SectionID.Drevaner_Management);
    }

    public void OnShipManageAction()
    {
        if (FleetsManager.Instance.GetSelectedFleetData() is { } fleet)
            Go(SectionID.ShipManagement_Details, fleet);
    }

    public void OnShipLocateAction()
    {
        if (FleetsManager.Instance.GetSelectedFleetData() is not { } fleet || fleet.CurrentState == FleetState.Destroyed)
            return;
        HideInteraction();
        FleetsManager.Instance.RequestViewFleet(fleet, false);
    }

    /// <summary>Home with the chosen fleet, unless it is on its way there. Only where the player sees which one that is.</summary>
    public void OnShipRecallAction()
    {
        if (!Hub.HudManager.IsPanelVisible(HUDElements.FleetBar) || FleetsManager.Instance.GetSelectedFleetData() is not { } fleet || !WayPlanner.CanRecall(fleet) || fleet.IsRecalled
            || DeploymentManager.Instance.TryGetPlannedCourse(fleet.ID, out var course) && course.IsRecallCourse)
            return;
        HideInteraction();
        DeploymentManager.Instance.RecallFleet(fleet.ID, fleet.IsInWaveDefense, new CallbackContainer<int>(static _ => { }, static _ => { }, CallbackErrorHandling.HandleError));
    }

    public void SelectShip(int index)
    {
        if (FleetsManager.Instance.GetAllPlayerFleets()?.FirstOrDefault(fleet => fleet.Index == index) is not { HasShip: true } fleet)
            return;

        if (fleet.UiOrderIndex != FleetsManager.Instance.GetSelectedFleetIndex())
            FleetsManager.Instance.SelectPlayerFleetAtIndex(fleet.UiOrderIndex);
        else if (Hub.HudManager.IsPanelVisible(HUDElements.FleetBar))
            Hub.HudManager.SetPanelState(HUDElements.FleetBar, Hub.HudManager.GetPanelState(HUDElements.FleetBar) == PanelState.Collapsed ? PanelState.Expanded : PanelState.Collapsed);
    }

    public void OnJobsAction() => Hub.HudManager.SetPanelState(HUDElements.Jobs, Hub.HudManager.GetPanelState(HUDElements.Jobs) == PanelState.Collapsed ? PanelState.Open : PanelState.Collapsed);
    public void ToggleNavigationFilter() => Hub.Events.EventMessenger.PostEvent(GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLE_PRESSED, null);
    public void OnShowKeybindingsAction() => ShowKeybindings = !ShowKeybindings;

    static void Go(SectionID section, object? argument = null) => Hub.SectionManager.TriggerSectionChange(section, argument);

    static void HideInteraction()
    {
        var map = NavigationSectionManager.Instance;
        if (map != null && map.NavigationManager != null)
            map.NavigationManager.HideInteraction();
    }
}
