using System;

namespace Vantro.Orvex.Inventories;

/// <summary>Ways out when something is missing.</summary>
public partial class InventoryManager
{
    public void ShowNonConvertibleResourcePopup(ResourceCostData resource, InventoryItem? itemData, Action? callbackOnHidden, ButtonLayoutMode layoutMode) =>
        Show(new NonConvertibleResourcePopupContext { CostData = new(resource), ItemData = itemData, OnPopupHidden = callbackOnHidden, ButtonLayoutMode = layoutMode });

    public void ShowNonConvertibleResourcePopup(JobType jobType, InventoryItem itemData, Action? callbackOnHidden, ButtonLayoutMode layoutMode) =>
        Show(new NonConvertibleResourcePopupContext { JobType = jobType, ItemData = itemData, OnPopupHidden = callbackOnHidden, ButtonLayoutMode = layoutMode });

    /// <summary>There are too few workers.</summary>
    public void ShowNonConvertibleResourcePopup(JobType jobType, InventoryItem itemData, long costAmount, long ownedAmount, Action? callbackOnHidden, ButtonLayoutMode layoutMode) =>
        Show(new NonConvertibleResourcePopupContext
        {
            JobType = jobType, ItemData = itemData, CostData = new(itemData.WorkerSpec, costAmount, ownedAmount), OnPopupHidden = callbackOnHidden, ButtonLayoutMode = layoutMode
        });

    /// <summary>The price in the premium currency.</summary>
    public ResourceData? GetResourceCost(ResourceSpec resourceSpec, long amount) => Resources.ResourceToHardCurrency(resourceSpec, amount);

    static void Show(NonConvertibleResourcePopupContext context) => Popups.NonConvertibleResourcePopup.LoadAndShowWithContext(context);
}
