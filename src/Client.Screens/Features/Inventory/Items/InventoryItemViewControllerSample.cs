namespace Vantro.Orvex.Inventories;

public sealed class InventoryItemViewControllerSample : ScreenSample
{
    /// <summary>A few parts of a ship's plan.</summary>
    public override object Make()
    {
        var plan = SpecManager.Instance.GetBlueprintSpec(6)!;
        return new InventoryItem(plan, plan.Hull, 3, true);
    }
}
