using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>Leads to all that came out of crates.</summary>
public class ShopSummaryDirector : ShopGenericDirector
{
    protected override int SemaphoreGameEvent => (int)GameEvents.SHOP_UI_LOAD;

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        answer = CheckFeedback.Ok;
        return true;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (storage.LastTriggerArgs is List<List<InventoryItem>> crates && _shopSectionContext is { } context)
            context.AllItemsList = crates;
        answer = CheckFeedback.Ok;
        return true;
    }
}
