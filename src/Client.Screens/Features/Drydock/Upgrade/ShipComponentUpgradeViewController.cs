using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.ManagerUtilities;
using Vantro.OrvexServer.Models;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.ShipManagement;

/// <summary>One part of a ship from close by, with the button that improves it. What is missing is offered first.</summary>
public class ShipComponentUpgradeViewController : ViewController<ShipUpgradeContext>
{
    /// <summary>How the screen closes after an upgrade.</summary>
    const int HideWithVFX = 1;

    [Stored] ShipComponentUpgradeWidget _componentUpgradeWidget = null!;

    internal static int Category => (int)GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_UPGRADE_COMPONENT;

    public void RequestUpgrade(ComponentUpgradeContext context)
    {
        if (context.UpgradeSpec == null || context.Ship is not { } ship)
        {
            Debug.LogError("ShipComponentUpgradeViewController::RequestUpgrade – Cannot perform upgrade as the upgrade spec is null. Is this slot already fully upgraded?");
            return;
        }

        if (SemaphoreManager.Instance.IsActive(Category, LockOf(ship)))
            return;
        if (ship.Fleet is { CanPerformFleetAction: false } fleet)
            MessageUtility.ShowCannotPerformActionOnFleet(fleet.CurrentState);
        else if (ResourcesUtilities.CanAfford(context.UpgradeCost))
            FleetsManager.Instance.RequestUpgrade(ship, context.SlotIndex, context.Spec, Category, LockOf(ship), new CallbackContainer<Ship>(OnUpgradeSuccess, null));
        else if (CostHelperUtility.MeetsNonConvertibleRequirements(context.UpgradeCost))
            CostHelperUtility.EvaluateCosts(context.UpgradeCost, true, () => RequestUpgrade(context), null, true, false);
        else
        {
            foreach (var missing in ResourcesUtilities.GetShortfallList(context.UpgradeCost))
            {
                if (!missing.Spec.CanBePurchased)
                    InventoryManager.Instance.ShowNonConvertibleResourcePopup(missing, null, null, InventoryManager.ButtonLayoutMode.CancelStore);
            }
        }
    }

    internal static long LockOf(Ship ship) => ship.ID.GetHashCode();

    protected override void AboutToShow()
    {
        base.AboutToShow();
        _componentUpgradeWidget.Present(this, CanvasContext?.CurrentComponent);
        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_WINDOW_APPEAR_ANIMATION, null);
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        _componentUpgradeWidget.Drop();
        Hub.Events.EventMessenger.PostEvent(GameEvents.UI_WINDOW_CLOSE_ANIMATION, null);
    }

    void OnUpgradeSuccess(Ship ship)
    {
        SemaphoreManager.Instance.ClearSemaphore(MessageBox.SemaphoreCategoryAsInt, SemaphoreManager.Reason.Unspecified);
        Hub.Events.EventMessenger.PostEvent(GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS, CanvasContext?.CurrentComponent);
        canvasController.Hide(HideWithVFX);
    }
}
