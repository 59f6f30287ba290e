/*
 * Passes buff news to subscribers: BuffEventsContainer.FireEvents calls the Trigger methods once
 * its changes are gathered, and each raises its own static event.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about the buffs that help the player in everything.</summary>
public static class BuffEvents
{
    public static HubEvent GlobalBuffsUpdatedEvent;
    public static HubEvent<BuffData> BuffExpiredEvent;
    public static HubEvent<BuffData> BuffActivatedEvent;

    public static void TriggerGlobalBuffsUpdatedEvent() => GlobalBuffsUpdatedEvent.Raise();
    public static void TriggerBuffExpiredEvent(BuffData buff) => BuffExpiredEvent.Raise(buff);
    public static void TriggerBuffActivatedEvent(BuffData buff) => BuffActivatedEvent.Raise(buff);
}
