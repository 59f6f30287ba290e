/*
 * Supplies sample data for a screen: up to seven below-deck abilities from the officers in the
 * inventory, skipping officers without one.
 */
using System.Linq;

namespace Vantro.Orvex.Officers;

public sealed class BelowDeckAbilitiesViewControllerSample : ScreenSample
{
    public override object Make() => OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items
        .Select(static item => item.Officer.BelowDeckAbility as IBuffData).Where(static ability => ability != null).Take(7).ToList();
}
