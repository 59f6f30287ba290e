namespace Vantro.Orvex.HUD;

/// <summary>A boost has ended, or one has begun that the player didn't start.</summary>
public class ToastConsumablesObserver : ToastObserver
{
    protected override void Listen()
    {
        ConsumableEvents.ConsumableExpiredEvent += ConsumableExpiredEventHandler;
        ConsumableEvents.ConsumableActivatedEvent += ConsumableActivatedEventHandler;
    }

    void ConsumableExpiredEventHandler(long id)
    {
        if (Find(id) is { ShowInInventoryRule: not ShowInInventoryRule.Hidden } consumable)
            Tell(_localeSettings.ConsumableExpiredTextContext, consumable);
    }

    void ConsumableActivatedEventHandler(long id)
    {
        if (Find(id) is not { } consumable)
            return;
        if (consumable.TargetType == EntityType.Alliance)
            Tell(_localeSettings.AllianceConsumableActivatedTextContext, consumable);
        else if (IsConsumableForAutoReplaceableSlot(consumable))
            Tell(_localeSettings.AutoReplaceableConsumableActivatedTextContext, consumable);
    }

    static ConsumableSpec? Find(long id)
    {
        var consumable = SpecManager.Instance.GetConsumableSpec(id);
        if (consumable == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Toasts, "{0} - Cannot Enqueue Toast as no spec found for consumable {1}.", nameof(ToastConsumablesObserver), id);
        return consumable;
    }

    /// <summary>Whether the place takes the next consumable alone.</summary>
    static bool IsConsumableForAutoReplaceableSlot(ConsumableSpec consumable)
    {
        if (!consumable.RequiresSlot)
            return false;

        var slot = ConsumableManager.Instance.TryGetAvailableSlotForConsumable(consumable, out var free, out var taken) ? free : taken;
        return slot != null && SpecManager.Instance.GetSlotSpec(slot.SlotSpecId)?.ConsumableSlotSpecParams?.AutoReplaceable == true;
    }

    static void Tell(LocaleTextContext text, ConsumableSpec consumable) => EnqueueToast(new Toast(ToastState.Standard, text, "", ConsumableToastClicked, GameEvents.TOASTS_SHOW_NEUTRAL, consumable,
        ConsumableManager.Instance.NameOf(consumable)));

    static void ConsumableToastClicked(Toast toast)
    {
        if (!SectionID.Consumables.IsCurrent)
            SectionID.Consumables.Enter();
    }
}
