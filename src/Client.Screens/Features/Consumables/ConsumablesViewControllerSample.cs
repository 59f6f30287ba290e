namespace Vantro.Orvex.Consumables;

public sealed class ConsumablesViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = new ConsumablesSectionContext
        {
            DataTabs = new GenericButtonContext[]
            {
                new() { OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext("consumables_tab_player", "consumables") },
                new() { OverrideLabelConfiguration = true, MainTextContext = new LocaleTextContext("consumables_tab_alliance", "consumables") }
            }
        };
        context.PopulateConsumablesData(ConsumableTab.Player, Hub.InventoryManager.GetInventory(InventoryId.Consumables)?.Items.ToList() ?? []);
        return context;
    }
}
