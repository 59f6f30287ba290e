using System.Collections.Generic;
using System.Numerics;
using static Vantro.Orvex.Inventories.InventorySectionContext;

namespace Vantro.Orvex.Inventories;

/// <summary>The things of the player in tabs and groups. The picked one is shown beside the list, or in a section of its own.</summary>
public class InventoryListViewController : ViewController<InventorySectionContext>, IDataContextProvider
{
    static readonly int ThingsParameter = NameHash.Of("Things");

    [Stored] SelectableList _itemListContainer;

    /// <summary>A tab with a single thing shows that instead of a list, and an empty one has nothing to show beside it.</summary>
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Where a picked thing is shown; null for the list's own screen.</summary>
    [Stored] SectionID _targetSection;
    [Stored] bool _opensTargetSection;

    /// <summary>Another order begins at the top.</summary>
    [Stored] bool _resetScrollOnSort = true;
    [Stored(Optional = true)] SortWidgetReborn? _sortWidget;
    [Stored(Optional = true)] TabBarViewController? _tabBarViewController;
    [Stored(Optional = true)] InventoryListNewFlagsClearerWidget? _newFlagsClearer;
    /// <summary>Has a word about each tab.</summary>
    [Stored(Optional = true)] PlaceKeeper? _keeper;
    [Stored(Optional = true)] SceneObject? _noItemsMessage;
    [Stored(Optional = true)] TextLocalizer? _noItemsText;

    /// <summary>The buttons beside what is picked, and below the words of an empty tab.</summary>
    [Stored(Optional = true)] GenericButtonWidget[] _storeButtons = [];
    [Stored(Optional = true)] GenericButtonWidget? _infoButton;
    [Stored(Optional = true)] InventoryLocaleSettings? _localeSettings;
    [Stored(Optional = true)] InventoryStoreTabSettings? _inventoryStoreTabSettings;

    readonly GenericInfoPopupContext _infoPopupContext = new();
    int _selectedSortIndexCache;

    /// <summary>Where the player has left the list of each tab.</summary>
    readonly Dictionary<int, Vector2> _places = [];
    bool _isTurning;

    RectTransform Things => _itemListContainer.GetComponent<ScrollView>()!.Content!;
    int SelectedSort => CanvasContext.SortOptions != null ? CanvasContext.SortOptions.SelectedSortingOptionIndex : -1;

    protected override void AboutToShow()
    {
        _selectedSortIndexCache = SelectedSort;
        if (!Sections.Activation.isGoBackStep)
            _places.Clear();
        CanvasContext.Sort();
        Hear(CanvasContext.DirtyFlagsObservable, ContextUpdated);
        if (_tabBarViewController != null)
            Hear(ref _tabBarViewController.DidChangeSelectedTabEvent, TabChanged);
        foreach (var button in _storeButtons)
        {
            OnClick(button, StoreClicked);
            button.OverrideInteractable(SectionSceneChangeController.IsOpen(SectionID.Shop_List));
        }

        OnClick(_infoButton, InfoClicked);
        ShowList();
        ShowTab(CanvasContext.SelectedTabIndex);
        _sortWidget.Present(this, CanvasContext.SortOptions);
    }

    protected override void AboutToHide()
    {
        _itemListContainer.SelectedElementChangedEvent -= ItemSelected;
        _sortWidget.Drop();
        _newFlagsClearer.Drop();
    }

    void ShowList()
    {
        var items = CanvasContext.InventoryItemList;
        if (_keeper != null)
            _keeper.Show(true, CanvasContext.SelectedTabIndex);
        // Over a single thing a heading says what the thing does.
        if (CanvasContext.GroupingData is { Count: > 0 } groups && groups.Count < items.Count)
            _itemListContainer.ClearAndGenerateContents(this, items, groups);
        else
            _itemListContainer.ClearAndGenerateContents(this, items);
        _newFlagsClearer.Present(this, items);
        if (_isTurning && _places.TryGetValue(CanvasContext.SelectedTabIndex, out var place))
            Things.AnchoredPosition = place;
        _isTurning = false;

        // Something is always shown beside the list.
        if (!_opensTargetSection && CanvasContext.CurrentInventoryItem == null && items.Count > 0)
            CanvasContext.CurrentIndex = 0;
        // A selection by the code is no choice of the player's.
        _itemListContainer.SelectedElementChangedEvent -= ItemSelected;
        _itemListContainer.SelectElement(CanvasContext.CurrentIndex);
        _itemListContainer.SelectedElementChangedEvent += ItemSelected;
        if (_noItemsMessage != null)
            _noItemsMessage.SetActive(items.Count == 0);
        if (_animator != null)
            _animator.SetIntegerSafe(ThingsParameter, System.Math.Min(items.Count, 2));
    }

    void ShowTab(int index)
    {
        if (_infoButton != null)
            _infoButton.SceneObject.SetActive(index == InventoryTabOptions.Lootcrates.Index);
        if (_noItemsText != null && _localeSettings != null)
            _noItemsText.SetContext(_localeSettings.GetTabNoItemsContext(index));
    }

    void ContextUpdated(int flags)
    {
        if ((flags & DirtyFlags.Items) != 0)
            ShowList();
        if ((flags & DirtyFlags.Order) == 0 || !_resetScrollOnSort || SelectedSort == _selectedSortIndexCache)
            return;
        _selectedSortIndexCache = SelectedSort;
        _itemListContainer.TrySetNormalisedPosition(0, 0, null);
    }

    void ItemSelected(int index, object? item)
    {
        if (index < 0 || index == CanvasContext.CurrentIndex && !_opensTargetSection)
            return;
        CanvasContext.CurrentIndex = index;
        if (_opensTargetSection)
            _targetSection.Enter(CanvasContext);
    }

    void TabChanged(int index, object? tab)
    {
        _places[CanvasContext.SelectedTabIndex] = Things.AnchoredPosition;
        _isTurning = true;
        CanvasContext.CurrentIndex = -1;
        ShowTab(index);
    }

    void StoreClicked()
    {
        if (_inventoryStoreTabSettings != null)
            SectionID.Shop_List.Enter(_inventoryStoreTabSettings.TryGetShopCategoryForTabIndex(CanvasContext.SelectedTabIndex));
    }

    void InfoClicked()
    {
        if (_localeSettings != null && _infoPopupContext.SetupTitle(_localeSettings.ChestsLimitInfoTitleContext, _localeSettings.ChestsLimitInfoMessageContext))
            Popups.ShowInfoBox(_infoPopupContext);
    }
}
