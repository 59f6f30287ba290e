using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>One part of a ship from close by, with the button that improves it. What is missing is offered first.</summary>
public class ShipComponentUpgradeViewController : ViewController<ShipUpgradeContext>
{
    /// <summary>How the screen closes after an upgrade.</summary>
    const int HideWithVFX = 1;

    static readonly Dictionary<StatType, string> NamesOfGains = new()
    {
        [StatType.Attack] = "stats_ship_attack", [StatType.Defense] = "stats_ship_defense", [StatType.Health] = "stats_ship_health"
    };

    [Stored] ShipComponentUpgradeWidget _componentUpgradeWidget;

    /// <summary>What the whole ship gains; gone where that is nothing.</summary>
    [Stored] Label _gains;

    internal static int Category => (int)GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_UPGRADE_COMPONENT;

    public void RequestUpgrade(ComponentUpgradeContext context)
    {
        if (context.UpgradeSpec == null || context.Ship is not { } ship)
        {
            Debug.LogError("ShipComponentUpgradeViewController::RequestUpgrade – Cannot perform upgrade as the upgrade spec is null. Is this slot already fully upgraded?");
            return;
        }

        if (SemaphoreManager.IsActive(Category, LockOf(ship)))
            return;
        if (ship.Fleet is { CanPerformFleetAction: false } fleet)
            MessageUtility.ShowCannotPerformActionOnFleet(fleet.CurrentState);
        else if (CostHelperUtility.MeetsNonConvertibleRequirements(context.UpgradeCost))
            CostHelperUtility.Pay(context.UpgradeCost, () =>
                FleetsManager.Instance.RequestUpgrade(ship, context.SlotIndex, context.Spec, Category, LockOf(ship), new CallbackContainer<Ship>(OnUpgradeSuccess, null)));
        else
        {
            foreach (var missing in ResourcesUtilities.GetShortfallList(context.UpgradeCost ?? []))
            {
                if (!missing.Spec.CanBePurchased)
                    InventoryManager.Instance.ShowNonConvertibleResourcePopup(missing, null, null, InventoryManager.ButtonLayoutMode.CancelStore);
            }
        }
    }

    internal static long LockOf(Ship ship) => ship.ID.GetHashCode();

    protected override void AboutToShow()
    {
        _componentUpgradeWidget.Present(this, CanvasContext?.CurrentComponent);
        _gains.Text = string.Join("    ", CanvasContext?.Gains.Select(static gain =>
            LocaleUtilities.NameAndGain(new LocaleTextContext(NamesOfGains[gain.Type], "stats"), gain.Amount)) ?? []);
        _gains.SceneObject.SetActive(_gains.Text != "");
        GameEvents.UI_WINDOW_APPEAR_ANIMATION.Post();
    }

    protected override void AboutToHide()
    {
        _componentUpgradeWidget.Drop();
        GameEvents.UI_WINDOW_CLOSE_ANIMATION.Post();
    }

    void OnUpgradeSuccess(Ship ship)
    {
        SemaphoreManager.ClearSemaphore(MessageBox.SemaphoreCategoryAsInt);
        GameEvents.SHIPMANAGEMENT_UPGRADE_UPGRADE_COMPONENT_SUCCESS.Post(CanvasContext?.CurrentComponent);
        canvasController.Hide(HideWithVFX);
    }
}
