using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Consumables;

/// <summary>The places for boosts, and beside them what can go into the one that the player has picked.</summary>
public class ConsumableItemsViewController : ViewController<ConsumablesSectionContext>
{
    static readonly BundleGroupConfig _offers = new(ShopCategory.Consumables, CurrencyType.Virtual, false);
    static readonly int HasSlotsParameter = NameHash.Of("HasSlots");
    static readonly int SlotTypeParameter = NameHash.Of("SlotType");
    static readonly int HasAllianceParameter = NameHash.Of("HasAlliance");
    static readonly int ClearButtonVisibleParameter = NameHash.Of("ClearButtonVisible");
    static readonly int HasConsumablesParameter = NameHash.Of("HasConsumablesForSelectedSlot");
    static readonly int ActivatedParameter = NameHash.Of("Category.ShowTrigger");

    [Stored] Animator _animator;
    [Stored] SelectableList _consumableSlotList;
    [Stored] BaseListContainer _inventoryItemList;
    [Stored] TextLocalizer _selectedCategoryText;
    [Stored] TextLocalizer _noInventoryItemsText;
    [Stored] GenericButtonWidget _clearSlotButton;
    [Stored] GenericButtonWidget _storeButton;
    [Stored] GenericButtonWidget _allianceButton;
    [Stored] PlaceKeeper _keeper;
    [Stored] ConsumableLocaleSettings _consumableLocaleSettings;

    readonly HashSet<long> _activeConsumableIds = [];
    int _selectedSlotIndex;

    public ConsumableSlotWidgetContext? SelectedSlot => CanvasContext?.GetSelectedVisibleEntitySlotAtIndex(_selectedSlotIndex);

    /// <summary>Counts in whatever place it is.</summary>
    public bool IsConsumableActive(long consumableId) => _activeConsumableIds.Contains(consumableId);

    protected override void AboutToShow()
    {
        _selectedSlotIndex = CanvasContext.InitiallySelectedEntitySlotId != null ? CanvasContext.GetInitiallySelectedEntitySlotIndex() : 0;
        CanvasContext.InitiallySelectedEntitySlotId = null;
        Hear(ref _consumableSlotList.SelectedElementChangedEvent, SlotSelected);
        Hear(CanvasContext.DirtyFlagsObservable, ContextChanged);
        OnClick(_clearSlotButton, ClearSlotClicked);
        OnClick(_storeButton, StoreClicked);
        _storeButton.OverrideInteractable(SectionSceneChangeController.IsOpen(SectionID.Shop_List));
        OnClick(_allianceButton, AllianceClicked);
        _allianceButton.OverrideInteractable(SectionSceneChangeController.IsOpen(SectionID.Alliance_Join));
        Hear(ref ConsumableEvents.ConsumableExpiredEvent, ConsumableChanged);
        Hear(ref ConsumableEvents.ConsumableActivatedEvent, ConsumableActivated);
        Hear(ref SlotEvents.SlotItemRemovedEvent, SlotItemRemoved);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        ShowSlots();
    }

    protected override void AboutToHide()
    {
        CanvasContext.InitiallySelectedEntitySlotId = SelectedSlot?.EntitySlot.Id;
        _consumableSlotList.ClearContents();
        _inventoryItemList.ClearContents();
    }

    /// <summary>Empties the list, too, for a tab without places.</summary>
    void ShowSlots()
    {
        _activeConsumableIds.Clear();
        _activeConsumableIds.UnionWith(CanvasContext.AllEntitySlots
            .Where(static slot => ConsumableManager.Instance.IsConsumableActiveInSlot(slot.SlotItemConsumableSpec, slot.EntitySlot))
            .Select(static slot => slot.SlotItemConsumableSpec!.Id));
        _animator.SetInteger(HasSlotsParameter, CanvasContext.SelectedVisibleEntitySlots.Count > 0 ? 1 : 0);
        _animator.SetInteger(SlotTypeParameter, CanvasContext.SelectedTab == ConsumableTab.Alliance ? 1 : 0);
        _animator.SetInteger(HasAllianceParameter, LocalPlayer.HasAlliance ? 1 : 0);
        _consumableSlotList.ClearAndGenerateContents(this, CanvasContext.SelectedVisibleEntitySlots);
        if (!_consumableSlotList.SelectElement(_selectedSlotIndex))
            ShowItems();
    }

    void ShowItems()
    {
        var category = SelectedSlot?.SlotAllowedConsumableCategoryConfig;
        var items = category == null ? [] : CanvasContext.GetItemsForSlotCategory(category.Id);
        if (category != null)
        {
            _selectedCategoryText.SetContext(new LocaleTextContext(_consumableLocaleSettings.ConsumableCategoryNameCapsContext) { IdentifierParameters = [category.LocaId] });
        }

        _keeper.Show(true, (int)CanvasContext.SelectedTab);
        _inventoryItemList.ClearAndGenerateContents(this, items);
        _animator.SetInteger(HasConsumablesParameter, items.Count > 0 ? 1 : 0);
        _noInventoryItemsText.SetContext(
            SelectedSlot?.SlotSpec?.ConsumableSlotSpecParams?.AutoReplaceable == true ? _consumableLocaleSettings.NoConsumablesAutoReplaceableMessageContext
            : CanvasContext.SelectedTab == ConsumableTab.Alliance ? _consumableLocaleSettings.NoAllianceConsumablesMessageContext
            : _consumableLocaleSettings.NoConsumablesMessageContext);
        RefreshClearButtonState();
    }

    void RefreshClearButtonState() => _animator.SetBool(ClearButtonVisibleParameter,
        SelectedSlot is { } slot && ConsumableManager.Instance.IsConsumableActiveInSlot(slot.SlotItemConsumableSpec, slot.EntitySlot)
        && (slot.EntityType != EntityType.Alliance || LocalPlayer.May(AlliancePermission.ClearAllianceBuff)));

    void SlotSelected(int index, object? slot)
    {
        _selectedSlotIndex = index;
        ShowItems();
    }

    void ContextChanged(int flags)
    {
        if ((flags & ConsumablesSectionContext.DirtyFlags.Tab) != 0)
            _selectedSlotIndex = 0;
        ShowSlots();
    }

    void ConsumableChanged(long consumableId) => ShowSlots();

    void ConsumableActivated(long consumableId)
    {
        ShowSlots();
        _animator.SetTrigger(ActivatedParameter);
    }

    void OnRankChanged(AllianceRank member) => ShowItems();

    void SlotItemRemoved(EntitySlot slot, long item)
    {
        if (slot.SlotType == SlotType.Consumable)
            ShowSlots();
    }

    void ClearSlotClicked()
    {
        if (SelectedSlot is not { SlotItemConsumableSpec: { } held } slot)
            return;

        _consumableLocaleSettings.ClearSlotConfirmationMessageBoxContext.Ask(() =>
            SlotManager.Instance.RequestClearEntitySlot(slot.EntitySlot, held.TargetType, new SemaphoreCallbackContainer<bool>(null, null, ConsumableManager.ActivateCategory, 0)));
    }

    void StoreClicked() => SectionID.Shop_List.Enter(_offers);
    void AllianceClicked() => SectionID.Alliance_Join.Enter();
}
