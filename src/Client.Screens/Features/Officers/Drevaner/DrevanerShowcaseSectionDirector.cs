using System;

namespace Vantro.Orvex.Drevaner;

/// <summary>One patron at a time, on the officers' stage. It is opened for one, or for a list to page through.</summary>
public class DrevanerShowcaseSectionDirector : StagedSectionDirector
{
    DrevanerInventorySectionContext? _inventorySectionContext;

    /// <summary>All patrons, with this one selected, or the first.</summary>
    public static DrevanerInventorySectionContext CreateShowcaseSectionContext(Officer? selectedOfficer)
    {
        var context = DrevanerManager.Instance.GetShowcaseSectionContext([.. Hub.InventoryManager.GetInventory(InventoryId.Commanders)?.Items ?? []], 0);
        if (selectedOfficer != null)
            context.CurrentIndex = Math.Max(0, context.InventoryItemList.FindIndex(item => item.Officer?.Id == selectedOfficer.Id));
        return context;
    }

    protected override string Storyboard => "commander";

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs switch
        {
            Officer officer => CreateShowcaseSectionContext(officer),
            DrevanerInventorySectionContext given => given,
            _ => storage.GetState(MySectionId) as DrevanerInventorySectionContext ?? CreateShowcaseSectionContext(null)
        };
        storage.SetState(MySectionId, _inventorySectionContext = context);
        if (context.RequiresUpdate(DateTimeUtils.UtcNow))
        {
            var selected = context.CurrentInventoryItem;
            DrevanerManager.UpdateSectionContext(context);
            context.CurrentInventoryItem = selected;
        }

        return context;
    }
}
