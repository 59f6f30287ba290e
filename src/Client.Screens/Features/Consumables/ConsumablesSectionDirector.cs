using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Consumables;

/// <summary>Leads to the boosts, and keeps their screen up to date while it is open.</summary>
public class ConsumablesSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] GenericButtonContext[] _tabs = [];
    [Stored] ConsumableTab _defaultTab;

    readonly SortFunction _consumablesComparer = SortFunction.Generate("", SortingPredicates.InventoryConsumablesGradePredicate);
    ConsumablesSectionContext? _consumablesContext;
    int _selectedTabIndex;
    long? _selectedSlot;

    protected override void OnCreated() => _selectedTabIndex = (int)_defaultTab;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!status.isGoBackStep)
            (_selectedTabIndex, _selectedSlot) = ((int)_defaultTab, null);
        return base.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _consumablesContext = new ConsumablesSectionContext { DataTabs = _tabs, SelectedTabIndex = _selectedTabIndex, InitiallySelectedEntitySlotId = _selectedSlot };
        if (!Sections.Activation.isGoBackStep && (storage.LastTriggerArgs as SceneArgs)?[ConsumablesSceneArguments.ConsumablesMainSceneKey] is ConsumablesSceneArguments place)
            (_consumablesContext.SelectedTabIndex, _consumablesContext.InitiallySelectedEntitySlotId) = ((int)place.Tab, place.EntitySlotId);
        // This is how the section begins, not a tab that the player turned.
        _consumablesContext.DirtyFlagsObservable.ClearFlags();
        UpdateAllConsumableContextItems(false);
        return _consumablesContext;
    }

    protected override void ReleaseLocalContext()
    {
        base.ReleaseLocalContext();
        if (_consumablesContext != null)
            (_selectedTabIndex, _selectedSlot) = (_consumablesContext.SelectedTabIndex, _consumablesContext.InitiallySelectedEntitySlotId);
        _consumablesContext = null;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;

        Hear(ref LifecycleManagerEvents.LifecycleUpdatedEvent, OnLifecycleUpdated);
        Hear(ref SlotEvents.SlotsOfTypeUpdatedEvent, OnSlotsUpdated);
        Hear(ref InventoryEvents.InventoryUpdatedEvent, OnInventoryUpdated);
        Hear(ref BuffEvents.BuffActivatedEvent, OnBuffActivated);
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionExitSleepOrDrop(status, storage, ref answer))
            return false;

        return true;
    }

    void UpdateAllConsumableContextItems(bool updateDirtyFlags)
    {
        if (_consumablesContext == null || Hub.InventoryManager.GetInventory(InventoryId.Consumables) is not { } inventory)
            return;

        foreach (var tab in System.Enum.GetValues<ConsumableTab>())
        {
            var owner = ConsumablesSectionContext.GetEntityTypeForTab(tab);
            var items = inventory.Items.Where(item => item is { Amount: > 0, ConsumableSpec: { ConsumableType: ConsumableType.Buff } spec } && spec.TargetType == owner).ToList();
            items.SafeSort(Comparer<InventoryItem>.Create(_consumablesComparer.Ascending));
            _consumablesContext.PopulateConsumablesData(tab, items);
            if (updateDirtyFlags)
                _consumablesContext.DirtyFlagsObservable.SetFlag(FlagOf(tab) | ConsumablesSectionContext.DirtyFlags.Items);
        }
    }

    void OnLifecycleUpdated() => _consumablesContext?.DirtyFlagsObservable.TriggerReactiveEvent();
    void OnInventoryUpdated() => UpdateAllConsumableContextItems(true);

    void OnSlotsUpdated(SlotType type)
    {
        if (type == SlotType.Consumable)
            UpdateAllConsumableContextItems(true);
    }

    /// <summary>The place knew before that it has something, but not that it works.</summary>
    void OnBuffActivated(BuffData buff)
    {
        if (_consumablesContext?.SelectedEntitySlots.Exists(slot => slot.SlotItemConsumableSpec?.ConsumableBuffSpecParams?.BuffId == buff.Id) == true)
            _consumablesContext.DirtyFlagsObservable.SetFlag(FlagOf(_consumablesContext.SelectedTab) | ConsumablesSectionContext.DirtyFlags.Items);
    }

    static int FlagOf(ConsumableTab tab) => tab == ConsumableTab.Alliance ? ConsumablesSectionContext.DirtyFlags.Alliance : ConsumablesSectionContext.DirtyFlags.Player;
}
