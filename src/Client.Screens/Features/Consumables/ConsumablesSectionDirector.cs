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

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var place = (storage.LastTriggerArgs as SceneArgs)?[ConsumablesSceneArguments.ConsumablesMainSceneKey] as ConsumablesSceneArguments;
        _consumablesContext = new ConsumablesSectionContext
        {
            DataTabs = _tabs, SelectedTabIndex = (int)(place?.Tab ?? _defaultTab), InitiallySelectedEntitySlotId = place?.EntitySlotId
        };
        // This is how the section begins, not a tab that the player turned.
        _consumablesContext.DirtyFlagsObservable.ClearFlags();
        UpdateAllConsumableContextItems(false);
        return _consumablesContext;
    }

    protected override void ReleaseLocalContext()
    {
        base.ReleaseLocalContext();
        // The screen has just said which place was chosen.
        if (_consumablesContext is { } left)
            Sections.Storage.SetState(MySectionId, new SceneArgs
            {
                [ConsumablesSceneArguments.ConsumablesMainSceneKey] = new ConsumablesSceneArguments(left.SelectedTab, left.InitiallySelectedEntitySlotId)
            });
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
