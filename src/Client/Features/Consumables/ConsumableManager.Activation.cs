using System;
using System.Linq;

namespace Vantro.Orvex.Consumables;

/// <summary>Begins boosts, after the questions that belong to that, and tells when one begins and ends.</summary>
public partial class ConsumableManager
{
    /// <summary>Locks the buttons that begin a boost.</summary>
    public const int ActivateCategory = 0x424F4F53;

    protected override void OnUpdate()
    {
        // Whoever hears of it may ask for another one.
        _changedTimers.Clear();
        foreach (var timer in _activeTimers.Values)
        {
            if (timer.Tick(Clock.Delta))
                _changedTimers.Add(timer);
        }

        _changedTimers.ForEach(static timer => timer.DirtyFlagsObservable.TriggerReactiveEvent());
    }

    /// <param name="slot">Null for a boost that needs none.</param>
    /// <param name="started">The player has said yes to all that was asked, and so has the server.</param>
    public void ActivateConsumable(ConsumableSpec consumable, EntitySlot? slot, Action? started = null)
    {
        if (SemaphoreManager.IsActive(ActivateCategory))
            return;

        if (!consumable.RequiresSlot)
        {
            _consumableServiceCache.Required.RequestActivateConsumable(consumable, Locked(started));
            return;
        }

        if (slot == null)
        {
            Debug.LogErrorFormat("{0}::ActivateConsumable - Invalid SlotSpec specified for consumable {1}!", GetType().Name, consumable.Id);
            return;
        }

        if (IsConsumableSlotActive(slot, out var held) && !MayReplace(held, consumable))
        {
            MessageBox.Show(_localeSettings.NoPermissionToReplaceConsumableMessageBoxContext);
            return;
        }

        var isWarned = FleetsManager.Instance.AnyPlayerFleetsDeployed() && TryGetConsumableCategoryConfig(consumable.Category, out var config) && config.ShowRedeployWarning;
        if (isWarned)
            _localeSettings.ConsumableRedeployWarningMessageBoxContext.Ask(() => ActivateConsumableInSlotInternal(consumable, slot, started));
        else
            ActivateConsumableInSlotInternal(consumable, slot, started);
    }

    static CallbackContainer<bool> Locked(Action? started) => new SemaphoreCallbackContainer<bool>(_ => started?.Invoke(), null, ActivateCategory, 0);

    void ActivateConsumableInSlotInternal(ConsumableSpec consumable, EntitySlot slot, Action? started)
    {
        if (!IsConsumableSlotActive(slot, out var held))
            Send(consumable, slot, started);
        else if (GetReplaceActiveConsumableMessageBoxContext(held!, consumable) is { } question)
        {
            question.IsStillTrue = () => MayReplace(held, consumable);
            question.Ask(() => Send(consumable, slot, started));
        }
    }

    /// <summary>Whether it may take the place of the one that is held there. A second one of a kind only makes the first last longer, which every member may.</summary>
    public static bool MayReplace(ConsumableSpec? held, ConsumableSpec consumable) =>
        consumable.TargetType != EntityType.Alliance || (held?.Id == consumable.Id ? LocalPlayer.HasAlliance : LocalPlayer.May(AlliancePermission.ClearAllianceBuff));

    void Send(ConsumableSpec consumable, EntitySlot slot, Action? started)
    {
        _consumableServiceCache.Required.RequestActivateConsumableInSlot(consumable.Id, slot.Id, Locked(consumable.TargetType == EntityType.Alliance ? started + TellAlliance : started));
        if (!SectionID.Consumables.IsCurrent)
            ConsumablesSectionContext.Open(consumable.TargetType, slot.Id);
    }

    void TellAlliance()
    {
        if (ChatManager.Instance.GetAllianceChannel() is { } channel)
            ChatManager.Instance.SendMessage(channel.ChannelID, LocaleUtilities.Localize(_localeSettings.AllianceConsumableActivatedMessageContext, false, false), null);
    }

    protected override void Listen()
    {
        BuffEvents.BuffExpiredEvent += OnBuffExpired;
        ConsumableEvents.ConsumableExpiredEvent += OnConsumableExpired;
        SlotEvents.SlotAssignedItemEvent += OnSlotAssignedItem;
        SlotEvents.SlotItemRemovedEvent += OnSlotItemRemoved;
        AllianceEvents.OwnAllianceChangedEvent += RequestSlots;
    }

    /// <summary>The places of an alliance come and go with it.</summary>
    static void RequestSlots() => SlotManager.Instance.RequestEntitySlotsOfType(SlotType.Consumable, EntityType.Invalid, null, SyncLevel.None);

    void OnBuffExpired(BuffData buff)
    {
        foreach (var owner in (ReadOnlySpan<EntityType>)[EntityType.Alliance, EntityType.Player])
        {
            if (SlotsOf(owner).Select(HeldIn).FirstOrDefault(held => held?.ConsumableBuffSpecParams?.BuffId == buff.Id) is { } ended)
                _consumableServiceCache.Required.AddToConsumableExpiredEvent(ended.Id);
        }
    }

    void OnConsumableExpired(long consumableId)
    {
        if (Specs.GetConsumableSpec(consumableId) is { } consumable)
            _activeTimers.Remove(consumable);
    }

    void OnSlotAssignedItem(EntitySlot slot)
    {
        if (slot.SlotType == SlotType.Consumable && HeldIn(slot) is { } consumable)
            _consumableServiceCache.Required.AddToConsumableActivatedEvent(consumable.Id);
    }

    /// <summary>A boost that was replaced or cleared didn't end by itself.</summary>
    void OnSlotItemRemoved(EntitySlot slot, long removedItem)
    {
        if (slot.SlotType == SlotType.Consumable && Specs.GetConsumableSpec(removedItem) is { } consumable && _activeTimers.Remove(consumable, out var timer)
            && DateTimeUtils.UtcNow > timer.DueTime)
            _consumableServiceCache.Required.AddToConsumableExpiredEvent(removedItem);
    }
}
