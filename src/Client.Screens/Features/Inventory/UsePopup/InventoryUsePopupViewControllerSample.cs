using System.Linq;

namespace Vantro.Orvex.Inventories;

public sealed class InventoryUsePopupViewControllerSample : ScreenSample
{
    /// <summary>A new player's packages of Ironvar.</summary>
    public override object Make()
    {
        var package = Hub.InventoryManager.GetInventory(InventoryId.Resources)!.Items.First(static item => item.ClientSideType == InventoryItemType.InventoryResourceBatch);
        return Hub.InventoryManager.ContextOfPopup(ResourceSubtype.ResourceBatch, null, ActionType.View, package.ResourceData, null, null);
    }
}
