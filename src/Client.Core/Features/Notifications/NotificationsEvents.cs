/*
 * Announces which producer type has changed; listeners fetch the notifications themselves from
 * NotificationsService.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about the server's notifications.</summary>
public static class NotificationsEvents
{
    public static HubEvent<NotificationProducerType> NotificationsChangedEvent;

    public static void TriggerNotificationsChangedEvent(NotificationProducerType type) => NotificationsChangedEvent.Raise(type);
}
