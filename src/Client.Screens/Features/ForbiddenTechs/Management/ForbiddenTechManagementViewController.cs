using System.Numerics;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>The player's techs: pick one and a ship, and build it in.</summary>
public class ForbiddenTechManagementViewController : ViewController<ForbiddenTechManagementContext>
{
    const int OtherOrder = SortComparer.ReactiveElements.OptionList | SortComparer.ReactiveElements.SelectedOption | SortComparer.ReactiveElements.SortDirection;

    const int EquipCategory = (int)GameEvents.FORBIDDENTECH_SELECT;
    static readonly BundleGroupConfig _shopConfig = new(ShopCategory.Refining, CurrencyType.Virtual, false);

    [Stored] SelectableList _forbiddenTechList;
    [Stored] ForbiddenTechInventoryItemWidget _selectedForbiddenTech;
    [Stored] SortWidgetReborn _sortWidget;
    [Stored] ForbiddenTechShipSelectorWidget _shipSelector;
    [Stored] GenericHudResourcesWidget _resourcesWidget;
    [Stored] GenericButtonWidget _questionMarkButton;
    [Stored] ForbiddenTechActionButtonsWidget _actionButtonsWidget;
    [Stored] GenericButtonWidget _upgradeButton;
    [Stored] GenericButtonWidget _rightActionButton;
    [Stored] GenericButtonWidget _detailsButton;
    [Stored(Optional = true)] TooltipTrigger? _generalTooltipTrigger;
    [Stored(Optional = true)] ForbiddenTechItemTooltipWidget? _itemTooltipWidget;
    [Stored(Optional = true)] TooltipWidget? _itemTooltip;
    [Stored] VisibilityController _unlockPopupVisibilityController;
    [Stored] ForbiddenTechUnlockPopupWidget _unlockPopupWidget;
    [Stored] VisibilityController _swapPopupVisibilityController;
    [Stored] ForbiddenTechSwapPopupWidget _swapPopupWidget;

    static ForbiddenTechManager Techs => ForbiddenTechManager.Instance;

    (GenericButtonWidget? Button, System.Action OnClick)[] Buttons =>
        [(_questionMarkButton, OnTutorialButtonClicked), (_upgradeButton, OnUpgradeButtonClicked), (_rightActionButton, OnRightActionButtonClicked), (_detailsButton, OnDetailsButtonClicked)];

