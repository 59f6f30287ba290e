using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Consumables;

/// <summary>The places for boosts on each tab, and what the player has for them. Screens hear of changes once a frame.</summary>
public class ConsumablesSectionContext : ITabBar, IReactiveObservable
{
    static readonly int TabCount = Enum.GetValues<ConsumableTab>().Length;

    readonly List<ConsumableSlotWidgetContext>[] _entitySlots = Lists();
    readonly List<ConsumableSlotWidgetContext>[] _visibleEntitySlots = Lists();
    readonly Dictionary<long, List<InventoryItem>>[] _consumableItems = Enumerable.Range(0, TabCount).Select(static _ => new Dictionary<long, List<InventoryItem>>()).ToArray();
    int _selectedTabIndex;

    public static class DirtyFlags
    {
        public const int Tab = 1;
        public const int Player = 2;
        public const int Alliance = 4;
        public const int Items = 8;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IList? DataTabs { get; set; }
    public PipTypeFilter[]? Pips => null;
    public int Pip => 0;
    public InputAction[]? ShortcutInputActions => null;

    /// <summary>The slot to begin with, until the screen has found it. Once the screen has gone it is the one that was chosen last.</summary>
    public long? InitiallySelectedEntitySlotId { get; set; }

    public ConsumableTab SelectedTab => (ConsumableTab)_selectedTabIndex;

    public int SelectedTabIndex { get => _selectedTabIndex; set => DirtyFlagsObservable.Set(ref _selectedTabIndex, value, DirtyFlags.Tab); }

    public List<ConsumableSlotWidgetContext> SelectedEntitySlots => _entitySlots[_selectedTabIndex];
    public List<ConsumableSlotWidgetContext> SelectedVisibleEntitySlots => _visibleEntitySlots[_selectedTabIndex];

    /// <summary>The slots of all tabs.</summary>
    public IEnumerable<ConsumableSlotWidgetContext> AllEntitySlots => _entitySlots.SelectMany(static slots => slots);
    static ConsumableManager Consumables => ConsumableManager.Instance;

    public static ConsumableTab GetTabForEntityType(EntityType entityType) => entityType == EntityType.Alliance ? ConsumableTab.Alliance : ConsumableTab.Player;
    public static EntityType GetEntityTypeForTab(ConsumableTab tab) => tab == ConsumableTab.Alliance ? EntityType.Alliance : EntityType.Player;

    /// <summary>Leads to a place for boosts.</summary>
    public static void Open(EntityType owner, long slotId) => SectionID.Consumables.Enter(new SceneArgs
    {
        [ConsumablesSceneArguments.ConsumablesMainSceneKey] = new ConsumablesSceneArguments(GetTabForEntityType(owner), slotId)
    });

    /// <param name="consumables">All that the player has for the tab, in the order of the lists.</param>
    public void PopulateConsumablesData(ConsumableTab tab, List<InventoryItem> consumables)
    {
        var slots = _entitySlots[(int)tab];
        Consumables.GetConsumableSlotWidgetContexts(GetEntityTypeForTab(tab), slots);
        PopulateTabItems((int)tab, slots, consumables);
        UpdateVisibleEntitySlots((int)tab);
    }

    /// <summary>A place for one category gets what belongs to it, one for several gets everything.</summary>
    public void PopulateTabItems(int tabIndex, List<ConsumableSlotWidgetContext> slots, List<InventoryItem> consumables)
    {
        var items = _consumableItems[tabIndex];
        var forAll = Consumables.GetMultiCategoryConfigIdForEntityType(GetEntityTypeForTab((ConsumableTab)tabIndex));
        items.Clear();
        foreach (var category in slots.Select(static slot => slot.SlotAllowedConsumableCategoryConfig?.Id).OfType<long>().Distinct())
            items.Add(category, category == forAll ? consumables : consumables.FindAll(item => item.ConsumableSpec.Category == category));
    }

    public void UpdateVisibleEntitySlots(int tabIndex)
    {
        var visible = _visibleEntitySlots[tabIndex];
        visible.Clear();
        visible.AddRange(_entitySlots[tabIndex].Where(slot => slot.SlotAllowedConsumableCategoryConfig is { } config
            && (!config.HideWhenNoConsumableAvailable || Consumables.IsConsumableActiveInSlot(slot.SlotItemConsumableSpec, slot.EntitySlot)
                || _consumableItems[tabIndex].GetValueOrDefault(config.Id) is { Count: > 0 })));
    }

    /// <summary>Lists what fits, on the selected tab.</summary>
    public List<InventoryItem> GetItemsForSlotCategory(long slotCategoryId) => _consumableItems[_selectedTabIndex].GetValueOrDefault(slotCategoryId) ?? [];

    public ConsumableSlotWidgetContext? GetSelectedVisibleEntitySlotAtIndex(int index) => SelectedVisibleEntitySlots.ElementAtOrDefault(index);

    /// <summary>The first one when it isn't there.</summary>
    public int GetInitiallySelectedEntitySlotIndex() => Math.Max(0, SelectedVisibleEntitySlots.FindIndex(slot => slot.EntitySlot.Id == InitiallySelectedEntitySlotId));

    static List<ConsumableSlotWidgetContext>[] Lists() => Enumerable.Range(0, TabCount).Select(static _ => new List<ConsumableSlotWidgetContext>()).ToArray();
}
