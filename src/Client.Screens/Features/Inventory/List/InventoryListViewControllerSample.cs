/*
 * Previews the list screen with the context of the Speedups tab.
 */
namespace Vantro.Orvex.Inventories;

public sealed class InventoryListViewControllerSample : ScreenSample
{
    public override object Make() => Hub.InventoryManager.GetContextForInventoryTab(InventoryTabOptions.Speedups);
}
