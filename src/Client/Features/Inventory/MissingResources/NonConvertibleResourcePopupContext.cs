using System;

namespace Vantro.Orvex.Inventories;

public class NonConvertibleResourcePopupContext
{
    /// <summary>Null when it isn't known how much is missing.</summary>
    public NonConvertibleCostData? CostData;

    /// <summary>What the popup shows; null for the resource itself.</summary>
    public InventoryItem? ItemData;
    public Action? OnPopupHidden;
    public InventoryManager.ButtonLayoutMode ButtonLayoutMode;

    /// <summary>The kind of the workers that are missing.</summary>
    public JobType JobType;
}
