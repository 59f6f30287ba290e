namespace Vantro.Orvex.Consumables;

/// <summary>A boost that the player has, with a button that begins it in the picked place, or the reason why it can't.</summary>
public class ConsumableInventoryItemInfoWidget : Widget<InventoryItem>
{
    static readonly int TooltipActiveParameter = NameHash.Of("TooltipActive");

    [Stored] Animator _animator;
    [Stored] ConsumableWidget _consumableWidget;
    [Stored] TextLocalizer _ownedLabel;
    [Stored] TextLocalizer _durationLabel;
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored] GenericButtonWidget _actionButton;
    [Stored] ConsumableLocaleSettings _localeSettings;

    ConsumableItemsViewController? Owner => DataProvider as ConsumableItemsViewController;

    protected override void OnDidBindContext()
    {
        _ownedLabel.SetTextParameters(m_context.Amount);
        _durationLabel.SetTextParameters(ConsumableManager.LastingOf(m_context.ConsumableSpec));
        _consumableWidget.BindDataContext(DataProvider, m_context.ConsumableSpec);
        _actionButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ConsumableManager.ActivateCategory, 0);
        OnClick(_actionButton, ActionClicked);
    }

    protected override void OnAboutToReleaseContext()
    {
        _consumableWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _consumableWidget.RefreshAppearance();
        if (Owner is not { SelectedSlot: { } slot } owner)
            return;

        var consumable = m_context.ConsumableSpec;
        var isTaken = ConsumableManager.Instance.IsConsumableSlotActive(slot.EntitySlot, out var held);
        var mayAct = !isTaken || ConsumableManager.MayReplace(held, consumable);
        var isElsewhere = owner.IsConsumableActive(consumable.Id) && held?.Id != consumable.Id;
        (_tooltipTrigger.Header, _tooltipTrigger.Description) = !mayAct
            ? (_localeSettings.TooltipAllianceConsumablePermissionsRequiredHeader, _localeSettings.TooltipAllianceConsumablePermissionsRequiredDescription)
            : isElsewhere ? (_localeSettings.TooltipConsumableActiveInOtherSlotHeader, _localeSettings.TooltipConsumableActiveInOtherSlotDescription)
            : (null, null);
        _animator.SetInteger(TooltipActiveParameter, !mayAct || isElsewhere ? 1 : 0);
        _actionButton.OverrideTextContext(isTaken && held?.Id != consumable.Id ? _localeSettings.ConsumableReplaceButton : _localeSettings.ConsumableActivateButton);
        _actionButton.OverrideInteractable(mayAct && !isElsewhere);
    }

    void ActionClicked()
    {
        if (Owner is { SelectedSlot: { } slot })
            ConsumableManager.Instance.ActivateConsumable(m_context.ConsumableSpec, slot.EntitySlot);
    }
}
