using System.Collections.Generic;

namespace Vantro.Orvex.PushNotifications;

/// <summary>A boost has ended, and its place is free for the next one.</summary>
public class ConsumableSlotNotificationCreator : NotificationCreator
{
    readonly HashSet<long> _queuedConsumableIds = [];

    /// <summary>{0}: the boost.</summary>
    [Stored] LocaleTextContext _consumableSlotExpiryNotification = new();

    protected override int Category => 32;

    protected override void Listen()
    {
        ConsumableEvents.ConsumablesUpdatedEvent += Update;
        SlotEvents.SlotsOfTypeUpdatedEvent += OnSlotsUpdated;
    }

    void OnSlotsUpdated(SlotType type)
    {
        if (type == SlotType.Consumable)
            Update();
    }

    void Update()
    {
        IList<EntitySlot>? slots = null;
        if (!SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.Consumable, EntityType.Player, ref slots))
            return;

        var boosts = ConsumableManager.Instance;
        foreach (var ended in _queuedConsumableIds)
            Cancel(Text(ended));
        _queuedConsumableIds.Clear();
        foreach (var slot in slots!)
        {
            if (ConsumableManager.HeldIn(slot) is not { } boost || !boosts.TryGetExpiryForConsumableSpec(boost, out var expiry))
                continue;
            _queuedConsumableIds.Add(boost.Id);
            Queue(Text(boost.Id), new LocaleTextContext(_consumableSlotExpiryNotification) { TextParameters = [boosts.NameOf(boost)] }, expiry - DateTimeUtils.UtcNow);
        }
    }
}
