namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Asks before a tech takes the place of another one.</summary>
public class ForbiddenTechSwapPopupWidget : Widget<ForbiddenTechSwapPopupContext>, IDataContextProvider
{
    const int SwapCategory = (int)GameEvents.FORBIDDENTECH_SELECT;

    [Stored] VisibilityController _visibilityController;
    [Stored] ForbiddenTechInventoryItemWidget _forbiddenTechCurrentInventoryItemWidget;
    [Stored] ForbiddenTechInventoryItemWidget _forbiddenTechNewInventoryItemWidget;
    [Stored] GenericButtonWidget _cancelButton;
    [Stored] GenericButtonWidget _swapButton;
    [Stored] GenericButtonContext _swapButtonContext = new();

    protected override void OnDidBindContext()
    {
        OnClick(_cancelButton, Close);
        OnClick(_swapButton, OnSwapClicked);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _forbiddenTechCurrentInventoryItemWidget.Present(this, m_context.ForbiddenTechCurrentItem);
        _forbiddenTechNewInventoryItemWidget.Present(this, m_context.ForbiddenTechNewItem);
        var price = GetTotalRemovalCostResourceData();
        _swapButtonContext.ResourceData = price;
        _swapButtonContext.LayoutType = price == null ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost;
        _swapButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(SwapCategory, 0);
        _swapButton.OverrideResourceContext(price);
        _swapButton.Present(null, _swapButtonContext);
    }

    protected override void ClearWidgetData()
    {
        _forbiddenTechCurrentInventoryItemWidget.Drop();
        _forbiddenTechNewInventoryItemWidget.Drop();
    }

    /// <summary>All techs are taken out for the same resource. Null when it is free.</summary>
    ResourceData? GetTotalRemovalCostResourceData()
    {
        var (left, right) = (m_context.LeftItemRemovalResourceData, m_context.RightItemRemovalResourceData);
        return (left ?? right) is not { } one ? null : new ResourceData(one.Spec, (left?.Amount ?? 0) + (right?.Amount ?? 0));
    }

    void OnSwapClicked()
    {
        var price = GetTotalRemovalCostResourceData();
        if (price == null)
            SwapForbiddenTechs();
        else if (PlayerResourcesManager.Instance.TryGetOwnedResourceByID(price.ID, out var owned))
            CostHelperUtility.Pay([new ResourceCostData(price, owned)], SwapForbiddenTechs);
    }

    void SwapForbiddenTechs()
    {
        if (m_context?.ForbiddenTechNewItem.ForbiddenTech is not { } next)
            return;

        var callbacks = new SemaphoreCallbackContainer<bool>(_ => Close(), null, SwapCategory, 0);
        if (m_context.IsNewItemInShip)
            ForbiddenTechManager.Instance.SwapForbiddenTechs(m_context.ForbiddenTechCurrentItem.ForbiddenTech, next, callbacks);
        else if (m_context.SelectedFleet.Ship is { ForbiddenTechSlots: [{ } slot, ..] } ship)
            ForbiddenTechManager.Instance.SlotForbiddenTech(ship.ID, next.Id, slot.Id, callbacks);
    }

    void Close() => _visibilityController.Hide();
}
