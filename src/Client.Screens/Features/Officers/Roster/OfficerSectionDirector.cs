using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers;

/// <summary>
/// Leads to the officers: to all of them, or to one with the stage. Both show one list, so that an order or a choice made here holds there.
/// It can be opened for an officer, for an officer's item, or for a list of such items.
/// </summary>
public class OfficerSectionDirector : StagedSectionDirector
{
    [Stored] ResourceBarBehaviour _resourceBarBehaviour = ResourceBarBehaviour.SectionDefault;

    protected OfficerInventorySectionContext? _inventorySectionContext;

    /// <summary>What the page of an officer keeps for the way back, as all visits share the list.</summary>
    sealed record Visit(OfficerInventorySectionContext List, long Officer);

    static OfficerManager Officers => OfficerManager.Instance;

    protected override string Storyboard => "officer";

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _inventorySectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextReactiveEventCallback);
        _inventorySectionContext = ContextFor(storage.LastTriggerArgs ?? storage.GetState(SectionID.OfficerShowcase));
        storage.SetState(SectionID.OfficerShowcase, _inventorySectionContext);
        return _inventorySectionContext;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;

        UpdateSectionResources(_inventorySectionContext!.CurrentInventoryItem?.Officer);
        _inventorySectionContext.DirtyFlagsObservable.Subscribe(OnContextReactiveEventCallback,
            InventorySectionContext.DirtyFlags.Selection | OfficerInventorySectionContext.DirtyFlagsConsts.ActionCost);
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (MySectionId == SectionID.OfficerShowcase && _inventorySectionContext is { CurrentInventoryItem: { } shown } list)
            storage.SetState(MySectionId, new Visit(list, shown.RefId));
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _inventorySectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextReactiveEventCallback);
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _inventorySectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextReactiveEventCallback);
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    OfficerInventorySectionContext ContextFor(object? argument)
    {
        switch (argument)
        {
            case Visit visit:
                var known = ContextFor(visit.List);
                return known.CurrentInventoryItem?.RefId == visit.Officer ? known : Select(known, visit.Officer);

            case OfficerInventorySectionContext context:
                if (SectionID.OfficerInventory.IsCurrent)
                    context.OfficerTabOverride = -1;
                if (context.RequiresUpdate(DateTimeUtils.UtcNow))
                    Officers.UpdateSectionContext(context);
                return context;

            // These items are listed for this visit alone.
            case List<InventoryItem> items:
                return Select(Officers.GetOfficerSectionContext(items, DateTimeUtils.UtcNow), 0);

            case InventoryItem item:
                return Select(Officers.GetOfficerSectionContext(false), item.RefId);

            default:
                var all = Officers.GetOfficerSectionContext(true);
                all.OfficerTabOverride = -1;
                return argument is Officer officer ? Select(all, officer.Id) : MySectionId == SectionID.OfficerInventory ? all : Select(all, 0);
        }
    }

    /// <summary>The first one when nobody has the id. A tab stays open only for the officer with whom it was.</summary>
    static OfficerInventorySectionContext Select(OfficerInventorySectionContext context, long officer)
    {
        if (context.CurrentInventoryItem?.RefId != officer)
            context.OfficerTabOverride = -1;
        context.Sort();
        context.CurrentIndex = Math.Max(0, context.InventoryItemList.FindIndex(item => item.RefId == officer));
        return context;
    }

    void OnContextReactiveEventCallback(int flags) => UpdateSectionResources(_inventorySectionContext!.CurrentInventoryItem?.Officer);

    void UpdateSectionResources(Officer? selectedOfficer)
    {
        var (context, hard) = (_inventorySectionContext!, PlayerResourcesManager.Instance.GetMainHardCurrency());
        switch (_resourceBarBehaviour)
        {
            case ResourceBarBehaviour.HudDefault:
                context.UpdateResourceList(PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, 0, true), hard);
                break;
            case ResourceBarBehaviour.SectionDefault:
                context.UpdateResourceList((IList<ResourceData>?)null, hard);
                break;
            case ResourceBarBehaviour.SectionOverride:
                var isHere = selectedOfficer != null && selectedOfficer.State != OfficerState.Locked;
                context.UpdateResourceList(isHere ? selectedOfficer!.GetActionCost(ActionType.Promote)?.Select(static cost => cost.Owned).OfType<ResourceData>().ToList() : null, hard);
                break;
        }
    }
}
