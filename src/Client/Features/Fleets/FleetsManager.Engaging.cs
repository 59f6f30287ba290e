using System;
using System.Globalization;

namespace Vantro.Orvex.FleetManagement;

/// <summary>Attacks. Some cost the player the peace shield of the starbase, which is asked first.</summary>
public partial class FleetsManager
{
    const string NavigationTexts = "navigation";

    public void EngageTarget(BattleTargetData? battleTargetData)
    {
        if (battleTargetData == null)
        {
            ShowNavigationError("navigation_error_7");
            return;
        }

        var home = _starbaseServiceCache.Service?.PlayerStarbaseData;
        bool isShielded = home?.Shielded == true;
        bool dropsShield = battleTargetData.SelectedTargetFleet?.Hull?.PeaceShieldDownWhenAttacked == true;
        bool isPlayer = battleTargetData.TargetUser?.ProfileType == UserProfileDataType.OtherPlayer;
        if ((isPlayer || isShielded && dropsShield) && (isShielded || home?.IsCeaseFireActive == true))
            ShowLoseBubbleMessage(() => EngageTargetInternal(battleTargetData), false, null, dropsShield, IsThere(battleTargetData));
        else
            EngageTargetInternal(battleTargetData);
    }

    /// <summary>Asks whether the target is still there: others may beat it, and it may fly away.</summary>
    public static Func<bool> IsThere(BattleTargetData target) =>
        target.TargetFleetDeployedData is { ID: var fleet } && Deployments.GetDeployedFleet(fleet) != null ? () => Deployments.GetDeployedFleet(fleet) != null : static () => true;

    /// <param name="isDropShieldHostile">The target isn't a player, and the attack costs the shield all the same.</param>
    /// <param name="isStillTrue">Whether there is still something to go to.</param>
    public void ShowLoseBubbleMessage(Action? confirmedCallback, bool isJoiningArmada, Action? cancelledCallback, bool isDropShieldHostile, Func<bool> isStillTrue)
    {
        var question = MessageBoxContext.Message(new LocaleTextContext("lose_peace_shield_title", NavigationTexts), new LocaleTextContext(
            isDropShieldHostile ? "lose_peace_shield_hostile" : isJoiningArmada ? "lose_peace_shield_armada" : "lose_peace_shield_attack", NavigationTexts));
        question.ButtonMode = MessageBox.ButtonLayoutMode.OkCancel;
        question.ButtonColorMode = MessageBox.ButtonColorMode.BlueRed;
        question.TitleDecorMode = MessageBox.TitleDecorMode.Warning;
        question.IsStillTrue = isStillTrue;
        question.Ask(confirmedCallback, cancelledCallback);
    }

    /// <inheritdoc cref="ShowLoseBubbleMessage"/>
    public void ShowSwitchArmadaMessage(Action callback, Func<bool> isStillTrue)
    {
        var question = MessageBoxContext.Message(new LocaleTextContext("switch_armada_title", NavigationTexts), new LocaleTextContext("switch_armada_description", NavigationTexts));
        question.ButtonMode = MessageBox.ButtonLayoutMode.OkCancel;
        question.IsStillTrue = isStillTrue;
        question.Ask(callback);
    }

    public bool IsShipBeingRecalled(FleetDeployedData? fleetDeployedData) => fleetDeployedData != null
        && (fleetDeployedData.IsPlanningRecallCourse
            || Deployments.TryGetPlannedCourse(fleetDeployedData.ID, out var course) && course.IsRecallCourse);

    /// <returns>Whether anything is scanned.</returns>
    public bool ScanPOI(FleetPlayerData? fleetPlayerData, POI poi, CallbackContainer<QuickScanAbstractData> callbackContainer)
    {
        if (fleetPlayerData == null)
        {
            ShowNavigationError("navigation_error_8");
            return false;
        }

        GameEvents.UI_NAVIGATION_SCAN.Post();
        (QuickScanTargetType Type, object Target, string Name)? scan = poi.InteractableType switch
        {
            InteractableType.Planet => (QuickScanTargetType.PLANET, poi.ID, "Planet"),
            InteractableType.Starbase when poi.StringID is { } owner => (QuickScanTargetType.STARBASE, owner, "Starbase"),
            InteractableType.Fleet => (QuickScanTargetType.FLEET, poi.ID, Deployments.GetFleetType(poi.ID).ToString()),
            _ => null
        };
        if (scan is not { } wanted)
        {
            Debug.LogError("No valid poi type to scan");
            return false;
        }

        ReportTap(wanted.Name, $"{wanted.Target}", "Scan");
        ScanningManager.Instance.QuickScan(fleetPlayerData.ID, wanted.Type, wanted.Target, callbackContainer);
        NavigationDataEvents.TriggerSelectionClearedEvent();
        return true;
    }

    void EngageTargetInternal(BattleTargetData data)
    {
        if (IsShipBeingRecalled(Deployments.GetDeployedFleet(data.SelectedPlayerFleet?.Id ?? 0)))
            return;

        GameEvents.UI_NAVIGATION_ENGAGE.Post();
        var order = new PlotInterceptData { AttackingFleetId = data.PlayerID, TargetId = data.TargetID, NodeId = data.TargetNodeID };
        if (data.IsStarbase || data.IsAllianceStarbase)
        {
            order.TargetStringId = data.TargetUserID;
            order.TargetType = data.IsStarbase ? InteractableType.Starbase : InteractableType.AllianceStarbase;
        }
        else if (data is { TargetFleetCount: 1, SelectedTargetFleet: { FleetState: FleetState.Mining or FleetState.Capturing, FleetDeployedData: { DeployedFleet.MiningSlot: { } slot } holder } })
        {
            // Whoever holds a mine or relay is driven from there rather than hunted.
            SetWarpCourseToTarget(data.PlayerID, holder.Address.System, GameWorldService.GetTreeNode(slot.ParentID)?.Coords, slot.SlotID, TargetAction.Capture, null);
            return;
        }
        else
            order.TargetType = InteractableType.Fleet;

        if (!TryGetMap(out var map))
            return;
        order.TargetsWorldPosition = data.GetRelativePosition(map.ViewData.ViewingAddress.NodeDepth);
        map.PlotInterceptWithVerification(order);
        ReportTap(Deployments.GetFleetType(data.TargetID).ToString(), data.TargetID.ToString(CultureInfo.InvariantCulture), "Engage");
    }

    static void ReportTap(string target, string id, string button) =>
        Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, target, "NavigationInteractionUI", id, button, 0);

    static void ShowNavigationError(string description) => Hub.ErrorDialogMan.AddError(
        new LocaleTextContext("network_button_error_dialog_title", NavigationTexts), new LocaleTextContext(description, NavigationTexts));
}