    protected override void OnDidBindCanvasContext()
    {
        _forbiddenTechList.ClearAndGenerateContents(this, CanvasContext.ForbiddenTechList);
        Hear(ref _forbiddenTechList.SelectedElementChangedEvent, OnForbiddenTechSelected);
        _selectedForbiddenTech.Present(this, CanvasContext.CurrentElement);
        foreach (var (button, onClick) in Buttons)
            OnClick(button, onClick);

        _rightActionButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(EquipCategory, 0);
        ShowShip();
        Hear(ref _shipSelector.PreviousShipRequest, OnPreviousShipRequested);
        Hear(ref _shipSelector.NextShipRequest, OnNextShipRequested);
        Hear(ref _shipSelector.ShowUnlockPopupRequestedEvent, ShowUnlockTooltipRequestedHandler);

        Hear(ref _unlockPopupWidget.SlotUnlockRequestedEvent, SlotUnlockRequestedEventHandler);
        _actionButtonsWidget.Present(this, CanvasContext.ActionButtonsContext);
        SetGeneralTooltip();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _forbiddenTechList.ClearContents();
        _selectedForbiddenTech.Drop();
        _shipSelector.Drop();

        _actionButtonsWidget.Drop();
    }

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        _sortWidget.Present(this, CanvasContext.FilterAndSortComparer);
        Hear(ref CanvasContext.FilterAndSortComparer.OnUpdatedEvent, SortChanged);
        if (CanvasContext.CurrentElement == null && CanvasContext.ForbiddenTechList.Count > 0)
            CanvasContext.SetCurrentIndex(0);
        SelectCurrent();
        Hear(ref Techs.ForbiddenTechSlotUnlockedEvent, OnForbiddenTechUpdatedEventHandler);
        Hear(ref Techs.ForbiddenTechSlotUpdatedEvent, OnForbiddenTechUpdatedEventHandler);
        Hear(ref Techs.ForbiddenTechInventoryUpdatedEvent, OnForbiddenTechUpdatedEventHandler);
        Hear(ref ForbiddenTechInventoryItemWidget.InfoTooltipClickedEvent, OnInfoTooltipClickedEventHandler);
        _resourcesWidget.Present(this, CanvasContext.ResourceList);
    }

    protected override void AboutToHide() => _resourcesWidget.Drop();

    void OnForbiddenTechSelected(int index, object? item)
    {
        if (index < 0)
            return;

        CanvasContext.SetCurrentIndex(index);
        _forbiddenTechList.TryScrollToIndex(index, 0.5f, 0.5f, 0, null);
        _selectedForbiddenTech.Present(this, CanvasContext.CurrentElement);
        if (CanvasContext.CurrentElement is { } selected)
            Techs.ClearNewFlag(selected.RefId);
        SetGeneralTooltip();

        // The button follows at once, and not with the next frame.
        CanvasContext.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void SelectCurrent()
    {
        if (CanvasContext.CurrentElement is { } selected)
            _forbiddenTechList.SelectElement(selected);
    }

    void SetGeneralTooltip()
    {
        if (_generalTooltipTrigger == null || CanvasContext.CurrentElement is not { } item)
            return;
        _generalTooltipTrigger.Header?.ApplyIdentifierParameters([item.IdRefs?.LocaId ?? 0]);
        _generalTooltipTrigger.Description?.ApplyIdentifierParameters([item.IdRefs?.LocaId ?? 0]);
    }

    void SortChanged(int changed)
    {
        if ((changed & OtherOrder) == 0)
            return;
        CanvasContext.Sort();
        ListAgain();
        SelectCurrent();
    }

    void OnForbiddenTechUpdatedEventHandler()
    {
        ListAgain();
        _selectedForbiddenTech.Present(this, CanvasContext.CurrentElement);
        ShowShip();
    }

    void ListAgain() => _forbiddenTechList.ClearAndGenerateContents(this, CanvasContext.ForbiddenTechList);

    void ShowShip() => _shipSelector.Present(this, CanvasContext.CurrentFleetElement);

    void OnPreviousShipRequested()
    {
        CanvasContext.SelectPreviousFleet();
        SelectCurrent();
        ShowShip();
    }

    void OnNextShipRequested()
    {
        CanvasContext.SelectNextFleet();
        SelectCurrent();
        ShowShip();
    }

    void OnTutorialButtonClicked() => Techs.ShowTutorial();
    void OnDetailsButtonClicked() => Techs.ShowDetailsPopUp(CanvasContext.CurrentElement);
    void OnUpgradeButtonClicked() => SectionID.ForbiddenTech_Showcase.Enter(CanvasContext.CurrentElement);

    void OnRightActionButtonClicked()
    {
        switch (CanvasContext.ActionButtonsContext.ForbiddenTechActionButtonsState)
        {
            case ForbiddenTechActionButtonsState.Acquire:
                OnAcquireButtonClicked();
                break;
            case ForbiddenTechActionButtonsState.EquipNoCost or ForbiddenTechActionButtonsState.EquipWithCost:
                PayFor(EquipForbiddenTech);
                break;
            case ForbiddenTechActionButtonsState.Unequip:
                PayFor(UnequipForbiddenTech);
                break;
            case ForbiddenTechActionButtonsState.Swap:
                OnSwapButtonClicked();
                break;
        }
    }

    void OnAcquireButtonClicked() => SectionID.Shop_Refining_List.Enter(_shopConfig);

    /// <summary>What the button says is what it costs. Whoever lacks some is offered the rest, and then it goes on.</summary>
    void PayFor(System.Action request)
    {
        if (CanvasContext.ActionButtonsContext.GetRemovalCostData() is not { } price)
            request();
        else if (PlayerResourcesManager.Instance.TryGetOwnedResourceByID(price.ID, out var owned))
            CostHelperUtility.Pay([new ResourceCostData(price, owned)], request);
    }

    void EquipForbiddenTech()
    {
        if (CanvasContext is not { CurrentElement.ForbiddenTech: { } tech, CurrentFleetElement.Ship: { HasForbiddenTechSlots: true } ship })
            return;

        var slot = ship.ForbiddenTechSlots[0].Id;
        if (Techs.GetForbiddenTechEquippedState(tech.Id) == ForbiddenTechEquipState.NotEquipped)
            Techs.SlotForbiddenTech(ship.ID, tech.Id, slot, Answer());
        else
            Techs.SwapForbiddenTechs(slot, Techs.GetForbiddenTechSlotId(tech), Answer());
    }

    void UnequipForbiddenTech()
    {
        if (CanvasContext is { CurrentFleetElement.Ship: { HasForbiddenTechSlots: true } ship })
            Techs.UnSlotForbiddenTechFromShip(ship.ForbiddenTechSlots[0].Id, Answer());
    }

    void OnSwapButtonClicked()
    {
        if (CanvasContext is not { CurrentFleetElement: { } fleet, ShipSlottedForbiddenTech: { } current, CurrentElement: { } next })
            return;
        _swapPopupWidget.Present(this, ForbiddenTechSwapPopupContext.GenerateContext(fleet, current, next));
        _swapPopupVisibilityController.Show();
    }

    void ShowUnlockTooltipRequestedHandler()
    {
        _unlockPopupWidget.Present(this, CanvasContext.CurrentFleetElement?.Ship);
        _unlockPopupVisibilityController.Show();
    }

    void SlotUnlockRequestedEventHandler(System.Action close)
    {
        if (CanvasContext.CurrentFleetElement is not { Ship: { } ship } fleet)
            return;
        Techs.RequestUnlockSlot(ship, () =>
        {
            if (CanvasContext != null)
                ShowShip();
            close();
        });
    }

    void OnInfoTooltipClickedEventHandler(InventoryItem item, Vector3 place)
    {
        if (_itemTooltipWidget != null)
            _itemTooltipWidget.ShowAt(item.ForbiddenTech, _itemTooltip, place);
    }

    static SemaphoreCallbackContainer<bool> Answer() => new(null, null, EquipCategory, 0);
}
