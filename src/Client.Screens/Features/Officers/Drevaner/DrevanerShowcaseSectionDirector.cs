using System;

namespace Vantro.Orvex.Drevaner;

/// <summary>One patron at a time, on the officers' stage. It is opened for one, or for a list to page through.</summary>
public class DrevanerShowcaseSectionDirector : StagedSectionDirector
{
    DrevanerInventorySectionContext? _inventorySectionContext;

    /// <summary>What the page of a patron keeps for the way back, as all visits share the list.</summary>
    sealed record Visit(DrevanerInventorySectionContext List, InventoryItem? Patron);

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
        var last = (storage.LastTriggerArgs ?? storage.GetState(MySectionId)) as Visit;
        var context = _inventorySectionContext = storage.LastTriggerArgs switch
        {
            Officer officer => CreateShowcaseSectionContext(officer),
            DrevanerInventorySectionContext given => given,
            _ => last?.List ?? CreateShowcaseSectionContext(null)
        };
        if (last?.Patron is { } patron)
            context.CurrentInventoryItem = patron;
        if (context.RequiresUpdate(DateTimeUtils.UtcNow))
        {
            var selected = context.CurrentInventoryItem;
            DrevanerManager.UpdateSectionContext(context);
            context.CurrentInventoryItem = selected;
        }

        return context;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_inventorySectionContext is { } shown)
            storage.SetState(MySectionId, new Visit(shown, shown.CurrentInventoryItem));
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
